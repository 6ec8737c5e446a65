/*
 * Solves three problems of heights and distances with right triangles and the law of sines. Each
 * solver first checks its data and throws a sentence for the reader, then computes the lengths at
 * full precision, and last writes the steps with those same values. The result carries the input
 * along with the answers, so that whoever receives it has the whole figure. Angles are in degrees
 * throughout.
 */
import { LabRegion, type PasoLab } from '../../../regions/lab';
import { cos, frac, grados, sen, tan } from './tipos';

const { cif, cifTex } = LabRegion;

const m = (x: number): string => `${cifTex(x)}\\ \\text{m}`;

/** Throws the first sentence whose condition does not hold. */
function exige(...casos: readonly (readonly [vale: boolean, porque: string])[]): void {
  // The first failure wins, so the order of the cases decides which sentence is read. All
  // conditions and messages have been evaluated by then. A NaN fails the comparisons used below
  // and is rejected too.
  const falla = casos.find(([vale]) => !vale);
  if (falla) throw new Error(falla[1]);
}

/**
 * `dh` is the height above the eyes and `h` the one above the ground; `vis` is the line of sight,
 * `D` the horizontal distance and `e` the elevation.
 */
export interface Altura {
  h: number;
  dh: number;
  vis: number;
  D: number;
  e: number;
  ojo: number;
  pasos: PasoLab[];
}

function altura({ dist: d, elev: e, ojo = 0 }: { dist: number; elev: number; ojo?: number | undefined }): Altura {
  // Both ends of the angle are excluded: at 0° there is no height to find, and at 90° the tangent
  // has no finite value.
  exige(
    [d > 0, 'La distancia al pie del edificio debe ser positiva.'],
    [e > 0 && e < 90, 'El ángulo de elevación debe estar entre 0° y 90° (con 90° estarías justo debajo).'],
    [ojo >= 0, 'La altura de los ojos no puede ser negativa.'],
  );
  // With d = 10, e = 45° and eyes at 1.6, dh is 10, h is 11.6 and the line of sight about 14.14.
  const dh = d * tan(e);
  const [h, vis] = [dh + ojo, d / cos(e)];
  return {
    ...{ h, dh, vis, D: d, e, ojo },
    pasos: [
      {
        tex: `\\tan ${grados(e)} = ${frac('\\text{opuesto}', '\\text{adyacente}')} = ${frac('h - h_o', 'd')} = ${frac(`h - ${cifTex(ojo)}`, cifTex(d))}`,
        nota: 'El ángulo se mide desde la horizontal que pasa por los ojos de quien mira.',
      },
      {
        tex: `h - h_o = d \\cdot \\tan ${grados(e)} = ${cifTex(d)} \\cdot ${cifTex(tan(e), 5)} = ${m(dh)}`,
        nota: 'TOA: opuesto = adyacente por la tangente.',
      },
      {
        tex: `h = ${cifTex(dh)} + ${cifTex(ojo)} = ${m(h)}`,
        nota:
          ojo === 0
            ? 'Sin altura de ojos, la altura es directamente el cateto opuesto.'
            : 'Se suma la altura de los ojos: el triángulo empieza en ellos, no en el suelo.',
      },
      {
        tex: `\\text{línea visual} = ${frac('d', `\\cos ${grados(e)}`)} = ${frac(cifTex(d), cifTex(cos(e), 5))} = ${m(vis)} = \\sqrt{d^2 + (h - h_o)^2}`,
        nota: 'La hipotenusa: la distancia en línea recta de los ojos a la cima.',
      },
    ],
  };
}

/**
 * `h` is the distance from P to the line AB, and `x` is where its foot falls along that line,
 * measured from A towards B.
 */
export interface Inaccesible {
  AP: number;
  BP: number;
  h: number;
  x: number;
  P: number;
  base: number;
  a1: number;
  a2: number;
  pasos: PasoLab[];
}

function inaccesible({ base, a1, a2 }: { base: number; a1: number; a2: number }): Inaccesible {
  // The last case keeps the angle at P above 0°, which the law of sines needs because it divides
  // by its sine.
  exige(
    [base > 0, 'La distancia entre los dos observadores (la base) debe ser positiva.'],
    [[a1, a2].every((a) => a > 0 && a < 180), 'Los dos ángulos deben estar entre 0° y 180°.'],
    [
      a1 + a2 < 180,
      `Los ángulos en A y B suman ${cif(a1 + a2, 4)}° ≥ 180°: las dos visuales no se cortan (serían paralelas o divergentes). Con ángulos reales suman menos de 180°.`,
    ],
  );
  const P = 180 - a1 - a2;
  // Each distance goes with the sine of the angle at the other observer. With base 100 and both
  // angles 60°, P is 60° and both distances are 100.
  const [AP, BP] = [(base * sen(a2)) / sen(P), (base * sen(a1)) / sen(P)];
  // In that example h is about 86.6 and x is 50. When a1 is over 90°, x is negative: the foot lies
  // behind A.
  const [h, x] = [AP * sen(a1), AP * cos(a1)];
  // Only writes the step: V must name the angle opposite `lado`, `a` its degrees, and `valor` the
  // length already found.
  const porSeno = (lado: string, V: string, a: number, valor: number): string =>
    `${lado} = ${frac(`AB\\,\\sen ${V}`, '\\sen P')} = ${frac(`${cifTex(base)} \\cdot \\sen ${grados(a)}`, `\\sen ${grados(P)}`)} = ${m(valor)}`;
  return {
    ...{ AP, BP, h, x, P, base, a1, a2 },
    pasos: [
      {
        tex: `P = 180^{\\circ} - A - B = 180^{\\circ} - ${grados(a1)} - ${grados(a2)} = ${grados(P)}`,
        nota: 'Los tres ángulos suman 180°.',
      },
      {
        tex: porSeno('AP', 'B', a2, AP),
        nota: 'Ley del seno: AP está enfrente de B, y la base AB enfrente de P.',
      },
      { tex: porSeno('BP', 'A', a1, BP), nota: 'La otra distancia, con el mismo cociente.' },
      {
        tex: `h = AP\\,\\sen A = ${cifTex(AP)} \\cdot \\sen ${grados(a1)} = ${m(h)}`,
        nota: 'La distancia perpendicular de P a la recta AB: por ejemplo, el ancho de un río.',
      },
    ],
  };
}

/**
 * `D` is the horizontal distance to the boat and `rec` the straight one from the top of the
 * lighthouse.
 */
export interface Depresion {
  D: number;
  rec: number;
  hf: number;
  dep: number;
  pasos: PasoLab[];
}

function depresion({ hf, dep }: { hf: number; dep: number }): Depresion {
  exige(
    [hf > 0, 'La altura del faro debe ser positiva.'],
    [dep > 0 && dep < 90, 'El ángulo de depresión debe estar entre 0° y 90°.'],
  );
  // The depression equals the elevation seen from the boat, so the height is the opposite leg.
  // With hf = 30 and 30°, D is about 51.96 and rec is 60. An angle of 0° would divide by zero,
  // hence the check above.
  const [D, rec] = [hf / tan(dep), hf / sen(dep)];
  return {
    ...{ D, rec, hf, dep },
    pasos: [
      {
        tex: `\\text{elevación desde el barco} = \\text{depresión desde el faro} = ${grados(dep)}`,
        nota: 'Son ángulos alternos internos entre las dos horizontales, que son paralelas.',
      },
      {
        tex: `\\tan ${grados(dep)} = ${frac('h', 'd')}\\ \\Rightarrow\\ d = ${frac('h', `\\tan ${grados(dep)}`)} = ${frac(cifTex(hf), cifTex(tan(dep), 5))} = ${m(D)}`,
        nota: 'TOA: el faro es el cateto opuesto; la distancia, el adyacente.',
      },
      {
        tex: `\\text{distancia en línea recta} = ${frac('h', `\\sen ${grados(dep)}`)} = ${frac(cifTex(hf), cifTex(sen(dep), 5))} = ${m(rec)}`,
        nota: 'La hipotenusa, desde lo alto del faro hasta el barco.',
      },
    ],
  };
}

/** The three problems of heights and distances: metres and degrees. */
export const aplicacion = { altura, inaccesible, depresion };
