import { forma, rumboDe, trozosDeHoja, usaNombres } from './forma';
import { cifrasJustas } from './numeros';
import { conUnidad, polar } from './polar';

/** Components between brackets. Decimal commas want semicolons. */
export function enCorchetes(partes: readonly string[], unidad: string): string {
  const sep = partes.some((p) => p.includes(',')) ? '; ' : ', ';
  return conUnidad(`[${partes.join(sep)}]`, unidad);
}

/** As many digits as a typed 1/3 has. */
const TODOS = 15;

/** `decimales`: at most so many, of what has a unit; as they were typed when nothing is said. */
export const textoCart = (comps: readonly number[], unidad: string, decimales = TODOS): string =>
  enCorchetes(
    comps.map((c) => cifrasJustas(c, decimales)),
    unidad,
  );

export const textoPolar = (modulo: number, angulo: number, unidad: string, decimales?: number): string =>
  `${conUnidad(cifrasJustas(modulo, decimales), unidad)}∠${cifrasJustas(angulo)}°`;

export function textoRumbo(modulo: number, angulo: number, unidad: string, decimales?: number): string {
  const { a, grados, b } = rumboDe(angulo)!;
  return `${a} ${cifrasJustas(grados)}° ${b} ${conUnidad(cifrasJustas(modulo, decimales), unidad)}`;
}

const textoAzimut = (modulo: number, angulo: number, unidad: string, decimales?: number): string =>
  `az ${cifrasJustas(rumboDe(angulo)!.azimut)}° ${conUnidad(cifrasJustas(modulo, decimales), unidad)}`;

const EN_SU_FORMA = { polar: textoPolar, rumbo: textoRumbo, azimut: textoAzimut };

/** The text of a dragged vector, in the form in which it was written; what read the sheet gets components. */
export function reescribe(texto: string, comps: readonly number[], unidad: string, decimales?: number): string {
  const suya = forma(texto);
  const { modulo, angulo } = polar(comps);
  const enForma = angulo === null || comps.length > 2 ? undefined : EN_SU_FORMA[suya as keyof typeof EN_SU_FORMA];
  return enForma && !trozosDeHoja(texto).some(usaNombres)
    ? enForma(modulo, angulo!, unidad, decimales)
    : textoCart(comps, unidad, decimales);
}
