/** What people type in a plain field, as the language of the sheet. */
export { avisosDeLectura } from './avisos';
export { avisoDeColumnas, avisoDeComas, avisoDeEscritura } from './base';
export { comaDecimal } from './coma';
export { comoCampo } from './como-campo';
export {
  avisoDeMiles,
  botonDeMiles,
  milesDudosos,
  milesEnDatos,
  type Signos,
  signosDe,
  sinComaDeMiles,
  sinSignoDeMiles,
} from './decimal-o-miles';
export { dudaDeAngulo } from './duda-de-angulo';
export { latexDe } from './latex';
export { conMedios, type Hoja, hojaDe, ladosDe, lee, leeMedidas, sinCabeza } from './lee';
export { type Exigencias, leeNumero, type NumeroLeido } from './lee-numero';
export { avisoDeLetra } from './letras';
export {
  filasConComas,
  lista,
  palabrasConDecimales,
  partirLista,
  partirPalabras,
  partirPares,
  sinParentesis,
} from './lista';
export { compruebaLlamadas, lecturasDe, llamadaSuelta } from './llamadas';
export { avisoDeTurno, juntaMiles, juntaMilesDePares, juntaMilesSeguros } from './miles';
export { nombreDeHoja, nombreGuardado, nombresDeFormula } from './nombres';
export { escribeNumero, type Lugar, numero, valor } from './numero';
export { separaFunciones } from './pegadas';
