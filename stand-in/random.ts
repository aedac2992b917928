/** A number from 0 up to 1 that depends on nothing but its arguments, so that every start tells the same story. */
export function random(seed: number, place: number): number {
  let mix = Math.imul(seed ^ 0x9e3779b9, 0x85ebca6b) ^ Math.imul(place | 0, 0xc2b2ae35) ^ Math.floor(place / 4294967296);
  mix = Math.imul(mix ^ (mix >>> 16), 0x7feb352d);
  mix = Math.imul(mix ^ (mix >>> 15), 0x846ca68b);
  return ((mix ^ (mix >>> 16)) >>> 0) / 4294967296;
}

export function seedOf(text: string): number {
  let seed = 2166136261;
  for (let at = 0; at < text.length; at++) seed = Math.imul(seed ^ text.charCodeAt(at), 16777619);
  return seed >>> 0;
}
