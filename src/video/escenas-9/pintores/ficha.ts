import { box, circulo } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import { COL, coma, nom } from '../../pintores/vectores/comun';
import { casilla } from '../../pintores/vectores/tabla';
import type { Caja, Lienzo, Zonas } from '../../tipos';

/** What the card says of a vector that points so many degrees east of north. */
export interface DatosFicha {
  nombre: string;
  color: string;
  modulo: number;
  /** Degrees from north towards east. */
  rumbo: number;
  unidad: string;
  foco?: string;
  a?: number;
}

const T = 15;

/** The card of a vector: the same value in four ways, and what the program understood. */
export function ficha(c: Lienzo, [x, y, w, h]: Caja, o: DatosFicha): Zonas {
  const { modulo: r, rumbo, unidad: u } = o;
  const th = 90 - rumbo;
  const [vx, vy] = [r * Math.cos((th * Math.PI) / 180), r * Math.sin((th * Math.PI) / 180)].map((v) => coma(v, 4));
  const zonas: Zonas = { ficha: [x, y, w, h] };
  const gris = { size: T, w: 400, color: A.ink2 };
  con(c, o.a, () => {
    box(c, x, y, w, h, { r: 10, fill: A.surface, stroke: A.line, lw: 1, sombra: 24, sombraColor: 'rgba(0,0,0,.5)' });
    formula(c, nom(o.nombre), x + 22, y + 36, { tam: 24, color: A.ink });
    casilla(c, [x + 62, y + 14, w - 150, 32], o.nombre, { izq: true, tam: T });
    icono(c, 'fa-solid fa-trash-can', x + w - 62, y + 30, 15, A.ink2);
    icono(c, 'fa-solid fa-xmark', x + w - 26, y + 30, 16, A.ink2);

    let fy = y + 58;
    const x0 = x + 128;
    const fila = (id: string, nombre: string, piezas: readonly (readonly [tipo: string, s: string, w?: number])[]) => {
      let px = x0;
      txt(c, nombre, x + 20, fy + 16, gris);
      for (const [tipo, s, ancha] of piezas) {
        if (tipo === 'texto') {
          txt(c, s, px + 2, fy + 16.5, gris);
          px += ancho(c, s, T, 400) + 8;
          continue;
        }
        const w1 = ancha ?? x + w - 20 - x0;
        casilla(c, [px, fy, w1, 31], s, { izq: true, tam: T, foco: o.foco === id && tipo === 'foco' });
        if (tipo === 'lista') icono(c, 'fa-solid fa-chevron-down', px + w1 - 12, fy + 16, 9, A.ink2);
        px += w1 + 6;
      }
      zonas[id] = [x + 12, fy - 2, w - 24, 35];
      fy += 39;
    };
    fila('texto', 'Como texto', [['foco', `N ${coma(rumbo)}° E ${coma(r)} ${u}`]]);
    fila('comps', 'Componentes', [
      ['foco', vx!, 92],
      ['texto', ';'],
      ['caja', vy!, 92],
      ['caja', u, 62],
    ]);
    fila('polares', 'Polares', [
      ['foco', coma(r), 92],
      ['texto', `${u} ∠`],
      ['caja', coma(th), 92],
      ['texto', '°'],
    ]);
    fila('rumbo', 'Rumbo', [
      ['lista', 'N', 56],
      ['foco', coma(rumbo), 82],
      ['texto', '°'],
      ['lista', 'E', 56],
      ['texto', `  azimut ${coma(rumbo)}°`],
    ]);

    const caja: Caja = [x + 16, fy + 6, w - 32, 70];
    zonas.entendi = caja;
    box(c, ...caja, { r: 6, fill: A.sunk });
    txt(c, 'Así lo entendí:', x + 28, fy + 26, { ...gris, color: A.ink2 });
    const valor = `(${vx}; ${vy}) ${u} = ${coma(r)} ${u}∠${coma(th)}°`;
    txt(c, valor, x + 138, fy + 26, { size: T, w: 700, color: A.ink, max: w - 166 });
    txt(c, `= N ${coma(rumbo)}° E ${coma(r)} ${u}`, x + 28, fy + 54, { size: T, w: 700, color: A.ink });

    txt(c, 'Color', x + 20, fy + 106, gris);
    for (const [i, color] of COL.paleta.entries()) {
      const cx = x0 + 12 + 32 * i;
      if (cx > x + w - 24) break;
      circulo(c, cx, fy + 106, 11, { fill: color });
      if (color === o.color) circulo(c, cx, fy + 106, 14, { stroke: A.ink, lw: 2 });
    }
  });
  return zonas;
}
