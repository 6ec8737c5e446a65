/** The sign that closes a text, by the one that opens it. */
const PAREJA: Readonly<Record<string, string>> = { '"': '"', '“': '”', '«': '»' };
/** A fault of a text between quotes: its words say already how one is written. */
export class ErrorTexto extends Error {}

const ABRE = '([{';
const CIERRA = ')]}';

/** A stretch of a field: a text with its quotes, or what stands between two of them. */
export interface Trozo {
  txt: string;
  desde: number;
  /** The content, on texts alone. */
  texto?: string;
  /** A text whose closing quote is missing: it hides the rest of the field. */
  abierto?: true;
}

/** Cuts a field into its texts and what stands between them. */
export function trozos(s: string): Trozo[] {
  const lista: Trozo[] = [];
  let desde = 0;
  for (let i = 0; i < s.length; i++) {
    const cierre = PAREJA[s[i]!];
    if (!cierre) continue;
    if (i > desde) lista.push({ txt: s.slice(desde, i), desde });
    const fin = s.indexOf(cierre, i + 1);
    if (fin < 0) return [...lista, { txt: s.slice(i), desde: i, texto: s.slice(i + 1), abierto: true }];
    lista.push({ txt: s.slice(i, fin + 1), desde: i, texto: s.slice(i + 1, fin) });
    i = fin;
    desde = fin + 1;
  }
  if (desde < s.length) lista.push({ txt: s.slice(desde), desde });
  return lista;
}

/** Applies a function to all that is no text. */
export const fueraDeTextos = (s: string, fn: (fuera: string) => string): string =>
  trozos(s)
    .map((t) => (t.texto === undefined ? fn(t.txt) : t.txt))
    .join('');

/** Each sign outside texts, with its place and how many brackets are open around it; a bracket counts as inside itself. */
function* signos(s: string): Generator<[c: string, i: number, hondura: number]> {
  let hondura = 0;
  for (const { txt, desde, texto } of trozos(s)) {
    if (texto !== undefined) continue;
    for (let i = 0; i < txt.length; i++) {
      const c = txt[i]!;
      if (ABRE.includes(c)) hondura++;
      yield [c, desde + i, hondura];
      if (CIERRA.includes(c)) hondura--;
    }
  }
}

/** Places outside texts and brackets where the function answers true. */
function lugaresArriba(s: string, fn: (c: string, i: number) => boolean): number[] {
  return [...signos(s)].flatMap(([c, i, hondura]) => (hondura === 0 && fn(c, i) ? i : []));
}

/** Where the first bracket of a field closes; −1 when it does not. */
export function cierraPrimero(s: string): number {
  for (const [c, i, hondura] of signos(s)) if (hondura === 1 && CIERRA.includes(c)) return i;
  return -1;
}

/** The pieces of a field between the separators that stand outside texts and brackets, untrimmed. */
export function parteArriba(s: string, separador: string): string[] {
  const cortes = lugaresArriba(s, (c) => c === separador);
  return [...cortes, s.length].map((fin, k) => s.slice(k ? cortes[k - 1]! + 1 : 0, fin));
}

/** 4,5 typed where one value is asked for, which no comma can separate, is 4.5. */
export function conPunto(valor: string): string {
  const trozos = parteArriba(valor, ',');
  const decimal = trozos.slice(1).every((t, i) => /(?<![\w.])\d+$/.test(trozos[i]!) && /^\d+(?![\d.])/.test(t));
  const lista = trozos.slice(1, -1).some((t) => /^\d+$/.test(t));
  return decimal && !lista ? trozos.join('.') : valor;
}

/** The first = or ≠ that compares, outside texts and brackets. */
export function comparaArriba(s: string): { i: number; op: '=' | '≠'; largo: 1 } | null {
  const [i] = lugaresArriba(
    s,
    (c, k) => c === '≠' || (c === '=' && !/[:<>!=]/.test(s[k - 1] ?? '') && s[k + 1] !== '='),
  );
  return i === undefined ? null : { i, op: s[i] as '=' | '≠', largo: 1 };
}

/** The content of a field that is one text between quotes. */
export function literal(t: string): string | null {
  const lista = trozos(t.trim());
  const [uno] = lista;
  return lista.length === 1 && uno?.texto !== undefined && !uno.abierto ? uno.texto : null;
}

/**
 * Puts a name in the place of each text, since the sheet's own reader knows nothing of quotes. The names count on from
 * `base`.
 */
export function sacaTextos(s: string, base: number): { txt: string; lits: string[] } {
  const lits: string[] = [];
  const partes = trozos(s).map(({ txt, texto, abierto }) => {
    if (texto === undefined) return txt;
    if (abierto) throw new ErrorTexto(`Falta cerrar las comillas del texto «${texto}».`);
    lits.push(texto);
    return `_tx${base + lits.length - 1}`;
  });
  return { txt: partes.join(''), lits };
}

export type ParteTexto = { lit: string; expr?: undefined } | { expr: string; lit?: undefined };

function cierreDeLlave(s: string, desde: number): number {
  let hondura = 0;
  for (let i = desde; i < s.length; i++) {
    if (s[i] === '{') hondura++;
    else if (s[i] === '}' && --hondura === 0) return i;
  }
  throw new ErrorTexto(`Falta cerrar la llave «}» en el texto «${s}».`);
}

/** The parts of a text: what is written, and between braces what is calculated. Doubled braces are braces. */
export function partesTexto(s: string): ParteTexto[] {
  const partes: ParteTexto[] = [];
  let lit = '';
  for (let i = 0; i < s.length; i++) {
    const c = s[i]!;
    if ((c === '{' || c === '}') && s[i + 1] === c) {
      lit += c;
      i++;
    } else if (c === '{') {
      const fin = cierreDeLlave(s, i);
      const expr = s.slice(i + 1, fin).trim();
      if (!expr) {
        throw new ErrorTexto(
          `Hay unas llaves vacías «{}» en el texto: dentro va lo que quieres que se calcule, por ejemplo {x}.`,
        );
      }
      if (lit) partes.push({ lit });
      partes.push({ expr });
      lit = '';
      i = fin;
    } else if (c === '}') throw new ErrorTexto(`Sobra una llave «}» en el texto «${s}».`);
    else lit += c;
  }
  return lit || !partes.length ? [...partes, { lit }] : partes;
}
