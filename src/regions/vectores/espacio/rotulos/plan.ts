import type { InfoCuadro } from '../../../../kits/escena3d/tipos';
import type { Obstaculos, P2, PedidoRotulo, Recuadro } from '../../../../kits/plano/tipos';
import type { Camara } from '../../../../kits/proyeccion3d/tipos';
import type { Modelo } from '../../../../math/vectores/base/modelo';
import { unit } from '../../../../math/vectores/rotulos/cajas';
import { type MemoriaRotulos, planea } from '../../../../math/vectores/rotulos/planea';
import { tramosFlecha, tramosLinea } from '../../../../math/vectores/rotulos/tramos';
import { corrimiento } from '../../rotulos/corrimientos';
import type { PlanRotulos } from '../../rotulos/plan';
import type { Construido, P3, PedidoTexto } from '../tipos';
import { letreroOp, letreroVector, TAM, tallaLetrero, tallaNota, tamDe } from './textos';

type Pedido = PedidoRotulo & { alfa?: number };
/** Where a place of the world is on the canvas; null behind the eye. */
export type EnPx = (p: P3) => P2 | null;

export const enPixeles =
  (cam: Camara): EnPx =>
  (p) => {
    const { x, y, detras } = cam.proyecta(p);
    return detras || !Number.isFinite(x + y) ? null : [x, y];
  };

/** Copies of vectors: their names are only repeated where there is room. */
const COPIAS = new Set(['trasladado', 'termino']);
/** Arrows that are named beside them. */
const AL_LADO = new Set(['opuesto', 'componente', 'perpendicular']);
/** The cone of a normal arrow, and half its width. */
const CONO = [18, 6] as const;
/** Every so many points of an arc are enough to keep labels off it. */
const SALTO = 4;

const poda = (pts: readonly P2[]): P2[] =>
  pts.length > 3 * SALTO ? pts.filter((_, i) => i % SALTO === 0 || i === pts.length - 1) : [...pts];

/** Arrows, and the lines of operations and angles. Boxes and guides are thin and many: labels may lie on them. */
function obstaculos({ objs }: Construido, { W, H, cajasEjes }: InfoCuadro, px: EnPx): Obstaculos {
  const tramos: NonNullable<Obstaculos['tramos']> = [];
  for (const o of objs) {
    if (o.visible === false) continue;
    if (o.tipo === 'vector') {
      const [a, b] = [px(o.de ?? [0, 0, 0]), px(o.a)];
      if (a && b) tramos.push(...tramosFlecha(a, b, (o.grosor ?? 2.6) + 2, ...CONO).map((t) => ({ ...t, de: o.id! })));
    } else if (o.tipo === 'linea' && /^[oa]:/.test(o.id!)) {
      const pts = o.pts.map((p) => p && px(p));
      if (pts.every((p) => p !== null)) tramos.push(...tramosLinea(poda(pts as P2[])));
    }
  }
  return { limites: { x0: 2, y0: 2, x1: W - 2, y1: H - 2 }, cajas: [...cajasEjes], tramos };
}

/** An arc that is seen edge-on has no bisector on the screen. */
function deCanto(c: P2, medio: P2, arco: readonly (P2 | null)[]): boolean {
  const [a, b] = [arco[0], arco.at(-1)];
  if (!a || !b || Math.hypot(medio[0] - c[0], medio[1] - c[1]) < 3) return true;
  const [la, lb] = [a, b].map((p) => Math.hypot(p[0] - c[0], p[1] - c[1])) as [number, number];
  if (Math.min(la, lb) < 0.35 * Math.max(la, lb)) return true;
  const coseno = ((a[0] - c[0]) * (b[0] - c[0]) + (a[1] - c[1]) * (b[1] - c[1])) / (la * lb);
  return coseno > Math.cos(Math.PI / 15);
}

function pedidoAngulo(t: Extract<PedidoTexto, { tipo: 'angulo' }>, px: EnPx): Pedido | null {
  const [c, medio] = [px(t.centro), px(t.medio)];
  if (!c || !medio) return null;
  const comun = { clave: t.clave, ...tallaNota(t.texto, TAM.nota) };
  const radio = Math.hypot(medio[0] - c[0], medio[1] - c[1]);
  if (deCanto(c, medio, [px(t.arco[0]!), px(t.arco.at(-1)!)])) {
    return { ...comun, tipo: 'punto', p: radio < 3 ? c : medio, deCanto: true, prio: 3 };
  }
  return { ...comun, tipo: 'angulo', centro: c, u: unit([medio[0] - c[0], medio[1] - c[1]]), radio, prio: -1 };
}

/** What a text asks of the planner; null when it needs no place or has none. */
function pedidoDe(t: PedidoTexto, px: EnPx): Pedido | null {
  if (t.tipo === 'vector') {
    const { nombre, cola } = letreroVector(t.g);
    const [a, b] = [px(t.g.cola), px(t.g.punta)];
    if (!a || !b || !(nombre || cola)) return null;
    const talla = tallaLetrero(letreroVector(t.g));
    return { clave: `v:${t.g.id}`, tipo: 'punta', cola: a, punta: b, ...talla, prio: 0 };
  }
  if (t.tipo === 'punta' || t.tipo === 'sombra') return null;
  if (t.tipo === 'angulo') return pedidoAngulo(t, px);
  const { clave } = t;
  if (t.tipo === 'texto' || t.tipo === 'giro') {
    const p = px(t.p);
    if (!p) return null;
    if (t.tipo === 'giro')
      return { clave, tipo: 'punto', p: [p[0] - 1, p[1] - 14], w: 128, h: 24, prio: 4, enSitio: true };
    return { clave, tipo: 'punto', p, ...tallaNota(t.texto, tamDe(t)), prio: 4, enSitio: true };
  }
  const [a, b] = [px(t.de), px(t.a)];
  if (!a || !b) return null;
  if (t.tipo === 'lado') return { clave, tipo: 'lado', a, b, ...tallaNota(t.texto, TAM.nota), prio: 3 };
  const enPunta = { clave, tipo: 'punta', cola: a, punta: b, prio: 1 } as const;
  if (t.tipo === 'producto') {
    return { ...enPunta, w: Math.max(76, tallaNota(t.extra, TAM.escala).w), h: t.extra ? 42 : 26 };
  }
  const talla = tallaLetrero(letreroOp(t.rotulo));
  const papel = t.papel ?? '';
  if (COPIAS.has(papel)) return { clave, tipo: 'lado', a, b, ...talla, prio: 5, opcional: true, alfa: 0.5 };
  return AL_LADO.has(papel) ? { clave, tipo: 'lado', a, b, ...talla, prio: 2 } : { ...enPunta, ...talla };
}

/** Finds room for every label of a frame. `memoria` keeps them where they were while the scene turns. */
export function planEspacio(
  dibujo: Construido,
  m: Modelo,
  px: EnPx,
  info: InfoCuadro,
  memoria: MemoriaRotulos,
  tapado: Recuadro | null,
): PlanRotulos {
  const pedidos = dibujo.textos.flatMap((t): Pedido[] => {
    const p = pedidoDe(t, px);
    return p ? [{ ...p, manual: corrimiento(m, p.clave) }] : [];
  });
  const obst = obstaculos(dibujo, info, px);
  if (tapado) obst.cajas!.push(tapado);
  const lista = planea(pedidos, obst, { memoria });
  return { lista, porClave: new Map(lista.map((s, i) => [s.clave, { ...s, pedido: pedidos[i]! }])) };
}
