import { noSoportadas } from '../../../math/hojacalc/formulas/compila';
import { desplaza } from '../../../math/hojacalc/formulas/escribe';
import type { CeldaCal, HojaCal, Rectangulo } from '../../../math/hojacalc/libro/tipos';

export interface Lugar {
  r: number;
  c: number;
}

type Linea = (CeldaCal | null)[];

/** A formula's cell as it reads elsewhere. What its file stored stays when it cannot be worked out again. */
export function copiaMovida(celda: CeldaCal, dr: number, dc: number): CeldaCal {
  const [t, v, texto = null, formula] = celda;
  if (formula === undefined) return celda;
  const movida = desplaza(formula, dr, dc);
  return t !== 'f' && noSoportadas(formula).length > 0 ? [t, v, texto, movida] : ['f', null, null, movida];
}

/** The best straight line through the numbers of a source, when it is a series. */
function serie(linea: Linea): ((p: number) => number) | null {
  const n = linea.length;
  if (n < 2 || !linea.every((celda) => celda?.[0] === 'n' && celda[3] === undefined)) return null;
  const y = linea.map((celda) => celda![1] as number);
  const [mx, my] = [(n - 1) / 2, y.reduce((s, v) => s + v, 0) / n];
  const sxx = y.reduce((s, _, i) => s + (i - mx) ** 2, 0);
  const m = y.reduce((s, v, i) => s + (i - mx) * (v - my), 0) / sxx;
  const mayor = y.reduce((a, v) => Math.max(a, Math.abs(v)), 0);
  return (p) => {
    const v = m * p + my - m * mx;
    return Math.abs(v) < 1e-12 * mayor ? 0 : Number(v.toPrecision(15));
  };
}

/** The cells that continue some others in one direction: a series goes on, formulas move, the rest repeats. */
export function rellena(
  { celdas }: HojaCal,
  { r0, r1, c0, c1 }: Rectangulo,
  dest: Lugar,
): { r0: number; c0: number; bloque: Linea[] } | null {
  const vertical = dest.r < r0 || dest.r > r1;
  const [ini, fin, hasta] = vertical ? [r0, r1, dest.r] : [c0, c1, dest.c];
  const atras = hasta < ini;
  const cuantas = atras ? ini - hasta : hasta - fin;
  if (cuantas <= 0) return null;
  const n = fin - ini + 1;
  const lineas = Array.from(
    { length: vertical ? c1 - c0 + 1 : r1 - r0 + 1 },
    (_, k): Linea =>
      Array.from({ length: n }, (__, i) => (vertical ? celdas[r0 + i]?.[c0 + k] : celdas[r0 + k]?.[c0 + i]) ?? null),
  );
  const nuevas = lineas.map((linea): Linea => {
    const sigue = serie(linea);
    const hechas = Array.from({ length: cuantas }, (_, k): CeldaCal | null => {
      const p = atras ? -(k + 1) : n + k;
      if (sigue) return ['n', sigue(p)];
      const i = ((p % n) + n) % n;
      const origen = linea[i];
      if (!origen) return null;
      if (origen[0] === 'd') return origen;
      if (origen[3] === undefined) return [origen[0], origen[1]];
      return copiaMovida(origen, vertical ? p - i : 0, vertical ? 0 : p - i);
    });
    return atras ? hechas.reverse() : hechas;
  });
  const desde = atras ? ini - cuantas : fin + 1;
  if (!vertical) return { r0, c0: desde, bloque: nuevas };
  return { r0: desde, c0, bloque: nuevas[0]!.map((_, k) => nuevas.map((linea) => linea[k]!)) };
}
