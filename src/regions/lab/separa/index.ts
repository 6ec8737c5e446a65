import type { CeldaLab, ResultadoLab } from '../tipos';
import { separaTxt } from './llano';
import { limpiaObjetos } from './objetos';
import { separaTex } from './tex';

export { limpiaObjetos, separaTex, separaTxt };

type ConTexto = { tex?: unknown; txt?: unknown; nota?: unknown; nombre?: unknown };

const esObjeto = <T>(v: T): v is T & object => typeof v === 'object' && v !== null;

/** Shorter texts hold neither a list nor a power of ten: a truth table has 50,000 of them. */
const CORTO = 4;

function llano(de: ConTexto, ...claves: (keyof ConTexto)[]): void {
  for (const clave of claves) {
    const texto = de[clave];
    if (typeof texto === 'string' && texto.length >= CORTO) de[clave] = separaTxt(texto);
  }
}

function enTex(de: ConTexto): void {
  if (typeof de.tex === 'string') de.tex = separaTex(de.tex);
}

const conCeldas = (fila: readonly (string | number | CeldaLab)[]): (string | number | CeldaLab)[] =>
  fila.map((celda) => {
    if (typeof celda === 'string') return separaTxt(celda);
    if (typeof celda !== 'object' || celda === null) return celda;
    enTex(celda);
    llano(celda, 'txt');
    return celda;
  });

/** Brings what a calculation answered into the form in which it is shown: separators of lists, points that exist. */
export function separaListas(r: ResultadoLab): ResultadoLab {
  for (const chip of r.resultados?.filter(esObjeto) ?? []) {
    if (chip.tex === undefined) llano(chip, 'txt');
    else enTex(chip);
  }
  for (const paso of r.pasos?.filter(esObjeto) ?? []) {
    enTex(paso);
    llano(paso, 'txt', 'nota');
  }
  if (r.tabla?.filas) r.tabla = { ...r.tabla, filas: r.tabla.filas.map((fila) => (fila ? conCeldas(fila) : [])) };
  if (r.nota) r.nota = separaTxt(r.nota);
  if (r.aviso) r.aviso = separaTxt(r.aviso);
  if (r.objetos) {
    for (const o of r.objetos.filter(esObjeto)) llano(o, 'txt', 'nombre');
    r.objetos = limpiaObjetos(r.objetos);
  }
  return r;
}
