/*
 * Describes the buttons of the view panel as data: an icon, a title, what a click does and, where
 * there is a state, whether it is on. Nothing is stored here; states are worked out from the plane
 * passed in, so they are right only when asked again after a change. The panel builds its nodes in
 * the order of the list and matches them to it by index.
 */
import { acercaUnPaso, encuadra, extraIguales, ponIguales, ponModo, restablece, tocaOpciones } from '../acciones';
import type { ModoPlano } from '../tipos';
import type { Vivo } from '../vivo';

export interface Boton {
  accion: string;
  icono: string;
  /**
   * A function because the text may follow the plane, as the grid button's does.
   */
  titulo(p: Vivo): string;
  haz(p: Vivo, ev: MouseEvent): void;
  /** Missing on a button that shows no state. */
  activo?(p: Vivo): boolean;
}

/**
 * A missing option counts as on; only an explicit false hides the grid.
 */
const conRejilla = (p: Vivo): boolean => p.op.rejilla !== false;
const conMenor = (p: Vivo): boolean => conRejilla(p) && p.op.menor !== false;

const modo = (accion: ModoPlano, icono: string, titulo: string): Boton => ({
  accion,
  icono,
  titulo: () => titulo,
  // Pressing the mode that is on leaves it.
  haz: (p) => ponModo(p, p.modo === accion ? 'pan' : accion),
  activo: (p) => p.modo === accion,
});

const orden = (accion: string, icono: string, titulo: string, haz: (p: Vivo) => void): Boton => ({
  accion,
  icono,
  titulo: () => titulo,
  haz,
});

function rejilla(p: Vivo, ev: MouseEvent): void {
  // With Shift on a hidden grid conMenor is false, so the grid and its fine lines both come on.
  if (ev.shiftKey) tocaOpciones(p, { rejilla: true, menor: !conMenor(p) });
  else tocaOpciones(p, { rejilla: !conRejilla(p) });
}

function menor(p: Vivo): void {
  // With the grid hidden, flipping menor alone would leave this button off, so both options are
  // set.
  if (conRejilla(p)) tocaOpciones(p, { menor: p.op.menor === false });
  else tocaOpciones(p, { rejilla: true, menor: true });
}

/** The buttons of the view panel, in rows of five. */
export const BOTONES: readonly Boton[] = [
  modo('pan', 'hand', 'Mover la vista'),
  modo('select', 'arrow-pointer', 'Elegir un objeto para cambiar su estilo'),
  modo('zoom', 'crop-simple', 'Ampliar un rectángulo'),
  modo('escx', 'arrows-left-right', 'Estirar solo el eje x'),
  modo('escy', 'arrows-up-down', 'Estirar solo el eje y'),
  orden('zin', 'magnifying-glass-plus', 'Acercar (+)', (p) => acercaUnPaso(p, true)),
  orden('zout', 'magnifying-glass-minus', 'Alejar (−)', (p) => acercaUnPaso(p, false)),
  orden('fit', 'expand', 'Encuadrar todo lo dibujado', encuadra),
  orden('reset', 'house', 'Vista inicial (0)', restablece),
  {
    accion: 'eq',
    icono: 'equals',
    titulo: () => 'La misma escala en los dos ejes',
    haz: (p) => {
      ponIguales(p, !p.op.iguales);
      p.notifica(extraIguales(p));
    },
    // Unlike the grid and the axes, a missing value counts as off here.
    activo: (p) => !!p.op.iguales,
  },
  {
    accion: 'grid',
    icono: 'border-all',
    titulo: (p) => `Cuadrícula ${p.op.menor === false ? 'sin' : 'con'} líneas finas (Mayús + clic la cambia)`,
    haz: rejilla,
    activo: conRejilla,
  },
  {
    accion: 'menor',
    icono: 'table-cells',
    titulo: () => 'Líneas finas de la cuadrícula',
    haz: menor,
    activo: conMenor,
  },
  {
    accion: 'ejes',
    icono: 'ruler-combined',
    titulo: () => 'Ejes con sus números',
    // While ejes is unset the comparison gives false, so the first click hides the axes.
    haz: (p) => tocaOpciones(p, { ejes: p.op.ejes === false }),
    activo: (p) => p.op.ejes !== false,
  },
  {
    accion: 'pal',
    icono: 'palette',
    titulo: () => 'Colores y trazos',
    haz: (p) => p.muestraPaleta(!p.paletaAbierta()),
    activo: (p) => p.paletaAbierta(),
  },
];
