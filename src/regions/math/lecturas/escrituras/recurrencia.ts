import { formulaDe, type Sitio, ultimoAntes } from '../../definiciones/sitio';

/** aₙ = aₙ₋₁ + 3 with a₁ = 2 above or beside it: on the sheet a function that calls itself. */

const MAS = String.raw`(?:\\left(?:\(|\\lbrace ?))?n\s*(?:([+-])\s*(\d))?(?:\\right(?:\)|\\rbrace ?))?`;
const IGUAL = String.raw`\s*(?:=|\\coloneq(?![a-z]))\s*`;
/** «aₙ = …», «aₙ₊₁ = …» */
const GENERAL = new RegExp(`^([a-z])_(?:n|\\{${MAS}\\})${IGUAL}([^=]+)$`);
const TERMINO = new RegExp(`^\\s*([a-z])(?:_(\\d)|_\\{(\\d)\\}|\\\\left\\((\\d)\\\\right\\))${IGUAL}(-?[^=]+?)\\s*$`);

const trozos = (latex: string): string[] => latex.split(/;|(?<![{\\]),(?!\})/);

interface Recurrencia {
  a: string;
  /** The term as the ones before it give it, in n. */
  cuerpo: string;
  /** How many of those it needs. */
  atras: number;
}

const enN = (salto: number): string => (salto === 0 ? 'n' : `n${salto < 0 ? '-' : '+'}${Math.abs(salto)}`);

function lee(latex: string): Recurrencia | null {
  const [, a, signo, cifra, escrito] = GENERAL.exec(latex.trim()) ?? [];
  if (!a) return null;
  const delante = Number(`${signo ?? ''}${cifra ?? 0}`);
  let [atras, hay] = [0, true];
  const cuerpo = escrito!.replace(
    new RegExp(`(?<![a-zA-Z\\\\])${a}_(?:n|\\{${MAS}\\})|(?<![a-zA-Z\\\\])n(?![a-zA-Z])`, 'g'),
    (todo, s?: string, c?: string) => {
      const salto = Number(`${s ?? ''}${c ?? 0}`) - delante;
      if (todo === 'n') return delante === 0 ? 'n' : `\\left(${enN(-delante)}\\right)`;
      hay &&= salto < 0;
      atras = Math.max(atras, -salto);
      return `${a}\\left(${enN(salto)}\\right)`;
    },
  );
  return hay && atras > 0 ? { a, cuerpo: cuerpo.replace(/\^\\left\((n-\d)\\right\)/g, '^{$1}'), atras } : null;
}

/** The first terms that the sheet or the same line has, by their place. */
function primeros({ a, atras }: Recurrencia, sitio: Sitio, aqui: readonly string[]): [n: number, valor: string][] {
  const dado = (latex: string | null, k: number): string | undefined => {
    const [, suya, corto, largo, entre, valor] = TERMINO.exec(latex ?? '') ?? [];
    return suya === a && Number(corto ?? largo ?? entre) === k ? valor : undefined;
  };
  const termino = (k: number): string | undefined => {
    const suyo = aqui.find((t) => dado(t, k));
    const arriba = suyo ? undefined : ultimoAntes(sitio, ({ id }) => !!dado(formulaDe(id, sitio), k));
    return dado(suyo ?? (arriba ? formulaDe(arriba.id, sitio) : null), k);
  };
  const desde = termino(1) === undefined && termino(0) !== undefined ? 0 : 1;
  return Array.from({ length: atras }, (_, i) => [desde + i, termino(desde + i) ?? '\\placeholder{}']);
}

/** The function that a recurrence defines, with its first terms or a hole for each; null for any other formula. */
export function porRecurrencia(latex: string, sitio: Sitio): string | null {
  const escritos = trozos(latex);
  const general = lee(escritos.at(-1)!);
  if (!general || !escritos.slice(0, -1).every((t) => TERMINO.test(t))) return null;
  const { a, cuerpo } = general;
  const iniciales = primeros(general, sitio, escritos);
  const piezas = [...iniciales.map(([n, valor]) => `${valor}&n=${n}`), `${cuerpo}&n>${iniciales.at(-1)![0]}`];
  return `${a}\\left(n\\right)\\coloneq\\begin{cases}${piezas.join('\\\\')}\\end{cases}`;
}

/** «aₙ = aₙ − 1 + 4», whose subscript ended at the sign, with the terms that only make sense; null for any other formula. */
export function conSubindiceEntero(latex: string): string | null {
  const [cabeza, a, siguiente] = /^\s*([a-z])_(?:n|\{n\})(\+1)?\s*=/.exec(latex) ?? [];
  if (!cabeza || !a) return null;
  const termino = String.raw`(?<![a-zA-Z\\])${a}_(?:n|\{n\})`;
  const escrito = latex.slice(cabeza.length);
  const anteriores = escrito.replace(new RegExp(`${termino}-([12])(?![\\d{])`, 'g'), `${a}_{n-$1}`);
  // aₙ₊₁ = aₙ + aₙ₋₁, but aₙ₊₁ = 3aₙ − 1
  const suyos = !siguiente || new RegExp(termino).test(anteriores) ? anteriores : escrito;
  const otro = `${a}_{n${siguiente ?? ''}}=${suyos}`;
  return (siguiente || suyos !== escrito) && lee(otro) ? otro : null;
}

/** «a(5)» below «a(1) := 3» and «a(n) := a(n − 1) + 2»: the second line with its first terms, without which it has no end. */
export function conPrimerTermino(f: string, sitio: Sitio): { en: string; latex: string } | null {
  const regla = ultimoAntes(sitio, ({ statement: s, writes }) => s?.type === 'define' && !!s.params && writes === f);
  const escrita = regla && formulaDe(regla.id, sitio);
  if (!escrita) return null;
  const enSubindices = escrita.replace(
    new RegExp(`(?<![a-zA-Z\\\\])${f}\\\\left\\((n(?:[+-]\\d)?)\\\\right\\)`, 'g'),
    `${f}_{$1}`,
  );
  const latex = porRecurrencia(enSubindices, sitio);
  return latex && !latex.includes('placeholder') ? { en: regla.id, latex } : null;
}

/** «a₂₀» below a recurrence that nobody has made a function yet. */
export const deRecurrencia = (nombre: string, sitio: Sitio): boolean => {
  const [, a] = /^([a-z])_\d+$/.exec(nombre) ?? [];
  return !!a && !!ultimoAntes(sitio, ({ id }) => lee(trozos(formulaDe(id, sitio) ?? '').at(-1)!)?.a === a);
};
