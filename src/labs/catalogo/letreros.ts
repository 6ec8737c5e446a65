import { TARJETAS } from './tarjetas';

export interface Letrero {
  titulo: string;
  icono: string;
  pestanas: readonly (readonly [id: string, nombre: string])[];
}

/** What stands on each laboratory's card: its name, its icon and its tabs. The build treats this file like the others. */
export const LETREROS: readonly (readonly [id: string, letrero: Letrero])[] = TARJETAS.flatMap(
  ([id, { nombre, icono, laboratorio }]) =>
    laboratorio
      ? [[id, { titulo: nombre, icono: icono ?? '', pestanas: laboratorio.pestanas.map((p) => [p.id, p.nombre]) }]]
      : [],
);
