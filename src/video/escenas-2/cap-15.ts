import { coma as conComa } from '../../core/comun/texto';
import { escena } from '../escena';
import { curva, ejes, punto } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box, linea, vidrio } from '../kit/formas';
import { formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { botonApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { regionMat } from '../kit/region';
import { pill, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import { estado } from '../pintores/estado';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE, PZ } from './parte';
import { bloque, campo, rotulo, tarjeta } from './pintores/region';

const H = ['0', '15,1', '20,4', '15,9', '1,6'];
const CAIDA = Array.from({ length: 11 }, (_, i) => [i / 10, 4.9 * (i / 10) ** 2] as const);
const coma = (n: number, d: number): string => conComa(n.toFixed(d));

function tabla(c: Lienzo, m: Momento, x: number, y: number, sel: boolean): Caja {
  bloque(c, x, y, 360, 170, { sel });
  let cx = x + 12;
  for (const [rot, valor, w] of [
    ['Nombre', 'T', 34],
    ['Variable', 't', 30],
    ['Desde', '0', 34],
    ['Hasta', '4', 34],
    ['Paso', '1', 34],
  ] as const) {
    txt(c, rot, cx, y + 12, { size: 8, w: 500, color: A.ink3 });
    campo(c, cx, y + 19, w, 18);
    txt(c, valor, cx + w / 2, y + 28.5, { size: 10, w: 400, font: F.mono, color: A.ink, align: 'center' });
    cx += w + 10;
  }
  for (const ic of ['fa-solid fa-plus', 'fa-solid fa-table-cells', 'fa-solid fa-thumbtack', 'fa-solid fa-file-csv']) {
    icono(c, ic, cx + 8, y + 28, 10, A.ink3);
    cx += 20;
  }
  const [tx, ty] = [x + 12, y + 48];
  box(c, tx, ty, 180, 19, { r: 0, fill: A.sunk });
  formula(c, PZ.de('t'), tx + 35, ty + 14, { tam: 12, color: A.ink2, align: 'center' });
  formula(c, PZ.de('h(t)'), tx + 125, ty + 14, { tam: 12, color: A.ink2, align: 'center' });
  for (const [i, h] of H.entries()) {
    const fy = ty + 19 * (i + 1);
    box(c, tx, fy, 180, 19, { r: 0, fill: i % 2 ? A.surface : 'rgba(31,79,181,.035)' });
    const a = m.entra([0, 0.45 + 0.09 * i, 0.5 + 0.09 * i]);
    const letra = { size: 11, w: 400, font: F.mono, align: 'center', a } as const;
    txt(c, i, tx + 35, fy + 10, { ...letra, color: A.ink });
    txt(c, h, tx + 125, fy + 10, { ...letra, color: A.result });
  }
  box(c, tx, ty, 180, 114, { r: 2, stroke: A.line, lw: 1 });
  return [tx, ty, 180, 114];
}

function libro(c: Lienzo, m: Momento, x: number, y: number, sel: boolean, press: boolean): Zonas {
  bloque(c, x, y, 236, 300, { sel });
  icono(c, 'fa-solid fa-table-cells', x + 16, y + 17, 12, A.ok);
  txt(c, 'caida-libre.xlsx', x + 28, y + 17.5, { size: 10, w: 600, color: A.ink });
  const boton = botonApp(c, 'gráfico', x + 160, y + 8, {
    tipo: 'suave',
    size: 9,
    h: 19,
    icono: 'fa-solid fa-chart-column',
    press,
  });
  const [gx, gy] = [x + 12, y + 34];
  box(c, gx, gy, 206, 12, { r: 0, fill: A.sunk });
  txt(c, 'A', gx + 68, gy + 6.5, { size: 8, w: 600, color: A.ink3, align: 'center' });
  txt(c, 'B', gx + 160, gy + 6.5, { size: 8, w: 600, color: A.ink3, align: 'center' });
  for (let r = 1; r <= 12; r++) {
    const fy = gy + 12 + 21 * (r - 1);
    linea(c, gx, fy, gx + 206, fy, { color: A.lineSoft, w: 1, cap: 'butt' });
    txt(c, r, gx + 11, fy + 11, { size: 8, w: 500, color: A.ink3, align: 'center' });
    con(c, m.entra([1, 0.3 + 0.045 * (r - 1), 0.34 + 0.045 * (r - 1)]), () => {
      const fila = r === 1 ? ['t (s)', 'y (m)'] : [coma(CAIDA[r - 2]![0], 1), coma(CAIDA[r - 2]![1], 3)];
      for (const [j, s] of fila.entries()) {
        const letra = { size: 10, w: r === 1 ? 600 : 400, font: r === 1 ? undefined : F.mono, color: A.ink };
        txt(c, s, gx + 22 + 92 * (j + 1) - 8, fy + 11, { ...letra, align: 'right' });
      }
    });
  }
  for (const dx of [22, 114]) linea(c, gx + dx, gy, gx + dx, gy + 264, { color: A.lineSoft, w: 1, cap: 'butt' });
  box(c, gx, gy, 206, 264, { r: 2, stroke: A.line, lw: 1 });
  return { boton, columna: [gx + 114, gy, 92, 264] };
}

function grafico(c: Lienzo, m: Momento, x: number, y: number, en: number): Zonas {
  bloque(c, x, y, 364, 306, { sel: true });
  txt(c, 'Distancia caída contra tiempo', x + 182, y + 18, { size: 12, w: 600, color: A.ink, align: 'center' });
  const fin = m.en([3, 0.3]);
  const E = ejes(
    c,
    [x + 44, y + 44, 292, 210],
    { x: [0, 1], y: [0, 5] },
    {
      claro: true,
      pasoX: 0.2,
      pasoY: 1,
      rotX: 't (s)',
      rotY: 'y (m)',
      p: Math.min(1, Math.max(0, (m.u - en - 0.02) / Math.max(1e-6, fin - en - 0.02))),
    },
  );
  const llegan = m.entra([3, 0.25, 0.55]);
  for (const [i, [t, d]] of CAIDA.entries()) {
    if (i / 11 < llegan) punto(c, E.X(t), E.Y(d), null, { r: 3.6, color: A.accent });
  }
  curva(c, E, (t) => 4.9 * t * t, 0, 1, m.entra([3, 0.55, 0.75]), { color: A.copper, w: 2, dash: [6, 4] });
  const leyenda: Caja = [x + 62, y + 66, 120, 40];
  con(c, m.entra([3, 0.72, 0.82]), () => {
    box(c, ...leyenda, { r: 4, fill: A.surface, stroke: A.line, lw: 1 });
    formula(c, PZ.de('y = 4,9·x²'), x + 72, y + 82, { tam: 13, color: A.copper });
    formula(c, PZ.de('R² = 1'), x + 72, y + 99, { tam: 12, color: A.copper });
    const s = '11 filas · 1 serie · se actualiza solo al cambiar los datos';
    txt(c, s, x + 12, y + 292, { size: 8.5, w: 400, color: A.ink3 });
  });
  return { leyenda };
}

const LIBROS = [
  ['fa-solid fa-file-excel', 'Excel', '.xlsx', C.ok],
  ['fa-solid fa-file-lines', 'LibreOffice', '.ods', C.acento],
  ['fa-solid fa-file-csv', 'CSV', '.csv', C.cobre],
] as const;

const tT = (m: Momento): number => m.en([0, 0.15]);
const tH = (m: Momento): number => m.en([1, 0.12]);
const tG = (m: Momento): number => m.en([3, 0.1]);
const llega = (m: Momento, en: number, f: number): number => Math.min(1, Math.max(0, (m.u - en - f) / 0.03));

export const cap15 = escena(15, {
  draw: toma(PARTE, {
    ventana: (m) => {
      const a = m.entra([2, 0.45, 0.6]);
      return {
        lateral: 'Variables',
        marcar: m.u > tH(m) ? 'Hoja de cálculo' : m.u > tT(m) ? 'Tabla' : undefined,
        variables: [
          ['h(t)', '20t − 4.9t²'],
          ['t', '[0, 0.1, …, 1]', a],
          ['y', '[0, 0.049, …, 4.9]', a],
        ],
        estado: estado(m.u > tG(m) ? 4 : m.u > tH(m) ? 3 : 2),
      };
    },
    hoja: (c, m, z) => {
      const sube = 232 * m.entra([1, 0.14, 0.28]);
      const [x, y] = [z.papelRect[0] + 13, z.papelRect[1] + 13 - sube];
      const zonas: Zonas = {};
      regionMat(c, x + 4, y + 14, { def: 'h(t)', val: '20·t − 4.9·t²' }, { tam: 15 });
      con(c, llega(m, tT(m), 0.004), () => {
        zonas.tabla = tabla(c, m, x, y + 32, m.u < tH(m));
      });
      const press = Math.abs(m.u - tG(m)) < 0.006;
      con(c, llega(m, tH(m), 0.01), () => Object.assign(zonas, libro(c, m, x, y + 228, m.u < tG(m), press)));
      con(c, llega(m, tG(m), 0.01), () => {
        Object.assign(zonas, grafico(c, m, z.papelRect[0] + 262, z.papelRect[1] + 9, tG(m)));
      });
      zonas.boton ??= [x + 200, z.papelRect[1] + 240, 1, 1];
      return zonas;
    },
    encima: (c, m, z, zonas) => {
      const a = m.ve([1, 0.16], [2]);
      tarjeta(c, a);
      con(c, a, () => {
        rotulo(c, 'Abre o crea', 896, 224, 1, C.mut, 'fa-solid fa-folder-open');
        for (const [i, [ic, t, ext, color]] of LIBROS.entries()) {
          const y = 286 + 72 * i;
          con(c, m.entra([1, 0.26 + 0.12 * i, 0.32 + 0.12 * i]), () => {
            box(c, 896, y - 26, 52, 52, { r: 12, fill: color, a: 0.18 });
            icono(c, ic, 922, y, 28, color);
            txt(c, t, 964, y - 10, { size: 20, w: 600 });
            txt(c, ext, 964, y + 15, { size: 16, w: 400, font: F.mono, color: C.mut });
          });
        }
      });
      const lateral = z?.lateral;
      if (!lateral) return undefined;
      const [lx, ly, lw] = lateral;
      if (zonas.columna) {
        const p = m.entra([2, 0.12, 0.5]);
        const [bx, by, bw, bh] = zonas.columna;
        const [fx, fy] = [lerp(bx + bw / 2, lx + 60, p), lerp(by + bh / 2, ly + 66, p) - 120 * Math.sin(p * Math.PI)];
        pill(c, 'y  (11 valores)', fx, fy, {
          center: true,
          size: 16,
          icono: 'fa-solid fa-table-columns',
          stroke: C.cobre,
          fill: 'rgba(11,17,24,.94)',
          a: m.entra([2, 0.12]) * (1 - m.entra([2, 0.52, 0.56])),
        });
      }
      if (zonas.leyenda) {
        con(c, m.entra([3, 0.78]), () => {
          const [ex, ey, ew, eh] = zonas.leyenda!;
          linea(c, ex + ew, ey + eh / 2, 880, 366, { color: C.cobre, w: 2 });
          vidrio(c, 880, 300, 328, 132, { fill: 'rgba(15,22,31,.96)', stroke: C.cobre });
          rotulo(c, 'Línea de tendencia', 900, 326, 1, C.mut, 'fa-solid fa-chart-line');
          formula(c, PZ.de('y = 4,9·x²'), 900, 374, { tam: 28, color: C.cobre });
          const b = m.entra([3, 0.86, 0.92]);
          const r = formula(c, PZ.de('R² = 1'), 900, 414, { tam: 24, a: b });
          txt(c, 'el ajuste es perfecto', 914 + r.w, 406, { size: 15, color: C.tenue, a: b });
        });
      }
      return { filas: [lx - 2, ly + 36, lw + 4, 46] };
    },
    cerca: [
      [
        [226, 254, 400, 190],
        [0, 0.3],
      ],
      [undefined, [1]],
    ],
    focos: [
      ['tabla', [0, 0.45], [1]],
      ['columna', [2, 0.05], [2, 0.45]],
      ['filas', [2, 0.58], [3]],
      ['leyenda', [3, 0.8]],
    ],
    rotulos: [
      [
        'variables de la hoja: en fórmulas y gráficas',
        'filas',
        [2, 0.62],
        [3],
        { icono: 'fa-solid fa-list', lado: 'izq', y: 466 },
      ],
    ],
    raton: [
      [[0, 0.15], 'cinta:Tabla', true],
      [[1, 0.12], 'cinta:Hoja de cálculo', true, [1, 0.2]],
      [[3, 0.1], 'boton', true, [3, 0.2]],
    ],
  }),
});
