import type { Ficha } from './lexico';

/**
 * What may stand in the boxes of a command: equations and letters; one expression and letters; or an expression, its
 * letter, and so many numbers behind it. A limit may have a 1 more, for the right side; a step its value at 0.
 */
type Casillas = 'ecuaciones' | 'letras' | 'limite' | 'escalon' | number;

const CASILLAS: ReadonlyMap<string, Casillas> = new Map<string, Casillas>([
  ...['resolver', 'despejar', 'linsolve', 'dsolve'].map((n) => [n, 'ecuaciones'] as const),
  ...'factor expand simplify apart together cancel trigsimp laplace ilaplace fourier ifourier'
    .split(' ')
    .map((n) => [n, 'letras'] as const),
  ...['derivada', 'deriv'].map((n) => [n, 1] as const),
  ...['limite', 'lim'].map((n) => [n, 'limite'] as const),
  ['heaviside', 'escalon'],
  ...['integral', 'integ', 'sumatoria', 'productorio'].map((n) => [n, 2] as const),
]);

const ABREN = new Set(['(', '[', '{']);
const CIERRAN = new Set([')', ']', '}']);
const RELACIONES = new Set(['=', '<', '>', '<=', '>=', '!=']);

/** A box: its pieces, and whether the comma before it could be decimal. */
interface Casilla {
  fichas: Ficha[];
  unible: boolean;
}

/** Whether the comma at k stands between two whole numbers, without a blank. */
function esUnible(fichas: readonly Ficha[], k: number): boolean {
  const [antes, coma, despues] = [fichas[k - 1]!, fichas[k]!, fichas[k + 1]!];
  const pegada = antes.pos + antes.value.length === coma.pos && despues.pos === coma.pos + 1;
  return pegada && [antes, despues].every((f) => f.type === 'num' && /^\d+$/.test(f.value));
}

const conDecimales = (entera: Ficha, { value }: Ficha): Ficha => {
  const todo = `${entera.value}.${value}`;
  return { ...entera, value: todo, num: Number(todo) };
};

/** expand((x + 1,5)^2): parentheses that belong to no function hold no list. */
function juntaEnGrupos(fichas: Ficha[], desde: number): void {
  const grupos: boolean[] = [];
  for (let k = desde; fichas[k]!.type !== 'end'; k++) {
    const { type, value } = fichas[k]!;
    if (type !== 'op') continue;
    if (ABREN.has(value)) grupos.push(value === '(' && fichas[k - 1]!.type !== 'id');
    else if (CIERRAN.has(value) && grupos.pop() === undefined) return;
    else if (value === ',' && grupos.at(-1) && esUnible(fichas, k)) {
      fichas.splice(k - 1, 3, conDecimales(fichas[k - 1]!, fichas[k + 1]!));
      k--;
    }
  }
}

/** The boxes of a call, from the piece behind its parenthesis on, and where they end. */
export function casillasDesde(fichas: readonly Ficha[], desde: number): { casillas: Casilla[]; hasta: number } {
  const casillas: Casilla[] = [{ fichas: [], unible: false }];
  let hondo = 0;
  let k = desde;
  for (; k < fichas.length; k++) {
    const ficha = fichas[k]!;
    if (ficha.type === 'op' && ABREN.has(ficha.value)) hondo++;
    if (ficha.type === 'end' || (ficha.type === 'op' && CIERRAN.has(ficha.value) && hondo-- === 0)) break;
    if (hondo === 0 && ficha.type === 'op' && ficha.value === ',') {
      casillas.push({ fichas: [], unible: esUnible(fichas, k) });
    } else casillas.at(-1)!.fichas.push(ficha);
  }
  return { casillas, hasta: k };
}

const esLetra = ({ fichas }: Casilla): boolean => fichas.length === 1 && fichas[0]!.type === 'id';
const esNumero = ({ fichas }: Casilla): boolean => fichas.length === 1 && fichas[0]!.type === 'num';
const esRelacion = ({ fichas }: Casilla): boolean => fichas.some((f) => f.type === 'op' && RELACIONES.has(f.value));

/** The boxes that cannot stand alone where they are: a part of a number with a decimal comma. */
function sueltas(casillas: readonly Casilla[], clase: Casillas): number[] {
  const indices = casillas.map((_, k) => k);
  if (clase === 'ecuaciones') {
    const entera = casillas.some(esRelacion) ? esRelacion : (c: Casilla) => !esNumero(c);
    return indices.filter((k) => !esLetra(casillas[k]!) && !entera(casillas[k]!));
  }
  if (clase === 'escalon') {
    // No step is worth more than 1 at its jump: heaviside(x − 1,5).
    const alto = casillas[1]?.fichas[0]?.num ?? 0;
    return casillas.length > 2 || (alto > 1 && esNumero(casillas[1]!)) ? indices.slice(1) : [];
  }
  const letra = casillas.findIndex((c, k) => k > 0 && esLetra(c));
  if (clase === 'letras') return indices.filter((k) => k > 0 && !esLetra(casillas[k]!));
  const antes = indices.slice(1, Math.max(letra, 1));
  const detras = indices.slice(letra + 1);
  const caben = clase === 'limite' ? (casillas.at(-1)!.fichas.at(-1)?.value === '1' ? 2 : 1) : clase;
  if (letra < 0 || detras.length <= caben) return antes;
  // 0,5,1 may be from 0 to 5.1 too: then the call says that it has too many
  const posibles = detras.slice(1).filter((k) => casillas[k]!.unible);
  return posibles.length === detras.length - caben ? [...antes, ...posibles] : antes;
}

function une(casillas: Casilla[], k: number): void {
  const [una, otra] = [casillas[k - 1]!, casillas[k]!];
  una.fichas.push(conDecimales(una.fichas.pop()!, otra.fichas.shift()!), ...otra.fichas);
  casillas.splice(k, 1);
}

/**
 * solve(0,5x = 3): a comma between two digits is decimal where a command could do nothing with what it separates. Changes
 * the pieces from the one behind the parenthesis on.
 */
export function juntaDecimales(fichas: Ficha[], desde: number, comando: string): void {
  const clase = CASILLAS.get(comando);
  if (clase === undefined) return;
  juntaEnGrupos(fichas, desde);
  const { casillas, hasta } = casillasDesde(fichas, desde);
  const cuantas = casillas.length;
  for (let k: number | undefined = 0; k !== undefined; ) {
    const candidatas = sueltas(casillas, clase).flatMap((s) => {
      // nobody writes 3,0 but 0,5
      const cero = esNumero(casillas[s]!) && casillas[s]!.fichas[0]!.value === '0';
      return cero ? [s + 1, s] : [s, s + 1];
    });
    k = candidatas.find((c) => casillas[c]?.unible);
    if (k !== undefined) une(casillas, k);
  }
  if (casillas.length === cuantas) return;
  const coma = fichas.slice(desde, hasta).find((f) => f.type === 'op' && f.value === ',')!;
  fichas.splice(desde, hasta - desde, ...casillas.flatMap((c, k) => (k > 0 ? [coma, ...c.fichas] : c.fichas)));
}
