/*
 * Turns a record into preamble lines for the fancyhdr package. `latex` cleans the record,
 * `deBanda` writes the commands of each band from the texts of `deZona`, and `altoCabeza` makes
 * room for the header. Texts are escaped first and get their fields as commands afterwards, so
 * LaTeX does the counting of pages. `texFormato` notes in a shared `Usa` object which packages the
 * formats call for, so the bands and the number must be written before the package lines.
 */
import type { Formato, Hf, Lugar, Zona } from '../../../core/ajenos';
import { Symbol } from '../../documentos/symbol';
import { escTex } from '../../formulas/exporta-tex';
import { campos, claveDeCampo, type Valores } from './campos';
import { disenoQueSePinta } from './galeria';
import { ZONAS } from './limites';
import { sanea } from './limpia';
import { textoDeTrozos } from './trozos';

/** Packages that the lines need. */
interface Usa {
  color?: boolean;
  ulem?: boolean;
}

const SITIO: Record<Zona, string> = { izq: 'L', centro: 'C', der: 'R' };
const LETRA_SYMBOL = 'var(--letra-symbol)';
/**
 * A font outside this map adds no command, and its text keeps the family around it.
 */
const FAMILIAS = new Map([
  ['var(--serif)', '\\rmfamily'],
  ['var(--sans)', '\\sffamily'],
  ['var(--mono)', '\\ttfamily'],
]);

const decima = (v: number): string => String(Math.round(v * 10) / 10);
const html = (color: string): string => `[HTML]{${color.slice(1).toUpperCase()}}`;

/** Wraps a text in the commands of its format, from the inside out. */
export function texFormato(s: string, f: Formato, usa: Usa): string {
  if (!s) return '';
  let tex = s;
  const con = (orden: string): void => {
    tex = `${orden}{${tex}}`;
  };
  // Raised wins when a run is marked both raised and lowered.
  if (f.sup) con('\\textsuperscript');
  else if (f.sub) con('\\textsubscript');
  if (f.s) {
    con('\\sout');
    usa.ulem = true;
  }
  if (f.u) con('\\underline');
  // Undefined inherits from the band, but an explicit 0 writes the upright or medium command,
  // which undoes a band that is italic or bold.
  if (f.i !== undefined) con(f.i ? '\\textit' : '\\textup');
  if (f.b !== undefined) con(f.b ? '\\textbf' : '\\textmd');
  const familia = f.f && FAMILIAS.get(f.f);
  if (familia) tex = `{${familia} ${tex}}`;
  if (f.z) {
    // Paper pixels to points at 0.75, kept to a tenth: 15 gives 112.5, rounded to 113, so 11.3pt.
    const p = Math.round(f.z * 7.5) / 10;
    tex = `{\\fontsize{${decima(p)}pt}{${decima(p * 1.2)}pt}\\selectfont ${tex}}`;
  }
  if (f.c) con(`\\textcolor${html(f.c)}`);
  if (f.fondo) con(`\\colorbox${html(f.fondo)}`);
  if (f.c || f.fondo) usa.color = true;
  return tex;
}

/** The number around the page's own, which LaTeX counts. */
const NUMEROS = new Map([
  ['n-de-N', '\\thepage\\ de \\pageref{LastPage}'],
  ['pagina-n', 'Página \\thepage'],
  ['pagina-n-de-N', 'Página \\thepage\\ de \\pageref{LastPage}'],
  ['guiones', '--- \\thepage\\ ---'],
]);

/**
 * Page 0 prints 0, page 3 prints c, and from 27 on the plain number is printed, as `letra` does on
 * screen.
 */
const abecedario = (letras: string): string =>
  `\\renewcommand{\\thepage}{\\ifcase\\value{page}0${Array.from(letras, (c) => `\\or ${c}`).join('')}\\else\\arabic{page}\\fi}`;
const ABC = 'abcdefghijklmnopqrstuvwxyz';

/** How the pages are counted. Spanish has small Roman numbers and letters that page labels cannot hold. */
const CUENTAS = new Map([
  ['romanos', ['\\pagenumbering{roman}', '\\renewcommand{\\thepage}{\\romannumeral\\value{page}}']],
  ['ROMANOS', ['\\pagenumbering{Roman}']],
  ['letras', ['\\pagenumbering{alph}', abecedario(ABC)]],
  ['LETRAS', ['\\pagenumbering{Alph}', abecedario(ABC.toUpperCase())]],
]);

/** More letters than this in one band would be printed over each other. */
const LARGO = 80;
/** Of those that fit a third of the row. */
const POR_RENGLON = 22;

const ALINEADO: Record<Zona, string> = { izq: '\\raggedright', centro: '\\centering', der: '\\raggedleft' };

interface Hoja {
  hf: Hf;
  titulo: string;
  numero: string;
  usa: Usa;
}

/**
 * Finds a field after escaping, when its braces read `\{` and `\}`. A name that holds a backslash
 * or a brace does not match.
 */
const RE_CAMPO_TEX = /\\\{\s*([^\\{}]+?)\s*\\\}/g;

/** A plain text with its fields as commands. The empty braces keep the blank that follows. */
function llena({ hf, titulo }: Hoja, texto: string): string {
  const valores: Valores = {
    pagina: '\\thepage{}',
    paginas: '\\pageref{LastPage}',
    titulo: escTex(titulo),
    fecha: '\\today{}',
    autor: escTex(hf.autor),
  };
  // Escaping comes first, or the braces and backslashes of the inserted commands would be escaped
  // too. A function does the replacing, so a `$` in the title stays a plain character.
  return escTex(texto).replace(RE_CAMPO_TEX, (todo, nombre: string) => {
    // `campos` decides what a field is: a name it leaves unchanged, such as `{nombre}`, is kept as
    // escaped text.
    const esCampo = campos(`{${nombre}}`, valores) !== `{${nombre}}`;
    return esCampo ? valores[claveDeCampo(nombre)] : todo;
  });
}

function deZona(h: Hoja, lugar: Lugar, zona: Zona): string {
  const trozos = h.hf.rico[lugar][zona] ?? [{ t: h.hf[lugar][zona] }];
  const tex = trozos.map((trozo) => {
    // Runs in the symbol font hold letters that stand for other signs, so they are translated and
    // their braces are not read as fields.
    const texto = trozo.f === LETRA_SYMBOL ? escTex(Symbol.deLetra(trozo.t)) : llena(h, trozo.t);
    return texFormato(texto, trozo, h.usa);
  });
  // The band's format wraps the joined runs from outside, so a run's own format wins within it. An
  // empty zone stays an empty string.
  return texFormato(tex.join(''), h.hf.estilo[lugar], h.usa);
}

/**
 * The number goes on the outer edge of a side zone, in the same order as `ponNumero` in the page
 * plan.
 */
const conNumero = (texto: string, numero: string, zona: Zona): string => {
  if (!texto) return numero;
  return zona === 'der' ? `${texto}\\quad ${numero}` : `${numero}\\quad ${texto}`;
};

/** The distance of lines in the header's largest letters, in points. */
function renglon({ hf }: Hoja): number {
  const { num, estilo, rico } = hf;
  const trozos = Object.values(rico.enc).flat();
  // 0.9 is 0.75 points per pixel times a line distance of 1.2. The number's size counts only when
  // it stands in the header.
  const tamanos = [estilo.enc, ...trozos, ...(num.donde === 'enc' ? [num.estilo] : [])].map(({ z = 0 }) => z * 0.9);
  return Math.max(14.5, ...tamanos);
}

/** Room above the page for the header, which the class gives for one small line. */
function altoCabeza(h: Hoja, lineas: readonly string[]): string[] {
  if (lineas.length === 0) return [];
  const letras = largos(h, 'enc');
  // Texts of 60 and 30 letters exceed 80 together, so the longest takes ceil(60 / 22) = 3 lines:
  // ceil(14.5 × 3) + 4 = 48pt.
  const renglones = suma(letras) > LARGO ? Math.ceil(Math.max(...letras) / POR_RENGLON) : 1;
  // a raised text stands above its line
  const alto = Math.ceil(renglon(h) * renglones) + 4;
  // The top margin shrinks by what the header gains over 12pt, which keeps the body of the page
  // where it was.
  return [`\\setlength{\\headheight}{${alto}pt}`, `\\addtolength{\\topmargin}{-${alto - 12}pt}`];
}

const suma = (n: readonly number[]): number => n.reduce((a, b) => a + b, 0);

/** How many letters each zone of a band has, about. */
function largos({ hf, titulo }: Hoja, lugar: Lugar): number[] {
  // Fields are measured by what they print, not by their names; the sample date is a long one so
  // that the width is not underrated.
  const valores: Valores = { pagina: '1', paginas: '9', titulo, fecha: '24 de diciembre de 2026', autor: hf.autor };
  return ZONAS.map((z) => campos(textoDeTrozos(hf.rico[lugar][z] ?? [{ t: hf[lugar][z] }]), valores).length);
}

function deBanda(h: Hoja, lugar: Lugar): string[] {
  const { num } = h.hf;
  const orden = lugar === 'enc' ? '\\fancyhead' : '\\fancyfoot';
  const partida = suma(largos(h, lugar)) > LARGO;
  const linea = (sitio: string, zona: Zona, tex: string): string => {
    // Three boxes of 0.31 fit in one row. Header boxes align on their last line and footer boxes
    // on their first, so extra lines grow away from the body.
    const caja = `\\parbox[${lugar === 'enc' ? 'b' : 't'}]{0.31\\headwidth}{${ALINEADO[zona]} ${tex}}`;
    return `${orden}[${sitio}]{${partida ? caja : tex}}`;
  };
  const suyo = num.activo && num.donde === lugar;
  const textos = Object.fromEntries(ZONAS.map((z) => [z, deZona(h, lugar, z)])) as Record<Zona, string>;
  const lineas = ZONAS.flatMap((zona) => {
    // The outside and inside places equal no zone, so their number is left for the lines written
    // further down.
    const texto = suyo && num.alinea === zona ? conNumero(textos[zona], h.numero, zona) : textos[zona];
    return texto ? [linea(SITIO[zona], zona, texto)] : [];
  });
  if (!suyo || (num.alinea !== 'exterior' && num.alinea !== 'interior')) return lineas;
  const [der, izq] = num.alinea === 'exterior' ? ['RO', 'LE'] : ['RE', 'LO'];
  if (!textos.izq && !textos.der) {
    return [...lineas, `${orden}[${num.alinea === 'exterior' ? 'RO,LE' : 'LO,RE'}]{${h.numero}}`];
  }
  // These come after the general lines because a later command replaces an earlier one on the
  // pages it names. The text of the other parity is kept.
  return [
    ...lineas,
    linea(der!, 'der', conNumero(textos.der, h.numero, 'der')),
    linea(izq!, 'izq', conNumero(textos.izq, h.numero, 'izq')),
  ];
}

function avisoLogos(n: number): string[] {
  if (n === 0) return [];
  const cuantos = n === 1 ? '1 logo' : `${n} logos`;
  const viaja = n === 1 ? 'no viaja' : 'no viajan';
  return [
    `% ${cuantos} del encabezado o el pie ${viaja} en el .tex (no hay archivo de imagen): póngalos con \\includegraphics dentro de \\fancyhead o \\fancyfoot.`,
  ];
}

/** Header, footer and page numbers as lines for the preamble of a document. */
export function latex(crudo: unknown, titulo = ''): string {
  if (!crudo) return '';
  const hf = sanea(crudo);
  const { num } = hf;
  // Filled in while the number and both bands are written, and read only when the list of lines is
  // built.
  const usa: Usa = {};
  // Roman numbers and letters have no entry of their own: they use `\thepage`, which the lines of
  // `CUENTAS` redefine.
  const numero = texFormato(NUMEROS.get(num.formato) ?? '\\thepage', num.estilo, usa);
  const h: Hoja = { hf, titulo, numero, usa };
  const cabeza = deBanda(h, 'enc');
  const pie = deBanda(h, 'pie');
  const deLibro = num.activo && (num.alinea === 'exterior' || num.alinea === 'interior');
  const raya = disenoQueSePinta(hf.diseno) === 'sencillo' ? '0pt' : '0.4pt';
  // Order matters here: the two-sided flag precedes the odd and even settings, `\fancyhf{}`
  // empties the bands before they are filled, and `\setcounter` follows `\pagenumbering`, which
  // sets the page back to 1.
  return [
    ...(usa.color ? ['\\usepackage{xcolor}'] : []),
    ...(usa.ulem ? ['\\usepackage[normalem]{ulem}'] : []),
    ...avisoLogos(hf.logos.length),
    '\\usepackage{fancyhdr}',
    '\\usepackage{lastpage}',
    // the class prints on one side, where odd and even pages are the same
    ...(deLibro ? ['\\makeatletter\\@twosidetrue\\makeatother'] : []),
    '\\pagestyle{fancy}',
    '\\fancyhf{}',
    ...cabeza,
    ...pie,
    ...altoCabeza(h, cabeza),
    `\\renewcommand{\\headrulewidth}{${raya}}`,
    `\\renewcommand{\\footrulewidth}{${raya}}`,
    ...(CUENTAS.get(num.formato) ?? []),
    ...(num.empieza === 1 ? [] : [`\\setcounter{page}{${num.empieza}}`]),
    ...(hf.primera ? ['\\AtBeginDocument{\\thispagestyle{empty}}'] : []),
  ].join('\n');
}
