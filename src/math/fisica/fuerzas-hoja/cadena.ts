/*
 * Writes the sheet for two blocks joined by a cord, either on two slopes or with the second one
 * hanging. `planoDoble` first solves the drawing as it stands, and its verdict helps to choose
 * which rows are written. The rows themselves are formulas over names from `cx`, with the friction
 * at rest and in motion both spelled out. The tension is written from block 2 and checked from
 * block 1, except where two slopes at rest leave it undetermined.
 */
import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { modulo as largo } from '../../vectores/base/aritmetica';
import { escalar, type Nombre, plano, tex } from '../../vectores/hoja/nombre';
import { ahora, define, formula, modulo, numTex, vale } from '../../vectores/hoja/piezas';
import { GRAVEDAD, papelDe } from '../fuerzas/numeros';
import { planoDoble } from '../fuerzas/plano-doble';
import { absoluto, coseno, type Encargo, type Escrito, enTexto, fraccion, hasta, igualA, paso, seno } from './comun';
import { COPIADOS, datosDe } from './rozamiento';

const signo = (x: Nombre): string => `\\operatorname{sign}\\left(${tex(x)}\\right)`;

/**
 * At rest the two frictions need only add up to the driving force, and each way of sharing it
 * gives another tension. With a hanging mass there is a single friction, so this is left out.
 */
const QUIETOS =
  'Con los dos bloques quietos, la estática solo fija la SUMA de los rozamientos: ni cada uno ni la tensión se pueden saber sin más datos.';

/** Two blocks tied over a pulley. */
export function cadena(e: Encargo): Escrito {
  const { fisica, fuerzas, unidad, cx } = e;
  const polea = fisica.plantilla === 'polea';
  const [p1, p2] = fuerzas.filter((f) => papelDe(f.v.nombre) === 'w');
  if (!p1 || !p2) return { ok: false, error: 'Faltan los dos pesos (w_1 y w_2).' };
  const { g = GRAVEDAD, theta = 0, theta2 = 0, mu } = fisica;
  // `comps` are in SI, so a weight of 19.62 N with g 9.81 gives 2 kg. A hanging block counts as
  // one on a 90° slope: its whole weight pulls and nothing presses.
  const res = planoDoble({
    ...{ m1: largo(p1.comps) / g, m2: largo(p2.comps) / g, g },
    ...{ theta1: theta, theta2: polea ? 90 : theta2, muS: mu?.s, muK: mu?.k },
    en: e,
  });
  if (!res.ok) return res;
  const angulos: Bloque[] = [];
  const angulo = (sub: string, grados: number): Nombre => {
    const n = cx.define(escalar('theta', sub));
    angulos.push(formula(`${tex(n)}\\coloneq ${numTex(grados)}\\degree`));
    return n;
  };
  const t1 = angulo('1', theta);
  const t2 = polea ? null : angulo('2', theta2);
  const d = datosDe(e);
  const [m1, m2] = [cx.define(escalar('m', '1')), cx.define(escalar('m', '2'))];
  const [w1, w2] = [modulo(p1.n), modulo(p2.n)];
  const baja1 = `${w1}\\cdot ${seno(tex(t1))}`;
  const baja2 = t2 ? `${w2}\\cdot ${seno(tex(t2))}` : w2;
  const N1 = cx.define(escalar('N', '1'));
  const N2 = t2 && cx.define(escalar('N', '2'));
  const [F, f, a, T] = [
    cx.define(escalar('F', 'm')),
    cx.define(escalar('f', 'r')),
    cx.define(escalar('a', 's')),
    cx.define(escalar('T', 'c')),
  ];
  const normales = N2 ? `\\left(${tex(N1)}+${tex(N2)}\\right)` : tex(N1);
  const F_ = absoluto(tex(F));
  const est = d.s;
  const cin = d.k ?? d.s;
  const tope = est && cx.define(escalar('f', 'max'));
  // Friction and acceleration are worked out on |F| and the direction comes back through this
  // sign. With F = -12 N, a limit of 8, a kinetic friction of 6 and 3 kg in all, a = -(12 - 6)/3 =
  // -2 m/s², and block 2 rises. With |F| = 5 the friction is 5 as well, so a = 0.
  const s = signo(F);
  const filas: FilasDeBloques = [
    [
      paso(
        'datos',
        `Los pesos los define el dibujo: ${enTexto(p1.n)}, el del bloque ${polea ? 'del plano' : '1 (izquierda)'}, y ${enTexto(p2.n)}, el ${polea ? 'de la masa que cuelga' : 'del bloque 2 (derecha)'}. La cuerda no pesa ni se estira y la polea es ideal: la tensión es la misma a los dos lados.`,
        COPIADOS,
      ),
    ],
    [...angulos, ...d.fila],
    [define(m1, fraccion(w1, tex(d.g)), d.kg), define(m2, fraccion(w2, tex(d.g)), d.kg)],
    [paso('incognita', '¿Se mueve el sistema? ¿Hacia dónde, con qué aceleración, y cuánto tira la cuerda?')],
    [
      paso(
        'formulas',
        `Los dos bloques se mueven juntos: basta mirar las fuerzas A LO LARGO de la cuerda. La que lo mueve (${enTexto(F)}) es lo que tira el bloque 2 menos lo que tira el bloque 1; positiva, baja el 2.`,
        'El rozamiento se opone, hasta su tope $\\mu_s\\sum N$. Si la fuerza motriz lo supera, el sistema arranca: $\\sum F=(m_1+m_2)\\,a$.',
      ),
    ],
    [paso('procedimiento', 'Las normales, la fuerza motriz y el rozamiento; luego, la aceleración y la tensión:')],
    [
      define(N1, `${w1}\\cdot ${coseno(tex(t1))}`, unidad),
      ...(N2 && t2 ? [define(N2, `${w2}\\cdot ${coseno(tex(t2))}`, unidad)] : []),
    ],
    [define(F, `${baja2}-${baja1}`, unidad)],
    ...(est && cin && tope
      ? [
          [define(tope, `${tex(est)}\\cdot ${normales}`, unidad)],
          [define(f, hasta(F_, tex(tope), F_, `${tex(cin)}\\cdot ${normales}`), unidad)],
        ]
      : [[define(f, `0\\cdot ${F_}`, unidad)]]),
    [define(a, `${s}\\cdot ${fraccion(`${F_}-${tex(f)}`, `${tex(m1)}+${tex(m2)}`)}`, d.aceleracion)],
  ];
  // The empty string is falsy, so the `&&` where this is used drops the sign together with the
  // missing term.
  const roce = (N: Nombre | null): string => (N && cin ? `${s}\\cdot ${tex(cin)}\\cdot ${tex(N)}` : '');
  // A hanging mass has no friction of its own, so its equation gives the tension even at rest.
  const resuelta = polea || res.estado === 'desliza';
  if (resuelta) {
    const menos = polea ? '' : roce(N2) && `-${roce(N2)}`;
    // Block 2 alone: what pulls it down, less its friction, less m·a. Hanging with 20 N, 2 kg and
    // a = 3 m/s², it leaves 20 - 6 = 14 N.
    filas.push([define(T, `${baja2}${menos}-${tex(m2)}\\cdot ${tex(a)}`, unidad)]);
  }
  const baja = polea ? 'la masa que cuelga' : 'el bloque 2';
  const tension = polea
    ? `La cuerda tira con ${igualA(T)}.`
    : resuelta
      ? `Mientras se mueve, la cuerda tira con ${igualA(T)}.`
      : '';
  filas.push([
    paso(
      'resultado',
      `La fuerza motriz es ${igualA(F)}${tope ? ` y el tope del rozamiento, ${igualA(tope)}. Si no lo pasa, el sistema SE QUEDA quieto; si lo pasa, arranca. Que arranca es ${ahora(`abs(${plano(F)}) > ${plano(tope)}`)}` : ''}.`,
      `La aceleración es ${igualA(a)}: positiva, baja ${baja}; negativa, sube.`,
      ...(tension ? [tension] : []),
      ...(polea ? [] : [QUIETOS]),
    ),
  ]);
  if (res.avisos.length) filas.push([paso('advertencia', ...res.avisos)]);
  if (resuelta) {
    // With a hanging mass `f` acts on block 1 alone and also holds at rest, where it equals |F|.
    // On two slopes `f` is the total of both blocks, so the share of block 1 is built from N1.
    const suyo = polea ? `+${s}\\cdot ${tex(f)}` : roce(N1) && `+${roce(N1)}`;
    filas.push(
      [
        paso(
          'validacion',
          `Por otro camino: la tensión, ahora con la ecuación del bloque 1. ${polea ? 'Tiene' : 'Mientras se mueve, tiene'} que dar lo mismo.`,
        ),
      ],
      [vale(`${baja1}${suyo}+${tex(m1)}\\cdot ${tex(a)}`, unidad)],
    );
  } else {
    // Only two slopes that do not slide get here. The quotient is left out when the limit is 0,
    // which cannot divide.
    filas.push(
      [
        paso(
          'validacion',
          'Por otro camino: la fuerza motriz entre el tope. Si el cociente es menor que 1, el rozamiento retiene el sistema; si es mayor, arranca.',
        ),
      ],
      ...(tope && res.topeEstatico > 0 ? [[vale(fraccion(F_, tex(tope)))]] : []),
    );
  }
  return { ok: true, filas, resultado: res };
}
