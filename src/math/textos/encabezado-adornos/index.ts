import { registra } from '../../../torv';
import { aclara, contraste, gira, luminancia, mezcla, oscurece } from './color';
import { decoracion } from './decoracion';
import './disenos';
import { CATEGORIAS, DISENOS } from './registro';
import { fondoBajoTexto, fondosBajoTexto, tinta } from './tinta';

export type { Categoria, Diseno } from './registro';

/** Drawn ornaments for the bands of a page, and the ink that can be read on them. Every result is text. */
export const EncabezadoAdornos = {
  CATEGORIAS,
  DISENOS: DISENOS as readonly (typeof DISENOS)[number][],
  decoracion,
  tinta,
  fondosBajoTexto,
  fondoBajoTexto,
  contraste,
  _colores: { mezcla, aclara, oscurece, gira, luminancia },
};

declare module '../../../torv' {
  interface Modulos {
    EncabezadoAdornos: typeof EncabezadoAdornos;
  }
}
registra('EncabezadoAdornos', EncabezadoAdornos);
