/** A number held between two others. */
export const acota = (v: number, min: number, max: number): number => Math.min(max, Math.max(min, v));

/** What anything that was thrown says. */
export const motivoDe = (error: unknown): string => (error instanceof Error ? error.message : String(error));
