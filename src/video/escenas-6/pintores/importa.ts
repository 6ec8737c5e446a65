/*
 * Draws the two cards a region starts with, one for GeoGebra and one for a web address. Both begin
 * with `carta`, which paints the frame and head and returns the box of the network badge; the
 * GeoGebra card highlights the badge with it, and the web card ignores it. Rows sit at fixed
 * offsets from the card's top, so moving one means checking those below.
 */
import { box, linea, resalta } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A, C, type Paleta } from '../../kit/paletas';
import { botonApp } from '../../kit/piezas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import { seg } from '../../kit/tiempo';
import type { Caja, Lienzo } from '../../tipos';

const AVISO = 'necesita conexión';

/** What needs the network says so, at the right end of its card's head. */
function insignia(c: Lienzo, x: number, y: number, P: Paleta): Caja {
  // The 30 is 21 before the words, where the icon goes, and 9 after them. `x` is the right edge,
  // so the badge grows leftwards. The font values must match those the text is drawn with.
  const w = ancho(c, AVISO, 9.5, 600) + 30;
  const caja: Caja = [x - w, y - 9, w, 18];
  box(c, ...caja, { r: 9, fill: P.copperSoft, stroke: P.copper, lw: 1 });
  icono(c, 'fa-solid fa-wifi', x - w + 11, y, 9, P.copper);
  txt(c, AVISO, x - w + 21, y + 0.5, { size: 9.5, w: 600, color: P.copper });
  return caja;
}

/** Card and head that both begin with. */
function carta(c: Lienzo, [x, y, w, h]: Caja, ic: string, titulo: string, P: Paleta): Caja {
  box(c, x, y, w, h, { r: 8, fill: P.surface, stroke: P.line, lw: 1, sombra: 10, sombraColor: 'rgba(20,30,45,.16)' });
  icono(c, ic, x + 18, y + 18, 13, P.accent);
  txt(c, titulo, x + 32, y + 18.5, { size: 12, w: 600, color: P.ink });
  return insignia(c, x + w - 12, y + 18, P);
}

/** What a region of GeoGebra asks first. */
export function tarjetaGeo(c: Lienzo, r: Caja, a: number, lt: number, brillo: number, P: Paleta = A): void {
  const [x, y, w, h] = r;
  con(c, a, () => {
    const aviso = carta(c, r, 'fa-solid fa-shapes', 'GeoGebra', P);
    // `lt % 4` repeats the glow every four units of `lt`, and the window from 3.5 to 4 closes the
    // cycle: at 7.7 the remainder is 3.7, inside it.
    resalta(c, ...aviso, brillo * (1 - seg(lt % 4, 3.5, 4)), C.cobre, lt);
    txt(c, '¿Qué quieres ver aquí?', x + 14, y + 50, { size: 12, w: 600, color: P.ink });
    const boton = { P, tipo: 'sec', wd: w - 28 } as const;
    botonApp(c, 'Un archivo .ggb', x + 14, y + 64, { ...boton, icono: 'fa-solid fa-file-import' });
    botonApp(c, 'Un enlace de geogebra.org', x + 14, y + 94, { ...boton, icono: 'fa-solid fa-link' });
    txt(c, 'O un GeoGebra en blanco, para construir aquí mismo:', x + 14, y + 136, {
      size: 10,
      w: 500,
      color: P.ink3,
      max: w - 28,
    });
    const vacios = ['Clásico', 'Calculadora gráfica', 'Geometría', 'Calculadora 3D', 'CAS', 'Probabilidad'];
    // The 34 is two margins of 14 and a gap of 6. A card 300 wide gives buttons of 133, with the
    // second column running from 153 to 286.
    const medio = (w - 34) / 2;
    for (const [i, s] of vacios.entries()) {
      const [bx, by] = [x + 14 + (i % 2) * (medio + 6), y + 148 + 30 * Math.floor(i / 2)];
      botonApp(c, s, bx, by, { P, tipo: 'suave', size: 10.5, wd: medio });
    }
    icono(c, 'fa-solid fa-wifi', x + 20, y + h - 20, 9, P.ink3);
    const nota = 'GeoGebra se descarga de geogebra.org: necesita internet.';
    txt(c, nota, x + 30, y + h - 20, { size: 9.5, w: 400, color: P.ink3, max: w - 44 });
  });
}

/** What a region of the web asks first; each example may be marked. */
export function tarjetaWeb(c: Lienzo, r: Caja, a: number, marcas: readonly number[], lt = 0, P: Paleta = A): void {
  const [x, y, w, h] = r;
  con(c, a, () => {
    carta(c, r, 'fa-solid fa-globe', 'Web', P);
    box(c, x + 14, y + 40, w - 28, 24, { r: 5, fill: P.surface, stroke: P.line, lw: 1 });
    const pide = 'https://… (YouTube, GeoGebra, PhET, Desmos, Drive, un cuaderno…)';
    txt(c, pide, x + 22, y + 52.5, { size: 9.5, w: 400, color: P.ink3, max: w - 44 });
    txt(c, 'Ejemplos', x + 14, y + 86, { size: 10, w: 600, color: P.ink3 });
    for (const [i, [ic, s]] of (
      [
        ['play', 'Vídeo de YouTube'],
        ['flask', 'PhET: movimiento de proyectiles'],
        ['chart-line', 'Desmos: calculadora'],
      ] as const
    ).entries()) {
      const fila: Caja = [x + 14, y + 100 + 34 * i, w - 28, 28];
      // A list shorter than the examples leaves the rest unmarked. The colours below change fully
      // with any mark above zero; only the highlight receives the amount.
      const marca = marcas[i] ?? 0;
      const lados = marca > 0 ? { fill: P.accentSoft, stroke: P.accent } : { fill: P.surface, stroke: P.lineSoft };
      box(c, ...fila, { r: 5, lw: 1, ...lados });
      resalta(c, ...fila, marca, C.cobre, lt);
      icono(c, `fa-solid fa-${ic}`, x + 30, fila[1] + 14, 11, P.accent);
      txt(c, s, x + 44, fila[1] + 14.5, { size: 11, w: 500, color: P.ink, max: w - 64 });
    }
    // This leaves the callback before the preview and the line under the head, which only cards
    // taller than 240 get. At 240 the preview would be just 16 tall.
    if (h <= 240) return;
    box(c, x + 14, y + 210, w - 28, h - 224, { r: 5, fill: P.sunk });
    icono(c, 'fa-solid fa-globe', x + w / 2, y + 210 + (h - 224) / 2, 30, P.ink4, { a: 0.6 });
    linea(c, x, y + 34, x + w, y + 34, { color: P.lineSoft, w: 1, cap: 'butt' });
  });
}
