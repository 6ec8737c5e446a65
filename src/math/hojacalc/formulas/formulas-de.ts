import type { FilaCal } from '../libro/tipos';

/** For each row, the columns that hold formulas. */
export type Formulas = readonly (readonly number[])[];

const NINGUNA: readonly number[] = [];

function columnas(fila: FilaCal): readonly number[] {
  const halladas: number[] = [];
  for (let c = 0; c < fila.length; c++) if (fila[c]?.length === 4) halladas.push(c);
  return halladas.length > 0 ? halladas : NINGUNA;
}

type Filas = readonly FilaCal[];

/** Sheets that were looked through last. An edit leaves most of their rows as they are. */
const RECIENTES = 12;
let recientes: { filas: WeakRef<Filas>; formulas: Formulas }[] = [];

export function recuerda(filas: Filas, formulas: Formulas): void {
  recientes = [{ filas: new WeakRef(filas), formulas }, ...recientes.slice(0, RECIENTES - 1)];
}

/** An edited sheet shares its rows with the one before; three of them tell it. */
function pariente(filas: Filas): { filas: Filas; formulas: Formulas } | null {
  const testigos = [0, filas.length >> 1, filas.length - 1];
  for (const { filas: ref, formulas } of recientes) {
    const vieja = ref.deref();
    if (vieja && testigos.some((r) => vieja[r] === filas[r])) return { filas: vieja, formulas };
  }
  return null;
}

/** Where the formulas of a sheet are. Rows that were looked through before are not looked through again. */
export function formulasDe(filas: Filas): Formulas {
  const antes = pariente(filas);
  return antes
    ? filas.map((fila, r) => (fila === antes.filas[r] ? antes.formulas[r]! : columnas(fila)))
    : filas.map(columnas);
}
