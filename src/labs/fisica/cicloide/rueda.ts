/*
 * Draws the path of a point at distance `d` from the centre of a wheel of radius `R` that rolls
 * along y = 0. One model is built from the inputs and sampled first, because scene and graph both
 * need the samples and their `lleno`. The samples give the still curves and the frame, while the
 * exact state at an instant gives what moves, the cursor and the reading.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { type DatosRueda, Mecanica, type Modelo } from '../../../math/fisica/mecanica';
import { type ChipLab, type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, ptsCirculo, puntos } from '../../comun';
import {
  aGrados,
  empaqueta,
  enTiempo,
  escalaDe,
  estelaReciente,
  magnitud,
  nivel,
  serie,
  sueltos,
  type Toma,
  toma,
  uds,
  udsTex,
} from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { graficaElegida } from './comun';

const { cif, cifTex } = LabRegion;

type Rueda = Modelo<DatosRueda>;

/**
 * Looked up by `datos.tipo`, as `NOTAS` is: a further type needs an entry in both.
 */
const TIPOS = {
  normal: 'cicloide normal (d = R)',
  acortada: 'cicloide acortada (d < R)',
  alargada: 'cicloide alargada (d > R)',
};

const NOTAS = {
  normal:
    'El punto del borde toca el suelo con rapidez CERO, y arriba va el doble de deprisa que el centro. Esta misma curva es la del descenso más rápido y la del cuenco de tiempos iguales: míralas en los otros dos casos.',
  alargada:
    'Un punto más allá del borde dibuja lazos: en lo más bajo va HACIA ATRÁS mientras el tren va hacia delante. Es lo que hace la pestaña de sus ruedas.',
  acortada: 'Un punto de dentro de la rueda no se para nunca: su curva ondula sin hacer picos.',
};

/**
 * The least number of samples. At 24 a turn, a run of more than 62.5 turns takes more.
 */
const MUESTRAS = 1500;
/** Turns that the trail keeps: more would be a scribble. */
const VUELTAS_ESTELA = 12;

function graficaRueda(cual: string, t: Toma<Rueda>, T: Tinta): GraficaLab {
  const { mod, mu } = t;
  // `extra` does not count for the height of the graph, so the value of the level line is given
  // again in `extraY`.
  if (cual === 'v') {
    const centro = nivel('gvc', [0, mod.tf], mod.datos.vCentro, T.s, { grosor: 1, nombre: 'la del centro' });
    return enTiempo(t, T, 'v', '|v| (m/s)', [serie(t, 'v', T.v, '|v|')], {
      extra: [centro],
      extraY: [mod.datos.vCentro],
    });
  }
  if (cual === 'xy') {
    const series = [serie(t, 'x', T.a, 'x(t)'), serie(t, 'y', T.ac, 'y(t)')];
    return enTiempo(t, T, 'xy', 'x, y (m)', series, { leyenda: true });
  }
  // Here `xs` replaces the times on the axis, so a cursor line at x = t would mean nothing and
  // `tray` gives a point instead.
  return enTiempo(t, T, 'tray', 'y (m)', [{ ys: mu.y!, color: T.a, nombre: 'y(x)' }], {
    xs: mu.x!,
    xlab: 'x (m)',
    iguales: true,
    tray: (s) => {
      const { x, y } = mod.estado(s);
      return [x, y];
    },
  });
}

function escena({ mod, mu, lleno }: Toma<Rueda>, T: Tinta, R: number, d: number) {
  const xs = [...mu.x!, ...mu.xc!];
  // Both columns together can reach some 40,000 values, too many to spread safely as arguments of
  // `Math.min`.
  const [xmin, xmax] = [xs.reduce((a, b) => Math.min(a, b)), xs.reduce((a, b) => Math.max(a, b))];
  // The fastest instant gets an arrow of 0.8R: with R = 0.5 and `vMax` = 2, `ev` is 0.2.
  const ev = escalaDe(0.8 * R, mod.datos.vMax);
  // With `lleno` there are fewer than three samples a turn, and the dotted curve would join them
  // into false chords.
  const estaticos = [
    nivel('suelo', [xmin - R, xmax + R], 0, T.suelo, { grosor: 2, estilo: 'solid' }),
    ...(lleno
      ? []
      : [
          linea(
            'prevista',
            mu.x!.map((x, i): P2 => [x, mu.y![i]!]),
            T.a,
            { grosor: 1.1, estilo: 'dot', nombre: 'la curva completa', leyenda: false },
          ),
        ]),
  ];
  // The trail takes steps of T/40, so 12 turns make 480 points. From 13 turns on, the cap of 500
  // in `estelaReciente` would cut it.
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { x, y, vx, vy, xc } = mod.estado(t);
    const [C, P, apoyo]: [P2, P2, P2] = [
      [xc!, R],
      [x, y],
      [xc!, 0],
    ];
    // With d = R the point stops at the ground, where rounding can leave a tiny speed. This limit
    // grows with R, unlike the fixed 1e-12 below which `magnitud` drops an arrow.
    const rapido = Math.hypot(vx, vy) * ev > 1e-9 * R;
    return sueltos(
      linea('rueda', ptsCirculo(C, R, 96), T.tinta, { grosor: 1.8, nombre: 'rueda' }),
      linea('radio', [C, P], T.s, { grosor: 1.4, seleccionable: false }),
      linea('contacto', [apoyo, P], T.w, { grosor: 1, estilo: 'dash', nombre: 'desde el punto de contacto' }),
      puntos('apoyo', [apoyo], T.w, { radio: 4, nombre: 'punto de contacto (quieto en ese instante)' }),
      linea('estela', estelaReciente(mod, t, mod.datos.T, VUELTAS_ESTELA * mod.datos.T), T.a, {
        grosor: 2.4,
        nombre: 'estela',
      }),
      puntos('movil', [P], T.f, { radio: 6, nombre: 'el punto' }),
      ...(rapido ? magnitud('vec_v', P, [x + vx * ev, y + vy * ev], T.v, 'velocidad', 'v') : []),
    );
  };
  // For d > R the point dips below the ground: R = 1 and d = 1.5 give −0.5, and the frame starts
  // at −0.9.
  const abajo = Math.min(0, R - d);
  const vista = { x0: xmin - 1.3 * R, x1: xmax + 1.3 * R, y0: abajo - 0.4 * R, y1: R + d + 0.5 * R };
  return { estaticos, moviles, vista };
}

function fichas({ datos: d }: Rueda): ChipLab[] {
  // The closed forms 8R and 3πR² hold only for d = R.
  const normal = d.tipo === 'normal';
  return [
    { rot: 'curva', txt: TIPOS[d.tipo], clase: 'ok' },
    { rot: 'una vuelta: tarda · avanza', txt: `${uds(d.T, 's', 5)} · ${uds(d.avance, 'm', 5)} (2πR)` },
    { rot: 'longitud de un arco', txt: `${uds(d.longitud, 'm')}${normal ? ' (8R)' : ''}` },
    { rot: 'área bajo un arco', txt: `${uds(d.area, 'm²')}${normal ? ' (3πR²)' : ''}` },
    {
      rot: 'rapidez: centro · máx · mín',
      txt: [d.vCentro, d.vMax, d.vMin].map((v) => uds(v, 'm/s', 4)).join(' · '),
    },
    ...(d.tipo === 'alargada'
      ? [
          {
            rot: 'el punto más bajo',
            txt: `va HACIA ATRÁS a ${uds(Math.abs(d.vAbajo), 'm/s', 4)}`,
            title: 'v·(1 − d/R) < 0: como la pestaña de la rueda de un tren',
          },
        ]
      : []),
  ];
}

function pasos({ datos }: Rueda, R: number, d: number): PasoLab[] {
  // The length in numbers, for the third step. With R = d = 1 m, k and E(k) are both 1, which
  // gives 8 m.
  const arco = `4\\,(${cifTex(R)} + ${cifTex(d)})\\,E(k) = ${udsTex(datos.longitud, 'm')}`;
  return [
    {
      tex: 'x = R\\varphi - d\\operatorname{sen}\\varphi,\\quad y = R - d\\cos\\varphi,\\quad \\varphi = \\frac{v}{R}\\,t',
      nota: 'Sin deslizar, el centro avanza lo mismo que gira la rueda: vt = Rφ. Y el punto da vueltas alrededor del centro, a la distancia d.',
    },
    {
      tex: `|v| = \\omega\\sqrt{R^2 + d^2 - 2Rd\\cos\\varphi},\\quad \\omega = \\frac{|v_{\\text{centro}}|}{R} = ${udsTex(Math.abs(datos.w), 'rad/s', 5)}`,
      nota: 'La velocidad es perpendicular a la recta que va al punto de contacto (la de trazos): ese punto está quieto en ese instante, y la rueda gira a su alrededor.',
    },
    {
      tex: `L = 4\\,(R + d)\\,E(k) = ${arco},\\quad k^2 = \\frac{4Rd}{(R + d)^2}${datos.tipo === 'normal' ? '\\;\\Rightarrow\\; L = 8R' : ''}`,
      nota: 'E es la integral elíptica completa de segunda especie, que se calcula con la media aritmético-geométrica. Con d = R sale exactamente 8R.',
    },
  ];
}

export const rueda: Pestana = (lab, T) => {
  const [R, d] = [lab.numeroEn('ciR', 'm'), lab.numeroEn('ciD', 'm')];
  const [v, tf] = [lab.numeroEn('ciV', 'm/s'), lab.numeroEn('ciTf', 's')];
  const mod = Mecanica.cicloideRueda({ R, d, v, tf });
  const tomada = toma(mod, mod.datos.T, MUESTRAS);
  // The note for d = 0 goes before the look-up by type: the point is then the centre, and its
  // height stays R.
  return empaqueta({
    mod,
    ...escena(tomada, T, R, d),
    graf: graficaRueda(graficaElegida(lab, 'rueda'), tomada, T),
    lectura: (t) => {
      // `aGrados` does not fold the angle, so φ keeps growing: two turns read 720°.
      const { th, vx, vy } = mod.estado(t);
      return `t = ${cif(t, 4)} s · φ = ${cif(aGrados(th!), 4)}° · |v| = ${cif(Math.hypot(vx, vy), 4)} m/s`;
    },
    resultados: fichas(mod),
    pasos: pasos(mod, R, d),
    nota: d === 0 ? 'El centro de la rueda avanza en línea recta: solo él no da vueltas.' : NOTAS[mod.datos.tipo],
  });
};
