import { type AxisCreateTicksCallback, type FormatDate, utils } from 'klinecharts';

/** A moment at the edge keeps its line, but not a name that would be cut off. */
export const nameWholeMoments: AxisCreateTicksCallback = ({ defaultTicks, bounding: { width } }) =>
  defaultTicks.map((tick) => {
    const half = utils.calcTextWidth(tick.text) / 2;
    return tick.coord < half || tick.coord > width - half ? { ...tick, text: '' } : tick;
  });

/** 23/09/2025, as everywhere in the product. */
export const formatDate: FormatDate = ({ dateTimeFormat, timestamp, template }) => {
  const ours = template.replace('YYYY-MM-DD', 'DD/MM/YYYY').replace('YYYY-MM', 'MM/YYYY').replace('MM-DD', 'DD/MM');
  return utils.formatDate(dateTimeFormat, timestamp, ours);
};
