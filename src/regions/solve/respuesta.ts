import type { Valor } from '../../core/evaluador/valores';
import { anotaEspera } from '../../core/grafo/prueba';
import type { Respuesta } from '../../core/grafo/tipos';
import type { Accion, ExtraResolver, Hecha, Vista } from './tipos';

export type Evaluada = Respuesta & { extra: ExtraResolver };

const kind = 'solve';

/** Nothing yet: the formulas below are told to wait. */
export function enEspera(quien: string, pendiente: string, conMotor = false): Evaluada {
  anotaEspera();
  return {
    kind,
    error: `${quien} todavía está calculando`,
    extra: { vista: { pendiente, conMotor }, pending: true },
  };
}

export const fallida = (error: string, pasos: Hecha['pasos'] = [], ofertas: Accion[] = []): Evaluada => ({
  kind,
  error,
  extra: { vista: { error, pasos, ofertas } },
});

/** An answer, with the values that the sheet gets by name. Names without one are told to be symbolic. */
export function lograda(
  texto: string,
  vista: Extract<Vista, { hecha: Hecha }>,
  valores: Record<string, Valor>,
): Evaluada {
  const [value] = Object.values(valores);
  return {
    kind,
    display: { latex: vista.hecha.latex, texto },
    ...(value ? { value, valores } : { needsSymbolic: true }),
    extra: { vista },
  };
}
