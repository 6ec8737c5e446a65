// For tests of what the page does once it has measured itself. A busy machine paints no frame for as long as it likes, so a
// pause in milliseconds says nothing about that.

/** Time enough to measure what has changed, to answer it in the next frame, and to see the answer. */
const VUELTA = 3;

/** Waits until all is done that the page had put off until its next turn: what is put off equally long keeps its order. */
export const otroTurno = (): Promise<unknown> => new Promise((listo) => setTimeout(listo));

/** Waits until what has just changed on the page has been answered, and no less than `ms`. */
export async function trasMedir(ms = 0): Promise<void> {
  if (ms > 0) await new Promise((listo) => setTimeout(listo, ms));
  for (let i = 0; i < VUELTA; i++) await new Promise((listo) => requestAnimationFrame(listo));
}
