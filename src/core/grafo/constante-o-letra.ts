import { CONSTANTES } from '../evaluador/constantes';
import { type Ambito, capa } from '../evaluador/contexto';
import { evaluate } from '../evaluador/despacho';
import { isQuantity } from '../evaluador/valores';
import type { NodoCmp } from '../lenguaje/tipos';
import { letraDeLey } from '../unidades/de-ley';
import { dimEq } from '../unidades/dimension';
import { quantity } from '../unidades/magnitud';
import { bajoPrueba, nuevaPrueba } from './prueba';
import type { PorTomar } from './una-letra';

const esConstante = (nombre: string): boolean => Object.hasOwn(CONSTANTES, nombre);

/** Whether both sides of an equation measure the same. */
function cuadra({ left, right }: NodoCmp, ambito: Ambito): boolean {
  try {
    const [a, b] = [left, right].map((lado) => evaluate(lado, ambito, {}));
    return isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim, true);
  } catch {
    return false;
  }
}

/** The same where the letter that is left measures what laws call so. */
const cuadraPara = ({ ecuacion, letra }: PorTomar, ambito: Ambito): boolean =>
  letra === null
    ? cuadra(ecuacion, ambito)
    : !!letraDeLey(letra)?.mide.some((unidad) => cuadra(ecuacion, capa(ambito, letra, quantity(1, unidad))));

/**
 * Whether an equation speaks of a constant of physics where a letter of that name was found above, or is left to look for.
 * E = h·f below a height h does, and so does a second P·V = n·R·T, which has no letter left besides its n; E = m·g·h and
 * V = I·R do not.
 */
export function hablaDeConstante(porTomar: PorTomar, ambito: Ambito | null): boolean {
  const { nombres, ecuacion, letra, sePide } = porTomar;
  if (!ambito) return false;
  const con = (suelta: (nombre: string) => boolean, prueba: () => boolean): boolean =>
    bajoPrueba(nuevaPrueba(suelta, null), prueba);
  const tomada = (nombre: string): boolean => nombres.has(nombre);
  if (letra !== null && !sePide && esConstante(letra) && con(tomada, () => cuadra(ecuacion, ambito))) return true;
  if (![...nombres].some(esConstante)) return false;
  const vale = (): boolean => cuadraPara(porTomar, ambito);
  return !con(tomada, vale) || con((n) => tomada(n) && !esConstante(n), vale);
}
