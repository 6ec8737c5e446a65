/*
 * Asks the user whether a document that was read shall come to the sheet. The counts of the
 * lectura become a list with a line for each kind, and below it stand notes on weight, on MathType
 * equations without a picture, on what is left behind and on doubtful parts of equations. Nothing
 * here changes the sheet or the lectura; the answer is just true or false. The pictures must have
 * been prepared before, since a missing img counts as one that cannot be shown.
 */
import type { ServiciosApp } from '../../core/servicios';
import { el } from '../../kits/dom';
import type { BloqueImagen, LecturaDocx } from '../../math/documentos/docx';
import { cuantos, LIM_BYTES, MIB } from '../importar';

const PARA_MATHTYPE =
  'Para traer las ecuaciones de MathType como fórmulas: en Word, guarda el documento como .docx y usa MathType › «Convert Equations» → «Word 2007 and later (OMML) equations» (todo el documento). Luego vuelve a traerlo. O guárdalo como PDF y suéltalo aquí: sale idéntico, como imágenes.';

const corregir = (n: number): string =>
  n === 1 ? 'entra como fórmula (doble clic para corregirla)' : 'entran como fórmulas (doble clic para corregirlas)';

/**
 * Splits the MathType equations into formulas, drawings and those that cannot be seen. With 5
 * equations, 3 of them formulas and 2 left as pictures of which 1 has an img, the line names 3, 1
 * and 1. When all became formulas, the first part leaves out the number, as the line already
 * starts with it.
 */
function deMathtype({ cuenta }: LecturaDocx, dibujos: BloqueImagen[]): string {
  const { mathtype: n, mathtypeFormulas: formulas } = cuenta;
  const vistos = dibujos.filter((b) => b.img).length;
  const ocultos = dibujos.length - vistos;
  const partes = [
    formulas === n ? corregir(n) : formulas > 0 && cuantos(formulas, 'como fórmula', 'como fórmulas'),
    vistos > 0 &&
      `${vistos} como su dibujo, aparte (${vistos === 1 ? 'no trae sus datos o no se entendió' : 'no traen sus datos o no se entendieron'})`,
    ocultos > 0 && `${ocultos} no se pueden ver aquí`,
  ].filter(Boolean);
  const que = cuantos(n, 'ecuación de MathType', 'ecuaciones de MathType');
  return partes.length > 0 ? `${que}: ${partes.join('; ')}` : que;
}

/** What a document holds, a line for each kind. */
function resumen(lectura: LecturaDocx): string[] {
  const { cuenta: c, bloques } = lectura;
  const imagenes = bloques.filter((b) => b.tipo === 'imagen');
  // MathType pictures stay out, as deMathtype tells of them on a line of their own.
  const sin = imagenes.filter((b) => !b.mathtype && !b.img).length;
  const titulos = c.titulos > 0 ? ` (${cuantos(c.titulos, 'título', 'títulos')})` : '';
  const noDibuja = sin > 0 ? ` (${sin} en un formato que el navegador no dibuja)` : '';
  // A kind with a count of zero yields false and drops out; the line of paragraphs stays even at
  // zero.
  return [
    cuantos(c.parrafos, 'párrafo', 'párrafos') + titulos,
    c.tablas > 0 && cuantos(c.tablas, 'tabla', 'tablas'),
    c.ecuaciones > 0 &&
      `${cuantos(c.ecuaciones, 'ecuación de Office', 'ecuaciones de Office')}: entran como fórmulas del texto (doble clic para corregirlas)`,
    c.imagenes > 0 && cuantos(c.imagenes, 'imagen', 'imágenes') + noDibuja,
    c.mathtype > 0 &&
      deMathtype(
        lectura,
        imagenes.filter((b) => b.mathtype),
      ),
    c.enlaces > 0 && cuantos(c.enlaces, 'enlace', 'enlaces'),
  ].filter((linea) => linea !== false);
}

/** A sheet that weighs more cannot be opened again. */
function avisoDePeso({ bloques }: LecturaDocx, app: ServiciosApp): string {
  // Weight is the number of characters in each src, new pictures and those already on the sheet
  // together. Text is not counted, and the warning starts at nine tenths of LIM_BYTES.
  const nuevas = bloques.reduce((suma, b) => suma + (b.tipo === 'imagen' ? (b.img?.src.length ?? 0) : 0), 0);
  const estaban = [...app.doc.regions.values()].reduce((suma, r) => {
    const { src } = r.data as { src?: unknown };
    return suma + (typeof src === 'string' ? src.length : 0);
  }, 0);
  if (nuevas + estaban < 0.9 * LIM_BYTES) return '';
  const mb = Math.round((nuevas + estaban) / MIB);
  return `Con sus imágenes, la hoja pesaría unos ${mb} MB, y una hoja de más de 50 MB no se puede volver a abrir. Parte el documento en dos, o quita imágenes antes.`;
}

/** Tells what a document holds and what stays behind. True when it shall come. */
export async function ventana(lectura: LecturaDocx, nombre: string, app: ServiciosApp): Promise<boolean> {
  const dudas = lectura.problemas.filter((p) => !p.startsWith('ecuación de MathType'));
  const sinDibujo = lectura.bloques.some((b) => b.tipo === 'imagen' && b.mathtype && !b.img);
  const pista = (texto: string): HTMLElement => el('p', { class: 'torv-pista' }, texto);
  // An empty text passes through as it is, and the filter on the body drops it.
  const nota = (texto: string): HTMLElement | '' => texto && el('p', { class: 'torv-nota' }, texto);
  const respuesta = await app.modal({
    title: 'Abrir un documento de Word',
    wide: true,
    body: [
      el('p', null, `«${nombre}» trae:`),
      el(
        'ul',
        { class: 'torv-importa-lista' },
        resumen(lectura).map((linea) => el('li', null, linea)),
      ),
      nota(avisoDePeso(lectura, app)),
      nota(sinDibujo ? PARA_MATHTYPE : ''),
      lectura.avisos.length > 0 ? pista(`No se traen: ${lectura.avisos.join('; ')}.`) : '',
      dudas.length > 0
        ? pista(
            `Partes de ecuaciones que no se entendieron (quedan marcadas con «?»): ${dudas.slice(0, 5).join(', ')}.`,
          )
        : '',
      pista(
        'Entra como regiones de la hoja: el texto se edita como cualquier texto, y cada imagen va aparte, en su sitio. Un solo Ctrl+Z lo quita todo.',
      ),
    ].filter(Boolean),
    buttons: [
      { label: 'Cancelar', value: null },
      { label: 'Traer a la hoja', value: 'si', primary: true },
    ],
  });
  // Only the button that brings it counts as a yes; Cancel gives null.
  return respuesta === 'si';
}
