import { escena } from '../escena';
import { curva, punto } from '../kit/ejes';
import { A, C } from '../kit/paletas';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { grafica } from '../pintores/grafica';
import { tema } from '../pintores/tema';
import { toma } from '../toma';
import { PARTE } from './parte';

const funcion = (fin: string): readonly Pieza[] => [
  { v: 'f' },
  { p: '(' },
  { v: 'x' },
  { p: ')' },
  { op: '=' },
  { v: 'x' },
  { sup: [{ n: 2 }] },
  { op: '−' },
  { n: 3 },
  { v: 'x' },
  { op: fin[0]! },
  { n: fin.slice(1) },
];

/** Curve, zeros and lowest point before and after the change. */
const VISTAS = [
  { k: 2, fin: '+2', ceros: [1, 2], minimo: -0.25 },
  { k: -4, fin: '−4', ceros: [-1, 4], minimo: -6.25 },
] as const;

export const cap08 = escena(8, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      estado: estado(m.u > m.en([1, 'gráfica']) ? 2 : 1),
      marcar: m.u > m.en([1, 'gráfica']) && m.u < m.en([1, 'curva']) ? 'Gráfica' : undefined,
    }),
    hoja: (c, m, z) => {
      const [x, y] = z.papel(4, 3);
      const { k, fin, ceros, minimo } = VISTAS[m.u > m.en([3, 'cuatro']) ? 1 : 0]!;
      const zonas = filas(c, m, x, y, 40, [['f', { def: 'f(x)', val: `x² − 3·x ${fin[0]} ${fin[1]}` }, [0, 0.15]]]);
      const a = m.entra([1, 'nombre']);
      const { E, plano, caja } = grafica(
        c,
        [x - 6, y + 18, 500, 250],
        { x: [-2, 5], y: [-7, 7] },
        {
          a,
          sel: m.u < m.en([2]),
          entrada: 'f(x)',
          pasoX: 1,
          pasoY: 2,
        },
      );
      curva(c, E, (t) => t * t - 3 * t + k, -2, 5, m.entra([1, 'curva', 0.95]), { a, color: A.accent, w: 2.2 });
      const notables = m.entra([2, 'cortes']);
      for (const cero of ceros) punto(c, E.X(cero), E.Y(0), null, { a: notables, color: A.ok, r: 4.5 });
      const abajo = m.entra([2, 'horizontal']);
      punto(c, E.X(1.5), E.Y(minimo), null, { a: abajo, color: A.copper, r: 4.5 });
      return {
        ...zonas,
        grafica: caja,
        plano,
        todo: [x - 8, y - 20, 506, 292],
        cero: [E.X(ceros[1]) - 6, E.Y(0) - 6, 12, 12],
        minimo: [E.X(1.5) - 6, E.Y(minimo) - 6, 12, 12],
      };
    },
    encima: (c, m) => {
      const nueva = m.u > m.en([3, 'cuatro']);
      tema(c, funcion(nueva ? '−4' : '+2'), { a: m.entra([0, 0.15]), marca: nueva ? [10, 11] : -1 });
      return undefined;
    },
    cerca: [
      [
        [366, 300, 440, 50],
        [0, 0.1],
      ],
      [undefined, [1]],
      ['todo', [1, 'curva']],
    ],
    focos: [
      ['cinta:Gráfica', [1, 'gráfica'], [1, 'nombre']],
      ['f', [3, 'cambie'], undefined],
    ],
    rotulos: [
      ['una función con nombre', 'f', [0, 0.75], [1], { lado: 'der' }],
      ['su gráfica', 'grafica', [1, 'curva'], [2], { lado: 'der', color: C.cobre, icono: 'grafica' }],
      ['los ceros: x = 1 y x = 2', 'cero', [2, 'cortes'], [3], { lado: 'der', color: C.ok, y: 290 }],
      ['el punto más bajo', 'minimo', [2, 'punto más bajo'], [3], { lado: 'izq', color: C.cobre, y: 480 }],
      [
        'la curva la sigue',
        'grafica',
        [3, 'sigue'],
        undefined,
        { lado: 'der', icono: 'fa-solid fa-bolt', color: C.cobre },
      ],
    ],
    raton: [
      [[1, 'gráfica'], 'cinta:Gráfica', true, [1, 'curva']],
      [[3, 'cambie'], 'f', true],
    ],
  }),
});
