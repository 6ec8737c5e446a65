import { modulo } from '../base/aritmetica';
import { grados } from '../base/escribe';
import { directores as deTabla } from '../tabla/angulos';

const SIN_DIRECCION = 'α, β, γ = — (el vector nulo no tiene dirección)';

/** The angles of a space vector with the axes, in degrees. The null vector has none, never 90°. */
export function directores(comps: readonly number[]) {
  const d = deTabla(comps);
  if (!d) return { ok: false as const, legible: SIN_DIRECCION };
  const { alfa, beta, gamma = 90, cosenos: cos } = d;
  const legible = `α = ${grados(alfa)}, β = ${grados(beta)}, γ = ${grados(gamma)}`;
  return { ok: true as const, modulo: modulo(comps), cos, angulos: [alfa, beta, gamma], legible };
}
