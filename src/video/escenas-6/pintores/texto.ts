import { ESCENARIO, F } from '../../kit/escenario';
import { box, linea } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A, C, type Paleta } from '../../kit/paletas';
import { botonApp } from '../../kit/piezas';
import { piezasDe } from '../../kit/piezas-de';
import { brilla, con } from '../../kit/pincel';
import { ancho, parrafo, txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo } from '../../tipos';

/** A sentence of the sheet, large, with its live value; it glows when the value changes. */
export function eco(c: Lienzo, valor: string, a: number, brillo: number): void {
  con(c, a, () => {
    const { x } = ESCENARIO.tema;
    const y = 78;
    const piezas = piezasDe(valor);
    const w = anchoFormula(c, piezas, 26) + 26;
    const x0 = x - 10 - w;
    const letra = { size: 26, w: 400, font: F.serif, color: C.ink };
    txt(c, 'La fuerza es de ', x0, y, { ...letra, align: 'right' });
    txt(c, '.', x0 + w + 3, y, letra);
    con(c, brillo, () => {
      brilla(c, C.cobre, 26 * brillo);
      box(c, x0, y - 21, w, 42, { r: 21, stroke: C.cobre, lw: 3 });
    });
    const stroke = brillo > 0.2 ? C.cobre : C.acento;
    box(c, x0, y - 21, w, 42, { r: 21, fill: 'rgba(110,160,245,.16)', stroke, lw: 2 });
    formula(c, piezas, x0 + 13, y + 9, { tam: 26, color: brillo > 0.3 ? C.cobre : C.acentoHi });
  });
}

/** A plain table of the text. */
export function tabla(
  c: Lienzo,
  x: number,
  y: number,
  filas: readonly (readonly (string | readonly Pieza[])[])[],
  anchos: readonly number[],
  P: Paleta = A,
  a = 1,
  o: { fh?: number; cabecera?: boolean; size?: number; font?: string } = {},
): Caja {
  const { fh = 20, size = 12, font = F.serif } = o;
  const w = anchos.reduce((suma, n) => suma + n, 0);
  const h = fh * filas.length;
  con(c, a, () => {
    if (o.cabecera) box(c, x, y, w, fh, { r: 0, fill: P.sunk });
    const raya = { color: P.lineStrong, w: 1, cap: 'butt' } as const;
    for (let j = 0; j <= filas.length; j++) linea(c, x, y + j * fh, x + w, y + j * fh, raya);
    let cx = x;
    for (const [i, ancha] of [...anchos, 0].entries()) {
      linea(c, cx, y, cx, y + h, raya);
      for (const [j, fila] of filas.entries()) {
        const celda = fila[i];
        const medio = y + (j + 0.5) * fh;
        if (typeof celda === 'string') {
          const fuerte = i === 0 || (o.cabecera && j === 0);
          txt(c, celda, cx + 7, medio + 0.5, { size, w: fuerte ? 600 : 400, font, color: P.ink });
        } else if (celda) formula(c, celda, cx + 7, medio + 0.35 * size, { tam: size, color: P.ink });
      }
      cx += ancha;
    }
  });
  return [x, y, w, h];
}

/** The heading of a quantity with its unit. */
export const magnitud = (nombre: string, unidad: string): Pieza[] => [
  { v: nombre },
  { t: ' (' },
  { t: unidad },
  { t: ')' },
];

/** The panel that checks the spelling; answers where its button «Cambiar» stands. */
export function panelOrto(c: Lienzo, x: number, y: number, P: Paleta, a: number, listo: boolean, press: boolean): Caja {
  const cambiar: Caja = [x + 10, y + 112, ancho(c, 'Cambiar', 9.5, 600) + 20, 18];
  con(c, a, () => {
    box(c, x, y, 205, 160, { r: 8, fill: P.surface, stroke: P.line, lw: 1, sombra: 14 });
    icono(c, 'fa-solid fa-spell-check', x + 17, y + 16, 12, P.accent);
    txt(c, 'Revisar ortografía', x + 30, y + 16.5, { size: 11.5, w: 600, color: P.ink });
    icono(c, 'fa-solid fa-xmark', x + 189, y + 16, 10, P.ink3);
    linea(c, x, y + 32, x + 205, y + 32, { color: P.lineSoft, w: 1, cap: 'butt' });
    if (listo) {
      icono(c, 'fa-solid fa-circle-check', x + 20, y + 62, 15, P.ok);
      for (const [i, s] of ['Todo en orden: no queda', 'nada que corregir.'].entries()) {
        txt(c, s, x + 36, y + 55 + 15 * i, { size: 11, w: 600, color: P.ink });
      }
      return;
    }
    txt(c, 'Ortografía', x + 10, y + 44, { size: 9.5, w: 600, color: P.bad });
    const letra = { size: 9.5, w: 500, lh: 12, color: P.ink };
    parrafo(c, '«Qué» lleva tilde cuando pregunta o exclama.', x + 10, y + 58, 185, letra);
    box(c, x + 10, y + 83, 185, 22, { r: 4, fill: P.accentSoft });
    txt(c, 'Qué', x + 18, y + 94.5, { size: 12, w: 400, font: F.serif, color: P.accent });
    const chico = { P, size: 9.5, h: 18 } as const;
    botonApp(c, 'Cambiar', cambiar[0], cambiar[1], { ...chico, press });
    botonApp(c, 'Cambiar todo', cambiar[0] + cambiar[2] + 5, y + 112, { ...chico, tipo: 'sec' });
    const omitir = botonApp(c, 'Omitir', x + 10, y + 135, { ...chico, tipo: 'sec' });
    botonApp(c, 'Omitir todo', omitir[0] + omitir[2] + 5, y + 135, { ...chico, tipo: 'sec' });
  });
  return cambiar;
}
