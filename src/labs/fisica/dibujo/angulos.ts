const GRADOS = 180 / Math.PI;
const CIFRAS = 4;

/** Degrees as they are read, from `desde` to a turn more: rounded first, so that 359,99999° are 0°. */
function enVuelta(rad: number, desde: number): number {
  const vuelta = (g: number): number => ((((g - desde) % 360) + 360) % 360) + desde;
  const grados = rad * GRADOS;
  const leido = Number(vuelta(grados).toPrecision(CIFRAS));
  // what many whole turns leave over is rounding
  if (Math.abs(leido) <= 4e-15 * Math.abs(grados)) return 0;
  return leido >= desde + 360 ? desde : leido;
}

/** An angle in radians as degrees from 0 to 360, or from −180 to 180. */
export const deVuelta = (rad: number): number => enVuelta(rad, 0);
export const plegado = (rad: number): number => enVuelta(rad, -180);

export const aGrados = (rad: number): number => rad * GRADOS;
export const aRad = (grados: number): number => grados / GRADOS;
