/*
 * Builds the tab of a longitudinal wave, seen as rows of particles that swing along the direction
 * of travel. One wave object, made from the fields, feeds the moving scene, the graph beneath it
 * and the written results. The scene also hands on the marked particle's place and the abscissas,
 * so that scene and graph speak of the same stretch of medium. The graph shows either the
 * displacement or the excess of density.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { Mecanica, type OndaLongitudinal } from '../../../math/fisica/mecanica';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, puntos, texto } from '../../comun';
import { empaqueta, foto, magnitud, SIN_EJES, sueltos, uds, udsTex } from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { abscisas, anchura, leeViaje, ONDAS, PERIODOS } from './comun';

const { cif, cifTex } = LabRegion;

/** Rows of the medium; the marked particle is on that at 0. */
const FILAS = [-0.6, -0.3, 0, 0.3, 0.6];
/** Steps for each wavelength: of the curves, and from particle to particle. */
const [FINAS, PARTICULAS] = [64, 16];

/**
 * The marks of the graph stay out of its legend and do not alter its framing.
 */
const MARCA = { leyenda: false, encuadrar: false } as const;

function escena(onda: OndaLongitudinal, T: Tinta) {
  const { A, lambda, w } = onda;
  const X1 = ONDAS * lambda;
  // Four wavelengths of 16 steps make 65 resting places, used by each of the five rows.
  const medio = abscisas(X1, ONDAS * PARTICULAS);
  // 1.125 · 16 = 18, a whole number of steps, so the marked particle coincides with one of the
  // row's own.
  const xp = 1.125 * lambda;
  // A particle goes at most at wA, so the longest velocity arrow measures 0.45 wavelengths
  // whatever the data.
  const ev = (0.45 * lambda) / (w * A);
  // The letters stand at 0.82, above the top row at 0.6 and below the upper edge of the view at
  // 1.05.
  const letras = (cual: 'C' | 'R', xs: readonly number[], color: string): ObjetoPlano[] =>
    xs.map((x, i) =>
      texto(`${cual}${i}`, [x, 0.82], cual, color, { align: 'center', dx: 0, dy: 0, seleccionable: false }),
    );
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    // Displacements are added to the resting places anew at each instant, so no error builds up as
    // the wave runs.
    const ahora = medio.map((x) => x + onda.s(x, t));
    const P = xp + onda.s(xp, t);
    return sueltos(
      puntos(
        'particulas',
        FILAS.flatMap((y) => ahora.map((x): P2 => [x, y])),
        T.s,
        { radio: 3.2, nombre: 'partículas del medio' },
      ),
      puntos('movil', [[P, 0]], T.f, { radio: 6, nombre: 'partícula marcada' }),
      ...magnitud('vec_v', [P, 0.15], [P + onda.vs(xp, t) * ev, 0.15], T.v, 'velocidad de la partícula'),
      ...letras('C', onda.compresiones(t, 0, X1), T.f),
      ...letras('R', onda.rarefacciones(t, 0, X1), T.ac),
    );
  };
  const vista = { ...anchura(X1), y0: -0.85, y1: 1.05 };
  return { estaticos: [], moviles, vista, xp, xs: abscisas(X1, ONDAS * FINAS), X1 };
}

function perfil(onda: OndaLongitudinal, T: Tinta, { xs, X1, xp }: { xs: number[]; X1: number; xp: number }) {
  // The curve is drawn over the resting place x. Its mark therefore stays at xp and only goes up
  // and down, while in the scene the particle shifts sideways by s.
  const { A } = onda;
  return foto({
    T,
    ...anchura(X1),
    y0: -1.25 * A,
    y1: 1.25 * A,
    xlab: 'x (m)',
    ylab: 's (m)',
    clave: 's',
    // Compressions are marked on the axis, because they lie where s crosses zero going down and
    // not at its crests.
    dibuja: (t) => [
      linea(
        'gfoto',
        xs.map((x): P2 => [x, onda.s(x, t)]),
        T.f,
        { ...MARCA, grosor: 2.2, nombre: 's(x)' },
      ),
      puntos('gmarca', [[xp, onda.s(xp, t)]], T.f, { ...MARCA, radio: 5, seleccionable: false }),
      puntos(
        'gC',
        onda.compresiones(t, 0, X1).map((x): P2 => [x, 0]),
        T.f,
        { ...MARCA, radio: 4, simbolo: 'diamond', nombre: 'compresiones' },
      ),
    ],
  });
}

function densidad(onda: OndaLongitudinal, T: Tinta, { xs, X1 }: { xs: number[]; X1: number }) {
  // kA is the greatest slope of s and so the greatest excess of density: with λ = 2 m and A = 0.05
  // m it is about 0.157. The frame leaves a quarter more on each side.
  const exceso = onda.k * onda.A;
  return foto({
    T,
    ...anchura(X1),
    y0: -1.25 * exceso,
    y1: 1.25 * exceso,
    xlab: 'x (m)',
    ylab: 'Δρ/ρ₀',
    clave: 'rho',
    // The excess is minus the slope of s, so it peaks where s falls fastest; the compressions can
    // thus be placed at the height kA without evaluating the curve.
    dibuja: (t) => [
      linea(
        'grho',
        xs.map((x): P2 => [x, -onda.dsdx(x, t)]),
        T.f,
        { ...MARCA, grosor: 2.2, nombre: 'exceso de densidad' },
      ),
      puntos(
        'gC',
        onda.compresiones(t, 0, X1).map((x): P2 => [x, exceso]),
        T.f,
        { ...MARCA, radio: 5, nombre: 'compresiones' },
      ),
    ],
  });
}

/**
 * Two speeds are listed that must not be confused: λf is that of the wave, ωA the greatest of a
 * particle. The excess of density is given in per cent, so 0.157 reads 15.7 %.
 */
const fichas = ({ A, v, k, w, T }: OndaLongitudinal): ChipLab[] => [
  { rot: 'la onda avanza a v = λf', txt: uds(v, 'm/s', 5), clase: 'ok' },
  { rot: 'periodo T', txt: uds(T, 's', 5) },
  { rot: 'ω = 2πf', txt: uds(w, 'rad/s', 5) },
  { rot: 'rapidez máxima de una partícula ωA', txt: uds(w * A, 'm/s', 5) },
  {
    rot: 'exceso de densidad máximo kA',
    txt: `${cif(100 * k * A, 4)} %`,
    title: 'En las compresiones; en las rarefacciones falta otro tanto',
  },
];

const pasos = ({ A, lambda, f, v, k, w, sentido }: OndaLongitudinal): PasoLab[] => {
  // A wave that travels towards greater x has kx − ωt as its phase; the other way the sign turns.
  const signo = sentido === 1 ? '-' : '+';
  return [
    {
      tex: `v = \\lambda f = ${cifTex(lambda)} \\cdot ${cifTex(f)} = ${udsTex(v, 'm/s', 5)}`,
      nota: 'En cada periodo la onda avanza una longitud de onda.',
    },
    {
      tex: `s(x, t) = A\\operatorname{sen}(kx ${signo} \\omega t) = ${cifTex(A)}\\operatorname{sen}(${cifTex(k, 5)}\\,x ${signo} ${cifTex(w, 5)}\\,t)`,
      nota: 's es cuánto se ha movido cada partícula desde su sitio x, en la misma dirección en la que va la onda.',
    },
    {
      tex: `\\rho \\approx \\rho_0\\left(1 - \\frac{\\partial s}{\\partial x}\\right) \\;\\Rightarrow\\; \\frac{\\Delta\\rho}{\\rho_0} = kA = ${cifTex(k, 5)} \\cdot ${cifTex(A)} = ${cifTex(k * A, 4)}`,
      nota: 'Las partículas están más juntas donde s cruza el cero bajando, no donde s es mayor.',
    },
  ];
};

export const longitudinal: Pestana = (lab, T) => {
  const onda = Mecanica.ondaLongitudinal(leeViaje(lab));
  // What remains after the drawing parts are taken out, xp, xs and X1, is what both graphs need.
  const { estaticos, moviles, vista, ...lugares } = escena(onda, T);
  const { xp } = lugares;
  // In the four periods of the run the wave advances four wavelengths, just the width of medium
  // that is drawn.
  return empaqueta({
    mod: { tf: PERIODOS * onda.T, avisos: [] },
    estaticos,
    moviles,
    vista,
    opcionesPlano: { ...SIN_EJES, rejilla: false, menor: false },
    graf: lab.val('onGraf') === 'rho' ? densidad(onda, T, lugares) : perfil(onda, T, lugares),
    // The velocity read out is that of the marked particle, taken at its resting place xp, and not
    // that of the wave.
    lectura: (t) =>
      `t = ${cif(t, 4)} s · partícula marcada: s = ${cif(onda.s(xp, t), 4)} m · v = ${cif(onda.vs(xp, t), 4)} m/s`,
    resultados: fichas(onda),
    pasos: pasos(onda),
    nota: 'Así viaja el sonido: las compresiones (C) y las rarefacciones (R) avanzan a la velocidad de la onda, y cada partícula del aire solo va y viene un poco.',
  });
};
