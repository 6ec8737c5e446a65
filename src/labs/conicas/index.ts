/*
 * Defines the conics lab and registers it. The open tab picks the function that reads the fields
 * and builds the result, and dragged points go the other way, rounded and written back into the
 * fields those functions read.
 */
import { redondoDesde } from '../../kits/proyeccion3d/marcas';
import { LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { type DatosInstante, LabInstante } from '../../regions/lab-animado';
import { cinco } from './cinco';
import { cono } from './cono';
import { curvas } from './curvas';
import { elementos } from './elementos';
import { excentricidad } from './excentricidad';
import { general } from './general';
import { lugar } from './lugar';
import { meta } from './meta';
import { tinta } from './tinta';

/**
 * The keys must be the ids of the tabs in `meta`, since `calcula` looks the function up by id.
 */
const PESTANAS = { general, elementos, excentricidad, lugar, cinco, cono, curvas };
const ANIMADAS = new Set<string>(['excentricidad', 'lugar', 'curvas']);
const { cifCampo } = LabRegion;

/** Dragged points take round values: quarters, or what suits a drawing that is much smaller or larger. */
function pasoDe(ancho: number): number {
  if (ancho >= 5) return Math.max(0.25, redondoDesde(ancho / 500));
  // In a small drawing a twentieth of the width serves if it is round already. For a width of 3
  // that is 0.15; if rounding goes above it, the step starts from 0.06 instead. The 1e-9 forgives
  // floating-point noise.
  const paso = redondoDesde(ancho / 20);
  return paso > (ancho / 20) * (1 + 1e-9) ? redondoDesde(ancho / 50) : paso;
}

export class ConicasLab extends LabInstante<DatosInstante, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    general: 'cur eje dir cen tcen ver foc tf',
    elementos: 'cur dir asi ver foc tf',
    excentricidad: 'tipo',
    cinco: 'cur eje dir cen tcen ver foc tf',
  };

  /** Every construction takes six seconds. */
  override ritmo(tf: number): number {
    return tf / 6;
  }

  protected override seAnima(): boolean {
    return ANIMADAS.has(this.pestana);
  }

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, tinta());
  }

  override alArrastrar(id: string, k: number, x: number, y = 0): void {
    // Before there is a view, a width of 10 is assumed.
    const v = this.planoVisto?.getView();
    const paso = pasoDe(v ? v.x1 - v.x0 : 10);
    // Snaps to the nearest multiple: with a step of 0.25, 1.37 is 5.48 steps, so 5, and becomes
    // 1.25.
    const [a, b] = [x, y].map((q) => cifCampo(Math.round(q / paso) * paso, 4)) as [string, string];
    if (id === 'mueve') {
      this.pon('eh', a);
      this.pon('ek', b);
    } else if (id === 'P') this.pon('P', `${a}, ${b}`);
    else if (id === 'cinco') this.pon('pts', conPunto(this.val('pts'), k, `${a}, ${b}`));
  }
}
LabRegion.registra(ConicasLab);

/** The text with another k-th point; blank lines are none. */
function conPunto(texto: string, k: number, punto: string): string {
  // `&&` counts a line only if it has text, so with a blank line between two points, k = 1
  // replaces the third line. A k past the end changes nothing.
  let i = -1;
  return texto
    .split('\n')
    .map((linea) => (linea.trim() && ++i === k ? punto : linea))
    .join('\n');
}
