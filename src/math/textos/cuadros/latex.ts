/*
 * Writes boxes as tcolorbox environments. latex asks a context for the environment of a box, and
 * the context settles the record, compares its look with those already met and defines a new
 * environment when none matches. opcionesTex builds that definition from title, frame, shadow and
 * shape. The preamble has to be taken after the boxes are written, because each new look adds to
 * it.
 */
import { texEscapa } from '../../../core/evaluador/muestra/escrito';
import { type Resuelto, resuelve } from './resuelve';
import { rotulo } from './titulo';

/** Screen pixels as printer's points. */
const pt = (px: number): string => `${Math.round(px * 75) / 100}pt`;

/**
 * For each side: its key in bordes, its compass name for borderline, and its rule option.
 */
const LADOS = [
  ['t', 'north', 'toprule'],
  ['r', 'east', 'rightrule'],
  ['b', 'south', 'bottomrule'],
  ['l', 'west', 'leftrule'],
] as const;

function deTitulo(r: Resuelto, n: string): string[] {
  if (!r.verTitulo) return [];
  const banda = `colback=${n}banda,colframe=${n}banda`;
  const letra = `coltitle=${n}letrabanda`;
  switch (r.modo) {
    case 'banda':
      return [`colbacktitle=${n}banda`, letra];
    case 'etiqueta':
      return [
        'attach boxed title to top left={xshift=4mm,yshift=-2.5mm}',
        `boxed title style={${banda},arc=2pt}`,
        letra,
        'top=4mm',
      ];
    case 'pestana':
      return [
        'attach boxed title to top left={xshift=0mm,yshift=0mm}',
        `boxed title style={${banda},sharp corners=south,arc=3pt}`,
        letra,
      ];
    default:
      // A title in the text is set before the body, not through title. The test on the detokenized
      // argument prints nothing when it is empty, so no blank line is left.
      return [
        `before upper={\\if\\relax\\detokenize{#1}\\relax\\else{\\sffamily\\bfseries\\color{${n}letratitulo}#1}\\par\\smallskip\\fi}`,
      ];
  }
}

function deMarco(r: Resuelto, n: string): string[] {
  const con = LADOS.filter(([lado]) => r.bordes[lado] > 0);
  // boxrule sets all four sides, so it comes first and the single rules then override it. A box
  // without borders also goes this way and gets four rules of 0pt.
  if (r.linea === 'solid' || con.length === 0) {
    return ['boxrule=0pt', ...LADOS.map(([lado, , regla]) => `${regla}=${pt(r.bordes[lado])}`)];
  }
  // A double line has no dash style; it is drawn as two plain lines below.
  const sufijo = { solid: '', double: '', dashed: ',dashed', dotted: ',dotted' }[r.linea];
  const raya = (lado: string, ancho: number, desde = 0): string =>
    `borderline${lado}={${pt(ancho)}}{${pt(desde)}}{${n}marco${sufijo}}`;
  // With some sides missing, each remaining one gets a line of its own, single even when the style
  // is double.
  if (con.length < LADOS.length) {
    return ['frame hidden', 'boxrule=0pt', ...con.map(([lado, nombre]) => raya(` ${nombre}`, r.bordes[lado]))];
  }
  // Line, gap and line take a third each: 4px is 3pt in all, so lines of 1pt at 0pt and 2pt.
  const tercio = r.grosor / 3;
  const rayas = r.linea === 'double' ? [raya('', tercio), raya('', tercio, 2 * tercio)] : [raya('', r.grosor)];
  return ['frame hidden', 'boxrule=0pt', ...rayas];
}

function deSombra(r: Resuelto, n: string): string[] {
  // Asked before the level, since the glow of this shape stays even though its shadow level is 0
  // by default.
  if (r.forma.id === 'neon') return [`drop fuzzy shadow=${n}marco`];
  if (r.nivelSombra === 0) return [];
  return [r.nivelSombra === 3 ? 'drop fuzzy shadow' : 'drop shadow'];
}

const corchete = (esquina: string, x: number, y: number): string =>
  `([xshift=${x}mm]frame.${esquina}) -- (frame.${esquina}) -- ([yshift=${y}mm]frame.${esquina})`;

function deForma(r: Resuelto, n: string): string[] {
  switch (r.forma.id) {
    case 'degradado':
      // The colour fondodos is defined just when there is a second ground, so it must not be named
      // otherwise.
      return r.fondo2 ? [`interior style={left color=${n}fondo,right color=${n}fondodos}`] : [];
    case 'recortada':
      return ['arc is angular', 'sharp corners=uphill'];
    case 'cita':
      return ['fontupper=\\itshape'];
    case 'postit':
    case 'minimal':
      return ['sharp corners'];
    case 'esquinas': {
      const trazos = `${corchete('north west', 7, -7)} ${corchete('south east', -7, 7)}`;
      return ['sharp corners', `overlay={\\draw[${n}marco,line width=1.4pt] ${trazos};}`];
    }
    default:
      return [];
  }
}

/** The options of a tcolorbox environment with the look of a box; its colours begin with the environment's name. */
export function opcionesTex(r: Resuelto, n: string): string[] {
  // Colour names are the environment's name plus a key, and those keys must match the ones in
  // colores. title={#1} is left out in the linea mode, where deTitulo has already used the
  // argument.
  return [
    'enhanced',
    'breakable',
    `colback=${n}fondo`,
    `colframe=${n}marco`,
    `coltext=${n}tinta`,
    `arc=${pt(r.radio)}`,
    'fonttitle=\\bfseries\\sffamily',
    'left=3mm',
    'right=3mm',
    ...deTitulo(r, n),
    ...deMarco(r, n),
    ...deSombra(r, n),
    ...deForma(r, n),
    ...(r.fin ? ['after upper={\\par\\hfill\\ensuremath{\\blacksquare}}'] : []),
    ...(r.verTitulo && r.modo !== 'linea' ? ['title={#1}'] : []),
  ];
}

/** A, B … Z, AA, AB … */
const letras = (n: number): string =>
  (n >= 26 ? letras(Math.floor(n / 26) - 1) : '') + String.fromCharCode(65 + (n % 26));

function colores(r: Resuelto): [string, string][] {
  return [
    ['marco', r.marco],
    ['fondo', r.fondo],
    ['banda', r.banda],
    ['tinta', r.tinta],
    ['letrabanda', r.letraBanda],
    ['letratitulo', r.letraTitulo],
    ...(r.fondo2 ? [['fondodos', r.fondo2] as [string, string]] : []),
  ];
}

/** The environments of one exported document: boxes that look alike share one. */
export interface Contexto {
  /**
   * Gives the name of the environment for this look, defining it at the first call.
   */
  entorno(c: unknown): string;
  usado(): boolean;
  preambulo(): string;
}

export function contexto(): Contexto {
  const nombres = new Map<string, string>();
  const definiciones: string[] = [];
  return {
    entorno(c) {
      const r = resuelve(c);
      // The look as a key. Title and number are not in it, as they travel in the environment's
      // argument: two theorems with different titles share cuadroA, while another colour starts
      // cuadroB.
      const aspecto = JSON.stringify([
        r.forma.id,
        r.modo,
        r.verTitulo,
        colores(r),
        r.radio,
        r.grosor,
        r.linea,
        r.bordes,
        r.nivelSombra,
        r.fin,
      ]);
      const hecho = nombres.get(aspecto);
      if (hecho) return hecho;
      // The number of names so far picks the letters, so this must be read before the new one is
      // stored.
      const nombre = `cuadro${letras(nombres.size)}`;
      nombres.set(aspecto, nombre);
      definiciones.push(
        ...colores(r).map(([clave, c6]) => `\\definecolor{${nombre}${clave}}{HTML}{${c6.slice(1).toUpperCase()}}`),
        `\\newtcolorbox{${nombre}}[1]{${opcionesTex(r, nombre).join(', ')}}`,
      );
      return nombre;
    },
    usado: () => definiciones.length > 0,
    // the end mark is a sign of amssymb
    preambulo: () =>
      definiciones.length > 0
        ? `\\usepackage{amssymb}\n\\usepackage[most]{tcolorbox}\n${definiciones.join('\n')}\n`
        : '',
  };
}

const SALTOS = /^(?:\s*\\\\(?:\[[^\]]*\])?)+/;

/** One box; its text and its title come already as LaTeX. */
export function latex(c: unknown, cuerpo: string, titulo?: string, n = 0, ctx = contexto()): string {
  // Pass the document's ctx: the default is a fresh one, whose definitions the caller cannot
  // reach.
  const r = resuelve(c);
  const nombre = ctx.entorno(c);
  const suyo = titulo ?? texEscapa(r.c.titulo);
  // Built even when the title is hidden, because the environment takes one argument; its options
  // then do not use it.
  const cabeza = [texEscapa(rotulo(r.c, n)), suyo].filter(Boolean).join('. ');
  // a box that begins with a line break does not compile
  const texto = cuerpo.replace(SALTOS, '').trim() || '\\mbox{}';
  return `\\begin{${nombre}}{${cabeza}}\n${texto}\n\\end{${nombre}}`;
}
