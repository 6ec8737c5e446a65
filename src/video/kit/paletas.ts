import claro from '../../css/claro.css?raw';
import oscuro from '../../css/oscuro.css?raw';

/** The film's own colours: a dark room with the program's blue and copper. */
export const C = {
  bg: '#0b1118',
  bg2: '#17202b',
  rejilla: 'rgba(150, 180, 215, 0.035)',
  rejillaMayor: 'rgba(150, 180, 215, 0.07)',
  ink: '#eef3f9',
  mut: '#a9b6c6',
  tenue: '#7d8b9c',
  acento: '#6ea0f5',
  acentoHi: '#8db4fa',
  cobre: '#e0904e',
  ok: '#5fd6ac',
  mal: '#f27f6f',
  linea: '#334151',
  eje: '#8ea0b5',
  superficie: '#56bdf0',
  resultado: '#a9c5ff',
  define: '#f2a856',
  prog: '#b39bfa',
  rayo1: '#ff9461',
  rayo2: '#f484ac',
  rayo4: '#52cbb9',
} as const;

/** Each colour of a drawn window, and the colour of the page's themes that it is. */
const DEL_TEMA = {
  accent: '--accent',
  accentSoft: '--accent-soft',
  accentHi: '--torv-accent-2',
  ink: '--ink',
  ink2: '--ink-2',
  ink3: '--ink-3',
  ink4: '--ink-4',
  line: '--line',
  lineSoft: '--line-soft',
  lineStrong: '--line-strong',
  surface: '--surface',
  sunk: '--sunk',
  paper: '--paper',
  paperEdge: '--line',
  ground: '--torv-mesa',
  grid: '--grid',
  gridMajor: '--grid-major',
  chassis: '--torv-barra',
  chassis2: '--chassis-2',
  key: '--surface',
  keyLine: '--line',
  define: '--copper',
  defineBg: '--warn-soft',
  result: '--result',
  resultBg: '--vivo-fondo',
  resultLine: '--vivo-raya',
  ok: '--ok',
  okSoft: '--ok-soft',
  bad: '--bad',
  badSoft: '--bad-soft',
  copper: '--copper',
  copperSoft: '--warn-soft',
  warnInk: '--warn',
  progSi: '--torv-serie-5',
  optEje: '--opt-eje',
  optObjeto: '--opt-objeto',
  optImagen: '--opt-imagen',
  optSuperficie: '--opt-superficie',
  optRayo1: '--opt-rayo-1',
  optRayo2: '--opt-rayo-2',
  optRayo3: '--opt-rayo-3',
  optRayo4: '--opt-rayo-4',
} as const;

export type TokenApp = keyof typeof DEL_TEMA;
export type Paleta = Readonly<Record<TokenApp, string>>;

/** The colours of a theme, read from its style sheet: a canvas knows no variables. */
function paleta(hoja: string): Paleta {
  const valores = new Map([...hoja.matchAll(/(--[\w-]+):\s*([^;]+);/g)].map(([, nombre, valor]) => [nombre!, valor!]));
  return Object.fromEntries(Object.entries(DEL_TEMA).map(([token, nombre]) => [token, valores.get(nombre)!])) as Paleta;
}

/** The program's window in the light theme and in the dark one. */
export const A = paleta(claro);
export const A_OSCURO = paleta(oscuro);
