import type { Hallazgo } from '../../../core/grafo/tipos';
import type { EstadoFormula } from '../vista';

/** What the algebra engine has found for a formula; null while it works at it, and where it found nothing. */
export const hallazgoDe = ({ _symbolic: s }: Partial<Pick<EstadoFormula, '_symbolic'>>): Hallazgo | null =>
  (s && !s.pending && s.ok && s.hallazgo) || null;
