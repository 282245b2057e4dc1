/*
 * Draws the pictures that belong to cards: fronts and backs, badges, the frame for numbered cards,
 * gold areas and small scenes for spare copies. Most are SVG text put together from a few helpers:
 * `faceted` fills an area with triangles, `gold` is such a fill, and `within` cuts content to an
 * outline. `save` accepts SVG text or a sharp picture and chooses the format by the name's ending.
 * `drawCards` runs the steps one after another.
 */
import { join } from 'node:path';
import sharp, { type Sharp } from 'sharp';

import { groups, NAVY, tinted } from '../brand/palette';
import { cardBack, cardFront } from '../cards/frames';
import { looks, plainLook } from '../cards/looks';
import { heartOf } from '../figures/robot';
import { card, giftBox, giftLid, trophy } from '../figures/things';
import { corners } from '../solids/bodies';
import { groupPaint } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { badgeOutlines, sealOutline } from '../tables/badgeOutlines';
import { colourOf, mix } from '../tools/colour';
import { ASSETS, saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { chanceOf } from '../tools/random';
import { facet, place, render } from '../tools/svg';

async function save(name: string, picture: Sharp | string): Promise<void> {
  const drawn = typeof picture === 'string' ? sharp(Buffer.from(picture)) : picture;
  // JPEG has no transparency, so such pictures are flattened first. Every other name becomes a PNG
  // with a palette, which keeps it.
  const file = name.endsWith('.jpg')
    ? drawn.flatten().jpeg({ quality: 84, chromaSubsampling: '4:4:4' })
    : drawn.png({ palette: true, quality: 95, dither: 0.3, effort: 8 });
  saveAsset(`img/${name}`, await file.toBuffer());
}

/** An area of triangles. The colour of each depends on its position, from 0 to 1, and on chance. */
function faceted(
  width: number,
  height: number,
  cell: number,
  colourAt: (x: number, y: number, luck: number) => string,
): string {
  // Seeded by the size alone, so two areas of the same size and cell get the same triangles and
  // the same luck, whatever their colours.
  const chance = chanceOf(`cards ${width} ${height}`);
  return mesh(width, height, cell, chance)
    .map((triangle) => {
      const [x, y] = middleOf(triangle);
      return facet(triangle, colourAt(x / width, y / height, chance()), cell / 60);
    })
    .join('');
}

/** Gold that is dark enough for white text, unless `gleam` makes it lighter. */
const gold = (width: number, height: number, cell: number, gleam = 0.55) =>
  faceted(width, height, cell, (x, y, luck) =>
    mix('#c9820a', '#ffe9a3', gleam * (0.3 + 0.3 * Math.sin((x + y) * 7) + 0.4 * luck)),
  );

/**
 * With the even-odd rule, a second outline inside the first becomes a hole. Two clips in one SVG
 * need different ids, which is why the badge grounds pass their own beside the default.
 */
const within = (path: string, content: string, id = 'shape') =>
  `<clipPath id="${id}"><path clip-rule="evenodd" d="${path}"/></clipPath>` +
  `<g clip-path="url(#${id})">${content}</g>`;

/**
 * Runs clockwise from the top left in relative steps, so the lengths on the way back are negative.
 * The radius may be at most half of the shorter side; at exactly half of a square the straight
 * parts vanish and a circle remains.
 */
const rounded = (x: number, y: number, width: number, height: number, r: number) =>
  `M${x + r} ${y}h${width - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${height - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}` +
  `h${2 * r - width}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - height}a${r} ${r} 0 0 1 ${r} ${-r}Z`;

const whiteStar = (size: number) => facet(corners(10, size, 0.48), '#ffffff', size / 6);

/**
 * The frame over a card with a serial number. It reaches from -2 % to 103 % of the card, and its
 * hole is 90 % of it. The last percent at the right and at the bottom is the frame's dark edge.
 */
function numberedFrame(): Sharp {
  // Pixels for each percent of the card, because the picture spans 105 of them. Positions count
  // from the picture's edge, so 7.3 here is 5.3 % on the card.
  const [x, y] = [750 / 105, 1025 / 105];
  const opening = rounded(7.3 * x, 7.2 * y, 89.4 * x, 89.6 * y, 12);
  const stars = [3.7, 100.3].flatMap((left) =>
    [3.6, 100.4].map((top) => place(left * x, top * y, 1, whiteStar(15))),
  );
  // The dark shape is drawn first and reaches the picture's edges. The gold over it stops at 104
  // of 105 percent, which leaves the dark edge visible. Both paths include the opening, so the
  // hole goes through both.
  return render(
    750,
    1025,
    `<path fill-rule="evenodd" fill="#a86a08" d="${rounded(2, 2, 748, 1023, 30)}${opening}"/>` +
      within(rounded(0, 0, 104 * x, 104 * y, 26) + opening, gold(750, 1025, 56, 1)) +
      `<path d="${opening}" fill="none" stroke="#fff3c9" stroke-width="5"/>${stars.join('')}`,
  );
}

async function drawThemes(): Promise<void> {
  for (const [key, look] of Object.entries(looks)) {
    // Only the theme with key 60 gets the different ending, for its front and back but not for its
    // foil.
    const ending = key === '60' ? '-B.png' : '.png';
    await save(`cardbgs/${key}front${ending}`, cardFront(look));
    // Foil fronts exist only for keys that start with a digit.
    if (/^\d/.test(key)) await save(`cardbgs/foil/${key}front.png`, cardFront(look, true));
    // Backs are drawn for 60, 70, 80 and for keys without any digit.
    if (/^([678]0|\D+)$/.test(key)) await save(`cardbgs/${key}back${ending}`, cardBack(look));
  }
  await save('cardbgs/whiteback.png', cardBack(plainLook));
}

async function drawBadges(): Promise<void> {
  const badge = (content: string) => render(60, 60, content, 3);
  const shining = (code: keyof typeof badgeOutlines) =>
    within(badgeOutlines[code], gold(60, 60, 12, 1));
  // The tint falls from at most 0.08 at the top to as little as -0.32 at the bottom.
  const ground = (colour: string) =>
    faceted(60, 60, 16, (_, y, luck) => tinted(colour, 0.08 - 0.25 * y - 0.15 * luck));
  const disc = rounded(0, 0, 60, 60, 30);
  const cup = trophy(posed(sized(0.36), at(30, 30)));
  await save(
    'badges/hofflat.png',
    badge(within(disc, ground('#2b2f77'), 'disc') + cup + shining('hof')),
  );
  const rose = place(30, 30, 1, facet(corners(10, 13), groups[5].shades[0]));
  await save(
    'badges/escflat.png',
    badge(within(sealOutline, ground(groups[3].main), 'seal') + rose + shining('esc')),
  );
  await save('badges/specialflat.jpg', badge(ground(groups[5].main) + shining('spc')));

  // Each pair is where a band starts on the top edge and how wide it is there. The band runs to
  // the same distances on the left edge, so 130 and 22 fill the area where x + y is between 130
  // and 152.
  const streaks = [
    [130, 22],
    [205, 10],
    [262, 26],
    [335, 12],
  ].map(
    ([from, wide]) =>
      `<path d="M${from} 0h${wide}L0 ${from + wide}v${-wide}z" fill="#ffffff" opacity="0.85"/>`,
  );
  await save(
    'badges/escshine.png',
    render(240, 240, `<g filter="blur(3px)">${streaks.join('')}</g>`, 2),
  );
  // The hue depends on x + y, so its bands run diagonally, and luck varies it a little from
  // triangle to triangle.
  const rainbow = faceted(240, 240, 13, (x, y, luck) =>
    colourOf({ light: 0.84 + 0.14 * luck, chroma: 0.14, hue: 2.4 * (x + y) + 0.15 * luck }),
  );
  await save('badges/specialpoly.png', render(240, 240, `<g opacity="0.8">${rainbow}</g>`, 2));
}

/** Light enough for dark text, with rays from the place where the card lands. */
function newCardGround(): Sharp {
  // The lightness stays between 0.83 and 0.94.
  const wall = faceted(750, 1624, 190, (x, y, luck) =>
    colourOf({
      light: 0.9 - 0.07 * y + 0.04 * luck,
      chroma: 0.09,
      hue: 0.62 + 0.42 * y + 0.12 * x,
    }),
  );
  // The rays start in the middle of the page and are 1100 long, while a corner is about 894 away,
  // so their ends stay out of sight. Each is about half as wide as the angle between two rays,
  // which leaves equal gaps.
  const rays = Array.from({ length: 14 }, (_, ray) =>
    place(
      375,
      812,
      1,
      '<path d="M0 0L-120 -1100H120z" fill="#ffffff" opacity="0.22"/>',
      (ray * 360) / 14,
    ),
  );
  return render(750, 1624, wall + rays.join(''));
}

/** What to do with a pile of copies: exchange them for gold, give some away, throw some away. */
async function drawUses(): Promise<void> {
  const night = [mix(groups[4].shades[0], NAVY, 0.72)];
  const plain = (x: number, turn: number) =>
    card(night, posed(sized(1.35), turned(0, 0, turn), at(x, 106)), heartOf(5, 38));
  const arrow = `<path d="M200 105h44m-17 -18l18 18l-18 18" fill="none" stroke="${NAVY}" stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/>`;
  const golden = card(
    groupPaint(7),
    posed(sized(1.6), turned(0, 0, 8), at(326, 105)),
    whiteStar(19),
  );
  // The pale panel is 12 units smaller on each side, so the gold shows only as a rim.
  const button = within(
    rounded(0, 0, 405, 210, 40),
    gold(405, 210, 70, 1) + `<path d="${rounded(12, 12, 381, 186, 30)}" fill="#fffaf0"/>`,
  );
  await save(
    'rezeduzi/btn_example.png',
    render(405, 210, button + plain(86, -12) + plain(106, -3) + plain(126, 7) + arrow + golden),
  );

  const fan = [
    [100, 112, -20, 3],
    [147, 100, 0, 7],
    [194, 112, 20, 5],
  ].map(([x, y, turn, group]) =>
    card(groupPaint(group), posed(sized(1.7), turned(0, 0, turn), at(x, y)), whiteStar(17)),
  );
  await save(
    'rezeduzi/slider.png',
    render(294, 210, `<g filter="drop-shadow(0 2px 3px #0e134066)">${fan.join('')}</g>`),
  );

  const disc = (group: number) =>
    `<circle cx="90" cy="90" r="86" fill="#ffffff" stroke="${groups[group].main}" stroke-width="7"/>`;
  const pose = posed(sized(1.02), turned(14, -22), at(90, 106));
  // The lid is lifted by 36 before it gets the pose of the box, so the lift is turned and scaled
  // with the box and the two stay in line.
  const gift = giftBox(5, 7, pose) + giftLid(5, 7, posed(at(0, -36), pose));
  await save('rezeduzi/give_away.png', render(180, 180, disc(5) + gift));
  const bin =
    `<path d="M56 84H124L116 146H64z" fill="${groups[3].shades[0]}"/><path d="M56 84H124L64 146z" fill="${groups[3].shades[2]}"/>` +
    `<rect x="48" y="76" width="84" height="14" rx="5" fill="${NAVY}"/>` +
    '<path d="M76 102l2 30M90 102v30M104 102l-2 30" stroke="#ffffff" stroke-width="5" stroke-linecap="round"/>';
  const thrown = card(night, posed(sized(0.66), turned(0, 0, 16), at(92, 62)), heartOf(5, 38));
  // The bin comes after the card and hides its lower part, which makes the card seem to fall in.
  await save('rezeduzi/remove.png', render(180, 180, disc(3) + thrown + bin));
}

export async function drawCards(): Promise<void> {
  await drawThemes();
  await drawBadges();
  await drawUses();
  await save('rezeduzi/frame_notint.png', numberedFrame());
  await save('rezeduzi/gold.jpg', render(480, 240, gold(480, 240, 60)));
  await save('rezeduzi/gold_bar.png', render(600, 30, gold(600, 30, 30, 0.7)));
  await save('rezeduzi/gold_badge.png', render(96, 72, gold(96, 72, 30)));
  // The bracket in `gold` runs from 0 to 1, so the gleam is the largest possible part of the pale
  // tone: 0.55 by default, and all of it here.
  await save('rezeduzi/border.jpg', render(360, 240, gold(360, 240, 40, 1)));
  await save('rezeduzi/newcard.jpg', newCardGround());
  // Reads a picture that must already be among the assets. If it is missing, the last save fails
  // after all the others are written.
  const heart = sharp(join(ASSETS, 'img/allmini/orange-heart.png'));
  // By default sharp fills the given size and crops what is left over, so the heart is not
  // distorted.
  await save('allmini/orange-heart_small.png', heart.resize(50, 44));
}
