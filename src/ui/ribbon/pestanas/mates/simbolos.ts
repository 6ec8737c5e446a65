/*
 * Registers two galleries of the maths tab, one of general symbols and one of sets and logic. Both
 * are made of cards from ficha, whose press writes the card's text into the formula. The general
 * gallery shows a fixed list at once and takes the full one from the catalogue when that has come;
 * the sets gallery has all its data from the start. Its visible chips are picked out of the full
 * list by the text they insert.
 */
import { SIMBOLOS_ES } from '../../../../datos/simbolos/conjuntos-logica';
import { TORV } from '../../../../torv';
import { type CintaPropia, type Ficha, type FichaGaleria, registraGrupo } from '../../tipos';
import { escribe } from './fichas';

/** A letter written behind a command must not join it. */
const suelta = (latex: string): string => (/\\[a-zA-Z]+$/.test(latex) ? `${latex} ` : latex);

/** What the ribbon itself shows of all the symbols, with their names: the others come after it. */
export const A_LA_VISTA: readonly (readonly [latex: string, nombre: string, escrito?: string, alias?: string])[] = [
  ['\\coloneq', 'Se define como'],
  ['=', 'Igual'],
  ['\\rightarrow', 'Flecha: pide la forma exacta o simplifica', undefined, 'resultado exacto'],
  ['\\cdot', 'Por'],
  ['\\times', 'Por (aspa)'],
  ['\\pm', 'Más menos'],
  ['\\pi', 'Pi'],
  ['\\infty', 'Infinito'],
  ['\\le', 'Menor o igual que'],
  ['\\ge', 'Mayor o igual que'],
  ['\\ne', 'Distinto de'],
  ['\\approx', 'Aproximadamente igual'],
  ['^{\\circ}', 'Grado (ángulo)', '\\,\\mathrm{deg}', 'grados ángulo'],
  ['\\%', 'Por ciento'],
  ['\\alpha', 'Alfa'],
  ['\\theta', 'Theta'],
  ['\\lambda', 'Lambda'],
  ['\\mu', 'Mu'],
  ['\\omega', 'Omega'],
  ['\\Delta', 'Delta mayúscula'],
  ['\\Sigma', 'Sigma mayúscula'],
  ['\\Omega', 'Omega mayúscula'],
  ['\\partial', 'Derivada parcial'],
  ['\\mathbb{R}', 'Números reales'],
];

/**
 * These must equal the inserted texts of SIMBOLOS_ES to the letter, trailing space included; elige
 * silently drops one that has no card.
 */
const CONJUNTOS_A_LA_VISTA = [
  ...['\\in ', '\\notin ', '\\subseteq ', '\\subset ', '\\cup ', '\\cap ', '\\setminus ', '\\emptyset '],
  ...['\\land ', '\\lor ', '\\neg ', '\\Rightarrow ', '\\Leftrightarrow ', '\\veebar '],
];

/**
 * Unless told otherwise a card inserts what it shows, with a space behind a bare command: «\pi»
 * goes in as «\pi », while «\mathbb{R}» stays as it is because it ends in a brace.
 */
const ficha = (cinta: CintaPropia, tex: string, title: string, q = '', ins = suelta(tex)): Ficha => ({
  tex,
  ins,
  title,
  q,
  run: () => escribe(cinta, ins),
});

/**
 * The command's bare name, for searching: «\alpha» gives «alpha», while «=», «\%» and «\mathbb{R}»
 * give an empty text because the whole string must be one command.
 */
const orden = (latex: string): string => /^\\([a-zA-Z]+)$/.exec(latex)?.[1] ?? '';

/**
 * An undefined third field lets ficha work out the insertion; the degree sign passes its own, so
 * it shows «^{\circ}» and writes «\,\mathrm{deg}». A given alias replaces the command's name
 * instead of adding to it.
 */
const aLaVista = (cinta: CintaPropia): Ficha[] =>
  A_LA_VISTA.map(([latex, nombre, escrito, alias = orden(latex)]) => ({
    ...ficha(cinta, latex, nombre, '', escrito),
    alias,
  }));

/**
 * Each family gives a heading followed by its cards. A symbol without a name is titled with its
 * own LaTeX, and before the catalogue comes the list is empty.
 */
const todos = (cinta: CintaPropia): FichaGaleria[] =>
  (TORV.SYMBOL_FAMILIES ?? []).flatMap((f) => [
    { seccion: f.t },
    ...f.items.map((latex) => {
      const nombre = TORV.NombresSimbolos?.de(latex);
      return ficha(cinta, latex, nombre?.n ?? latex, `${latex} ${nombre?.d ?? ''}`);
    }),
  ]);

/**
 * The symbols must come first and the extra cards after them, because the mounting code cuts the
 * list at SIMBOLOS_ES.length. Their texts are passed as the insertion unchanged, which is what the
 * chips are matched against.
 */
const conjuntos = (cinta: CintaPropia): Ficha[] => [
  ...SIMBOLOS_ES.map((s) => ficha(cinta, s.tex, s.rot, s.claves.join(' '), s.tex)),
  {
    ...ficha(cinta, '\\mathrm{venn}', 'Diagrama de Venn: venn(A, B) o venn(A, B, x) lo dibuja en la hoja', 'diagrama'),
    aria: 'Diagrama de Venn',
    cls: 'is-ancho',
    // Takes the place of the action from ficha: the press writes a whole call with two slots and
    // an equals sign, not the word on the card.
    run: () => escribe(cinta, '\\operatorname{venn}\\left(#?,#?\\right)='),
  },
];

/** The cards that insert these texts, in this order: a chip is the same card as in the full gallery. */
function elige(cartas: Ficha[], textos: string[]): Ficha[] {
  // If two cards insert the same text, the later one wins.
  const porTexto = new Map(cartas.map((c) => [c.ins, c]));
  return textos.map((t) => porTexto.get(t)).filter((c) => c !== undefined);
}

registraGrupo({
  tab: 'mates',
  titulo: 'Símbolos',
  orden: 25,
  hay: () => true,
  monta: (cinta: CintaPropia, grupo) => {
    const items = aLaVista(cinta);
    cinta._galeria(grupo, {
      label: 'Símbolos',
      items,
      // Passed as a function since the catalogue may arrive after mounting; the sets gallery below
      // can hand over a finished array.
      todos: () => todos(cinta),
      espera: 'SYMBOL_FAMILIES',
      visibles: items.length,
      cols: 10,
      placeholder: 'alfa, unión, distinto…',
    });
  },
});
registraGrupo({
  tab: 'mates',
  titulo: 'Conjuntos y lógica',
  orden: 60,
  hay: () => true,
  monta: (cinta: CintaPropia, grupo) => {
    const todos = conjuntos(cinta);
    // What lies beyond the symbols, here the Venn card, has no entry among the chips and is added
    // behind them so that it is visible too.
    const resto = todos.slice(SIMBOLOS_ES.length);
    const items = [...elige(todos, CONJUNTOS_A_LA_VISTA), ...resto];
    cinta._galeria(grupo, {
      label: 'Conjuntos y lógica',
      items,
      todos,
      visibles: items.length,
      placeholder: 'pertenece, unión, implica…',
    });
  },
});
