/*
 * Turns the text written in one cell of a vector's row into the vector's new components, or into a
 * message for the user. `aplicaCelda` first refuses columns that do not exist in the given
 * dimension, then reads the text and replaces a component, rescales the vector or turns it. In
 * space the turn goes through spherical coordinates, in the plane through polar ones. The input
 * array is never changed.
 */
import { sinRuido } from '../../../core/numerico/ruido';
import { modulo, polarAComps, redondo } from '../base/aritmetica';
import { cartesianas, esfericas } from './angulos';
import { fmtGrados } from './escribe';
import { leeAngulo, leeNumero } from './lee';

export type CampoCelda = 'x' | 'y' | 'z' | 'mod' | 'theta' | 'phi';
/**
 * `aviso` comes with a change that was made but has a side effect worth telling; `error` means
 * that nothing was changed.
 */
export type Celda = { ok: true; comps: number[]; que: string; aviso?: string } | { ok: false; error: string };

const QUE: Readonly<Record<CampoCelda, string>> = {
  x: 'la componente x',
  y: 'la componente y',
  z: 'la componente z',
  mod: 'el módulo',
  theta: 'el ángulo θ',
  phi: 'el ángulo φ',
};

const falla = (error: string): Celda => ({ ok: false, error });

function ponModulo(comps: readonly number[], r: number, enEspacio: boolean): Celda {
  const que = QUE.mod;
  if (r < 0) {
    const otra = enEspacio ? ' (o cambie φ por 180° − φ)' : '';
    return falla(`El módulo no puede ser negativo: para darle la vuelta al vector, sume 180° a θ${otra}.`);
  }
  // Tested before the null vector, so that writing 0 on a vector that is already null is accepted.
  if (r === 0) {
    const aviso = 'Con módulo 0 el vector queda nulo y pierde su dirección.';
    return { ok: true, comps: comps.map(() => 0), que, aviso };
  }
  const antes = modulo(comps);
  if (!(antes > 0)) {
    return falla(
      `Este vector es nulo: no tiene dirección que conservar. Escriba primero θ${enEspacio ? ' y φ' : ''} (o las componentes) y después el módulo.`,
    );
  }
  // For (3, 4) and a new modulus of 10 the old one is 5, which gives (6, 8).
  return { ok: true, comps: comps.map((c) => redondo(sinRuido((c * r) / antes, r))), que };
}

function giraEnEspacio(comps: readonly number[], campo: 'theta' | 'phi', grados: number): Celda {
  const { r, theta, phi } = esfericas(comps);
  const que = QUE[campo];
  if (phi === null) {
    return falla(
      'Este vector es nulo (módulo 0): no tiene dirección que cambiar. Escriba primero el módulo o las componentes.',
    );
  }
  if (campo === 'theta') {
    // On the z axis x and y are 0, so a turn around that axis would leave the vector as it was.
    return theta === null
      ? falla(
          `Con φ = ${fmtGrados(phi)} el vector apunta por el eje z y θ no lo cambia: escriba primero φ (por ejemplo 60°) y después θ.`,
        )
      : { ok: true, comps: cartesianas(r, grados, phi), que };
  }
  if (grados < 0 || grados > 180) {
    return falla('φ se mide desde +z y va de 0° (hacia arriba) a 180° (hacia abajo).');
  }
  // At 0° or 180° the vector stays vertical and needs no notice. With (0, 0, 5) and φ = 90° it
  // becomes (5, 0, 0), a direction the user did not choose.
  const inclinado = theta === null && grados % 180 !== 0;
  const aviso = 'El vector era vertical (sin θ): se inclinó hacia +x (θ = 0°). Escriba θ para girarlo.';
  return { ok: true, comps: cartesianas(r, theta ?? 0, grados), que, ...(inclinado && { aviso }) };
}

/**
 * In the plane `campo` is not looked at: the caller has already refused φ there.
 */
function gira(comps: readonly number[], campo: 'theta' | 'phi', texto: string, enEspacio: boolean): Celda {
  const leido = leeAngulo(texto);
  if (!leido.ok) return leido;
  if (enEspacio) return giraEnEspacio(comps, campo, leido.grados);
  const r = modulo(comps);
  return r > 0
    ? { ok: true, comps: polarAComps(r, leido.grados), que: QUE.theta }
    : falla('Este vector es nulo (módulo 0): girarlo no cambia nada. Escriba primero el módulo o las componentes.');
}

/** What a vector becomes when one of its cells is written: a new modulus keeps the direction, a new angle the modulus. */
export function aplicaCelda(antes: readonly number[], campo: string, texto: string, dim: number): Celda {
  const enEspacio = dim === 3;
  // Missing components count as 0 and a third one is dropped in the plane. The checks on `z` below
  // keep the index within this length.
  const comps = Array.from({ length: enEspacio ? 3 : 2 }, (_, i) => antes[i] ?? 0);
  if (!enEspacio && campo === 'z') return falla('En el plano no hay componente z.');
  if (!enEspacio && campo === 'phi') return falla('En el plano no hay ángulo φ.');
  if (campo === 'theta' || campo === 'phi') return gira(comps, campo, texto, enEspacio);
  const k = ['x', 'y', 'z'].indexOf(campo);
  if (k < 0 && campo !== 'mod') return falla(`No sé qué casilla es «${campo}».`);
  const leido = leeNumero(texto);
  if (!leido.ok) return leido;
  // This has to come before the replacement: here `k` is −1, which `with` would take as the last
  // component.
  if (campo === 'mod') return ponModulo(comps, leido.valor, enEspacio);
  return { ok: true, comps: comps.with(k, leido.valor), que: QUE[campo as CampoCelda] };
}
