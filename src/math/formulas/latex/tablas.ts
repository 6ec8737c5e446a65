import { ALIAS, BUILTIN_FUNCTIONS } from '../../../core/lenguaje/funciones';
import { NOMBRE_GRIEGO } from '../../../core/lenguaje/griegas';

const pares = (texto: string): Map<string, string> => {
  const palabras = texto.trim().split(/\s+/);
  return new Map(palabras.flatMap((p, i): [string, string][] => (i % 2 ? [] : [[p, palabras[i + 1]!]])));
};

/** Names written upright or as a command that the plain text spells otherwise; the others keep theirs. */
const RENOMBRA = pares(`
  sen sin  tg tan  ctg cot  cotg cot  cosec csc  arcsen asin  arcsin asin  asen asin  arccos acos  arctan atan  arctg atan
  arccot acot  senh sinh  tgh tanh  arcsenh asinh  arcsinh asinh  arccosh acosh  arctanh atanh  arctgh atanh  artgh atanh
  arccoth acoth  arcsech asech  arccsch acsch  lg log  abs Abs  max Max  min Min  mod Mod  sgn sign  signo sign  rg rank
  rango rank  traza tr  norma norm  inversa inv  transpuesta transpose  Venn venn  taylor series  escalon heaviside
`);

export const esFuncionConocida = (nombre: string): boolean =>
  RENOMBRA.has(nombre) || BUILTIN_FUNCTIONS.has(nombre) || ALIAS.has(nombre);

/** The function's name in plain text. */
export const nombreFuncion = (nombre: string): string => RENOMBRA.get(nombre) ?? nombre;

/** Commands that are a value or a letter. */
export const NOMBRES: ReadonlyMap<string, string> = new Map([
  ...NOMBRE_GRIEGO,
  ...pares(`
    infty inf  hbar hbar  ell ell  imath i  jmath j  imaginaryI iu  imaginaryJ iu  exponentialE e  top verdadero  bot falso
    nabla nabla  partial partial  angle angle  leftarrow leftarrow  leftrightarrow leftrightarrow  emptyset ∅  varnothing ∅
  `),
]);

/** Commands that are a sign between operands or before one. */
export const SIGNOS = pares(`
  cdot *  ast *  div /  pm ±  mp ∓  surd √
  lt <  gt >  le <=  leq <=  leqslant <=  ge >=  geq >=  geqslant >=  ne !=  neq !=
  coloneq :=  coloneqq :=  assign :=  to ->  rightarrow ->  longrightarrow ->
  in ∈  notin ∉  ni ∋  subset ⊂  subsetneq ⊂  subseteq ⊆  supset ⊃  supsetneq ⊃  supseteq ⊇  nsubseteq ⊈  nsupseteq ⊉
  circ ∘  cup ∪  cap ∩  setminus ∖  smallsetminus ∖  backslash ∖  triangle △  bigtriangleup △  ominus △
  land ∧  wedge ∧  lor ∨  vee ∨  neg ¬  lnot ¬  veebar ⊻  oplus ⊻  implies ⇒  Rightarrow ⇒  iff ⇔  Leftrightarrow ⇔
  colon :  prime ′  doubleprime ′′
`);

/** Commands that change only the look. */
export const SIN_TEXTO = new Set(
  (
    'displaystyle textstyle scriptstyle scriptscriptstyle limits nolimits big Big bigg Bigg bigl Bigl biggl Biggl bigr Bigr ' +
    'biggr Biggr bigm Bigm nonumber notag hline mathstrut strut relax'
  ).split(' '),
);

export const ESPACIOS = new Set(
  'quad qquad enspace thinspace medspace thickspace negthinspace negmedspace negthickspace space hfill'.split(' '),
);

/** Signs that the program lets people write and that calculate nothing, with their name. */
export const SOLO_ESCRITURA: ReadonlyMap<string, string> = new Map(
  Object.entries({
    approx: '≈',
    simeq: '≃',
    cong: '≅',
    equiv: '≡',
    propto: '∝',
    parallel: '∥',
    perp: '⊥',
    forall: '∀',
    exists: '∃',
    nexists: '∄',
    ldots: '…',
    cdots: '…',
    dots: '…',
    vdots: '⋮',
    ddots: '⋱',
    therefore: '∴',
    because: '∵',
    ll: '≪',
    gg: '≫',
    oint: '∮',
    oiint: '∯',
  }),
);
