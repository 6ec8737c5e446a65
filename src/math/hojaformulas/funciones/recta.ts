import { aLogico, num, RangoHC, type ValorHC } from '../valores';
import { conArgs, DIV, type Funcion, ND } from './base';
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
  const m = sxy / sxx;
  const libres = n - (conCorte ? 2 : 1);
  const explicada = m * sxy;
  const resto = Math.max(0, syy - explicada);
  const error = Math.sqrt(resto / libres);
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
  if (p.sxx === 0) return DIV('todos los x son iguales');
  const valores = tabla(p, conCorte);
  return entera ? new RangoHC(5, 2, valores) : new RangoHC(1, 2, valores.slice(0, 2));
});
