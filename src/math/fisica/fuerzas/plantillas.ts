import type { Fisica, TipoFisica } from './tipos';

/** What each physics template computes. */
const TIPO = {
  semaforo: 'equilibrio',
  nudo: 'equilibrio',
  libre: 'equilibrio',
  piso: 'rozamiento',
  plano: 'rozamiento',
  barra: 'momento',
  bote: 'relativa',
  cadena: 'cadena',
  polea: 'cadena',
} as const satisfies Record<string, TipoFisica>;

export type PlantillaFisica = keyof typeof TIPO;

export const PLANTILLAS_FISICA = Object.keys(TIPO) as PlantillaFisica[];

export const tipoDe = (f: Pick<Fisica, 'plantilla'>): TipoFisica => TIPO[f.plantilla];

/** Blocks joined by a rope over a pulley. */
export const esMontaje = (f: Pick<Fisica, 'plantilla'> | null | undefined): boolean => !!f && tipoDe(f) === 'cadena';
