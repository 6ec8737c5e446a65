/*
 * Turns a tree of math elements into LaTeX by recursive descent. conv picks the rule for an
 * element by its name, and the rules reach their children through de and lista, which come back to
 * conv for whatever is no text run. One Conversion goes down with the calls: its list of problems
 * is shared by all levels, while a change of enFilas is made on a copy and holds only below that
 * point. The result may still carry spare blanks, which the caller removes.
 */
import { signoLatex } from '../../formulas/signos-latex';
import { activa, hijo, hijos, type NodoMat, propiedad } from './arbol';
import { ACENTO, DELIM, ENTORNOS, GRANDES } from './tablas';
import { aspecto, type Conversion, caracteres, tramo } from './texto';

type Regla = (n: NodoMat, c: Conversion) => string;

/** The children one after another. */
function lista(n: NodoMat | undefined, c: Conversion): string {
  const partes: string[] = [];
  const nodos = n?.h ?? [];
  for (let i = 0; i < nodos.length; i++) {
    const nodo = nodos[i]!;
    if (nodo.n !== 'r') {
      partes.push(conv(nodo, c));
      continue;
    }
    // Neighbouring runs of one aspect go to tramo together, so that «9», «,» and «8» in three runs
    // can become the number 9{,}8. A run whose aspect is null joins no other.
    const runs = [nodo];
    const igual = aspecto(nodo);
    const sigue = (otro?: NodoMat): boolean => otro?.n === 'r' && igual !== null && aspecto(otro) === igual;
    while (sigue(nodos[i + 1])) runs.push(nodos[++i]!);
    partes.push(tramo(runs, c));
  }
  return partes.join('');
}

const de = (n: NodoMat, nombre: string, c: Conversion): string => lista(hijo(n, nombre), c);

/**
 * One letter or digit, a bare command, or an upright name can take a script without braces. With
 * «ab» the script would hold on to the b alone, hence {ab}^{2}.
 */
const SUELTA = /^(?:[a-z\d]|\\[a-z]+|\\(?:mathrm|operatorname)\{[^{}]*\})$/i;
/** What a script stands on. */
function base(latex: string): string {
  const t = latex.trim();
  return SUELTA.test(t) ? t : `{${t}}`;
}

/**
 * A star at the start of a row would also be read as part of the break before it. The first row
 * follows no break and needs no guard.
 */
const enFilas = (filas: readonly string[]): string =>
  filas
    .map((fila) => fila.trim())
    // «\\[» would begin the height of a row
    .map((fila, i) => (i > 0 && /^[[*]/.test(fila) ? `{}${fila}` : fila))
    .join(' \\\\ ');

function filasDe(n: NodoMat, c: Conversion): string {
  if (n.n === 'm') {
    // The copy keeps the same array of problems, so what is noted inside a cell still reaches the
    // caller.
    const dentro = { ...c, enFilas: false };
    return enFilas(
      hijos(n, 'mr').map((fila) =>
        hijos(fila, 'e')
          .map((celda) => lista(celda, dentro))
          .join(' & '),
      ),
    );
  }
  const dentro = { ...c, enFilas: true };
  return enFilas(hijos(n, 'e').map((fila) => lista(fila, dentro)));
}

const entorno = (nombre: string, filas: string): string => `\\begin{${nombre}}${filas}\\end{${nombre}}`;

function fraccion(n: NodoMat, c: Conversion): string {
  const [num, den] = [de(n, 'num', c), de(n, 'den', c)];
  switch (propiedad(n, 'fPr', 'type', 'bar')) {
    case 'lin':
      // A fraction on one line loses its bar, so a longer part needs braces: a+b over c gives
      // {a+b}/c.
      return `${base(num)}/${base(den)}`;
    case 'skw':
      return `{}^{${num}}/_{${den}}`;
    case 'noBar':
      return `\\genfrac{}{}{0pt}{}{${num}}{${den}}`;
    default:
      return `\\frac{${num}}{${den}}`;
  }
}

function raiz(n: NodoMat, c: Conversion): string {
  const grado = activa(n, 'radPr', 'degHide') ? '' : de(n, 'deg', c).trim();
  // An empty degree, hidden or not, drops its brackets too.
  return `\\sqrt${grado && `[${grado}]`}{${de(n, 'e', c)}}`;
}

function operador(n: NodoMat, c: Conversion): string {
  const signo = propiedad(n, 'naryPr', 'chr', '∫');
  // An absent chr means ∫, while one without a value gives an empty sign and falls to \int. A sign
  // outside GRANDES becomes an operator through \mathop.
  const orden = GRANDES.has(signo) ? signoLatex(signo) : signo ? `\\mathop{${caracteres(signo, c)}}` : '\\int';
  const limite = (nombre: 'sub' | 'sup', marca: string): string => {
    // A limit that is hidden or empty leaves no mark behind, since a bare _{} would be noise.
    const texto = activa(n, 'naryPr', `${nombre}Hide`) ? '' : de(n, nombre, c).trim();
    return texto && `${marca}{${texto}}`;
  };
  return `${orden}${limite('sub', '_')}${limite('sup', '^')} ${de(n, 'e', c)}`;
}

/** What stands alone between two delimiters. */
function solo(n: NodoMat): NodoMat | null {
  const [e, ...mas] = hijos(n, 'e');
  // Text between tags and properties do not count as content. Anything else beside the one element
  // gives null, and delimitada then keeps the ordinary fences.
  const dentro = e?.h.filter((h) => h.n !== '#t' && !h.n.endsWith('Pr')) ?? [];
  return mas.length === 0 && dentro.length === 1 ? dentro[0]! : null;
}
const esTabla = (n: NodoMat | null): n is NodoMat => n?.n === 'm' || n?.n === 'eqArr';
const esCombinatorio = (n: NodoMat | null): n is NodoMat =>
  n?.n === 'f' && propiedad(n, 'fPr', 'type', 'bar') === 'noBar';

function delimitador(signo: string, c: Conversion): string {
  const orden = DELIM.get(signo);
  // An unknown sign is told and becomes the invisible delimiter, because \left and \right must
  // stay in pairs.
  if (orden === undefined) c.problemas.push(`un delimitador «${signo}»`);
  return orden ?? '.';
}

function separador(signo: string, c: Conversion): string {
  const orden = DELIM.get(signo);
  // An empty separator leaves a blank. One that DELIM knows grows with the fences through \middle;
  // another, such as «;», is set as plain characters.
  if (!signo) return ' ';
  return orden ? `\\middle${orden}` : caracteres(signo, c);
}

function delimitada(n: NodoMat, c: Conversion): string {
  const [abre, cierra] = [propiedad(n, 'dPr', 'begChr', '('), propiedad(n, 'dPr', 'endChr', ')')];
  const dentroSolo = solo(n);
  // The key is both signs joined, and either may be empty: «{» with nothing after it finds cases.
  // The environment replaces the fences, so no \left is written around it.
  const nombre = ENTORNOS.get(abre + cierra);
  if (nombre && esTabla(dentroSolo)) return entorno(nombre, filasDe(dentroSolo, c));
  // as the sheet calculates it
  if (abre + cierra === '()' && esCombinatorio(dentroSolo)) {
    return `\\binom{${de(dentroSolo, 'num', c)}}{${de(dentroSolo, 'den', c)}}`;
  }
  const partes = hijos(n, 'e').map((e) => lista(e, c));
  const dentro = partes.join(separador(propiedad(n, 'dPr', 'sepChr', '|'), c));
  return `\\left${delimitador(abre, c)}${dentro}\\right${delimitador(cierra, c)}`;
}

/**
 * The lookahead keeps out longer commands that merely begin with one of these names.
 */
const CON_LIMITES =
  /^\\(?:(?:lim|liminf|limsup|max|min|sup|inf|sum|prod|int|bigcup|bigcap)(?![a-z])|underbrace|overbrace)/i;

const limite =
  (marca: '_' | '^', orden: string): Regla =>
  (n, c) => {
    const [e, lim] = [de(n, 'e', c).trim(), de(n, 'lim', c)];
    return CON_LIMITES.test(e) ? `${e}${marca}{${lim}}` : `${orden}{${lim}}{${e}}`;
  };

const ANCHOS = new Map([
  ['\\vec', '\\overrightarrow'],
  ['\\hat', '\\widehat'],
  ['\\tilde', '\\widetilde'],
  ['\\bar', '\\overline'],
]);

function acento(n: NodoMat, c: Conversion): string {
  const signo = propiedad(n, 'accPr', 'chr', '\u0302');
  const e = de(n, 'e', c).trim();
  const orden = ACENTO.get(signo);
  if (!orden) c.problemas.push(`un acento «${signo}»`);
  const propia = orden ?? '\\hat';
  // Counts what the accent covers, and more than one character asks for the wide form. Under \vec
  // a command counts as one letter, so \alpha keeps \vec; under the others its name is counted in
  // full, so \alpha gets \widehat.
  const letras = (propia === '\\vec' ? e.replace(/\\[a-z]+/gi, 'x') : e).replace(/[{}\s]/g, '');
  return `${letras.length > 1 ? (ANCHOS.get(propia) ?? propia) : propia}{${e}}`;
}

function llave(n: NodoMat, c: Conversion): string {
  // The brace lies below unless pos says top, so the same «⏟» can become \overbrace.
  const [signo, arriba] = [propiedad(n, 'groupChrPr', 'chr', '⏟'), propiedad(n, 'groupChrPr', 'pos', 'bot') === 'top'];
  const e = de(n, 'e', c);
  if (signo === '⏞' || (signo === '⏟' && arriba)) return `\\overbrace{${e}}`;
  if (signo === '⏟') return `\\underbrace{${e}}`;
  if (signo === '→' || signo === '←') return `\\x${signo === '→' ? 'right' : 'left'}arrow{${e}}`;
  return `${arriba ? '\\overset' : '\\underset'}{${caracteres(signo, c)}}{${e}}`;
}

const vestida =
  (orden: string): Regla =>
  (n, c) =>
    `${orden}{${de(n, 'e', c)}}`;

/** What is raised or lowered. Primes are raised by themselves. */
const guion = (marca: string, latex: string): string =>
  marca === '^' && /^'+$/.test(latex.trim()) ? latex.trim() : `${marca}{${latex}}`;

/**
 * Scripts are written in the order given here, each read from the child of that name.
 */
const guiones =
  (...cuales: (readonly [nombre: string, marca: string])[]): Regla =>
  (n, c) =>
    base(de(n, 'e', c)) + cuales.map(([nombre, marca]) => guion(marca, de(n, nombre, c))).join('');

const RAYAS = [
  ['strikeBLTR', '\\cancel'],
  ['strikeTLBR', '\\bcancel'],
  ['strikeH', '\\sout'],
] as const;

/** A frame, or what is struck out: a frame without sides. */
function marco(n: NodoMat, c: Conversion): string {
  // Each active line wraps the result so far, so both diagonals give \bcancel{\cancel{x}}.
  const tachada = RAYAS.filter(([raya]) => activa(n, 'borderBoxPr', raya)).reduce(
    (dentro, [, orden]) => `${orden}{${dentro}}`,
    de(n, 'e', c),
  );
  // All four sides must be hidden to lose the frame; without properties it is drawn.
  const sinLados = ['Top', 'Bot', 'Left', 'Right'].every((lado) => activa(n, 'borderBoxPr', `hide${lado}`));
  return sinLados ? tachada : `\\boxed{${tachada}}`;
}

/** Takes the room of what it hides. One that only changes that room hides nothing. */
function fantasma(n: NodoMat, c: Conversion): string {
  // An explicit show decides. Without it, a property that begins with «zero» means that just the
  // room changes, so the content is shown; with neither it is hidden.
  const grupo = hijo(n, 'phantPr');
  const muestra = hijo(grupo, 'show')
    ? activa(n, 'phantPr', 'show')
    : grupo?.h.some(({ n: nombre }) => nombre.startsWith('zero'));
  return muestra ? de(n, 'e', c) : `\\phantom{${de(n, 'e', c)}}`;
}

/**
 * The elements given to lista are mere containers and add nothing of their own.
 */
const REGLAS: ReadonlyMap<string, Regla> = new Map<string, Regla>([
  ...['oMath', 'e', 'num', 'den', 'sub', 'sup', 'deg', 'lim', 'fName', 'box'].map((n): [string, Regla] => [n, lista]),
  ['r', (n, c) => tramo([n], c)],
  ['oMathPara', (n, c) => enFilas(hijos(n, 'oMath').map((linea) => lista(linea, c)))],
  ['f', fraccion],
  ['sSup', guiones(['sup', '^'])],
  ['sSub', guiones(['sub', '_'])],
  ['sSubSup', guiones(['sub', '_'], ['sup', '^'])],
  ['sPre', (n, c) => `{}_{${de(n, 'sub', c)}}^{${de(n, 'sup', c)}}${base(de(n, 'e', c))}`],
  ['rad', raiz],
  ['nary', operador],
  ['d', delimitada],
  ['m', (n, c) => entorno('matrix', filasDe(n, c))],
  ['eqArr', (n, c) => entorno('gathered', filasDe(n, c))],
  ['func', (n, c) => `${de(n, 'fName', c).trim()} ${de(n, 'e', c)}`],
  ['limLow', limite('_', '\\underset')],
  ['limUpp', limite('^', '\\overset')],
  ['acc', acento],
  ['bar', (n, c) => vestida(propiedad(n, 'barPr', 'pos', 'bot') === 'top' ? '\\overline' : '\\underline')(n, c)],
  ['groupChr', llave],
  ['borderBox', marco],
  ['phant', fantasma],
]);

/** Loose text between tags, and properties, which are read where they count. */
const CALLADO = /^(?:#t|t|\w+Pr)$/;

/**
 * The order matters: a known name goes to its rule, text and properties give nothing, and the rest
 * is told and leaves a visible mark. The children of an unknown element are not converted.
 */
export function conv(n: NodoMat, c: Conversion): string {
  const regla = REGLAS.get(n.n);
  if (regla) return regla(n, c);
  if (CALLADO.test(n.n)) return '';
  c.problemas.push(`un elemento «m:${n.n}»`);
  return '\\boxed{?}';
}
