import { format } from '../unidades/formato';
import { parseUnit } from '../unidades/lee';
import { scalar } from '../unidades/magnitud';
import { Quantity } from '../unidades/tipos';
import { CONSTANTES } from './constantes';
import { avisa, type Contexto } from './contexto';
import { enFrase } from './frase';

const FISICAS = new Map<string, Quantity>();

/** The physical constant of that name as a quantity. */
export function constanteFisica(nombre: string): Quantity | undefined {
  const hecha = FISICAS.get(nombre);
  if (hecha) return hecha;
  const fila = CONSTANTES[nombre];
  if (!fila) return undefined;
  const unidad = fila.unidad ? parseUnit(fila.unidad) : null;
  const valor = unidad ? new Quantity(fila.valor * unidad.factor, unidad.dim, unidad) : scalar(fila.valor);
  FISICAS.set(nombre, valor);
  return valor;
}

/** The same, telling the reader that no variable gave the value. */
export function comoConstante(nombre: string, ctx: Contexto): Quantity | undefined {
  const valor = constanteFisica(nombre);
  if (valor && ctx.avisos) {
    avisa(
      ctx,
      `constante:${nombre}`,
      `«${nombre}» se leyó como una constante: ${CONSTANTES[nombre]!.desc}, ${enFrase(format(valor, { sig: 6 }).texto)}. No hay ninguna variable «${nombre}» definida más arriba.`,
    );
  }
  return valor;
}
