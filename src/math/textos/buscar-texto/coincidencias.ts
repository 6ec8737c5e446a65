import { type OpcionesBusqueda, pliega } from './pliega';

const LETRA = /[0-9A-Za-z_\u00C0-\u024F\u0370-\u03FF\u0400-\u04FF]/;

const sigue = (texto: string, i: number): boolean => LETRA.test(texto[i - 1] ?? '') && LETRA.test(texto[i] ?? '');

/** Where `q` occurs, from left to right and never overlapping: start and end of each place. */
export function coincidencias(texto = '', q = '', opciones: OpcionesBusqueda = {}): [number, number][] {
  if (!q) return [];
  const [donde, que] = [pliega(texto, opciones), pliega(q, opciones)];
  const halladas: [number, number][] = [];
  let i = donde.indexOf(que);
  while (i >= 0) {
    const fin = i + que.length;
    const parte = opciones.palabra && (sigue(texto, i) || sigue(texto, fin));
    if (!parte) halladas.push([i, fin]);
    i = donde.indexOf(que, parte ? i + 1 : fin);
  }
  return halladas;
}
