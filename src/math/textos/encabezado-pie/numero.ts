/** What Roman letters are worth, the greatest first. */
export const ROMANOS: readonly (readonly [valor: number, letras: string])[] = [
  [1000, 'M'],
  [900, 'CM'],
  [500, 'D'],
  [400, 'CD'],
  [100, 'C'],
  [90, 'XC'],
  [50, 'L'],
  [40, 'XL'],
  [10, 'X'],
  [9, 'IX'],
  [5, 'V'],
  [4, 'IV'],
  [1, 'I'],
];

export function romano(n: number): string {
  if (!(n >= 1 && n <= 3999)) return String(n);
  let resto = n;
  let texto = '';
  for (const [valor, letras] of ROMANOS) {
    texto += letras.repeat(Math.floor(resto / valor));
    resto %= valor;
  }
  return texto;
}

const LETRAS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';
const letra = (n: number): string => LETRAS[n - 1] ?? String(n);

type Escribe = (n: number, total: number) => string;

const deTotal: Escribe = (n, total) => `${n} de ${total}`;

const ESCRIBE: ReadonlyMap<string, Escribe> = new Map<string, Escribe>([
  ['n', String],
  ['n-de-N', deTotal],
  ['pagina-n', (n) => `Página ${n}`],
  ['pagina-n-de-N', (n, total) => `Página ${deTotal(n, total)}`],
  ['guiones', (n) => `— ${n} —`],
  ['romanos', (n) => romano(n).toLowerCase()],
  ['ROMANOS', romano],
  ['letras', (n) => letra(n).toLowerCase()],
  ['LETRAS', letra],
]);

export const IDS_FORMATO: readonly string[] = [...ESCRIBE.keys()];

/** A page's number as it is printed; `total` is the number of the last page. */
export const numero = (n: number, formato: string, total: number): string =>
  (ESCRIBE.get(formato) ?? deTotal)(n, total);

/** The number alone, for texts that put their own words round it. */
export const numeroSolo = (n: number, formato: string): string =>
  /^(?:romanos|letras)$/i.test(formato) ? numero(n, formato, n) : String(n);

/** The formats as they are offered, each with what it looks like. */
export const FORMATOS: readonly (readonly [id: string, muestra: string])[] = [
  ['n', '3'],
  ['n-de-N', '3 de 7'],
  ['pagina-n', 'Página 3'],
  ['pagina-n-de-N', 'Página 3 de 7'],
  ['guiones', '— 3 —'],
  ['romanos', 'i, ii, iii'],
  ['ROMANOS', 'I, II, III'],
  ['letras', 'a, b, c'],
  ['LETRAS', 'A, B, C'],
];
