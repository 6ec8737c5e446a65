import type { Formato, Hf, Logo, Lugar, PorZona, Trozo, Zona } from '../../../core/ajenos';
import type { Documento } from '../../../core/documento/tipos';
import type { VistaHoja } from '../../../core/servicios';
import type { Oyentes, PorFotograma } from '../../../kits/dom';
import type { Base } from '../../../math/textos/encabezado-pie';

export interface Sitio {
  t: HTMLElement;
  a: number;
  b: number;
}

/** A change of format; null takes a key away. */
export type Cambio = { [K in keyof Formato]?: Formato[K] | null };

/** A moment of the edit. The list of logos is never changed in place. */
export interface Foto {
  z: PorZona<Trozo[]>;
  logos: readonly Logo[];
  sel: { zona: Zona; a: number; b: number } | null;
  letras: boolean;
}

export interface Botones {
  b: HTMLElement;
  i: HTMLElement;
  u: HTMLElement;
  s: HTMLElement;
  sup: HTMLElement;
  sub: HTMLElement;
  cBar: HTMLElement;
  fondoBar: HTMLElement;
  letra: HTMLButtonElement;
  tam: HTMLElement;
}

/** A band that is being written in. */
export interface Edicion {
  doc: Documento;
  hoja: VistaHoja;
  lugar: Lugar;
  k: number;
  /** Its logos change while it lasts; its texts at the end. */
  hf: Hf;
  /** What the sheet had. */
  previo: Hf | null;
  /** Whether the sheet numbered its pages without a record. */
  numeraba: boolean;
  /** The record was stored for safety while it is still being written. */
  asentada: boolean;
  el: HTMLElement;
  zonas: PorZona<HTMLElement>;
  pila: Foto[];
  pos: number;
  /** Typed letters join the last moment until then. */
  ultimaLetra: number;
  /** A format for the letters that are typed next, at this place. */
  pend: { t: HTMLElement; a: number; cambio: Cambio } | null;
  base: Base;
  ultima: HTMLElement | null;
  sel: Sitio | null;
  logoSel: number | null;
  barra: HTMLElement;
  botones: Botones;
  coloca: PorFotograma<[]>;
  vida: Oyentes;
}

/** At most one band is written in at a time. */
export const abierta: { ed: Edicion | null } = { ed: null };
