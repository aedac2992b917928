/** Of bar, area and donut charts: no toolbar, axes, grid, legend, labels or tooltip. */
export const chartDefaults = {
  dataLabels: { enabled: false },
  chart: {
    height: '100%',
    animations: { enabled: false },
    background: 'transparent',
    type: 'area',
    zoom: { enabled: false },
    toolbar: { show: false },
  },
  plotOptions: {
    area: { fillTo: 'end' },
    bar: { borderRadius: 5, columnWidth: '60px' },
    pie: {
      startAngle: -90,
      endAngle: 90,
      customScale: 1.5,
      offsetY: 70,
      expandOnClick: false,
      donut: {
        labels: {
          show: true,
          total: { show: true, fontSize: '0.7rem' },
          value: { show: true, fontSize: '1.5rem', offsetY: -45 },
        },
      },
    },
  },
  legend: {
    show: false,
    fontSize: '16px',
    fontWeight: 'bold',
    horizontalAlign: 'left',
    position: 'top',
    onItemHover: { highlightDataSeries: false },
    onItemClick: { toggleDataSeries: false },
    markers: { strokeWidth: 10, offsetY: -1 },
  },
  stroke: { show: true, width: 1, curve: 'smooth' },
  yaxis: { show: false },
  xaxis: {
    tooltip: { enabled: false },
    labels: { show: false },
    axisTicks: { show: false },
    axisBorder: { show: false },
  },
  tooltip: {
    enabled: false,
    followCursor: true,
    intersect: false,
    shared: true,
    style: { fontSize: '14px', fontFamily: 'Poppins, sans-serif' },
    x: { show: false },
    cssClass: 'tooltip-enabled',
  },
  grid: { show: false, padding: { left: 30, right: 30, bottom: 0, top: 0 } },
  theme: {},
};

type Options = Record<string, unknown>;

const isRecord = (value: unknown): value is Options => !!value && Object.getPrototypeOf(value) === Object.prototype;

const merge = (defaults: Options, given: Options): Options => ({
  ...structuredClone(defaults),
  ...Object.fromEntries(
    Object.entries(given).map(([name, value]) => {
      const other = defaults[name];
      return [name, isRecord(value) ? merge(isRecord(other) ? other : {}, value) : value];
    }),
  ),
});

/** The defaults with a caller's options over them, member by member; a list takes the place of the default one. */
export class ChartOptionsModel {
  constructor(options: Options = {}) {
    Object.assign(this, merge(chartDefaults, options));
  }
}
