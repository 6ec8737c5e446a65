import { TARJETAS } from '../../../labs/catalogo/tarjetas';
import { box, circulo, linea, recorte, vidrio } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { C, type Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { contador, txt } from '../../kit/texto';
import { seg } from '../../kit/tiempo';
import type { Caja, Lienzo, Reloj, Zonas } from '../../tipos';

interface LabDicho {
  nombre: string;
  icono: string;
}

/** The laboratories by their groups, as the ribbon has them. */
const LABS: readonly (readonly [grupo: string, labs: readonly LabDicho[]])[] = (() => {
  const grupos = new Map<string, LabDicho[]>();
  for (const [, { laboratorio }] of TARJETAS) {
    if (!laboratorio) continue;
    const suyos = grupos.get(laboratorio.grupo) ?? [];
    suyos.push({ nombre: laboratorio.largo ?? laboratorio.titulo, icono: laboratorio.icono ?? 'fa-solid fa-flask' });
    grupos.set(laboratorio.grupo, suyos);
  }
  return [...grupos];
})();

const CUANTOS = LABS.reduce((suma, [, labs]) => suma + labs.length, 0);

/** The ribbon's tab of laboratories in two rows; answers the place of each. */
export function cintaLabs(c: Lienzo, r: Caja, P: Paleta, marca?: string): Zonas {
  const [x, y, w, h] = r;
  const zonas: Zonas = {};
  recorte(c, [x, y, w - 30, h], () => {
    let gx = x + 8;
    for (const [grupo, labs] of LABS) {
      for (const [i, { nombre, icono: ic }] of labs.entries()) {
        const caja: Caja = [gx + Math.floor(i / 2) * 96, y + 3 + (i % 2) * 18, 93, 16];
        const suya = nombre === marca;
        zonas[nombre] = caja;
        if (caja[0] > x + w) continue;
        box(c, ...caja, { r: 3, fill: suya ? P.accentSoft : P.surface, stroke: suya ? P.accent : P.lineSoft, lw: 0.8 });
        icono(c, ic, caja[0] + 8, caja[1] + 8, 8.5, P.accent);
        txt(c, nombre, caja[0] + 16, caja[1] + 8.5, { size: 7, w: 600, color: P.ink, max: 74 });
      }
      const fin = gx + Math.ceil(labs.length / 2) * 96;
      txt(c, grupo.toUpperCase(), (gx + fin - 3) / 2, y + h - 7, { size: 7, w: 500, color: P.ink3, align: 'center' });
      linea(c, fin + 2, y + 6, fin + 2, y + h - 6, { color: P.line, w: 1, cap: 'butt' });
      gx = fin + 6;
    }
  });
  box(c, x + w - 24, y + 12, 16, 22, { r: 4, fill: P.surface, stroke: P.line, lw: 1 });
  icono(c, 'fa-solid fa-chevron-right', x + w - 16, y + 23, 8, P.ink2);
  return zonas;
}

/** When the first sentence names each group. */
const DICE = [0.46, 0.52, 0.59, 0.67, 0.74, 0.79, 0.86, 0.93];

/** All groups, enlarged, each lit up while it is named. */
export function grupos(c: Lienzo, u: number, k: Reloj, a: number): void {
  con(c, a, () => {
    vidrio(c, 116, 244, 1048, 330, { fill: 'rgba(15,22,31,.97)' });
    const cuenta = contador(CUANTOS, seg(u, k.b(0, 0.06), k.b(0, 0.3)));
    txt(c, cuenta, 150, 288, { size: 44, w: 700, color: C.cobre });
    txt(c, 'laboratorios en ocho grupos', 214, 292, { size: 21, w: 500, color: C.mut });
    for (const [i, [nombre, labs]] of LABS.entries()) {
      const gx = 148 + 127 * i;
      const tg = k.b(0, DICE[i]);
      const on = seg(u, tg - 0.004, tg + 0.004);
      const sigue = DICE[i + 1];
      const activo = u >= tg && (sigue === undefined || u < k.b(0, sigue));
      txt(c, nombre, gx, 344, {
        size: 19,
        w: 600,
        max: 88,
        color: activo ? C.cobre : on > 0 ? C.ink : C.tenue,
        glow: activo ? 10 : undefined,
      });
      linea(c, gx, 360, gx + 108, 360, { color: activo ? C.cobre : C.linea, w: 2 });
      const dos = labs.length > 4;
      for (const [j, { icono: ic }] of labs.entries()) {
        const [cx, cy] = [gx + 18 + (dos ? 46 * (j % 2) : 0), 392 + 44 * (dos ? Math.floor(j / 2) : j)];
        const s = 0.6 + 0.4 * on;
        con(c, 0.3 + 0.7 * on, () => {
          const borde = activo ? C.cobre : C.acento;
          circulo(c, cx, cy, 17 * s, { fill: 'rgba(110,160,245,.14)', stroke: borde, lw: 1.6 });
          icono(c, ic, cx, cy, 17 * s, activo ? C.cobre : C.acentoHi);
        });
      }
      txt(c, labs.length, gx + 108, 344, { size: 15, w: 500, color: C.tenue, align: 'right', a: on });
    }
  });
}
