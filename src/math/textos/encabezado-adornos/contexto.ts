import { el, lim, n, n2 } from './elementos';
import type { Entrada } from './registro';

/** A strip of the band: its top, its bottom and its height. */
export interface Tira {
  a: number;
  b: number;
  h: number;
}

/** A strip centred on the row of texts. */
export interface Banda {
  y: number;
  h: number;
  y1: number;
}

type Parada = readonly [lugar: number, color: string, opacidad?: number];

/** What a design draws with. Lengths are paper pixels, from the band's top left corner. */
export interface Contexto {
  W: number;
  H: number;
  /** A header is drawn; a mirrored design always draws one. */
  enc: boolean;
  col: string;
  /** The page's margins. */
  ml: number;
  mr: number;
  /** The middle of the row of texts, and half its height. */
  ty: number;
  th: number;
  /** Room kept at the paper's edge. */
  g: number;
  /** Where the row begins and ends. */
  x0: number;
  x1: number;
  /** Between the row and the paper's edge. */
  fuera: Tira;
  /** Between the row and the page's body. */
  dentro: Tira;
  defs: string[];
  id(): string;
  lineal(x1: number, y1: number, x2: number, y2: number, paradas: readonly Parada[]): string;
  /** Fits the shape that it fills. */
  radial(paradas: readonly Parada[]): string;
  trama(x: number, y: number, w: number, h: number, contenido: string): string;
  recorte(forma: string): string;
  /** A strip round the row: a share of the band's height, its least and its greatest height, and what stays free. */
  banda(k: number, min?: number, max?: number, holgura?: number): Banda;
  /** The ends of a strip that sticks out beyond the margins. */
  bx(ext: number, borde?: number): { xa: number; xb: number };
}

export interface Margenes {
  izq?: unknown;
  der?: unknown;
}

/** On one page stand the drawings of dozens of bands: no two share the name of a gradient. */
let dibujos = 0;

function margen(v: unknown, W: number): number {
  const dado = v === undefined ? Number.NaN : Number(v);
  return lim(Number.isFinite(dado) ? dado : Math.min(96, 0.1 * W), 0, 0.35 * W);
}

const tira = (a: number, b: number): Tira => ({ a, b, h: b - a });

const paradas = (lista: readonly Parada[]): string =>
  lista
    .map(([lugar, color, opacidad]) =>
      el('stop', {
        offset: n2(lugar),
        'stop-color': color,
        'stop-opacity': opacidad === undefined ? null : n2(opacidad),
      }),
    )
    .join('');

function definiciones(defs: string[]): Pick<Contexto, 'id' | 'lineal' | 'radial' | 'trama' | 'recorte'> {
  const prefijo = `ea${(dibujos++).toString(36)}-`;
  let cuenta = 0;
  const id = (): string => prefijo + cuenta++;
  const guarda = (escribe: (suyo: string) => string): string => {
    const suyo = id();
    defs.push(escribe(suyo));
    return `url(#${suyo})`;
  };
  return {
    id,
    lineal: (x1, y1, x2, y2, lista) =>
      guarda((suyo) =>
        el('linearGradient', { id: suyo, gradientUnits: 'userSpaceOnUse', x1, y1, x2, y2 }, paradas(lista)),
      ),
    radial: (lista) =>
      guarda((suyo) => el('radialGradient', { id: suyo, cx: '0.5', cy: '0.5', r: '0.5' }, paradas(lista))),
    trama: (x, y, w, h, contenido) =>
      guarda((suyo) => {
        const caja = { x: n2(x), y: n2(y), width: n2(w), height: n2(h) };
        return el('pattern', { id: suyo, patternUnits: 'userSpaceOnUse', ...caja }, contenido);
      }),
    recorte: (forma) => guarda((suyo) => el('clipPath', { id: suyo }, forma)),
  };
}

export function contexto(
  { espejo, texto }: Entrada,
  pie: boolean,
  { W, H, col, margenes = {} }: { W: number; H: number; col: string; margenes?: Margenes | undefined },
): Contexto {
  const enc = espejo || !pie;
  const ty = texto.fila[enc ? 'enc' : 'pie'] * H;
  const th = Math.max(7.5, 0.6 * (texto.tam ?? 13));
  const g = Math.max(2, Number(n(0.07 * H)));
  const ml = margen(margenes.izq, W);
  const mr = margen(margenes.der, W);
  const defs: string[] = [];
  const fuera = enc ? tira(g, Math.max(g, ty - th - 4)) : tira(Math.min(H - g, ty + th + 4), H - g);
  const dentro = enc ? tira(Math.min(H - 1, ty + th + 4), H - 1) : tira(1, Math.max(1, ty - th - 4));
  return {
    W,
    H,
    enc,
    col,
    ml,
    mr,
    ty,
    th,
    g,
    x0: ml + texto.izq,
    x1: W - mr - texto.der,
    fuera,
    dentro,
    defs,
    ...definiciones(defs),
    banda(k, min = 0, max = 999, holgura = 4) {
      const pedida = lim(k * H, Math.max(min, 2 * th + 6), max);
      const h = Math.max(4, Math.min(pedida, 2 * Math.min(ty, H - ty) - holgura));
      return { y: ty - h / 2, h, y1: ty + h / 2 };
    },
    bx: (ext, borde = 2) => ({ xa: Math.max(borde, ml - ext), xb: Math.min(W - borde, W - mr + ext) }),
  };
}

/** A line some way below the row of texts, still inside the band. */
export const bajoTexto = ({ ty, th, H }: Contexto, sep: number): number => Math.min(ty + th + sep, H - 4);
