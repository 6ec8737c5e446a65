import type { ConfEscena, Escena3D, ObjetoEscena, OpcionesEscena } from '../../kits/escena3d/tipos';
import type { EstilosUsuario, ModoPlano, ObjetoPlano, OpcionesPlano, Plano, Ventana } from '../../kits/plano/tipos';
import type { Motor3D } from '../plot3d/motor';
import type { Tomada } from './plano/sigue';
import type { DatosLab, LabRegion } from './region';

export type { DatosLab, ObjetoPlano, OpcionesPlano, Plano, Ventana };

// --- what a laboratory is ----------------------------------------------------------------------------------------

export type Opcion = readonly [valor: string, texto: string, ayuda?: string];

export interface Grupo {
  rot: string;
  opciones: readonly Opcion[];
}

export type TipoCampo = 'num' | 'txt' | 'lista' | 'area' | 'sel' | 'chk' | 'botones' | 'vectores' | 'matrices';

/** Something of a field that follows the others. As a method's type, so that a hook may name its own class. */
type Segun<T> = { de(lab: LabRegion): T }['de'];

/** A field. Its value is a text, whatever its kind: "1" of a ticked box, JSON of a list of vectors. */
export interface CampoLab {
  /** The key of its value. Fields of several tabs with one key are one field. */
  k: string;
  rot?: string;
  /** A number when missing. */
  tipo?: TipoCampo;
  def?: string | number;
  ph?: string;
  /** The two coordinates of a point, or one on each line: «1.5, 2» is shown as «1,5; 2», which its laboratory reads too. */
  punto?: boolean;
  /** A list of amounts of money, which have no thousandths: «4,500» is asked about as in a field of one number. */
  dinero?: true;
  ayuda?: string;
  ancho?: 'corto' | 'medio' | 'ancho' | 'largo';
  /** It only changes what is shown, which is no part of a task. Boxes to tick are so, unless they say false. */
  deVista?: boolean;
  /** A row of buttons whose label only screen readers and the undo steps use. */
  sinRotulo?: boolean;
  opciones?: readonly Opcion[];
  grupos?: readonly Grupo[];
  opcionesDin?: Segun<readonly Opcion[]>;
  gruposDin?: Segun<readonly Grupo[] | null>;
  /** The field is there, and read by the sheet, only while true. */
  si?: Segun<boolean>;
  rotDin?: Segun<string>;
  phDin?: Segun<string>;
  ayudaDin?: Segun<string>;
  /** The pill of a box that is ticked: "--accent", a colour, or what answers one; and the digit in it. */
  color?: string | Segun<string>;
  num?: string;
  /** After its value changed, in the same undo step. Writes with `pon`. */
  alCambiar?(lab: LabRegion, antes: string): void;
  /** What a button does; answers the name of the undo step. */
  alPulsar?(lab: LabRegion, valor: string): string | null | undefined;
  /** The same buttons are painted on the drawing: here they show only to who comes to them with the keyboard. */
  enDibujo?: boolean;
  /** Which button is lit, told from the other fields. */
  activo?: Segun<string | null>;
}

export interface PestanaLab {
  id: string;
  nombre: string;
  ayuda?: string;
  /** Words for the search that its name lacks. */
  busca?: string;
  campos: readonly CampoLab[];
  dibujo?: 'plano' | '3d' | null;
  /** A second plane below the first, over the same x. */
  grafica?: boolean;
  vista?: Ventana;
  xlab?: string;
  ylab?: string;
  /** Equal scales, unless false. */
  iguales?: boolean;
  leyenda?: boolean;
  /** False: the plane's panel starts open. */
  vistaPlegada?: boolean;
  /** A taller drawing. */
  alto?: true;
  /** A low one: what it shows goes along a line. */
  bajo?: true;
  /** The drawing stands before the results: it is what one works with, or they are many. */
  dibujoAntes?: true;
  /** The drawing needs the whole width of the card: nothing stands beside it. */
  dibujoAncho?: true;
}

export interface MetaLab {
  /** The region type is "lab-" and this. */
  id: string;
  titulo: string;
  corto?: string;
  desc: string;
  /** Classes of the icon font. */
  icono: string;
  /** Name in the icon set of a drawing that wins over `icono`. */
  svg?: string;
  grupo?: string;
  /** Its place among the others; those without one follow by name. */
  orden?: number;
  w?: number;
  h?: number;
  /** What it calculates depends on how much room the drawing has: that is there before, and a new size asks again. */
  segunSitio?: true;
  pestanas: readonly PestanaLab[];
}

type Campos<M extends MetaLab> = M['pestanas'][number]['campos'][number];
type Suyo<M extends MetaLab, K> = Extract<Campos<M>, { readonly k: K }>;
type Ofrece<C> = C extends { readonly tipo: 'chk' }
  ? '0' | '1' | ''
  : C extends { readonly tipo: 'sel'; readonly opciones: readonly (readonly [infer V extends string, ...unknown[]])[] }
    ? C extends { readonly opcionesDin: unknown } | { readonly gruposDin: unknown }
      ? string
      : V
    : string;

/** The keys of a laboratory's fields; any text where its description is not known to the letter. */
export type ClaveLab<M extends MetaLab> = Campos<M>['k'];
/** What a field may hold: of a selector, one of its options. */
export type ValorLab<M extends MetaLab, K extends string> = [Suyo<M, K>] extends [never] ? string : Ofrece<Suyo<M, K>>;
export type IdPestana<M extends MetaLab> = M['pestanas'][number]['id'];
/** The open tab, whose `id` is one of those described. */
export type PestanaDe<M extends MetaLab> = PestanaLab & { id: IdPestana<M> };

// --- what a calculation answers ----------------------------------------------------------------------------------

/** A value. `clase`: "ok", "warn", "bad", "ancho", or several of them; "titulo" for a heading over those that follow. */
export interface ChipLab {
  rot?: string;
  tex?: string;
  txt?: string | number;
  clase?: string;
  title?: string;
  /** What a press copies when there is no `txt`. */
  copia?: string;
  /** What a handout asks for, when `rot` has the answer; false: nothing, as it tells how a result was found or checked. */
  pide?: string | boolean;
  /** It belongs to the task, so that a handout keeps it. */
  dado?: boolean;
}

export interface CeldaLab {
  tex?: string;
  txt?: string | number;
  clase?: string;
  /** It was worked out, though its column was given: a total. */
  hallada?: true;
}

export interface TablaLab {
  cab?: readonly (string | number)[];
  filas: readonly (readonly (string | number | CeldaLab)[])[];
  /** Columns that a handout keeps: what pupils calculate with. The first one, which names the rows, if nobody says. */
  dadas?: readonly number[];
  /** Columns that only check the others, which a handout lacks. */
  cotejos?: readonly number[];
  /** Its headings, but the first, are results too. */
  cabResuelta?: boolean;
}

export interface PasoLab {
  tex?: string;
  txt?: string;
  nota?: string;
}

export interface GraficaLab {
  vista: Ventana;
  xlab?: string;
  ylab?: string;
  objetos?: ObjetoPlano[];
  leyenda?: boolean;
  opciones?: OpcionesPlano;
  /** False: an x axis of its own. */
  alineada?: boolean;
  /** Of such a one: its window is taken when this is another. */
  clave?: string;
  /** What marks an instant of the result's `anim` on it. */
  cursor?(t: number): ObjetoPlano[];
}

/** A drawing that is a function of time, in model seconds. Whoever runs the clock draws it. */
export interface AnimLab {
  /** When it ends; Infinity when it never does. */
  tf: number;
  /** Where a new one starts, as a share of `tf`. */
  t0?: number;
  /** What does not move. Made once, and drawn below the rest. */
  estaticos?: readonly ObjetoPlano[];
  /** What an instant adds; null stands for nothing. */
  moviles(t: number): readonly (ObjetoPlano | null)[];
  /** What the bar tells of an instant. */
  lectura?(t: number): string;
}

/** Objects in space, drawn by the program's own kit. */
export interface EspacioLab {
  objetos: readonly ObjetoEscena[];
  opciones?: Partial<OpcionesEscena>;
  /** From where the user sees them at first. */
  vista?: ConfEscena['vista'];
  /** After the objects were put into the scene, each time. */
  alMostrar?(escena: Escena3D): void;
}

export interface Remedio {
  texto: string;
  aplica(): void;
}

export interface ResultadoLab {
  error?: string;
  aviso?: string;
  /** What a press does about the notice, beside it. */
  remedio?: Remedio;
  nota?: string;
  resultados?: ChipLab[];
  tabla?: TablaLab;
  pasos?: PasoLab[];
  /** The number of the first one: 0 where it is what was there before. */
  primerPaso?: number;
  objetos?: ObjetoPlano[];
  /** What moves, in the place of `objetos`. */
  anim?: AnimLab;
  /** The window that fits the drawing. It is taken when the one on the screen no longer shows it, or far too small. */
  vista?: Ventana;
  /** Where it is given, its changes alone decide when `vista` is taken. */
  claveVista?: string | number;
  opcionesPlano?: OpcionesPlano;
  iguales?: boolean;
  grafica?: GraficaLab;
  /** What a "3d" tab draws: objects in space, or a scene of the charting package. */
  espacio?: EspacioLab;
  escena3d?(host: HTMLElement, paquete: Motor3D): void;
  /** What arrives later and is laid over this. */
  pendiente?: Promise<Partial<ResultadoLab> | undefined>;
  /** It moves, and `alFotograma` moves its objects in place. What has an `anim` moves without saying so. */
  vivo?: boolean;
}

// --- what is saved of a drawing ----------------------------------------------------------------------------------

/** What the user turned on and off with the plane's own buttons. */
export type AMano = Pick<OpcionesPlano, 'rejilla' | 'menor' | 'ejes'>;

/** What the user did to the drawing of one tab. */
export interface DibujoPestana {
  vista?: Ventana;
  /** The window was chosen by hand: no result changes it. */
  tocada?: boolean;
  opciones?: OpcionesPlano;
  aMano?: AMano;
  modo?: ModoPlano;
  estilos?: EstilosUsuario;
}

// --- the card ----------------------------------------------------------------------------------------------------

/** A field's editor: an element of the page, or a list that behaves like one. */
export interface Editor {
  value: string;
}

export interface CeldaCampo {
  c: CampoLab;
  f: HTMLElement;
  rot: HTMLElement;
  inp: HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement | null;
  botones?: Map<string, HTMLButtonElement>;
}

export type Editores = Record<string, Editor>;
export type Celdas = Record<string, CeldaCampo>;

/** Where a result is written. */
export interface CajasSalida {
  err?: HTMLElement;
  aviso?: HTMLElement;
  res?: HTMLElement;
  tabla?: HTMLElement;
  pasos?: HTMLElement;
  nota?: HTMLElement;
}

export interface UiLab extends Required<CajasSalida> {
  inputs: Editores;
  celdas: Celdas;
  tabs: HTMLElement;
  cuerpo: HTMLElement;
  stage: HTMLElement | null;
  host: HTMLElement | null;
  btnAmpliar: HTMLButtonElement | null;
  btnFit: HTMLButtonElement | null;
  stage2: HTMLElement | null;
  host2: HTMLElement | null;
  /** Where the plane's style palette opens. */
  paleta: HTMLElement | null;
  barra3d: HTMLElement | null;
}

/** The window in which a tab's plane has the whole screen. */
export interface VentanaGrande {
  raiz: HTMLElement;
  host: HTMLElement;
  plano: Plano | null;
  ui: Required<CajasSalida>;
  inputs: Editores;
  celdas: Celdas;
  pestana: string;
  tomada: Tomada | null;
  /** Bars that a subclass adds. */
  barraAnim?: HTMLElement;
  barraFis?: HTMLElement;
  /** Takes away what listens outside it. */
  cierra(): void;
}
