/*
 * Follows a ray through a plate with parallel faces and measures how far beside its old line it
 * comes out. `lamina` reads media, thickness and angle, refuses values without a transmitted ray,
 * solves Snell's law at the first face, and gets the points of the drawing from the two angles.
 * The ray enters at the origin and the plate fills y = 0 to y = -e. Angles are kept in degrees
 * from the vertical normal, so they pass through `rad` before a sine or cosine.
 */
import { sinRuido } from '../../core/numerico/ruido';
import type { P2 } from '../../kits/plano/tipos';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import { area, linea, rgba, texto } from '../comun';
import type { OpticaLab } from '.';
import { arcoRot, grados } from './comun/arco';
import type { ColoresOptica } from './comun/colores';
import { MUDO } from './comun/elementos';
import { PLANO } from './comun/escena';
import { GRADOS, rad } from './comun/vectores';
import { medioDe, tinte } from './refraccion';

const { cif, cifTex } = LabRegion;
const enTex = (a: number): string => TexFmt.grados(a, 4);

/** A plate with parallel faces: light leaves it as it came, and beside its way. */
export function lamina(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const [fuera, dentro] = [medioDe(lab, 'lm1', 'ln1'), medioDe(lab, 'lm2', 'ln2')];
  const [e, th] = [lab.numeroEn('esp', 'cm'), lab.numeroEn('lth', '°')];
  if (!(e > 0)) throw new Error('El espesor tiene que ser positivo.');
  // At 90° the ray would glide along the face and never enter. The negated form refuses NaN as
  // well.
  if (!(th >= 0 && th < 90))
    throw new Error('El ángulo de incidencia se mide desde la normal: entre 0° y menos de 90°.');
  // From index 1 to 1.5 at 30° the sine is 0.5 / 1.5 = 0.333 and θ₂ is 19.47°; a plate of 5 cm
  // then shifts the ray by 0.969 cm.
  const seno = (fuera.n * Math.sin(rad(th))) / dentro.n;
  // This needs a plate with the lower index, since the sine of the incoming angle is below 1; so
  // the ratio in the arcsine stays below 1 too. From 1.5 to 1 the limit is 41.8°.
  if (seno >= 1) {
    const limite = Math.asin(dentro.n / fuera.n) * GRADOS;
    throw new Error(
      `La luz no entra en la lámina: por encima de ${grados(limite)} se refleja toda en la primera cara.`,
    );
  }
  const th2 = Math.asin(seno) * GRADOS;
  // The path inside is e / cos θ₂ long, and the sine of the turn takes its part across the old
  // direction. Negative when the plate has the lower index, as θ₂ is then the larger angle.
  const d = sinRuido((e * Math.sin(rad(th - th2))) / Math.cos(rad(th2)), e);
  const [S, C] = [Math.sin(rad(th)), Math.cos(rad(th))];
  // the light enters at the origin; the plate lies below
  const sale: P2 = [e * Math.tan(rad(th2)), -e];
  const largo = 1.5 * e;
  const viene: P2 = [-largo * S, largo * C];
  // Uses the same S and C as the way in: the second face undoes the turn of the first, so the ray
  // leaves parallel to how it came.
  const va: P2 = [sale[0] + largo * S, -e - largo * C];
  // Points on the old line prolonged; (S, -C) has length 1, so t is the distance from the entry
  // point.
  const recto = (t: number): P2 => [t * S, -t * C];
  // Foot of the perpendicular from the exit point to that line, found by projecting one on the
  // other. In the example t is 5.21, and from (1.77, -5) to (2.61, -4.52) it is 0.969, the same as
  // d.
  const pie = recto(sale[0] * S + e * C);
  const ancho = 2.4 * e;
  // Halfway between entry and exit, so that the view stays centred when the ray is shifted far
  // along the plate.
  const cx = sale[0] / 2;
  // The faces run 40 thicknesses to either side, far beyond the 2.4 that the view shows, so the
  // plate seems endless.
  const cara = (y: number): P2[] => [
    [cx - 40 * e, y],
    [cx + 40 * e, y],
  ];
  const rayo = { grosor: 2.6, sentido: true, encuadrar: false };
  const normal = (id: string, x: number, y: number) =>
    linea(
      id,
      [
        [x, y - 0.8 * e],
        [x, y + 0.8 * e],
      ],
      T.eje,
      { ...MUDO, grosor: 1.1, estilo: 'dash' },
    );
  // Small things are left out of the drawing: arcs below 2°, and the segment d unless it exceeds 2
  // % of the thickness, so a negative d appears only as a number. The dashed old line goes down to
  // 2.2 e, but no longer than 5 e, a limit that takes effect from about 64°.
  return {
    resultados: [
      {
        rot: 'desplazamiento lateral d',
        txt: `${cif(d, 5)} cm`,
        clase: 'ok',
        ...(d < 0 && {
          title: 'Negativo: la lámina desvía menos que lo de fuera, y el rayo se aparta hacia el otro lado',
        }),
      },
      { rot: 'ángulo dentro θ₂', txt: grados(th2) },
      { rot: 'ángulo de salida', txt: grados(th), title: 'El mismo con el que entró' },
      { rot: 'camino dentro', txt: `${cif(e / Math.cos(rad(th2)), 5)} cm` },
    ],
    pasos: [
      {
        tex: `\\operatorname{sen}\\theta_2 = \\frac{n_1 \\operatorname{sen}\\theta_1}{n_2} = \\frac{${cifTex(fuera.n, 5)} \\cdot \\operatorname{sen} ${enTex(th)}}{${cifTex(dentro.n, 5)}} \\;\\Rightarrow\\; \\theta_2 = ${enTex(th2)}`,
        nota: 'En la segunda cara pasa lo contrario, y el rayo recupera su dirección.',
      },
      {
        tex: `d = \\frac{e\\,\\operatorname{sen}(\\theta_1 - \\theta_2)}{\\cos\\theta_2} = \\frac{${cifTex(e, 5)} \\cdot \\operatorname{sen}(${enTex(th)} - ${enTex(th2)})}{\\cos ${enTex(th2)}} = ${cifTex(d, 5)}\\ \\text{cm}`,
        nota: 'Dentro recorre e/cos θ₂; la parte de ese camino que se aparta de la dirección de entrada es d.',
      },
    ],
    objetos: [
      area('vidrio', [...cara(0), ...cara(-e).reverse()], T.sup, {
        fill: rgba(T.sup, Math.max(0.08, tinte(dentro.n))),
        borde: false,
        encuadrar: false,
        seleccionable: false,
        leyenda: false,
      }),
      linea('c1', cara(0), T.sup, { grosor: 2, encuadrar: false, leyenda: false }),
      linea('c2', cara(-e), T.sup, { grosor: 2, encuadrar: false, leyenda: false }),
      normal('no1', 0, 0),
      normal('no2', sale[0], -e),
      linea('sigue', [[0, 0], recto(Math.min(5, 2.2 / C) * e)], T.s, {
        ...MUDO,
        grosor: 1.4,
        trazo: [5, 4],
      }),
      linea('rayo', [viene, [0, 0], sale, va], T.r1, { ...rayo, nombre: 'rayo', planteado: { pts: [viene, [0, 0]] } }),
      ...(d > 0.02 * e
        ? [
            linea('d', [sale, pie], T.d, { grosor: 2.4, nombre: 'desplazamiento d', encuadrar: false }),
            texto('dt', [(sale[0] + pie[0]) / 2, (sale[1] + pie[1]) / 2], 'd', T.d, {
              ...MUDO,
              dx: 0,
              dy: -12,
              size: 14,
            }),
          ]
        : []),
      ...(th < 2 ? [] : arcoRot('a1', [0, 0], 90, 90 + th, 0.5 * e, T.r1, 'θ₁', { size: 13 })),
      ...(th2 < 2 ? [] : arcoRot('a2', [0, 0], -90, th2 - 90, 0.5 * e, T.r4, 'θ₂', { size: 13 })),
      ...(th < 2 ? [] : arcoRot('a3', sale, -90, th - 90, 0.5 * e, T.r1, 'θ₁', { size: 13 })),
    ],
    vista: { x0: cx - ancho, x1: cx + ancho, y0: -0.5 * e - 0.73 * ancho, y1: -0.5 * e + 0.73 * ancho },
    opcionesPlano: PLANO,
  };
}
