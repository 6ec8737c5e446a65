import { registra } from '../../torv';
import {
  cuerposDe,
  dentroDeFunciones,
  esFuncionProg,
  funcionesLocales,
  nuevaRama,
  nuevoId,
  plantilla,
  recorre,
  renueva,
} from './arbol';
import { BOTONES } from './botones';
import { cabe, mueve, ubica } from './mueve';
import * as porvenir from './porvenir';
import { normaliza } from './sanea';
import { TIPOS } from './tarjetas';

export * from './tipos';

/** Programs of blocks: their tree, its reading, checking and running. */
export const Programa = {
  TIPOS,
  BOTONES,
  plantilla,
  nuevaRama,
  recorre,
  renueva,
  cuerposDe,
  ubica,
  cabe,
  mueve,
  nuevoId,
  normaliza,
  esFuncionProg,
  funcionesLocales,
  dentroDeFunciones,
  ...porvenir,
};

declare module '../../torv' {
  interface Modulos {
    Programa: typeof Programa;
  }
}
registra('Programa', Programa);
