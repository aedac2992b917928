export interface MotionOptions {
  canvas: HTMLCanvasElement;
  /** The address of the animation file. */
  src: string;
  /** The drawing inside the file; by default the first one. */
  artboard?: string;
  stateMachines?: string;
  /** False shows the first frame only. */
  autoplay?: boolean;
  autoBind?: boolean;
}

/** A moment of a layer: the share of the cycle, then the shift in px and the opacity. */
type KeyPoint = [at: number, x: number, y: number, opacity?: number];

interface Layer {
  /** SVG path data. */
  path: string;
  /** Names of colour tokens: "background-200". */
  fill?: string;
  stroke?: string;
  points?: KeyPoint[];
}

interface Artboard {
  name: string;
  width: number;
  height: number;
  /** In ms. */
  cycle: number;
  layers: Layer[];
}

const STILL: KeyPoint[] = [[0, 0, 0]];
const ease = (share: number) => share * share * (3 - 2 * share);

/** A layer's position at a given share of the cycle. */
export function findPose(points: KeyPoint[], share: number): { x: number; y: number; opacity: number } {
  const next = points.findIndex(([at]) => at > share);
  const [from, to] =
    next < 0 ? [points[points.length - 1], points[points.length - 1]] : [points[Math.max(0, next - 1)], points[next]];
  const way = to[0] > from[0] ? ease((share - from[0]) / (to[0] - from[0])) : 0;
  const between = (start: number, end: number) => start + (end - start) * way;
  return { x: between(from[1], to[1]), y: between(from[2], to[2]), opacity: between(from[3] ?? 1, to[3] ?? 1) };
}

function draw(canvas: HTMLCanvasElement, board: Artboard, share: number): void {
  const context = canvas.getContext('2d');
  if (!context) return;
  const density = window.devicePixelRatio || 1;
  const theme = getComputedStyle(canvas);
  const colour = (token: string) => theme.getPropertyValue(`--${token}`) || 'currentColor';
  context.setTransform(density, 0, 0, density, 0, 0);
  context.clearRect(0, 0, board.width, board.height);
  context.lineWidth = 3;
  context.lineCap = context.lineJoin = 'round';
  for (const { path, fill, stroke, points = STILL } of board.layers) {
    const { x, y, opacity } = findPose(points, share);
    const shape = new Path2D(path);
    context.save();
    context.translate(x, y);
    context.globalAlpha = opacity;
    if (fill) context.fillStyle = colour(fill);
    if (fill) context.fill(shape);
    if (stroke) context.strokeStyle = colour(stroke);
    if (stroke) context.stroke(shape);
    context.restore();
  }
}

/** Plays an animation file in a loop, or shows its first frame to those who prefer less motion. Returns what ends it. */
export function playMotion({ canvas, src, artboard, autoplay = true }: MotionOptions): () => void {
  const loading = new AbortController();
  let frame = 0;

  const start = async () => {
    const answer = await fetch(src, { signal: loading.signal });
    const boards: Artboard[] = await answer.json();
    const board = boards.find(({ name }) => name === artboard) ?? boards[0];
    const density = window.devicePixelRatio || 1;
    Object.assign(canvas, { width: board.width * density, height: board.height * density });
    Object.assign(canvas.style, { width: `${board.width}px`, aspectRatio: `${board.width} / ${board.height}` });
    draw(canvas, board, 0);
    if (!autoplay || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    const began = performance.now();
    const next = (now: number) => {
      draw(canvas, board, (Math.max(0, now - began) % board.cycle) / board.cycle);
      frame = requestAnimationFrame(next);
    };
    if (!loading.signal.aborted) frame = requestAnimationFrame(next);
  };

  start().catch((error) => {
    if (loading.signal.aborted) return;
    canvas.hidden = true; // the text below says it all; an empty frame would look broken
    console.warn(`No animation that we can play: ${src}`, error);
  });
  return () => {
    loading.abort();
    cancelAnimationFrame(frame);
  };
}
