import { A_MANO, CAMPOS } from '../constantes-clase';
import { FAMILIAS } from '../unidades-clase';

type Seccion = readonly [titulo: string, simbolos: readonly string[]];

const MAS_USADAS = 'm cm km s min h kg g L m/s km/h m/s^2 N J W Pa K degC mol A V ohm deg rad';
const COMPUESTAS = 'kg/m^3 g/cm^3 N*m N/m W/m^2 V/m N/C g/mol mol/L J/(kg*K) J/(mol*K) W/(m*K)';

/** Units by section, each by its symbol. */
export const UNIDADES_TECLADO: readonly Seccion[] = [
  ['Las más usadas', MAS_USADAS.split(' ')],
  ['Compuestas', COMPUESTAS.split(' ')],
  ...FAMILIAS.map((f): Seccion => [f.nombre, f.unidades]),
];

/** Physical constants by section, each by its name on the sheet. */
export const CONSTANTES_TECLADO: readonly Seccion[] = [['Las más usadas', A_MANO], ...CAMPOS];
