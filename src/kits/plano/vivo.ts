import type { Leido } from '../dibujo/tema';
import type { Oyentes } from '../dom';
import { estiloDe } from './pinta/estilo';
import type { Colores } from './tema';
import type {
  ConfPlano,
  Estilo,
  EstilosUsuario,
  ExtraVista,
  ModoPlano,
  ObjetoPlano,
  OpcionesPlano,
  P2,
  QuienVista,
  Recuadro,
  RotuloPuesto,
  Ventana,
} from './tipos';
import { cajaDe, type Mapas, mapas } from './vista';

/** What the pressed pointer is doing; positions in pixels of the canvas. */
export type Gesto =
  | { tipo: 'pinza'; v: Ventana; a: P2; b: P2 }
  | { tipo: 'reglaX' | 'reglaY'; en: P2; v: Ventana; movio: boolean }
  /** Hosts give new records at every move, so the point goes by id and index. */
  | { tipo: 'punto'; id: string; k: number; en: P2; movio: boolean }
  | { tipo: 'rect'; en: P2; hasta: P2 | null }
  /** A finger that may go on to scroll the page. */
  | { tipo: 'toque'; en: P2; pulsa: boolean }
  | { tipo: 'sel'; en: P2 }
  | { tipo: 'pan'; en: P2; v: Ventana; movio: boolean; dedo: boolean };

/** Paints that follow each other sooner than this show something that moves. */
export const SEGUIDOS = 200;

/** The state of one plane. The modules of the kit are functions over it. */
export interface Vivo {
  readonly cfg: ConfPlano;
  readonly el: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  readonly ctx: CanvasRenderingContext2D;
  readonly vida: Oyentes;
  v: Ventana;
  quien: QuienVista;
  /** The window that has to be seen whole, whatever size the plane has; null: equal scales may cut it. */
  entera: Ventana | null;
  casa: { v: Ventana; iguales: boolean; entera: boolean };
  op: OpcionesPlano;
  modo: ModoPlano;
  /** As the host gave them, and of these what can be drawn. */
  lista: ObjetoPlano[];
  objs: ObjetoPlano[];
  estilos: Map<string, Partial<Estilo>>;
  /** The look that each object brought when it last came. */
  firmas: Map<string, string>;
  sel: string | null;
  W: number;
  H: number;
  /** Lines above the drawing, for the legend and the host's buttons. */
  renglones: number;
  /** It is being printed: white paper, whatever the theme is. */
  enPapel: boolean;
  tema: Leido<Colores> | null;
  gesto: Gesto | null;
  /** The last press was the host's. */
  pulsado: boolean;
  /** The draggable point under the pointer, as "id:index". */
  encima: string | null;
  /** Where the label planner put things last; it is the planner's own. */
  memoria: Record<string, never>;
  rotulos: RotuloPuesto[];
  /** When it was painted last; and it is asked for another paint once the picture rests. */
  pintado: number;
  alReposar(): void;
  /** Lent by the panel. */
  sincroniza(): void;
  repintaPaleta(): void;
  muestraPaleta(si: boolean): void;
  paletaAbierta(): boolean;
  avisa(texto: string): void;
  /** The picture has changed: who listens to it hears the new one. */
  alPintar(): void;
  /** Tells the host, when the burst of changes is over, that the window changed. */
  notifica(extra?: ExtraVista): void;
  asienta(): void;
}

export const cajaVista = (p: Vivo): Recuadro => cajaDe(p.W, p.H, p.op.reglas, p.renglones);

export const mapasDe = (p: Vivo): Mapas => mapas(p.v, cajaVista(p));

export const objetoDe = (p: Vivo, id: string | null): ObjetoPlano | undefined =>
  id === null ? undefined : p.objs.find((o) => o.id === id);

/** How an object looks; `acento` is for one without a colour, and that of the screen when absent. */
export const estiloEn = (p: Vivo, o: ObjetoPlano, acento = p.tema?.tema.acento ?? '#1F4FB5'): Estilo =>
  estiloDe(o, o.id === undefined ? undefined : p.estilos.get(o.id), acento);

export const copiaEstilos = (p: Vivo): EstilosUsuario => structuredClone(Object.fromEntries(p.estilos));
