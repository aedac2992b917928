import { type OverlayFigure, type YAxis, getSupportedOverlays, registerOverlay, utils } from 'klinecharts';
import type { Colours } from './chart-styles';
import type { Level } from './level';

export interface PaintedLevel {
  level: Level;
  digits: number;
  colours: Colours;
  /** Their labels have taken their places already. */
  earlier: readonly Level[];
}

/** In px. */
const LABEL = { start: 12, gap: 4, height: 22, padding: 8 };
const FONT = { size: 11, weight: 600 };

const writePrice = (price: number, digits: number) =>
  price.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });

const colourOf = ({ level, colours }: PaintedLevel) =>
  ({ position: colours.brand, profit: colours.up, loss: colours.down })[level.tone];

/** Where the label of a level begins: beside those of lines that lie close, as long as there is room. */
function findStart({ earlier, colours }: PaintedLevel, y: number, axis: YAxis | null, room: number): number {
  const close = earlier.filter(({ price }) => Math.abs((axis?.convertToPixel(price) ?? Infinity) - y) < LABEL.height);
  const widthOf = ({ describe, price }: Level) =>
    utils.calcTextWidth(describe(price), FONT.size, FONT.weight, colours.family) + 2 * LABEL.padding + LABEL.gap;
  const start = close.reduce((end, level) => end + widthOf(level), LABEL.start);
  return start < room / 2 ? start : LABEL.start;
}

/** Draws a level: its line, what it says at the start, and its price on the axis. */
export function registerLevels(): void {
  if (getSupportedOverlays().includes('level')) return;
  registerOverlay<PaintedLevel>({
    name: 'level',
    totalStep: 2,
    createPointFigures: ({
      overlay: { extendData: painted, points },
      coordinates: [place],
      bounding,
      yAxis,
    }): OverlayFigure[] => {
      if (!place) return [];
      const color = colourOf(painted);
      const { y } = place;
      const text = painted.level.describe(points[0]?.value ?? painted.level.price);
      const start = findStart(painted, y, yAxis, bounding.width);
      // A line that began before its label would strike through the others.
      const from = start === LABEL.start ? 0 : start;
      const line = { style: painted.level.isDashed ? 'dashed' : 'solid', dashedValue: [6, 4], color };
      const box = {
        paddingLeft: LABEL.padding,
        paddingRight: LABEL.padding,
        paddingTop: 5,
        paddingBottom: 5,
        borderRadius: 4,
        borderSize: 1,
      };
      return [
        {
          type: 'line',
          attrs: {
            coordinates: [
              { x: from, y },
              { x: bounding.width, y },
            ],
          },
          styles: line,
        },
        {
          type: 'text',
          attrs: { x: start, y, text, baseline: 'middle' },
          styles: {
            ...{ style: 'stroke_fill', color, borderColor: color, backgroundColor: painted.colours.paper },
            ...{ ...FONT, family: painted.colours.family, ...box },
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
            ...{ ...FONT, family: painted.colours.family, ...box },
          },
        },
      ];
    },
  });
}
