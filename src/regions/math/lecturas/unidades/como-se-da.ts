import { dimEq } from '../../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';

/** Plain numbers that nobody means in the usual unit: 27 degrees, light of 500 nm, 1,2 g/cm³, copper of 0,0172 Ω·mm²/m, the 2 atm of a gas. */
const POR_TAMANO: readonly (readonly [letra: RegExp, unidad: string, desde: number, hasta: number, suya: string])[] = [
  [/^T/, 'K', -273, 200, 'degC'],
  [/^lambda/, 'm', 100, 2000, 'nm'],
  [/^(?:rho|d|D|$)/, 'kg/m^3', 0, 25, 'g/cm^3'],
  [/^rho/, 'ohm*m', 0.001, 10, 'ohm*mm^2/m'],
  [/^[Pp]/, 'Pa', 0, 50, 'atm'],
  [/^[Pp]/, 'Pa', 700, 800, 'mmHg'],
  [/^(?:M|$)/, 'kg/mol', 1, 500, 'g/mol'],
];

/** What the other data tell: the volume of a gas or of a solution, a trip that takes hours, an energy in kWh. */
const JUNTO_A: readonly (readonly [unidad: string, junto: RegExp, suya: string])[] = [
  ['m^3', /^mol$/, 'L'],
  ['m/s', /^(?:h|km)$/, 'km/h'],
  ['m', /^h$/, 'km'],
  ['s', /[AW]h$/, 'h'],
];

/** In what a plain number was given whose usual unit is known: grams beside g/mol, centimetres beside others. A number that is written has no name. */
export function comoSeDa(nombre: string, unidad: string, numero: number, junto: readonly string[]): string {
  const { dim } = parseUnit(unidad);
  const otras = junto.flatMap((u) => u.match(/[a-zA-Zµμ]+/g) ?? []).filter(isUnit);
  const suya = otras.flatMap((u) => [u, `${u}^2`, `${u}^3`]).find((u) => dimEq(parseUnit(u).dim, dim));
  // beside a temperature, what is written is a difference
  if (suya && suya !== 'K' && (nombre || !parseUnit(suya).offset)) return suya;
  const deOtras = JUNTO_A.find(([u, deJunto]) => u === unidad && otras.some((o) => deJunto.test(o)));
  if (deOtras) return deOtras[2];
  const fila = POR_TAMANO.find(
    ([l, u, desde, hasta]) => l.test(nombre) && u === unidad && numero >= desde && numero < hasta,
  );
  return fila?.[4] ?? unidad;
}
