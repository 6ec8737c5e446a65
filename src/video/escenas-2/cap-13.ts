import { escena } from '../escena';
import { curva, punto } from '../kit/ejes';
import { formula } from '../kit/formula';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { grafica } from '../pintores/grafica';
import type { Zonas } from '../tipos';
import { toma } from '../toma';
import { PARTE, PZ } from './parte';
import { llave } from './pintores/llave';
import { bloque, cab, campo, teclea } from './pintores/region';

/** A taxi: 5000 for the first two kilometres, then 1200 for each one more. */
const TRAMOS: readonly (readonly [readonly Pieza[], readonly Pieza[], string])[] = [
  [PZ.de('5000'), PZ.de('0 ≤ x ≤ 2'), 'dos'],
  [PZ.de('5000 + 1200·(x − 2)'), PZ.de('x > 2'), 'después'],
];
const tarifa = (km: number): number => (km <= 2 ? 5000 : 5000 + 1200 * (km - 2));

export const cap13 = escena(13, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      pestana: 'Matemáticas',
      marcar: m.u > m.en([0, 'trozos']) && m.u < m.en([1]) ? 'A trozos' : undefined,
      estado: estado(m.u > m.en([3]) ? 3 : m.u > m.en([2]) ? 2 : m.u > m.en([0, 'trozos']) ? 1 : 0),
    }),
    hoja: (c, m, z) => {
      const [x, y] = [z.papelRect[0] + 13, z.papelRect[1] + 13];
      const hay = m.entra([0, 'trozos']);
      const zonas: Zonas = {};
      con(c, hay, () => {
        zonas.bloque = bloque(c, x, y, 380, 118, { sel: m.u < m.en([2]) });
        cab(c, 'fa-solid fa-stairs', 'FUNCIÓN A TROZOS', x + 10, y + 16);
        formula(c, PZ.de('f(x) :='), x + 14, y + 74, { tam: 17, color: A.ink });
        llave(c, x + 78, y + 36, y + 106, { color: A.ink });
        for (const [i, [valor, donde, cuando]] of TRAMOS.entries()) {
          const fy = y + 40 + 34 * i;
          const p = m.entra([1, cuando, Math.min(1, 0.3 + 0.4 * i + 0.25)]);
          campo(c, x + 94, fy, 168, 26, { foco: p > 0 && p < 1 });
          campo(c, x + 270, fy, 98, 26);
          teclea(c, valor, x + 102, fy + 18, { tam: 14, p, color: A.ink });
          teclea(c, donde, x + 278, fy + 18, { tam: 14, p, color: A.ink });
          zonas[`tramo${i}`] = [x + 90, fy - 3, 282, 32];
        }
      });
      zonas.bloque ??= [x, y, 380, 118];
      const a = m.entra([2]);
      const { E, caja } = grafica(
        c,
        [x, y + 128, 380, 180],
        { x: [0, 8], y: [0, 14000] },
        {
          a,
          pasoX: 2,
          pasoY: 5000,
          rotX: 'x (km)',
          entrada: 'f(x)',
        },
      );
      const p = m.entra([2, 0.15, 0.7]);
      curva(c, E, tarifa, 0, 8, p, { a, color: A.accent, w: 2.4 });
      punto(c, E.X(2), E.Y(5000), null, { a: a * m.entra([2, 'cambia']), color: A.copper, r: 5 });
      zonas.grafica = caja;
      zonas.cambio = [E.X(2) - 6, E.Y(5000) - 6, 12, 12];
      Object.assign(
        zonas,
        filas(c, m, x + 400, y + 40, 40, [['f', { expr: 'f(6)', res: '9800' }, [3, 0.1], [3, 'nueve']]]),
      );
      return zonas;
    },
    encima: (c, m) => {
      const tema = (s: string, en: Parameters<typeof m.en>[0], hasta?: number): void =>
        txt(c, s, 1200, 76, {
          size: 26,
          w: 600,
          align: 'right',
          color: C.acentoHi,
          a: m.ve(en, hasta === undefined ? undefined : [hasta]),
        });
      tema('una regla para cada tramo', [0, 0.3], 1);
      tema('x: kilómetros · f(x): pesos', [1, 0.1], 2);
      tema('el cambio está en x = 2', [2, 'cambia'], 3);
      tema('f(6) = 9800', [3, 'nueve']);
      return undefined;
    },
    cerca: [
      ['bloque', [1]],
      ['grafica', [2]],
      [[326, 254, 560, 130], [3]],
    ],
    focos: [
      ['cinta:A trozos', [0, 'trozos'], [1]],
      ['tramo0', [1, 'dos'], [1, 'después']],
      ['tramo1', [1, 'después'], [2]],
      ['f.res', [3, 'nueve']],
    ],
    rotulos: [['aquí cambia la regla', 'cambio', [2, 'cambia'], [3], { lado: 'der', color: C.cobre, y: 300 }]],
    raton: [[[0, 'trozos'], 'cinta:A trozos', true]],
  }),
});
