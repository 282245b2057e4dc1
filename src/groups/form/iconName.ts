import { textsOf } from '@/core/texts/texts';

/**
 * What the icons show, in the order of `art/recipes/groups/things.ts`. After the last, they begin
 * again in other colours.
 */
const things =
  'Hjärta, Popcorn, Katt, Gitarr, Sol, Hög hatt, Glass, Fisk, Mikrofon, Paraply, Stjärna, Svamp, Trumma, Soffa, Uggla, Tårta, Regn, Trumpet, Häst, Tv, Jordgubbe, Partyhatt, Älg, Not, Snögubbe, Pokal, Bulle, Fjäril, Dragspel, Måne, Krona, Hus, Groda, Pizza, Hörlurar, Regnbåge, Mössa, Blixt, Gris, Godis, Båt, Present, Kaffe, Blomma, Ballonger';

/** What screen readers say for a group's icon, for example "Ikon 3, Katt". */
export function iconName(icon: number): string {
  const t = textsOf('create_group.setup_group');
  const names = t('icon_things', things).split(', ');
  return `${t('icon', 'Ikon {{number}}', { number: icon })}, ${names[(icon - 1) % names.length]}`;
}
