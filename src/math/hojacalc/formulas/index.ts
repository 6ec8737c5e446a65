import { registra } from '../../../torv';
import { analiza } from './analiza';
import { noSoportadas } from './compila';
import { aEspanol, canonica, desplaza, reescribe } from './escribe';
import {
  cadaFormula,
  cambiaEstructura,
  formatosTras,
  indiceTras,
  quitaHoja,
  renombraHoja,
  trasEstructura,
  trasHoja,
} from './estructura';
import { FUN, PEREZOSAS, SABE } from './funciones';
import { EN, ES, nombreInterno } from './nombres';
import { porQue } from './porque';
import { recalcula } from './recalcula';
import { tokens } from './tokens';
import { celdaConValor } from './valores';

/** The language of the cells' formulas and what calculates them. */
export const HojaFormulas = {
  ES,
  EN,
  FUN,
  PEREZOSAS,
  SABE,
  nombreInterno,
  tokens,
  analiza,
  reescribe,
  canonica,
  aEspanol,
  desplaza,
  noSoportadas,
  recalcula,
  celdaConValor,
  porQue,
  indiceTras,
  trasEstructura,
  trasHoja,
  cadaFormula,
  cambiaEstructura,
  formatosTras,
  renombraHoja,
  quitaHoja,
};

declare module '../../../torv' {
  interface Modulos {
    HojaFormulas: typeof HojaFormulas;
  }
}
registra('HojaFormulas', HojaFormulas);
