/*
 * Races three balls from A to B along a straight line, a circular arc and a cycloid.
 * Mecanica.braquistocrona works out the race once, and the graph, the scene, the result chips and
 * the written steps all read that one result, so their times agree. A is the origin and y is
 * negative downwards, which puts B at (xB, −h). The tab function at the end reads the fields and
 * joins the parts with empaqueta.
 */
import { type Carrera, type CurvaCarrera, Mecanica } from '../../../math/fisica/mecanica';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../../regions/lab';
import { linea, puntos, texto } from '../../comun';
import { empaqueta, grafica, sueltos, uds, udsTex } from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { graficaElegida } from './comun';

const { cif, cifTex } = LabRegion;

/**
 * Keyed by curve id and used for path, ball, label and graph, so a curve keeps its colour
 * throughout.
 */
const COLORES = { recta: 's', circulo: 'w', cicloide: 'a' } as const;

/** What follows the arrival, so that one sees who came last. */
const PROPINA = 1.04;
const MUESTRAS = 600;

/**
 * Speed turns to NaN once a ball has arrived. Height has no such cut, so pos must accept times
 * after c.T.
 */
const GRAFICAS = {
  y: { ylab: 'y (m)', de: (c: CurvaCarrera, t: number) => c.pos(t)[1] },
  v: { ylab: 'v (m/s)', de: (c: CurvaCarrera, t: number) => (t <= c.T ? c.rapidez(t) : Number.NaN) },
};

function graficaCarrera(cual: 'y' | 'v', { curvas }: Carrera, tf: number, T: Tinta) {
  const { ylab, de } = GRAFICAS[cual];
  // MUESTRAS intervals need one more point, so that both 0 and tf are sampled.
  const xs = Array.from({ length: MUESTRAS + 1 }, (_, i) => (tf * i) / MUESTRAS);
  const series = curvas.map((c) => ({
    ys: xs.map((t) => de(c, t)),
    // The same function that filled ys, so a value read at a time between samples belongs to the
    // same curve.
    f: (t: number) => de(c, t),
    color: T[COLORES[c.id]],
    nombre: c.nombre,
  }));
  return grafica({ T, xs, series, ylab, clave: cual, leyenda: true });
}

function escena({ curvas, orden }: Carrera, T: Tinta, xB: number, h: number) {
  // The cycloid may dip below B, so the lowest point is sought among all the points and not taken
  // as −h.
  const ymin = Math.min(0, ...curvas.flatMap((c) => c.puntos.map(([, y]) => y)));
  // The larger of width and depth sets the margins and the place of the podium text. With xB = 3
  // and a lowest point of −2, S is 3 and the view runs from −0.36 to 4.35 across and from −2.36 to
  // 0.66 upwards.
  const S = Math.max(xB, -ymin);
  const podio = orden.map((c, i) => `${i + 1}.º ${c.nombre} ${uds(c.T, 's', 5)}`).join(' · ');
  const fijo = { seleccionable: false, leyenda: false } as const;
  const estaticos: ObjetoPlano[] = [
    ...curvas.map((c) => linea(`curva_${c.id}`, c.puntos, T[COLORES[c.id]], { grosor: 2, nombre: c.nombre })),
    puntos(
      'AB',
      [
        [0, 0],
        [xB, -h],
      ],
      T.tinta,
      { ...fijo, radio: 4 },
    ),
    texto('At', [0, 0], 'A', T.tinta, { ...fijo, dx: -12, dy: 6 }),
    texto('Bt', [xB, -h], 'B', T.tinta, { ...fijo, dx: 8, dy: 6 }),
    texto('podio', [0.03 * S, 0.14 * S], podio, T.tinta, { ...fijo, dx: 0, dy: 0, ancho: 1.36 * S }),
  ];
  // Rebuilt for each time t. An arrival label is false until its ball reaches B, and sueltos
  // receives those entries too. All labels hang from B, so each is moved by finishing place: dy is
  // −14, −27 and −40.
  const moviles = (t: number): (ObjetoPlano | null)[] =>
    sueltos(
      ...curvas.map((c) =>
        puntos(c.id === 'cicloide' ? 'movil' : `bola_${c.id}`, [c.pos(t)], T[COLORES[c.id]], {
          radio: 7,
          nombre: `bola por ${c.id === 'circulo' ? 'el' : 'la'} ${c.nombre}`,
        }),
      ),
      ...curvas.map(
        (c) =>
          t >= c.T &&
          texto(`llega_${c.id}`, [xB, -h], `llegó en ${uds(c.T, 's', 4)}`, T[COLORES[c.id]], {
            dx: 12,
            dy: -14 - 13 * orden.indexOf(c),
            seleccionable: false,
          }),
      ),
    );
  const vista = { x0: -0.12 * S, x1: xB + 0.45 * S, y0: ymin - 0.12 * S, y1: 0.22 * S };
  return { estaticos, moviles, vista };
}

/**
 * Relies on orden running from fastest to slowest. The percentages are relative to the winner: 1.2
 * s against 1 s reads as 20 % more.
 */
function fichas({ curvas, orden, datos }: Carrera): ChipLab[] {
  const [gana] = orden;
  // Position 1 is the arc, the same order that pasos unpacks. Its time has two values, T by
  // quadrature and Tmedido by following the ball.
  const { T, Tmedido } = curvas[1];
  return [
    { rot: 'gana', txt: `${gana!.nombre} en ${uds(gana!.T, 's')}`, clase: 'ok' },
    ...orden.slice(1).map((c) => ({
      rot: c.nombre,
      txt: `${uds(c.T, 's')} (un ${cif((100 * (c.T - gana!.T)) / gana!.T, 3)} % más)`,
    })),
    {
      rot: 'arco: cuadratura · medido',
      txt: `${uds(T, 's', 6)} · ${uds(Tmedido!, 's', 6)}`,
      title: 'Calculado de dos maneras que no comparten nada: tienen que coincidir',
    },
    { rot: 'todas llegan a B con', txt: `${uds(datos.vB, 'm/s')} = √(2gh)` },
  ];
}

/**
 * Unpacks the curves by position, so their order must stay line, arc, cycloid. On the line the
 * acceleration is g·h/L: with h = 3, L = 5 and g = 9.8 it is 5.88 m/s², and the time √(10/5.88) ≈
 * 1.30 s. The last step appears when the cycloid goes below B.
 */
function pasos({ curvas: [recta, arco, cicloide], datos }: Carrera, h: number, g: number): PasoLab[] {
  const { L, thB, r, bajaDeB, c, alfaB } = datos;
  return [
    {
      tex: `T_{\\text{recta}} = \\sqrt{\\frac{2L}{g\\,h/L}} = \\sqrt{\\frac{2 \\cdot ${cifTex(L, 5)}}{${cifTex((g * h) / L, 5)}}} = ${udsTex(recta.T, 's', 6)}`,
      nota: 'Por la recta la aceleración es constante: g por el seno de la pendiente, g·h/L.',
    },
    {
      tex: `x_B = r(\\theta_B - \\operatorname{sen}\\theta_B),\\quad h = r(1 - \\cos\\theta_B) \\;\\Rightarrow\\; \\theta_B = ${cifTex(thB, 5)}\\,\\mathrm{rad},\\quad r = ${udsTex(r, 'm', 5)},\\quad T = \\theta_B\\sqrt{\\frac{r}{g}} = ${udsTex(cicloide.T, 's', 6)}`,
      nota: 'Por la cicloide el ángulo θ crece siempre igual, como √(g/r)·t: el tiempo es una multiplicación.',
    },
    {
      tex: `T_{\\text{arco}} = \\sqrt{\\frac{c}{2g}} \\int_0^{\\alpha_B} \\frac{d\\alpha}{\\sqrt{\\operatorname{sen}\\alpha}} = ${udsTex(arco.T, 's', 6)},\\quad c = ${udsTex(c, 'm', 5)},\\quad \\alpha_B = ${cifTex(alfaB, 5)}\\,\\mathrm{rad}`,
      nota: `El arco, con su centro a la altura de A, no tiene fórmula cerrada: hay que integrar. Siguiendo la bola paso a paso sale lo mismo, ${uds(arco.Tmedido!, 's', 6)}.`,
    },
    ...(bajaDeB
      ? [
          {
            txt: 'La cicloide pasa POR DEBAJO de B y vuelve a subir: al caer más gana velocidad, y le compensa el rodeo.',
          },
        ]
      : []),
  ];
}

export const braquistocrona: Pestana = (lab, T) => {
  // Nothing is caught here, unlike in numeroCampo, so an error from a field that cannot be read
  // goes to the caller.
  const [xB, h, g] = [lab.numeroEn('brX', 'm'), lab.numeroEn('brH', 'm'), lab.numeroEn('ciG', 'm/s^2')];
  const carrera = Mecanica.braquistocrona({ xB, h, g });
  // Stretches the end by 4 %, so a race of 1.5 s plays for 1.56 s. Graph and animation share this
  // tf.
  const tf = PROPINA * carrera.tf;
  return empaqueta({
    mod: { tf, avisos: [] },
    ...escena(carrera, T, xB, h),
    graf: graficaCarrera(graficaElegida(lab, 'braquistocrona') as 'y' | 'v', carrera, tf, T),
    lectura: (t) =>
      [
        `t = ${cif(t, 4)} s`,
        ...carrera.curvas.map((c) => `${c.nombre} ${t >= c.T ? 'ya llegó' : uds(c.rapidez(t), 'm/s', 3)}`),
      ].join(' · '),
    resultados: fichas(carrera),
    pasos: pasos(carrera, h, g),
    nota: 'La recta es el camino más CORTO, pero no el más RÁPIDO: conviene caer deprisa al principio, cuando la bola va despacio. La más rápida es la cicloide. El podio sale de los tiempos calculados.',
  });
};
