import { coma } from '../../core/comun/texto';
import { nameToLatex } from '../../core/escritura';
import type { Miden } from '../../core/evaluador/miden';
import { isQuantity } from '../../core/evaluador/valores';
import { conLocales } from '../../core/grafo/ambito';
import { dimEq } from '../../core/unidades/dimension';
import { format } from '../../core/unidades/formato';
import { Quantity } from '../../core/unidades/tipos';
import { conSuUnidad } from '../../math/algebra/sympy/formula/su-unidad';
import { nombrePy } from '../../math/algebra/sympy/texto/nombres';
import type { Exito } from '../../math/algebra/sympy/tipos';
import { comoSeVe } from './busca';
import type { Plan } from './ecuaciones';
import { conLasDemas } from './soluciones';

type Solucionada = Map<string, Quantity>;

/** The numbers of a solution as the quantities that their equations make them. */
export function conMedidas(
  numeros: Solucionada,
  miden: Miden,
  { ecuaciones, libres, ambito, sabidos, deHoja }: Plan,
): Solucionada {
  const si = new Map([...numeros].map(([l, q]) => [l, q.si]));
  const magnitudes = new Map([...si].map(([l, x]) => [l, new Quantity(x, miden.get(l)!.dim)]));
  const todas = conLocales(ambito, Object.fromEntries(conLasDemas(magnitudes, ecuaciones, libres, ambito)));
  const conocidas = [...sabidos.values(), ...deHoja.flatMap((n) => ambito.get(n) ?? [])].filter(isQuantity);
  return new Map([...conSuUnidad(si, miden, ecuaciones, todas)].map(([l, q]) => [l, comoLasDemas(q, conocidas)]));
}

/** A volume among others in litres is in litres too. */
function comoLasDemas(q: Quantity, conocidas: readonly Quantity[]): Quantity {
  const suyas = conocidas.flatMap(({ dim, unit }) => (unit && !unit.offset && dimEq(dim, q.dim) ? [unit] : []));
  const [unidad] = suyas;
  return unidad && !q.unit?.offset && suyas.every((u) => u.texto === unidad.texto)
    ? new Quantity(q.si, q.dim, unidad)
    : q;
}

/** Letters without a value that are left in an answer, beside units that they could be taken for: 70 g. */
export function letrasQueQuedan({ libres, incognitas, sabidos }: Plan, exito: Exito | null): string[] {
  const texto = (exito?.exactas ?? []).flatMap((s) => Object.values(s)).join(' ; ');
  const nombres = new Set(texto.match(/[\p{L}_][\p{L}\p{N}_]*/gu));
  return libres.filter(
    (n) => !incognitas.includes(n) && !sabidos.has(n) && (nombres.has(n) || nombres.has(nombrePy(n))),
  );
}

/** The values of the sheet that the answer stands on. */
export function deLaHoja({ deHoja, ambito }: Plan): string {
  const dichos = deHoja.flatMap((n) => {
    const v = ambito.get(n);
    return v && isQuantity(v) ? [`${comoSeVe(n)} = ${coma(format(v, { sig: 6 }).texto)}`] : [];
  });
  return dichos.length > 0 ? `De la hoja: ${dichos.join(', ')}.` : '';
}

const sinMedidas = (s: Solucionada): boolean => [...s.values()].every((q) => q.isDimensionless() && !q.unit);

/** The solutions with their units: the only one exactly where its number is the one to read, else as numbers. */
export function conUnidad(latex: string, soluciones: readonly Solucionada[]): string {
  const [solucion, otra] = soluciones;
  const larga = /\d{13}/.test(latex);
  if (!solucion || (soluciones.every(sinMedidas) && !larga) || soluciones.some((s) => s.size < solucion.size))
    return latex;
  if (otra) {
    const filas = soluciones.map((s) => enFila(s, '=', 6));
    if (solucion.size === 1) return filas.join(',\\quad ');
    return `\\begin{array}{l} ${filas.map((f, i) => `${i + 1})\\; ${f}`).join(' \\\\ ')} \\end{array}`;
  }
  if (larga) return enFila(solucion, '=', 6);
  const [[, unica] = [], mas] = solucion;
  const una = unica && !mas && !unica.unit?.offset && format(new Quantity(1, unica.dim, unica.unit));
  return una && una.valor === 1 ? latex + una.latex.replace(/^1/, '') : enFila(solucion, '=', 6);
}

const enNumero = (x: number): string => coma(String(Number(x.toPrecision(6))));

/** An angle in radians, as who thinks in degrees reads it. */
export function tambienEnGrados({ vueltas }: Exito, valores: readonly Solucionada[]): string {
  const grados = valores.map((s, i) => {
    const [q, otra] = s.values();
    if (!q || otra || q.unit) return null;
    const vuelta = vueltas?.[i] ? ` + ${enNumero((vueltas[i] * 180) / Math.PI)}°·n` : '';
    return `${enNumero((q.si * 180) / Math.PI)}°${vuelta}`;
  });
  return grados.length === 0 || grados.includes(null) ? '' : `en grados: ${grados.join(' · ')}`;
}

/** 30° + 360°·n, where the equations speak of degrees. */
export function enGrados({ vueltas }: Exito, valores: readonly Solucionada[]): string | null {
  const angulos = valores.map((s) => (s.size === 1 ? [...s][0]! : null));
  if (!vueltas || angulos.length !== vueltas.length) return null;
  const escritos = angulos.map((par, i) => {
    if (!par?.[1].unit) return null;
    const [letra, q] = par;
    const vuelta = vueltas[i] ? ` + ${format(new Quantity(vueltas[i], q.dim, q.unit), { sig: 6 }).latex} \\cdot n` : '';
    return `${nameToLatex(letra)} = ${format(q, { sig: 6 }).latex}${vuelta}`;
  });
  return escritos.includes(null) ? null : escritos.join(',\\quad ');
}

export const enFila = (solucion: Solucionada, signo: string, sig: number): string =>
  [...solucion].map(([l, q]) => `${nameToLatex(l)} ${signo} ${format(q, { sig }).latex}`).join(',\\quad ');

export const escrita = (solucion: Solucionada): string =>
  [...solucion].map(([l, q]) => `${comoSeVe(l)} = ${coma(format(q, { sig: 6 }).texto)}`).join(', ');
