/*
 * Reads relations as lists of pairs of strings and computes on them: inverse, domain, range,
 * composition, properties and equivalence classes. The heavier questions go through an index from
 * each first element to the set of its images, instead of scanning the list. Lists may hold
 * repeated pairs, so composition removes them from its result and the property checks from their
 * input. clases relies on propiedades to establish the equivalence before it looks anything up.
 */
import { type Conjunto, diferencia, normaliza } from './conjuntos';

export type Par = [string, string];
export type Relacion = readonly (readonly [string, string])[];

/**
 * The lookahead demands a bracket after the «=» without consuming it, so «R = {(1,a)}» loses just
 * «R = ».
 */
const CON_NOMBRE = /^[\p{L}_][\p{L}\p{N}_]*\s*=\s*(?=[{[(])/u;

/** "R = {(1,a), (2,b)}", "1,a; 2,b" or one pair a line; what is no pair comes back apart. */
export function leePares(texto: unknown): { pares: Par[]; malos: string[] } {
  const dentro = String(texto ?? '')
    .trim()
    .replace(CON_NOMBRE, '')
    .replace(/^[{[]/, '')
    .replace(/[}\]]$/, '');
  const r: { pares: Par[]; malos: string[] } = { pares: [], malos: [] };
  // Turns the comma between two pairs into a semicolon, leaving those inside alone: «(1,a), (2,b)»
  // becomes «(1,a);(2,b)» and splits in two.
  for (const trozo of dentro.replace(/\)\s*,\s*\(/g, ');(').split(/[;\n\r]/)) {
    const pieza = trozo.trim();
    const cuerpo = pieza.replace(/^[({]/, '').replace(/[)}]$/, '').trim();
    if (!cuerpo) continue;
    const partes = cuerpo.split(',').map(normaliza).filter(Boolean);
    if (partes.length === 2) r.pares.push(partes as Par);
    else r.malos.push(pieza);
  }
  return r;
}

/** Each first element with its images, both in the order in which they came. */
export type Indice = Map<string, Set<string>>;

export function indice(R: Relacion): Indice {
  const r: Indice = new Map();
  for (const [a, b] of R) {
    const imagenes = r.get(a);
    if (imagenes) imagenes.add(b);
    else r.set(a, new Set([b]));
  }
  return r;
}

export const enR = (R: Relacion, a: string, b: string): boolean => R.some(([x, y]) => x === a && y === b);
export const inversa = (R: Relacion): Par[] => R.map(([a, b]) => [b, a]);
export const dominio = (R: Relacion): Conjunto => [...new Set(R.map(([a]) => a))];
export const rango = (R: Relacion): Conjunto => [...new Set(R.map(([, b]) => b))];

/** S ∘ R: first R, then S. */
export function compuesta(S: Relacion, R: Relacion): Par[] {
  // With R = (1,a) and S = (a,x), (a,y) the result is (1,x), (1,y); different middle elements can
  // lead to the same pair, hence sinRepetir.
  const luego = indice(S);
  return sinRepetir(R.flatMap(([a, b]) => [...(luego.get(b) ?? [])].map((d): Par => [a, d])));
}

/**
 * Compares through nested maps, not a joined text, so ("a,b", "c") and ("a", "b,c") stay
 * different.
 */
function sinRepetir(R: Relacion): Par[] {
  const vistos: Indice = new Map();
  const r: Par[] = [];
  for (const [a, b] of R) {
    const imagenes = vistos.get(a) ?? new Set();
    if (!imagenes.has(b)) r.push([a, b]);
    vistos.set(a, imagenes.add(b));
  }
  return r;
}

export interface Propiedades {
  reflexiva: boolean;
  simetrica: boolean;
  transitiva: boolean;
  antisimetrica: boolean;
  equivalencia: boolean;
  ordenParcial: boolean;
  /** The elements without their loop. */
  faltaRefl: string[];
  /**
   * This list and the two below stop at TESTIGOS entries; faltaRefl is complete.
   */
  faltaSim: string[];
  faltaTrans: string[];
  rompeAnti: string[];
}

const TESTIGOS = 4;

/** The first texts that show a property failing. */
function testigos(fallos: Iterable<string>): string[] {
  const r: string[] = [];
  // push returns the new length, so the loop ends at the fourth text and a generator computes no
  // more.
  for (const f of fallos) if (r.push(f) === TESTIGOS) break;
  return r;
}

/**
 * hacia must be the index of this same R, which is why a is sure to be in it.
 */
function* huecosTransitivos(R: Relacion, hacia: Indice): Generator<string> {
  for (const [a, b] of R) {
    const desdeA = hacia.get(a)!;
    for (const c of hacia.get(b) ?? []) if (!desdeA.has(c)) yield `(${a},${b}) y (${b},${c}) pero falta (${a},${c})`;
  }
}

export function propiedades(relacion: Relacion, A?: readonly string[] | null): Propiedades {
  // Reflexivity depends on A: {(1,1)} is reflexive on {1} but not on {1,2}.
  if (!A?.length) {
    throw new Error('Para decidir las propiedades hace falta decir sobre qué conjunto está definida la relación.');
  }
  const ajenos = diferencia([...new Set(relacion.flat())], A);
  if (ajenos.length) throw new Error(`«${ajenos.join(', ')}» no está en el conjunto: la relación debe ir de A en A.`);
  const R = sinRepetir(relacion);
  const hacia = indice(R);
  const esta = (a: string, b: string): boolean => hacia.get(a)?.has(b) ?? false;
  const faltaRefl = A.filter((a) => !esta(a, a));
  const faltaSim = testigos(R.filter(([a, b]) => !esta(b, a)).map(([a, b]) => `(${a}, ${b})`));
  const faltaTrans = testigos(huecosTransitivos(R, hacia));
  const rompeAnti = testigos(R.filter(([a, b]) => a !== b && esta(b, a)).map(([a, b]) => `(${a},${b}) y (${b},${a})`));
  // The names must follow the order of the lists; cutting the lists short does not matter, as only
  // emptiness counts.
  const [reflexiva, simetrica, transitiva, antisimetrica] = [faltaRefl, faltaSim, faltaTrans, rompeAnti].map(
    (f) => f.length === 0,
  ) as [boolean, boolean, boolean, boolean];
  return {
    reflexiva,
    simetrica,
    transitiva,
    antisimetrica,
    equivalencia: reflexiva && simetrica && transitiva,
    ordenParcial: reflexiva && antisimetrica && transitiva,
    faltaRefl,
    faltaSim,
    faltaTrans,
    rompeAnti,
  };
}

/** The classes into which an equivalence parts the set. */
export function clases(R: Relacion, A: readonly string[]): Conjunto[] {
  if (!propiedades(R, A).equivalencia) {
    throw new Error('Solo una relación de EQUIVALENCIA reparte el conjunto en clases; esta no lo es.');
  }
  const hacia = indice(R);
  const puestos = new Set<string>();
  const r: Conjunto[] = [];
  for (const a of A) {
    if (puestos.has(a)) continue;
    // Reflexivity, checked above, ensures that a has images. With A = 1, 2, 3 and the loops plus
    // (1,3) and (3,1), the classes are [1, 3] and [2].
    const clase = A.filter((b) => hacia.get(a)!.has(b));
    for (const b of clase) puestos.add(b);
    r.push(clase);
  }
  return r;
}
