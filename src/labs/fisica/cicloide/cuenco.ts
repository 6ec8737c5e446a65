/*
 * Releases balls from several heights in a cycloid bowl, where all reach the bottom at the same
 * time, beside grey balls in a round bowl, where the time depends on the height.
 * Mecanica.tautocrona solves the cycloid for r, g and the list of heights, and graph, scene, chips
 * and steps share its result. The grey balls are solved apart, as pendulums in a bowl of unit size
 * whose time and lengths are then scaled. The rim lies at y = 0 and the bottom at −2r.
 */
import { type Cuenco, Mecanica } from '../../../math/fisica/mecanica';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, parametrica, ptsArco, puntos, texto } from '../../comun';
import { empaqueta, grafica, sueltos, uds, udsTex } from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { graficaElegida } from './comun';

const { cif, cifTex } = LabRegion;

/**
 * Taken by ball index modulo six, in the graph and in the scene alike, so a ball matches its
 * curve. A seventh ball starts again with the first tone.
 */
const TONOS = ['a', 'f', 'ac', 'w', 'v', 'tinta'] as const;
const MUESTRAS = 600;

function graficaCuenco(cual: 's' | 'y', { bolas, r, T: llega, tf }: Cuenco, T: Tinta) {
  const xs = Array.from({ length: MUESTRAS + 1 }, (_, i) => (tf * i) / MUESTRAS);
  const series = bolas.map(({ h, s, pos }, i) => {
    // Adding 2r turns y, measured down from the rim, into height over the bottom: with r = 1, y =
    // −1.5 becomes 0.5.
    const f = cual === 's' ? s : (t: number) => pos(t)[1] + 2 * r;
    return { ys: xs.map(f), f, color: T[TONOS[i % TONOS.length]!], nombre: `desde ${uds(h, 'm', 3)}` };
  });
  // Ends of the upright line that marks the common arrival. For s they are the arc lengths from
  // the bottom to each rim, 4r either way; for height the line goes on past the rim at 2r.
  const [abajo, arriba] = cual === 's' ? [-4 * r, 4 * r] : [0, 4 * r];
  const cuando = linea(
    'gT',
    [
      [llega, abajo],
      [llega, arriba],
    ],
    T.s,
    { grosor: 1, estilo: 'dash', nombre: 'T = π√(r/g)', leyenda: false, seleccionable: false, encuadrar: false },
  );
  const ylab = cual === 's' ? 's (m)' : 'altura sobre el fondo (m)';
  return grafica({ T, xs, series, extra: [cuando], ylab, clave: cual, leyenda: true });
}

/** The balls of the round bowl are pendulums of length 4r. */
function escena({ bolas, r, g, T: llega }: Cuenco, T: Tinta) {
  const fijo = { seleccionable: false, leyenda: false } as const;
  // Centre of the round bowl. With radius 4r its lowest point is 2r − 4r = −2r, right on the
  // bottom of the cycloid.
  const [cx, cy] = [Math.PI * r, 2 * r];
  // all bowls are the same one at another scale, and a large one would take long to follow
  const pendulos = bolas.map(({ h }) =>
    Mecanica.pendulo({ L: 4, th0: -Math.acos(1 - h / (4 * r)), w0: 0, g: 1, m: 1, tf: 2 * Math.PI }),
  );
  // Turns real seconds into the time of the unit pendulums, which have g = 1 and length 4. With r
  // = 0.5 and g = 9.8 it is √19.6 ≈ 4.43, so one second counts as 4.43. Their span of 2π is twice
  // the fall time T in real seconds.
  const ritmo = Math.sqrt(g / r);
  // The round bowl is drawn from −150° to −30°, where its height is 2r − 4r/2 = 0, so both bowls
  // end at the same level.
  const estaticos: ObjetoPlano[] = [
    linea(
      'cuenco',
      parametrica((th) => [r * (th - Math.sin(th)), -r * (1 - Math.cos(th))], 0, 2 * Math.PI, 200),
      T.tinta,
      { grosor: 2.2, nombre: 'cuenco de cicloide' },
    ),
    linea('circular', ptsArco([cx, cy], 4 * r, (-5 * Math.PI) / 6, -Math.PI / 6, 120), T.s, {
      grosor: 1.2,
      estilo: 'dash',
      nombre: 'cuenco circular (mismo fondo)',
    }),
    puntos('fondo', [[cx, -2 * r]], T.tinta, { ...fijo, radio: 3.5 }),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] =>
    sueltos(
      ...pendulos.map((p, i) => {
        // Time goes in scaled and the position comes out in units of r, hence the factor r before
        // it is moved to the centre. The negative starting angle puts the ball on the left: for h
        // = 2r it is −acos(0.5) = −60°.
        const { x, y } = p.estado(t * ritmo);
        return puntos(`gris${i}`, [[cx + r * x, cy + r * y]], T.s, { radio: 5, nombre: 'en el cuenco circular' });
      }),
      ...bolas.map(({ h, pos }, i) =>
        puntos(i === 0 ? 'movil' : `bola${i}`, [pos(t)], T[TONOS[i % TONOS.length]!], {
          radio: 7,
          nombre: `sale de ${uds(h, 'm', 3)}`,
        }),
      ),
      t >= llega &&
        texto('llegan', [cx, -2 * r], `todas al fondo en ${uds(llega, 's', 5)}`, T.tinta, {
          align: 'center',
          dx: 0,
          dy: -16,
          seleccionable: false,
        }),
    );
  // The round bowl is a little wider than the cycloid, reaching about 0.32r past each rim; the
  // side margins of 0.45r leave room for it.
  const vista = { x0: -0.45 * r, x1: (2 * Math.PI + 0.45) * r, y0: -2.45 * r, y1: 0.35 * r };
  return { estaticos, moviles, vista };
}

/**
 * The cycloid time T is repeated for each height on purpose of comparison, since llegaCirculo is
 * the value that changes from ball to ball.
 */
const fichas = ({ bolas, r, T }: Cuenco): ChipLab[] => [
  { rot: 'todas llegan al fondo en', txt: `${uds(T, 's')} = π√(r/g)`, clase: 'ok' },
  { rot: 'el cuenco: ancho 2πr · hondo 2r', txt: `${uds(2 * Math.PI * r, 'm', 4)} · ${uds(2 * r, 'm', 4)}` },
  ...bolas.map(({ h, llegaCirculo }) => ({
    rot: `desde ${uds(h, 'm', 3)}: cicloide · circular`,
    txt: `${uds(T, 's', 5)} · ${uds(llegaCirculo, 's', 5)}`,
  })),
];

/**
 * The fall is a quarter of the period of a harmonic motion with length 4r. With r = 0.5 and g =
 * 9.8 it gives π·√(0.5/9.8) ≈ 0.71 s.
 */
const pasos = ({ r, g, T }: Cuenco): PasoLab[] => [
  {
    tex: 's = 4r\\cos\\frac{\\theta}{2} \\;\\Rightarrow\\; \\ddot s = -\\frac{g}{4r}\\,s',
    nota: 'Medida sobre la curva desde el fondo, la ecuación es la de un movimiento armónico simple EXACTO, sin suponer ángulos pequeños: su periodo no depende de la amplitud.',
  },
  {
    tex: `T_{\\text{fondo}} = \\frac{\\pi}{2}\\sqrt{\\frac{4r}{g}} = \\pi\\sqrt{\\frac{r}{g}} = \\pi\\sqrt{\\frac{${cifTex(r)}}{${cifTex(g)}}} = ${udsTex(T, 's', 6)}`,
  },
  {
    txt: `En el cuenco circular con el mismo fondo (de radio 4r = ${uds(4 * r, 'm', 4)}) cada bola es un péndulo de longitud 4r, y su tiempo SÍ depende de la altura: son las bolas grises, calculadas sin aproximar con la media aritmético-geométrica.`,
  },
];

export const tautocrona: Pestana = (lab, T) => {
  // Gravity comes from ciG, the same field that the race reads, so a change there affects both.
  const [r, g, alturas] = [lab.numeroEn('taR', 'm'), lab.numeroEn('ciG', 'm/s^2'), lab.lista('taH')];
  const cuenco = Mecanica.tautocrona({ r, g, alturas });
  return empaqueta({
    mod: { tf: cuenco.tf, avisos: [] },
    ...escena(cuenco, T),
    graf: graficaCuenco(graficaElegida(lab, 'tautocrona') as 's' | 'y', cuenco, T),
    // Counts down to the shared arrival; at t = T exactly the balls already count as having
    // passed, as with the label in the scene.
    lectura: (t) =>
      `t = ${cif(t, 4)} s · ${t >= cuenco.T ? 'ya pasaron por el fondo' : `faltan ${uds(cuenco.T - t, 's', 3)} para el fondo`}`,
    resultados: fichas(cuenco),
    pasos: pasos(cuenco),
    nota: 'Con esto soñaban los relojeros: un péndulo que tarda lo mismo con cualquier amplitud. En el siglo XVII se logró colgándolo entre dos mejillas con forma de cicloide, que obligan a la masa a moverse por otra cicloide: la tautócrona, en la que una bola tarda lo mismo hasta el fondo salga de donde salga.',
  });
};
