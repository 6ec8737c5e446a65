import type { Respuesta } from '../../core/grafo/tipos';
import { scalar } from '../../core/unidades/magnitud';
import { Quantity } from '../../core/unidades/tipos';
import type { ExtraResolver, Hecha, Vista } from './tipos';

export type Evaluada = Respuesta & { extra: ExtraResolver };

const kind = 'solve';

/** Nothing yet: the formulas below are told to wait. */
export const enEspera = (pendiente: string, conMotor = false): Evaluada => ({
  kind,
  error: 'el bloque Resolver todavía está calculando',
  extra: { vista: { pendiente, conMotor }, pending: true },
});

export const fallida = (error: string, pasos: Hecha['pasos'] = []): Evaluada => ({
  kind,
  error,
  extra: { vista: { error, pasos } },
});

/** An answer; without a value the names of the region have none either. */
export function lograda(texto: string, vista: Extract<Vista, { hecha: Hecha }>, value?: Respuesta['value']): Evaluada {
  return {
    kind,
    display: { latex: vista.hecha.latex, texto },
    ...(value ? { value } : { needsSymbolic: true }),
    extra: { vista },
  };
}

export const conMedida = (si: number, dim: Quantity['dim'] | null): Quantity =>
  dim ? new Quantity(si, dim) : scalar(si);
