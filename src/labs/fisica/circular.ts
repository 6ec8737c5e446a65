/*
 * Builds the result for a body on a circle of radius `R`, at constant angular velocity or, for
 * `mcuv`, at constant angular acceleration. One model serves both: its samples give the arrow
 * scales and the graphs, its exact state gives each frame and the reading. Scene and graphs are
 * shared, while `uniforme` or `acelerado` writes the text from `datos`. Angles stay unfolded
 * inside, so that turns can be counted, and are folded to degrees for the label.
 */
import type { P2 } from '../../kits/plano/tipos';
import { type DatosCircular, Mecanica, type Modelo } from '../../math/fisica/mecanica';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../regions/lab';
import { linea, ptsArco, ptsCirculo, puntos, texto } from '../comun';
import {
  antesDe,
  aRad,
  deVuelta,
  empaqueta,
  enTiempo,
  escalaDe,
  magnitud,
  serie,
  sueltos,
  type Toma,
  toma,
  uds,
  udsTex,
} from './dibujo';
import type { Pestana, Tinta } from './tipos';

const { cif, cifTex } = LabRegion;
const { terminos } = TexFmt;
const DOS_PI = 2 * Math.PI;

/** Curves that do not come back with each turn show any number of them. */
const SEGUIDA = { lleno: false };

type Giro = Modelo<DatosCircular>;

function graficaCircular(cual: string, t: Toma<Giro>, T: Tinta, mcuv: boolean): GraficaLab {
  const leyenda = { leyenda: true };
  // `SEGUIDA` overrides the `lleno` of the samples, so this curve is drawn however many turns
  // there are. x and y swing with each turn and keep the notice.
  if (cual === 'w') return enTiempo(t, T, 'w', 'ω (rad/s)', [serie(t, 'w', T.v, 'ω(t)')], SEGUIDA);
  if (cual === 'E') return enTiempo(t, T, 'E', 'Ec (J)', [serie(t, 'Ec', T.a, 'Ec')], SEGUIDA);
  if (cual === 'xy') {
    const series = [serie(t, 'x', T.a, 'x(t) = R cos θ'), serie(t, 'y', T.ac, 'y(t) = R sen θ')];
    return enTiempo(t, T, 'xy', 'x, y (m)', series, leyenda);
  }
  // At constant ω the tangential part is 0 and |a| equals the centripetal one, so a single curve
  // is enough.
  if (cual === 'a') {
    const partes = [serie(t, 'at', T.w, 'a tangencial', { estilo: 'dash' }), serie(t, 'a', T.f, '|a|')];
    return enTiempo(t, T, 'a', 'a (m/s²)', [serie(t, 'ac', T.ac, 'a centrípeta'), ...(mcuv ? partes : [])], {
      ...leyenda,
      ...SEGUIDA,
    });
  }
  return enTiempo(t, T, 'th', 'θ (rad)', [serie(t, 'th', T.a, 'θ(t)')], SEGUIDA);
}

/** The part of the circle that was covered up to an instant, ending at the body unless it came back. */
function recorrido({ estado, datos: { tw } }: Giro, R: number, t: number): P2[] {
  // θ(t) is a parabola that turns back only at `tw`, so the start, that instant and the present
  // hold its extremes. `estado` is called apart from its model and must not depend on `this`.
  const ths = [0, ...(tw !== null && tw < t ? [tw] : []), t].map((s) => estado(s).th!);
  const [lo, hi] = [Math.min(...ths), Math.max(...ths)];
  // Beyond one turn the arc would retrace itself. Going from 0 to 3 rad and back to 1 keeps an arc
  // of 3 rad; a span of 8 is cut to 2π.
  const ancho = Math.min(hi - lo, DOS_PI);
  // A whole circle gets 2 + 95 = 97 points, and an arc of no width still gets 2.
  return ptsArco([0, 0], R, hi - ancho, hi, 2 + Math.ceil(15 * ancho));
}

/** Whole turns from the start; going back undoes them. */
const vueltasNetas = (giro: number): number => Math.trunc(giro / DOS_PI + (giro >= 0 ? 1e-12 : -1e-12)) + 0;

function escena({ mod, mu }: Toma<Giro>, T: Tinta, R: number, mcuv: boolean) {
  const ev = escalaDe(0.55 * R, ...mu.v!);
  // Both accelerations share `ea`, so their arrows can be compared and added. Velocity has another
  // unit and its own scale.
  const ea = escalaDe(0.55 * R, ...mu.a!);
  // Turns count from here, but the θ of the label does not: starting at 90° and turning 450° gives
  // 1 net turn and θ = 180°.
  const th0 = mod.estado(0).th!;
  const estaticos = [
    linea('circ', ptsCirculo([0, 0], R), T.s, { grosor: 1.4, estilo: 'dash', nombre: 'trayectoria', leyenda: false }),
    puntos('centro', [[0, 0]], T.tinta, { radio: 3, seleccionable: false, leyenda: false }),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { x, y, vx, vy, th, ac, at } = mod.estado(t) as Record<string, number> & ReturnType<Giro['estado']>;
    const P: P2 = [x, y];
    // (c, s) points outward and (−s, c) along growing θ. At θ = 0 the centripetal arrow points
    // left and a positive `at` points up; a negative one points down.
    const [c, s] = [Math.cos(th!), Math.sin(th!)];
    const hacia = (dx: number, dy: number): P2 => [x + dx, y + dy];
    return sueltos(
      linea('radio', [[0, 0], P], T.s, { grosor: 1.2, seleccionable: false }),
      linea('estela', recorrido(mod, R, t), T.a, { grosor: 2.8, nombre: 'estela' }),
      puntos('movil', [P], T.a, { radio: 7, nombre: 'móvil' }),
      ...magnitud('vec_v', P, hacia(vx * ev, vy * ev), T.v, 'velocidad', 'v'),
      ...magnitud('vec_ac', P, hacia(-ea * ac! * c, -ea * ac! * s), T.ac, 'a centrípeta', 'a_c'),
      ...(mcuv
        ? magnitud('vec_at', P, hacia(-ea * at! * s, ea * at! * c), T.ac, 'a tangencial', undefined, {
            grosor: 1.6,
            estilo: 'dash',
          })
        : []),
      texto(
        'vueltasT',
        [-0.1 * R, 1.25 * R],
        `vueltas netas: ${cif(vueltasNetas(th! - th0))} · θ = ${cif(deVuelta(th!), 4)}°`,
        T.tinta,
        { align: 'right', dx: 0, dy: 0, seleccionable: false },
      ),
    );
  };
  // A velocity arrow of 0.55R along the tangent ends about 1.14R from the centre, inside the 1.35R
  // of the frame.
  return { estaticos, moviles, vista: { x0: -1.35 * R, x1: 1.35 * R, y0: -1.35 * R, y1: 1.35 * R } };
}

interface Escrito {
  resultados: ChipLab[];
  pasos: PasoLab[];
  nota: string;
}

function uniforme({ datos, tf }: Giro, m: number): Escrito {
  // In here `T` is the period, and `vueltasNetas` is a number that hides the function of the same
  // name.
  const { T, f, v0, ac0, vueltasNetas } = datos;
  return {
    resultados: [
      { rot: 'periodo T = 2π/ω', txt: uds(T!, 's') },
      { rot: 'frecuencia f', txt: `${uds(f!, 'Hz')} = ${uds(60 * f!, 'rpm', 5)}` },
      { rot: 'rapidez v = ωR', txt: uds(v0, 'm/s') },
      { rot: 'a centrípeta = ω²R', txt: uds(ac0, 'm/s²') },
      { rot: 'fuerza centrípeta m·a_c', txt: uds(m * ac0, 'N') },
      { rot: `vueltas en ${cif(tf, 4)} s`, txt: cif(Math.abs(vueltasNetas), 5) },
    ],
    pasos: [
      {
        tex: `\\theta(t) = \\theta_0 + \\omega\\,t,\\quad T = \\frac{2\\pi}{|\\omega|} = ${udsTex(T!, 's', 5)},\\quad f = \\frac{1}{T} = ${udsTex(f!, 'Hz', 5)}`,
      },
      {
        tex: `v = |\\omega|\\,R = ${udsTex(v0, 'm/s', 5)},\\quad a_c = \\frac{v^2}{R} = \\omega^2 R = ${udsTex(ac0, 'm/s^2', 5)}`,
      },
      {
        tex: 'x(t) = R \\cos\\theta(t),\\quad y(t) = R \\operatorname{sen}\\theta(t)',
        nota: 'Cada proyección es un movimiento armónico simple (mira la gráfica «proyecciones»).',
      },
    ],
    nota: '«Uniforme» se refiere a la RAPIDEZ, no a la velocidad: el vector velocidad cambia de dirección en todo momento, y por eso SÍ hay aceleración (la centrípeta), aunque el móvil nunca vaya más deprisa ni más despacio.',
  };
}

function acelerado({ datos, tf }: Giro, w0: number, alfa: number): Escrito {
  const { at, acf, af, vf, wf, dth, vueltasNetas, tw, recorridoAng, vueltasRecorridas } = datos;
  // A stop at the very end counts too. With ω₀ = 4, α = −2 and 5 s, the body stops at 2 s after 4
  // rad and goes back 9: 13 rad in total, −5 net.
  const parada: ChipLab[] =
    tw !== null && tw <= tf
      ? [
          { rot: 'se detiene en', txt: `t = ${uds(tw, 's')}` },
          {
            rot: 'ángulo recorrido (total)',
            txt: `${uds(recorridoAng, 'rad')} = ${cif(vueltasRecorridas, 5)} vueltas`,
          },
        ]
      : [];
  // With those numbers ω ends at −6, and the second step reads 36 = 16 + 20.
  return {
    resultados: [
      { rot: 'ω final', txt: uds(wf, 'rad/s') },
      { rot: 'rapidez final v = |ω|R', txt: uds(vf, 'm/s') },
      { rot: 'a tangencial = αR', txt: `${uds(at, 'm/s²')} (constante)` },
      { rot: 'a centrípeta final = ω²R', txt: uds(acf, 'm/s²') },
      { rot: '|a| final', txt: uds(af, 'm/s²') },
      { rot: 'ángulo girado (neto)', txt: `${uds(dth, 'rad')} = ${cif(vueltasNetas, 5)} vueltas` },
      ...parada,
    ],
    pasos: [
      {
        tex: `\\theta(t) = \\theta_0 + \\omega_0\\,t + \\tfrac{1}{2}\\,\\alpha\\,t^2,\\quad \\omega(t) = \\omega_0 + \\alpha\\,t = ${terminos([w0, [alfa, '\\,t']])}`,
      },
      {
        tex: `\\omega^2 = \\omega_0^2 + 2\\,\\alpha\\,\\Delta\\theta:\\quad ${cifTex(wf * wf, 5)} = ${terminos([w0 * w0, 2 * alfa * dth], 5)}`,
        nota: 'La relación sin el tiempo, como v² = v₀² + 2aΔx en el MRUA.',
      },
      {
        tex: `a_t = \\alpha\\,R = ${udsTex(at, 'm/s^2', 5)},\\quad a_c = \\omega^2 R,\\quad |a| = \\sqrt{a_t^2 + a_c^2}`,
      },
      {
        txt: 'Las vueltas se cuentan resolviendo θ(t) − θ₀ = 2πn para cada n (una ecuación de segundo grado), no mirando el ángulo fotograma a fotograma.',
      },
    ],
    nota: alfa
      ? 'En el MCUV la aceleración tiene dos partes: la tangencial (αR) cambia el TAMAÑO de la velocidad y es constante; la centrípeta (ω²R) cambia su DIRECCIÓN y crece con ω². Por eso la aceleración total deja de apuntar al centro.'
      : 'Sin aceleración angular el giro es uniforme: toda la aceleración es la centrípeta.',
  };
}

export const circular: Pestana = (lab, T) => {
  const mcuv = lab.val('cCaso') === 'mcuv';
  const [R, w0, grados] = [lab.numeroEn('cR', 'm'), lab.numeroEn('cW', 'rad/s'), lab.numeroEn('cTh', '°')];
  const [tf, m] = [lab.numeroEn('cTf', 's'), lab.numeroEn('cM', 'kg')];
  // The negated test also rejects NaN.
  if (!(m > 0)) throw new Error('La masa tiene que ser positiva.');
  // `cAl` is read only for `mcuv`, so what it holds cannot disturb the uniform case.
  const alfa = mcuv ? lab.numeroEn('cAl', 'rad/s^2') : 0;
  const mod = Mecanica.circular({ R, w0, alfa, th0: aRad(grados), tf, m });
  const { tw, wf } = mod.datos;
  // ω changes linearly, so |ω| is largest at one end of the run, and that shortest turn sets the
  // sampling. If both are 0 the period is Infinity and `toma` keeps its 400 samples.
  const tomada = toma(mod, DOS_PI / Math.max(Math.abs(w0), Math.abs(wf)));
  const escrito = mcuv ? acelerado(mod, w0, alfa) : uniforme(mod, m);
  // `resultados` must follow `...escrito`, or the spread would put back the list without the
  // energies. `antesDe` leaves out a stop at the very end, where no reversal follows.
  return empaqueta({
    mod,
    ...escena(tomada, T, R, mcuv),
    graf: graficaCircular(lab.val('cGraf'), tomada, T, mcuv),
    lectura: (t) => {
      const { th, w } = mod.estado(t);
      return `t = ${cif(t, 4)} s · θ = ${cif(th, 4)} rad · ω = ${cif(w, 4)} rad/s · v = ${cif(Math.abs(w!) * R, 4)} m/s`;
    },
    aviso:
      tw !== null &&
      antesDe(tw, tf) &&
      `ω cambia de signo en t = ${cif(tw, 4)} s: el móvil se detiene y empieza a girar al revés.`,
    ...escrito,
    resultados: [
      ...escrito.resultados,
      { rot: 'Ec inicial → final', txt: `${uds(mod.energiaEn(0).Ec, 'J')} → ${uds(mod.energiaEn(tf).Ec, 'J')}` },
    ],
  });
};
