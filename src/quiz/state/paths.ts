const under = (screen: string) => (id: string) => `/quiz/${screen}/${encodeURIComponent(id)}`;

export const roundPath = under('game');
export const resultPath = under('result');
export const challengePath = under('initfriend');
