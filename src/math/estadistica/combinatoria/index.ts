export { cuentaCollares, cuentaRondas, fact, nCR, nCr, nPr, phi } from './cuentas';
export { big, bigTex, producto } from './escribe';
export {
  collares,
  combinaciones,
  combRep,
  elementosDe,
  esCanonica,
  permDistintas,
  rondasMulti,
  siguientePerm,
  TOPE,
  variaciones,
  varRep,
} from './listas';
