import type { P2 } from '../../../../kits/plano/tipos';
import type { Vista } from '../../../../math/vectores/base/modelo';
import type {
  PrimitivaOperacion,
  ResultadoVectores,
  RotuloOperacion,
} from '../../../../math/vectores/resultados/tipos';
import type { SitioDeRotulo } from '../../ajenos';
import { arcoPx, desplazada, ENTRE_ARCOS, enPantalla } from '../../rotulos/plan';
import type { MapaPlano } from '../../tipos';
import { pintaFlecha } from './flecha';
import { type Estilo, type Pluma, pluma } from './pluma';
import { pintaRotulo } from './rotulo';

const TRAZOS = { trazos: [7, 6], puntos: [2, 4] };

interface Dibujo {
  P: Pluma;
  M: MapaPlano;
  vista: Vista;
  /** Arcs drawn at each centre: angles at one point do not cover each other. */
  arcos: Map<string, number>;
  /** The tips of solid arrows. */
  puntas: P2[];
  /** Paints a label where the frame's plan has room for it. */
  rotula(k: number, r: RotuloOperacion | undefined, tam: number, e: Estilo): void;
}

type De<T extends PrimitivaOperacion['t']> = Extract<PrimitivaOperacion, { t: T }>;

const px = ({ M }: Dibujo, p: readonly number[]): P2 => [M.X(p[0] ?? 0), M.Y(p[1] ?? 0)];
const mas = ([x, y]: P2, [ux, uy]: P2, k: number): P2 => [x + k * ux, y + k * uy];

const estilo = ({ color, grosor, alfa, trazo }: PrimitivaOperacion): Estilo => ({
  color,
  grosor,
  alfa,
  ...(trazo && { trazos: TRAZOS[trazo] }),
});

function flecha(d: Dibujo, g: De<'flecha'>, k: number): void {
  const [a, b] = desplazada([px(d, g.de), px(d, g.a)], g.desplazaPx);
  const tapada = g.trazo === 'trazos' && d.puntas.some(([x, y]) => Math.hypot(x - b[0], y - b[1]) < 3);
  pintaFlecha(d.P, a, b, estilo(g), tapada ? 10 : 0);
  d.rotula(k, g.rotulo, 13, { color: g.color });
}

function arco(d: Dibujo, g: De<'arco'>, k: number): void {
  const c = px(d, g.centro);
  const donde = `${Math.round(c[0])} ${Math.round(c[1])}`;
  const otros = d.arcos.get(donde) ?? 0;
  d.arcos.set(donde, otros + 1);
  const pts = arcoPx(d.M, c, g.desde, g.hasta, g.rpx + ENTRE_ARCOS * otros);
  const linea = { color: g.color, grosor: g.grosor };
  d.P.linea(pts, linea);
  if (g.flecha) {
    const [q, fin] = g.flecha === 'inicio' ? [pts[1]!, pts[0]!] : [pts.at(-2)!, pts.at(-1)!];
    pintaFlecha(d.P, mas(fin, [fin[0] - q[0], fin[1] - q[1]], -4), fin, linea);
  }
  // An angle shows its degrees, never the letter.
  const r = g.rotulo?.base ? { texto: g.rotulo.texto ?? g.rotulo.base } : g.rotulo;
  d.rotula(k, r, 12, { color: g.color });
}

/** A line without end, as far as the view goes. */
function recta({ P, M, vista }: Dibujo, g: De<'recta'>): void {
  const [ancho, alto] = [vista.xmax - vista.xmin, vista.ymax - vista.ymin];
  const [x = 0, y = 0] = g.p;
  const [dx = 0, dy = 0] = g.d;
  const lejos =
    Math.hypot(ancho, alto) + Math.hypot((vista.xmin + vista.xmax) / 2 - x, (vista.ymin + vista.ymax) / 2 - y);
  const k = (2 * lejos) / (Math.hypot(dx, dy) || 1);
  const punto = (s: number): P2 => [M.X(x + s * k * dx), M.Y(y + s * k * dy)];
  P.linea([punto(-1), punto(1)], estilo(g));
}

function simbolo(d: Dibujo, g: De<'simbolo'>): void {
  const [x, y] = px(d, g.p);
  const linea = { color: g.color, grosor: 1.8 };
  const vuelta = Array.from({ length: 33 }, (_, i): P2 => {
    const t = (i * Math.PI) / 16;
    return [x + g.rpx * Math.cos(t), y + g.rpx * Math.sin(t)];
  });
  d.P.linea(vuelta, linea);
  if (g.cual === 'sale') {
    d.P.disco([x, y], 2.4, linea);
    return;
  }
  const s = 0.62 * g.rpx;
  for (const signo of [1, -1]) {
    d.P.linea(
      [
        [x - s, y - signo * s],
        [x + s, y + signo * s],
      ],
      linea,
    );
  }
}

function angRecto(d: Dibujo, g: De<'angRecto'>): void {
  const v = px(d, g.vertice);
  const [u, w] = [g.u, g.w].map(([x = 0, y = 0]) => enPantalla(d.M, x, y)) as [P2, P2];
  const pts = [mas(v, u, g.lpx), mas(mas(v, u, g.lpx), w, g.lpx), mas(v, w, g.lpx)];
  d.P.linea(pts, { color: g.color, grosor: g.grosor });
}

function referencia({ P, M }: Dibujo, { p, lpx, color, grosor }: De<'referencia'>): void {
  const [x, y]: P2 = [M.X(p[0] ?? 0), M.Y(p[1] ?? 0)];
  const pts: P2[] = [
    [x, y],
    [x + lpx, y],
  ];
  P.linea(pts, { color, grosor, trazos: [5, 4] });
}

function punto(d: Dibujo, { p, rpx, color, rotulo }: De<'punto'>, k: number): void {
  d.P.disco(px(d, p), rpx, { color });
  d.rotula(k, rotulo, 12, { color });
}

const PIEZAS: { readonly [T in PrimitivaOperacion['t']]: (d: Dibujo, g: De<T>, k: number) => void } = {
  flecha,
  arco,
  recta,
  simbolo,
  angRecto,
  referencia,
  punto,
  segmento: (d, g) => d.P.linea([px(d, g.de), px(d, g.a)], estilo(g)),
  poligono: (d, { pts, color, relleno }) =>
    d.P.rellena(
      pts.map((p) => px(d, p)),
      { color, alfa: relleno },
    ),
  texto: (d, { texto, color }, k) => d.rotula(k, { texto }, 13, { color }),
};

/**
 * Paints what the operations of a region show. Labels go where the frame's plan has put them; they are painted by what
 * this answers, over all that is drawn meanwhile.
 */
export function dibuja(
  ctx: CanvasRenderingContext2D,
  resultados: readonly ResultadoVectores[],
  M: MapaPlano,
  { papel, vista, rotulos }: { papel: string; vista: Vista; rotulos: SitioDeRotulo },
): () => void {
  const luego: (() => void)[] = [];
  const P = pluma(ctx, papel);
  const arcos = new Map<string, number>();
  for (const { id, geometria } of resultados) {
    const d: Dibujo = {
      P,
      M,
      vista,
      arcos,
      puntas: [],
      rotula(k, r, tam, e) {
        const sitio = r && rotulos(id, k);
        const { c, omitido = true, alfa } = sitio || {};
        if (c && !omitido) luego.push(() => pintaRotulo(P, c, r!, tam, { ...e, alfa }));
      },
    };
    d.puntas = geometria.flatMap((g) =>
      g.t === 'flecha' && g.trazo !== 'trazos' && !g.desplazaPx ? [px(d, g.a)] : [],
    );
    for (const [k, g] of geometria.entries()) PIEZAS[g.t](d, g as never, k);
  }
  return () => {
    for (const pinta of luego) pinta();
  };
}
