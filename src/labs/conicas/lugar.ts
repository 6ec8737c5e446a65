/*
 * Draws conics as loci: the ellipse by its sum of distances, the hyperbola by its difference, and
 * the reflection of rays inside an ellipse. `lugar` sends the parabola's cases away, reads a and
 * c, and gathers foci, window and still objects in an `Escena`. One of two functions then adds
 * what moves. The foci lie on the x axis, symmetric about the origin, and the formulas for the
 * points rely on that.
 */
import type { P2 } from '../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano, type ResultadoLab, type Ventana } from '../../regions/lab';
import { linea, parametrica, puntos, texto } from '../comun';
import type { ConicasLab } from '.';
import { empaqueta } from './anima';
import { lugarParabola } from './parabola';
import { rayo } from './rayo';
import { ANDAMIO, type Tinta } from './tinta';
import { marco } from './vista';

const { cif, cifTex } = LabRegion;
const dist = (p: P2, q: P2): number => Math.hypot(p[0] - q[0], p[1] - q[1]);

const JARDINERO =
  'El jardinero clava dos estacas (los focos), ata una cuerda de largo 2a y la tensa con un palo: al dar la vuelta dibuja una elipse. En cada punto, PF₁ + PF₂ es el largo de la cuerda.';
const DIFERENCIA =
  'La hipérbola es el lugar de los puntos cuya DIFERENCIA de distancias a dos focos es constante (2a). La rama derecha está más cerca de F₂, la izquierda de F₁.';
const SUSURROS =
  'La tangente en P forma ángulos iguales con PF₁ y con PF₂ (la normal es la bisectriz del ángulo F₁PF₂). Por eso un sonido en un foco se oye en el otro: las «galerías de los susurros» (catedral de San Pablo, Londres) y la litotricia, que rompe cálculos del riñón con ondas desde un foco.';

/** Semi-axes and distance to the foci, once they fit together. */
interface Medidas {
  a: number;
  b: number;
  c: number;
}

function lee(lab: ConicasLab, hiperbola: boolean): Medidas {
  const [a, c] = [lab.numero('la'), lab.numero('lc')];
  // The negation also refuses NaN. With c = 0 both foci meet, which the ellipse allows: it is then
  // a circle.
  if (!(a > 0 && c >= 0)) throw new Error('a tiene que ser positivo y c no puede ser negativo.');
  // Equality is refused here and below, because c = a would make b zero and flatten the curve.
  if (hiperbola && c <= a) {
    throw new Error('En la hipérbola los focos están FUERA de los vértices: c tiene que ser mayor que a.');
  }
  if (!hiperbola && c >= a) {
    throw new Error(
      `En la elipse los focos están DENTRO: c tiene que ser menor que a (c = ${cif(c, 4)}, a = ${cif(a, 4)}).`,
    );
  }
  // One formula serves both curves thanks to the absolute value: a = 5, c = 3 and a = 3, c = 5
  // both give √16 = 4. The product of factors loses less precision than a² − c² when a and c are
  // close.
  return { a, c, b: Math.sqrt(Math.abs((a - c) * (a + c))) };
}

/** What both constructions with two foci begin with. */
interface Escena extends Medidas {
  F1: P2;
  F2: P2;
  vista: Ventana;
  estaticos: ObjetoPlano[];
}

/** How far along its branches the point of the hyperbola runs: as far as it is seen. */
const alcance = ({ a, b, vista }: Escena): number =>
  Math.min(2.2, Math.acosh((0.97 * vista.x1) / a), Math.asinh((0.97 * vista.y1) / b));

function reflexionElipse(T: Tinta, { a, b, F1, F2, vista, estaticos }: Escena): ResultadoLab {
  const en = (u: number): P2 => [a * Math.cos(u), b * Math.sin(u)];
  // The half step keeps the points off the ends of the major axis, where a ray would run along the
  // line of the foci. The first lies at about 12.9° of the parameter, the next ones 25.7° apart.
  const toques = Array.from({ length: 14 }, (_, i) => en((2 * Math.PI * (i + 0.5)) / 14));
  return empaqueta({
    vista,
    t0: 0.7,
    claveExtra: 'refe',
    estaticos: [
      ...estaticos,
      linea('elipse', parametrica(en, 0, 2 * Math.PI, 200), T.curva, {
        grosor: 2.6,
        estilo: 'solid',
        nombre: 'elipse',
        leyenda: false,
      }),
    ],
    // All rays get the same t. As F₁P + PF₂ is 2a for every P, equal fractions are equal lengths,
    // and the rays arrive together.
    moviles: (t) =>
      toques.map((P, i) => linea(`r${i}`, rayo([F1, P, F2], t), T.rueda, { grosor: 1.6, estilo: 'solid', ...ANDAMIO })),
    lectura: (t) => `recorrido: ${cif(100 * t, 3)} % de 2a = ${cif(2 * a, 4)}`,
    resultados: [
      { rot: 'la propiedad', txt: 'todo rayo que sale de un foco rebota hacia el OTRO foco' },
      { rot: 'y además', txt: 'todos llegan a la vez: F₁P + PF₂ = 2a para cualquier P' },
    ],
    pasos: [{ txt: SUSURROS }],
  });
}

function porDistancias(T: Tinta, escena: Escena, hiperbola: boolean): ResultadoLab {
  const { a, b, c, F1, F2, vista, estaticos } = escena;
  const nombre = hiperbola ? 'hipérbola' : 'elipse';
  const curva = { grosor: 2.6, estilo: 'solid', nombre, leyenda: false } as const;
  // The reach matters to the hyperbola alone; the ellipse goes once round and does not use it.
  const U = hiperbola ? alcance(escena) : 0;
  const en = (t: number): P2 => {
    if (!hiperbola) return [a * Math.cos(2 * Math.PI * t), b * Math.sin(2 * Math.PI * t)];
    // The first half of the time runs along the right branch and the second along the left. At t =
    // 0.25, s = 0.5 and u = 0, which is the vertex (a, 0); t = 0.75 gives (−a, 0).
    const [s, lado] = t < 0.5 ? [2 * t, 1] : [2 * t - 1, -1];
    const u = U * (2 * s - 1);
    return [lado * a * Math.cosh(u), lado * b * Math.sinh(u)];
  };
  const signo = hiperbola ? '-' : '+';
  const [condicion, cuenta] = hiperbola
    ? ['|PF_1 - PF_2|', 'b = \\sqrt{c^2 - a^2}']
    : ['PF_1 + PF_2', 'b = \\sqrt{a^2 - c^2}'];
  return empaqueta({
    vista,
    t0: 0.18,
    claveExtra: nombre,
    estaticos,
    moviles: (t) => {
      const P = en(t);
      const segunda = hiperbola && t >= 0.5;
      // The trail starts anew on the left branch, or a line would join the two. The finished right
      // branch is then drawn whole, up to 0.4999 because `en(0.5)` belongs to the left one.
      const desde = segunda ? 0.5 : 0;
      const radio = { grosor: 2, estilo: 'solid', ...ANDAMIO };
      return [
        segunda ? linea('rama1', parametrica(en, 0, 0.4999, 120), T.curva, { ...curva, ...ANDAMIO }) : null,
        t > desde ? linea('estela', parametrica(en, desde, t, 240), T.curva, curva) : null,
        linea('PF1', [F1, P], T.dir, radio),
        linea('PF2', [F2, P], T.rueda, radio),
        puntos('P', [P], T.tinta, ANDAMIO),
        texto('tP', P, 'P', T.tinta, ANDAMIO),
      ];
    },
    lectura: (t) => {
      // Both distances are measured from the moving point, so the constant result is seen and not
      // assumed. With a = 5 and c = 3, t = 0 gives 8 + 2 = 10.
      const [d1, d2] = [dist(en(t), F1), dist(en(t), F2)];
      return hiperbola
        ? `|PF₁ − PF₂| = |${cif(d1, 4)} − ${cif(d2, 4)}| = ${cif(Math.abs(d1 - d2), 5)} = 2a`
        : `PF₁ + PF₂ = ${cif(d1, 4)} + ${cif(d2, 4)} = ${cif(d1 + d2, 5)} = 2a`;
    },
    resultados: [
      { rot: 'la condición', tex: `${condicion} = 2a = ${cifTex(2 * a, 5)}` },
      { rot: 'b', tex: `${cuenta} = ${cifTex(b, 5)}` },
      { rot: 'e = c/a', tex: cifTex(c / a, 5) },
      {
        rot: 'ecuación',
        tex: `\\dfrac{x^2}{${cifTex(a * a, 5)}} ${signo} \\dfrac{y^2}{${cifTex(b * b, 5)}} = 1`,
        clase: 'ancho',
      },
    ],
    pasos: [{ txt: hiperbola ? DIFERENCIA : JARDINERO }],
  });
}

export function lugar(lab: ConicasLab, T: Tinta): ResultadoLab {
  const que = lab.val('lque');
  // Handled before `lee`, so the conditions on a and c do not touch the parabola.
  if (que === 'fd' || que === 'refp') return lugarParabola(lab, T, que);
  const hiperbola = que === 'dif';
  const medidas = lee(lab, hiperbola);
  const { a, b, c } = medidas;
  // The ellipse's window keeps a least height: with a = 5 and b = 1 it takes 0.6 · 5 = 3 and
  // reaches 4.05. For the hyperbola, c > a puts the vertices well inside 2.6c, which keeps the
  // argument of `acosh` in `alcance` above 1.
  const [ancho, alto] = hiperbola ? [2.6 * c, 2 * c] : [1.35 * a, 1.35 * Math.max(b, 0.6 * a)];
  const [F1, F2]: [P2, P2] = [
    [-c, 0],
    [c, 0],
  ];
  const vista = { x0: -ancho, x1: ancho, y0: -alto, y1: alto };
  const escena: Escena = {
    ...medidas,
    F1,
    F2,
    vista,
    estaticos: [
      marco(vista),
      puntos('F', [F1, F2], T.foco, { nombre: 'focos' }),
      texto('tF1', F1, 'F₁', T.foco, { leyenda: false, align: 'right', dx: -7, dy: 10 }),
      texto('tF2', F2, 'F₂', T.foco, { leyenda: false, align: 'left', dx: 7, dy: 10 }),
    ],
  };
  // Any choice other than those named, an empty one included, ends in the ellipse by distances.
  return que === 'refe' ? reflexionElipse(T, escena) : porDistancias(T, escena, hiperbola);
}
