/*
 * Runs one regression model from the table MOD: checks common to all models, then the model's own
 * valida, then ajusta, whose result leaves with the model, its id and the real flag attached. The
 * first obstacle met is returned as an object with its error.
 */
import { motivoDe } from '../../../kits/comun';
import { MOD } from './modelos';
import { type Ajuste, type Fallo, fallo, type Lista, type Opciones } from './tipos';

/** Whether the x do not differ by more than rounding. */
const unaSola = (x: Lista): boolean =>
  x.every((v) => Math.abs(v - x[0]!) <= 1e-12 * Math.max(Math.abs(v), Math.abs(x[0]!)));

/** Fits a model to the data, or says in Spanish why it cannot. Never throws. */
export function ajustar(id: string, x: Lista, y: Lista, opciones: Opciones = {}): Ajuste | Fallo {
  // An inherited name such as toString does not pass for a model.
  const modelo = Object.hasOwn(MOD, id) ? MOD[id]! : null;
  if (!modelo) return { error: `Modelo desconocido: ${id}.` };
  const { nombre, minPuntos = 3 } = modelo;
  const n = x.length;
  if (n !== y.length) return { error: 'Hay distinto número de x que de y.' };
  if (n < minPuntos) return { error: `El modelo ${nombre} necesita al menos ${minPuntos} puntos; hay ${n}.` };
  if (unaSola(x)) {
    return { error: 'Todas las x valen lo mismo: con una sola abscisa no hay ninguna recta ni curva que ajustar.' };
  }
  const o = { grado: 2, real: false, ...opciones };
  const error = modelo.valida(x, y, o);
  if (error) return { error };
  try {
    const r = modelo.ajusta(x, y, o);
    if (fallo(r)) return r;
    // A NaN or infinite coefficient counts as a failed fit even when ajusta reported no error.
    if (!r.coef.every(Number.isFinite)) return { error: `El ajuste ${nombre} no converge con estos datos.` };
    return Object.assign(r, { modelo, id, real: !!o.real });
  } catch (e) {
    return { error: `No se pudo ajustar el modelo ${nombre}: ${motivoDe(e)}` };
  }
}
