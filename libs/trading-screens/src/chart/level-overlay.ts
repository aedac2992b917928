import { type OverlayFigure, getSupportedOverlays, registerOverlay } from 'klinecharts';
import { Colours } from './chart-styles';
import { Level } from './level';

export interface PaintedLevel {
  level: Level;
  digits: number;
  colours: Colours;
}

const writePrice = (price: number, digits: number) =>
  price.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });

const colourOf = ({ level, colours }: PaintedLevel) =>
  ({ position: colours.brand, profit: colours.up, loss: colours.down })[level.tone];

/** Draws a level: its line, what it says at the start, and its price on the axis. */
export function registerLevels(): void {
  if (getSupportedOverlays().includes('level')) return;
  registerOverlay<PaintedLevel>({
    name: 'level',
    totalStep: 2,
    createPointFigures: ({ overlay: { extendData: painted, points }, coordinates: [place], bounding }): OverlayFigure[] => {
      if (!place) return [];
      const color = colourOf(painted);
      const { y } = place;
      const text = painted.level.describe(points[0]?.value ?? painted.level.price);
      const line = { style: painted.level.isDashed ? 'dashed' : 'solid', dashedValue: [6, 4], color };
      const box = { paddingLeft: 8, paddingRight: 8, paddingTop: 5, paddingBottom: 5, borderRadius: 4, borderSize: 1 };
      return [
        {
          type: 'line',
          attrs: {
            coordinates: [
              { x: 0, y },
              { x: bounding.width, y },
            ],
          },
          styles: line,
        },
        {
          type: 'text',
          attrs: { x: 12, y, text, baseline: 'middle' },
          styles: {
            ...{ style: 'stroke_fill', color, borderColor: color, backgroundColor: painted.colours.paper },
            ...{ size: 11, weight: 600, family: painted.colours.family, ...box },
          },
        },
      ];
    },
    createYAxisFigures: ({ overlay: { extendData: painted, points }, coordinates: [place] }): OverlayFigure[] => {
      if (!place) return [];
      const text = writePrice(points[0]?.value ?? painted.level.price, painted.digits);
      const box = { paddingLeft: 5, paddingRight: 5, paddingTop: 4, paddingBottom: 4, borderRadius: 2, borderSize: 0 };
      return [
        {
          type: 'text',
          attrs: { x: 0, y: place.y, text, baseline: 'middle' },
          styles: {
            ...{ style: 'fill', color: painted.colours.paper, backgroundColor: colourOf(painted) },
            ...{ size: 11, weight: 600, family: painted.colours.family, ...box },
          },
        },
      ];
    },
  });
}
