/*
 * Fits the curve L / (1 + exp(−k(x − x0))) from many starting points, because a single one can end
 * in a poor local minimum. The data are sorted and thinned, each start is refined briefly on that
 * sample, and the best result is refined again on the full data before the fit record is built. A
 * start given in desde replaces the whole list.
 */
import { ajusteBase } from './base';
import { armaNoLineal, type Familia, marquardt, type Optimo } from './marquardt';
import { extremos } from './momentos';
import { fallo, type Lista, type Modelo } from './tipos';

const F: Familia = {
  f: (x, [L, k, x0]) => L! / (1 + Math.exp(-k! * (x - x0!))),
  df: (x, [L, k, x0]) => {
    const q = 1 / (1 + Math.exp(-k! * (x - x0!)));
    const pendiente = L! * q * (1 - q);
    return [q, pendiente * (x - x0!), -pendiente * k!];
  },
};

/** The starting points are tried on at most so many of the data; the last refinement uses them all. */
const MUESTRA = 100;

function muestra(x: Lista, y: Lista): [number[], number[]] {
  const orden = x.map((_, i) => i).sort((a, b) => x[a]! - x[b]!);
  const paso = Math.max(1, (orden.length - 1) / (MUESTRA - 1));
  // With 199 points the step is 198 / 99 = 2 and the indices run 0, 2, …, 198, so both ends are
  // kept; up to 100 points all are taken.
  const elegidos = Array.from({ length: Math.min(MUESTRA, orden.length) }, (_, k) => orden[Math.round(k * paso)]!);
  return [elegidos.map((i) => x[i]!), elegidos.map((i) => y[i]!)];
}

/** Rate and middle from the line through the logits, for a ceiling a little above the data. */
function semilla(x: Lista, y: Lista, L: number, ancho: number, medio: number): number[] {
  // The logit exists only strictly between 0 and L, and it grows without bound near either end.
  const utiles = x.map((_, i) => i).filter((i) => y[i]! / L > 1e-6 && y[i]! / L < 1 - 1e-6);
  const logit = utiles.map((i) => Math.log(y[i]! / (L - y[i]!)));
  const linea = ajusteBase(
    utiles.map((i) => x[i]!),
    logit,
    null,
    1,
  );
  if (fallo(linea)) return [L, 1 / ancho, medio];
  const [a, b] = linea.coef as [number, number];
  // The line a + b·x equals k(x − x0) with k = b and x0 = −a/b: a = −6 and b = 2 put the middle at
  // 3. A flat line would send it to infinity.
  return Math.abs(b) * ancho > 1e-9 ? [L, b, -a / b] : [L, 1 / ancho, medio];
}

function semillas(x: Lista, y: Lista): number[][] {
  const [x0, x1] = extremos(x);
  const techo = extremos(y)[1];
  const ancho = x1 - x0 || 1;
  // ajusta falls back on the first entry, so the estimate from the data must stay in front of the
  // 96 grid points.
  const lista = [semilla(x, y, 1.05 * techo, ancho, (x0 + x1) / 2)];
  for (const L of [1.05, 1.3, 2, 4]) {
    for (const k of [0.5, 1, 2, 5, -0.5, -1, -2, -5]) {
      for (const f of [0.25, 0.5, 0.75]) lista.push([techo * L, k / ancho, x0 + ancho * f]);
    }
  }
  return lista;
}

export const logistica: Modelo = {
  nombre: 'logístico',
  minPuntos: 4,
  valida(_x, y) {
    const [bajo, alto] = extremos(y);
    if (!(alto > 0)) return 'La logística crece hacia un techo positivo: hacen falta valores de y por encima de cero.';
    return alto - bajo <= 1e-12 * alto
      ? 'Todos los valores de y son iguales: no hay ninguna curva de crecimiento que ajustar.'
      : null;
  },
  ajusta(x, y, { desde }) {
    const suelo = 1e-9 * extremos(y)[1];
    // Keeps the ceiling positive; the rate stays free, and a negative one gives a falling curve.
    const lim = (th: number[]) => [Math.max(suelo, th[0]!), ...th.slice(1)];
    const [xs, ys] = muestra(x, y);
    let mejor: Optimo | null = null;
    for (const th of desde ? [[...desde]] : semillas(x, y)) {
      const r = marquardt(xs, ys, F, lim(th), { lim, vueltas: 80 });
      if (r.ok && !(mejor && mejor.sse <= r.sse)) mejor = r;
    }
    const inicio = mejor?.th ?? semillas(x, y)[0]!;
    const fino = marquardt(x, y, F, inicio, { lim, vueltas: 300 });
    return armaNoLineal(x, y, fino.ok ? fino.th : inicio, F, ['L', 'k', 'x_0']);
  },
};
