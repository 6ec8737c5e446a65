import { escena } from '../escena';
import { curva, punto } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box } from '../kit/formas';
import { formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { ancho, txt } from '../kit/texto';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { grafica } from '../pintores/grafica';
import type { Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE, PZ } from './parte';
import { llave } from './pintores/llave';
import { campo, teclea } from './pintores/region';

type Tramo = readonly [valor: string, desde: string, hasta: string, cuando: string];

/** What the button puts on the sheet. */
const MUESTRA: readonly Tramo[] = [
  ['t + 1', '−∞', '1', 't < 1'],
  ['4', '1', '5', '1 ≤ t < 5'],
  ['t − 1', '5', '+∞', 't ≥ 5'],
];
/** A taxi: 5000 for the first two kilometres, then 1200 for each one more. */
const TAXI: readonly Tramo[] = [
  ['5000', '−∞', '2', 't < 2'],
  ['5000 + 1200·(t − 2)', '2', '+∞', 't ≥ 2'],
];
const muestra = (t: number): number => (t < 1 ? t + 1 : t < 5 ? 4 : t - 1);
const tarifa = (km: number): number => (km <= 2 ? 5000 : 5000 + 1200 * (km - 2));
const BOTONES = [
  ['fa-solid fa-plus', 'Añadir tramo'],
  ['grafica', 'Gráfica'],
  ['fa-solid fa-square-root-variable', 'Laplace'],
  ['fa-solid fa-equals', 'Evaluar'],
] as const;
const ESCRITOS = ['dos', 'Después'] as const;

/** Each piece as it is then: of the sample, or already written anew. */
const tramosEn = (m: Momento): Tramo[] =>
  MUESTRA.flatMap((tramo, i) => {
    const nuevo = TAXI[i];
    if (!nuevo) return m.u < m.en([1, 'quita']) ? [tramo] : [];
    return [m.u < m.en([1, ESCRITOS[i]!]) ? tramo : nuevo];
  });

/** The small window in which the pieces are written, beside their region. */
function editor(c: Lienzo, m: Momento, x: number, y: number): Zonas {
  const tramos = tramosEn(m);
  const zonas: Zonas = { editor: [x, y, 348, 66 + 28 * tramos.length] };
  box(c, ...zonas.editor!, {
    r: 7,
    fill: A.surface,
    stroke: A.line,
    lw: 1,
    sombra: 14,
    sombraColor: 'rgba(20,30,45,.2)',
  });
  const letra = { size: 10.5, w: 500, color: A.ink };
  const casilla = (s: string, cx: number, cy: number, w: number, escribe = 1): void => {
    campo(c, cx, cy, w, 22, { foco: escribe < 1 });
    if (w > 100) teclea(c, PZ.de(s), cx + 8, cy + 15.5, { tam: 12, p: escribe, color: A.ink });
    else txt(c, s, cx + w / 2, cy + 11.5, { ...letra, align: 'center' });
  };
  casilla('f', x + 12, y + 8, 40);
  txt(c, '(', x + 58, y + 19.5, letra);
  casilla('t', x + 66, y + 8, 40);
  txt(c, ') =', x + 112, y + 19.5, letra);
  llave(c, x + 8, y + 38, y + 32 + 28 * tramos.length, { color: A.ink2, w: 6 });
  for (const [i, [valor, desde, hasta]] of tramos.entries()) {
    const fy = y + 36 + 28 * i;
    const en = ESCRITOS[i];
    const p = en && m.u >= m.en([1, en]) ? m.teclea([1, en], PZ.de(valor).length) : 1;
    casilla(valor, x + 20, fy, 140, p);
    txt(c, 'si', x + 168, fy + 11.5, letra);
    casilla(desde, x + 182, fy, 44);
    txt(c, '≤ t <', x + 232, fy + 11.5, letra);
    casilla(hasta, x + 268, fy, 44);
    icono(c, 'fa-solid fa-xmark', x + 329, fy + 11, 11, A.ink2);
    zonas[`tramo${i}`] = [x + 16, fy - 3, 300, 28];
    zonas[`quita${i}`] = [x + 320, fy + 2, 18, 18];
  }
  let bx = x + 20;
  for (const [ic, rotulo] of BOTONES) {
    const w = ancho(c, rotulo, 9.5, 500) + 30;
    campo(c, bx, y + 38 + 28 * tramos.length, w, 20);
    icono(c, ic, bx + 12, y + 48 + 28 * tramos.length, 9, A.ink2);
    txt(c, rotulo, bx + 22, y + 48.5 + 28 * tramos.length, { ...letra, size: 9.5 });
    bx += w + 6;
  }
  return zonas;
}

export const cap13 = escena(13, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      pestana: 'Matemáticas',
      marcar: m.u > m.en([0, 'trozos']) && m.u < m.en([1]) ? 'A trozos' : undefined,
      estado: estado(m.u > m.en([3]) ? 2 : m.u > m.en([0, 'trozos']) ? 1 : 0),
    }),
    hoja: (c, m, z) => {
      const [x, y] = [z.papelRect[0] + 13, z.papelRect[1] + 13];
      const hay = m.entra([0, 'trozos']);
      const zonas: Zonas = { bloque: [x, y, 380, 300] };
      const taxi = m.u >= m.en([1, 'Después']);
      con(c, hay, () => {
        const tramos = tramosEn(m);
        const medio = y + 4 + 14 * tramos.length;
        if (m.u < m.en([3])) box(c, ...zonas.bloque!, { r: 2, stroke: A.accent, lw: 1.4 });
        formula(c, PZ.de('f(t) ='), x + 8, medio + 6, { tam: 17, color: A.ink });
        llave(c, x + 62, y + 6, y + 2 + 28 * tramos.length, { color: A.ink });
        for (const [i, [valor, , , cuando]] of tramos.entries()) {
          const fy = y + 24 + 28 * i;
          formula(c, PZ.de(valor), x + 78, fy, { tam: 16, color: A.ink });
          txt(c, 'si', x + 236, fy - 5, { size: 14, w: 400, font: F.main, color: A.ink });
          formula(c, PZ.de(cuando), x + 254, fy, { tam: 16, color: A.ink });
        }
      });
      const { E, caja } = grafica(
        c,
        [x, y + 96, 380, 200],
        taxi ? { x: [0, 8], y: [0, 14000] } : { x: [0, 7], y: [0, 7] },
        { a: hay, pasoX: taxi ? 2 : 1, pasoY: taxi ? 5000 : 2, rotX: 't', entrada: 'f(t)' },
      );
      const trazo = { a: hay, color: A.accent, w: 2.4 };
      if (taxi) curva(c, E, tarifa, 0, 8, m.entra([1, 'Después', 1]), trazo);
      else
        for (const [de, a] of [
          [0, 0.999],
          [1, 4.999],
          [5, 7],
        ] as const)
          curva(c, E, muestra, de, a, 1, trazo);
      punto(c, E.X(2), E.Y(5000), null, { a: m.entra([2, 'el punto']), color: A.copper, r: 5 });
      zonas.grafica = caja;
      zonas.cambio = [E.X(2) - 6, E.Y(5000) - 6, 12, 12];
      con(c, m.ve([0, 'ventana'], [3]), () => Object.assign(zonas, editor(c, m, x + 396, y + 40)));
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
      tema('t: kilómetros · f(t): pesos', [1, 0.1], 2);
      tema('el cambio está en t = 2', [2, 'el punto'], 3);
      tema('f(6) = 9800', [3, 'nueve']);
      return undefined;
    },
    cerca: [
      ['editor', [1]],
      ['grafica', [2]],
      [[326, 254, 560, 130], [3]],
    ],
    focos: [
      ['cinta:A trozos', [0, 'trozos'], [0, 'ventana']],
      ['editor', [0, 'ventana'], [1]],
      ['tramo0', [1, 'dos'], [1, 'Después']],
      ['tramo1', [1, 'Después'], [1, 'quita']],
      ['f.res', [3, 'nueve']],
    ],
    rotulos: [['aquí cambia la regla', 'cambio', [2, 'el punto'], [3], { lado: 'der', color: C.cobre, y: 300 }]],
    raton: [
      [[0, 'trozos'], 'cinta:A trozos', true],
      [[1, 'quita'], 'quita2', true],
    ],
  }),
});
