import { EncabezadoAdornos } from '../../../math/textos/encabezado-adornos';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { ESCENARIO, F } from '../../kit/escenario';
import { box, linea } from '../../kit/formas';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { haLlegado } from '../../kit/tarde';
import { txt } from '../../kit/texto';
import type { Caja, Lienzo } from '../../tipos';
import { escudo } from './escudo';
import { MICHROMA } from './letra';

/** The drawn paper beside a page of the program. */
const K = ESCENARIO.anchoPapel / 816;
/** How far an ornament may stick out beyond its row of texts. */
const FUERA = 20;
/** What a design is shown on in the gallery. */
const MUESTRA = { W: 480, H: 56, margen: 32 };

interface Medidas {
  W: number;
  H: number;
  margen: number;
}

const fotos = new Map<string, HTMLCanvasElement | null>();

/** The picture of a design: painted once, since its text takes long to read. Nothing while it is on its way. */
function foto(id: string, { W, H, margen }: Medidas): HTMLCanvasElement | null {
  const clave = `${id} ${W} ${H}`;
  const hay = fotos.get(clave);
  if (hay !== undefined) return hay;
  fotos.set(clave, null);
  const svg = EncabezadoPie.decoracion(id, 'enc', W, H, A.accent, { izq: margen, der: margen });
  if (!svg) return null;
  const imagen = new Image();
  imagen.onload = () => {
    const lienzo = document.createElement('canvas');
    // a sample is seen much smaller than its band
    const veces = margen === MUESTRA.margen ? 1 : 2;
    lienzo.width = veces * W;
    lienzo.height = veces * H;
    lienzo.getContext('2d')!.drawImage(imagen, 0, 0, lienzo.width, lienzo.height);
    fotos.set(clave, lienzo);
    haLlegado();
  };
  imagen.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  return null;
}

const raya = (c: Lienzo, [x, y, w, h]: Caja, grosor: number, dash?: readonly number[]): void =>
  linea(c, x, y + h, x + w, y + h, { color: A.accent, w: grosor, dash, cap: 'butt' });

/** The designs that the program draws with rules of style. */
const DE_ESTILO: Readonly<Record<string, (c: Lienzo, r: Caja) => void>> = {
  sencillo: () => {},
  linea: (c, r) => raya(c, r, 1),
  doble: (c, [x, y, w, h]) => {
    raya(c, [x, y, w, h], 1);
    raya(c, [x, y, w, h - 2.6], 1);
  },
  puntos: (c, r) => raya(c, r, 1.6, [1.6, 1.6]),
  banda: (c, [x, y, w, h]) => box(c, x, y + 0.1 * h, w, 0.8 * h, { r: 3, fill: A.accent }),
  degradado: (c, [x, y, w, h]) =>
    box(c, x, y + 0.1 * h, w, 0.8 * h, { r: 0, grad: [A.accent, 'rgba(255,255,255,0)'], gradH: true, a: 0.28 }),
  pizarra: (c, [x, y, w, h]) => {
    box(c, x, y + 0.1 * h, w, 0.8 * h, { r: 3, fill: '#8a5a2c' });
    box(c, x, y + 0.1 * h, w, 0.66 * h, { r: 3, fill: '#24493a' });
  },
};

/** Two grey bars for the texts that a sample has no room for. */
function sinTexto(c: Lienzo, [x, y, w, h]: Caja): void {
  const barra = { r: 1, fill: A.ink4 };
  box(c, x, y + h / 2 - 1.5, 0.32 * w, 3, barra);
  box(c, x + 0.8 * w, y + h / 2 - 1.5, 0.2 * w, 3, barra);
}

/** Letters on the bars of the classic designs. */
const SOBRE: Readonly<Record<string, string>> = { banda: '#ffffff', cinta: '#ffffff', pizarra: '#f3efe2' };

const FAMILIAS: Readonly<Record<string, string>> = { 'var(--mono)': F.mono, 'var(--serif)': F.serif };

export interface OpcionesAdorno {
  a?: number;
  /** The texts at both ends. */
  izq?: string;
  der?: string;
  derCursiva?: boolean;
  /** How much of the school's crest is seen, before the text. */
  logo?: number | boolean;
  /** Wide letters instead of the design's own. */
  letra?: 'ancha';
}

/**
 * A header or footer in one of the program's designs, its row of texts in a rectangle. One that is lower than a line of
 * text is a sample without any.
 */
export function adorno(
  c: Lienzo,
  id: string,
  x: number,
  y: number,
  w: number,
  h: number,
  o: OpcionesAdorno = {},
): void {
  const mini = h < 20;
  const medidas = mini ? MUESTRA : { W: Math.round((w + 2 * FUERA) / K), H: Math.round(h / K), margen: FUERA / K };
  con(c, o.a, () => {
    const r: Caja = [x, y, w, h];
    const deEstilo = DE_ESTILO[id];
    c.imageSmoothingQuality = 'high';
    const pintado = deEstilo ? undefined : foto(id, medidas);
    if (deEstilo) deEstilo(c, r);
    else if (!pintado) raya(c, r, 1);
    else if (mini) c.drawImage(pintado, x, y, w, h);
    else c.drawImage(pintado, x - FUERA, y, w + 2 * FUERA, h);
    if (id === 'sencillo' && mini) sinTexto(c, r);
    if (mini) return;

    const texto = EncabezadoAdornos.DISENOS.find((d) => d.id === id)?.texto;
    const letra = {
      size: (texto?.tam ?? 12.5) * K,
      w: o.letra ? 400 : (texto?.peso ?? 500),
      font: o.letra ? MICHROMA : FAMILIAS[texto?.letra ?? ''],
      espacio: o.letra ? undefined : texto?.espaciado,
      color: texto ? EncabezadoAdornos.tinta(id, A.accent) : (SOBRE[id] ?? A.ink2),
    };
    const medio = y + (texto?.fila.enc ?? 0.5) * h;
    let izq = x + (texto?.izq ?? 0) * K;
    const logo = Number(o.logo ?? 0);
    if (logo > 0) {
      const alto = Math.min(h - 3, 34 * K);
      escudo(c, izq + 0.41 * alto, medio, alto, logo);
      izq += (0.82 * alto + 7) * Math.min(1, logo);
    }
    if (o.izq) txt(c, o.izq, izq, medio, letra);
    if (o.der) {
      const fin = x + w - (texto?.der ?? 0) * K;
      txt(c, o.der, fin, medio, { ...letra, style: o.derCursiva ? 'italic' : undefined, align: 'right' });
    }
  });
}
