import { isUnit } from '../../../core/unidades/registro';
import { dosExtremos, numero } from './numero';

/** What is said of a curve besides its formula. */
export interface Adornos {
  label?: string;
  t0?: number;
  t1?: number;
  /** The unit of the ends of the range: [0 m, 40 m]. */
  xunit?: string;
  n?: number;
  color?: string;
  style?: string;
  grosor?: number;
  /** How what can be read in two ways was taken. */
  dudas?: string[];
}

const tabla = <T>(filas: readonly (readonly [palabras: string, valor: T])[]): ReadonlyMap<string, T> =>
  new Map(filas.flatMap(([palabras, valor]) => palabras.split(' ').map((p): [string, T] => [p, valor])));

/** Tones that can be read on white and on dark paper. */
const COLORES = tabla([
  ['rojo roja', '#d0393b'],
  ['azul', '#2f6fde'],
  ['verde', '#1b9463'],
  ['naranja anaranjado anaranjada', '#d9730d'],
  ['morado morada violeta púrpura', '#8659d9'],
  ['rosa rosado rosada fucsia', '#db3e8b'],
  ['amarillo amarilla dorado', '#ad8a06'],
  ['celeste cian turquesa', '#1d92b8'],
  ['marrón café', '#9a6a43'],
  ['gris', '#7b8794'],
  ['negro negra', 'var(--ink)'],
]);
const ESTILOS = tabla([
  ['trazos discontinua discontinuo guiones', 'dash'],
  ['puntos punteada punteado', 'dot'],
  ['trazo-punto raya-punto', 'dashdot'],
  ['continua continuo', 'solid'],
]);
const GROSORES = tabla([
  ['fino fina delgado delgada', 1.2],
  ['grueso gruesa', 3.6],
  ['muy-grueso muy-gruesa', 5],
]);

/** An apostrophe after a letter or a parenthesis is a derivative: f'(x). */
const ROTULO = /(?:[«"]|(?<![^\s])')([^«»"']{1,60})[»"']/;
const FIN = String.raw`[\s,;]*`;
/** «x^2, x ∈ [0, 3]», «x^2 para x en [0, 3]», «x^2 en [0, 3]» */
const LETRA = String.raw`(?:(?:[,;]\s*|\s(?:con|para|si)\s+)[a-zθ]\s*(?:∈|\sen\s)|\s[a-zθ]\s*∈|\sen\s)?\s*`;
/** «x^2, 0 ≤ x ≤ 3», «x^2 para 0 < x < 3» */
const ENTRE = /(?:[\s,;]|\s(?:con|para|si)\s)\s*([^\s,;]+)\s*(?:≤|<=?)\s*[a-zθ]\s*(?:≤|<=?)\s*([^\s<>≤≥=]+)\s*$/;
const RANGO = new RegExp(`${LETRA}${FIN}\\[([^\\][]+)\\]\\s*$`);
const CON_UNIDAD = /^([+\-−]?[\d.,]+)\s*([^\d\s.,].*)$/;
const CUANTOS = new RegExp(`(?:^|${FIN}(?<=[\\s,;]))n\\s*=\\s*(\\d{1,4})\\s*$`);
const PALABRA = /(?:^|\s)([a-záéíóúñ-]+)$/i;

type Toma = (s: string, ad: Adornos) => string | null;

/** The end of a range, with its unit when it has one: «1,5», «40 m». */
function extremo(escrito: string): { n: number | null; u: string } {
  const n = numero(escrito);
  const [, cifras = '', u = ''] = (n === null && CON_UNIDAD.exec(escrito.trim())) || [];
  return u && isUnit(u) ? { n: numero(cifras), u } : { n, u: '' };
}

const rango: Toma = (escrito, ad) => {
  const s = escrito.replace(ENTRE, ' [$1; $2]');
  const m = ad.t0 === undefined ? RANGO.exec(s) : null;
  const dos = dosExtremos(m?.[1] ?? '');
  const [a, b] = [extremo(dos?.a ?? ''), extremo(dos?.b ?? '')];
  if (!m || a.n === null || b.n === null || !(a.n < b.n)) return null;
  // «[0, 40 m]» is meant in metres; «[0 m, 2 km]» is no range in one unit
  if (a.u && a.u !== b.u) return null;
  if (b.u && !a.u && a.n !== 0) return null;
  [ad.t0, ad.t1] = [a.n, b.n];
  if (b.u) ad.xunit = b.u;
  if (dos?.duda) ad.dudas = [...(ad.dudas ?? []), dos.duda];
  return s.slice(0, m.index);
};

const cuantos: Toma = (s, ad) => {
  const m = ad.n === undefined ? CUANTOS.exec(s) : null;
  if (!m) return null;
  ad.n = Number(m[1]);
  return s.slice(0, m.index);
};

const palabra: Toma = (s, ad) => {
  const m = PALABRA.exec(s.trimEnd());
  const dicha = m?.[1]?.toLowerCase() ?? '';
  if (!m || !dicha) return null;
  if (!ad.color && COLORES.has(dicha)) ad.color = COLORES.get(dicha);
  else if (!ad.style && ESTILOS.has(dicha)) ad.style = ESTILOS.get(dicha);
  else if (!ad.grosor && GROSORES.has(dicha)) ad.grosor = GROSORES.get(dicha);
  else return null;
  return s.slice(0, m.index);
};

/** Takes the decorations off a curve's text. What is not known stays: it is almost always part of the formula. */
export function quitaAdornos(texto: string, ad: Adornos): string {
  const rotulo = ROTULO.exec(texto);
  let s = texto;
  if (rotulo) {
    ad.label = rotulo[1]!.trim();
    s = `${s.slice(0, rotulo.index)} ${s.slice(rotulo.index + rotulo[0].length)}`;
  }
  for (let queda: string | null = s; queda !== null; ) {
    s = queda;
    queda = rango(s, ad) ?? cuantos(s, ad) ?? palabra(s, ad);
  }
  return s.trim().replace(/[,;]$/, '').trim();
}
