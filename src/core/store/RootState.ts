/**
 * All that the store holds. Each slice adds its own line, beside its reducer, so that every floor
 * knows the whole state without importing a feature.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the slices fill it
export interface RootState {}
