import { registra } from '../../../torv';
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
import { compila } from './compila';
import { ejecuta } from './corre';
import { iguales, normalizaTexto, ordena } from './corre/compara';
import { acabaEn } from './corre/cuenta';
import { comoFuncion, preparaLlamada } from './funcion';
import { leeCaso, leeEn } from './lee/caso';
import { comparaArriba, literal, parteArriba, partesTexto, sacaTextos } from './lee/comillas';
import { condicion } from './lee/condicion';
import { firmaTexto, leeFirma } from './lee/firma';
import { elementoDe } from './lee/renglon';
import { cabe, mueve, ubica } from './mueve';
import { normaliza } from './sanea';
import { TIPOS } from './tarjetas';
import { aTex, completaTex, texParaCampo, textoDeCampo } from './tex';
import { deTexto, dondeVaCierre, programaDe } from './texto';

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
  partesTexto,
  sacaTextos,
  literal,
  leeFirma,
  firmaTexto,
  parteArriba,
  comparaArriba,
  condicion,
  leeCaso,
  leeEn,
  elementoDe,
  compila,
  ejecuta,
  acabaEn,
  iguales,
  ordena,
  normalizaTexto,
  preparaLlamada,
  comoFuncion,
  aTex,
  texParaCampo,
  textoDeCampo,
  completaTex,
  deTexto,
  dondeVaCierre,
  programaDe,
};

declare module '../../../torv' {
  interface Modulos {
    Programa: typeof Programa;
  }
}
registra('Programa', Programa);
