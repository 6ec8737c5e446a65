/*
 * Writes three style sheets for tables as strings: colour designs, cell diagonals, and titles with
 * their notes and corner cells. Each sheet function settles the mode, builds a list of rules and
 * hands it to `escribe`, which prefixes the selectors and joins everything into CSS. In `app` mode
 * colours stay references to custom properties of the page; in `export` mode they are literal
 * values. Themes and stroke widths travel as `--tt-` properties set on a table or cell and
 * inherited from there. Rules of equal weight override one another by position, so the order of
 * each list matters.
 */
import { DISENNOS, TEMAS } from './listas';

/** For the page, whose colours follow its theme, or for a document that stands alone. */
export type Modo = 'app' | 'export';

/**
 * The selectors are cut at every comma, so one with a comma inside brackets, such as `:is(td,
 * th)`, would come out broken.
 */
type Regla = readonly [selectores: string, declaraciones: string | readonly string[]];

/**
 * The trailing space makes each prefix an ancestor. These stop above the table, for selectors that
 * name `table` or `p`; those of `TABLA` reach the table itself, for selectors that begin at a
 * cell.
 */
const CUERPO = { app: '.torv-tx .torv-tx-body ', export: '.reg.text ' } as const;
const TABLA = { app: '.torv-tx .torv-tx-body table.torv-tt ', export: '.reg.text table ' } as const;

const modoDe = (modo?: string): Modo => (modo === 'export' ? 'export' : 'app');

function escribe(reglas: readonly Regla[], prefijos: readonly string[] | undefined, propio: string): string {
  // An empty list counts as no list; without this the rules would be written with no selector at
  // all.
  const marcos = prefijos?.length ? prefijos : [propio];
  return reglas
    .map(([selectores, declaraciones]) => {
      // The prefix must go before each selector, not once before the list: `td, th` under `.a `
      // and `.b ` gives `.a td,.a th,.b td,.b th`. Otherwise `th` would match outside the prefix.
      const lista = marcos.flatMap((marco) => selectores.split(',').map((s) => marco + s.trim()));
      return `${lista.join(',')}{${[declaraciones].flat().join(';')}}`;
    })
    .join('');
}

/**
 * Needs a `#` and six digits: `#1F4FB5` with 0.13 gives `rgba(31, 79, 181, 0.13)`, while a
 * three-digit colour would yield NaN.
 */
function rgba(hex: string, alfa: number): string {
  const [r, g, b] = [1, 3, 5].map((i) => Number.parseInt(hex.slice(i, i + 2), 16));
  return `rgba(${r}, ${g}, ${b}, ${alfa})`;
}

/**
 * Browsers may leave out backgrounds when they print; these declarations ask them to keep the
 * colours.
 */
const EXACTO = ['-webkit-print-color-adjust:exact', 'print-color-adjust:exact'];

/** The colours of a theme, as the designs use them. */
function coloresDe({ v, hex }: (typeof TEMAS)[number], modo: Modo): string[] {
  const app = modo === 'app';
  // Both forms mean the same tint: 13 becomes a 13% mix with transparent on the page and an alpha
  // of 0.13 in a document, where the colour is known beforehand.
  const suave = (parte: number): string =>
    app ? `color-mix(in srgb, var(${v}) ${parte}%, transparent)` : rgba(hex, parte / 100);
  return [
    `--tt-c:${app ? `var(${v})` : hex}`,
    `--tt-s:${suave(13)}`,
    `--tt-s2:${suave(24)}`,
    `--tt-m:${suave(42)}`,
    `--tt-x:${app ? 'var(--paper)' : '#FFFFFF'}`,
  ];
}

/** What all designs share; each builds on it. */
const BASE: readonly Regla[] = [
  ['', [...EXACTO, 'border:0']],
  [' td, th', 'border:0'],
  [' th', ['background:transparent', 'font-weight:400', 'color:inherit']],
  [' .torv-cell-rcab', 'font-weight:700'],
  [' .torv-cell-rtot, .torv-cell-rpcol, .torv-cell-rucol', 'font-weight:700'],
  [' .torv-cell-rbfil, .torv-cell-rbcol', 'background:var(--tt-s)'],
  [' .torv-cell-rbfil.torv-cell-rbcol', 'background:var(--tt-s2)'],
];

/**
 * Keyed by the ids of `DISENNOS`; a design with no entry here gets `BASE` alone. Many selectors
 * repeat those of `BASE` with the same weight, so these rules win only because `css` writes them
 * later.
 */
const PROPIAS: Record<string, readonly Regla[]> = {
  rejilla: [
    [' td, th', 'border:1px solid var(--tt-m)'],
    [' .torv-cell-rcab', ['background:var(--tt-c)', 'color:var(--tt-x)', 'border-color:var(--tt-c)']],
    [' .torv-cell-rtot', 'border-top:3px double var(--tt-c)'],
  ],
  lista: [
    ['', ['border-top:1px solid var(--tt-m)', 'border-bottom:1px solid var(--tt-m)']],
    [' td, th', 'border-bottom:1px solid var(--tt-m)'],
    [' .torv-cell-rcab', ['color:var(--tt-c)', 'border-bottom:2px solid var(--tt-c)']],
    [' .torv-cell-rtot', 'border-top:2px solid var(--tt-c)'],
  ],
  bandas: [
    ['', 'border:1px solid var(--tt-c)'],
    [' .torv-cell-rcab', ['background:var(--tt-c)', 'color:var(--tt-x)']],
    [' .torv-cell-rtot', ['background:var(--tt-s2)', 'border-top:1px solid var(--tt-c)']],
  ],
  marco: [
    ['', 'border:2px solid var(--tt-c)'],
    [' td, th', 'border-bottom:1px solid var(--tt-m)'],
    [' .torv-cell-rcab', ['color:var(--tt-c)', 'border-bottom:2px solid var(--tt-c)']],
    [' .torv-cell-rtot', 'border-top:2px solid var(--tt-c)'],
  ],
  libro: [
    ['', ['border-top:2px solid var(--tt-c)', 'border-bottom:2px solid var(--tt-c)']],
    [' .torv-cell-rcab', ['color:var(--tt-c)', 'border-bottom:1px solid var(--tt-c)']],
    [' .torv-cell-rtot', 'border-top:1px solid var(--tt-c)'],
  ],
};

/**
 * Ties each rule to one design: ` td, th` for `lista` becomes `table.torv-tt-dlista td,
 * table.torv-tt-dlista th`, and an empty selector becomes the table itself. A table without a
 * design class is left untouched.
 */
const deDiseno = (id: string, reglas: readonly Regla[]): Regla[] =>
  reglas.map(([selectores, declaraciones]) => [
    selectores
      .split(',')
      .map((s) => `table.torv-tt-d${id} ${s.trim()}`.trim())
      .join(', '),
    declaraciones,
  ]);

/** The colour designs. Later rules of equal weight win: the themes, then what is common, then each design. */
export function css(modo?: string, prefijos?: readonly string[]): string {
  const m = modoDe(modo);
  // A theme only sets properties on the table and a design only reads them, so any pair works
  // without a rule of its own.
  const reglas: Regla[] = [
    ...TEMAS.map((tema): Regla => [`table.torv-tt-t${tema.id}`, coloresDe(tema, m)]),
    ...DISENNOS.flatMap(({ id }) => deDiseno(id, BASE)),
    ...DISENNOS.flatMap(({ id }) => deDiseno(id, PROPIAS[id] ?? [])),
  ];
  return escribe(reglas, prefijos, CUERPO[m]);
}

const W = 'var(--tt-dgw)';
const K = 'var(--tt-dgc)';
const en = (parte: string): string => `calc(50% ${parte})`;

/** A stroke in the middle of a box, with soft edges; a double one leaves a third of itself free. */
function raya(hacia: string, doble: boolean): string {
  // At 6px the strokes run from -3 to -1 and from 1 to 3 around the middle, with the gap clear
  // between -0.5 and 0.5. Below 3px the two inner transparent stops would change places, which is
  // why `cssDiagonales` widens double lines to at least 3px.
  const bordes = doble
    ? [
        `${K} ${en(`- ${W} / 2`)}`,
        `${K} ${en(`- ${W} / 6`)}`,
        `transparent ${en(`- ${W} / 6 + 0.5px`)}`,
        `transparent ${en(`+ ${W} / 6 - 0.5px`)}`,
        `${K} ${en(`+ ${W} / 6`)}`,
        `${K} ${en(`+ ${W} / 2`)}`,
      ]
    : [`${K} ${en(`- ${W} / 2`)}`, `${K} ${en(`+ ${W} / 2`)}`];
  // Half a pixel of fade on each outer edge. These must stay first and last, since they also keep
  // the rest of the box transparent.
  const fuera = [`transparent ${en(`- ${W} / 2 - 0.5px`)}`, `transparent ${en(`+ ${W} / 2 + 0.5px`)}`];
  return `background:linear-gradient(${[`to ${hacia}`, fuera[0], ...bordes, fuera[1]].join(',')})`;
}

function mascara(hacia: string, largo: string, periodo: string): string[] {
  const franjas = `repeating-linear-gradient(to ${hacia},#000 0 ${largo},transparent ${largo} ${periodo})`;
  return [`-webkit-mask:${franjas}`, `mask:${franjas}`];
}

/**
 * Keeps dots at 1px or more when the line is thinner.
 */
const PUNTO = `max(1px, ${W})`;

/** A gradient that points at a corner has its middle line on the other diagonal. */
const DIAGONALES = [
  { clase: 'db', caja: 'before', hacia: 'top right', cruza: 'bottom right' },
  { clase: 'ds', caja: 'after', hacia: 'bottom right', cruza: 'top right' },
] as const;

const deCelda = (clases: string, resto = ''): string => `td${clases}${resto}, th${clases}${resto}`;

/** The lines from corner to corner of a cell; a cell may have both. */
export function cssDiagonales(modo?: string, prefijos?: readonly string[]): string {
  const m = modoDe(modo);
  const tinta = m === 'app' ? 'var(--ink)' : '#16202B';
  // The cell is positioned so that `inset:0` measures the cell. The double width has the same
  // weight as the default above it and must follow it.
  const reglas: Regla[] = [
    [
      `${deCelda('.torv-cell-db')}, ${deCelda('.torv-cell-ds')}`,
      ['position:relative', '--tt-dgw:var(--tt-dw, 1px)', `--tt-dgc:var(--tt-dc, ${tinta})`],
    ],
    [deCelda('.torv-cell-dgdouble'), '--tt-dgw:max(3px, var(--tt-dw, 1px))'],
    ...DIAGONALES.flatMap(({ clase, caja, hacia, cruza }): Regla[] => {
      // Each diagonal has its own pseudo-element, so both fit in one cell. The mask runs towards
      // `cruza`, along the line, and so cuts it into pieces; towards `hacia` it would slice it
      // lengthwise.
      const con = (tipo = ''): string => deCelda(`.torv-cell-${clase}${tipo}`, `::${caja}`);
      return [
        [con(), ['content:""', 'position:absolute', 'inset:0', 'pointer-events:none', ...EXACTO, raya(hacia, false)]],
        [con('.torv-cell-dgdouble'), raya(hacia, true)],
        [con('.torv-cell-dgdashed'), mascara(cruza, `calc(${W} * 3 + 3px)`, `calc(${W} * 5 + 5px)`)],
        [con('.torv-cell-dgdotted'), mascara(cruza, PUNTO, `calc(${PUNTO} * 2 + 2px)`)],
      ];
    }),
  ];
  return escribe(reglas, prefijos, TABLA[m]);
}

const TINTAS = {
  app: { ink: 'var(--ink)', ink2: 'var(--ink-2)', ink3: 'var(--ink-3)', accent: 'var(--accent)' },
  export: { ink: '#16202B', ink2: '#3F4E5F', ink3: '#586A7F', accent: '#1F4FB5' },
} as const;

/** Titles, notes, corner cells and headings that stand upright. */
export function cssTitulos(modo?: string, prefijos?: readonly string[]): string {
  const m = modoDe(modo);
  const { ink, ink2, ink3, accent } = TINTAS[m];
  const titulo = (clase: string, resto = ''): string => `table.torv-tt-cap${clase} > caption${resto}`;
  // A note takes the alignment of its title only when it directly follows the table. Corner labels
  // are out of the flow and give their cell no size, hence its fixed height and least width.
  // Upright text runs downwards in `vertical-rl`; the half turn makes it read upwards.
  const reglas: Regla[] = [
    [titulo('abajo'), ['caption-side:bottom', 'padding:4px 0 0']],
    [titulo('c'), 'text-align:center'],
    [titulo('d'), 'text-align:right'],
    [titulo('art'), ['font-weight:400', 'font-style:italic', `color:${ink}`, 'font-size:1em']],
    [titulo('art', ' .torv-tt-num'), ['font-style:normal', 'font-weight:700']],
    [titulo('des'), ['font-weight:700', `color:${accent}`, 'font-size:1.08em']],
    [titulo('des', ' .torv-tt-num'), ['text-transform:uppercase', 'font-size:0.86em', 'letter-spacing:0.06em']],
    ['p.torv-tt-nota', ['font-size:0.86em', 'line-height:1.35', `color:${ink3}`, 'margin:4px 0 10px']],
    ['p.torv-tt-nota b', [`color:${ink2}`, 'font-weight:600']],
    ['table.torv-tt-capc + p.torv-tt-nota', 'text-align:center'],
    ['table.torv-tt-capd + p.torv-tt-nota', 'text-align:right'],
    [deCelda('.torv-cell-esquina'), ['position:relative', 'height:3.4em', 'min-width:5em']],
    [
      '.torv-cell-esquina .torv-tt-esqa, .torv-cell-esquina .torv-tt-esqb',
      ['position:absolute', 'white-space:nowrap', 'font-size:0.92em', 'line-height:1.2'],
    ],
    ['.torv-cell-esquina .torv-tt-esqa', ['top:0.3em', 'right:0.5em']],
    ['.torv-cell-esquina .torv-tt-esqb', ['bottom:0.3em', 'left:0.5em']],
    [
      'span.torv-tt-vert',
      [
        'display:inline-block',
        'writing-mode:vertical-rl',
        'transform:rotate(180deg)',
        'white-space:nowrap',
        'text-align:left',
      ],
    ],
  ];
  return escribe(reglas, prefijos, CUERPO[m]);
}
