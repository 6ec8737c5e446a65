/*
 * Fits a straight line through pairs by least squares. parejas gives means and sums around them,
 * and desdeElOrigen changes these for a line without a height of its own. From them LINEST makes
 * its table, while for TREND and GROWTH ajustada returns the line as a function that enNuevas runs
 * over the places asked for. GROWTH fits the logarithms and undoes them at the end.
 */
import { aLogico, type ErrorHC, esError, esRango, num, plano, RangoHC, VACIO, type ValorHC } from '../valores';
import { conArgs, DIV, type Funcion, ND, NUM } from './base';
import { type Parejas, parejas } from './estadistica';

/** The same sums, taken from the origin: for a line that goes through it. */
const desdeElOrigen = (p: Parejas): Parejas => ({
  ...p,
  sxx: p.sxx + p.n * p.mx ** 2,
  syy: p.syy + p.n * p.my ** 2,
  sxy: p.sxy + p.n * p.mx * p.my,
});

/** Slope and height at 0; their errors; R² and the error of y; F and degrees of freedom; both sums of squares. */
function tabla(p: Parejas, conCorte: boolean): ValorHC[] {
  const { n, mx, my, sxx, syy, sxy } = p;
  // For x of 1, 2, 3 and y of 3, 5, 7 sxy is 4 and sxx is 2: slope 2, and height 5 - 2 · 2 = 1.
  const m = sxy / sxx;
  // Each fitted quantity takes one degree: slope and height, or the slope alone.
  const libres = n - (conCorte ? 2 : 1);
  const explicada = m * sxy;
  // Rounding can leave a perfect fit slightly below 0, and the root would then be NaN.
  const resto = Math.max(0, syy - explicada);
  const error = Math.sqrt(resto / libres);
  // The order is fixed: estimacionLineal lays the ten values out two to a row, or keeps the first
  // two.
  return [
    num(m),
    conCorte ? num(my - m * mx) : 0,
    num(error / Math.sqrt(sxx)),
    conCorte ? num(error * Math.sqrt(1 / n + mx ** 2 / sxx)) : ND('la recta pasa por el origen'),
    num(explicada / syy),
    num(error),
    num(explicada / (resto / libres)),
    libres,
    explicada,
    resto,
  ];
}

export const estimacionLineal: Funcion = conArgs(2, 4, ([ys, xs, corte = true, detalle = false]) => {
  const [conCorte, entera] = [aLogico(corte), aLogico(detalle)];
  if (typeof conCorte !== 'boolean') return conCorte;
  if (typeof entera !== 'boolean') return entera;
  const centradas = parejas([ys!, xs!]);
  if ('e' in centradas) return centradas;
  const p = conCorte ? centradas : desdeElOrigen(centradas);
  // Tested after the shift: from the origin sxx is the sum of the squares, so equal x other than 0
  // still give a slope.
  if (p.sxx === 0) return DIV('todos los x son iguales');
  const valores = tabla(p, conCorte);
  return entera ? new RangoHC(5, 2, valores) : new RangoHC(1, 2, valores.slice(0, 2));
});

const cuenta = (n: number): RangoHC =>
  new RangoHC(
    n,
    1,
    Array.from({ length: n }, (_, i) => i + 1),
  );

/** The fitted line at other places. What is left out of the x counts from 1. */
function ajustada(args: readonly ValorHC[], ys: ValorHC): ((x: number) => number) | ErrorHC {
  // The third argument is passed over here because enNuevas reads it.
  const [, xs = VACIO, , corte = true] = args;
  const conCorte = corte === VACIO || aLogico(corte);
  if (typeof conCorte !== 'boolean') return conCorte;
  const centradas = parejas([ys, xs === VACIO ? cuenta(plano(ys).length) : xs]);
  if ('e' in centradas) return centradas;
  // The shift needs the real means, and only then are they set to 0, which leaves the line as
  // slope times x.
  const { mx, my, sxx, sxy } = conCorte ? centradas : { ...desdeElOrigen(centradas), mx: 0, my: 0 };
  return sxx === 0 ? DIV('todos los x son iguales') : (x) => my + (sxy / sxx) * (x - mx);
}

function enNuevas(args: readonly ValorHC[], recta: (x: number) => number): ValorHC {
  const [ys, xs = VACIO, nuevas = VACIO] = args;
  // Without new x the line is taken at the known ones, and without those at 1, 2, 3 and on.
  const donde = nuevas !== VACIO ? nuevas : xs !== VACIO ? xs : cuenta(plano(ys!).length);
  const valores = plano(donde).map((x) => {
    // An error or a text spoils only its own place; the rest of the range is still calculated.
    if (esError(x)) return x;
    return typeof x === 'number' ? num(recta(x)) : ND('falta un valor de x');
  });
  return esRango(donde) ? new RangoHC(donde.nfil, donde.ncol, valores) : valores[0]!;
}

export const tendencia: Funcion = conArgs(1, 4, (args) => {
  const recta = ajustada(args, args[0]!);
  return typeof recta === 'function' ? enNuevas(args, recta) : recta;
});

/** The same on a curve that grows by a fixed factor. */
export const crecimiento: Funcion = conArgs(1, 4, (args) => {
  const ys = plano(args[0]!);
  // Only positive numbers have a real logarithm.
  if (ys.some((y) => typeof y === 'number' && y <= 0)) return NUM('hacen falta valores de y positivos');
  const logaritmos = ys.map((y) => (typeof y === 'number' ? Math.log(y) : y));
  const recta = ajustada(args, new RangoHC(ys.length, 1, logaritmos));
  // For y of 2, 4, 8 at 1, 2, 3 the line rises by ln 2 each step, so at 4 the exponential gives
  // 16.
  return typeof recta === 'function' ? enNuevas(args, (x) => Math.exp(recta(x))) : recta;
});
