import { GRUPOS } from '../../ui/sin-red/textos';
import { escena } from '../escena';
import { box, linea } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A } from '../kit/paletas';
import { botonApp, modalApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { hojaEjemplo } from '../pintores/hoja-ejemplo';
import { lemas } from '../pintores/rotulo';
import type { Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { botonColor, type FilaSinRed, listaSinRed, tableta } from './pintores/sin-red';

const FILAS: readonly FilaSinRed[] = (
  [
    ['nucleo', 'gris'],
    ['letras', 'si'],
    ['numerico', 'si'],
    ['graficas', 'no'],
  ] as const
).map(([id, estado]) => [GRUPOS[id]!.nombre, GRUPOS[id]!.desc, estado]);

/** The dialog that fetches what a class without a network needs. */
function dialogo(c: Lienzo, m: Momento): Zonas {
  const aM = m.ve([0, 0.5], [2, 0.1]);
  const baja = m.en([1, 0.22]);
  const listo = m.u >= m.en([1, 0.74]);
  const [x, y, w, h] = [350, 222, 580, 316] as const;
  modalApp(c, x, y, w, h, 'Preparar para clase sin conexión', { a: aM, icono: 'fa-solid fa-plane' });
  const [bx, bw, ly] = [x + 16, w - 32, y + 52] as const;
  const zonas: Zonas = {};
  con(c, aM, () => {
    box(c, bx, ly, bw, 164, { r: 6, fill: A.surface, stroke: A.line, lw: 1 });
    const cada = (m.en([1, 0.72]) - baja) / 3;
    const filas = listaSinRed(c, bx, ly, bw, FILAS, (i) => listo || m.u > baja + 0.01 + (i + 1) * cada, 1);
    zonas.opcion = filas[2]!;
    const p = Math.max(0, Math.min(1, (m.u - baja) / (m.en([1, 0.72]) - baja)));
    box(c, bx, ly + 176, bw, 6, { r: 3, fill: A.sunk });
    box(c, bx, ly + 176, bw * p, 6, { r: 3, fill: listo ? A.ok : A.accent });
    if (listo) {
      icono(c, 'fa-solid fa-circle-check', bx + 8, ly + 198, 13, A.ok);
      txt(c, 'Listo: funciona sin conexión.', bx + 20, ly + 198.5, { size: 11, w: 600, color: A.ok });
    }
    const pie = y + h - 36;
    zonas.baja = botonApp(c, 'Descargar y comprobar', x + w - 164, pie, { press: m.u >= baja && !listo });
    botonColor(c, 'Borrar lo guardado', bx, pie, { color: A.bad, icono: 'fa-solid fa-trash' });
  });
  return zonas;
}

export const cap46 = escena(46, {
  draw: toma(PARTE, {
    ventana: (m) =>
      m.u >= m.en([2, 0.1])
        ? undefined
        : { a: 1 - m.entra([2, 0, 0.1]), pestana: 'Ayuda', marcar: 'Preparar para clase sin conexión' },
    dialogo,
    encima: (c, m) => {
      const a = m.entra([2, 0.1]);
      const [sx, sy, sw, sh] = tableta(c, 300, 140, 680, 440, a);
      con(c, a, () => {
        box(c, sx + 40, sy + 36, sw - 80, sh - 36, { r: 0, fill: A.paper });
        linea(c, sx + 40, sy + 36, sx + sw - 40, sy + 36, { color: A.line, w: 1, cap: 'butt' });
        hojaEjemplo(c, sx + 60, sy + 26, 1.6, { alfas: [0.2, 0.3, 0.4, 0.55].map((f) => m.entra([2, f])) });
      });
      lemas(c, m, [
        ['antes de clase, con wifi', 'wifi'],
        ['espere a que diga «guardado»', 'download'],
        ['y en clase, sin red', 'plane'],
      ]);
      return {};
    },
    cerca: [
      [
        [366, 262, 548, 262],
        [0, 0.56],
      ],
      [undefined, [2]],
    ],
    raton: [
      [[0, 0.42], 'cinta:Preparar para clase sin conexión', true],
      [[1, 0.1], 'opcion', false],
      [[1, 0.22], 'baja', true],
    ],
  }),
});
