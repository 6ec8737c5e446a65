import { esPunto } from '../../../kits/plano/geometria';
import type { P2, Pts } from '../../../kits/plano/tipos';
import { MED, positivo } from './medidas';

export interface Rayado {
  n: number;
  /** Between two marks. */
  paso: number;
  largo: number;
  rayas: [P2, P2][];
}

export interface OpcionesRayado {
  paso?: number;
  largo?: number;
  /** Negative: on the right of the way that the line goes. */
  lado?: number;
  /** From the line to where the marks begin. */
  separa?: number;
}

const NADA: Rayado = { n: 0, paso: 0, largo: 0, rayas: [] };

/** How tightly a line is bent: the radius of the arc that it was cut from, infinite for a straight one. */
function radioDe(puntos: readonly P2[], total: number): number {
  let giro = 0;
  let cuenta = 0;
  let antes = 0;
  for (let i = 1; i < puntos.length; i++) {
    const dx = puntos[i]![0] - puntos[i - 1]![0];
    const dy = puntos[i]![1] - puntos[i - 1]![1];
    if (Math.hypot(dx, dy) <= 1e-9) continue;
    const rumbo = Math.atan2(dy, dx);
    if (cuenta > 0) giro += Math.abs(Math.atan2(Math.sin(rumbo - antes), Math.cos(rumbo - antes)));
    antes = rumbo;
    cuenta++;
  }
  // n chords turn n − 1 times.
  return giro > 1e-6 && cuenta > 1 ? total / ((giro * cuenta) / (cuenta - 1)) : Number.POSITIVE_INFINITY;
}

/** Marks across a line, all on one side, as on the back of a mirror. None falls on its middle. */
export function rayado(pts: Pts, o: OpcionesRayado = {}): Rayado {
  const puntos = pts.filter(esPunto);
  const largos = puntos.slice(1).map((p, i) => Math.hypot(p[0] - puntos[i]![0], p[1] - puntos[i]![1]));
  const total = largos.reduce((a, b) => a + b, 0);
  if (!(total > 1e-9)) return NADA;
  const separa = o.separa !== undefined && o.separa >= 0 ? o.separa : 1.6;
  const n = Math.max(2, 2 * Math.round(total / (2 * positivo(o.paso, MED.rayaPaso))));
  const paso = total / n;
  // On the inside of a tight curve long marks would cross.
  const largo = Math.min(positivo(o.largo, MED.rayaLargo), Math.max(2.5, 0.45 * radioDe(puntos, total) - separa));
  const lado = o.lado !== undefined && o.lado < 0 ? -1 : 1;
  let i = 0;
  let hasta = 0;
  const rayas = Array.from({ length: n }, (_, j): [P2, P2] => {
    const s = (j + 0.5) * paso;
    while (i < largos.length - 1 && hasta + largos[i]! < s) hasta += largos[i++]!;
    const d = largos[i]! || 1;
    const [a, b] = [puntos[i]!, puntos[i + 1]!];
    const f = (s - hasta) / d;
    const pie: P2 = [a[0] + (b[0] - a[0]) * f, a[1] + (b[1] - a[1]) * f];
    const nx = ((b[1] - a[1]) / d) * lado;
    const ny = (-(b[0] - a[0]) / d) * lado;
    const en = (q: number): P2 => [pie[0] + nx * q, pie[1] + ny * q];
    return [en(Math.max(0, separa - 0.6)), en(separa + largo)];
  });
  return { n, paso, largo, rayas };
}
