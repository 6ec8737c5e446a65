import { argumento, buscaEnd, hastaNivel, orden, saltaAire } from './lectores';
import type { Lectura, Llamada } from './tipos';

const esCorte = (s: string, k: number): boolean =>
  s.startsWith('\\\\', k) || (s[k] === '\\' && /^(?:cr|newline)$/.test(orden(s, k)));

/** Cuts a body at a mark of its first level; environments and groups inside stay whole. */
function corta(cuerpo: string, es: (k: number) => boolean, largo: (k: number) => number): string[] {
  const trozos: string[] = [];
  for (let i = 0; ; ) {
    const fin = hastaNivel(cuerpo, i, es, true);
    trozos.push(cuerpo.slice(i, fin));
    if (fin >= cuerpo.length) return trozos;
    i = fin + largo(fin);
  }
}

const renglones = (cuerpo: string): string[] =>
  corta(
    cuerpo,
    (k) => esCorte(cuerpo, k),
    (k) => (cuerpo[k + 1] === '\\' ? 2 : 1 + orden(cuerpo, k).length),
  );

/** The rows and cells of an environment's body, in raw LaTeX. Blank rows are dropped. */
const celdas = (cuerpo: string): string[][] =>
  renglones(cuerpo)
    .map((fila) =>
      corta(
        fila,
        (k) => fila[k] === '&',
        () => 1,
      ),
    )
    .filter((fila) => fila.some((celda) => celda.trim() !== ''));

/** A matrix: [1, 2; 3, 4]. One row of several cells is the row that the user sees, not the column that the list means. */
function matrizAPlano(cuerpo: string, ll: Llamada): string {
  const filas = celdas(cuerpo).map((fila, i) =>
    fila.map((celda, j) => {
      const txt = ll.conv(celda).trim();
      if (!txt) {
        ll.duda(
          'celda',
          `La matriz tiene una casilla vacía (fila ${i + 1}, columna ${j + 1}): escribe su valor, 0 si es cero. La hoja no la rellena por su cuenta.`,
        );
      }
      return txt || '0';
    }),
  );
  const texto = `[${filas.map((fila) => fila.join(', ')).join('; ')}]`;
  return filas.length === 1 && filas[0]!.length > 1 ? `transpose(${texto})` : texto;
}

// the arrow of a limit arrives as ->
const DESIGUAL = /(?<!-)>|[<≤≥≠]|\\(?:le|leq|leqslant|ge|geq|geqslant|ne|neq|lt|gt)(?![A-Za-z])/;
/** The words that lead a condition, alone or inside a text command. */
const SI =
  /^\s*(?:\\(?:text|textrm|mathrm|operatorname|mbox)\s*\{\s*(?:si|if|para|cuando|en)\s*\}|(?:si|if|para|cuando)(?=\s|\\))\s*/i;
const SI_NO =
  /^\s*(?:\\(?:text|textrm|mathrm|operatorname|mbox)\s*\{)?\s*(?:en (?:otro|cualquier otro) caso|en otros casos|si no|de lo contrario|otherwise|resto|en el resto)\s*\}?\s*[.,]?\s*$/i;

const SIGNO_DESIGUAL = /[<>≤≥≠]|\\(?:le|leq|leqslant|ge|geq|geqslant|ne|neq|lt|gt)(?![A-Za-z])/y;

function signoEn(s: string, k: number): string {
  SIGNO_DESIGUAL.lastIndex = k;
  return SIGNO_DESIGUAL.exec(s)?.[0] ?? '';
}

/** A condition, without its "si"; 0 < x < 1 is two comparisons that must both hold. */
function condicion(celda: string, ll: Llamada): string {
  if (SI_NO.test(celda)) return '';
  // \text{si x > 0}: the whole condition was written inside the text
  const dentro = /^\s*\\(?:text|mbox)\s*\{\s*(?:si|para|cuando)\s+([^{}]*[<>=≤≥≠][^{}]*)\}\s*$/i.exec(celda);
  const txt = dentro ? dentro[1] : celda.replace(SI, '');
  const cortes: number[] = [];
  hastaNivel(txt!, 0, (k) => {
    if (signoEn(txt!, k)) cortes.push(k);
    return false;
  });
  if (cortes.length < 2) return ll.conv(txt!).trim();
  return cortes
    .map((_, n) => {
      const desde = n === 0 ? 0 : cortes[n - 1]! + signoEn(txt!, cortes[n - 1]!).length;
      return `(${ll.conv(txt!.slice(desde, cortes[n + 1])).trim()})`;
    })
    .join('∧');
}

/** A system of equations when every row is one; otherwise a function defined by pieces. */
function casosAPlano(cuerpo: string, ll: Llamada): string {
  const filas = celdas(cuerpo);
  const sistema = filas.every((f) => f.length === 1 && f[0]!.includes('=') && !DESIGUAL.test(f[0]!));
  if (filas.length > 1 && sistema) return `solve(${filas.map((f) => ll.conv(f[0]!).trim()).join(',')})`;
  const partes = filas.flatMap((fila) => {
    // the comma that closes the value is punctuation
    const valor = ll.conv(fila[0]!.replace(/,\s*(?:\\[,;: ]|\\quad)*\s*$/, '')).trim();
    const cond = condicion(fila[1] ?? '', ll);
    return cond ? [cond, valor] : valor ? [valor] : [];
  });
  return partes.length > 0 ? `trozos(${partes.join(',')})` : '0';
}

/** The body of an aligned environment without its alignment marks: one text for each line. */
const lineasAlineadas = (cuerpo: string): string[] =>
  celdas(cuerpo)
    .map((fila) => fila.join(' ').trim())
    .filter(Boolean);

function alineado(c: Lectura, cuerpo: string) {
  const lineas = lineasAlineadas(cuerpo);
  if (lineas.length < 2) return c.sal.operando(c.ll.conv(lineas[0] ?? '').trim(), 'nombre');
  if (lineas.every((l) => l.includes('=') && !/\\coloneq|:=/.test(l) && !DESIGUAL.test(l))) {
    return c.sal.operando(casosAPlano(lineas.join('\\\\'), c.ll), 'llamada');
  }
  c.ll.duda(
    'lineas',
    `Aquí hay ${lineas.length} renglones en una sola fórmula: escribe cada uno en su propia región de fórmula.`,
  );
  c.sal.operando(lineas.map((l) => c.ll.conv(l).trim()).join('; '), 'nombre');
}

const MATRICES = /^(?:small|[pbBvV])?matrix$|^array$/;
const CASOS = /^[dr]?cases$/;
const ALINEADOS = /^(?:aligned|alignedat|align|gathered|gather|split|multline|equation|displaymath|eqnarray)$/;

/** `\begin{…}`: a matrix, a determinant, a function by pieces or aligned lines. */
export function entorno(c: Lectura): void {
  const nombre = argumento(c.s, c.i);
  const limpio = nombre.txt.replace(/[*\s]/g, '');
  const { ini, fin } = buscaEnd(c.s, nombre.fin, limpio);
  let desde = nombre.fin;
  // the columns of an array, {cc|c}, and the alignment of a starred matrix, [r], say how it looks
  if (limpio === 'array' || limpio === 'alignedat') desde = argumento(c.s, desde).fin;
  else if (c.s[desde] === '[') desde = c.s.indexOf(']', desde) + 1 || desde;
  const cuerpo = c.s.slice(Math.min(desde, ini), ini);
  c.i = fin;
  if (MATRICES.test(limpio)) ponMatriz(c, limpio, matrizAPlano(cuerpo, c.ll));
  else if (CASOS.test(limpio)) c.sal.operando(casosAPlano(cuerpo, c.ll), 'llamada');
  else if (ALINEADOS.test(limpio)) alineado(c, cuerpo);
  else {
    c.ll.duda(
      'entorno',
      `No sé leer el bloque «${limpio}» en una fórmula: escríbelo como una matriz o en varias fórmulas.`,
    );
    c.sal.operando(`\\begin{${limpio}}`, 'nombre');
  }
}

function ponMatriz(c: Lectura, clase: string, texto: string): void {
  if (clase === 'vmatrix') c.sal.operando(`det(${texto})`, 'llamada');
  else if (clase === 'Vmatrix') c.sal.operando(`norm(${texto})`, 'llamada');
  else c.sal.operando(texto, texto[0] === '[' ? 'matriz' : 'llamada');
}

/** The environment that starts here and the delimiter of the `\right` behind it; null when it is not closed so. */
function entornoCerrado(c: Lectura): { cuerpo: string; nombre: string; cierre: string; fin: number } | null {
  const k = saltaAire(c.s, c.i);
  if (orden(c.s, k) !== 'begin') return null;
  const escrito = argumento(c.s, k + 6);
  const nombre = escrito.txt.replace(/[*\s]/g, '');
  const { ini, fin } = buscaEnd(c.s, escrito.fin, nombre);
  const derecha = /^\s*\\right\s*(\\?.)/.exec(c.s.slice(fin, fin + 12));
  if (!derecha) return null;
  const desde = nombre === 'array' ? argumento(c.s, escrito.fin).fin : escrito.fin;
  return { cuerpo: c.s.slice(desde, ini), nombre, cierre: derecha[1]!, fin: fin + derecha[0].length };
}

/**
 * An environment between delimiters of its own: the brackets of a matrix are no list around it, and a brace that never
 * closes makes a system or a function by pieces, as in a book.
 */
export function entornoVestido(c: Lectura, signo: string): boolean {
  const e = signo === '[' || signo === '(' || signo === '\\{' ? entornoCerrado(c) : null;
  const casos = signo === '\\{' && e?.cierre === '.';
  if (!e || !(casos || (MATRICES.test(e.nombre) && /[\])]/.test(e.cierre)))) return false;
  c.i = e.fin;
  if (casos) c.sal.operando(casosAPlano(e.cuerpo, c.ll), 'llamada');
  else ponMatriz(c, 'matrix', matrizAPlano(e.cuerpo, c.ll));
  return true;
}

/** `\displaylines{a \\ b}`: what the field writes for several lines. */
export function variasLineas(c: Lectura): void {
  const g = argumento(c.s, c.i);
  c.i = g.fin;
  alineado(c, g.txt);
}
