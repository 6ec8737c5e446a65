import type { P2, Ventana } from '../../kits/plano/tipos';
import type { Intervalo, Marca, Recta } from '../../math/algebra/inecuaciones';
import type { ObjetoPlano } from '../../regions/lab';
import { type Colores, flecha, junta, linea, puntos, texto } from '../comun';

const SUELTO = { leyenda: false, encuadrar: false } as const;
const FIJO = { ...SUELTO, seleccionable: false } as const;

interface OpcionesRotulo {
  size?: number;
  align?: 'left' | 'center' | 'right';
  /** Pixels above its place. */
  dy?: number;
}

/** A text where it is told to stand. */
export const rotulo = (
  id: string,
  en: P2,
  txt: string,
  color: string,
  { size = 11, align = 'center', dy = 0 }: OpcionesRotulo = {},
): ObjetoPlano => texto(id, en, txt, color, { ...FIJO, dx: 0, dy, size, align });

interface OpcionesRecta {
  grosor?: number;
  nombre?: string;
}

/** A solution on the horizontal line at height y: thick pieces, full and hollow ends, arrows towards infinity. */
export function dibujaRecta(
  id: string,
  solucion: readonly Intervalo[],
  { x0, x1 }: Pick<Ventana, 'x0' | 'x1'>,
  y: number,
  T: Colores,
  { grosor = 5, nombre = 'solución' }: OpcionesRecta = {},
): ObjetoPlano[] {
  const suyo = { ...SUELTO, nombre, grupo: `${id}·solución` };
  const [llenos, huecos]: [P2[], P2[]] = [[], []];
  const trozos = solucion.flatMap(({ a, ai, b, bi }, k): ObjetoPlano[] => {
    const [desde, hasta] = [Math.max(a.x, x0), Math.min(b.x, x1)];
    if (hasta < desde) return [];
    if (Number.isFinite(a.x)) (ai ? llenos : huecos).push([a.x, y]);
    if (a.x === b.x) return [];
    if (Number.isFinite(b.x)) (bi ? llenos : huecos).push([b.x, y]);
    const [aMenos, aMas] = [a.x === -Infinity, b.x === Infinity];
    const medio = aMenos && aMas ? (desde + hasta) / 2 : aMenos ? hasta : desde;
    const rayo = (cual: string, hacia: number): ObjetoPlano =>
      flecha(`${id}${cual}${k}`, [medio, y], [hacia, y], T.a, { ...suyo, grosor, punta: 'tri' });
    if (aMenos || aMas) return [...(aMenos ? [rayo('fi', desde)] : []), ...(aMas ? [rayo('fd', hasta)] : [])];
    return [
      linea(
        `${id}seg${k}`,
        [
          [desde, y],
          [hasta, y],
        ],
        T.a,
        { ...suyo, grosor },
      ),
    ];
  });
  const extremos = (cual: string, pts: P2[], simbolo: string): ObjetoPlano[] =>
    pts.length ? [puntos(id + cual, pts, T.a, { ...suyo, radio: 5.5, simbolo })] : [];
  return [...trozos, ...extremos('lle', llenos, 'circle'), ...extremos('hue', huecos, 'circle-open')];
}

/** A number on the line: a critical point, or an end of the solution. */
export interface Senal {
  x: number;
  txt: string;
  tipo: Marca['tipo'];
}

/** What is drawn of a line: a window, and the numbers in it. */
export interface Vista {
  x0: number;
  x1: number;
  marcas: Senal[];
  /** How many there would be, when they are too many to be told apart. */
  de?: number;
}

/** Numbers closer than this get a window of their own size, and very large ones one that tells them apart. */
const [JUNTOS, LEJOS] = [0.5, 1e-3];

/** A window around some numbers, with room on both sides. */
export function ventanaDe(xs: readonly number[]): { x0: number; x1: number } {
  if (!xs.length) return { x0: -5, x1: 5 };
  const [mn, mx] = [Math.min(...xs), Math.max(...xs)];
  const talla = mx - mn || Math.abs(mx);
  const d = 0.35 * (talla > 0 && talla < JUNTOS ? talla : Math.max(mx - mn, 2, LEJOS * Math.abs(mx)));
  return { x0: mn - d, x1: mx + d };
}

/** So many numbers are drawn, and of more only those around the one nearest to 0. */
const [MAX_MARCAS, POCAS] = [60, 24];

export function vistaDeRecta({ puntos }: Recta): Vista {
  const marcas = puntos.map(({ x, txt, tipo = 'frontera' }) => ({ x, txt, tipo }));
  const n = marcas.length;
  if (n <= MAX_MARCAS) return { ...ventanaDe(marcas.map((m) => m.x)), marcas };
  const cero = marcas.reduce((m, p, i) => (Math.abs(p.x) < Math.abs(marcas[m]!.x) ? i : m), 0);
  const desde = Math.min(Math.max(0, cero - POCAS / 2), n - POCAS);
  const vistas = marcas.slice(desde, desde + POCAS);
  return { x0: vistas[0]!.x, x1: vistas.at(-1)!.x, marcas: vistas, de: n };
}

/** What a result says where not all is drawn. */
export const conCorte = (aviso: string | undefined, { marcas, de }: Vista): string | undefined =>
  junta(aviso, de && `Hay ${de} puntos críticos: el dibujo enseña ${marcas.length} de ellos.`) || undefined;

/** How wide a letter of their numbers is beside the window. */
const LETRA = 0.014;

/** Those that can be written without covering the one before. */
export function conSitio(marcas: readonly Senal[], { x0, x1 }: Pick<Ventana, 'x0' | 'x1'>): Senal[] {
  let libre = -Infinity;
  return marcas
    .toSorted((p, q) => p.x - q.x)
    .filter(({ x, txt }) => {
      const mitad = (LETRA * (txt.length + 1) * (x1 - x0)) / 2;
      if (x - mitad < libre) return false;
      libre = x + mitad;
      return true;
    });
}

/** A tick reaches so much of the window's height to each side. */
const RAYA = 0.022;

/** The number line at height y, with its numbers below. */
export function ejeRecta(id: string, v: Ventana, y: number, T: Colores, marcas: readonly Senal[]): ObjetoPlano[] {
  const dentro = marcas.filter((m) => m.x >= v.x0 && m.x <= v.x1);
  const alto = RAYA * (v.y1 - v.y0);
  const rayas = dentro.map((m, k) => {
    const polo = m.tipo === 'polo';
    return linea(
      `${id}mk${k}`,
      [
        [m.x, y - alto],
        [m.x, y + alto],
      ],
      polo ? T.d : T.s,
      { ...FIJO, grosor: 1.4, estilo: polo ? 'dash' : 'solid' },
    );
  });
  return [
    linea(
      `${id}eje`,
      [
        [v.x0, y],
        [v.x1, y],
      ],
      T.tinta,
      { ...SUELTO, grosor: 1.4, nombre: 'recta numérica', grupo: 'recta numérica' },
    ),
    ...rayas,
    ...conSitio(dentro, v).map((m, k) =>
      rotulo(`${id}mt${k}`, [m.x, y], m.txt, m.tipo === 'polo' ? T.d : T.tinta, { dy: -17 }),
    ),
  ];
}
