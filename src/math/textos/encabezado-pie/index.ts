/*
 * Gathers the functions and constants of the modules beside it into one object and registers that
 * object under the name `EncabezadoPie`. A record goes through `sanea` first; `planLimpio` then
 * gives the texts of one page and `estiloFranja` their look. `plan`, `estiloFranja` and `latex`
 * also take a raw record and clean it themselves. Importing the module is enough to register it.
 */
import { registra } from '../../../torv';
import { campos } from './campos';
import { DISENOS } from './clasicos';
import { decoracion } from './dibuja';
import { planEncajar } from './encaja';
import { planPorFilas } from './filas';
import { estiloFranja } from './franja';
import { disenoQueSePinta, galeria } from './galeria';
import { latex, texFormato } from './latex';
import { COLORES, RE_LETRA, TAM, TOPE_TEXTO, TOPES, ZONAS } from './limites';
import { letraCss, logoLimpio, POR_DEFECTO, sanea } from './limpia';
import { FORMATOS, numero, romano } from './numero';
import { plan, planLimpio, zonaDelNumero, zonaGuardada } from './plan';
import { corta } from './texto';
import {
  aplicaFormato,
  conCambio,
  conFormato,
  estiloLimpio,
  formatoEn,
  insertaTexto,
  normalizaEspacios,
  quitaFormato,
  quitaPorDefecto,
  quitaTexto,
  saneaTrozos,
  textoDeTrozos,
  trozoLimpio,
  trozosEscritos,
} from './trozos';

export type { EstiloFranja, Fondo } from './franja';
export type { CategoriaGaleria } from './galeria';
export type { PlanPagina } from './plan';
export type { Base } from './trozos';

/** Header and footer of a sheet: the record, what each page shows of it, and how a band looks. */
export const EncabezadoPie = {
  ZONAS,
  TAM,
  TOPES,
  TOPE_TEXTO,
  RE_LETRA,
  COLORES,
  DISENOS,
  FORMATOS,
  POR_DEFECTO,
  sanea,
  galeria,
  disenoQueSePinta,
  trozoLimpio,
  estiloLimpio,
  saneaTrozos,
  trozosEscritos,
  logoLimpio,
  textoDeTrozos,
  conFormato,
  conCambio,
  formatoEn,
  aplicaFormato,
  quitaFormato,
  insertaTexto,
  quitaTexto,
  corta,
  normalizaEspacios,
  quitaPorDefecto,
  letraCss,
  romano,
  numero,
  campos,
  plan,
  planLimpio,
  zonaDelNumero,
  zonaGuardada,
  estiloFranja,
  decoracion,
  planEncajar,
  planPorFilas,
  latex,
  texFormato,
};

/**
 * The entry takes its type from the object itself, so a member added there needs no second
 * declaration. The key has to match the name passed to `registra`.
 */
declare module '../../../torv' {
  interface Modulos {
    EncabezadoPie: typeof EncabezadoPie;
  }
}
registra('EncabezadoPie', EncabezadoPie);
