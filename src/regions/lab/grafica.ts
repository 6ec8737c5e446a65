import type { ConfPlano } from '../../kits/plano/tipos';
import { conCursor } from './anim';
import { conGestos } from './plano/crea';
import { pon } from './plano/opciones';
import type { LabRegion } from './region';
import type { GraficaLab, OpcionesPlano, Plano, Ventana } from './tipos';

const opcionesDe = (g: GraficaLab): OpcionesPlano => ({
  ejes: true,
  rejilla: true,
  menor: true,
  leyenda: Boolean(g.leyenda),
  iguales: false,
  xlab: g.xlab ?? 'x',
  ylab: g.ylab ?? 'y',
  ...g.opciones,
});

function estrena(lab: LabRegion, host: HTMLElement, g: GraficaLab): Plano | null {
  const conf: ConfPlano = {
    ...conGestos(lab),
    view: g.vista,
    dyArriba: true,
    pista: false,
    trasToque: () => lab.selected,
    nombre: 'Gráfica inferior',
    // in so low a host its panel would cover half of the graph
    plegado: true,
  };
  const plano = globalThis.VOZEV?.(host, conf) ?? null;
  if (!plano) host.textContent = 'La gráfica no está disponible.';
  return plano;
}

/** The `clave` that each plane's window came with. */
const claves = new WeakMap<Plano, string>();

/** A window of its own: each result's, or where the graph has a key that of the last new one, with the user's zoom. */
function ponVista(plano: Plano, { vista, clave, opciones }: GraficaLab): void {
  if (clave === undefined) plano.setView(vista, true);
  else if (clave !== claves.get(plano)) {
    claves.set(plano, clave);
    plano.muestra(vista, { entera: true, casa: true, iguales: opciones?.iguales ?? false });
  }
}

/** Shows a result's second graph below the plane, or hides it when there is none. */
export function pintaGrafica(lab: LabRegion, g: GraficaLab | undefined): void {
  const { ui } = lab;
  if (!ui?.stage2 || !ui.host2 || lab._muerto) return;
  ui.stage2.hidden = !g;
  if (!g) return;
  lab._graficaLibre = g.alineada === false;
  lab.planoGrafica ??= estrena(lab, ui.host2, g);
  const plano = lab.planoGrafica;
  if (!plano) return;
  // its rulers follow those of the main plane
  const { reglas } = plano.getOpts();
  pon(plano, lab._graficaLibre ? opcionesDe(g) : { reglas, ...opcionesDe(g) });
  if (lab._graficaLibre) ponVista(plano, g);
  else plano.setView({ y0: g.vista.y0, y1: g.vista.y1 }, true);
  const { anim } = lab._res ?? {};
  plano.setObjects(conCursor(g, anim ? lab.instanteDe(anim) : 0));
  alinea(lab);
}

const MISMO = 1e-12;

const mismoTramo = (a: Ventana, b: Ventana): boolean => {
  const holgura = MISMO * (b.x1 - b.x0 || 1);
  return Math.abs(a.x0 - b.x0) <= holgura && Math.abs(a.x1 - b.x1) <= holgura;
};

/** Gives the second graph the x range of the main plane, pixel column by pixel column. */
export function alinea(lab: LabRegion, v = lab.plano?.getView(), reglas = lab.plano?.getOpts().reglas): void {
  const { planoGrafica: plano } = lab;
  if (!plano || lab._graficaLibre || !v) return;
  // both need the same margins for their columns to match
  const otras = reglas !== undefined && Boolean(reglas) !== Boolean(plano.getOpts().reglas);
  if (otras) plano.setOpts({ reglas });
  if (otras || !mismoTramo(plano.getView(), v)) plano.setView({ x0: v.x0, x1: v.x1 }, true);
}
