import { sinRuido } from '../../../core/numerico/ruido';
import { directores } from '../3d/directores';
import { modulo as largo, mayor } from '../base/aritmetica';
import { direccion, REGLAS } from '../base/direccion';
import { rumboDe } from './forma';
import { coma } from './numeros';

export interface Polar {
  modulo: number;
  /** In [0, 360); null without a direction. */
  angulo: number | null;
  cuadrante: string;
  /** The acute angle with the x axis. */
  alfa: number | null;
}

const EJES = { '+x': 'x positivo', '−x': 'x negativo', '+y': 'y positivo', '−y': 'y negativo' };
const ORDINALES = ['', 'primer', 'segundo', 'tercer', 'cuarto'];

/** Modulus, angle and quadrant of a plane vector. */
export function polar(comps: readonly number[]): Polar {
  const modulo = largo(comps.slice(0, 2));
  if (comps.length < 2 || !Number.isFinite(modulo)) {
    return { modulo: Number.NaN, angulo: null, cuadrante: '', alfa: null };
  }
  const d = modulo === 0 ? null : direccion(comps);
  if (!d?.ok) return { modulo: 0, angulo: null, cuadrante: 'el vector nulo no tiene dirección', alfa: null };
  const cuadrante = d.eje
    ? `sobre el eje ${EJES[d.eje]}`
    : `${ORDINALES[d.cuadrante]} cuadrante: ${REGLAS[d.cuadrante]}`;
  return { modulo, angulo: d.angulo, cuadrante, alfa: d.alfa };
}

/** Components as they are shown, in parentheses. */
export function componentes(comps: readonly number[], unidad: string, decimales = 4): string {
  const escala = mayor(comps);
  const textos = comps.map((c) => coma(sinRuido(c, escala), decimales));
  return `(${textos.join('; ')})${unidad ? ` ${unidad}` : ''}`;
}

export const conUnidad = (texto: string, unidad: string): string => (unidad ? `${texto} ${unidad}` : texto);

/** «(0; 0; 2) N · |v| = 2 N · α = 90°, β = 90°, γ = 0°». */
function legible3(comps: readonly number[], unidad: string): string {
  const d = directores(comps);
  const resto = d.ok
    ? `|v| = ${conUnidad(coma(d.modulo, 4), unidad)} · ${d.legible}`
    : `el vector nulo: |v| = 0 y ${d.legible}`;
  return `${componentes(comps, unidad)} · ${resto}`;
}

/** «(3; 4) N · 5 N∠53,13° · rumbo N 36,87° E». */
export function legible(comps: readonly number[], unidad: string): string {
  if (comps.length === 3) return legible3(comps, unidad);
  const { modulo, angulo } = polar(comps);
  const r = rumboDe(angulo);
  if (!r) return `${componentes(comps, unidad)} · el vector nulo (sin dirección)`;
  const enPolar = `${conUnidad(coma(modulo, 4), unidad)}∠${coma(angulo!, 2)}°`;
  return `${componentes(comps, unidad)} · ${enPolar} · rumbo ${r.a} ${coma(r.grados, 2)}° ${r.b}`;
}
