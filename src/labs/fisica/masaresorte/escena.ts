/*
 * Turns a solved mass and spring into what the plane draws: a fixed setting, a function that gives
 * the moving parts at an instant, and the window. The scales of the arrows are worked out once
 * from the whole run, so that lengths can be compared between instants. For each instant the state
 * is asked of the model, and springs, damper, block and arrows are built anew from it. Each part
 * has two layouts, on a table with x to the right and hanging with x downwards.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { EstadoResorte } from '../../../math/fisica/masa-resorte';
import type { ObjetoPlano, Ventana } from '../../../regions/lab';
import { linea, ptsCaja, puntos } from '../../comun';
import { cuerpo, escalaDe, magnitud, maxAbs, nivel, resorte, solido, sueltos } from '../dibujo';
import type { Piezas, Tinta } from '../tipos';
import { amortiguador, type GeoResorte } from './geometria';
import type { Montado } from './tipos';

/**
 * Kept even, because two springs in series get half of the turns each.
 */
const VUELTAS = 12;

/** The springs from their fixed end to the mass; two in series meet at a point. */
function resortes(geo: GeoResorte, parte: number | null, x: number, T: Tinta): ObjetoPlano[] {
  const { U, Ln, bw, hb, dl, colgado, xw, ys, xs, ye } = geo;
  // Two springs side by side are drawn narrower, as their axes can be as close as 0.186 U.
  const amp = (ys.length > 1 ? 0.065 : 0.1) * U;
  const cabos = colgado
    ? xs.map((s): [P2, P2] => [
        [s, 0],
        [s, ye - x + hb / 2],
      ])
    : ys.map((s): [P2, P2] => [
        [xw, s],
        [x - bw / 2, s],
      ]);
  const estilo = { grosor: 1.6, nombre: 'resorte' };
  // No share means one spring or two in parallel, each running the whole way from the fixed end to
  // the mass.
  if (parte === null)
    return cabos.map(([a, b], i) => linea(`resorte${i || ''}`, resorte(a, b, VUELTAS, amp), T.tinta, estilo));
  const [a, b] = cabos[0]!;
  // Each spring in series has half of the drawn natural length, and the first adds its share of
  // the total stretch dl + x. With a share of 0.75 and a stretch of 0.4 m, the joint lies 0.3 m
  // beyond Ln/2.
  const hasta = Ln / 2 + parte * (dl + x);
  const medio: P2 = colgado ? [a[0], a[1] - hasta] : [a[0] + hasta, a[1]];
  return [
    linea('resorte', resorte(a, medio, VUELTAS / 2, amp), T.tinta, { ...estilo, nombre: 'resorte k₁' }),
    linea('resorte2', resorte(medio, b, VUELTAS / 2, amp), T.a, { ...estilo, nombre: 'resorte k₂' }),
    puntos('union', [medio], T.tinta, { radio: 3, seleccionable: false }),
  ];
}

function freno(geo: GeoResorte, x: number, T: Tinta): ObjetoPlano[] {
  // The damper follows the same two ends as the springs, on a line of its own beside them.
  const { U, Ln, bw, hb, dl, colgado, xw, yb, xb, ye } = geo;
  const [a, b]: [P2, P2] = colgado
    ? [
        [xb, 0],
        [xb, ye - x + hb / 2],
      ]
    : [
        [xw, yb],
        [x - bw / 2, yb],
      ];
  // Ln + dl is passed as the distance at rest, so a hanging mass in equilibrium has its piston at
  // 0.27 Ln however far the weight stretches the spring.
  const partes = amortiguador(a, b, Ln, Ln + dl, 0.13 * U, colgado);
  const trazo = (id: keyof typeof partes, grosor = 1.5): ObjetoPlano =>
    linea(id, partes[id], T.s, { grosor, nombre: 'amortiguador', seleccionable: id === 'cilindro' });
  return [trazo('cilindro'), trazo('fondo'), trazo('vastago'), trazo('piston', 3)];
}

function estaticos({ U, xw, colgado, ye }: GeoResorte, T: Tinta): ObjetoPlano[] {
  if (colgado) {
    return [
      solido('techo', ptsCaja(-1.5 * U, 0, 1.5 * U, 0.14 * U), T),
      nivel('equilibrio', [-1.5 * U, 1.5 * U], ye, T.s, { nombre: 'equilibrio' }),
    ];
  }
  return [
    solido('pared', ptsCaja(xw - 0.14 * U, 0, xw, 1.1 * U), T),
    nivel('mesa', [xw - 0.14 * U, 2.4 * U], 0, T.suelo, { grosor: 2, estilo: 'solid', nombre: 'mesa' }),
    linea(
      'equilibrio',
      [
        [0, 0],
        [0, 1.1 * U],
      ],
      T.s,
      { grosor: 1.2, estilo: 'dash', nombre: 'equilibrio', seleccionable: false, leyenda: false },
    ),
  ];
}

/** A force or a velocity of the mass: how much of it, positive where the spring stretches, and where its arrow runs. */
type Flecha = readonly [id: string, valor: number, lugar: number, color: string, nombre: string, letra: string];

/**
 * The window depends on the geometry alone and not on the instant, so the view holds still while
 * the mass moves.
 */
function vista({ U, xw, colgado, ye }: GeoResorte): Ventana {
  return colgado
    ? { x0: -2 * U, x1: 2 * U, y0: ye - 1.9 * U, y1: 0.3 * U }
    : { x0: xw - 0.3 * U, x1: 2.5 * U, y0: -1.35 * U, y1: 1.4 * U };
}

export function escena({ mod, mu, geo, parte }: Montado, T: Tinta): Pick<Piezas, 'estaticos' | 'moviles' | 'vista'> {
  const { U, bw, hb, colgado, centro } = geo;
  const { m, g, k, b, fs, dl } = mod.datos;
  // The greatest spring force among the samples of the run, counted from the natural length and
  // not from the equilibrium.
  const mayor = k * maxAbs(mu.x.map((x) => dl + x));
  const ev = escalaDe(0.8 * U, ...mu.v);
  // The forces share one scale, so their arrows can be compared with one another; the velocity has
  // its own.
  const ef = escalaDe(0.9 * U, mayor, colgado ? m * g : fs);
  // Hanging, mg is taken off Fe: where Fe is zero, the spring's arrow is as long as that of the
  // weight and points up.
  const flechas = ({ v, Fe, Fb, Fr }: EstadoResorte): Flecha[] => [
    ['vec_v', v * ev, 1, T.v, 'velocidad', 'v'],
    ['vec_fk', (Fe - (colgado ? m * g : 0)) * ef, -1, T.f, 'fuerza del resorte', 'F_k'],
    ...(colgado ? [['vec_mg', m * g * ef, -2, T.ac, 'peso mg', 'mg'] as const] : []),
    ...(b ? [['vec_fb', Fb * ef, colgado ? 2 : -2, T.w, 'fuerza del amortiguador −bv', '−bv'] as const] : []),
    ...(Fr ? [['vec_fr', Fr * ef, -3, T.tinta, 'rozamiento', 'f'] as const] : []),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const e = mod.estado(t);
    const [cx, cy] = centro(e.x);
    const pinta = ([id, valor, lugar, color, nombre, letra]: Flecha) => {
      // The sign of the place picks the side of the block and its size the row: −2 is 1.0 U left
      // of the axis when hanging, or 0.68 U under the table top.
      const de: P2 = colgado
        ? [Math.sign(lugar) * (bw / 2 + 0.3 * U * Math.abs(lugar)), cy]
        : [cx, lugar > 0 ? hb + 0.28 * U : 0.34 * U * lugar];
      // A positive value stretches the spring, which is downwards when hanging, hence the minus.
      const a: P2 = colgado ? [de[0], de[1] - valor] : [de[0] + valor, de[1]];
      return magnitud(id, de, a, color, nombre, letra);
    };
    // The ring at the centre must keep the id 'masa', the only one that arrastraMasa answers to.
    return sueltos(
      ...resortes(geo, parte, e.x, T),
      ...(b ? freno(geo, e.x, T) : []),
      cuerpo('movil', ptsCaja(cx - bw / 2, cy - hb / 2, cx + bw / 2, cy + hb / 2), T.a, 'masa'),
      ...flechas(e).flatMap(pinta),
      puntos('masa', [[cx, cy]], T.a, {
        simbolo: 'aro',
        radio: 11,
        drag: true,
        nombre: 'masa (arrástrala y suéltala)',
      }),
    );
  };
  return { estaticos: estaticos(geo, T), moviles, vista: vista(geo) };
}
