import { registra } from '../../../torv';
import { alLado, ocupa } from '../al-lado';
import { yaVale } from '../definiciones/como-definicion';
import {
  cambia,
  cambianTodas,
  defineNombre,
  defineTodas,
  escribeOtra,
  otrasSinDefinir,
  sinEstropear,
} from '../definiciones/definir';
import { menuDeUnidades } from '../definiciones/menu-unidades';
import { datosSinContar } from '../definiciones/sin-contar';
import { accionesDeMenu, aTexto, eligeDecimales } from '../menu';
import { pesaDudas } from './a-la-vista';
import { datosEnLinea } from './datos/datos-en-linea';
import { revisaOfertas } from './debajo';
import { DUDOSAS } from './dudosas';
import { conSuCuenta } from './ecuaciones/cadena';
import { condicionDe } from './ecuaciones/juntas';
import { sistemaDe } from './ecuaciones/sistema';
import { ESCRITURAS } from './escrituras/escrituras';
import { porPiezas } from './escrituras/por-piezas';
import { FALLIDAS } from './fallidas';
import { comoGrados } from './grados';
import { conLoQueCambia } from './letras/de-otra-letra';
import { cualDeVarias, loQueDuda } from './letras/hallados';
import { otraLetraEnLey } from './letras/sin-derivada';
import { comoSeQuiso } from './probable';

const deLoQueSeDice = {
  alLado,
  DUDOSAS,
  FALLIDAS,
  ESCRITURAS,
  cambianTodas,
  condicionDe,
  cualDeVarias,
  datosEnLinea,
  datosSinContar,
  loQueDuda,
  ocupa,
  otraLetraEnLey,
  otrasSinDefinir,
  pesaDudas,
  revisaOfertas,
  sinEstropear,
  sistemaDe,
  yaVale,
};
const deLoQueSePulsa = {
  accionesDeMenu,
  aTexto,
  cambia,
  comoGrados,
  comoSeQuiso,
  conLoQueCambia,
  conSuCuenta,
  defineNombre,
  defineTodas,
  eligeDecimales,
  escribeOtra,
  menuDeUnidades,
  porPiezas,
};

/** What is said and offered beside a result, and what a press on it does. It comes with the first formula. */
export const Remedios = { ...deLoQueSeDice, ...deLoQueSePulsa };

declare module '../../../torv' {
  interface Modulos {
    Remedios: typeof Remedios;
  }
}
registra('Remedios', Remedios);
