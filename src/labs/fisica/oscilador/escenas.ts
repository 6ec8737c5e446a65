/*
 * Draws the oscillator in one of three ways: as the shadow of a turning point, as a hanging block,
 * or as a block on a table with or without a damper. Sizes and arrow scales are worked out once
 * from the sampled run in `mu`, while positions at a given time come from `mod.estado`. Each
 * drawing returns its fixed objects, a function of time for the moving ones and the limits of the
 * view. The `cuadro` of the setup picks the drawing.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { linea, ptsCaja, ptsCirculo, puntos } from '../../comun';
import { cuerpo, escalaDe, magnitud, maxAbs, nivel, resorte, solido, sueltos, type Toma } from '../dibujo';
import type { Piezas, Tinta } from '../tipos';
import type { Montaje, Oscila } from './tipos';

/**
 * The part of the lab's pieces that a drawing supplies; the graph and the texts are not its
 * business.
 */
type Escena = Pick<Piezas, 'estaticos' | 'moviles' | 'vista'>;

const FIJO = { seleccionable: false, leyenda: false } as const;

/** A point turns on a circle, and the oscillator is its shadow. */
function circulo({ mod, mu }: Toma<Oscila>, T: Tinta): Escena {
  // The circle has the amplitude as its radius and its centre at 1.5A, which leaves 0.5A between
  // its lowest point and the rail at height 0.
  const { A0: A, fase, w0 } = mod.datos;
  const yc = 1.5 * A;
  // Scales come from the whole run and not from the current instant, so an arrow that shrinks on
  // screen means a smaller value.
  const ev = escalaDe(0.55 * A, ...mu.vx!);
  const ea = escalaDe(0.55 * A, ...mu.ax!);
  const estaticos = [
    linea('circ', ptsCirculo([0, yc], A), T.s, {
      ...FIJO,
      grosor: 1.4,
      estilo: 'dash',
      nombre: 'círculo de referencia',
    }),
    puntos('centro', [[0, yc]], T.tinta, { ...FIJO, radio: 3 }),
    nivel('carril', [-A, A], 0, T.suelo, { grosor: 2, estilo: 'solid' }),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { x, vx, ax } = mod.estado(t);
    // The turning point uses ω₀ and the phase, while the oscillator's x comes from the model. The
    // projection line is vertical only because x = A·cos(ω₀t + φ), so this drawing suits a motion
    // with neither damping nor external force.
    const angulo = w0 * t + fase;
    const P: P2 = [A * Math.cos(angulo), yc + A * Math.sin(angulo)];
    return sueltos(
      linea('radio', [[0, yc], P], T.s, { grosor: 1.2, seleccionable: false }),
      linea('proy', [P, [x, 0]], T.w, { grosor: 1.1, estilo: 'dot', nombre: 'proyección' }),
      puntos('ref', [P], T.w, { radio: 5.5, nombre: 'punto que gira (MCU)' }),
      puntos('movil', [[x, 0]], T.a, { radio: 8, nombre: 'oscilador' }),
      ...magnitud('vec_v', [x, 0.18 * A], [x + vx * ev, 0.18 * A], T.v, 'velocidad', 'v'),
      ...magnitud('vec_a', [x, -0.18 * A], [x + ax * ea, -0.18 * A], T.ac, 'aceleración', 'a'),
    );
  };
  return { estaticos, moviles, vista: { x0: -1.7 * A, x1: 1.7 * A, y0: -0.4 * A, y1: 2.65 * A } };
}

/** A block under a ceiling. x is upwards from where it would rest. */
function colgado({ mod, mu }: Toma<Oscila>, T: Tinta, { m, g, k, dl }: Montaje): Escena {
  const A = maxAbs(mu.x!);
  // The drawing unit is the amplitude, but never less than half the stretch, so the block does not
  // become tiny when a heavy mass swings only a little.
  const S = Math.max(A, dl / 2);
  const [bw, hb] = [0.6 * S, 0.4 * S];
  // Leaves at least 0.6S of spring above the block at its highest. With A = 0.1 and dl = 0.3, S is
  // 0.15 and hb 0.06, so the ceiling is at 0.42 while the top of the block gets no higher than
  // 0.13.
  const techo = hb / 2 + Math.max(A, dl) + 0.6 * S;
  const ev = escalaDe(0.6 * S, ...mu.vx!);
  const ea = escalaDe(0.6 * S, ...mu.ax!);
  // Weight and spring force share one scale, so their lengths can be compared: at rest they are
  // equal and opposite. The spring pulls hardest at the lowest point, with k(dl + A).
  const ef = escalaDe(0.8 * S, m * g, k * (dl + A));
  const estaticos = [
    solido('techo', ptsCaja(-1.3 * S, techo, 1.3 * S, techo + 0.12 * S), T),
    nivel('equilibrio', [-1.3 * S, 1.3 * S], 0, T.s, { nombre: 'equilibrio' }),
  ];
  // The model's x is drawn as a height. The spring force is k(dl − y) because the spring is
  // stretched by dl at y = 0; above y = dl it is compressed and its arrow turns downwards. Each
  // arrow has its own column beside the block, whose half width is only 0.3S.
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { x: y, vx, ax } = mod.estado(t);
    return sueltos(
      linea('resorte', resorte([0, techo], [0, y + hb / 2], 9, 0.18 * S), T.tinta, { grosor: 1.6, nombre: 'resorte' }),
      cuerpo('movil', ptsCaja(-bw / 2, y - hb / 2, bw / 2, y + hb / 2), T.a, 'masa'),
      ...magnitud('vec_v', [0.75 * S, y], [0.75 * S, y + vx * ev], T.v, 'velocidad', 'v'),
      ...magnitud('vec_a', [1.05 * S, y], [1.05 * S, y + ax * ea], T.ac, 'aceleración'),
      ...magnitud('vec_mg', [-0.75 * S, y], [-0.75 * S, y - m * g * ef], T.f, 'peso mg', 'mg'),
      ...magnitud('vec_fk', [-1.05 * S, y], [-1.05 * S, y + k * (dl - y) * ef], T.w, 'fuerza del resorte', 'F_k'),
    );
  };
  // The lower edge of the view has to hold the block and its weight arrow when the mass is at −A,
  // hence the largest of the lengths that can hang below its centre.
  const abajo = A + Math.max(hb / 2, m * g * ef, 0.6 * S) + 0.15 * S;
  return { estaticos, moviles, vista: { x0: -1.7 * S, x1: 1.7 * S, y0: -abajo, y1: techo + 0.25 * S } };
}

/** A block on a table, its spring on the wall, and below the spring a damper. */
function mesa({ mod, mu }: Toma<Oscila>, T: Tinta, { cuadro, k, b, F0 }: Montaje): Escena {
  // One function draws both tables. This flag moves the wall back and lifts the spring to make
  // room for the damper below it.
  const amortiguador = cuadro === 'amor';
  const S = maxAbs(mu.x!);
  const [bw, hb] = [0.6 * S, 0.5 * S];
  const pared = -(amortiguador ? 3.6 : 2.2) * S - bw / 2;
  const [ys, yd] = [amortiguador ? 0.36 * S : hb / 2, 0.13 * S];
  // Rod length, wall and mouth of the cylinder are chosen together. As x goes from −S to S, the
  // piston goes from −3.25S to −1.25S, less bw/2, and stays between the wall at −3.6S and the
  // mouth at −1.1S. Change one of the three and the piston may leave the cylinder.
  const vastago = 2.25 * S;
  const boca = -1.1 * S - bw / 2;
  const ev = escalaDe(0.8 * S, ...mu.vx!);
  const ea = escalaDe(0.8 * S, ...mu.ax!);
  // A single scale for spring, damper and external force, so the arrows can be weighed against
  // each other.
  const ef = escalaDe(0.9 * S, k * S, b * maxAbs(mu.vx!), F0);
  const cilindro = ptsCaja(boca, yd - 0.1 * S, pared, yd + 0.1 * S);
  const estaticos = [
    solido('pared', ptsCaja(pared - 0.12 * S, 0, pared, 0.9 * S), T),
    nivel('mesa', [pared - 0.12 * S, 1.6 * S], 0, T.suelo, { grosor: 2, estilo: 'solid', nombre: 'mesa' }),
    linea(
      'equilibrio',
      [
        [0, 0],
        [0, 0.95 * S],
      ],
      T.s,
      { ...FIJO, grosor: 1.2, estilo: 'dash', nombre: 'equilibrio' },
    ),
    ...(amortiguador ? [linea('cilindro', cilindro, T.tinta, { ...FIJO, grosor: 1.6, nombre: 'amortiguador' })] : []),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    // A state without an external force counts as zero force.
    const { x, vx, ax, Fext = 0 } = mod.estado(t);
    const cara = x - bw / 2;
    const piston = cara - vastago;
    // `y` is given in units of S and is negative: the forces are stacked below the table, at 0.25,
    // 0.45 and 0.65, clear of the velocity and acceleration above the block.
    const fuerza = (id: string, y: number, F: number, color: string, nombre: string, letra: string) =>
      magnitud(id, [x, y * S], [x + F * ef, y * S], color, nombre, letra);
    return sueltos(
      linea('resorte', resorte([pared, ys], [cara, ys], 10, 0.09 * S), T.tinta, { grosor: 1.6, nombre: 'resorte' }),
      cuerpo('movil', ptsCaja(cara, 0.005 * S, x + bw / 2, hb), T.a, 'masa'),
      ...magnitud('vec_v', [x, hb + 0.2 * S], [x + vx * ev, hb + 0.2 * S], T.v, 'velocidad', 'v'),
      ...magnitud('vec_a', [x, hb + 0.4 * S], [x + ax * ea, hb + 0.4 * S], T.ac, 'aceleración', 'a'),
      ...fuerza('vec_fk', -0.25, -k * x, T.f, 'fuerza del resorte −kx', '−kx'),
      ...(amortiguador
        ? [
            linea(
              'vastago',
              [
                [cara, yd],
                [piston, yd],
              ],
              T.tinta,
              { grosor: 1.6, seleccionable: false },
            ),
            linea(
              'piston',
              [
                [piston, yd - 0.08 * S],
                [piston, yd + 0.08 * S],
              ],
              T.tinta,
              { grosor: 3, seleccionable: false },
            ),
            ...fuerza('vec_fb', -0.45, -b * vx, T.w, 'fuerza del amortiguador −bv', '−bv'),
            ...(F0 ? fuerza('vec_fe', -0.65, Fext, T.a, 'fuerza externa', 'F') : []),
          ]
        : []),
    );
  };
  // The view reaches further down with the damper, because two more force arrows may lie below the
  // spring's.
  const y0 = -(amortiguador ? 0.85 : 0.45) * S;
  return { estaticos, moviles, vista: { x0: pared - 0.2 * S, x1: 2.1 * S, y0, y1: 1.15 * S } };
}

/**
 * 'mesa' and 'amor' lead to the same function, which looks at `cuadro` again to tell them apart. A
 * new setup needs an entry here.
 */
const ESCENAS = { circ: circulo, colg: colgado, mesa, amor: mesa };

export const escena = (toma: Toma<Oscila>, T: Tinta, montaje: Montaje): Escena =>
  ESCENAS[montaje.cuadro](toma, T, montaje);
