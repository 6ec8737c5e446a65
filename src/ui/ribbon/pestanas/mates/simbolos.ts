import { NombresSimbolos, SIMBOLOS_ES, SYMBOL_FAMILIES } from '../../../../datos/simbolos';
import { type CintaPropia, type Ficha, type FichaGaleria, registraGrupo } from '../../tipos';
import { escribe } from './fichas';

/** A letter written behind a command must not join it. */
const suelta = (latex: string): string => (/\\[a-zA-Z]+$/.test(latex) ? `${latex} ` : latex);

/** What the ribbon itself shows of all the symbols, as they are inserted. */
const A_LA_VISTA = [
  ...['\\coloneq ', '=', '\\rightarrow ', '\\cdot ', '\\times ', '\\pm ', '\\pi ', '\\infty '],
  ...['\\le ', '\\ge ', '\\ne ', '\\approx ', '\\,\\mathrm{deg}', '\\%', '\\alpha ', '\\theta '],
  ...['\\lambda ', '\\mu ', '\\omega ', '\\Delta ', '\\Sigma ', '\\Omega ', '\\partial ', '\\mathbb{R}'],
];

const CONJUNTOS_A_LA_VISTA = [
  ...['\\in ', '\\notin ', '\\subseteq ', '\\subset ', '\\cup ', '\\cap ', '\\setminus ', '\\emptyset '],
  ...['\\land ', '\\lor ', '\\neg ', '\\Rightarrow ', '\\Leftrightarrow ', '\\veebar '],
];

const ficha = (cinta: CintaPropia, tex: string, title: string, q = '', ins = suelta(tex)): Ficha => ({
  tex,
  ins,
  title,
  q,
  run: () => escribe(cinta, ins),
});

const simbolos = (cinta: CintaPropia): FichaGaleria[] =>
  SYMBOL_FAMILIES.flatMap((f) => [
    { seccion: f.t },
    ...f.items.map((latex) => {
      const nombre = NombresSimbolos.de(latex);
      const carta = ficha(cinta, latex, nombre?.n ?? latex, `${latex} ${nombre?.d ?? ''}`);
      return { ...carta, alias: /^\\([a-zA-Z]+)$/.exec(latex)?.[1] ?? '' };
    }),
  ]);

const conjuntos = (cinta: CintaPropia): Ficha[] => [
  ...SIMBOLOS_ES.map((s) => ficha(cinta, s.tex, s.rot, s.claves.join(' '), s.tex)),
  {
    ...ficha(cinta, '\\mathrm{venn}', 'Diagrama de Venn: venn(A, B) o venn(A, B, x) lo dibuja en la hoja', 'diagrama'),
    aria: 'Diagrama de Venn',
    cls: 'is-ancho',
    run: () => escribe(cinta, '\\operatorname{venn}\\left(#?,#?\\right)='),
  },
];

/** The cards that insert these texts, in this order: a chip is the same card as in the full gallery. */
function elige(cartas: FichaGaleria[], textos: string[]): Ficha[] {
  const porTexto = new Map(cartas.flatMap((c) => (c.seccion === undefined && c.ins ? [[c.ins, c] as const] : [])));
  return textos.map((t) => porTexto.get(t)).filter((c) => c !== undefined);
}

registraGrupo({
  tab: 'mates',
  titulo: 'Símbolos',
  orden: 25,
  hay: () => true,
  monta: (cinta: CintaPropia, grupo) => {
    const todos = simbolos(cinta);
    const flecha = ficha(cinta, '\\rightarrow', 'Flecha: pide la forma exacta o simplifica', 'resultado exacto');
    const grados = ficha(cinta, '^{\\circ}', 'Grado (ángulo)', 'grados ángulo', '\\,\\mathrm{deg}');
    const items = elige([...conjuntos(cinta), ...todos, flecha, grados], A_LA_VISTA);
    cinta._galeria(grupo, {
      label: 'Símbolos',
      items,
      todos,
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
