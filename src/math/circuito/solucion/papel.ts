/*
 * Matches the dimension of a value against what a type of part accepts, and answers with the role
 * the value plays or with a Spanish sentence for the user. papel looks the type up in PAPELES; on
 * a mismatch it joins the sentence from MEDIDA with the description dimLegible gives of the unit
 * received.
 */
import { D, dimDiv, dimEq } from '../../../core/unidades/dimension';
import type { Dim } from '../../../core/unidades/tipos';
import { esTipoPieza } from '../../../datos/piezas-circuito';
import type { PapelPieza, TipoPieza } from '../comun/tipos';

type Papeles = readonly (readonly [Dim, PapelPieza])[];

const TENSION: Papeles = [[D.volt, 'V']];

/**
 * An empty list means that papel answers null whatever the dimension. L and C accept two: henries
 * give 'L', which resuelve turns into an impedance at ω, while ohms give 'Z', which it uses as it
 * stands.
 */
const PAPELES: Readonly<Record<TipoPieza, Papeles>> = {
  R: [[D.ohm, 'R']],
  L: [
    [D.henry, 'L'],
    [D.ohm, 'Z'],
  ],
  C: [
    [D.farad, 'C'],
    [D.ohm, 'Z'],
  ],
  Z: [[D.ohm, 'Z']],
  V: TENSION,
  sV: TENSION,
  I: [[D.corriente, 'I']],
  VCVS: [[D.numero, 'k']],
  VCCS: [[D.siemens, 'g']],
  CCVS: [[D.ohm, 'r']],
  CCCS: [[D.numero, 'β']],
  A: [],
  Vm: [],
  SW: [],
};

const TENSION_EN = 'Una fuente de tensión se mide en voltios (V)';
const GANANCIA = 'su ganancia es un número sin unidad';

/**
 * The empty entries are there for the Record type; papel returns before reading them, since those
 * parts have no roles.
 */
const MEDIDA: Readonly<Record<TipoPieza, string>> = {
  R: 'Una resistencia se mide en ohmios (Ω)',
  L: 'Una bobina se mide en henrios (H), o en ohmios (Ω) si se da su impedancia',
  C: 'Un condensador se mide en faradios (F), o en ohmios (Ω) si se da su impedancia',
  Z: 'Una impedancia se mide en ohmios (Ω)',
  V: TENSION_EN,
  sV: TENSION_EN,
  I: 'Una fuente de corriente se mide en amperios (A)',
  VCVS: `Esta fuente da una tensión a partir de otra: ${GANANCIA}`,
  VCCS: 'Esta fuente da una corriente a partir de una tensión: su transconductancia se mide en siemens (S)',
  CCVS: 'Esta fuente da una tensión a partir de una corriente: su transresistencia se mide en ohmios (Ω)',
  CCCS: `Esta fuente da una corriente a partir de otra: ${GANANCIA}`,
  A: '',
  Vm: '',
  SW: '',
};

/** The units of circuits, in the plural and in the singular. */
const ELECTRICAS: readonly (readonly [Dim, string, string])[] = [
  [D.ohm, 'ohmios', 'ohmio'],
  [D.henry, 'henrios', 'henrio'],
  [D.farad, 'faradios', 'faradio'],
  [D.volt, 'voltios', 'voltio'],
  [D.corriente, 'amperios', 'amperio'],
  [D.siemens, 'siemens', 'siemens'],
];

/**
 * These are whole predicates, whereas ELECTRICAS holds bare nouns that dimLegible also uses after
 * «kelvin por».
 */
const OTRAS: readonly (readonly [Dim, string])[] = [
  [D.numero, 'no tiene unidad'],
  [D.potencia, 'está en vatios'],
  [D.energia, 'está en julios'],
  [D.carga, 'está en culombios'],
  [D.tiempo, 'está en segundos'],
  [D.frec, 'está en hercios'],
  [D.longitud, 'está en metros'],
  [D.masa, 'está en unidades de masa'],
  [D.temperatura, 'está en kelvin (la K mayúscula es el kelvin; el prefijo kilo es la k minúscula)'],
  [D.tesla, 'está en teslas'],
  [D.weber, 'está en webers'],
  [D.campoE, 'está en voltios por metro'],
  [D.campoH, 'está en amperios por metro'],
];

/** What unit a value is in, for whoever expected another: «está en voltios». */
export function dimLegible(dim: Dim): string {
  const electrica = ELECTRICAS.find(([d]) => dimEq(d, dim, true));
  if (electrica) return `está en ${electrica[1]}`;
  const otra = OTRAS.find(([d]) => dimEq(d, dim, true));
  if (otra) return otra[1];
  // A capital K typed for kilo multiplies the unit by kelvin. Dividing it out recognises the slip:
  // ohm·kelvin leaves ohm, so the text says «está en kelvin por ohmio». Plain kelvin was already
  // caught in OTRAS.
  const sinKelvin = dimDiv(dim, D.temperatura);
  const conKelvin = ELECTRICAS.find(([d]) => dimEq(d, sinKelvin, true));
  return conKelvin
    ? `está en kelvin por ${conKelvin[2]} (la K mayúscula es el kelvin; el prefijo kilo es la k minúscula)`
    : 'tiene otra unidad (no está en ohmios, henrios, faradios, voltios, amperios ni siemens)';
}

/** What a value of this dimension is to a part of this type, or why it cannot be its value. */
export function papel(tipo: string, dim: Dim): { papel: PapelPieza | null } | { error: string } {
  // Without this check a name such as «valueOf» would find a member inherited from
  // Object.prototype in PAPELES.
  if (!esTipoPieza(tipo)) return { error: `Este programa no conoce piezas de tipo «${tipo}».` };
  const papeles = PAPELES[tipo];
  if (!papeles.length) return { papel: null };
  const suyo = papeles.find(([d]) => dimEq(d, dim, true));
  if (suyo) return { papel: suyo[1] };
  return { error: `${MEDIDA[tipo]}, y este valor ${dimLegible(dim)}. Revise la unidad que escribió.` };
}
