/**
 * Cuts a proposition written as text into tokens that carry a connective, a constant, a variable
 * or a parenthesis. One table of connectives feeds both lookups, from id to symbol and from
 * spelling to id; a new spelling goes there, and also into the scanner's pattern if it is a sign
 * of several characters. Words and signs take separate paths, since words may turn out to be
 * variables, while an unknown sign is an error.
 */
export type Conectivo = 'no' | 'y' | 'o' | 'xor' | 'si' | 'sii' | 'nand' | 'nor';

/** Every connective with the symbol that writes it and all the spellings that are read. */
export const CONECTIVOS: readonly { id: Conectivo; sim: string; alias: readonly string[] }[] = [
  { id: 'no', sim: '¬', alias: ['¬', '~', '!', 'no', 'not'] },
  { id: 'y', sim: '∧', alias: ['∧', '^', '&', '&&', 'y', 'and'] },
  { id: 'o', sim: '∨', alias: ['∨', '|', '||', 'o', 'or', 'v'] },
  { id: 'xor', sim: '⊻', alias: ['⊻', '⊕', 'xor'] },
  { id: 'si', sim: '→', alias: ['→', '⇒', '⟶', '->', '=>'] },
  { id: 'sii', sim: '↔', alias: ['↔', '⇔', '⟷', '<->', '<=>'] },
  { id: 'nand', sim: '↑', alias: ['↑', '⊼', 'nand'] },
  { id: 'nor', sim: '↓', alias: ['↓', '⊽', 'nor'] },
];

export const SIMBOLO = new Map(CONECTIVOS.map((c) => [c.id, c.sim]));
/**
 * The word spellings must be in lower case, because palabra lowers the text before it looks here;
 * hence «V» is also read as ∨.
 */
const ALIAS = new Map(CONECTIVOS.flatMap((c) => c.alias.map((a) => [a, c.id] as const)));
const CONSTANTES = new Map([
  ...['verdadero', 'verdad', 'true', '⊤', '1'].map((c) => [c, true] as const),
  ...['falso', 'falsedad', 'false', '⊥', '0'].map((c) => [c, false] as const),
]);

export type Ficha =
  /** `orig` is the word or sign as written, for connectives written as words and constants. */
  | { t: 'op'; v: Conectivo; orig?: string }
  | { t: 'cte'; v: boolean; orig: string }
  | { t: 'var'; v: string }
  | { t: '(' | ')'; v?: undefined };

/**
 * The signs of several characters stand before the catch-all, or «->» would come apart as «-» and
 * «>». The catch-all makes the sticky match succeed at every position until the text ends.
 */
const FICHA = /\s+|<->|<=>|->|=>|&&|\|\||[A-Za-zÀ-ÿ_][\wÀ-ÿ]*|[\s\S]/uy;
const PALABRA = /^[A-Za-zÀ-ÿ_]/;

function palabra(texto: string): Ficha {
  const baja = texto.toLowerCase();
  const conectivo = ALIAS.get(baja);
  if (conectivo) return { t: 'op', v: conectivo, orig: texto };
  const cte = CONSTANTES.get(baja);
  if (cte !== undefined) return { t: 'cte', v: cte, orig: texto };
  if (texto === 'F') {
    throw new Error(
      'La letra «F» es la que la tabla usa para «falso», así que aquí sería ambigua: para el valor falso escribe 0, ⊥ o «falso»; para una variable, usa otra letra (p, q, r, s, t…).',
    );
  }
  // Variables keep their case, so p and P are two.
  return { t: 'var', v: texto };
}

function signo(texto: string): Ficha {
  if (texto === '(' || texto === ')') return { t: texto };
  const conectivo = ALIAS.get(texto);
  if (conectivo) return { t: 'op', v: conectivo };
  const cte = CONSTANTES.get(texto);
  if (cte !== undefined) return { t: 'cte', v: cte, orig: texto };
  throw new Error(`No entiendo el símbolo «${texto}» en la proposición.`);
}

const LARGO_MAX = 5000;

export function tokLogica(entrada: unknown): Ficha[] {
  const texto = String(entrada ?? '');
  if (texto.length > LARGO_MAX) throw new Error('La proposición es demasiado larga.');
  const fichas: Ficha[] = [];
  // The pattern is shared and keeps its position after a throw halfway, so a new call must start
  // it again at 0.
  FICHA.lastIndex = 0;
  for (let m = FICHA.exec(texto); m; m = FICHA.exec(texto)) {
    const [t] = m;
    if (t.trim()) fichas.push(PALABRA.test(t) ? palabra(t) : signo(t));
  }
  return fichas;
}
