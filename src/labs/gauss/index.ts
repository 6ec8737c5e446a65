/*
 * Joins the five tabs of the lab into one region and turns presses and field changes into new
 * field values. `calcula` runs the function of the open tab, which reports its buttons, rows and
 * step through `muestraTablero`. The next press is looked up in what was reported there, so a tab
 * that reports nothing cannot be stepped through.
 */
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { registra } from '../../torv';
import { ejercicios, llevalo } from './ejercicios';
import { matrizTex, solucionTex } from './escribe';
import { geometria } from './geometria';
import { inversa } from './inversa';
import { colores } from './lee';
import { meta } from './meta';
import { pasos } from './pasos';
import { practica, pulsa } from './practica';
import { type Caja, cajaEn, type Tablero } from './tablero';

const PESTANAS = { pasos, practica, geometria, inversa, ejercicios };

/** A row's name stands to the left of it. */
const NOMBRE = 0.8;

export class GaussLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    pasos: 'mc',
    geometria: 'sol',
    inversa: 'mc',
  };

  /** What the last drawing shows, for the next press: its buttons and rows, and which step of how many. */
  private botones: readonly Caja<string>[] = [];
  private filas: readonly Caja<number>[] = [];
  private paso = 0;
  private ultimo = 0;
  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    // after an error nothing stands where the buttons were
    this.muestraTablero(null, 0, 0);
    // If the tab throws, the step stays 0 of 0, and `alTocar` finds 1 > 0 and does nothing.
    return PESTANAS[id](this, colores());
  }

  muestraTablero(t: Tablero | null, paso: number, ultimo: number): void {
    this.botones = t?.botones ?? [];
    this.filas = t?.filas ?? [];
    this.paso = paso;
    this.ultimo = ultimo;
  }

  override alCambiarCampo(k: Parameters<this['val']>[0], antes: string): void {
    super.alCambiarCampo(k, antes);
    // Read before `llevalo` runs, since the field is back at 0 once the exercise has been taken
    // over.
    const trae = k === 'ellevar' && this.val('ellevar') === '1';
    if (trae) llevalo(this);
    // Step, history and verdict belong to the old system; its operations would be replayed on rows
    // they were not made for.
    if (!trae && k !== 'gsis') return;
    this.pon('gk', 0);
    this.pon('ghist', '');
    this.pon('gveredicto', '');
  }

  override alPulsarBoton(_k: string, boton: string): string | null {
    return pulsa(this, boton);
  }

  override alTocar(x: number, y: number): string | null {
    const boton = cajaEn(this.botones, x, y)?.id;
    if (this.pestana === 'practica') return boton ? pulsa(this, boton) : this.eligeFila(x, y);
    // A press beside the buttons counts as the next step; at 10 of 10 it gives 11 and is dropped
    // below.
    const va = boton === 'prev' ? this.paso - 1 : this.paso + 1;
    if (va < 0 || va > this.ultimo) return null;
    // the next press may come before the drawing
    this.paso = va;
    // The inverse counts its steps in a field of its own, so walking there leaves the system's
    // step alone.
    this.pon(this.pestana === 'inversa' ? 'gki' : 'gk', va);
    return boton === 'prev' ? 'Paso anterior' : 'Paso siguiente';
  }

  private eligeFila(x: number, y: number): string | null {
    const fila = cajaEn(this.filas, x, y, NOMBRE);
    if (!fila) return null;
    // Boxes count rows from 0, the field from 1.
    this.pon('gi', fila.id + 1);
    return 'Elegir la fila';
  }
}
LabRegion.registra(GaussLab);

const Modulo = { matrizTex, solucionTex };

declare module '../../torv' {
  interface Modulos {
    GaussLab: typeof Modulo;
  }
}
registra('GaussLab', Modulo);
