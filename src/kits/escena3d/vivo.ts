import type { Leido } from '../dibujo/tema';
import type { Oyentes } from '../dom';
import type { Colores } from './tema';
import type { Caja3, Camara, ConfEscena, EstiloEscena, ObjetoEscena, OpcionesEscena, P3, VistaCamara } from './tipos';

/** The state of one scene. The modules of the kit are functions over it. */
export interface Vivo3D {
  readonly cfg: ConfEscena;
  readonly el: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  readonly vida: Oyentes;
  readonly cam: Camara;
  op: OpcionesEscena;
  /** The angles that `reset` goes back to. */
  inicial: Pick<VistaCamara, 'azimut' | 'elevacion' | 'tipo'>;
  objs: ObjetoEscena[];
  /** How many could not be drawn. */
  faltan: number;
  caja: Caja3;
  /** A list of objects has come. */
  hayCaja: boolean;
  /** What framing measures. */
  puntos: P3[];
  estilos: Map<string, Partial<EstiloEscena>>;
  /** The look that each object brought when it last came. */
  firmas: Map<string, string>;
  sel: string | null;
  W: number;
  H: number;
  /** It was framed before its canvas had a size. */
  porEncuadrar: boolean;
  /** What keeps frames light: a pressed pointer, the wheel. */
  readonly prisas: Set<'gesto' | 'rueda' | 'anfitrion'>;
  /** It is being printed: white paper, whatever the theme is. */
  enPapel: boolean;
  tema: Leido<Colores> | null;
  coste: { completo: number; rapido: number };
  /** A paint with the next frame. */
  pide(): void;
  /** Tells the host, when the burst of changes is over, where the camera is. */
  notifica(): void;
  /** Lent by panel, palette and hint line. */
  sincroniza(): void;
  repintaPaleta(): void;
  muestraPaleta(si: boolean): void;
  paletaAbierta(): boolean;
  avisa(texto: string): void;
  dice(texto: string): void;
  /** The picture has changed: who listens to it hears the new one. */
  alPintar(): void;
}
