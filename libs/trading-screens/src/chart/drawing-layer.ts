import type { Chart, OverlayCreate } from 'klinecharts';
import type { Drawing, DrawingTool } from './chart-options';

const GROUP = 'drawings';

/** How steep they are depends on the number of candles between their points. */
const SLANTED = ['segment', 'rayLine', 'priceChannelLine'];

const startOf = ({ points }: Pick<Drawing, 'points'>): number => Math.min(...points.map(({ timestamp = Infinity }) => timestamp));

/** When the first slanted one begins, apart from those that begin before `earliest`. */
export const startOfSlanted = (drawings: readonly Drawing[], earliest: number): number =>
  Math.min(
    ...drawings
      .filter(({ name }) => SLANTED.includes(name))
      .map(startOf)
      .filter((start) => start >= earliest),
  );

/** What the client draws on a chart. */
export class DrawingLayer {
  /** The layer itself is adding or removing drawings, so there is no change of the client's to report. */
  private isSilent = false;
  private selected: string | undefined;
  /** The text shown on the chart. */
  private shown = '[]';

  /**
   * @param changed Called when the client has changed the drawings.
   * @param chosen Called with whether one of them is selected, and can be removed.
   */
  constructor(
    private readonly chart: Chart,
    private readonly changed: (drawings: Drawing[]) => void,
    private readonly chosen: (isOne: boolean) => void,
  ) {}

  draw(name: DrawingTool, finished: () => void): void {
    this.chart.createOverlay({
      ...this.build({ name, points: [] }),
      onDrawEnd: () => {
        finished();
        this.tell();
      },
    });
  }

  /** Cancels whatever is not finished. */
  cancel(): void {
    this.silently(() => {
      for (const { id, currentStep } of this.chart.getOverlays({ groupId: GROUP }))
        if (currentStep !== -1) this.chart.removeOverlay({ id });
    });
  }

  /** Drawings of another instrument, or from another tab; what the client has just drawn here is already there. */
  restore(drawings: readonly Drawing[]): void {
    const text = JSON.stringify(drawings);
    if (text === this.shown) return;
    this.shown = text;
    this.silently(() => {
      this.chart.removeOverlay({ groupId: GROUP });
      this.chart.createOverlay(drawings.map((drawing) => this.build(drawing)));
      this.showPlaced();
    });
    this.select(undefined);
  }

  /**
   * Hides slanted drawings that begin before the first candle, until that is there: the chart would assume that markets
   * never rest, and draw them through other prices.
   */
  showPlaced(): void {
    const first = this.chart.getDataList().at(0)?.timestamp ?? 0;
    for (const { id, name, points, visible } of this.chart.getOverlays({ groupId: GROUP })) {
      const isPlaced = !SLANTED.includes(name) || startOf({ points }) >= first;
      if (visible !== isPlaced) this.chart.overrideOverlay({ id, visible: isPlaced });
    }
  }

  removeSelected(): void {
    if (this.selected) this.chart.removeOverlay({ id: this.selected });
  }

  private build({ name, points }: Drawing): OverlayCreate {
    return {
      name,
      groupId: GROUP,
      points: points.map((point) => ({ ...point })),
      onPressedMoveEnd: () => this.tell(),
      onSelected: ({ overlay }) => this.select(overlay.id),
      onDeselected: () => this.select(undefined),
      onRemoved: () => {
        this.select(undefined);
        // The chart calls this just before the drawing is gone.
        queueMicrotask(() => this.tell());
      },
    };
  }

  private select(id: string | undefined): void {
    this.selected = id;
    this.chosen(!!id);
  }

  private tell(): void {
    if (this.isSilent) return;
    const finished = this.chart.getOverlays({ groupId: GROUP }).filter(({ currentStep }) => currentStep === -1);
    const drawings = finished.map(({ name, points }) => ({
      name,
      points: points.map(({ timestamp, value }) => ({ timestamp, value })),
    }));
    this.shown = JSON.stringify(drawings);
    this.changed(drawings);
  }

  private silently(work: () => void): void {
    this.isSilent = true;
    work();
    queueMicrotask(() => (this.isSilent = false));
  }
}
