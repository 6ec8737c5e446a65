/** The film's drawing kit, as its scenes and whoever looks at it from outside find it. */
export { lab as tarjetaLab } from '../pintores/lab';
export { GRUPOS } from './cinta';
export { angulo, cota, curva, curvaParam, ejes, punto, vector } from './ejes';
export { ALTO, ANCHO, ESCENARIO, F, RITMO } from './escenario';
export { cuadricula, fondo } from './fondo';
export { box, circulo, cursor, flecha, linea, recorte, resalta, rr, trazo, vidrio } from './formas';
export { anchoFormula, formula, medidaLista, medidaPieza } from './formula';
export { icono } from './iconos';
export { A, A_OSCURO, C } from './paletas';
export { aviso, botonApp, chipRes, menuApp, modalApp } from './piezas';
export { piezasDe } from './piezas-de';
export { regionMat, regionTexto } from './region';
export { bloque, bobina, cable, condensador, espejo, lente, pila, polea, resistencia, resorte } from './simbolos';
export { ancho, contador, etiqueta, ficha, parrafo, pill, puntos, tecla, teclas, titulo, txt } from './texto';
export { clamp, clic, lerp, lin, ruta, seg, vis } from './tiempo';
export { AP, enHoja, panelVariables, tecladoLateral, ventana } from './ventana';
