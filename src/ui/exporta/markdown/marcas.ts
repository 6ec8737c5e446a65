const SIGNOS = { b: '**', i: '*' } as const;
export type Marca = keyof typeof SIGNOS;

/** Code points that no text has; they hold the place of a mark until what stands on both sides of it is known. */
const ABRE: Record<Marca, string> = { b: '\ufdd0', i: '\ufdd1' };
const CIERRA: Record<Marca, string> = { b: '\ufdd2', i: '\ufdd3' };
const MARCAS = /[\ufdd0-\ufdd3]/;
const esAbre = (c: string): boolean => c === ABRE.b || c === ABRE.i;

export const marca = (cual: Marca, dentro: string): string => `${ABRE[cual]}${dentro}${CIERRA[cual]}`;

const LETRA = /[\p{L}\p{M}\p{N}]/u;

/**
 * Readers know these asterisks for what they are. Beside a letter they take them for the other end when a sign stands on
 * the inner side; within other marks they need a blank outside.
 */
function seLeen(texto: readonly string[], k: number, dentro: boolean): boolean {
  let [ini, fin] = [k, k];
  while (MARCAS.test(texto[ini - 1] ?? '')) ini--;
  while (MARCAS.test(texto[fin + 1] ?? '')) fin++;
  const abre = esAbre(texto[k]!);
  if (texto.slice(ini, fin + 1).some((c) => esAbre(c) !== abre)) return false;
  const lados = [texto[ini - 1] ?? ' ', texto[fin + 1] ?? ' '];
  const [fuera, interior] = (abre ? lados : lados.reverse()) as [string, string];
  return dentro ? /\s/.test(fuera) : !LETRA.test(fuera) || (ini === fin && LETRA.test(interior));
}

/** Writes the marks; where readers would mistake them, as in `a**(b)**`, elements. */
export function ponMarcas(md: string): string {
  const texto = [...md];
  const salida = [...texto];
  const abiertas: number[] = [];
  texto.forEach((c, k) => {
    if (!MARCAS.test(c)) return;
    if (esAbre(c)) {
      abiertas.push(k);
      return;
    }
    const desde = abiertas.pop();
    if (desde === undefined) return;
    const cual: Marca = c === CIERRA.b ? 'b' : 'i';
    const bien = [desde, k].every((en) => seLeen(texto, en, abiertas.length > 0));
    salida[desde] = bien ? SIGNOS[cual] : `<${cual}>`;
    salida[k] = bien ? SIGNOS[cual] : `</${cual}>`;
  });
  return salida.join('');
}
