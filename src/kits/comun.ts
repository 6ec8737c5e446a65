/** A number held between two others. */
export const acota = (v: number, min: number, max: number): number => Math.min(max, Math.max(min, v));

/** Whether two pieces of plain data say the same, with their keys in the same order. */
export const mismosDatos = (a: unknown, b: unknown): boolean => a === b || JSON.stringify(a) === JSON.stringify(b);

/** What anything that was thrown says. */
export const motivoDe = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** Bytes as text. */
export function aBase64(bytes: Uint8Array): string {
  let texto = '';
  // A call takes so many arguments and no more.
  for (let i = 0; i < bytes.length; i += 0x8000) texto += String.fromCharCode(...bytes.subarray(i, i + 0x8000));
  return btoa(texto);
}
