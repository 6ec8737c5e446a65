import type { EspecGrafica } from '../../core/ajenos';
import type { Caja, Region } from '../../core/documento/tipos';
import { motivoDe } from '../../kits/comun';
import { conDedo, focoHondo } from '../../kits/dom';
import { TORV } from '../../torv';

const W = 480;
const H = 330;
const AIRE = 10;
/** On a canvas this narrow, the screen of a phone, a plot is made to be seen whole. */
const TELEFONO = 600;

function anchoVisible(): number {
  const vista = TORV.Sheet?.instancia?.els.canvas.clientWidth ?? TELEFONO;
  return vista < TELEFONO ? Math.min(W, vista - 4 * AIRE) : W;
}

type Lugar = 'debajo' | 'derecha' | 'abajo';

const AVISOS: Record<Lugar, string> = {
  debajo: 'Gráfica creada debajo.',
  derecha: 'Gráfica creada a la derecha.',
  abajo: 'Gráfica creada más abajo, en un hueco libre.',
};

const seTocan = (a: Caja, b: Caja): boolean =>
  a.x < b.x + b.w + AIRE && b.x < a.x + a.w + AIRE && a.y < b.y + b.h + AIRE && b.y < a.y + a.h + AIRE;

/** Where a plot fits on paper of this width: right below what it draws, beside it, or below everything. */
export function sitioLibre(
  suya: Caja,
  otras: Caja[],
  papel = Number.POSITIVE_INFINITY,
  w = W,
): { x: number; y: number; lugar: Lugar } {
  const libre = (x: number, y: number): boolean => !otras.some((o) => seTocan({ x, y, w, h: H }, o));
  const izquierda = Math.max(AIRE, Math.min(suya.x, papel - w - AIRE));
  const debajo = Math.round(suya.y + suya.h + 18);
  if (libre(izquierda, debajo)) return { x: izquierda, y: debajo, lugar: 'debajo' };
  const derecha = Math.round(suya.x + suya.w + 40);
  if (derecha + w <= papel && libre(derecha, suya.y)) return { x: derecha, y: suya.y, lugar: 'derecha' };
  const fondo = Math.max(...[suya, ...otras].map((c) => c.y + c.h));
  return { x: izquierda, y: Math.round(fondo + 24), lugar: 'abajo' };
}

/** Below everything there is room for it on the next page too, where printing does not cut it. */
function enUnaPagina(y: number): number {
  const hoja = TORV.Sheet?.instancia;
  const margenes = hoja && hoja.pageMode !== 'libre' ? TORV.Pagina?.margenesPx() : undefined;
  if (!hoja || !margenes) return y;
  const { h } = hoja.pageSize();
  const corte = Math.ceil(y / h) * h;
  return y + H > corte - margenes.abajo ? corte + margenes.arriba : y;
}

/** Adds the plot of a formula, an answer or a table to the sheet, near it. */
export function creaGrafica(r: Region, { traces, view, titulo, ejes }: EspecGrafica): void {
  const { doc } = r;
  try {
    const otras = [...doc.regions.values()].filter((o) => o !== r).map((o) => o.bounds());
    const w = anchoVisible();
    const { x, y: primero, lugar } = sitioLibre(r.bounds(), otras, TORV.Sheet?.instancia?.pageSize().w, w);
    const y = lugar === 'abajo' ? enUnaPagina(primero) : primero;
    const opts = { titulo, leyenda: true, rejilla: true, ...ejes };
    const registro = { type: 'plot', x, y, w, h: H, traces, opts, ...(view && { view }) };
    const grafica = doc.add(registro);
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
