import type { SocialCompetition } from '@wv/social-trading/core/competitions';
import { type CurveScale, scaleOf } from '@wv/social-trading/ui/curve';

/** A curve ends now, or with its competition. */
export const endOfCurve = ({ status, endsAt }: Pick<SocialCompetition, 'endsAt' | 'status'>) =>
  status === 'ended' ? endsAt : new Date();

const known = new WeakMap<readonly number[], readonly number[]>();

/** The gateway's curves hold equity; charts show results in per cent. The same curve gives the same answer, which charts rely on. */
export function resultsOf(curve: readonly number[] | undefined, deposit: number): readonly number[] {
  if (!curve?.length) return [];
  let results = known.get(curve);
  if (!results) known.set(curve, (results = curve.map((equity) => (equity / deposit - 1) * 100)));
  return results;
}

/** One scale for all rows. It stays the same object while it stays the same scale, so that live ranks redraw no curve. */
export function steadyScale(): (curves: readonly (readonly number[])[]) => CurveScale {
  let last: CurveScale = { rise: 0, depth: 0 };
  let drawn: readonly (readonly number[])[] = [];
  return (curves) => {
    const isSame = curves.length === drawn.length && curves.every((curve) => drawn.includes(curve));
    if (isSame) return last;
    drawn = curves;
    return (last = scaleOf(curves));
  };
}
