import type { RegionRecord } from '../../core/documento/tipos';
import { textoHasta } from '../../core/hoja';
import { num } from '../../math/controles/numeros';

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
