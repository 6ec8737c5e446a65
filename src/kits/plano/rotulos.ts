import { TORV } from '../../torv';
import { esPunto } from './geometria';
import { aligera, crece } from './pinta/camino';
import type { Cuadro } from './pinta/cuadro';
import { cruce } from './pinta/ejes';
import { discoBajo, largoPunta, letraDe } from './pinta/objetos';
import { rotuladas, ultimaTirada } from './pinta/pasadas';
import type { Estilo, LineaPlano, Obstaculos, P2, PedidoRotulo, Recuadro, TextoPlano, TramoObstaculo } from './tipos';

/** What a request becomes on the picture. */
interface Rotulo {
  pedido: PedidoRotulo;
  t: string;
  size: number;
  color: string;
  halo: string | null;
  sub?: boolean;
  bold?: boolean;
  italic?: boolean;
  /** The tip that a label far from it is tied to. */
  punta?: P2;
}

const TAM = 11.5;
/** A label farther from its tip is tied to it by a line. */
const ATADO = 24;

/** The text that names the tip of an arrow, or a drawn point. */
function deTexto(c: Cuadro, o: TextoPlano, e: Estilo, clave: string): Rotulo | null {
  if (!o.txt || !Number.isFinite(o.x + o.y)) return null;
  const donde: P2 = [c.X(o.x), c.Y(o.y)];
  const radio = discoBajo(c, o);
  const letra = letraDe(c, o, e);
  if (radio !== null) {
    const { size } = letra;
    const [w, h] = [c.mide(o.txt, size, false, o.sub) + 2, size + 2];
    return { pedido: { clave, tipo: 'punto', p: donde, radio, w, h, prio: 0 }, t: o.txt, ...letra };
  }
  if (!o.colocar) return null;
  const size = o.size || TAM;
  const de = esPunto(o.de) ? o.de : [0, 0];
  const pedido: PedidoRotulo = {
    ...{ clave, tipo: 'punta', punta: donde, cola: [c.X(de[0]!), c.Y(de[1]!)] },
    ...{ w: c.mide(o.txt, size, true, o.sub) + 6, h: size + 6, prio: 0, lejos: true },
  };
  return { pedido, t: o.txt, ...letra, size, halo: c.tema.halo, bold: true, punta: donde };
}

function deCurva(c: Cuadro, o: LineaPlano, color: string): Rotulo | null {
  const pts = ultimaTirada(c, o);
  if (!pts.length) return null;
  const t = o.nombre!;
  const w = c.mide(t, TAM, true, o.nombreSub) + 6;
  const pedido: PedidoRotulo = { clave: `c:${o.id ?? t}`, tipo: 'curva', pts, w, h: TAM + 6, prio: 1 };
  return { pedido, t, size: TAM, color, sub: o.nombreSub, halo: c.tema.halo, bold: true, italic: true };
}

const pedidos = (c: Cuadro): Rotulo[] =>
  [
    ...c.objs.map(({ o, e }, i) => (o.tipo === 'texto' ? deTexto(c, o, e, `t:${o.id ?? `${i} ${o.txt}`}`) : null)),
    ...rotuladas(c).map(({ o, color }) => deCurva(c, o, color)),
  ].filter((r) => r !== null);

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
    } else if (o.tipo === 'area' && e.borde) {
      const pts = o.pts.filter(esPunto).map(([x, y]): P2 => [c.X(x), c.Y(y)]);
      pts.forEach((b, i) => void tramos.push({ a: pts.at(i - 1)!, b, r: e.grosorArea / 2 + 1, de: o.id }));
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

type Planificador = NonNullable<typeof TORV.VectoresRotulos>;
type Sitio = ReturnType<Planificador['planea']>[number];
type Memoria = NonNullable<Parameters<Planificador['planea']>[2]>['memoria'];

/** A label that goes along with what it names, on the side where it is, and no farther than the edge. */
function acompana({ planea }: Planificador, c: Cuadro, pedido: PedidoRotulo, memoria: Memoria): Sitio {
  // what is chosen without looking round is no choice to remember
  const sitio = planea([pedido], {}, { memoria: { ...memoria } })[0]!;
  const { c: centro, caja } = sitio;
  if (!centro || !caja) return sitio;
  const dentro = crece(c.caja, -2);
  const corre = (a: number, b: number, lo: number, hi: number): number => Math.max(lo - a, 0) + Math.min(hi - b, 0);
  const dx = corre(caja.x0, caja.x1, dentro.x0, dentro.x1);
  const dy = corre(caja.y0, caja.y1, dentro.y0, dentro.y1);
  return {
    ...sitio,
    c: [centro[0] + dx, centro[1] + dy],
    caja: { x0: caja.x0 + dx, x1: caja.x1 + dx, y0: caja.y0 + dy, y1: caja.y1 + dy },
  };
}

function planifica(c: Cuadro, planificador: Planificador, todos: readonly PedidoRotulo[]): Sitio[] {
  // An export looks for its own places: the screen's labels must not jump afterwards.
  const memoria: Memoria = c.enPantalla ? c.plano.memoria : structuredClone(c.plano.memoria);
  if (!c.enMarcha) return planificador.planea(todos, obstaculos(c), { memoria });
  // While a picture moves its names stay with their points and tips; they get new room when it rests.
  const sueltos = todos.filter(({ tipo }) => tipo === 'curva');
  const fijos = new Map(todos.map((p) => [p, p.tipo === 'curva' ? null : acompana(planificador, c, p, memoria)]));
  const { cajas, ...otros } = todos.length > MUCHOS || !sueltos.length ? { cajas: [] } : obstaculos(c);
  const puestas = [...fijos.values()].flatMap((sitio) => sitio?.caja ?? []);
  const estorbos = { limites: crece(c.caja, -2), ...otros, cajas: [...cajas, ...puestas] };
  const plan = planificador.planea(sueltos, estorbos, { memoria });
  return todos.map((p) => fijos.get(p) ?? plan[sueltos.indexOf(p)]!);
}

const ancho = ({ x0, x1 }: Recuadro): number => x1 - x0;
const lejos = (a: P2, b: P2): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

/** Two names that lie nearer to each other's tips change places: their lines would cross, and each be read for the other. */
export function descruza(rotulos: readonly Pick<Rotulo, 'punta'>[], plan: Pick<Sitio, 'c' | 'caja'>[]): void {
  for (const [i, a] of rotulos.entries())
    for (const [j, b] of rotulos.entries()) {
      const [p, q] = [plan[i]!, plan[j]!];
      if (j <= i || !a.punta || !b.punta || !p.c || !q.c || !p.caja || !q.caja) continue;
      // a much longer one would not fit where the other is
      if (Math.abs(ancho(p.caja) - ancho(q.caja)) > 2 * TAM) continue;
      const ahora = lejos(a.punta, p.c) + lejos(b.punta, q.c);
      if (lejos(a.punta, q.c) + lejos(b.punta, p.c) > ahora - ATADO) continue;
      plan[i] = { ...p, c: q.c, caja: q.caja };
      plan[j] = { ...q, c: p.c, caja: p.caja };
    }
}

/** Gives the names of points, tips and curves free room. They come after the texts that do not move. */
export function colocaRotulos(c: Cuadro): void {
  const planificador = TORV.VectoresRotulos;
  const rotulos = planificador ? pedidos(c) : [];
  if (!planificador || !rotulos.length) return;
  const todos = rotulos.map(({ pedido }) => pedido);
  const plan = planifica(c, planificador, todos);
  descruza(rotulos, plan);
  plan.forEach(({ c: centro, caja }, i) => {
    const { pedido: _, t, punta, ...letra } = rotulos[i]!;
    if (!centro || !caja) return;
    if (punta) ata(c, punta, caja, letra.color);
    c.p.text(centro[0], centro[1], t, { ...letra, align: 'center', base: 'middle' });
  });
  if (!c.enPantalla) return;
  c.plano.rotulos = plan.map(({ clave, caja, choca }, i) => ({ clave, caja, choca, txt: rotulos[i]!.t }));
}
