/*
 * Solves Snell's law for one ray at a flat boundary and draws the incident, reflected and
 * refracted rays. `refraccion` reads both media through `medioDe`, works out the refracted angle
 * and the critical angle, and passes them to `pasos` for the written solution. In both places null
 * stands for an angle that does not exist: no refracted angle means total reflection, no critical
 * angle means that the second index is not the smaller one. The first medium fills the upper half
 * of the plane, and the normal is the y axis.
 */
import type { P2 } from '../../kits/plano/tipos';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { area, linea, puntos, rgba, SIN_EJES, texto } from '../comun';
import type { OpticaLab } from '.';
import { MEDIOS, type Medio } from './campos/medios';
import { arcoRot, grados } from './comun/arco';
import type { ColoresOptica } from './comun/colores';
import { MUDO } from './comun/elementos';
import { GRADOS, rad } from './comun/vectores';

const { cif, cifTex } = LabRegion;
/** The drawing has no unit: light comes from so far, and the window is so large. */
const [LARGO, ANCHO, ALTO] = [7.6, 11, 8];

const enTex = (a: number): string => TexFmt.grados(a, 4);

/** The medium that a selector names, or the index typed beside it. */
export function medioDe(lab: OpticaLab, cual: 'm1' | 'm2' | 'lm1' | 'lm2', indice: 'n1' | 'n2' | 'ln1' | 'ln2'): Medio {
  const elegido = lab.val(cual);
  // A name from the table wins and the typed index is then not read. `hasOwn` keeps inherited keys
  // from passing as media.
  if (Object.hasOwn(MEDIOS, elegido)) return MEDIOS[elegido as keyof typeof MEDIOS];
  const n = lab.numero(indice);
  // Written as a negation so that NaN fails too; `n < 1` would let it through.
  if (!(n >= 1)) throw new Error('Un índice de refracción no puede ser menor que 1, el del vacío.');
  return { nombre: 'medio', n };
}

/** The tint of a medium: denser is darker. */
export const tinte = (n: number): number => Math.min(0.34, 0.34 * (1 - 1 / n ** 1.6));

const rayo = (id: string, de: P2, a: P2, color: string, nombre: string, alpha = 1): ObjetoPlano =>
  linea(id, [de, a], color, { grosor: 2.6, sentido: true, nombre, encuadrar: false, alpha });

/**
 * Takes the angles in degrees as already decided by the caller. Only the sine is worked out again,
 * to be printed even when it exceeds 1 and there is no angle to go with it.
 */
function pasos(n1: number, n2: number, th1: number, th2: number | null, limite: number | null): PasoLab[] {
  const [N1, N2] = [cifTex(n1, 5), cifTex(n2, 5)];
  const seno = (n1 * Math.sin(rad(th1))) / n2;
  // The order of the cases for the note matters: total reflection comes first, then normal
  // incidence, where the ray keeps straight on whatever the indices, and only then the comparison
  // of the two media.
  return [
    {
      tex: `n_1 \\operatorname{sen}\\theta_1 = n_2 \\operatorname{sen}\\theta_2 \\;\\Rightarrow\\; \\operatorname{sen}\\theta_2 = \\frac{${N1} \\cdot \\operatorname{sen} ${enTex(th1)}}{${N2}} = ${cifTex(Number(seno.toPrecision(5)), 5)}${th2 === null ? ' > 1' : ` \\;\\Rightarrow\\; \\theta_2 = ${enTex(th2)}`}`,
      nota:
        th2 === null
          ? 'Ningún ángulo tiene un seno mayor que 1: no hay rayo refractado, toda la luz se refleja.'
          : th1 === 0
            ? 'Llega por la normal: cambia de rapidez, y no de dirección.'
            : n2 > n1
              ? 'Entra en un medio de más índice, donde va más despacio: se acerca a la normal.'
              : n2 < n1
                ? 'Entra en un medio de menos índice, donde va más deprisa: se aleja de la normal.'
                : 'Los dos medios tienen el mismo índice: la luz sigue derecha.',
    },
    ...(limite === null
      ? []
      : [
          {
            tex: `\\operatorname{sen}\\theta_L = \\frac{n_2}{n_1} = \\frac{${N2}}{${N1}} \\;\\Rightarrow\\; \\theta_L = ${enTex(limite)}`,
            nota: 'El ángulo límite: a partir de él hay reflexión total. Solo existe al pasar a un medio de menos índice.',
          },
        ]),
  ];
}

/** Light that meets a plane surface between two media. */
export function refraccion(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const [a, b] = [medioDe(lab, 'm1', 'n1'), medioDe(lab, 'm2', 'n2')];
  const th = lab.numeroEn('th', '°');
  // 90° is left out because such a ray would run along the surface and never meet it.
  if (!(th >= 0 && th < 90))
    throw new Error('El ángulo de incidencia se mide desde la normal: entre 0° y menos de 90°.');
  const seno = (a.n * Math.sin(rad(th))) / b.n;
  // From n = 1.33 into n = 1, 40° gives a sine of 0.8549 and θ₂ of about 58.75°, while 50° gives
  // 1.0188 and so null. Equal indices return the angle itself, so that the trip through sine and
  // arcsine can't leave a tiny deviation where there is none.
  const th2 = seno > 1 ? null : a.n === b.n ? th : Math.asin(seno) * GRADOS;
  // For 1.33 into 1 this is about 48.75°. The test on the indices also keeps the argument of
  // `asin` below 1.
  const limite = a.n > b.n ? Math.asin(b.n / a.n) * GRADOS : null;
  // Angles run counterclockwise from the positive x axis, so an angle to the normal has to be
  // converted: incident light comes from 90 + θ₁, the reflected ray goes to 90 − θ₁ and the
  // refracted one to θ₂ − 90. With 40° and 58.75° these are 130°, 50° and −31.25°.
  const en = (angulo: number, r: number): P2 => [r * Math.cos(rad(angulo)), r * Math.sin(rad(angulo))];
  const cero: P2 = [0, 0];
  // The half plane reaches to 60, far beyond the window of ±11 by ±8, so its edges stay out of
  // sight. `tinte` sets the opacity: 0 for n = 1, about 0.16 for n = 1.5, and below 0.34 for
  // larger indices.
  const medio = (id: string, n: number, lado: 1 | -1): ObjetoPlano =>
    area(
      id,
      [
        [-60, 0],
        [60, 0],
        [60, 60 * lado],
        [-60, 60 * lado],
      ],
      T.sup,
      { ...MUDO, fill: rgba(T.sup, tinte(n)), borde: false },
    );
  const rotulo = (id: string, { nombre, n }: Medio, y: number): ObjetoPlano =>
    texto(id, [ANCHO - 0.6, y], `${nombre}, n = ${cif(n, 5)}`, T.tinta, {
      ...MUDO,
      align: 'right',
      size: 12,
      dx: 0,
      dy: 0,
    });
  // beside the ray, away from the normal
  const angulo = (id: string, [x, y]: P2, txt: string, color: string, align: 'left' | 'right'): ObjetoPlano =>
    texto(id, [x, y], txt, color, { ...MUDO, align, dx: align === 'left' ? 12 : -12, dy: -4 * Math.sign(y), size: 13 });
  // Start of the incident ray and also the place of the draggable point, so the handle stays on
  // the ray. At a distance of 7.6 it is inside the window at every angle allowed.
  const entra = en(90 + th, LARGO);
  // Whatever depends on θ₂ is left out under total reflection, and the reflected ray goes from
  // half to full opacity, as it then carries all the light. Arcs below 1° are dropped, though
  // their labels stay.
  return {
    resultados: [
      th2 === null
        ? { rot: 'θ₂', txt: 'no hay: reflexión total', clase: 'warn' }
        : { rot: 'ángulo de refracción θ₂', txt: grados(th2), clase: 'ok' },
      { rot: 'ángulo de reflexión', txt: grados(th) },
      ...(th2 === null ? [] : [{ rot: 'desviación |θ₁ − θ₂|', txt: grados(Math.abs(th - th2)) }]),
      { rot: 'ángulo límite', txt: limite === null ? 'no hay (n₁ ≤ n₂)' : grados(limite) },
    ],
    pasos: pasos(a.n, b.n, th, th2, limite),
    objetos: [
      medio('arriba', a.n, 1),
      medio('abajo', b.n, -1),
      linea(
        'sup',
        [
          [-60, 0],
          [60, 0],
        ],
        T.sup,
        { grosor: 2.4, encuadrar: false, nombre: 'superficie' },
      ),
      linea(
        'normal',
        [
          [0, ALTO * 0.94],
          [0, -ALTO * 0.94],
        ],
        T.eje,
        { ...MUDO, grosor: 1.2, estilo: 'dash' },
      ),
      rayo('ri', entra, cero, T.r1, 'rayo incidente'),
      rayo('rr', cero, en(90 - th, LARGO), T.r3, 'rayo reflejado', th2 === null ? 1 : 0.5),
      ...(th2 === null ? [] : [rayo('rt', cero, en(th2 - 90, LARGO), T.r4, 'rayo refractado')]),
      ...(th < 1 ? [] : arcoRot('a1', cero, 90, 90 + th, 2.2, T.r1)),
      ...(th2 === null || th2 < 1 ? [] : arcoRot('a2', cero, -90, th2 - 90, 2.2, T.r4)),
      angulo('a1t', en(90 + th, 3), `θ₁ = ${grados(th)}`, T.r1, 'right'),
      ...(th2 === null ? [] : [angulo('a2t', en(th2 - 90, 3), `θ₂ = ${grados(th2)}`, T.r4, 'left')]),
      rotulo('n1', a, ALTO * 0.86),
      rotulo('n2', b, -ALTO * 0.86),
      puntos('incP', [entra], T.r1, {
        simbolo: 'aro',
        radio: 11,
        drag: true,
        leyenda: false,
        nombre: 'de dónde viene la luz',
      }),
    ],
    vista: { x0: -ANCHO, x1: ANCHO, y0: -ALTO, y1: ALTO },
    opcionesPlano: SIN_EJES,
  };
}
