/*
 * Builds the tab for motion along a straight line, at constant velocity or constant acceleration.
 * The exported function reads the fields, makes one model and samples it once; the drawing, the
 * chosen graph and the written steps all come from that model. The samples settle what must hold
 * still during the animation, such as arrow scales and the view, while the moving objects and the
 * readout ask the model again at each instant. Uniform motion uses the same model with zero
 * acceleration, so the two cases part only in their texts.
 */
import type { P2 } from '../../kits/plano/tipos';
import { type DatosMrua, Mecanica, type Modelo } from '../../math/fisica/mecanica';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../regions/lab';
import { linea, ptsCaja, puntos, texto } from '../comun';
import {
  antesDe,
  cuerpo,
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

/** Marks at equal times, as a ticker tape keeps them. */
const MARCAS = 12;

type Recto = Modelo<DatosMrua>;

/**
 * Position is the fallback: a choice other than v, a or E ends in x(t).
 */
function graficaRectilinea(cual: string, t: Toma<Recto>, T: Tinta) {
  if (cual === 'v') return enTiempo(t, T, 'v', 'v (m/s)', [serie(t, 'vx', T.v, 'v(t)')]);
  if (cual === 'a') return enTiempo(t, T, 'a', 'a (m/s²)', [serie(t, 'ax', T.ac, 'a(t)')]);
  if (cual !== 'E') return enTiempo(t, T, 'x', 'x (m)', [serie(t, 'x', T.a, 'x(t)')]);
  const { Ec } = t.mod.energiaEn(0);
  // Net work is drawn as the kinetic energy gained since t = 0, not summed from the force. The
  // samples and f must subtract the same Ec, or the curve and its value at an instant would
  // disagree. With m = 2 kg going from 3 to 5 m/s, Ec rises from 9 to 25 J and the curve ends at
  // 16 J.
  const trabajo = {
    ys: t.mu.Ec!.map((e) => e - Ec),
    color: T.v,
    nombre: 'W neto',
    estilo: 'dash',
    f: (s: number) => t.mod.energiaEn(s).Ec - Ec,
  };
  return enTiempo(t, T, 'E', 'E (J)', [serie(t, 'Ec', T.a, 'Ec'), trabajo], { leyenda: true });
}

/** The track, the body on it and its arrows. S is the size of it all. */
function escena({ mod, mu }: Toma<Recto>, T: Tinta) {
  const xs = mu.x!;
  const [xmin, xmax] = [Math.min(...xs), Math.max(...xs)];
  // A body that never moves has no extent, and 1 stands in so that the box, the arrows and the
  // view keep a size. Positions from 2 to 12 give S = 10 and a box 1.3 wide.
  const S = xmax - xmin || 1;
  const [bw, bh] = [0.13 * S, 0.07 * S];
  // Each scale is taken from the samples of the whole motion, so an arrow's length can be compared
  // from one instant to another.
  const ev = escalaDe(0.2 * S, ...mu.vx!);
  const ea = escalaDe(0.14 * S, ...mu.ax!);
  // Thirteen marks, both ends included; for tf = 6 they fall every 0.5 s. The last is tf itself,
  // so rounding in the division cannot move it off the end.
  const marcas = Array.from({ length: MARCAS + 1 }, (_, k) => (k === MARCAS ? mod.tf : (mod.tf * k) / MARCAS));
  const cinta = marcas.map((t): P2 => [mod.estado(t).x, -0.06 * S]);
  const parada = mod.eventos.find(({ id }) => id === 'detencion');
  const estaticos: ObjetoPlano[] = [
    linea(
      'pista',
      [
        [xmin - 0.12 * S, 0],
        [xmax + 0.12 * S, 0],
      ],
      T.suelo,
      { grosor: 2, seleccionable: false, leyenda: false },
    ),
    puntos('x0', [[mod.estado(0).x, 0]], T.s, {
      simbolo: 'square',
      radio: 3.5,
      nombre: 'posición inicial',
      encuadrar: false,
      leyenda: false,
    }),
  ];
  if (parada) {
    const rombo = { simbolo: 'diamond', radio: 5, nombre: 'se detiene', leyenda: false, respuesta: true } as const;
    // at an end of the track the words stay inside the picture
    const align = parada.x > xmax - 0.15 * S ? 'right' : parada.x < xmin + 0.15 * S ? 'left' : 'center';
    // With the track from 0 to 10, a stop at 9 lies beyond 8.5 and its words run to the left of
    // the point; a stop at 5 has them centred.
    estaticos.push(
      puntos('ev_det', [[parada.x, 0]], T.w, rombo),
      texto('ev_detT', [parada.x, -0.11 * S], `v = 0 en t = ${cif(parada.t, 4)} s`, T.w, {
        align,
        dx: 0,
        respuesta: true,
      }),
    );
  }
  // The marks are computed once, outside, and merely filtered here by time. The 1e-12 lets a mark
  // appear at its own instant despite rounding in t.
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { x, vx, ax } = mod.estado(t);
    return sueltos(
      puntos(
        'cinta',
        cinta.filter((_, k) => marcas[k]! <= t + 1e-12),
        T.a,
        { radio: 2.8, nombre: 'marcas a Δt iguales' },
      ),
      cuerpo('movil', ptsCaja(x - bw / 2, 0.012 * S, x + bw / 2, bh), T.a, 'móvil'),
      puntos(
        'ruedas',
        [
          [x - bw / 4, 0.012 * S],
          [x + bw / 4, 0.012 * S],
        ],
        T.tinta,
        { radio: 4.5, seleccionable: false },
      ),
      ...magnitud('vec_v', [x, bh + 0.05 * S], [x + vx * ev, bh + 0.05 * S], T.v, 'velocidad', 'v'),
      ...magnitud('vec_a', [x, bh + 0.11 * S], [x + ax * ea, bh + 0.11 * S], T.ac, 'aceleración', 'a'),
    );
  };
  // the arrows of the last instants reach beyond the track
  const puntas = xs.flatMap((x, i) => [x + mu.vx![i]! * ev, x + mu.ax![i]! * ea]);
  // Sideways the view takes whichever reaches further, the track with its margin or the arrow
  // tips. Upwards the limits are fixed: the stop's words sit at -0.11 S and the acceleration arrow
  // at 0.18 S, both within -0.16 S to 0.27 S.
  const vista = {
    x0: Math.min(xmin - 0.15 * S, Math.min(...puntas) - 0.06 * S),
    x1: Math.max(xmax + 0.15 * S, Math.max(...puntas) + 0.06 * S),
    y0: -0.16 * S,
    y1: 0.27 * S,
  };
  return { estaticos, moviles, vista };
}

/**
 * The written half of the tab, the same shape from both writers, so it can be spread into what
 * empaqueta receives.
 */
interface Escrito {
  resultados: ChipLab[];
  pasos: PasoLab[];
  nota: string;
  /**
   * False when the condition for warning fails; the uniform case leaves it out.
   */
  aviso?: string | false;
}

function uniforme(mod: Recto, v: number): Escrito {
  const { xf, desplazamiento, recorrido } = mod.datos;
  const { tf } = mod;
  const x0 = mod.estado(0).x;
  const final = cifTex(tf, 4);
  return {
    resultados: [
      { rot: `posición final x(${cif(tf, 4)} s)`, txt: uds(xf, 'm') },
      { rot: 'desplazamiento Δx', txt: uds(desplazamiento, 'm') },
      { rot: 'distancia recorrida', txt: uds(recorrido, 'm') },
      { rot: 'energía cinética', txt: `${uds(mod.energiaEn(0).Ec, 'J')} (constante)` },
    ],
    pasos: [
      {
        tex: `x(t) = x_0 + v\\,t = ${terminos([x0, [v, '\\,t']])}`,
        nota: 'La ecuación del MRU: la posición cambia lo mismo en cada segundo.',
      },
      { tex: `x(${final}) = ${cifTex(x0)} + ${TexFmt.par(v)} \\cdot ${final} = ${udsTex(xf, 'm')}` },
      {
        txt: 'En la gráfica x(t) sale una RECTA cuya pendiente es la velocidad; en v(t), una recta horizontal cuya ÁREA hasta t es el desplazamiento.',
      },
    ],
    nota: 'Sin fuerza neta no hay aceleración y la velocidad no cambia (primera ley de Newton). Por eso la energía cinética se mantiene y el trabajo neto es cero.',
  };
}

/**
 * Here queda is the user's choice, whereas congela comes from the model's data; the choice
 * silences the warning, and congela picks the displacement for the work and the closing note.
 */
function acelerado(mod: Recto, v0: number, a: number, m: number, queda: boolean): Escrito {
  const { xf, vf, desplazamiento, recorrido, td, xd, congela } = mod.datos;
  const { tf } = mod;
  const x0 = mod.estado(0).x;
  const [Ec0, EcF] = [mod.energiaEn(0).Ec, mod.energiaEn(tf).Ec];
  // Work is found from force and displacement, apart from the energies, so the last step compares
  // two routes. When congela holds, the displacement ends at the stop: from x0 = 0 with v0 = 10, a
  // = -2 and m = 3 it is 25 m, and W = -150 J matches the 150 J lost.
  const W = m * a * ((congela ? xd! : xf) - x0);
  // A stop may fall after tf: its chip is still shown, but without the 'ok' class.
  const para = td !== null && td <= tf;
  const cambia = td !== null && antesDe(td, tf) && !queda;
  const parada: ChipLab[] =
    td === null
      ? []
      : [
          {
            rot: 'se detiene en',
            txt: `t = ${uds(td, 's', 5)} · x = ${uds(xd!, 'm', 5)}`,
            ...(para ? { clase: 'ok' } : {}),
          },
        ];
  const pasos: PasoLab[] = [
    { tex: `x(t) = x_0 + v_0\\,t + \\tfrac{1}{2}\\,a\\,t^2 = ${terminos([x0, [v0, '\\,t'], [a / 2, '\\,t^2']])}` },
    { tex: `v(t) = v_0 + a\\,t = ${terminos([v0, [a, '\\,t']])}` },
  ];
  if (td !== null) {
    pasos.push({
      tex: `v = 0 \\;\\Rightarrow\\; t = -\\frac{v_0}{a} = -\\frac{${cifTex(v0)}}{${cifTex(a)}} = ${udsTex(td, 's', 5)}`,
      nota: 'La aceleración va contra la velocidad: el móvil frena.',
    });
  }
  if (!congela) {
    // For v0 = 10, a = -2 and tf = 3 the displacement is 21 m and vf = 4, so the line reads 16 =
    // 100 - 84.
    const [f2, i2, trabajo] = [vf * vf, v0 * v0, 2 * a * desplazamiento];
    pasos.push({
      tex: `v^2 = v_0^2 + 2\\,a\\,\\Delta x:\\quad ${cifTex(f2, 5)} = ${terminos([i2, trabajo], 5)}`,
      nota: 'La ecuación sin el tiempo, comprobada con los números de arriba.',
    });
  }
  pasos.push({
    tex: `W = m\\,a\\,\\Delta x = ${udsTex(W, 'J', 5)} = \\Delta E_c = ${udsTex(EcF - Ec0, 'J', 5)}`,
    nota: 'Teorema del trabajo y la energía: el trabajo de la fuerza neta es lo que cambia la energía cinética.',
  });
  return {
    resultados: [
      { rot: `posición final x(${cif(tf, 4)} s)`, txt: uds(xf, 'm') },
      { rot: 'velocidad final', txt: uds(vf, 'm/s') },
      { rot: 'desplazamiento Δx', txt: uds(desplazamiento, 'm') },
      {
        rot: 'distancia recorrida',
        txt: uds(recorrido, 'm'),
        title: 'Distinta del desplazamiento si el móvil da la vuelta',
      },
      ...parada,
      { rot: 'Ec inicial → final', txt: `${cif(Ec0)} → ${uds(EcF, 'J')}` },
      { rot: 'trabajo neto W = m·a·Δx', txt: `${uds(W, 'J')} = ΔEc` },
    ],
    pasos,
    aviso:
      cambia &&
      `La velocidad cambia de signo en t = ${cif(td, 4)} s: con la aceleración constante el móvil se detiene y DA LA VUELTA. Si es un frenado (el rozamiento no empuja hacia atrás), elige «se queda parado».`,
    nota: congela
      ? 'Un frenado por rozamiento no empuja hacia atrás: al llegar a v = 0 el móvil se queda quieto. Por eso, pasado ese instante, x ya no sigue la parábola x₀ + v₀t + ½at² (seguirla haría que el coche «frenado» volviera marcha atrás).'
      : a === 0
        ? 'Sin aceleración x(t) es una RECTA: es un movimiento uniforme.'
        : 'Con aceleración constante x(t) es una PARÁBOLA y v(t) una recta de pendiente a. El área bajo v(t) es el desplazamiento: si v cambia de signo, el área negativa resta, y por eso el desplazamiento y la distancia recorrida no coinciden.',
  };
}

export const rectilineo: Pestana = (lab, T) => {
  const [x0, v] = [lab.numeroEn('rX0', 'm'), lab.numeroEn('rV', 'm/s')];
  const [tf, m] = [lab.numeroEn('rTf', 's'), lab.numeroEn('rM', 'kg')];
  // Written as a negation so that NaN is refused along with zero and negative masses.
  if (!(m > 0)) throw new Error('La masa tiene que ser positiva.');
  const mrua = lab.val('rCaso') === 'mrua';
  // The acceleration field is not read in the uniform case, so a value left there has no effect.
  const a = mrua ? lab.numeroEn('rA', 'm/s^2') : 0;
  const alDetenerse = mrua && lab.val('rParo') === 'queda' ? 'queda' : 'sigue';
  const mod = Mecanica.mrua({ x0, v0: v, a, tf, m, alDetenerse });
  const tomada = toma(mod);
  // The scene brings the objects and the view, the writer the texts. Their keys do not overlap; a
  // new key that did would be settled by the order of the spreads.
  return empaqueta({
    mod,
    ...escena(tomada, T),
    graf: graficaRectilinea(lab.val('rGraf'), tomada, T),
    lectura: (t) => {
      const { x, vx } = mod.estado(t);
      return `t = ${cif(t, 4)} s · x = ${cif(x, 4)} m · v = ${cif(vx, 4)} m/s`;
    },
    ...(mrua ? acelerado(mod, v, a, m, alDetenerse === 'queda') : uniforme(mod, v)),
  });
};
