import { type OverlayFigure, type YAxis, getSupportedOverlays, registerOverlay, utils } from 'klinecharts';
import type { Colours } from './chart-styles';
import type { Level } from './level';
import { placeTags } from './place-tags';

export interface PaintedLevel {
  level: Level;
  digits: number;
  colours: Colours;
  /** All that are shown. The labels of those before it have taken their places already. */
  levels: readonly Level[];
}

/** In px. */
const LABEL = { start: 12, gap: 4, height: 22, padding: 8 };
/** In px: a tag on the axis. */
const TAG_HEIGHT = 20;
const FONT = { size: 11, weight: 600 };

const writePrice = (price: number, digits: number) =>
  price.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });

const colourOf = ({ level, colours }: PaintedLevel) =>
  ({ position: colours.brand, profit: colours.up, loss: colours.down })[level.tone];

/** The chart keeps copies: a level is known again by its id. */
const placeIn = ({ levels, level }: PaintedLevel): number => levels.findIndex(({ id }) => id === level.id);

/** Where the label of a level begins: next to the labels of nearby lines, as long as there is room. */
function findStart(painted: PaintedLevel, y: number, axis: YAxis | null, room: number): number {
  const earlier = painted.levels.slice(0, placeIn(painted));
  const close = earlier.filter(({ price }) => Math.abs((axis?.convertToPixel(price) ?? Infinity) - y) < LABEL.height);
  const widthOf = ({ describe, price }: Level) =>
    utils.calcTextWidth(describe(price), FONT.size, FONT.weight, painted.colours.family) + 2 * LABEL.padding + LABEL.gap;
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
    createYAxisFigures: ({ chart, overlay: { extendData: painted, points }, coordinates: [place], yAxis }): OverlayFigure[] => {
      if (!place) return [];
      const own = placeIn(painted);
      const shown = points[0]?.value ?? painted.level.price;
      const prices = painted.levels.map(({ price }, at) => (at === own ? shown : price));
      const price = chart.getDataList().at(-1)?.close ?? Infinity;
      // The mark of the current price stays in view.
      const current = { price, place: yAxis?.convertToNicePixel(price) ?? -Infinity };
      const placeOf = (each: number) => yAxis?.convertToPixel(each) ?? place.y;
      const y = placeTags(prices, { placeOf, current, height: TAG_HEIGHT })[own];
      const text = writePrice(shown, painted.digits);
      const box = { paddingLeft: 5, paddingRight: 5, paddingTop: 4, paddingBottom: 4, borderRadius: 2, borderSize: 0 };
      return [
        {
          type: 'text',
          attrs: { x: 0, y, text, baseline: 'middle' },
          styles: {
            ...{ style: 'fill', color: painted.colours.paper, backgroundColor: colourOf(painted) },
            ...{ ...FONT, family: painted.colours.family, ...box },
          },
        },
      ];
    },
  });
}
