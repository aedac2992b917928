const SHADES = [50, 100, 200, 300, 400, 500, 600, 700, 800, 900] as const;

const family = (shades: string) => {
  const values = shades.split(' ').map((value) => `#${value}`);
  return Object.fromEntries(SHADES.map((shade, at) => [shade, values[at]])) as Record<(typeof SHADES)[number], string>;
};

const red = family('ffe0e0 ffb3b3 ff8080 ff4d4d ff2626 f04438 ff0000 ff0000 ff0000 ff0000');
const green = family('e0f5f3 b3e6e1 80d5cd 4dc4b8 26b7a9 47cd89 00a392 009988 00907e 007f6c');

/** The kit's palette, for charts whose colours must be plain texts. Pages use the design tokens. */
export const colors = {
  red,
  priceNegative: red,
  green,
  pricePositive: green,
  yellow: family('fcf3e5 f9e2be f5cf93 f0bb67 edad47 ea9e26 e79622 e48c1c e18217 e18217'),
  oceanBlue: family('e5eeff bfd5ff 95b9ff 6a9dff 4a88ff 1570ef 256bff 1f60ff 1956ff 0f43ff'),
  gray: family('f1f1f1 dcdcdc c5c5c5 adadae 9c9c9c 8a8a8b 828283 777778 6d6d6e 5a5a5b'),
  lightSlate: family('f0f2f4 f1f5f9 e2e8f0 a5b1be 94a3b8 7f90a2 77889a 6c7d90 627386 4f6175'),
  darkGray: family('e3e3e3 b9b9ba 8b8b8c 5c5c5d 39393b 161618 131315 101011 0c0c0e 060608'),
  darkSlate: family('e5e5e5 182135 253048 656566 444446 232325 1f1f21 1a1a1b 151516 0c0c0d'),
  whisper: family('fcfcfc f8f8f8 f3f3f3 eeeeee eaeaea e6e6e6 e3e3e3 dfdfdf dbdbdb d5d5d5'),
  payne: family('e8e8e8 c5c5c5 9e9e9f 777779 5a5a5c 3d3d3f 373739 2f2f31 272729 1a1a1b'),
  gunPowder: family('eaeaeb cccccd aaaaab 878789 6e6e70 545457 4d4d4f 434346 3a3a3c 29292c'),
  solitude: family('fbfcfc f5f7f8 eff1f4 e9ebef e4e7eb dfe3e8 dbe0e5 d7dce2 d2d8de cad0d8'),
  darkSolitude: family('fefefe fcfcfd fafafb f7f8f9 f6f7f8 f4f5f7 f3f4f6 f1f2f5 eff0f3 eceef1'),
  ghost: family('fefefe fdfdfd fbfbfc f9f9fa f8f8f9 f7f7f8 f6f6f7 f5f5f6 f3f3f5 f1f1f3'),
  violet: family('f3e5f5 e1bee7 ce93d8 ba68c8 ab47bc 9c27b0 8e24aa 7b1fa2 6a1b9a 4a148c'),
  amber: family('fff8e1 ffecb3 ffe082 ffd54f ffca28 ffc107 ffb300 ffa000 ff8f00 ff6f00'),
  black: '#000000',
  white: '#ffffff',
  priceNeutral: '#ffffff',
  winner: { gold: '#C9B037', silver: '#A9B0B4', bronze: '#AD8A56' },
} as const;
