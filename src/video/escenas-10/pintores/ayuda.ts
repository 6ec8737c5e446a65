import { EJEMPLOS } from '../../../ui/manual/catalogo';
import { F } from '../../kit/escenario';
import { box, linea, recorte } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { menuApp, modalApp } from '../../kit/piezas';
import { con } from '../../kit/pincel';
import { ancho, parrafo, txt } from '../../kit/texto';
import type { Caja, Lienzo, Zonas } from '../../tipos';

const PAGINAS = [
  ['layer-group', 'Hojas de ejemplo'],
  ['ruler', 'Unidades'],
  ['triangle-exclamation', 'Cuando una fórmula se queja'],
  ['film', 'El video tutorial'],
] as const;
const DEMO = ['4 m + 23 cm =', '72 km/h = m/s', '2.5 kN · 3 m = kJ'];
const BUSCA = 'unidades';

/** The manual, in which somebody looks for a word; answers where its page leads to the film. */
export function manual(c: Lienzo, a: number, escrito: number): Zonas {
  const [mx, my, mw, mh] = [110, 142, 1060, 436];
  const [x, y, , h] = modalApp(c, mx, my, mw, mh, 'Manual de Torvaly', { a });
  const lista = 300;
  const zonas: Zonas = {
    video: [x + lista + 24 + ancho(c, 'Abrir el ejemplo · ', 19), y + 318, ancho(c, 'verlo en el video', 19), 26],
  };
  con(c, a, () => {
    linea(c, x + lista, y, x + lista, y + h - 1, { color: A.lineSoft, w: 1, cap: 'butt' });
    box(c, x + 14, y + 14, lista - 28, 38, { r: 6, fill: A.surface, stroke: A.accent, lw: 2 });
    icono(c, 'fa-solid fa-magnifying-glass', x + 34, y + 33, 15, A.ink2);
    const letra = { size: 18, w: 400, color: A.ink };
    if (escrito > 0) txt(c, BUSCA, x + 52, y + 33.5, { ...letra, p: escrito });
    else txt(c, 'Buscar en el manual', x + 52, y + 33.5, { ...letra, color: A.ink3 });
    if (escrito < 1) return;
    for (const [i, [ic, nombre]] of PAGINAS.entries()) {
      const fy = y + 66 + 42 * i;
      const esta = nombre === 'Unidades';
      if (esta) box(c, x + 14, fy, lista - 28, 36, { r: 5, fill: A.accentSoft });
      icono(c, `fa-solid fa-${ic}`, x + 34, fy + 18, 15, A.ink2);
      txt(c, nombre, x + 54, fy + 18.5, { ...letra, size: 17, w: esta ? 600 : 400, max: lista - 76 });
    }
    const px = x + lista + 24;
    txt(c, 'Unidades', px, y + 30, { size: 24, w: 600, color: A.ink });
    txt(c, 'Se escriben detrás del número, y la hoja convierte sola.', px, y + 72, { ...letra, size: 19 });
    box(c, px, y + 94, 640, 104, { r: 5, fill: A.sunk });
    for (const [i, s] of DEMO.entries()) {
      txt(c, s, px + 16, y + 118 + 28 * i, { ...letra, size: 19, font: F.mono });
    }
    const pide =
      'Una unidad detrás del «=» pide el resultado en ella. Si sumas metros con segundos, la hoja lo dice en vez de dar un número.';
    parrafo(c, pide, px, y + 228, 680, { ...letra, size: 19, lh: 28 });
    txt(c, 'Abrir el ejemplo', px, y + 331, { ...letra, size: 19, color: A.accent });
    const [vx, , vw] = zonas.video!;
    txt(c, '·', vx - 12, y + 331, { ...letra, size: 19, color: A.ink3 });
    txt(c, 'verlo en el video', vx, y + 331, { ...letra, size: 19, color: A.accent });
    linea(c, vx, y + 343, vx + vw, y + 343, { color: A.accent, w: 1.2 });
  });
  return zonas;
}

const S = 1.7;
const FILA = 22;

/** The menu of example sheets under its button, as far as the window has room for it. */
export function menuEjemplos(c: Lienzo, [bx, by, , bh]: Caja, a: number, marca: number | undefined): void {
  const y = by + bh + 6;
  const filas = EJEMPLOS.slice(0, Math.floor((584 - y) / S / FILA)).map(
    ({ icono: ic, nombre }) => [ic, nombre] as const,
  );
  con(c, a, () => {
    c.translate(bx, y);
    c.scale(S, S);
    menuApp(c, 0, 0, filas, { w: 260, fh: FILA, marca });
    const bajo = filas.length * FILA + 8;
    recorte(c, [1, bajo - 30, 258, 29], () => {
      const velo = c.createLinearGradient(0, bajo - 30, 0, bajo);
      velo.addColorStop(0, 'rgba(255,255,255,0)');
      velo.addColorStop(1, A.surface);
      c.fillStyle = velo;
      c.fillRect(1, bajo - 30, 258, 29);
    });
  });
}
