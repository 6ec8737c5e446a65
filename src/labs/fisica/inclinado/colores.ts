import { LabRegion } from '../../../regions/lab';
import type { Tinta } from '../tipos';

/** A colour for each force, beside those of all motions. */
export const coloresPlano = (T: Tinta) => {
  const { tok } = LabRegion;
  const sup = tok('--opt-superficie', '#0284c7');
  return {
    ...T,
    /** The plane; the bodies. */
    sup,
    obj: tok('--opt-objeto', '#7a4a12'),
    N: sup,
    /** Friction, and the heat that it makes. */
    f: tok('--opt-rayo-2', '#c2185b'),
    F: tok('--opt-rayo-3', '#5b2fc9'),
    T: tok('--opt-rayo-4', '#0f9080'),
    /** The net force, and kinetic energy. */
    neta: tok('--opt-rayo-1', '#e8500a'),
    w: tok('--warn', '#b4611d'),
  };
};

export type ColoresPlano = ReturnType<typeof coloresPlano>;
