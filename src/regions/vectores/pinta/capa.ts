import { tokenDe } from '../../../kits/color';
import { asientaEnPuntos, pincelDe } from '../../../kits/dom';
import type { P2 } from '../../../kits/plano/tipos';
import { enTema } from '../../../math/vectores/pulido/color';
import { ajeno, type SitioDeRotulo } from '../ajenos';
import type { VectoresRegion } from '../region';
import { type PlanRotulos, plan2D } from '../rotulos/plan';
import type { MapaPlano } from '../tipos';
import { barraDe, pintaEscala } from './escala';
import { geometriaDe, type VectorDibujado } from './geometria';
import { resultadosDe } from './operaciones';
import { cabeza, flecha, rotulo, texto } from './trazos';
import { GROSOR, TRAZOS, valorCorto } from './vector';

/** What of the drawing is marked: chosen, under the pointer, or being drawn. */
export interface Marcas {
  elegido: string | null;
  sobre: string | null;
  rotulo: string | null;
  nuevo: { desde: P2; hasta: P2 } | null;
}

/** Paper and pictures show none. */
export const SIN_MARCAS: Marcas = { elegido: null, sobre: null, rotulo: null, nuevo: null };

export interface Escena {
  M: MapaPlano;
  geo: VectorDibujado[];
  plan: PlanRotulos;
}

const fisicaDe = (r: VectoresRegion) => {
  const { fisica, modo } = r._vigente();
  return fisica && modo === '2d' ? ajeno('VectoresFisicaUI') : undefined;
};

/** Where everything stands in this frame. */
export function escenaDe(r: VectoresRegion, M: MapaPlano): Escena {
  const geo = geometriaDe(r, M);
  const barra = barraDe(M, r.escalaFuerzas());
  const tramos = fisicaDe(r)?.estorbos(r, M);
  const plan = plan2D(r, M, geo, { cajas: barra ? [barra.caja] : [], tramos });
  for (const g of geo) g.rot = plan.porClave.get(`v:${g.id}`)?.c ?? null;
  return { M, geo, plan };
}

const sitios =
  ({ porClave }: PlanRotulos): SitioDeRotulo =>
  (opId, k) => {
    const s = porClave.get(`o:${opId}:${k}`);
    return s ? { c: s.c, omitido: s.omitido, alfa: s.pedido.alfa ?? 1 } : null;
  };

function disco(ctx: CanvasRenderingContext2D, [x, y]: P2, radio: number, color: string, papel: string): void {
  ctx.save();
  ctx.beginPath();
  ctx.arc(x, y, radio, 0, 2 * Math.PI);
  ctx.fillStyle = papel;
  ctx.fill();
  ctx.lineWidth = 1.8;
  ctx.strokeStyle = color;
  ctx.stroke();
  ctx.restore();
}

/** Dashed lines to the axes of the vector's own frame, with the values at their middle. */
function componentes(ctx: CanvasRenderingContext2D, { a, b, v }: VectorDibujado, papel: string): void {
  const codo: P2 = [b[0], a[1]];
  if (Math.abs(b[0] - a[0]) < 2 || Math.abs(b[1] - a[1]) < 2) return;
  const tinta = enTema(v.color, papel);
  ctx.save();
  ctx.globalAlpha = 0.75;
  ctx.strokeStyle = tinta;
  ctx.lineWidth = 1.6;
  ctx.setLineDash([5, 4]);
  ctx.beginPath();
  ctx.moveTo(...a);
  ctx.lineTo(...codo);
  ctx.lineTo(...b);
  ctx.stroke();
  ctx.setLineDash([]);
  ctx.lineWidth = 1.1;
  const [dx, dy] = [Math.sign(a[0] - b[0]) * 7, Math.sign(b[1] - a[1]) * 7];
  ctx.beginPath();
  ctx.moveTo(codo[0] + dx, codo[1]);
  ctx.lineTo(codo[0] + dx, codo[1] + dy);
  ctx.lineTo(codo[0], codo[1] + dy);
  ctx.stroke();
  ctx.restore();
}

function flechaDe(ctx: CanvasRenderingContext2D, g: VectorDibujado, papel: string, marcas: Marcas): void {
  const { id, a, b, v, f } = g;
  const elegido = marcas.elegido === id;
  const asa = marcas.sobre?.startsWith(`${id}:`) ? marcas.sobre.slice(id.length + 1) : '';
  const grosor = v.grosor ?? GROSOR;
  if (v.ver.componentes) componentes(ctx, g, papel);
  if (elegido || asa === 'cuerpo') {
    ctx.save();
    ctx.globalAlpha = elegido ? 0.22 : 0.14;
    ctx.lineCap = 'round';
    ctx.strokeStyle = enTema(v.color, papel);
    ctx.lineWidth = grosor + 9;
    ctx.beginPath();
    ctx.moveTo(...a);
    ctx.lineTo(...b);
    ctx.stroke();
    ctx.restore();
  }
  if (f) flecha(ctx, a, b, v.color, grosor, TRAZOS[v.trazo ?? ''], papel);
  else disco(ctx, a, 3, enTema(v.color, papel), papel);
}

/** What stands over all shafts: heads, handles and names. */
function encimaDe(ctx: CanvasRenderingContext2D, g: VectorDibujado, papel: string, marcas: Marcas): void {
  const { id, a, b, v, r, rot, f } = g;
  const elegido = marcas.elegido === id;
  const asa = marcas.sobre?.startsWith(`${id}:`) ? marcas.sobre.slice(id.length + 1) : '';
  if (f) cabeza(ctx, a, b, v.color, papel);
  if (elegido && v.desde) disco(ctx, a, asa === 'cola' ? 6 : 4.5, enTema(v.color, papel), papel);
  if (asa === 'punta') disco(ctx, b, 6, enTema(v.color, papel), papel);
  if (!rot) return;
  const corto = v.ver.valor ? valorCorto(r) : '';
  if (v.ver.rotulo) rotulo(ctx, v.nombre || '?', rot, v.color, papel, corto && ` = ${corto}`);
  else texto(ctx, corto, rot, v.color, 12, papel);
}

function marcaRotulo(ctx: CanvasRenderingContext2D, { porClave }: PlanRotulos, clave: string, color: string): void {
  const q = porClave.get(clave)?.caja;
  if (!q) return;
  ctx.save();
  ctx.strokeStyle = color;
  ctx.lineWidth = 1;
  ctx.setLineDash([3, 3]);
  ctx.strokeRect(q.x0 - 1.5, q.y0 - 1.5, q.x1 - q.x0 + 3, q.y1 - q.y0 + 3);
  ctx.restore();
}

/** The operations that could not be drawn. */
export type ErroresOps = { id: string; error: string }[];

/** Paints all that lies over the plane. */
export function pintaSobre(
  ctx: CanvasRenderingContext2D,
  r: VectoresRegion,
  { M, geo, plan }: Escena,
  papel: string,
  marcas: Marcas,
): ErroresOps {
  const m = r._vigente();
  const fisica = fisicaDe(r);
  const { x0, x1, y0, y1 } = M.caja;
  ctx.save();
  ctx.beginPath();
  ctx.rect(x0, y0, x1 - x0, y1 - y0);
  ctx.clip();
  fisica?.dibujaFondo(ctx, r, M, papel);
  const aPx = (p: readonly number[]): P2 => [M.X(p[0] ?? 0), M.Y(p[1] ?? 0)];
  const resultados = resultadosDe(r);
  const rotula = ajeno('VectoresResolver')?.dibuja(ctx, resultados, M, {
    papel,
    vista: m.vista,
    rotulos: sitios(plan),
  });
  for (const g of geo) flechaDe(ctx, g, papel, marcas);
  rotula?.();
  for (const g of geo) encimaDe(ctx, g, papel, marcas);
  const acento = enTema('#1f4fb5', papel);
  if (marcas.rotulo) marcaRotulo(ctx, plan, marcas.rotulo, acento);
  if (marcas.nuevo) flecha(ctx, aPx(marcas.nuevo.desde), aPx(marcas.nuevo.hasta), acento, GROSOR, [6, 5], papel);
  fisica?.dibujaEncima(ctx, r, M, papel);
  const barra = barraDe(M, r.escalaFuerzas());
  if (barra) pintaEscala(ctx, barra, papel);
  ctx.restore();
  return resultados.flatMap((x) => (x.ok ? [] : [{ id: x.id, error: x.error }]));
}

/** The paper that arrows are lifted from and lightened for. */
export const papelDe = (r: VectoresRegion, enPapel: boolean): string =>
  enPapel || !r.el ? '#ffffff' : tokenDe(r.el, '--paper') || '#ffffff';

/** Gives the overlay the size and the points of the plane's canvas, and empties it. */
export function preparaCapa(capa: HTMLCanvasElement, plano: HTMLCanvasElement): CanvasRenderingContext2D | null {
  const [W, H] = [plano.clientWidth, plano.clientHeight];
  const ctx = pincelDe(capa);
  if (!ctx || !W || !H) return null;
  const { width, height } = plano;
  Object.assign(capa.style, { width: plano.style.width, height: plano.style.height });
  if (capa.width !== width || capa.height !== height) Object.assign(capa, { width, height });
  asientaEnPuntos(capa);
  ctx.setTransform(capa.width / W, 0, 0, capa.height / H, 0, 0);
  ctx.clearRect(0, 0, W, H);
  return ctx;
}
