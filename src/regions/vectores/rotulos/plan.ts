import type { Obstaculos, P2, PedidoRotulo } from '../../../kits/plano/tipos';
import type { PrimitivaOperacion, ResultadoVectores } from '../../../math/vectores/resultados/tipos';
import { caja, unit } from '../../../math/vectores/rotulos/cajas';
import { type MemoriaRotulos, planea, type SitioRotulo } from '../../../math/vectores/rotulos/planea';
import type { Corrimiento } from '../../../math/vectores/rotulos/sanea';
import { tramosFlecha, tramosLinea } from '../../../math/vectores/rotulos/tramos';
import type { VectorDibujado } from '../pinta/geometria';
import { resultadosDe } from '../pinta/operaciones';
import { GROSOR, valorCorto } from '../pinta/vector';
import type { VectoresRegion } from '../region';
import type { MapaPlano } from '../tipos';
import { letra, medidaOp, medidaVector, mide, rotuloEje } from './mide';

/** A request with how strongly its label is painted. */
type Pedido = PedidoRotulo & { alfa?: number };

export interface PlanRotulos {
  lista: readonly SitioRotulo[];
  porClave: ReadonlyMap<string, SitioRotulo & { pedido: Pedido }>;
}

/** What stands in the way, and what looks for room. */
interface Hoja {
  M: MapaPlano;
  pedidos: Pedido[];
  obst: Required<Obstaculos>;
  /** Arcs at one centre go further and further out. */
  arcos: Map<string, number>;
}

export const ENTRE_ARCOS = 14;
/** Copies of vectors: their names are only repeated where there is room. */
const COPIAS = new Set(['trasladado', 'termino']);
/** Arrows that are named beside them and not at their tip. */
const AL_LADO = new Set([...COPIAS, 'opuesto', 'componente', 'perpendicular']);

/** The axes, with their names where the plane writes them: over the end of one, beside the top of the other. */
function ejes({ M, obst }: Hoja, unidad: string): void {
  const { x0, x1, y0, y1 } = M.caja;
  const [X, Y] = [M.X(0), M.Y(0)];
  const w = mide(rotuloEje('x', unidad), letra(13)) + 4;
  if (Y > y0 && Y < y1) {
    obst.tramos.push({ a: [x0, Y], b: [x1, Y], r: 1.5, eje: true });
    obst.cajas.push(caja([x1 - 3 - w / 2, Y - 16], w, 16));
  }
  if (X > x0 && X < x1) {
    obst.tramos.push({ a: [X, y0], b: [X, y1], r: 1.5, eje: true });
    obst.cajas.push(caja([X + 10 + w / 2, y0 + 11], w, 16));
  }
}

function vector({ pedidos, obst }: Hoja, { id, a, b, f, v, r, fijo }: VectorDibujado): void {
  const clave = `v:${id}`;
  if (f) {
    const tramos = tramosFlecha(a, b, (v.grosor ?? GROSOR) + 2.4, 12, 7);
    obst.tramos.push(...tramos.map((t) => ({ ...t, de: clave })));
  } else obst.cajas.push(caja(a, 8, 8));
  if (fijo) obst.cajas.push(caja(a, 10, 10));
  const { rotulo, valor } = v.ver;
  if (!rotulo && !valor) return;
  const corto = valorCorto(r);
  const cola = valor ? (rotulo ? ` = ${corto}` : corto) : '';
  const talla = medidaVector(rotulo ? v.nombre || '?' : '', cola);
  pedidos.push({ clave, tipo: 'punta', cola: a, punta: b, ...talla, manual: v.etq ?? null, prio: 0 });
}

/** Where a direction of the plane points on the screen. */
export const enPantalla = ({ sx, sy }: MapaPlano, dx: number, dy: number): P2 => unit([sx * dx, -sy * dy], [1, 0]);

/** The points of an arc as it is drawn. */
export function arcoPx(M: MapaPlano, c: P2, desde: number, hasta: number, radio: number): P2[] {
  const n = Math.max(6, Math.ceil(Math.abs(hasta - desde) / 4));
  return Array.from({ length: n + 1 }, (_, i) => {
    const t = ((desde + ((hasta - desde) * i) / n) * Math.PI) / 180;
    const [ux, uy] = enPantalla(M, Math.cos(t), Math.sin(t));
    return [c[0] + radio * ux, c[1] + radio * uy];
  });
}

/** The direction from the centre to the middle of an arc, as long as it is drawn. */
function bisectriz(c: P2, arco: readonly P2[]): P2 {
  const largos = arco.slice(1).map((p, i) => Math.hypot(p[0] - arco[i]![0], p[1] - arco[i]![1]));
  let queda = largos.reduce((s, l) => s + l, 0) / 2;
  const i = Math.max(
    0,
    largos.findIndex((l) => (queda -= l) <= 0),
  );
  const [a, b] = [arco[i]!, arco[i + 1] ?? arco[i]!];
  return unit([(a[0] + b[0]) / 2 - c[0], (a[1] + b[1]) / 2 - c[1]], [1, 0]);
}

/** An arrow beside its place, so that it does not lie on another one. */
export function desplazada(
  [a, b]: readonly [P2, P2],
  cuanto: Extract<PrimitivaOperacion, { t: 'flecha' }>['desplazaPx'],
): [P2, P2] {
  if (!cuanto) return [a, b];
  const [ux, uy] = unit([b[0] - a[0], b[1] - a[1]], [1, 0]);
  const [dx, dy] = cuanto === 'perpendicular' ? [-7 * uy, 7 * ux] : cuanto;
  return [
    [a[0] + dx, a[1] + dy],
    [b[0] + dx, b[1] + dy],
  ];
}

function flecha(
  h: Hoja,
  clave: string,
  g: Extract<PrimitivaOperacion, { t: 'flecha' }>,
  manual: Corrimiento | null,
): void {
  const enPx = (p: readonly number[]): P2 => [h.M.X(p[0] ?? 0), h.M.Y(p[1] ?? 0)];
  const [a, b] = desplazada([enPx(g.de), enPx(g.a)], g.desplazaPx);
  h.obst.tramos.push(...tramosFlecha(a, b, (g.grosor ?? 2.4) + 2, 12, 7).map((t) => ({ ...t, de: clave })));
  if (!g.rotulo) return;
  const comun = { clave, manual, ...medidaOp(g.rotulo) };
  const papel = g.papel ?? '';
  if (!AL_LADO.has(papel)) h.pedidos.push({ ...comun, tipo: 'punta', cola: a, punta: b, prio: 1 });
  else if (COPIAS.has(papel)) h.pedidos.push({ ...comun, tipo: 'lado', a, b, prio: 5, opcional: true, alfa: 0.55 });
  else h.pedidos.push({ ...comun, tipo: 'lado', a, b, prio: 2 });
}

function arco(h: Hoja, clave: string, g: Extract<PrimitivaOperacion, { t: 'arco' }>, manual: Corrimiento | null): void {
  const c: P2 = [h.M.X(g.centro[0] ?? 0), h.M.Y(g.centro[1] ?? 0)];
  const donde = `${Math.round(c[0])} ${Math.round(c[1])}`;
  const otros = h.arcos.get(donde) ?? 0;
  h.arcos.set(donde, otros + 1);
  const radio = g.rpx + ENTRE_ARCOS * otros;
  const pts = arcoPx(h.M, c, g.desde, g.hasta, radio);
  h.obst.tramos.push(...tramosLinea(pts, 1.6));
  if (!g.rotulo) return;
  const talla = medidaOp(g.rotulo.base ? { texto: g.rotulo.texto ?? g.rotulo.base } : g.rotulo, 12);
  h.pedidos.push({
    clave,
    tipo: 'angulo',
    centro: c,
    u: bisectriz(c, pts),
    radio,
    arco: pts,
    ...talla,
    manual,
    prio: 3,
  });
}

function primitiva(h: Hoja, clave: string, g: PrimitivaOperacion, manual: Corrimiento | null): void {
  const { M, obst, pedidos } = h;
  const px = (p: readonly number[]): P2 => [M.X(p[0] ?? 0), M.Y(p[1] ?? 0)];
  if (g.t === 'flecha') flecha(h, clave, g, manual);
  else if (g.t === 'arco') arco(h, clave, g, manual);
  else if (g.t === 'segmento') obst.tramos.push({ a: px(g.de), b: px(g.a), r: 1.5 });
  else if (g.t === 'referencia') {
    const [x, y] = px(g.p);
    obst.tramos.push({ a: [x, y], b: [x + g.lpx, y], r: 1.5 });
  } else if (g.t === 'punto') {
    const lado = 2 * (g.rpx || 4);
    obst.cajas.push(caja(px(g.p), lado, lado));
    if (g.rotulo) pedidos.push({ clave, tipo: 'punto', p: px(g.p), ...medidaOp(g.rotulo, 12), manual, prio: 4 });
  } else if (g.t === 'texto') {
    const talla = medidaOp({ texto: g.texto });
    pedidos.push({ clave, tipo: 'punto', p: px(g.p), enSitio: true, ...talla, manual, prio: 4 });
  } else if (g.t === 'simbolo') obst.cajas.push(caja(px(g.p), 2 * g.rpx, 2 * g.rpx));
  else if (g.t === 'angRecto') obst.cajas.push(caja(px(g.vertice), 6, 6));
}

function operaciones(h: Hoja, r: VectoresRegion, resultados: readonly ResultadoVectores[]): void {
  const porId = new Map(r._vigente().operaciones.map((o) => [o.id, o]));
  for (const { ok, id, geometria } of resultados) {
    if (!ok) continue;
    for (const [k, g] of geometria.entries()) primitiva(h, `o:${id}:${k}`, g, porId.get(id)?.rotulos?.[k] ?? null);
  }
}

const memorias = new WeakMap<VectoresRegion, MemoriaRotulos>();

/** Other vectors stand there now: their labels look for the best place, and not for the one before. */
export const olvidaSitios = (r: VectoresRegion): boolean => memorias.delete(r);

/** Finds room for every label of the plane; what is given stands there already. */
export function plan2D(
  r: VectoresRegion,
  M: MapaPlano,
  geo: readonly VectorDibujado[],
  { cajas = [], tramos = [] }: Pick<Obstaculos, 'cajas' | 'tramos'> = {},
): PlanRotulos {
  const { x0, x1, y0, y1 } = M.caja;
  const limites = { x0: x0 + 2, x1: x1 - 2, y0: y0 + 2, y1: y1 - 2 };
  const h: Hoja = { M, pedidos: [], obst: { limites, cajas: [...cajas], tramos: [...tramos] }, arcos: new Map() };
  const { ejes: conEjes, unidadEje } = r._vigente().vista;
  if (conEjes) ejes(h, unidadEje);
  for (const g of geo) vector(h, g);
  operaciones(h, r, resultadosDe(r));
  // the drawing has another size on paper, and nobody saw its labels there before
  const memoria = (!r.enPapel && memorias.get(r)) || {};
  if (!r.enPapel) memorias.set(r, memoria);
  const lista = planea(h.pedidos, h.obst, { memoria });
  return { lista, porClave: new Map(lista.map((s, i) => [s.clave, { ...s, pedido: h.pedidos[i]! }])) };
}
