import { colors } from './colors';

/** A label as it is shown, and the text that it was made from. */
export interface ChartLabel {
  translated: string;
  original: string;
}

/** One entry of a ring. */
export interface ChartSlice {
  label?: string | ChartLabel;
  value?: number;
  background?: string;
  /** An instrument's name, or an icon. */
  icon?: string;
}

/** How a ring lies: its angles in degrees, clockwise from the top, and what is left hollow. */
export interface RingGeometry {
  borderRadius: number;
  borderJoinStyle: string;
  weight: number;
  circumference: number;
  cutout: string;
  rotation: number;
  /** In px between two slices. */
  spacing: number;
  padding: number;
}

export const HALF_RING: RingGeometry = {
  borderRadius: 5,
  borderJoinStyle: 'round',
  weight: 0.5,
  circumference: 180,
  cutout: '65%',
  rotation: -90,
  spacing: 8,
  padding: 0,
};

export const FULL_RING: RingGeometry = {
  borderRadius: 0,
  borderJoinStyle: 'miter',
  weight: 1,
  circumference: 360,
  cutout: '65%',
  rotation: -90,
  spacing: 0,
  padding: 0,
};

export interface ChartDataset extends Partial<RingGeometry> {
  label?: string;
  data: readonly number[];
  /** Of each value; a transparent bar gets a dashed edge. */
  backgroundColor?: string | readonly string[];
  datalabels?: { color?: string; font?: { size: number }; formatter?: (value: number) => string };
}

export interface ChartData {
  labels?: readonly (string | ChartLabel)[];
  datasets: readonly ChartDataset[];
  /** Names of instruments, parallel to the labels. */
  icons?: readonly string[];
}

export const textOfLabel = (label: string | ChartLabel = '') => (typeof label === 'string' ? label : label.translated);

/** What a chart's tooltip and texts look like. Without labels there is nothing to point at. */
export function chartOptions(data: ChartData | undefined, mode: string) {
  const isEmpty = !Array.isArray(data?.labels) || !data.labels.length;
  const isLight = mode.includes('light');
  const isDark = mode.includes('dark');
  const ink = colors.darkGray[500];
  const text = isDark ? colors.white : ink;
  return {
    color: isLight ? ink : colors.white,
    hover: { mode: isEmpty ? null : 'nearest' },
    tooltip: { enabled: !isEmpty, backgroundColor: isLight ? colors.white : ink, titleColor: text, bodyColor: text },
    datalabels: { color: colors.white, opacity: isEmpty ? 0 : 1, font: { size: 14, weight: 600 } },
  };
}

export interface Arc {
  /** Of the ring, in degrees from its first slice. */
  start: number;
  sweep: number;
  /** The middle of the slice, in parts of the box. */
  x: number;
  y: number;
}

/** Where the slices of a ring lie. `radius` is that of its middle line, in parts of the box. */
export function arcsOf(values: readonly number[], geometry: RingGeometry, radius: number): Arc[] {
  const all = values.reduce((sum, value) => sum + Math.max(0, value), 0);
  let start = 0;
  return values.map((value) => {
    const sweep = all ? (Math.max(0, value) / all) * geometry.circumference : 0;
    const angle = ((geometry.rotation - 90 + start + sweep / 2) * Math.PI) / 180;
    const arc = { start, sweep, x: 50 + radius * Math.cos(angle), y: 50 + radius * Math.sin(angle) };
    start += sweep;
    return arc;
  });
}
