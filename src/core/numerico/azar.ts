/** A repeatable stream of numbers in [0, 1) from a 32-bit state (mulberry32). */
export function mulberry32(estado: number): () => number {
  let s = estado >>> 0;
  return () => {
    s = (s + 0x6d2b79f5) >>> 0;
    let t = Math.imul(s ^ (s >>> 15), s | 1);
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}
