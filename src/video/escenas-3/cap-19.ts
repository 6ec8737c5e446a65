import { escena } from '../escena';
import { A } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { pill } from '../kit/texto';
import { lerp, suave } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { card } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import type { Caja, Zonas } from '../tipos';
import { toma } from '../toma';
import { PARTE } from './parte';
import { cintaLabs, grupos } from './pintores/grupos';
import { planoDer } from './pintores/planos';

const v = (s: string): Pieza => ({ v: s });
const f = (prima: boolean): readonly Pieza[] => [
  { f: 'f' },
  ...(prima ? [{ op: '′' }] : []),
  { p: '(' },
  v('x'),
  { sub: [v('n')] },
  { p: ')' },
];
const pasos = (a: (i: number) => number) => [
  {
    pz: [v('x'), { sub: [v('n'), { op: '+' }, { n: 1 }] }, { op: '=' }, v('x'), { sub: [v('n')] }, { op: '−' }].concat(
      f(false),
      { op: '/' },
      f(true),
    ) as readonly Pieza[],
    nota: 'la tangente corta al eje',
    a: a(0),
  },
  { pz: [v('x'), { sub: [{ n: 1 }] }, ...piezasDe('= −1,5 − 1,125/3,75 = −1,8')], nota: 'y así se sigue', a: a(1) },
];

export const cap19 = escena(19, {
  draw: toma(PARTE, {
    ventana: () => ({
      pestana: 'Laboratorios',
      cinta: (c, r, P, z) => void Object.assign(z.cintaBoton, cintaLabs(c, r, P, 'Cálculo')),
    }),
    encima: (c, m) => {
      grupos(c, m.u, m.k, m.ve([0, 0.02], [1]));
      // beside the steps the plane is low: it shows the whole curve again
      const suelta = 1 - m.entra([4, 0, 0.1]);
      const arrastra = suelta * m.entra([3, 0.12, 0.42]);
      const amplia = suelta * m.entra([3, 0.5, 0.8]);
      const otro = m.u > m.en([2, 'escriba']);
      const x0 = lerp(1.5, -1.5, suave(m.entra([2, 'escriba', 0.9])));
      const zonas: Zonas = {};
      con(c, m.entra([1, 0.08]), () => {
        const z = card(c, 320, 232, 1.06, 600, 318, {
          ...letreroLab('calculo', 'newton'),
          campos: [
            ['f(x)', 'x^3 - 3x'],
            ['x₀', otro ? '-1.5' : '1.5', otro && m.u < m.en([3])],
            ['iteraciones', '20'],
          ],
          resultados: [
            ['raíz', otro ? '−1,732050808' : '1,732050808', m.u > m.en([2, 'resultado']) && m.u < m.en([3])],
          ],
          dibujo: (cc, r, P) =>
            planoDer(cc, r, P, { x0, zoom: 1 + 0.9 * amplia, desp: [60 * arrastra, 30 * arrastra] }),
          ...(m.u > m.en([4]) && { pasos: pasos((i) => m.entra([4, 0.1 + 0.3 * i])), pasosH: 74 }),
        });
        zonas.pestanas = z.tabs!;
        zonas.campo = z.campo[1]!;
        zonas.resultado = z.resultado[0]!;
        zonas.plano = z.plano!;
        zonas.pasos = z.pasos!;
        const [px, py] = z.plano!;
        zonas.agarra = [px + 200, py + 60, 2, 2] as Caja;
        zonas.suelta = [px + 264, py + 92, 2, 2] as Caja;
      });
      const dice = (s: string, ic: string, beat: number): void => {
        pill(c, s, 1200, 76, { right: true, icono: ic, a: m.ve([beat, 0.1], beat < 4 ? [beat + 1] : undefined) });
      };
      dice('una tarjeta, varios temas', 'fa-solid fa-folder', 1);
      dice('cambia el dato, cambia todo', 'fa-solid fa-bolt', 2);
      dice('mover y acercar', 'fa-solid fa-up-down-left-right', 3);
      dice('el desarrollo, escrito', 'fa-solid fa-shoe-prints', 4);
      return zonas;
    },
    focos: [
      ['pestanas', [1, 'pestañas'], [2]],
      ['campo', [2, 'escriba'], [2, 'resultado']],
      ['resultado', [2, 'resultado'], [3]],
      ['plano', [3, 0.05], [4], A.accent],
      ['pasos', [4, 0.1]],
    ],
    raton: [
      [[3, 0.12], 'agarra', true],
      [[3, 0.42], 'suelta', false, [3, 0.6]],
    ],
  }),
});
