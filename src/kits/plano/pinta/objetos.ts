import { TORV } from '../../../torv';
import { hexA, rgbaDe } from '../../color';
import { esPunto } from '../geometria';
import type {
  ClaseObjeto,
  Estilo,
  ObjetoPlano,
  P2,
  PuntosPlano,
  Recuadro,
  Relleno,
  TextoPlano,
  VectorPlano,
} from '../tipos';
import { crece, enUna, recortaPoligono, type Tirada, tiradas } from './camino';
import type { Cuadro } from './cuadro';

type De<T extends ClaseObjeto> = Extract<ObjetoPlano, { tipo: T }>;

/** On and off, in pixels of a thin line. Flat ends: round ones cost twice as much to paint. */
const PATRONES: Record<string, number[]> = { dash: [7, 4.5], dot: [2, 3.5], dashdot: [9, 4, 2, 4] };

/** The fill of an area for which nobody chose one. */
export const RELLENO = 0.22;

/** The colour with its own transparency times `alpha`. */
export const conAlfa = (color: string, alpha: number): string =>
  alpha >= 1 ? color : hexA(color, (rgbaDe(color)?.[3] ?? 1) * alpha);

const elegido = (c: Cuadro, o: ObjetoPlano): boolean => c.conMandos && o.id !== undefined && c.plano.sel === o.id;

function guionDe(o: De<'linea'> | VectorPlano, e: Estilo): number[] | undefined {
  // The host's own pattern holds until the user chooses another kind of line.
  if (o.trazo?.length && e.estilo === (o.estilo || 'solid')) return o.trazo;
  return Object.hasOwn(PATRONES, e.estilo) ? PATRONES[e.estilo] : undefined;
}

/** Pieces of a line that are painted at once: a path of thousands costs many times what they cost in groups. */
const JUNTAS = 24;

function pintaRaya(c: Cuadro, o: De<'linea'> | VectorPlano, e: Estilo, piezas: Tirada[], ancho = e.grosor): void {
  if (!piezas.length) return;
  if (elegido(c, o)) c.p.line(enUna(piezas), { color: e.color, width: ancho + 7, alpha: 0.22 });
  const dash = guionDe(o, e);
  const comunes = { color: e.color, width: ancho, alpha: e.alpha };
  if (!dash) {
    // where faint pieces cross they would be darker; and a picture has one line
    const juntas = c.enPantalla && e.alpha === 1 ? JUNTAS : piezas.length;
    for (let i = 0; i < piezas.length; i += juntas) c.p.line(enUna(piezas.slice(i, i + juntas)), comunes);
    return;
  }
  for (const { pts, antes } of piezas) c.p.line(pts, { ...comunes, dash, dashOffset: antes, cap: 'butt' });
}

/** How long a head is for a line of this width; labels keep as much free. */
export const largoPunta = (grosor: number): number => 9 + 1.4 * grosor;
/** Half the width of a head, and how far its back is drawn in, as shares of its length. */
const ALA = 0.38;
const ENTRANTE: Record<string, number> = { tri: 0, flecha: 0.22 };

interface Cabeza {
  pts: P2[];
  /** Where the shaft stops. */
  fin: P2 | null;
  hueca?: number;
}

function cabezaDe(a: P2, b: P2, e: Estilo): Cabeza {
  const hueca = e.punta === 'dardo-hueco';
  const dardo = hueca || e.punta === 'dardo' ? TORV.TrazosPlano?.dardo(a, b, e.grosor, { hueca }) : undefined;
  if (dardo && !dardo.punto) return { pts: dardo.cabeza, fin: dardo.finAstil, hueca: hueca ? dardo.filo : undefined };
  const L = Math.hypot(b[0] - a[0], b[1] - a[1]);
  const [ux, uy] = [(b[0] - a[0]) / L, (b[1] - a[1]) / L];
  // A short arrow keeps some shaft.
  const largo = Math.min(largoPunta(e.grosor), 0.7 * L);
  const ala = ALA * largo;
  const fondo = largo * (1 - (ENTRANTE[e.punta] ?? ENTRANTE.flecha!));
  const en = (atras: number, lado: number): P2 => [b[0] - ux * atras - uy * lado, b[1] - uy * atras + ux * lado];
  return { pts: [b, en(largo, ala), en(fondo, 0), en(largo, -ala)], fin: en(fondo - 0.6, 0) };
}

function vector(c: Cuadro, o: VectorPlano, e: Estilo): void {
  if (!esPunto(o.de) || !esPunto(o.a)) return;
  const a: P2 = [c.X(o.de[0]), c.Y(o.de[1])];
  const b: P2 = [c.X(o.a[0]), c.Y(o.a[1])];
  const color = conAlfa(e.color, e.alpha);
  // Shorter than this an arrow is a point.
  if (Math.hypot(b[0] - a[0], b[1] - a[1]) < 2) {
    c.p.circle(a[0], a[1], Math.max(1.7, 0.8 * e.grosor), { fill: color });
    return;
  }
  const piezas = tiradas(c, [o.de, o.a], largoPunta(e.grosor) + e.grosor + 8);
  if (!piezas.length) return;
  if (e.punta === 'ninguna') {
    pintaRaya(c, o, e, piezas);
    return;
  }
  const cabeza = cabezaDe(a, b, e);
  const ultima = piezas[0]!.pts.at(-1)!;
  const seVe = Math.hypot(ultima[0] - b[0], ultima[1] - b[1]) < 0.5;
  if (!seVe) {
    pintaRaya(c, o, e, piezas);
    return;
  }
  if (cabeza.fin) {
    pintaRaya(c, o, e, [{ antes: piezas[0]!.antes, pts: [piezas[0]!.pts[0]!, cabeza.fin] }]);
  }
  c.p.poly(
    cabeza.pts,
    cabeza.hueca ? { fill: c.tema.papel, stroke: color, width: cabeza.hueca, join: 'miter' } : { fill: color },
  );
}

function area(c: Cuadro, o: De<'area'>, e: Estilo): void {
  const pixeles = o.pts.filter(esPunto).map((p): P2 => [c.X(p[0]), c.Y(p[1])]);
  const pts = recortaPoligono(pixeles, crece(c.caja, e.grosorArea + 6));
  const propio = o.fill ? conAlfa(c.tinta(o.fill), e.alpha) : hexA(e.color, RELLENO * e.alpha);
  const fill = e.relleno === null ? propio : hexA(e.color, e.relleno * e.alpha);
  const stroke = e.borde ? conAlfa(e.color, e.alpha) : null;
  if (elegido(c, o)) c.p.poly(pts, { stroke: hexA(e.color, 0.4), width: e.grosorArea + 4 });
  c.p.poly(pts, { fill, stroke, width: e.grosorArea });
}

type Simbolo = (c: Cuadro, x: number, y: number, r: number, color: string, activo: boolean) => void;

/** From this radius on a point has an edge of paper: those of a cloud would rub out what lies under it. */
const CON_FILO = 3.5;
const relleno = (c: Cuadro, r: number, fill: string): Relleno => ({
  fill,
  stroke: r < CON_FILO ? null : c.tema.halo,
  width: 1.3,
});

const disco: Simbolo = (c, x, y, r, color) => c.p.circle(x, y, r, relleno(c, r, color));
const hueco: Simbolo = (c, x, y, r, color) => c.p.circle(x, y, r, { fill: c.tema.papel, stroke: color, width: 2.2 });

/** Around a handle, which it leaves in sight: full while it is held or pointed at. */
const aro: Simbolo = (c, x, y, r, color, activo) => {
  const vuelta = TORV.TrazosPlano?.circulo(x, y, r, 40);
  if (!vuelta) return hueco(c, x, y, r, color, activo);
  if (activo) c.p.circle(x, y, r, { fill: conAlfa(color, 0.12) });
  c.p.line(vuelta, activo ? { color, width: 1.4 } : { color, width: 1.4, alpha: 0.6, dash: [3, 3], cap: 'butt' });
};

const SIMBOLOS: Record<string, Simbolo> = {
  diamond: (c, x, y, r, fill) => {
    const d = r + 1;
    const esquinas: P2[] = [
      [x, y - d],
      [x + d, y],
      [x, y + d],
      [x - d, y],
    ];
    c.p.poly(esquinas, relleno(c, r, fill));
  },
  square: (c, x, y, r, fill) => c.p.rect(x - r, y - r, 2 * r, 2 * r, relleno(c, r, fill)),
  'triangle-down': (c, x, y, r, fill) => {
    // as much paint as a disc has, and its middle on the point
    const [ancho, alto] = [1.2 * r, 1.15 * r];
    c.p.poly(
      [
        [x - ancho, y - 0.75 * alto],
        [x + ancho, y - 0.75 * alto],
        [x, y + 1.25 * alto],
      ],
      relleno(c, r, fill),
    );
  },
  aro,
  'circle-open': hueco,
};

function estaActivo({ plano, conMandos }: Cuadro, id: string | undefined, k: number): boolean {
  if (!conMandos || id === undefined) return false;
  const g = plano.gesto;
  return plano.encima === `${id}:${k}` || (g?.tipo === 'punto' && g.id === id && g.k === k);
}

function puntos(c: Cuadro, o: PuntosPlano, e: Estilo): void {
  const pinta = Object.hasOwn(SIMBOLOS, e.simbolo) ? SIMBOLOS[e.simbolo]! : disco;
  const color = conAlfa(e.color, e.alpha);
  const marco = crece(c.caja, e.radio + 6);
  const sel = elegido(c, o);
  // In a cloud of thousands many points lie on each other; of opaque ones only one can be seen.
  const vistos = e.alpha === 1 && o.pts.length > 200 ? new Set<number>() : null;
  const celda = o.pts.length > 1500 ? Math.max(1, e.radio / 2) : 1;
  o.pts.forEach((p, k) => {
    if (!esPunto(p)) return;
    const [x, y] = [c.X(p[0]), c.Y(p[1])];
    if (x < marco.x0 || x > marco.x1 || y < marco.y0 || y > marco.y1) return;
    if (vistos) {
      const pixel = Math.round(x / celda) * 65536 + Math.round(y / celda);
      if (vistos.has(pixel)) return;
      vistos.add(pixel);
    }
    if (sel) c.p.circle(x, y, e.radio + 5, { fill: hexA(e.color, 0.25) });
    const activo = estaActivo(c, o.id, k);
    if (activo && !sel && e.simbolo !== 'aro') c.p.circle(x, y, e.radio + 5, { fill: hexA(e.color, 0.2) });
    pinta(c, x, y, e.radio, color, activo);
    // What can be taken hold of is not written over.
    const r = e.radio + 1;
    if (o.drag) c.ocupado.push({ x0: x - r, y0: y - r, x1: x + r, y1: y + r });
  });
}

/** The box of a text drawn at a point, with a little air at its sides. */
export function cajaDeTexto(
  c: Pick<Cuadro, 'mide'>,
  t: string,
  x: number,
  y: number,
  align: string,
  base: string,
  tam: number,
  sub = false,
): Recuadro {
  const w = c.mide(t, tam, false, sub);
  const h = tam + 2;
  const x0 = x - (align === 'center' ? w / 2 : align === 'right' ? w : 0);
  const y0 = y - (base === 'top' ? 0 : base === 'bottom' ? h : h / 2);
  return { x0: x0 - 2, y0, x1: x0 + w + 2, y1: y0 + h };
}

const NINGUNO = 'rgba(0,0,0,0)';

/** The size of a text's letters, where it belongs to what is drawn as large as that shows it. */
function tamDe(c: Cuadro, { size = 11, alto, ancho, encoge = 0, txt, sub }: TextoPlano): number {
  const unidad = Math.abs(c.X(1) - c.X(0));
  const tam = alto === undefined ? size * Math.min(1, unidad / encoge) : alto * Math.abs(c.Y(1) - c.Y(0));
  if (ancho === undefined) return tam;
  const cabe = ancho * unidad;
  return tam * Math.min(1, cabe / (c.mide(txt, tam, false, sub) || 1));
}

function haloDe(c: Cuadro, { halo = c.tema.halo }: TextoPlano, e: Estilo): string | null {
  return halo && halo !== NINGUNO ? conAlfa(c.tinta(halo), e.alpha) : null;
}

/** The letters of a text in the picture. */
export const letraDe = (c: Cuadro, o: TextoPlano, e: Estilo) => ({
  size: tamDe(c, o),
  sub: o.sub,
  color: conAlfa(e.color, e.alpha),
  halo: haloDe(c, o, e),
});

/**
 * The radius of the drawn point that a text names, when it would lie over it. What is centred in a disc and fits there
 * was meant to.
 */
export function discoBajo(c: Cuadro, o: TextoPlano): number | null {
  if (o.dx !== undefined || o.dy !== undefined || o.colocar || !o.txt) return null;
  const [x, y] = [c.X(o.x), c.Y(o.y)];
  const medio = o.align === 'center' ? c.mide(o.txt, o.size, false, o.sub) / 2 : Infinity;
  for (const { o: otro, e } of c.objs) {
    if (otro.tipo !== 'puntos' || e.alpha === 0) continue;
    const encima = otro.pts.some((p) => esPunto(p) && Math.hypot(c.X(p[0]) - x, c.Y(p[1]) - y) <= e.radio);
    if (encima) return medio <= e.radio ? null : e.radio;
  }
  return null;
}

function texto(c: Cuadro, o: TextoPlano, e: Estilo): void {
  // Those that look for room come last, when it is known what is taken.
  if (o.colocar || !o.txt || !Number.isFinite(o.x + o.y) || discoBajo(c, o) !== null) return;
  const { align = 'left' } = o;
  const letra = letraDe(c, o, e);
  const x = c.X(o.x) + (o.dx ?? 0);
  const y = c.Y(o.y) + (o.dy ?? 0) * (c.plano.cfg.dyArriba ? -1 : 1);
  const caja = cajaDeTexto(c, o.txt, x, y, align, 'middle', letra.size, o.sub);
  const { x0, y0, x1, y1 } = c.caja;
  if (caja.x1 < x0 || caja.x0 > x1 || caja.y1 < y0 || caja.y0 > y1) return;
  // A line that the upper or the lower edge would cut is written inside. Letters that grow with the drawing stay in it.
  const dentro = o.alto === undefined ? Math.max(0, y0 + 1 - caja.y0) - Math.max(0, caja.y1 + 1 - y1) : 0;
  c.p.text(x, y + dentro, o.txt, { ...letra, align });
  c.ocupado.push({ ...caja, y0: caja.y0 + dentro, y1: caja.y1 + dentro });
}

function imagen(c: Cuadro, o: De<'imagen'>, e: Estilo): void {
  const [x0, x1, y0, y1] = [c.X(o.x0), c.X(o.x1), c.Y(o.y0), c.Y(o.y1)];
  if (!Number.isFinite(x0 + x1 + y0 + y1)) return;
  c.p.image(Math.min(x0, x1), Math.min(y0, y1), Math.abs(x1 - x0), Math.abs(y1 - y0), { ...o, alpha: e.alpha });
}

const PINTORES: { [T in ClaseObjeto]: (c: Cuadro, o: De<T>, e: Estilo) => void } = {
  linea: (c, o, e) => pintaRaya(c, o, e, c.camino(o)),
  vector,
  area,
  puntos,
  texto,
  imagen,
};

export function pintaObjeto(c: Cuadro, o: ObjetoPlano, e: Estilo): void {
  const pinta = Object.hasOwn(PINTORES, o.tipo) ? PINTORES[o.tipo] : null;
  (pinta as ((c: Cuadro, o: ObjetoPlano, e: Estilo) => void) | null)?.(c, o, e);
}

/** How an object looks, in small, for the legend: `ancho` pixels from x, around the height y. */
export function pintaMuestra(c: Cuadro, o: ObjetoPlano, e: Estilo, x: number, y: number, ancho: number): void {
  if (o.tipo === 'puntos') {
    const pinta = Object.hasOwn(SIMBOLOS, e.simbolo) ? SIMBOLOS[e.simbolo]! : disco;
    pinta(c, x + ancho / 2, y, Math.min(e.radio, 4.5), conAlfa(e.color, e.alpha), true);
    return;
  }
  if (o.tipo === 'area') {
    const fill = o.fill && e.relleno === null ? c.tinta(o.fill) : hexA(e.color, e.relleno ?? RELLENO);
    c.p.rect(x, y - 5, ancho, 10, { fill, stroke: e.color });
    return;
  }
  const raya = o.tipo === 'linea' || o.tipo === 'vector' ? o : null;
  const dash = raya && guionDe(raya, e);
  const pts: P2[] = [
    [x, y],
    [x + ancho, y],
  ];
  c.p.line(pts, { color: e.color, width: Math.min(e.grosor, 4), alpha: e.alpha, dash, cap: 'butt' });
}
