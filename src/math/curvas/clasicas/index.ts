import { registra } from '../../../torv';
import { CARACOLES } from './caracoles';
import { CICLOIDES } from './cicloides';
import { ESPIRALES } from './espirales';
import { fresnel } from './fresnel';
import { INFINITAS } from './infinitas';
import { area, areaInfo, curvatura, integra, longitud, muestras, trozos } from './mide';
import { OVALOS } from './ovalos';
import { parametros } from './parametros';
import { racional } from './piezas';
import { POLIGONALES } from './poligonales';
import { ROSAS } from './rosas';
import { RUEDAS } from './ruedas';
import type { Curva } from './tipos';

export type * from './tipos';

const CURVAS: readonly Curva[] = [
  ...CICLOIDES,
  ...RUEDAS,
  ...CARACOLES,
  ...ROSAS,
  ...ESPIRALES,
  ...OVALOS,
  ...INFINITAS,
  ...POLIGONALES,
];
const POR_ID = new Map(CURVAS.map((c) => [c.id, c]));

/** The classical curves, and what is measured on any of them. */
export const Curvas = {
  CURVAS,
  FAMILIAS: [...new Set(CURVAS.map((c) => c.familia))],
  porId: (id: string): Curva | null => POR_ID.get(id) ?? null,
  parametros,
  muestras,
  trozos,
  longitud,
  area,
  areaInfo,
  curvatura,
  integra,
  fresnel,
  racional,
};

declare module '../../../torv' {
  interface Modulos {
    Curvas: typeof Curvas;
  }
}
registra('Curvas', Curvas);
