/*
 * Gathers the stroke builders of mechanics, circuits and optics in one searchable table and makes
 * pieces and icons from it. A builder draws round the origin; `crea` wraps its strokes in a group
 * and only then moves it to the requested point. Icons are drawn on first use and kept by id for
 * as long as the module lives. The whole set is exported and also handed to `registra` when the
 * module loads.
 */
import type { TrazoDe, TrazoNuevo } from '../../../core/ajenos';
import { registra } from '../../../torv';
import { limpiaTrazo, mueve } from '../trazos';
import * as c from './circuitos';
import type { OpcionesPieza } from './hijos';
import { iconoDePieza } from './icono';
import * as m from './mecanica';
import * as o from './optica';

/**
 * One row of the table. The id is the key for both lookup and the icon cache, so it must be
 * unique.
 */
export interface Pieza {
  id: string;
  nombre: string;
  grupo: string;
  /** Search words. */
  clave: string;
  /** Its strokes, round the origin. */
  hace(op?: OpcionesPieza): TrazoNuevo[];
}

const MECANICA = 'Mecánica';
const CIRCUITOS = 'Circuitos eléctricos';
const OPTICA = 'Óptica';
const GRUPOS = [MECANICA, CIRCUITOS, OPTICA];

type Fila = [id: string, nombre: string, clave: string, hace: Pieza['hace']];
/**
 * Gives each row its group, so that the rows themselves stay short tuples in the order of `Fila`.
 */
const de = (grupo: string, filas: Fila[]): Pieza[] =>
  filas.map(([id, nombre, clave, hace]) => ({ id, nombre, grupo, clave, hace }));

/**
 * `hace` must be a function of the options alone. Lenses and curved mirrors are therefore called
 * once here with their kind, and what they return is the builder.
 */
const PIEZAS: readonly Pieza[] = [
  ...de(MECANICA, [
    ['vector', 'Vector con nombre', 'fuerza velocidad flecha peso normal tensión', m.vector],
    ['bloque', 'Bloque', 'masa cuerpo caja', m.bloque],
    ['plano', 'Plano inclinado', 'rampa cuña ángulo', m.planoInclinado],
    ['resorte', 'Resorte', 'muelle elástico hooke', m.resorte],
    ['polea', 'Polea', 'cuerda atwood', m.polea],
    ['pendulo', 'Péndulo', 'oscilación cuerda', m.pendulo],
    ['carrito', 'Carrito', 'vagón coche ruedas', m.carrito],
    ['suelo', 'Suelo', 'piso superficie apoyo', m.suelo],
    ['pared', 'Pared', 'muro apoyo', m.pared],
    ['ejes', 'Ejes x, y', 'coordenadas sistema referencia', m.ejes],
  ]),
  ...de(CIRCUITOS, [
    ['pila', 'Pila', 'batería fuente voltaje', c.pila],
    ['resistencia', 'Resistencia', 'resistor ohm', c.resistencia],
    ['interruptor', 'Interruptor abierto', 'llave switch', c.interruptor],
    ['bombilla', 'Bombilla', 'foco lámpara', c.bombilla],
    ['condensador', 'Condensador', 'capacitor', c.condensador],
    ['bobina', 'Bobina', 'inductor solenoide', c.bobina],
    ['diodo', 'Diodo', 'semiconductor', c.diodo],
    ['amperimetro', 'Amperímetro', 'medidor corriente', c.amperimetro],
    ['voltimetro', 'Voltímetro', 'medidor tensión', c.voltimetro],
    ['tierra', 'Tierra', 'masa ground', c.tierra],
  ]),
  ...de(OPTICA, [
    ['lente-convergente', 'Lente convergente', 'lupa rayos', o.lente(true)],
    ['lente-divergente', 'Lente divergente', 'rayos', o.lente(false)],
    ['espejo-concavo', 'Espejo cóncavo', 'curvo', o.espejoCurvo(true)],
    ['espejo-convexo', 'Espejo convexo', 'curvo', o.espejoCurvo(false)],
    ['espejo-plano', 'Espejo plano', 'reflexión', o.espejoPlano],
  ]),
];

const pieza = (id: string): Pieza | null => PIEZAS.find((p) => p.id === id) ?? null;

/** A piece as one group round a point; null for an id that is none. */
function crea(id: string, cx: number, cy: number, op: OpcionesPieza = {}): TrazoDe<'grupo'> | null {
  // An unknown id gives null, and null passes through both `&&` steps, so `mueve` gets nothing but
  // a real group.
  const p = pieza(id);
  const grupo = p && (limpiaTrazo({ t: 'grupo', hijos: p.hace(op), nom: p.nombre }) as TrazoDe<'grupo'> | null);
  return grupo && mueve(grupo, cx, cy);
}

/**
 * Keyed by id alone, which works because icons are drawn with empty options and so do not depend
 * on colour or measures.
 */
const iconos = new Map<string, string>();
/** Markup of a small drawing. */
function iconoHTML(p: Pieza): string {
  let icono = iconos.get(p.id);
  if (!icono) iconos.set(p.id, (icono = iconoDePieza(p.hace({}))));
  return icono;
}

export const FigurasFisica = { PIEZAS, GRUPOS, pieza, crea, iconoHTML, iconoDe: iconoHTML, BORNES: c.BORNES };

registra('FigurasFisica', FigurasFisica);
