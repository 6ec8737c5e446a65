import type { Motivo } from '../../../../core/comun/errores';

/** The name whose missing value leaves a formula without its own. */
export const sinValor = (motivo: Motivo | undefined): string | null =>
  motivo?.clase === 'sin-valor' ? motivo.nombre : null;
