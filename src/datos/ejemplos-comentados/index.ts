import { PARTE_01 } from './01';
import { PARTE_02 } from './02';
import { PARTE_03 } from './03';
import { PARTE_04 } from './04';
import { PARTE_05 } from './05';
import { PARTE_06 } from './06';
import { numeradas } from './escribe';
import type { AreaComentada, ParteComentada } from './tipos';

export type * from './tipos';

const PARTES: Readonly<Record<string, readonly AreaComentada[]>> = {
  '01': PARTE_01,
  '02': PARTE_02,
  '03': PARTE_03,
  '04': PARTE_04,
  '05': PARTE_05,
  '06': PARTE_06,
};

/** The worked examples, area by area; each part is a sheet of its own. */
export const EJEMPLOS_COMENTADOS: readonly ParteComentada[] = Object.entries(PARTES).map(([parte, areas]) => ({
  parte,
  areas: numeradas(areas),
}));
