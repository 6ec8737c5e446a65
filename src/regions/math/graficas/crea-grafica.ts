import type { EspecGrafica } from '../../../core/ajenos';
import { nombreTipo } from '../../../core/documento/nombres';
import type { Caja, Region } from '../../../core/documento/tipos';
import { motivoDe } from '../../../kits/comun';
import { conDedo, focoHondo } from '../../../kits/dom';
import { TORV } from '../../../torv';
import { desde, pasoBaja } from '../../base/filas/sitio';
import { antes } from '../definiciones/sitio';

const W = 480;
const H = 330;
const AIRE = 10;
/** Between a formula and its plot, and between that and what follows. */
const AIRE_DEBAJO = 18;
/** What begins so little above a formula's end stands below it. */
const ROCE = 4;
/** On a canvas this narrow, the screen of a phone, a plot is made to be seen whole. */
const TELEFONO = 600;

function anchoVisible(): number {
  const vista = TORV.Sheet?.instancia?.els.canvas.clientWidth ?? TELEFONO;
  return vista < TELEFONO ? Math.min(W, vista - 4 * AIRE) : W;
}

type Lugar = 'debajo' | 'derecha';

const AVISOS: Record<Lugar, string> = {
  debajo: 'Gráfica creada debajo.',
  derecha: 'Gráfica creada a la derecha.',
};

const seTocan = (a: Caja, b: Caja): boolean =>
  a.x < b.x + b.w + AIRE && b.x < a.x + a.w + AIRE && a.y < b.y + b.h + AIRE && b.y < a.y + a.h + AIRE;

/**
 * Where a plot goes on paper of this width: right below what it draws, or beside it. Where neither is free, below it and
 * what reaches down beside it: `lleno` says that what follows there has to make room.
 */
export function sitioLibre(
  suya: Caja,
  otras: Caja[],
  papel = Number.POSITIVE_INFINITY,
  w = W,
): { x: number; y: number; lugar: Lugar; lleno?: true } {
  const libre = (x: number, y: number): boolean => !otras.some((o) => seTocan({ x, y, w, h: H }, o));
  const izquierda = Math.max(AIRE, Math.min(suya.x, papel - w - AIRE));
  const debajo = Math.round(suya.y + suya.h + AIRE_DEBAJO);
  if (libre(izquierda, debajo)) return { x: izquierda, y: debajo, lugar: 'debajo' };
  const derecha = Math.round(suya.x + suya.w + 40);
  if (derecha + w <= papel && libre(derecha, suya.y)) return { x: derecha, y: suya.y, lugar: 'derecha' };
  const pie = suya.y + suya.h;
  const alLado = otras.filter((o) => o.y < pie - ROCE && o.x < izquierda + w && izquierda < o.x + o.w);
  const fondo = Math.max(pie, ...alLado.map((o) => o.y + o.h));
  return { x: izquierda, y: Math.round(fondo + AIRE_DEBAJO), lugar: 'debajo', lleno: true };
}

/** What makes room for it can do that on the next page too, where printing does not cut it. */
function enUnaPagina(y: number): number {
  const hoja = TORV.Sheet?.instancia;
  const margenes = hoja && hoja.pageMode !== 'libre' ? TORV.Pagina?.margenesPx() : undefined;
  if (!hoja || !margenes) return y;
  const { h } = hoja.pageSize();
  const corte = Math.ceil(y / h) * h;
  return y + H > corte - margenes.abajo ? corte + margenes.arriba : y;
}

/**
 * What a plot stands beside: its formula, or the last line below that one which has found a letter of its rule. Above f(1) = 2
 * and f(3) = 8 nobody knows the m and the n of f(x) := m·x + n.
 */
function juntoA(r: Region): Region {
  const { graph, regions } = r.doc;
  const aqui = graph.nodes.get(r.id);
  if (!aqui) return r;
  const faltan = [...aqui.reads].filter((n) => {
    const { nodo, hallado } = graph._resuelve(n, aqui.order, r.id);
    return !nodo && !hallado;
  });
  const dan = [...graph.nodes.values()].filter(
    ({ order, hallazgo }) =>
      antes(aqui.order, order) && hallazgo?.soluciones && hallazgo.nombres.some((n) => faltan.includes(n)),
  );
  const ultimo = dan.reduce<(typeof dan)[number] | null>((a, b) => (a && antes(b.order, a.order) ? a : b), null);
  return (ultimo && regions.get(ultimo.id)) ?? r;
}

/** Adds the plot of a formula, an answer or a table to the sheet, near it. */
export function creaGrafica(r: Region, { traces, view, titulo, ejes }: EspecGrafica): void {
  const { doc } = r;
  try {
    const junto = juntoA(r);
    const resto = [...doc.regions.values()].filter((o) => o !== junto && !o.calco);
    const otras = resto.map((o) => o.bounds());
    const w = anchoVisible();
    const suya = junto.bounds();
    const { x, y: primero, lugar, lleno } = sitioLibre(suya, otras, TORV.Sheet?.instancia?.pageSize().w, w);
    const y = lleno ? enUnaPagina(primero) : primero;
    const opts = { titulo, leyenda: true, rejilla: true, ...ejes };
    const registro = { type: 'plot', x, y, w, h: H, traces, opts, ...(view && { view }) };
    const grafica = doc.history.batch(`Insertar ${nombreTipo('plot')}`, () => {
      if (lleno) {
        const tapa = otras.filter((o) => o.y >= suya.y + suya.h - ROCE && o.x < x + w && x < o.x + o.w);
        const primera = Math.min(...tapa.map((o) => o.y));
        const cuanto = y + H + AIRE_DEBAJO - primera;
        if (cuanto > 0) doc.history.push(pasoBaja(doc, desde(doc, primera), Math.ceil(cuanto)));
      }
      return doc.add(registro);
    });
    // The keys are for what is chosen now; and the keyboard for fingers would cover it.
    (focoHondo() as HTMLElement | null)?.blur();
    if (!conDedo()) TORV.Sheet?.instancia?.enfoca();
    TORV.Sheet?.instancia?.scrollToRegion(grafica);
    TORV.App?.toast(AVISOS[lugar], { tipo: 'ok', ms: 2400 });
  } catch (error) {
    const motivo = motivoDe(error);
    TORV.App?.toast(`No se pudo crear la gráfica: ${motivo}`, { tipo: 'bad' });
  }
}
