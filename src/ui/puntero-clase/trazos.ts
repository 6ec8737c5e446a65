import { acota } from '../../kits/comun';

/** Where the pointer was, in the window, and when. */
export interface Punto {
  x: number;
  y: number;
  t: number;
  /** The pointer came back from elsewhere: no line leads here. */
  llega?: boolean;
}

/** A stroke of the highlighter, as it was drawn: another colour or width chosen later changes nothing in it. */
export interface Trazo {
  pts: Punto[];
  /** When the pointer was lifted; none while it is being drawn. */
  fin?: number;
  color: string;
  ancho: number;
}

export const COLORES = [
  { id: 'amarillo', nombre: 'Amarillo', hex: '#ffe135' },
  { id: 'verde', nombre: 'Verde', hex: '#4fe36a' },
  { id: 'rosa', nombre: 'Rosa', hex: '#ff6ec7' },
  { id: 'azul', nombre: 'Azul', hex: '#4cc9f0' },
  { id: 'naranja', nombre: 'Naranja', hex: '#ff9f1c' },
] as const;

/** Widths of a stroke in px. */
export const GROSORES = { fino: 10, grueso: 26 } as const;
export type Grosor = keyof typeof GROSORES;

const VIDA_LASER = 1000;
/** After it is lifted a stroke stays as it is, then fades. */
const QUIETO_RES = 2000;
const VIDA_RES = 3000;

const TOQUE_PX = 8;
const TOQUE_MS = 300;
const TOQUES_VENTANA = 1500;

/** Nearer than this to the last point, another one shows nothing new. */
const PASO = 1.5;

const lejos = (a: Punto, b: Punto): number => Math.hypot(a.x - b.x, a.y - b.y);

/** 1 when new, 0 when it is gone. */
export const vida = (p: Punto, t: number): number => acota(1 - (t - p.t) / VIDA_LASER, 0, 1);

export const fuerza = ({ fin }: Trazo, t: number): number =>
  fin === undefined ? 1 : acota(1 - (t - fin - QUIETO_RES) / (VIDA_RES - QUIETO_RES), 0, 1);

/** What the pointer leaves on the glass: the laser's trail and the highlighter's strokes, which go by themselves. */
export class Huella {
  estela: Punto[] = [];
  trazos: Trazo[] = [];
  private actual: Trazo | null = null;
  private pulso: Punto | null = null;
  private toques: number[] = [];
  private fuera = true;

  /** With a pen it begins a stroke, without one it is the laser. */
  baja(p: Punto, pluma: Pick<Trazo, 'color' | 'ancho'> | null): void {
    this.pulso = p;
    if (!pluma) {
      this.senala(p);
      return;
    }
    this.actual = { ...pluma, pts: [p] };
    this.trazos.push(this.actual);
  }

  /** A mouse leaves its trail by moving, a finger only while it presses. */
  mueve(p: Punto, conLaser: boolean, raton: boolean): void {
    if (conLaser && (raton || this.pulso)) this.senala(p);
    if (!conLaser && this.actual && lejos(this.actual.pts.at(-1)!, p) > PASO) this.actual.pts.push(p);
  }

  /** True when the pointer was lifted again at once where it came down. */
  sube(p: Punto): boolean {
    const toque = this.pulso !== null && lejos(this.pulso, p) < TOQUE_PX && p.t - this.pulso.t < TOQUE_MS;
    this.acaba(p.t);
    return toque;
  }

  /** The pointer is gone, or a finger no longer touches. */
  deja(t: number): void {
    this.acaba(t);
    this.fuera = true;
  }

  private acaba(t: number): void {
    if (this.actual) this.actual.fin = t;
    this.actual = this.pulso = null;
  }

  private senala(p: Punto): void {
    this.estela.push({ ...p, llega: this.fuera });
    this.fuera = false;
  }

  /** Counts a press that looks meant for what lies below; true from the second one in a short time on. */
  toca(t: number): boolean {
    this.toques = [...this.toques.filter((antes) => t - antes <= TOQUES_VENTANA), t];
    return this.toques.length > 1;
  }

  /** Forgets what is gone; false when nothing is left to fade. */
  envejece(t: number): boolean {
    this.estela = this.estela.filter((p) => vida(p, t) > 0);
    this.trazos = this.trazos.filter((trazo) => fuerza(trazo, t) > 0);
    return this.estela.length + this.trazos.length > 0;
  }
}
