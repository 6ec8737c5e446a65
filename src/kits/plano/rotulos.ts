import { TORV } from '../../torv';
import { esPunto } from './geometria';
import { aligera, crece } from './pinta/camino';
import type { Cuadro } from './pinta/cuadro';
import { cruce } from './pinta/ejes';
import { conAlfa, largoPunta } from './pinta/objetos';
import { rotuladas, ultimaTirada } from './pinta/pasadas';
import type { Obstaculos, P2, PedidoRotulo, Recuadro, TramoObstaculo } from './tipos';

/** What a request becomes on the picture. */
interface Rotulo {
  pedido: PedidoRotulo;
  t: string;
  size: number;
  color: string;
  sub?: boolean;
  italic?: boolean;
  /** The tip that a label far from it is tied to. */
  punta?: P2;
}

const TAM = 11.5;
/** A label farther from its tip is tied to it by a line. */
const ATADO = 24;

function pedidos(c: Cuadro): Rotulo[] {
  const textos = c.objs.flatMap(({ o, e }): Rotulo[] => {
    if (o.tipo !== 'texto' || !o.colocar || !o.txt || !Number.isFinite(o.x + o.y)) return [];
    const size = o.size || TAM;
    const punta: P2 = [c.X(o.x), c.Y(o.y)];
    const de = esPunto(o.de) ? o.de : [0, 0];
    const pedido: PedidoRotulo = {
      clave: `t:${o.id ?? o.txt}`,
      tipo: 'punta',
      punta,
      cola: [c.X(de[0]!), c.Y(de[1]!)],
      w: c.mide(o.txt, size, true, o.sub) + 6,
      h: size + 6,
      prio: 0,
      lejos: true,
    };
    return [{ pedido, t: o.txt, size, color: conAlfa(e.color, e.alpha), sub: o.sub, punta }];
  });
  const nombres = rotuladas(c).flatMap(({ o, color }): Rotulo[] => {
    const pts = ultimaTirada(c, o);
    const t = o.nombre!;
    const w = c.mide(t, TAM, true, o.nombreSub) + 6;
    const pedido: PedidoRotulo = { clave: `c:${o.id ?? t}`, tipo: 'curva', pts, w, h: TAM + 6, prio: 1 };
    return pts.length ? [{ pedido, t, size: TAM, color, sub: o.nombreSub, italic: true }] : [];
  });
  return [...textos, ...nombres];
}

function ejes(c: Cuadro): TramoObstaculo[] {
  if (c.op.ejes === false) return [];
  const { caja } = c;
  const { ex, ey } = cruce(c);
  const horizontal: TramoObstaculo = { a: [caja.x0, ey], b: [caja.x1, ey], r: 1, eje: true };
  const vertical: TramoObstaculo = { a: [ex, caja.y0], b: [ex, caja.y1], r: 1, eje: true };
  return c.op.ejeY === 'borde' ? [horizontal] : [horizontal, vertical];
}

/** Everything drawn that a label must not cover. */
function obstaculos(c: Cuadro): Required<Obstaculos> {
  const cajas: Recuadro[] = [...c.ocupado];
  const tramos = ejes(c);
  for (const { o, e } of c.objs) {
    // Drawn to be framed, not to be seen.
    if (e.alpha === 0) continue;
    if (o.tipo === 'vector' && esPunto(o.de) && esPunto(o.a)) {
      const punta = e.punta === 'ninguna' ? 0 : largoPunta(e.grosor);
      const [a, b]: P2[] = [
        [c.X(o.de[0]), c.Y(o.de[1])],
        [c.X(o.a[0]), c.Y(o.a[1])],
      ];
      const flecha = TORV.VectoresRotulos?.tramosFlecha(a!, b!, e.grosor, punta, 0.45 * punta) ?? [];
      tramos.push(...flecha.map((t) => ({ ...t, de: o.id })));
    } else if (o.tipo === 'linea' && o.seleccionable !== false) {
      const r = Math.max(1.5, e.grosor / 2 + 1);
      for (const { pts } of c.camino(o)) {
        const pocos = aligera(pts);
        for (let i = 1; i < pocos.length; i++) tramos.push({ a: pocos[i - 1]!, b: pocos[i]!, r, de: o.id });
      }
    } else if (o.tipo === 'puntos') {
      const r = e.radio + 1;
      for (const p of o.pts) {
        if (esPunto(p)) cajas.push({ x0: c.X(p[0]) - r, y0: c.Y(p[1]) - r, x1: c.X(p[0]) + r, y1: c.Y(p[1]) + r });
      }
    }
  }
  return { cajas, tramos, limites: crece(c.caja, -2) };
}

/** The thin line from a tip to a label that had to move away from it. */
function ata(c: Cuadro, punta: P2, q: Recuadro, color: string): void {
  const cerca: P2 = [Math.min(Math.max(punta[0], q.x0), q.x1), Math.min(Math.max(punta[1], q.y0), q.y1)];
  if (Math.hypot(cerca[0] - punta[0], cerca[1] - punta[1]) <= ATADO) return;
  c.p.line([punta, cerca], { color, width: 1, alpha: 0.55, dash: [2, 2], cap: 'butt' });
}

/** So many names take longer to place than everything else to paint. */
const MUCHOS = 8;
/** Gives the names of tips and curves free room. They come after the texts that do not move. */
export function colocaRotulos(c: Cuadro): void {
  const planificador = TORV.VectoresRotulos;
  const rotulos = planificador ? pedidos(c) : [];
  if (!planificador || !rotulos.length) return;
  // An export looks for its own places: the screen's labels must not jump afterwards.
  const memoria = c.enPantalla ? c.plano.memoria : structuredClone(c.plano.memoria);
  const plan = planificador.planea(
    rotulos.map(({ pedido }) => pedido),
    // While a picture with many names moves they go along with their curves; they get new room when it rests.
    c.enMarcha && rotulos.length > MUCHOS ? { limites: crece(c.caja, -2) } : obstaculos(c),
    { memoria },
  );
  plan.forEach(({ c: centro, caja }, i) => {
    const { t, size, color, sub, italic, punta } = rotulos[i]!;
    if (!centro || !caja) return;
    if (punta) ata(c, punta, caja, color);
    const letra = { size, color, sub, italic, halo: c.tema.halo } as const;
    c.p.text(centro[0], centro[1], t, { ...letra, bold: true, align: 'center', base: 'middle' });
  });
  if (!c.enPantalla) return;
  c.plano.rotulos = plan.map(({ clave, caja, choca }, i) => ({ clave, caja, choca, txt: rotulos[i]!.t }));
}
