import { LabRegion } from '../../regions/lab';

const { cif } = LabRegion;

/** Smaller differences are rounding, at whatever scale the matrix is. */
const CASI = 1e-9;

/** How much of the plane's area is left: nothing, or some of it, the right way round or not. */
export function orientacion([a, b, c, d]: readonly number[], det: number): -1 | 0 | 1 {
  const m = Math.max(...[a, b, c, d].map((x) => Math.abs(x!)));
  if (Math.abs(det) <= CASI * Math.min(1, m * m)) return 0;
  return det > 0 ? 1 : -1;
}

function diagonal(a: number, d: number, igual: (x: number, y: number) => boolean): string {
  if (igual(Math.abs(a), 1) && igual(Math.abs(d), 1)) {
    if (a > 0) return d > 0 ? 'identidad' : 'reflexión respecto al eje x';
    return d > 0 ? 'reflexión respecto al eje y' : 'giro de 180° (simetría central)';
  }
  return igual(a, d) ? `homotecia (escala uniforme ×${cif(a, 4)})` : `escala por ejes (×${cif(a, 4)}, ×${cif(d, 4)})`;
}

/** The name of a transformation of the plane, when it has one. */
export function tipoDe(A: readonly [number, number, number, number], det: number): string | null {
  const [a, b, c, d] = A;
  const m = Math.max(...A.map(Math.abs));
  const igual = (x: number, y: number): boolean => Math.abs(x - y) < CASI * Math.min(1, m);
  const uno = (x: number): boolean => Math.abs(x - 1) < 1e-6;
  if (orientacion(A, det) === 0) {
    return `degenerada: colapsa el plano ${m === 0 ? 'en el origen (matriz nula)' : 'sobre una recta'}`;
  }
  if (igual(b, 0) && igual(c, 0)) return diagonal(a, d, igual);
  if (igual(a, 0) && igual(d, 0) && igual(b, 1) && igual(c, 1)) return 'reflexión respecto a la recta y = x';
  if (igual(a, d) && igual(b, -c) && uno(a * a + b * b)) {
    return `rotación de ${cif((Math.atan2(c, a) * 180) / Math.PI, 4)}°`;
  }
  if (igual(a, 1) && igual(d, 1) && (igual(b, 0) || igual(c, 0))) {
    return `cizalla (shear) ${igual(c, 0) ? 'horizontal' : 'vertical'}`;
  }
  if (Math.abs(a * b + c * d) < CASI && uno(a * a + c * c) && uno(b * b + d * d)) {
    return 'reflexión respecto a una recta por el origen';
  }
  return null;
}
