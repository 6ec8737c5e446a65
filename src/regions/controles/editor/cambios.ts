/*
 * Changes controls of a panel in place: their class, angle unit or names. The object stays the
 * same because the rows and cards on screen hold on to it. `cambiaClase` builds a fresh set of
 * properties from the new class and from what the old control can pass on, and `reajusta` cleans
 * it and puts it in. Changes of angle and name write to the object directly.
 */
import { esDoble } from '../../../math/controles/clases';
import { nombreLibre } from '../../../math/controles/libre';
import { redondea } from '../../../math/controles/numeros';
import { CLAVES, nombresDe, saneaItem } from '../../../math/controles/registro';
import type { ClaseControl, ItemControl } from '../../../math/controles/tipos';
import { nacimiento, nombresPropuestos } from '../../../math/controles/valores';
import type { ItemVivo } from '../mandos/tipos';
import type { ControlesRegion } from '../region';

/** Holds a control to the rules of its class, in the same object: rows and cards keep theirs. */
export function reajusta(it: ItemVivo, nuevo: Partial<ItemControl> = it): void {
  // Cleaned before anything is deleted, since by default `nuevo` is `it` itself and would be
  // emptied.
  const limpio = saneaItem(nuevo);
  for (const clave of CLAVES) delete it[clave];
  Object.assign(it, limpio);
}

/**
 * Within a family the values and limits pass from one class to the other; between families they do
 * not.
 */
const FAMILIAS: readonly (readonly ClaseControl[])[] = [
  ['lista', 'opciones'],
  ['deslizador', 'numero'],
];
/**
 * A change to one of these classes does not bring the old unit along.
 */
const CON_UNIDAD_PROPIA: readonly ClaseControl[] = ['perilla', 'onda', 'texto', 'casilla', 'interruptor'];
const DE_FAMILIA = ['opciones', 'min', 'max', 'paso', 'valor', 'inicial'] as const;

function deFamilia(it: ItemControl, clase: ClaseControl): Partial<ItemControl> {
  // From `deslizador` to `numero` the limits, step and value go over; from `deslizador` to `lista`
  // none do.
  if (!FAMILIAS.some((f) => f.includes(it.clase) && f.includes(clase))) return {};
  const claves = DE_FAMILIA.filter((k) => it[k] !== undefined);
  return { ...Object.fromEntries(claves.map((k) => [k, it[k]])), unidad: it.unidad };
}

/** A free name for a control of the panel. */
export const libreEn = (r: ControlesRegion, sin: readonly string[] = []): string => {
  const usados = r.usados();
  for (const n of sin) usados.delete(n);
  return nombreLibre(usados);
};

function nombresPara(r: ControlesRegion, it: ItemControl, clase: ClaseControl): Partial<ItemControl> {
  const suyos = nombresDe(it);
  if (clase === 'boton') return {};
  if (!esDoble(clase)) return { name: it.name || libreEn(r) };
  if (esDoble(it.clase) && it.name2) return { name: it.name, name2: it.name2 };
  const usados = r.usados();
  // The control's own names count as free, so they can be proposed to it again.
  for (const n of suyos) usados.delete(n);
  const [primero = '', segundo = ''] = nombresPropuestos(clase, usados, () => nombreLibre(usados));
  const name = it.name || primero;
  // With proposals a and b, a control already called b keeps it, and its second name becomes a_2
  // instead of a repeated b.
  return { name, name2: segundo === name ? `${primero}_2` : segundo };
}

/** Another class for a control: what both have goes over. */
export function cambiaClase(r: ControlesRegion, it: ItemVivo, clase: ClaseControl): void {
  const { etiqueta, unidad } = it;
  // Later entries win: the defaults of the new class come first and what is kept from the old
  // control covers them.
  const nuevo: Partial<ItemControl> = {
    ...nacimiento(clase),
    clase,
    etiqueta: clase === 'boton' ? etiqueta || 'Reiniciar' : etiqueta,
    ...(unidad && !CON_UNIDAD_PROPIA.includes(clase) && { unidad }),
    ...deFamilia(it, clase),
    ...nombresPara(r, it, clase),
    ...(clase === 'boton' && { accion: 'reiniciar' }),
  };
  // The pending frame is cancelled while its number is still known; after the deletion it could
  // not be.
  if (it._juega) cancelAnimationFrame(it._juega.raf);
  delete it._juega;
  delete it._seguir;
  delete it._nombreMalo;
  delete it._nombreMalo2;
  reajusta(it, nuevo);
}

/** 90° become π/2 rad, not 90. */
export function cambiaAngulo(it: ItemVivo, unidad: 'deg' | 'rad'): void {
  const rad = unidad === 'rad';
  // With `rad`, 90 becomes about 1.5708; the other way, the factor is the inverse. Step and marks
  // are set anew, not converted.
  const pasa = (v: unknown): number => redondea(Number(v) * (rad ? Math.PI / 180 : 180 / Math.PI));
  Object.assign(it, {
    min: pasa(it.min),
    max: pasa(it.max),
    valor: pasa(it.valor),
    inicial: pasa(it.inicial),
    paso: rad ? 0.01 : 1,
    marcas: rad ? 8 : 12,
    unidad,
  });
}

/** Another name for a control; buttons that act on it follow. */
export function renombra(r: ControlesRegion, it: ItemVivo, clave: 'name' | 'name2', nombre: string): void {
  const viejo = it[clave];
  it[clave] = nombre;
  // Without an old or a new name there is nothing to follow, and buttons keep their target.
  if (!viejo || !nombre) return;
  for (const b of r.items) if (b.clase === 'boton' && b.destino === viejo) b.destino = nombre;
}
