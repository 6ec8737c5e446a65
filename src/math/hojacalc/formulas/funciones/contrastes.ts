import { DISTRIB } from '../../../estadistica/distribuciones/catalogo';
import { type ErrorHC, esError, num, numerosDe, plano, type ValorHC } from '../valores';
import { conArgs, DIV, de1, type Funcion, media, ND, NUM, suma } from './base';
import { desviaciones } from './estadistica';

/** The numbers of two samples, or the first error in them. */
function muestras(a: ValorHC, b: ValorHC): [number[], number[]] | ErrorHC {
  const [x, y] = [numerosDe([a]), numerosDe([b])];
  if (!Array.isArray(x)) return x;
  return Array.isArray(y) ? [x, y] : y;
}

const POCOS = DIV('hacen falta al menos dos números en cada muestra');
const varianza = (l: readonly number[]): number => desviaciones(l) / (l.length - 1);

/** The differences of two samples taken in pairs; a pair with a gap does not count. */
function diferencias(a: ValorHC, b: ValorHC): number[] | ErrorHC {
  const [x, y] = [plano(a), plano(b)];
  if (x.length !== y.length) return ND('las dos muestras no tienen el mismo tamaño');
  const malo = [...x, ...y].find(esError);
  if (malo) return malo;
  return x.flatMap((v, i) => {
    const w = y[i];
    return typeof v === 'number' && typeof w === 'number' ? [v - w] : [];
  });
}

interface Estadistico {
  t: number;
  libres: number;
}

function deParejas(a: ValorHC, b: ValorHC): Estadistico | ErrorHC {
  const d = diferencias(a, b);
  if (!Array.isArray(d)) return d;
  return d.length < 2 ? POCOS : { t: media(d) / Math.sqrt(varianza(d) / d.length), libres: d.length - 1 };
}

function deSueltas(a: ValorHC, b: ValorHC, mismaVarianza: boolean): Estadistico | ErrorHC {
  const par = muestras(a, b);
  if (!Array.isArray(par)) return par;
  const [x, y] = par;
  if (x.length < 2 || y.length < 2) return POCOS;
  const [n, m] = [x.length, y.length];
  const d = media(x) - media(y);
  if (mismaVarianza) {
    const comun = (desviaciones(x) + desviaciones(y)) / (n + m - 2);
    return { t: d / Math.sqrt(comun * (1 / n + 1 / m)), libres: n + m - 2 };
  }
  const [p, q] = [varianza(x) / n, varianza(y) / m];
  return { t: d / Math.sqrt(p + q), libres: (p + q) ** 2 / (p ** 2 / (n - 1) + q ** 2 / (m - 1)) };
}

/** How likely two samples with one mean lie so far apart. Kind 1: in pairs; 2: of one variance; 3: of two. */
const pruebaT: Funcion = conArgs(4, 4, ([a, b, colas, tipo]) => {
  const [k, cual] = [de1(Math.trunc)([colas!]), de1(Math.trunc)([tipo!])];
  if (typeof k !== 'number') return k as ErrorHC;
  if (typeof cual !== 'number') return cual as ErrorHC;
  if (k !== 1 && k !== 2) return NUM('las colas son 1 o 2');
  if (cual < 1 || cual > 3) return NUM('el tipo va de 1 a 3');
  const hecho = cual === 1 ? deParejas(a!, b!) : deSueltas(a!, b!, cual === 2);
  if ('e' in hecho) return hecho;
  if (!Number.isFinite(hecho.t)) return DIV('los datos no varían');
  return num(k * DISTRIB.t!.S!(Math.abs(hecho.t), hecho.libres));
});

/** How likely two samples of one variance differ so much in it, to either side. */
const pruebaF: Funcion = conArgs(2, 2, ([a, b]) => {
  const par = muestras(a!, b!);
  if (!Array.isArray(par)) return par;
  const [x, y] = par;
  if (x.length < 2 || y.length < 2) return POCOS;
  const [p, q] = [varianza(x), varianza(y)];
  if (p === 0 || q === 0) return DIV('los datos no varían');
  const porArriba = DISTRIB.F!.S!(p / q, x.length - 1, y.length - 1);
  const porAbajo = DISTRIB.F!.S!(q / p, y.length - 1, x.length - 1);
  return num(2 * Math.min(porArriba, porAbajo));
});

/** How likely counts lie so far from the expected ones. */
const pruebaChi: Funcion = conArgs(2, 2, ([a, b]) => {
  const [vistas, esperadas] = [plano(a!), plano(b!)];
  const [nfil, ncol] = typeof a === 'object' && 'nfil' in a ? [a.nfil, a.ncol] : [1, 1];
  if (vistas.length !== esperadas.length || vistas.length < 2) return ND('los dos rangos no tienen el mismo tamaño');
  const malo = [...vistas, ...esperadas].find(esError);
  if (malo) return malo;
  const partes = vistas.flatMap((v, i) => {
    const e = esperadas[i];
    return typeof v === 'number' && typeof e === 'number' ? [[v, e] as const] : [];
  });
  if (partes.some(([, e]) => e < 0)) return NUM('las frecuencias esperadas no pueden ser negativas');
  if (partes.some(([, e]) => e === 0)) return DIV('una frecuencia esperada es 0');
  const libres = nfil > 1 && ncol > 1 ? (nfil - 1) * (ncol - 1) : nfil * ncol - 1;
  return num(DISTRIB.chi2!.S!(suma(partes.map(([v, e]) => (v - e) ** 2 / e)), libres));
});

/** How likely a sample of this mean has a greater one. Without a deviation that of the sample serves. */
const pruebaZ: Funcion = conArgs(2, 3, ([de, media0, sigma]) => {
  const x = numerosDe([de!]);
  if (!Array.isArray(x)) return x;
  const mu = de1((n) => n)([media0!]);
  if (typeof mu !== 'number') return mu;
  const s = sigma === undefined ? Math.sqrt(varianza(x)) : de1((n) => n)([sigma]);
  if (typeof s !== 'number') return s;
  if (x.length === 0 || !(s > 0)) return DIV('hacen falta datos que varíen');
  return num(DISTRIB.normal!.S!((media(x) - mu) / (s / Math.sqrt(x.length)), 0, 1));
});

export const contrastes: Record<string, Funcion> = {
  TTEST: pruebaT,
  'T.TEST': pruebaT,
  FTEST: pruebaF,
  'F.TEST': pruebaF,
  CHITEST: pruebaChi,
  'CHISQ.TEST': pruebaChi,
  ZTEST: pruebaZ,
  'Z.TEST': pruebaZ,
};
