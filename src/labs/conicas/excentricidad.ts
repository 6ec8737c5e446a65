/*
 * Shows the family of conics with one focus and one directrix while the eccentricity grows from 0
 * to a chosen limit. The focus is the origin and the directrix is x = −p. The moment t gives e =
 * emax · t, from which both the drawing and the reading work out the curve, its name and a sample
 * point P. Focus, directrix and window depend on p alone and stay still.
 */
import { acota } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import { Conicas } from '../../math/curvas/conicas';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import { linea, puntos, texto } from '../comun';
import type { ConicasLab } from '.';
import { empaqueta } from './anima';
import { ANDAMIO, type Tinta } from './tinta';
import { marco } from './vista';

const { cif } = LabRegion;
/**
 * The keys are the kinds that `Conicas.polarTipo` answers. As e is rounded to three figures first,
 * 0.9996 becomes 1.00 and takes the parabola's name.
 */
const NOMBRES = {
  circunferencia: 'circunferencia (e = 0)',
  elipse: 'elipse (0 < e < 1)',
  parabola: 'PARÁBOLA (e = 1)',
  hiperbola: 'hipérbola (e > 1)',
};
const [MIN_E, MAX_E, USUAL_E] = [0.1, 4, 2];
/** The direction in which the point is shown, in radians. */
const DE_P = 2.2;

/** The kind of what is read beside it: the slider seldom stops at 1 exactly. */
const nombre = (e: number): string => NOMBRES[Conicas.polarTipo(Number(e.toPrecision(3)))];

const en = (r: number, th: number): P2 => [r * Math.cos(th), r * Math.sin(th)];

/** The branch round the focus, in the directions in which there is one. */
function trozos(e: number, p: number): P2[][] {
  // The last part is the one being filled. A gap opens a new part if the last has points, so a
  // long gap adds a single empty one.
  const partes: P2[][] = [[]];
  // Half-degree steps with both 0 and 2π, so an ellipse ends on the point where it began.
  for (let i = 0; i <= 720; i++) {
    const th = (2 * Math.PI * i) / 720;
    const r = Conicas.polar(e, p, th);
    // Drops directions where r is infinite, too far, or negative, which would be the other branch.
    // With e = 2, r is positive while cos θ < 1/2, that is between 60° and 300°.
    if (Number.isFinite(r) && r > 0 && r <= 60 * p) partes.at(-1)!.push(en(r, th));
    else if (partes.at(-1)!.length) partes.push([]);
  }
  // Removes a trailing empty part and lone points, which make no line.
  return partes.filter((parte) => parte.length > 1);
}

export function excentricidad(lab: ConicasLab, T: Tinta): ResultadoLab {
  const p = lab.numero('xp');
  // Written as a negation so that NaN is refused along with zero and negatives.
  if (!(p > 0)) throw new Error('p (la distancia del foco a la directriz) tiene que ser positiva.');
  const pedida = lab.numero('xemax', true) ?? USUAL_E;
  // The value in use may differ from the one typed; the two are compared further down to write the
  // notice.
  const emax = acota(pedida, MIN_E, MAX_E);
  // All sides are multiples of p, so another p changes the scale and not the look of the picture.
  const vista = { x0: -3 * p, x1: 5 * p, y0: -3.5 * p, y1: 3.5 * p };
  // The first view is at e = 0.6: with emax = 2, t0 is 0.3. If emax is below 0.6, it starts at the
  // end, t = 1.
  return empaqueta({
    vista,
    t0: Math.min(1, 0.6 / emax),
    estaticos: [
      linea(
        'dir',
        [
          [-p, -10.5 * p],
          [-p, 10.5 * p],
        ],
        T.dir,
        { grosor: 1.8, estilo: 'dashdot', nombre: 'directriz x = −p', encuadrar: false },
      ),
      puntos('F', [[0, 0]], T.foco, { nombre: 'foco' }),
      texto('tF', [0, 0], 'F', T.foco, ANDAMIO),
      marco(vista),
    ],
    moviles: (t) => {
      const e = emax * t;
      // In this direction cos θ is about −0.59, so the denominator stays positive for any e from 0
      // up. With e = 1 and p = 1, r ≈ 0.63 and the distance to the directrix is 1 − 0.37 ≈ 0.63,
      // equal as they should be.
      const r = Conicas.polar(e, p, DE_P);
      const P = en(r, DE_P);
      // At e = 0 the radius is 0 and P would sit on the focus, so P and its two segments are left
      // out. The curve itself gets at least 1e-6 for e, as zero would leave it no points.
      const conP = Number.isFinite(r) && r > 0 && r < 30 * p;
      const raya = { grosor: 1.4, estilo: 'dash', ...ANDAMIO };
      return [
        ...trozos(Math.max(e, 1e-6), p).map((parte, i) =>
          linea(`c${i}`, parte, T.curva, {
            grosor: 2.6,
            estilo: 'solid',
            nombre: 'r = ep/(1 − e cos θ)',
            grupo: 'curva',
            leyenda: i === 0,
            encuadrar: false,
          }),
        ),
        ...(conP
          ? [
              linea('PF', [[0, 0], P], T.foco, raya),
              linea('PD', [P, [-p, P[1]]], T.dir, raya),
              puntos('P', [P], T.tinta, ANDAMIO),
              texto('tP', P, 'P', T.tinta, ANDAMIO),
            ]
          : []),
        texto('tipo', [0.4 * p, vista.y0 + 0.3 * p], `${nombre(e)}   e = ${cif(e, 3)}`, T.tinta, {
          ...ANDAMIO,
          size: 13,
          dx: 0,
          dy: 0,
          align: 'left',
        }),
      ];
    },
    lectura: (t) => {
      const e = emax * t;
      const r = Conicas.polar(e, p, DE_P);
      // The ratio is e by definition, so it is not measured; it is left out at e = 0, where both
      // the drawing and the ratio lack a P.
      const razon = Number.isFinite(r) && r > 0 ? ` · PF / PD = ${cif(e, 3)}` : '';
      return `e = ${cif(e, 3)} → ${nombre(e)}${razon}`;
    },
    aviso: emax === pedida ? '' : `«e hasta» va aquí de ${cif(MIN_E)} a ${cif(MAX_E)}: se toma ${cif(emax)}.`,
    resultados: [
      { rot: 'la familia', tex: 'r = \\dfrac{e\\,p}{1 - e\\cos\\theta}' },
      { rot: 'e < 1', txt: 'elipse (e = 0: circunferencia)' },
      { rot: 'e = 1', txt: 'parábola' },
      { rot: 'e > 1', txt: 'hipérbola (la otra rama sale con r < 0)' },
    ],
    pasos: [
      {
        txt: 'Para cualquier punto P de la curva, la distancia al foco es e veces la distancia a la directriz: PF = e·PD. Esa es la definición común de las tres cónicas (Pappus, s. IV).',
      },
      {
        txt: 'De la definición a la ecuación polar.',
        tex: 'PF = r,\\quad PD = p + r\\cos\\theta \\;\\Rightarrow\\; r = e\\,(p + r\\cos\\theta) \\;\\Rightarrow\\; r = \\dfrac{e\\,p}{1 - e\\cos\\theta}',
      },
    ],
  });
}
