/*
 * Turns an embedded object or old drawing into a mark for the text and a picture for the list.
 * Equations get a running number that ties both together; other objects leave no mark in the text.
 */
import { avisa, avisaObjeto } from './avisos';
import { imagen, medidasVml } from './imagenes';
import type { BloqueImagen, Lectura } from './tipos';
import { atributo, dentro, type Nodo } from './xml';

export const esEcuacion = (programa: string): boolean => /^(?:equation\.|mathtype)/i.test(programa);

function marca(numero: number, dibujo: BloqueImagen | null): string {
  const donde = !dibujo ? 'sin dibujo' : dibujo.dibujable ? 'va aparte, como imagen' : 'no se puede ver aquí';
  return `<b>[ecuación de MathType ${numero}: ${donde}]</b>`;
}

/** An old drawing or an embedded object: its HTML in the line, and its picture for the list. */
export function objeto(l: Lectura, n: Nodo, imagenes: BloqueImagen[]): string {
  const [ole] = dentro(n, 'o:OLEObject');
  const programa = atributo(ole, 'ProgID') ?? '';
  const ecuacion = esEcuacion(programa);
  // Counted before the picture is looked up, so an equation without one still uses up its number.
  const numero = ecuacion ? ++l.cuenta.mathtype : undefined;
  if (dentro(n, 'w:txbxContent').length > 0) avisa(l, 'cuadros');
  const [datos] = dentro(n, 'v:imagedata');
  if (!datos && ole) avisaObjeto(l, programa);
  const dibujo = datos ? imagen(l, atributo(datos, 'r:id'), medidasVml(dentro(n, 'v:shape')[0])) : null;
  if (dibujo) {
    // Equations have their own count and stay out of that of the images.
    if (!ecuacion) l.cuenta.imagenes++;
    imagenes.push(numero === undefined ? dibujo : { ...dibujo, mathtype: true, numero });
  }
  if (numero === undefined) return '';
  // Noted for each equation, even when its picture can be shown.
  l.problemas.push(`ecuación de MathType ${numero}: no trae sus datos (solo su dibujo)`);
  return marca(numero, dibujo);
}
