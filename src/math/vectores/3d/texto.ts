import type { Lectura, Modelo, Vector } from '../base/modelo';
import { cifrasJustas, coma } from '../tarjeta/numeros';
import { conUnidad } from '../tarjeta/polar';

const UNITARIOS = ['î', 'ĵ', 'k̂'];
const CIERRES: Record<string, string> = { '[': ']', '(': ')', '⟨': '⟩' };

/** «3î − 2k̂», without its zeros. */
function enUnitarios(comps: readonly number[]): string {
  return comps
    .map((c, i) => (c ? `${c < 0 ? ' − ' : ' + '}${cifrasJustas(Math.abs(c))}${UNITARIOS[i]}` : ''))
    .join('')
    .replace(/^ \+ /, '')
    .replace(/^ − /, '−');
}

/** Writes new components the way the old ones were written. What was written with an angle becomes components. */
export function reescribe(texto: string, comps: readonly number[], unidad: string): string {
  const t = texto.trim();
  if (comps.length < 2 || !comps.every(Number.isFinite)) return t;
  if (comps.some(Boolean) && UNITARIOS.some((u) => t.includes(u))) {
    const terminos = enUnitarios(comps);
    return conUnidad(unidad && t.startsWith('(') ? `(${terminos})` : terminos, unidad);
  }
  const abre = t.charAt(0) in CIERRES ? t.charAt(0) : '[';
  const partes = comps.map((c) => cifrasJustas(c));
  const sep = t.includes(';') || partes.some((p) => p.includes(',')) ? '; ' : ', ';
  return conUnidad(`${abre}${partes.join(sep)}${CIERRES[abre]}`, unidad);
}

const Z_MINIMA = 1e-12;
const plano = (p: readonly number[]): number[] => p.slice(0, 2);

/** A vector in the plane. What cannot be drawn there is said, never cut off. */
function vectorPlano(v: Vector, r: Lectura | undefined, avisa: (texto: string) => void): Vector {
  const quien = v.nombre || v.id;
  const nuevo = { ...v };
  if (v.desde?.[2] && Math.abs(v.desde[2]) > Z_MINIMA) {
    const [x, y, z] = v.desde.map((c) => coma(c, 4));
    avisa(`${quien}: su punto de aplicación tenía z = ${z}; en el plano queda en (${x}; ${y}).`);
  }
  if (v.desde) nuevo.desde = plano(v.desde);
  if (v.pos) nuevo.pos = plano(v.pos);
  if (v.deHoja || !r?.ok || r.comps.length < 3 || r.deHoja || r.delPlano) return nuevo;
  const z = r.comps[2]!;
  if (Math.abs(z) > Z_MINIMA * r.modulo) {
    avisa(
      `${quien} tiene z = ${coma(z, 4)}: en el plano no se puede dibujar. Vuelva al espacio, o quítele la z en su tarjeta.`,
    );
  } else nuevo.valor = reescribe(v.valor, plano(r.comps), r.unidad);
  return nuevo;
}

/** A model of space as one of the plane, with what has to be said of it. */
export function aPlano(m: Modelo, lecturas: Readonly<Record<string, Lectura>>): { modelo: Modelo; avisos: string[] } {
  const avisos: string[] = [];
  const vectores = m.vectores.map((v) => vectorPlano(v, lecturas[v.id], (t) => avisos.push(t)));
  return { modelo: { ...m, modo: '2d', vectores }, avisos };
}
