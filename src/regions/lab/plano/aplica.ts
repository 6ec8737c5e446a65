import { mismosDatos } from '../../../kits/comun';
import type { EstilosUsuario, Plano } from '../../../kits/plano/tipos';
import type { LabRegion } from '../region';
import type { ResultadoLab } from '../tipos';
import { pedidas, pon, todas } from './opciones';

/** Shows saved state on a plane without taking what it tells of it for news. A plane half built must not break its tab. */
function enSilencio(lab: LabRegion, fn: () => void): void {
  const antes = lab.dibujo.aplicando;
  lab.dibujo.aplicando = true;
  try {
    fn();
  } catch (error) {
    console.warn('No se pudo devolver el dibujo guardado', lab.type, error);
  } finally {
    lab.dibujo.aplicando = antes;
  }
}

/** The styles that the user chose, of the objects that are still drawn. They are set whole, so that undoing the first one shows. */
export function aplicaEstilos(lab: LabRegion, plano: Plano | null = lab.plano): void {
  if (!plano) return;
  enSilencio(lab, () => {
    const ids = new Set(plano.getObjects().map((o) => o.id));
    const guardados = Object.entries(lab.dibujo.de(lab.pestana).estilos ?? {});
    const quiere: EstilosUsuario = Object.fromEntries(guardados.filter(([id]) => ids.size === 0 || ids.has(id)));
    if (!mismosDatos(quiere, plano.getStyles())) plano.setStyles(quiere);
  });
}

/** The tab's saved options, tool and window on a plane. */
export function aplicaDibujo(lab: LabRegion, plano: Plano): void {
  const { opciones, modo = 'pan', vista, tocada } = lab.dibujo.de(lab.pestana);
  enSilencio(lab, () => {
    if (opciones) pon(plano, opciones);
    if (modo !== plano.getMode()) plano.setMode(modo);
    // chosen on a taller plane it is shown whole all the same
    if (vista) plano.muestra(vista, { entera: true, quien: tocada ? 'mano' : 'medida' });
  });
}

/** All of a plane's options anew: after an undo, after the enlarged window. */
export const reponOpciones = (lab: LabRegion, plano: Plano): void =>
  enSilencio(lab, () => pon(plano, todas(lab.pestanaActual(), lab.dibujo.de(lab.pestana), lab._res)));

const pedidasAntes = new WeakMap<Plano, string[]>();

/**
 * What a result asks of its plane, in the place of what the one before asked. The user's other choices stay. An error asks
 * nothing: while a field is half typed, no axes flash where a diagram was.
 */
export function opcionesDelResultado(lab: LabRegion, plano: Plano, res: ResultadoLab): void {
  if (res.error) return;
  const ahora = Object.keys(pedidas(res));
  const tocan = new Set([...(pedidasAntes.get(plano) ?? []), ...ahora]);
  pedidasAntes.set(plano, ahora);
  if (tocan.size === 0) return;
  const quiere = Object.entries(todas(lab.pestanaActual(), lab.dibujo.de(lab.pestana), res));
  enSilencio(lab, () => pon(plano, Object.fromEntries(quiere.filter(([k]) => tocan.has(k)))));
}
