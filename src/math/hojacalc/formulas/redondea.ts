/** A number with its decimal point moved, by its text: no rounding error comes in. */
function corre(x: number, lugares: number): number {
  const [mantisa, exponente = '0'] = String(x).split('e');
  return Number(`${mantisa}e${Number(exponente) + lugares}`);
}

/** A number that was calculated lies this far beside the one that is meant. */
const GUARDA = 1e-9;

const MODOS = {
  cerca: Math.round,
  arriba: (m: number) => Math.ceil(m - GUARDA),
  abajo: (m: number) => Math.floor(m + GUARDA),
};

/** To so many decimals, or tens with a negative count. Halves go away from zero. */
export function redondea(x: number, decimales = 0, modo: keyof typeof MODOS = 'cerca'): number {
  const d = Math.trunc(decimales);
  const movido = corre(Math.abs(x), d);
  if (!Number.isFinite(movido)) return x;
  return Math.sign(x) * corre(MODOS[modo](movido), -d) + 0;
}
