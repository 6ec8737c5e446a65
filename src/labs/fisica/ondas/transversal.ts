/*
 * Builds the lab tab for a transverse wave on a string, either travelling or standing. The
 * controls are read once into a wave object, and the scene, the chips, the worked steps and the
 * live readout are computed from that one object, so their numbers agree. The wave's `tipo`
 * decides which fields may be read and what gets drawn. The scene yields fixed objects, a function
 * of time for the moving ones and a graph, and also hands back the abscissa of the marked point
 * for the readout.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { Mecanica, type OndaEstacionaria, type OndaViajera } from '../../../math/fisica/mecanica';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, puntos } from '../../comun';
import type { FisicaLab } from '..';
import { empaqueta, foto, magnitud, sueltos, uds, udsTex } from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { abscisas, anchura, leeViaje, ONDAS, PERIODOS } from './comun';

/**
 * Both are taken off the class and called bare, which works only as long as neither has to be
 * reached through LabRegion.
 */
const { cif, cifTex } = LabRegion;

/**
 * `tipo` tells the two apart. L, f1, nodos and vientres are read only once it says 'estacionaria',
 * and crestas only once it says 'viajera'.
 */
type Onda = OndaViajera | OndaEstacionaria;

/** Steps of the string, and of the points that are marked on it, for each wavelength. */
const [FINAS, PARTICULAS] = [48, 16];
/** As many of them as can be told apart. */
const PARTICULAS_MAX = 240;

/**
 * Any case other than 'estacionaria' falls through to the travelling wave. A standing wave is
 * given by its length, harmonic and speed; wavelength and frequency are not inputs here but are
 * read later from the object that Mecanica returns.
 */
function leeOnda(lab: FisicaLab): Onda {
  if (lab.val('onCaso') !== 'estacionaria') return Mecanica.ondaTransversal(leeViaje(lab));
  const [A, L] = [lab.numeroEn('onA', 'm'), lab.numeroEn('onL', 'm')];
  return Mecanica.ondaTransversal({
    tipo: 'estacionaria',
    A,
    L,
    n: lab.numero('onN'),
    v: lab.numeroEn('onV', 'm/s'),
  });
}

/**
 * Everything is sized from A and the drawn length X1, so the picture keeps its proportions for any
 * input. Sample abscissas are fixed once here, and each frame only evaluates y again at them.
 */
function escena(onda: Onda, T: Tinta) {
  const { A, lambda, w } = onda;
  // TypeScript narrows `onda` through this constant only because the parameter is never
  // reassigned. Assign to `onda` anywhere and `onda.L` below stops compiling.
  const fija = onda.tipo === 'estacionaria';
  const X1 = fija ? onda.L : ONDAS * lambda;
  // Wavelengths that fit in the drawing, not necessarily a whole number. A string of 1.2 m with a
  // wavelength of 0.8 m gives 1.5: the curve asks for 72 steps and is raised to 200, while the
  // marked points ask for 24.
  const cuantas = X1 / lambda;
  const xs = abscisas(X1, Math.max(200, Math.ceil(FINAS * cuantas)));
  const marcas = abscisas(X1, Math.min(PARTICULAS_MAX, Math.ceil(PARTICULAS * cuantas)));
  // on a belly of what stands; else where it has both height and speed from the start
  const xp = fija ? onda.vientres[0]! : 1.125 * lambda;
  // Turns a speed into a length on the y axis. The fastest a point moves is ωA, so its arrow is at
  // most 0.9A long whatever the frequency.
  const ev = 0.9 / w;
  const perfil = (t: number): P2[] => xs.map((x) => [x, onda.y(x, t)]);
  const quieto = { seleccionable: false, leyenda: false } as const;
  const envolvente = (signo: 1 | -1): ObjetoPlano =>
    linea(
      `envolvente${signo}`,
      xs.map((x): P2 => [x, signo * A * Math.sin(onda.k * x)]),
      T.s,
      { ...quieto, grosor: 1, estilo: 'dash', nombre: 'entre estas curvas oscila' },
    );
  // The envelope needs both signs, since A·sin(kx) itself changes sign at each node and a single
  // curve would bound only one side of the string. Nothing here depends on time, so it stays out
  // of `moviles`.
  const estaticos = fija
    ? [
        envolvente(1),
        envolvente(-1),
        puntos(
          'nodos',
          onda.nodos.map((x): P2 => [x, 0]),
          T.w,
          { radio: 5, simbolo: 'circle-open', nombre: 'nodos', leyenda: true },
        ),
      ]
    : [];
  // Called with a time, it rebuilds the moving objects from the wave alone and keeps nothing
  // between calls, so times may come in any order. The crest marks sit at 1.2A, above the highest
  // point of the string and below the top of the view at 1.5A.
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    // The abscissa stays put and only the height changes. For the travelling wave 1.125λ is a
    // phase of 2.25π, so the point starts at about 0.71A with about 0.71 of its top speed.
    const P: P2 = [xp, onda.y(xp, t)];
    return sueltos(
      linea('cuerda', perfil(t), T.tinta, { grosor: 1.6, nombre: 'cuerda' }),
      puntos(
        'particulas',
        marcas.map((x): P2 => [x, onda.y(x, t)]),
        T.s,
        { radio: 3, nombre: 'puntos de la cuerda' },
      ),
      puntos('movil', [P], T.f, { radio: 6, nombre: 'partícula marcada' }),
      ...magnitud('vec_v', P, [xp, P[1] + onda.vy(xp, t) * ev], T.v, 'velocidad de la partícula', 'v'),
      onda.tipo === 'viajera' &&
        puntos(
          'crestas',
          onda.crestas(t, 0, X1).map((x): P2 => [x, 1.2 * A]),
          T.f,
          { radio: 6, simbolo: 'triangle-down', nombre: 'crestas (avanzan a v = λf)' },
        ),
    );
  };
  const ancho = anchura(X1);
  const graf = foto({
    T,
    ...ancho,
    y0: -1.25 * A,
    y1: 1.25 * A,
    xlab: 'x (m)',
    ylab: 'y (m)',
    clave: 'y',
    // Uses the same `perfil` and the same point as the scene, so graph and string show one state
    // at any given t.
    dibuja: (t) => [
      linea('gfoto', perfil(t), T.a, { grosor: 2.2, nombre: 'y(x)', leyenda: false, encuadrar: false }),
      puntos('gmarca', [[xp, onda.y(xp, t)]], T.f, { ...quieto, radio: 5, encuadrar: false }),
    ],
  });
  // `xp` is no part of the picture. The caller takes it out before spreading the rest, and the
  // readout must use this same value to describe the point that is drawn.
  return { estaticos, moviles, graf, vista: { ...ancho, y0: -1.5 * A, y1: 1.5 * A }, xp };
}

/**
 * The first chips depend on the kind of wave, the last four hold for both. With A = 0.1 m and f =
 * 2 Hz, ω is 12.566 rad/s, so a point reaches 1.2566 m/s and 15.791 m/s².
 */
function fichas(onda: Onda): ChipLab[] {
  const { A, lambda, f, T, v, w } = onda;
  const suyas: ChipLab[] =
    onda.tipo === 'estacionaria'
      ? [
          { rot: 'frecuencia del armónico', txt: uds(f, 'Hz', 5), clase: 'ok' },
          { rot: 'fundamental f₁ = v/2L', txt: uds(onda.f1, 'Hz', 5) },
          { rot: 'longitud de onda λ = 2L/n', txt: uds(lambda, 'm', 5) },
          { rot: 'nodos · vientres', txt: `${onda.nodos.length} · ${onda.vientres.length}` },
        ]
      : [
          { rot: 'la onda avanza a v = λf', txt: uds(v, 'm/s', 5), clase: 'ok' },
          { rot: 'número de onda k = 2π/λ', txt: uds(onda.k, 'rad/m', 5) },
        ];
  return [
    ...suyas,
    { rot: 'periodo T', txt: uds(T, 's', 5) },
    { rot: 'ω = 2πf', txt: uds(w, 'rad/s', 5) },
    { rot: 'rapidez máxima de un punto ωA', txt: uds(w * A, 'm/s', 5) },
    { rot: 'su aceleración máxima ω²A', txt: uds(w * w * A, 'm/s²', 5) },
  ];
}

const pasosViajera = ({ A, lambda, f, v, k, w, sentido }: OndaViajera): PasoLab[] => {
  // The sign in the formula is opposite to the direction: a fixed phase kx − ωt needs x to grow
  // with t, which is a wave going right. The note further down tests `sentido` again and has to
  // agree with this.
  const signo = sentido === 1 ? '-' : '+';
  return [
    {
      tex: `v = \\lambda f = ${cifTex(lambda)} \\cdot ${cifTex(f)} = ${udsTex(v, 'm/s', 5)}`,
      nota: 'En cada periodo la onda avanza una longitud de onda.',
    },
    {
      tex: `k = \\frac{2\\pi}{\\lambda} = ${udsTex(k, 'rad/m', 5)},\\quad \\omega = 2\\pi f = ${udsTex(w, 'rad/s', 5)}`,
    },
    {
      tex: `y(x, t) = A\\operatorname{sen}(kx ${signo} \\omega t) = ${cifTex(A)}\\operatorname{sen}(${cifTex(k, 5)}\\,x ${signo} ${cifTex(w, 5)}\\,t)`,
      nota: `El signo ${sentido === 1 ? '− es de una onda que va hacia la derecha' : '+ es de una onda que va hacia la izquierda'}.`,
    },
    {
      tex: `v_y = \\frac{\\partial y}{\\partial t},\\quad v_{y,\\text{máx}} = \\omega A = ${cifTex(w, 5)} \\cdot ${cifTex(A)} = ${udsTex(w * A, 'm/s', 5)}`,
      nota: 'Es la velocidad de un punto de la cuerda, que solo sube y baja. No es la de la onda.',
    },
  ];
};

/** Nodes that a line has room for. */
const NODOS = 7;

const pasosFija = ({ A, L, n, v, lambda, f, k, w, nodos }: OndaEstacionaria): PasoLab[] => {
  // Only the first seven nodes are written out. With nine nodes the step shows seven and then
  // dots; with exactly seven there are no dots.
  const lista = nodos.slice(0, NODOS).map((x) => cifTex(x, 4));
  return [
    {
      tex: `\\lambda = \\frac{2L}{n} = \\frac{2 \\cdot ${cifTex(L)}}{${n}} = ${udsTex(lambda, 'm', 5)}`,
      nota: 'Los extremos no se mueven: en la cuerda solo cabe un número entero de medias ondas.',
    },
    {
      tex: `f = \\frac{v}{\\lambda} = \\frac{n\\,v}{2L} = \\frac{${n} \\cdot ${cifTex(v)}}{2 \\cdot ${cifTex(L)}} = ${udsTex(f, 'Hz', 5)}`,
      nota: 'Cada armónico es un múltiplo entero del fundamental: por eso suenan bien juntos.',
    },
    {
      tex: `y(x, t) = A\\operatorname{sen}(kx)\\cos(\\omega t) = ${cifTex(A)}\\operatorname{sen}(${cifTex(k, 5)}\\,x)\\cos(${cifTex(w, 5)}\\,t)`,
      nota: 'Es la suma de dos ondas iguales que van en sentidos contrarios: la que llega al extremo y la que vuelve.',
    },
    {
      tex: `x_{\\text{nodo}} = j\\,\\frac{L}{n}:\\quad ${lista.join(';\\ ')}${nodos.length > NODOS ? ';\\ \\ldots' : ''}\\ \\mathrm{m}`,
      nota: 'En los nodos la cuerda no se mueve nunca; a medio camino, en los vientres, llega hasta A.',
    },
  ];
};

/**
 * The wave is read once, and the closures made here keep it, so a changed control takes effect
 * only when this function runs again. The run lasts PERIODOS periods of the wave itself, so slow
 * and fast waves show the same number of swings.
 */
export const transversal: Pestana = (lab, T) => {
  const onda = leeOnda(lab);
  const { xp, ...piezas } = escena(onda, T);
  const fija = onda.tipo === 'estacionaria';
  return empaqueta({
    mod: { tf: PERIODOS * onda.T, avisos: [] },
    ...piezas,
    // Evaluates the wave afresh at t rather than reading it off the drawing, so the figures do not
    // depend on how finely the string is sampled.
    lectura: (t) =>
      `t = ${cif(t, 4)} s · partícula marcada: y = ${cif(onda.y(xp, t), 4)} m · v = ${cif(onda.vy(xp, t), 4)} m/s`,
    resultados: fichas(onda),
    pasos: onda.tipo === 'estacionaria' ? pasosFija(onda) : pasosViajera(onda),
    nota: fija
      ? 'Una onda estacionaria no avanza: cada punto oscila con su propia amplitud, y todos pasan por el centro a la vez. Así vibran las cuerdas de una guitarra.'
      : 'Sigue la partícula marcada: sube y baja sin moverse de su x, mientras las crestas pasan de largo. La onda lleva energía, no materia.',
  });
};
