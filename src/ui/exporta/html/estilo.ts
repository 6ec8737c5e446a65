import { TablaEstilos } from '../../../math/textos/tabla-estilos';
import estiloTexto from '../../../regions/text/estilo.css?inline';
import { letrasDelTexto } from './letras';

const SANS = "'IBM Plex Sans',sans-serif";
const MONO = "'IBM Plex Mono',monospace";
const SERIF = "'Source Serif 4',Georgia,serif";

/** What the tokens of the light theme are, which tables and boxes of a text are stored with. */
const TOKENS: Readonly<Record<string, string>> = {
  ink: '#16202B',
  'ink-2': '#3F4E5F',
  'ink-3': '#586A7F',
  'ink-4': '#8A9AAB',
  line: '#CBD3DC',
  'line-soft': '#DDE3EA',
  'line-strong': '#9AA7B5',
  paper: '#FFFFFF',
  surface: '#FFFFFF',
  sunk: '#E9EDF1',
  accent: '#1F4FB5',
  'accent-soft': 'rgba(31,79,181,.10)',
  copper: '#B4611D',
  ok: '#1E7F5C',
  'ok-soft': 'rgba(30,127,92,.12)',
  warn: '#B4611D',
  'warn-soft': 'rgba(180,97,29,.12)',
  bad: '#B8322A',
  'bad-soft': 'rgba(184,50,42,.10)',
  'result-bg': '#EEF3FC',
  'define-bg': '#EDF6EF',
  'prog-si': '#6B4FB5',
  serif: SERIF,
  sans: SANS,
  mono: MONO,
};

type Regla = readonly [selector: string, declaraciones: string];

const ANCHA = 'table:is(.tabla,.hojacalc *):has(:is(td,th):nth-child(10))';

const PAPEL: readonly Regla[] = [
  ['body', `font:16px/1.5 ${SERIF};color:#16202B;max-width:19cm;margin:2cm auto;padding:0 1cm`],
  ['h1', 'font-size:1.5rem'],
  ['h1 .taller', 'font-size:.62em;color:#7d8b9c;font-weight:400;white-space:nowrap'],
  ['.nombre', `font:13px ${SANS};color:#3F4E5F;border-bottom:1px solid #cbd3dc;margin:0 0 1.4em;padding-bottom:.6em`],
  ['.raya', 'display:inline-block;border-bottom:1px solid #9AA7B5;height:1em;max-width:100%;box-sizing:border-box'],
  ['.reg', 'margin:.6em 0'],
  // the top of a fraction would be printed at the end of the page before, too
  ['.reg.math', 'font-size:1.1rem;overflow-wrap:anywhere;padding-top:3px'],
  ['.err', `color:#B8322A;font:13px ${SANS};margin-left:.6em`],
  ['table.tabla', `border-collapse:collapse;font:14px ${MONO}`],
  ['table.tabla :is(td,th)', 'border:1px solid #cbd3dc;padding:2px 8px;text-align:right'],
  ['table.tabla .hueco', 'min-width:4.5em'],
  // with many columns a table would leave the paper
  [ANCHA, 'width:100%;font-size:10px!important'],
  [`${ANCHA} :is(td,th)`, 'min-width:0!important;padding:2px 3px!important'],
  // what the typesetter lays out below a last line, unseen, would be a page of its own
  ['body>.reg:last-of-type', 'overflow-y:clip'],
];

const TEXTO: readonly Regla[] = [
  ['.reg.text>:first-child', 'margin-top:0'],
  ['.reg.text>:last-child', 'margin-bottom:0'],
  ['.cuadro .reg.text', 'margin:0'],
  ['.reg.text table', 'border-collapse:collapse;width:100%;table-layout:fixed'],
  ['.reg.text :is(td,th)', 'border:1px solid #cbd3dc;padding:4px 8px;vertical-align:top'],
  ['.reg.text :is(td,th) p', 'margin:0'],
  ['.reg.text caption', `caption-side:top;text-align:left;font:600 13px ${SANS};color:#586A7F`],
  ['.reg.text blockquote', 'margin:0 0 .5em;padding-left:1em;border-left:3px solid #CBD3DC;color:#3F4E5F'],
  ['.reg.text img', 'max-width:100%;height:auto'],
  ['.torv-tab', 'display:inline-block;width:2.4em'],
  ['.reg.text .torv-tt-cuadricula :is(td,th)', 'border-color:#9AA7B5'],
  ['.reg.text .torv-tt-cientifica :is(td,th)', 'border:0;border-bottom:1px solid #CBD3DC'],
  ['.reg.text .torv-tt-cientifica th', 'border-top:1.5px solid #3F4E5F;border-bottom:1.5px solid #3F4E5F'],
  ['.reg.text .torv-tt-cientifica tbody tr:last-child td', 'border-bottom:1.5px solid #3F4E5F'],
  ['.reg.text .torv-tt-cebra :is(td,th)', 'border:0'],
  ['.reg.text .torv-tt-cebra tbody tr:nth-child(odd)', 'background:#E9EDF1'],
  ['.reg.text .torv-tt-cebra th', 'background:rgba(31,79,181,.10);color:#1F4FB5'],
  ['.reg.text .torv-tt-sinbordes :is(td,th)', 'border:0'],
];

const RESTO: readonly Regla[] = [
  ['pre', 'white-space:pre-wrap;overflow-wrap:anywhere'],
  ['pre.code', `background:#f4f6f8;border:1px solid #dde3ea;border-radius:6px;padding:.6em .8em;font:13px ${MONO}`],
  ['pre.out', `font:13px ${MONO};color:#3f4e5f`],
  ['.omitida', `border:1px dashed #9AA7B5;border-radius:6px;padding:.5em .8em;color:#5E7085;font:13px ${SANS}`],
  ['.reg.lab', 'border:1px solid #dde3ea;border-radius:8px;padding:.6em 1em;box-decoration-break:clone'],
  ['.reg.lab h3', `font:600 15px ${SANS};margin:.4em 0`],
  ['.lab-datos,.lab-aviso', `font:13px ${SANS};color:#3F4E5F`],
  ['.lab-res', 'padding-left:1.2em'],
  ['.rotulo', `font:600 14px ${SANS};margin:.6em 0 0`],
  ['.reg.plot :is(svg,img)', 'max-width:100%;height:auto'],
  // pages end as those of the printed sheet: what is read together stays together
  ['.reg:is(.plot,.controles,.img,.web,.math),.cuadro,tr,pre,.nombre,.lab-res,.lab table', 'break-inside:avoid'],
  // a short table would leave its last row alone on the next page
  ['table:not(:has(tr:nth-child(16)))', 'break-inside:avoid'],
  [':is(h1,h2,h3,h4,h5,h6,.rotulo)', 'break-after:avoid;break-inside:avoid'],
  // a paragraph that begins with bold words is often a title
  ['p.reg,.lab-datos,.reg.text p:has(>b:only-child)', 'break-after:avoid'],
  // nor does what an exercise asks stand alone above the page of its data
  ['.reg.text:has(+.reg.math)', 'break-after:avoid'],
  ['.lab-datos', 'break-inside:avoid'],
  ['p,li', 'orphans:2;widows:2'],
  ['.reg.img img', 'display:block;max-width:100%;height:auto'],
];

const escribe = (reglas: readonly Regla[]): string => reglas.map(([s, d]) => `${s}{${d}}`).join('\n');

/** The paragraph styles and kinds of lists that a text may have, as the sheet draws them. */
function parrafos(cuerpo: string): string {
  if (!/torv-(?:st|li)-/.test(cuerpo)) return '';
  const reglas = estiloTexto.match(/[^{}]+\{[^{}]*\}/g) ?? [];
  return reglas
    .flatMap((regla) => {
      const clases = regla.slice(0, regla.indexOf('{')).match(/torv-(?:st|li)-[\w-]+/g);
      return clases?.some((c) => cuerpo.includes(c)) && regla.trim().startsWith('.torv-tx-body')
        ? [regla.trim().replaceAll('.torv-tx-body', '.reg.text')]
        : [];
    })
    .join('\n');
}

/** The styles of a page with this in it. */
export function estiloDe(cuerpo: string): string {
  const tokens = Object.entries(TOKENS).map(([k, v]) => `--${k}:${v};`);
  return [
    escribe(PAPEL),
    `:root{${tokens.join('')}${letrasDelTexto(cuerpo)}}`,
    escribe(TEXTO),
    parrafos(cuerpo),
    TablaEstilos.css('export'),
    TablaEstilos.cssDiagonales('export'),
    TablaEstilos.cssTitulos('export'),
    escribe(RESTO),
    '@media print{body{margin:0;max-width:none;padding:0}',
    // above its box, a title would stay behind at the end of the page before
    '.cuadro>div[style*="bottom:100%"]{position:static!important}',
    '.cuadro>div[style*="top:-.85em"]{top:0!important;margin:0!important}}',
  ]
    .join('\n')
    .replaceAll('</', '<\\/');
}
