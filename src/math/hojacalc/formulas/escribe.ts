import { punto } from '../../../core/comun/texto';
import { LIM } from '../libro/limites';
import { colLetras } from '../libro/notacion';
import { analiza } from './analiza';
import { EN, nombreInterno } from './nombres';
import { type Extremo, MARCAS, type Modo, type Token, type TokenRef, type TokenRng } from './tipos';
import { escribeHoja, tokens } from './tokens';

const ROTA = '#REF!';

/** What takes a reference's place; null when its cells are gone. */
export type Mapa = (token: TokenRef | TokenRng) => TokenRef | TokenRng | null;

/** Where a coordinate goes; null when it leaves the sheet. One that does not move stays, wherever it points. */
function mueve(i: number, fija: boolean, d: number, tope: number): number | null {
  if (fija || d === 0 || i >= tope) return i;
  return i + d >= 0 && i + d < tope ? i + d : null;
}

function celda({ c, cAbs, r, rAbs }: Extremo, dr: number, dc: number): string | null {
  const [nc, nr] = [mueve(c, cAbs, dc, LIM.cols), mueve(r, rAbs, dr, LIM.filas)];
  if (nc === null || nr === null || nr < 0) return null;
  return `${cAbs ? '$' : ''}${colLetras(nc)}${rAbs ? '$' : ''}${nr + 1}`;
}

function columna({ c, cAbs }: Extremo, dc: number): string | null {
  const nc = mueve(c, cAbs, dc, LIM.cols);
  return nc === null ? null : (cAbs ? '$' : '') + colLetras(nc);
}

function referencia(token: TokenRef | TokenRng, dr: number, dc: number): string | null {
  const hoja = escribeHoja(token.a.hoja);
  if (token.t === 'ref') {
    const una = celda(token.a, dr, dc);
    return una && hoja + una;
  }
  const escribe = (e: Extremo): string | null => (token.cols ? columna(e, dc) : celda(e, dr, dc));
  const [a, b] = [escribe(token.a), escribe(token.b)];
  return a && b && `${hoja}${a}:${b}`;
}

/** A last zero stays: of MCD(20,30) it may be the second number's. */
function cifrasDe({ v, txt }: { v: number; txt: string }): string {
  const escritas = punto(txt);
  return /^\d+\.\d*0$/.test(escritas) ? escritas : String(v);
}

function suelto(token: Exclude<Token, TokenRef | TokenRng>, modo: Modo): string {
  switch (token.t) {
    case 'num':
      return cifrasDe(token).replace('.', MARCAS[modo].decimal);
    case 'str':
      return `"${token.v.replaceAll('"', '""')}"`;
    case 'nom': {
      const interno = nombreInterno(token.v);
      return modo === 'es' ? (EN[interno] ?? interno) : interno;
    }
    case 'op':
      return token.v === ',' ? MARCAS[modo].lista : token.v;
    case 'err':
      return token.v;
    case 'fin':
      return '';
  }
}

/** Writes a formula's signs back, its relative references moved by so many rows and columns. */
export function reescribe(
  lista: readonly Token[],
  modo: Modo,
  dr = 0,
  dc = 0,
  mapa?: Mapa,
): { txt: string; rota: boolean } {
  let rota = false;
  const piezas = lista.map((token) => {
    if (token.t !== 'ref' && token.t !== 'rng') return suelto(token, modo);
    const destino = mapa ? mapa(token) : token;
    const txt = destino && referencia(destino, dr, dc);
    rota ||= !txt;
    return txt ?? ROTA;
  });
  return { txt: piezas.join(''), rota };
}

/** The internal form of a typed formula, whichever of the two conventions it follows. */
export function canonica(escrita: string): string {
  const texto = escrita.replace(/^\s*=/, '');
  if (!texto.trim()) throw new Error('La fórmula está vacía.');
  const sinTextos = texto.replace(/"(?:[^"]|"")*"/g, '');
  const modos: [Modo, Modo] = /;|\d,\d/.test(sinTextos) ? ['es', 'en'] : ['en', 'es'];
  const lee = (modo: Modo): string => {
    const lista = tokens(texto, modo);
    analiza(lista);
    return reescribe(lista, 'en').txt;
  };
  try {
    return lee(modos[0]);
  } catch (error) {
    try {
      return lee(modos[1]);
    } catch {
      throw error;
    }
  }
}

/** The formula unchanged when it cannot be read. */
function conTokens(formula: string, hace: (lista: Token[]) => string): string {
  try {
    return hace(tokens(formula, 'en'));
  } catch {
    return formula;
  }
}

/** The internal form as users see and edit it. */
export const aEspanol = (formula: string): string => conTokens(formula, (lista) => reescribe(lista, 'es').txt);

/** The internal form as it reads so many rows further down and columns further right. */
export const desplaza = (formula: string, dr: number, dc: number): string =>
  conTokens(formula, (lista) => reescribe(lista, 'en', dr, dc).txt);

/** With every reference replaced; the same text when none changes. */
export const mapea = (formula: string, mapa: Mapa): string =>
  conTokens(formula, (lista) => reescribe(lista, 'en', 0, 0, mapa).txt);
