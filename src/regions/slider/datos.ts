import type { RegionRecord } from '../../core/documento/tipos';
import { textoHasta } from '../../core/hoja';
import { dimEq } from '../../core/unidades/dimension';
import { parseUnit } from '../../core/unidades/registro';
import { num, redondea } from '../../math/controles/numeros';
import { unidadVale } from '../../math/controles/unidad';

const MAX_NOMBRE = 100;

/** One name of the sheet whose value is moved by hand. */
export interface DatosDeslizador {
  name: string;
  value: number;
  min: number;
  max: number;
  step: number;
  unit: string;
  /** Somebody chose the ends and the step: a number typed beyond them leaves them as they are. */
  aMano?: true;
}

/** Ends in the wrong order and a value outside them stay: older sheets hold them, and they compute. */
export function leeDeslizador(r: RegionRecord, avisa?: (texto: string) => void): DatosDeslizador {
  const min = num(r.min, 0);
  return {
    name: textoHasta(r.name, MAX_NOMBRE, 'el nombre de un deslizador', avisa) || 'x',
    value: num(r.value, min),
    min,
    max: num(r.max, 10),
    step: num(r.step, 0) || 0.1,
    unit: textoHasta(r.unit, MAX_NOMBRE, 'la unidad de un deslizador', avisa),
    ...(r.aMano === true && { aMano: true as const }),
  };
}

/** The ends and the step in another unit of the same kind: 0…10 kg are 0…10 000 g. Nothing for one that measures something else. */
export function recorridoEn(
  unidad: string,
  { min, max, step, unit }: DatosDeslizador,
): Partial<Pick<DatosDeslizador, 'min' | 'max' | 'step'>> {
  if (unidad === unit || !unidad || !unit || !unidadVale(unit)) return {};
  const [antes, ahora] = [parseUnit(unit), parseUnit(unidad)];
  if (!dimEq(antes.dim, ahora.dim)) return {};
  const pasa = (x: number): number => redondea((x * antes.factor + antes.offset - ahora.offset) / ahora.factor);
  return { min: pasa(min), max: pasa(max), step: redondea((step * antes.factor) / ahora.factor) };
}
