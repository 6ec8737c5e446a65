/** What many laboratories need beside the framework. */
export { junta } from './avisos';
export { anchoTxt, conLetrasQueCaben, estimaPx, PLANO_BAJO, vistaQueCabe } from './cabe';
export { type Ceros, ceros } from './ceros';
export { type ColoresCircuito, cable, coloresCircuito, letrero, nudo, pieza, SIN_EJES } from './circuito';
export { type Colores, colores, rgba } from './colores';
export { coteja } from './cotejo';
export { parametrica, ptsArco, ptsCaja, ptsCirculo } from './curvas';
export { escena, type OpcionesEscena } from './escena';
export { conDecimal, exacto, llano, par, suma } from './exacto';
export { formulaTex, funcionTex, numeroTex } from './formula';
export { celdasDe, filasDeMatriz, sinCorchetes } from './matriz';
export { area, curva, flecha, linea, PAPEL, PLANO, puntos, rangoDe, rangoY, texto, vistaDe } from './objetos';
export { leePares, type Pares } from './pares';
export { type Raices, raicesDe } from './raices';
export { si, siTex, unidadEje, unidadTiempo } from './si';
export { derivadaTex, paraMotor, pasosDelMotor, simbolico } from './simbolico';
export { acorta } from './tabla';
export { claveDe } from './ventana';
