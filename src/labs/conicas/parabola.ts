/*
 * Builds the two animated constructions of the parabola x² = 4py: the point that keeps equal
 * distances to focus and directrix, and the parallel rays that meet at the focus. Both share the
 * view, the directrix, the focus and the equation, and hand empaqueta functions of a progress t
 * that give the moving parts and the reading. All lengths scale with p, so the picture keeps its
 * proportions.
 */
import type { P2 } from '../../kits/plano/tipos';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import { linea, parametrica, puntos, texto } from '../comun';
import type { ConicasLab } from '.';
import { empaqueta } from './anima';
import { rayo } from './rayo';
import { ANDAMIO, type Tinta } from './tinta';
import { marco } from './vista';

const { cif, cifTex } = LabRegion;
/**
 * An odd number puts the middle ray on the axis: i = 5 gives -0.9 + 1.8·5/10 = 0.
 */
const RAYOS = 11;

const ANTENA =
  'Es la antena parabólica, el horno solar y el faro del carro (con la bombilla en el foco, la luz sale en un haz paralelo). Todos los caminos desde muy lejos hasta el foco miden lo mismo: por eso llegan a la vez.';

/** x² = 4py, with its focus above and its directrix below the vertex. */
export function lugarParabola(lab: ConicasLab, T: Tinta, que: 'fd' | 'refp'): ResultadoLab {
  const p = lab.numero('lp');
  // Written as a negation so that NaN is refused along with zero and negatives. A zero would
  // divide by 4p below.
  if (!(p > 0)) throw new Error('p tiene que ser positiva (la distancia del vértice al foco).');
  // The corner lies on the curve: x = 6p gives y = 36p²/(4p) = 9p.
  const [xmax, ymax] = [6 * p, 9 * p];
  const vista = { x0: -1.2 * xmax, x1: 1.2 * xmax, y0: -2.2 * p, y1: 1.15 * ymax };
  const F: P2 = [0, p];
  const en = (x: number): P2 => [x, (x * x) / (4 * p)];
  const curva = { grosor: 2.6, estilo: 'solid', nombre: 'parábola', leyenda: false } as const;
  // With p = 0.25 the factor 4p is 1 and is left out.
  const ecuacion = { rot: 'ecuación', tex: `x^2 = 4p\\,y = ${4 * p === 1 ? '' : `${cifTex(4 * p, 5)}\\,`}y` };
  const comun = {
    vista,
    claveExtra: que,
    estaticos: [
      marco(vista),
      linea(
        'dir',
        [
          [3 * vista.x0, -p],
          [3 * vista.x1, -p],
        ],
        T.dir,
        { grosor: 1.8, estilo: 'dashdot', nombre: 'directriz y = −p', encuadrar: false },
      ),
      puntos('F', [F], T.foco, { nombre: 'foco' }),
      texto('tF', F, 'F', T.foco, { leyenda: false }),
    ],
  };
  if (que === 'refp') {
    const lejos = Array.from({ length: RAYOS }, (_, i) => en(xmax * (-0.9 + (1.8 * i) / (RAYOS - 1))));
    return empaqueta({
      ...comun,
      t0: 0.8,
      estaticos: [...comun.estaticos, linea('par', parametrica(en, -xmax, xmax, 200), T.curva, curva)],
      // The ways are equally long, (y1 − y) down to P plus (y + p) to the focus, which is y1 + p
      // for whatever P. The same share t therefore brings the rays to F together at t = 1.
      moviles: (t) =>
        lejos.map((P, i) =>
          linea(`r${i}`, rayo([[P[0], vista.y1], P, F], t), T.rueda, { grosor: 1.6, estilo: 'solid', ...ANDAMIO }),
        ),
      lectura: (t) => `recorrido: ${cif(100 * t, 3)} %`,
      resultados: [
        { rot: 'la propiedad', txt: 'los rayos que llegan PARALELOS al eje se juntan en el foco (y al revés)' },
        ecuacion,
      ],
      pasos: [{ txt: ANTENA }],
    });
  }
  return empaqueta({
    ...comun,
    t0: 0.72,
    moviles: (t) => {
      // Maps t from 0 to 1 onto −xmax to xmax; the starting 0.72 with p = 1 gives x = 2.64.
      const x = xmax * (2 * t - 1);
      const P = en(x);
      const D: P2 = [x, -p];
      const radio = { grosor: 2, estilo: 'solid', ...ANDAMIO };
      return [
        t > 0 ? linea('estela', parametrica(en, -xmax, x, 200), T.curva, curva) : null,
        linea('PF', [F, P], T.foco, radio),
        linea('PD', [P, D], T.dir, radio),
        puntos('D', [D], T.dir, ANDAMIO),
        puntos('P', [P], T.tinta, ANDAMIO),
        texto('tP', P, 'P', T.tinta, ANDAMIO),
        texto('tD', D, 'D', T.dir, { ...ANDAMIO, dy: -14 }),
      ];
    },
    lectura: (t) => {
      // P lies above the directrix y = −p, so PD is y + p without an absolute value. With p = 1,
      // the point (2, 1) gives 2 for both.
      const P = en(xmax * (2 * t - 1));
      return `PF = ${cif(Math.hypot(P[0], P[1] - p), 5)} = PD = ${cif(P[1] + p, 5)}`;
    },
    resultados: [
      { rot: 'la condición', txt: 'cada punto P está a la MISMA distancia del foco que de la directriz' },
      ecuacion,
    ],
    pasos: [
      {
        txt: 'De la definición a la ecuación: se igualan las dos distancias, se elevan al cuadrado y se simplifica.',
        tex: '\\sqrt{x^2 + (y - p)^2} = y + p \\;\\Rightarrow\\; x^2 + y^2 - 2py + p^2 = y^2 + 2py + p^2 \\;\\Rightarrow\\; x^2 = 4py',
      },
    ],
  });
}
