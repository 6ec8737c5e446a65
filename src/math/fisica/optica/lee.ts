/*
 * Turns typed lines into the elements of a bench, or into a Spanish message that says what is
 * wrong. The text is cut into pieces; each is tidied, its first word picks the kind, the other
 * words become values, and the builder of that kind checks them and fills in defaults. Failures
 * travel back as values, a string or a tuple, until leeElemento puts the element's number before
 * them. The first failure ends the reading and leaves the list empty. Whether two elements share a
 * place is asked last, since that needs every position.
 */
import { numeroEscrito } from '../../../core/comun/bloque';
import { numeroLlano, principio } from '../../../core/comun/texto';
import type { Dioptrio, ElementoOptico, Espejo, Lente, TipoOptico } from './tipos';
import { EPS } from './tipos';

const COMUNES = ['nombre', 'alto'];

/** The keys of each element, in the order in which messages list them. */
const CLAVES: ReadonlyMap<string, readonly string[]> = new Map<TipoOptico, readonly string[]>([
  ['lente', ['x', 'f', 'r1', 'r2', 'n', ...COMUNES]],
  ['espejo', ['x', 'R', 'hacia', ...COMUNES]],
  ['dioptrio', ['x', 'R', 'n1', 'n2', ...COMUNES]],
  ['pantalla', ['x', ...COMUNES]],
]);

/**
 * A longer name is cut, not refused: «una_lente_con_nombre_largo» stays as «una_lente_con_nombre».
 */
const TOPE_NOMBRE = 20;
/** What people write around the numbers of a bench, whose distances are in cm anyway. */
const HOLGURA: readonly [RegExp, string][] = [
  [/\s*=\s*/g, '='],
  [/([\d.])\s*cm(?=\s|$)/gi, '$1'],
];
const INFINITO = /^([+\-−]?)(?:inf(?:inito)?|∞)$/i;

/**
 * Infinity is a valid value here, with a hyphen or a true minus sign before it; each builder
 * decides what to do with it. A mirror takes R=∞ as flat, a lens refuses f=∞.
 */
function numeroDe(texto: string): number {
  const m = INFINITO.exec(texto);
  if (m) return m[1] === '-' || m[1] === '−' ? Number.NEGATIVE_INFINITY : Number.POSITIVE_INFINITY;
  return numeroEscrito(texto);
}

/** What was written of one element. */
interface Escrito {
  /**
   * Keyed by the spelling in CLAVES. A missing key means that it was not written, which is how the
   * builders know when to apply a default or complain.
   */
  numeros: Partial<Record<string, number>>;
  nombre?: string;
  hacia?: 'izq' | 'der';
}

/** The words behind the type, or what is wrong with one. The second text says whether the type is named. */
function leePalabras(palabras: readonly string[], tipo: string): Escrito | [error: string, conTipo: boolean] {
  const claves = CLAVES.get(tipo)!;
  const e: Escrito = { numeros: {} };
  for (let k = 0; k < palabras.length; k++) {
    const palabra = palabras[k]!;
    // «en 25» takes two words and gives the same as x=25, so the loop steps once more. An «en»
    // with nothing after it falls through to the pattern and is refused.
    const en = /^en$/i.test(palabra) && k + 1 < palabras.length;
    const [, escrita, valor] = en ? ['', 'x', palabras[++k]!] : (/^([A-Za-z0-9]+)=(.+)$/.exec(palabra) ?? []);
    if (!escrita || !valor) return [`: no entiendo «${palabra}». Escribe clave=valor, por ejemplo f=10 o x=25.`, true];
    // phones write capitals by themselves
    const clave = claves.find((c) => c.toLowerCase() === escrita.toLowerCase());
    // From here on clave has the spelling of CLAVES, so r=20 on a mirror fills R, while messages
    // still quote the key as it was typed.
    if (!clave) {
      return [`: «${escrita}» no es una clave de ${tipo}. Las suyas: ${claves.join(', ')}.`, true];
    }
    if (clave === 'nombre') e.nombre = principio(valor, TOPE_NOMBRE);
    else if (clave === 'hacia') {
      const lado = valor.toLowerCase();
      if (lado !== 'izq' && lado !== 'der') {
        // This message names its own key, so the type is left out of the prefix.
        return [': hacia=izq o hacia=der (hacia dónde mira la cara plateada).', false];
      }
      e.hacia = lado;
    } else {
      const n = numeroDe(valor);
      if (Number.isNaN(n)) return [`: «${valor}» no es un número en ${escrita}.`, true];
      // A key written twice keeps its last value.
      e.numeros[clave] = n;
    }
  }
  return e;
}

type Base = Pick<ElementoOptico, 'i' | 'x' | 'nombre' | 'alto'>;

/** The focal length that the faces give; a text when they give none. */
function focalDeRadios(r1: number | undefined, r2: number | undefined, n: number): number | string {
  if (!(n > 1)) return 'el índice n debe ser mayor que 1.';
  if (r1 === 0 || r2 === 0) return 'un radio no puede ser 0 (para una cara plana, no lo escribas).';
  // A face that was not written counts as flat, with 1/∞ = 0. For r1=10, r2=-10, n=1.5 this is 0.5
  // · (0.1 + 0.1) = 0.1, a focal length of 10.
  const P = (n - 1) * (1 / (r1 ?? Number.POSITIVE_INFINITY) - 1 / (r2 ?? Number.POSITIVE_INFINITY));
  return Math.abs(P) < 1e-12 ? 'con esos radios no tiene potencia (las dos caras curvan igual: es una lámina).' : 1 / P;
}

function lente(base: Base, { f, r1, r2, n }: Escrito['numeros']): Lente | string {
  const conRadios = r1 !== undefined || r2 !== undefined;
  if (f === undefined && !conRadios) return 'falta su focal f=… (o los radios r1=… r2=…).';
  const SIN_FOCAL = 'f no puede ser 0 ni infinita.';
  const mala = (x: number): boolean => !Number.isFinite(x) || Math.abs(x) < EPS;
  if (!conRadios) return mala(f!) ? SIN_FOCAL : { ...base, tipo: 'lente', f: f! };
  const deRadios = focalDeRadios(r1, r2, n ?? 1.5);
  if (typeof deRadios === 'string') return deRadios;
  if (mala(deRadios) || (f !== undefined && mala(f))) return SIN_FOCAL;
  // The computed length carries rounding, so the two need only agree to one part in a million.
  // Against radii that give 10, f=12 is 2 away where 0.00001 is allowed.
  if (f !== undefined && Math.abs(f - deRadios) > 1e-6 * Math.abs(deRadios)) {
    const suya = numeroLlano(Number(deRadios.toPrecision(6)));
    return `escribiste f=${numeroLlano(f)} y los radios dan f=${suya}. Deja solo uno de los dos.`;
  }
  // When both were written and agree, f stays as typed and fConstructor holds what the radii gave.
  return {
    ...base,
    tipo: 'lente',
    f: f ?? deRadios,
    fConstructor: deRadios,
    n: n ?? 1.5,
    ...(r1 !== undefined && { r1 }),
    ...(r2 !== undefined && { r2 }),
  };
}

function espejo(
  base: Base,
  { R = Number.POSITIVE_INFINITY }: Escrito['numeros'],
  hacia?: 'izq' | 'der',
): Espejo | string {
  if (R === 0) return 'R no puede ser 0 (sin R es un espejo plano).';
  // By default the silvered side looks left, towards light that travels right as it does when it
  // leaves the object.
  return { ...base, tipo: 'espejo', R, hacia: hacia ?? 'izq' };
}

function dioptrio(base: Base, { R = Number.POSITIVE_INFINITY, n1 = 1, n2 }: Escrito['numeros']): Dioptrio | string {
  if (R === 0) return 'R no puede ser 0 (sin R es plano).';
  if (n2 === undefined) return 'falta n2=… (el índice del medio de la derecha).';
  const bien = (n: number): boolean => n > 0 && Number.isFinite(n);
  return bien(n1) && bien(n2) ? { ...base, tipo: 'dioptrio', R, n1, n2 } : 'los índices deben ser positivos.';
}

export type ElementoLeido = { elemento: ElementoOptico; error?: undefined } | { error: string; elemento?: undefined };

/** One element as it was typed: «lente f=10 x=0». */
export function leeElemento(trozo: string, i: number): ElementoLeido {
  // This must come before the split at spaces: «F = 10 cm en 2,5cm» becomes «F=10 en 2,5», whose
  // words can then be read one by one.
  const limpio = HOLGURA.reduce((t, [que, por]) => t.replace(que, por), trozo.trim());
  const [primera = '', ...palabras] = limpio.split(/\s+/);
  const tipo = primera.toLowerCase() as TipoOptico;
  const cual = `elemento ${i + 1}`;
  // A Map finds only its own keys; in a plain object «constructor» would be found through the
  // prototype.
  if (!CLAVES.has(tipo)) {
    return { error: `${cual}: «${primera}» no es un elemento. Usa lente, espejo, dioptrio o pantalla.` };
  }
  const falla = (error: string): ElementoLeido => ({ error: `${cual} (${tipo}): ${error}` });
  const e = leePalabras(palabras, tipo);
  if (Array.isArray(e)) return { error: cual + (e[1] ? ` (${tipo})` : '') + e[0] };
  const { x, alto } = e.numeros;
  if (x === undefined || !Number.isFinite(x)) return falla('falta dónde está, x=… (o «en 25»).');
  const base: Base = { i, x, ...(e.nombre !== undefined && { nombre: e.nombre }), ...(alto !== undefined && { alto }) };
  // A table of functions, so that only the checks of the chosen kind run.
  const elemento = {
    lente: () => lente(base, e.numeros),
    espejo: () => espejo(base, e.numeros, e.hacia),
    dioptrio: () => dioptrio(base, e.numeros),
    pantalla: (): ElementoOptico => ({ ...base, tipo: 'pantalla' }),
  }[tipo]();
  if (typeof elemento === 'string') return falla(elemento);
  if (alto !== undefined && !(alto > 0 && Number.isFinite(alto)))
    return { error: `${cual}: el alto debe ser positivo.` };
  return { elemento };
}

const JUNTOS = 1e-9;

/** The first two elements at one place, in the order of writing. */
function juntos(elementos: readonly ElementoOptico[]): [ElementoOptico, ElementoOptico] | null {
  // Sorted neighbours tell whether there is a clash at all; only then does the slower search run,
  // to name the pair as it was written.
  const xs = elementos.map((e) => e.x).sort((a, b) => a - b);
  if (!xs.some((x, k) => k > 0 && x - xs[k - 1]! < JUNTOS)) return null;
  for (const [i, a] of elementos.entries()) {
    const b = elementos.slice(i + 1).find((e) => Math.abs(e.x - a.x) < JUNTOS);
    if (b) return [a, b];
  }
  return null;
}

/** A whole bench, one element in each line. */
export function leeMontaje(texto: string): { elementos: ElementoOptico[]; error?: string } {
  // Blank pieces are dropped before numbering, so the numbers in messages count elements and not
  // lines of text.
  const trozos = texto
    .split(/[;\r\n]/)
    .map((t) => t.trim())
    .filter(Boolean);
  const falla = (error: string) => ({ elementos: [], error });
  if (!trozos.length)
    return falla('El montaje está vacío: escribe al menos un elemento, por ejemplo «lente f=10 x=0».');
  const elementos: ElementoOptico[] = [];
  for (const [i, trozo] of trozos.entries()) {
    const leido = leeElemento(trozo, i);
    if (leido.error !== undefined) return falla(leido.error);
    elementos.push(leido.elemento);
  }
  const par = juntos(elementos);
  if (!par) return { elementos };
  const [a, b] = par;
  return falla(
    `Los elementos ${a.i + 1} y ${b.i + 1} están en el mismo sitio (x = ${numeroLlano(a.x)}). Sepáralos, aunque sea un poco.`,
  );
}
