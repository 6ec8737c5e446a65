/*
 * Builds the tab for a body thrown or dropped vertically, with or without air resistance. The
 * fields give one set of parameters and a model; when the drag coefficient b is not zero, a second
 * model with the same start and b = 0 serves as comparison. That second model, or null in its
 * place, is also the sign that there is air: the graph, the results, the steps and the note choose
 * their form by it. Heights and velocities count upwards, so a falling body has negative vy.
 */
import type { P2 } from '../../kits/plano/tipos';
import { Mecanica } from '../../math/fisica/mecanica';
import { TexFmt } from '../../math/formulas/texfmt';
import { type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../regions/lab';
import { linea, puntos } from '../comun';
import { fichasAire, LEY, leeAire, pasoAire, pasoSuelo, sinAire, type Tiro } from './aire';
import {
  empaqueta,
  energias,
  enTiempo,
  escalaDe,
  hito,
  magnitud,
  maxAbs,
  nivel,
  serie,
  suelo,
  sueltos,
  type Toma,
  toma,
  uds,
  udsTex,
} from './dibujo';
import type { Pestana, Tinta } from './tipos';

const { cif, cifTex } = LabRegion;
const { terminos } = TexFmt;

/**
 * Intervals, not marks: fifteen marks are drawn, counting both ends, so a flight of 2.8 s has one
 * every 0.2 s.
 */
const MARCAS = 14;

function graficaVertical(cual: string, t: Toma<Tiro>, libre: Tiro | null, T: Tinta): GraficaLab {
  // The axis covers the longer of the two flights, so that neither curve is cut: 3.1 s with air
  // and 2.8 s without give 0 to 3.1. With no second model, the 0 leaves tf to decide.
  const xRango = [0, Math.max(t.mod.tf, libre?.tf ?? 0)] as const;
  const o = { xRango };
  if (cual === 'a') return enTiempo(t, T, 'a', 'a (m/s²)', [serie(t, 'ay', T.ac, 'a(t)')], o);
  if (cual === 'E') {
    const series = energias(t, T, 'Ec', 'Ep = mgy', 'Em = Ec + Ep');
    return enTiempo(t, T, 'E', 'E (J)', series, { ...o, leyenda: true });
  }
  // Height is the fallback for an unknown choice. The comparison without air is added to the
  // height and velocity graphs, not to acceleration or energy.
  if (cual !== 'v') {
    const { extra, extraY } = sinAire(libre, 't', 'y', T);
    return enTiempo(t, T, 'y', 'y (m)', [serie(t, 'y', T.a, 'y(t)')], { ...o, extra, extraY });
  }
  const { extra, extraY } = sinAire(libre, 't', 'vy', T);
  const { vt } = t.mod.datos;
  // Falling is negative, hence the level at -vt. Below, extraY gets a value 2 % beyond it, -20.4
  // for vt = 20, so that the line does not lie on the very edge.
  const terminal = libre ? [nivel('vt', xRango, -vt, T.w, { estilo: 'dashdot', nombre: '−v_t' })] : [];
  return enTiempo(t, T, 'v', 'v (m/s)', [serie(t, 'vy', T.v, 'v(t)')], {
    ...o,
    extra: [...extra, ...terminal],
    extraY: libre ? [...extraY, -1.02 * vt] : [],
  });
}

/** The ball on its line, its marks, and the arrows beside it, each in a column of its own. */
function escena({ mod, mu }: Toma<Tiro>, T: Tinta) {
  // The cast tells the compiler that b is a number and checks nothing at run time; the products
  // with b below rely on it.
  const { m, g, b } = mod.p as Tiro['p'] & { b: number };
  const S = mod.datos.yMax;
  // Velocity and acceleration stand to the right of the ball, weight and air to the left. For S =
  // 10 the columns are at 2.2, 4.2, -2.2 and -4.2.
  const [xv, xa, xp, xr] = [0.22 * S, 0.42 * S, -0.22 * S, -0.42 * S];
  const ev = escalaDe(0.26 * S, ...mu.vy!);
  const ea = escalaDe(0.2 * S, ...mu.ay!);
  // Weight and air share one scale because they are both forces and are meant to be compared. With
  // m = 2, g = 10 and b = 4, at vy = -5 the air pushes up with 20 N and its arrow is as long as
  // that of the weight.
  const ef = escalaDe(0.2 * S, m * g, b * maxAbs(mu.vy!));
  const marcas = Array.from({ length: MARCAS + 1 }, (_, k) => (k === MARCAS ? mod.tf : (mod.tf * k) / MARCAS));
  const cinta = marcas.map((t): P2 => [0, mod.estado(t).y]);
  // A motion without a summit event simply adds no objects.
  const hitos = mod.eventos.flatMap(({ id, y }) =>
    id === 'cima' ? hito('ev_cima', [0, y], `altura máxima ${uds(y, 'm', 4)}`, T.w, { dx: 12, dy: 12 }) : [],
  );
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { y, vy, ay } = mod.estado(t);
    return sueltos(
      puntos(
        'cinta',
        cinta.filter((_, k) => marcas[k]! <= t + 1e-12),
        T.a,
        {
          radio: 2.4,
          simbolo: 'circle-open',
          nombre: 'marcas a Δt iguales',
        },
      ),
      puntos('movil', [[0, y]], T.a, { radio: 8, nombre: 'móvil' }),
      ...magnitud('vec_v', [xv, y], [xv, y + vy * ev], T.v, 'velocidad', 'v'),
      ...magnitud('vec_a', [xa, y], [xa, y + ay * ea], T.ac, 'aceleración', 'a'),
      ...magnitud('vec_mg', [xp, y], [xp, y - m * g * ef], T.f, 'peso mg', 'mg'),
      ...(b ? magnitud('vec_fa', [xr, y], [xr, y - b * vy * ef], T.w, `resistencia ${LEY}`, LEY) : []),
    );
  };
  // These are the tips that the view must hold. The weight is missing because its arrow has
  // constant length and reaches lowest with the ball on the ground, at -m·g·ef, which the lower
  // limit below adds by itself.
  const puntas = mu.y!.flatMap((y, i) => [y, y + mu.vy![i]! * ev, y + mu.ay![i]! * ea, y - b * mu.vy![i]! * ef]);
  return {
    estaticos: [
      ...suelo(T, xr, xa, S),
      linea(
        'recta',
        [
          [0, 0],
          [0, S],
        ],
        T.s,
        { grosor: 1, estilo: 'dot', seleccionable: false, leyenda: false },
      ),
      puntos('salida', [[0, mod.estado(0).y]], T.s, { simbolo: 'square', radio: 4, nombre: 'salida', leyenda: false }),
      ...hitos,
    ],
    moviles,
    vista: {
      x0: 1.6 * xr,
      x1: 1.6 * xa,
      y0: Math.min(...puntas, -m * g * ef) - 0.06 * S,
      y1: Math.max(...puntas) + 0.1 * S,
    },
  };
}

/**
 * With y0 = 15, v0 = 10 and g = 10 the root is √(100 + 300) = 20, the flight lasts (10 + 20) / 10
 * = 3 s and the body lands at 10 - 30 = -20 m/s. The summit, at t = 1, is 20 m high.
 */
function pasosLibres({ p, datos }: Tiro): PasoLab[] {
  const { g, y0, vy0 } = p as Tiro['p'] & { y0: number; vy0: number };
  const { tVuelo, tCima, yMax, vySuelo } = datos;
  const G = cifTex(g);
  const raiz = `\\sqrt{${terminos([vy0 * vy0, 2 * g * y0], 6)}}`;
  const cima: PasoLab[] =
    tCima === null
      ? []
      : [
          {
            tex: `v = 0 \\;\\Rightarrow\\; t = \\frac{v_0}{g} = ${udsTex(tCima, 's', 5)},\\quad y_{\\text{máx}} = y_0 + \\frac{v_0^2}{2g} = ${udsTex(yMax, 'm', 5)}`,
            nota: 'Arriba del todo la velocidad es cero un instante, pero la aceleración sigue siendo g hacia abajo.',
          },
        ];
  // With v0 = 0 the numerator of the landing time loses its leading term, so no stray «0 +» is
  // written.
  return [
    { tex: `y(t) = y_0 + v_0\\,t - \\tfrac{1}{2}\\,g\\,t^2 = ${terminos([y0, [vy0, '\\,t'], [-g / 2, '\\,t^2']])}` },
    { tex: `v(t) = v_0 - g\\,t = ${terminos([vy0, [-g, '\\,t']])}` },
    ...cima,
    {
      tex: `y = 0 \\;\\Rightarrow\\; t = \\frac{v_0 + \\sqrt{v_0^2 + 2\\,g\\,y_0}}{g} = \\frac{${vy0 ? `${cifTex(vy0)} + ` : ''}${raiz}}{${G}} = ${udsTex(tVuelo, 's', 5)}`,
    },
    {
      tex: `v_{\\text{suelo}} = ${cifTex(vy0)} - ${G} \\cdot ${cifTex(tVuelo, 5)} = ${udsTex(vySuelo, 'm/s', 5)}`,
      nota: 'El signo menos dice que baja. La masa no aparece en ninguna ecuación: sin aire, todo cae igual.',
    },
  ];
}

/**
 * The resistance is proportional to the velocity, which gives the exponentials. For v0 = 10 and vt
 * = 20 the velocity is 30·e^(-t/τ) - 20: it starts at 10, is zero at t = τ·ln 1.5, and tends to
 * -20.
 */
function pasosConAire(mod: Tiro): PasoLab[] {
  const { vy0 } = mod.p as Tiro['p'] & { vy0: number };
  const { tVuelo, tCima, yMax, vt, tau, vySuelo } = mod.datos;
  const cima: PasoLab[] =
    tCima === null
      ? []
      : [
          {
            tex: `v = 0 \\;\\Rightarrow\\; t = \\tau \\ln\\left(1 + \\frac{v_0}{v_t}\\right) = ${udsTex(tCima, 's', 5)},\\quad y_{\\text{máx}} = ${udsTex(yMax, 'm', 5)}`,
          },
        ];
  return [
    pasoAire(mod),
    {
      tex: `v(t) = (v_0 + v_t)\\,e^{-t/\\tau} - v_t = ${terminos([[vy0 + vt, `\\,e^{-t/${cifTex(tau, 4)}}`], -vt], 5)}`,
    },
    { tex: 'y(t) = y_0 - v_t\\,t + \\tau\\,(v_0 + v_t)\\left(1 - e^{-t/\\tau}\\right)' },
    ...cima,
    pasoSuelo(tVuelo),
    {
      tex: `|v_{\\text{suelo}}| = ${udsTex(Math.abs(vySuelo), 'm/s', 5)} = ${cifTex((100 * Math.abs(vySuelo)) / vt, 4)}\\,\\%\\ \\text{de}\\ v_t`,
    },
  ];
}

const MAS_MASA = 'Con más masa, v_t es mayor: por eso una piedra llega antes que una pluma.';

/** What air does depends on how the body sets out. */
function nota({ avisos, p }: Tiro, conAire: boolean): string {
  if (!conAire) {
    return 'Subiendo o bajando, la aceleración es siempre la misma, g hacia abajo. A la misma altura, la rapidez al bajar es igual que al subir.';
  }
  // A warning from the model decides before the direction of launch does. The texts further down
  // say that the speed nears v_t without passing it, which would be false for a body that sets out
  // downwards faster than that.
  if (avisos.length) {
    return 'La velocidad terminal se alcanza desde los dos lados: quien cae más despacio acelera hasta ella, y quien va más deprisa se frena. Un paracaídas que se abre baja v_t de golpe.';
  }
  const { vy0 } = p as Tiro['p'] & { vy0: number };
  if (vy0 > 0) {
    return `Subiendo, el peso y el aire frenan juntos: llega menos alto que sin aire. Al caer, el aire lo frena cada vez más y la velocidad se acerca a v_t sin pasarla. ${MAS_MASA}`;
  }
  // Zero has its own text: a body let go from rest meets almost no resistance at first.
  return vy0 < 0
    ? `Sale ya cayendo, así que el aire lo frena desde el principio; la velocidad se acerca a v_t sin pasarla. ${MAS_MASA}`
    : `Al principio el móvil cae casi como en el vacío; después el aire lo frena cada vez más y la velocidad se acerca a v_t sin pasarla. ${MAS_MASA}`;
}

export const vertical: Pestana = (lab, T) => {
  const [y0, vy0] = [lab.numeroEn('vY0', 'm'), lab.numeroEn('vV0', 'm/s')];
  const cuerpo = leeAire(lab, 'v');
  const p = { y0, vx0: 0, vy0, ...cuerpo };
  const mod = Mecanica.tiro(p);
  // The b: 0 must come after the spread, or the b inside p would win and the comparison would have
  // air too.
  const libre = cuerpo.b ? Mecanica.tiro({ ...p, b: 0 }) : null;
  const tomada = toma(mod);
  const { tVuelo, tCima, yMax, vySuelo } = mod.datos;
  // Energy at the start and at the end of the flight. With air their difference is reported as
  // what the air took, so 300 J and 120 J give 180 J; without air the first alone is shown, as
  // conserved.
  const [E0, EF] = [mod.energiaEn(0).Em, mod.energiaEn(mod.tf).Em];
  return empaqueta({
    mod,
    ...escena(tomada, T),
    graf: graficaVertical(lab.val('vGraf'), tomada, libre, T),
    // Read from the model at the given instant, not from the samples, so the readout agrees with
    // the ball and its arrows.
    lectura: (t) => {
      const { y, vy } = mod.estado(t);
      return `t = ${cif(t, 4)} s · y = ${cif(y, 4)} m · v = ${cif(vy, 4)} m/s`;
    },
    resultados: [
      { rot: 'llega al suelo en', txt: uds(tVuelo, 's', 5), clase: 'ok' },
      { rot: 'velocidad al llegar', txt: uds(vySuelo, 'm/s', 5) },
      {
        rot: 'altura máxima',
        txt:
          tCima === null ? `${uds(yMax, 'm', 5)} (la de salida)` : `${uds(yMax, 'm', 5)} en t = ${uds(tCima, 's', 4)}`,
      },
      ...(libre
        ? [
            ...fichasAire(mod),
            { rot: 'sin aire llegaría', txt: `en ${uds(libre.tf, 's', 4)} a ${uds(libre.datos.vySuelo, 'm/s', 4)}` },
            { rot: 'energía que se lleva el aire', txt: uds(E0 - EF, 'J', 5) },
          ]
        : [{ rot: 'energía mecánica', txt: `${uds(E0, 'J', 5)} (se conserva)` }]),
    ],
    pasos: libre ? pasosConAire(mod) : pasosLibres(mod),
    nota: nota(mod, libre !== null),
  });
};
