/*
 * Finds the half-axes, tilt and sense of the figure that two amplitudes and a phase trace at equal
 * frequencies. The degenerate figures leave first, because later lines divide by `a` and by `Ax`.
 */
import type { ElipseLissajous } from './tipos';

/**
 * sin π comes out near 1e-16, and `s === 0` below needs a true 0 for 180° to give a line.
 */
const limpio = (v: number): number => (Math.abs(v) < 1e-12 ? 0 : v);

/** The figure of two equal frequencies. */
export function elipse(Ax: number, Ay: number, delta: number): ElipseLissajous | null {
  if (!(Ax >= 0 && Ay >= 0 && Number.isFinite(delta))) return null;
  const [seno, coseno] = [limpio(Math.sin(delta)), limpio(Math.cos(delta))];
  const s = Math.abs(seno);
  const cortes = { y0: Ay * s, x0: Ax * s };
  const nada = { b: 0, angulo: null, sentido: null, cortes };
  if (Ax === 0 && Ay === 0) return { ...nada, tipo: 'punto', a: 0 };
  if (Ax === 0 || Ay === 0) return { ...nada, tipo: 'segmento', a: Ax || Ay, angulo: Ax ? 0 : Math.PI / 2 };
  const suma = Ax * Ax + Ay * Ay;
  // (a² − b²)² as a sum of squares, and b from the area: neither is a difference of almost equal numbers.
  const raiz = Math.hypot((Ax - Ay) * (Ax + Ay), 2 * Ax * Ay * coseno);
  const a = Math.sqrt((suma + raiz) / 2);
  // For 4, 3 and 90°, `raiz` is 7, `a` = √((25 + 7) / 2) = 4 and `b` = 12 / 4 = 3.
  const b = (Ax * Ay * s) / a;
  if (s === 0) {
    const pendiente = coseno > 0 ? Ay / Ax : -Ay / Ax;
    return { ...nada, tipo: 'recta', a, pendiente, angulo: Math.atan(pendiente) };
  }
  const sentido = seno > 0 ? 'horario' : 'antihorario';
  if (coseno === 0 && Math.abs(Ax - Ay) <= 1e-12 * Math.max(Ax, Ay)) {
    return { tipo: 'circunferencia', a: Ax, b: Ax, angulo: null, sentido, cortes };
  }
  const psi = Math.atan2(2 * Ax * Ay * coseno, (Ax - Ay) * (Ax + Ay)) / 2;
  return { tipo: 'elipse', a, b, angulo: psi <= -Math.PI / 2 + 1e-15 ? psi + Math.PI : psi, sentido, cortes };
}
