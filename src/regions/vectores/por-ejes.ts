/** The keys that go along an axis: which one, and which way. */
export const POR_EJES: Readonly<Record<string, readonly [eje: number, sentido: number]>> = {
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
  ArrowUp: [1, 1],
  ArrowDown: [1, -1],
  PageUp: [2, 1],
  PageDown: [2, -1],
};
