const GRADO = Math.PI / 180;
const NADA = 1e-9;
/** How many times the usual height a cone may have, to hold a long ellipse. */
const MAS_ALTO = 4;

type P3 = readonly [x: number, y: number, z: number];

export interface Corte {
  nombre: string;
  degenerada: boolean;
  e: number;
  /** Half the height of the cone, and half the length of the plane along its slope. */
  H: number;
  alto: number;
  /** The cut, with breaks. */
  linea: (P3 | null)[];
  /** The angles in radians. */
  a: number;
  b: number;
}

function nombra(alfa: number, beta: number, degenerada: boolean): string {
  const igual = Math.abs(beta - alfa) < NADA;
  if (degenerada) {
    if (igual) return 'una recta doble (una generatriz)';
    return beta > alfa ? 'un punto (el vértice)' : 'dos rectas que se cortan en el vértice';
  }
  if (Math.abs(beta - 90) < NADA) return 'circunferencia';
  if (igual) return 'parábola';
  return beta > alfa ? 'elipse' : 'hipérbola';
}

/** The generatrices that lie in a plane through the vertex: those at ±φ with tan α · cos φ = tan β. */
function generatrices(a: number, b: number, H: number): (P3 | null)[] {
  const co = Math.min(1, Math.tan(b) / Math.tan(a));
  const fi = Math.acos(co);
  const r = H * Math.tan(a);
  return (fi < NADA ? [0] : [fi, -fi]).flatMap((f): (P3 | null)[] => [
    [-r * Math.cos(f), -r * Math.sin(f), -H],
    [r * Math.cos(f), r * Math.sin(f), H],
    null,
  ]);
}

/**
 * The cut of the double cone |z|·tan α with the plane through (0, 0, d) that makes the angle β with its axis. All angles
 * come in degrees.
 */
export function corte(alfa: number, beta: number, d: number): Corte {
  const [a, b] = [alfa * GRADO, beta * GRADO];
  // such a plane holds the axis, and the vertex with it, whatever d is
  const degenerada = Math.abs(d) < NADA || beta < NADA;
  const nombre = nombra(alfa, beta, degenerada);
  const e = Math.abs(beta - 90) < NADA ? 0 : Math.cos(b) / Math.cos(a);
  const usual = Math.max(3, 2.4 * Math.abs(d) + 2);
  // where the steepest generatrix meets the plane, which is the far end of an ellipse
  const lejos = nombre === 'elipse' ? Math.abs(d / (1 - Math.tan(a) / Math.tan(b))) : 0;
  const H = Math.min(Math.max(usual, 1.08 * lejos), MAS_ALTO * usual);
  let linea: (P3 | null)[];
  if (degenerada) linea = beta - alfa > NADA ? [[0, 0, 0]] : generatrices(a, b, H);
  else {
    linea = Array.from({ length: 721 }, (_, j): P3 | null => {
      const fi = (2 * Math.PI * j) / 720;
      const c = Math.cos(fi) * Math.tan(a);
      const den = 1 - c / Math.tan(b);
      const t = d / den;
      return Math.abs(den) > NADA && Math.abs(t) <= H ? [t * c, t * Math.sin(fi) * Math.tan(a), t] : null;
    });
  }
  // along its slope, the plane reaches as far as the cut
  const largo = linea.reduce((m, p) => (p ? Math.max(m, Math.hypot(p[0], p[2] - d)) : m), 0);
  return { nombre, degenerada, e, H, alto: Math.max(1.3 * H, 1.05 * largo), linea, a, b };
}
