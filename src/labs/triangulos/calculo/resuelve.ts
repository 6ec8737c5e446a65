/*
 * Turns three known sides or angles into the full triangle, or into the two triangles of the
 * ambiguous case, with the worked steps in TeX. `resuelve` leaves the solving to
 * `Vectores.resuelveTriangulo`, then uses the case it reports, and which data are not null, to
 * pick the function that writes the steps. Those functions read finished values from the solved
 * triangle and fill formulas with them, so they must run after the solver. `vertices` gives a
 * solved triangle its place in the plane.
 */
import { TexFmt } from '../../../math/formulas/texfmt';
import { Vectores } from '../../../math/vectores/base';
import { LabRegion, type PasoLab } from '../../../regions/lab';
import { cosenoTex, restoTex } from './pasos';
import {
  cos,
  type Datos,
  frac,
  grados,
  type Lado,
  ladoDe,
  rincon,
  sen,
  type Triangulo,
  VERTICES,
  type Vertice,
  type Vertices,
} from './tipos';

export interface Resolucion {
  /** The one with the acute angle first. */
  soluciones: Triangulo[];
  /**
   * True when two triangles fit the data; `caso` then says so as well.
   */
  ambiguo: boolean;
  caso: string;
  pasos: PasoLab[];
}

const { cif, cifTex } = LabRegion;

/**
 * Indexed with the case that the solver reports, so a new case there needs an entry here and a
 * branch in `resuelve`.
 */
const CASOS = {
  LLL: 'LLL: tres lados',
  LAL: 'LAL: dos lados y el ángulo entre ellos',
  ALA: 'ALA: un lado y sus dos ángulos',
  AAL: 'AAL: dos ángulos y un lado opuesto',
  LLA: 'LLA: dos lados y un ángulo opuesto',
} as const;

/** A side from the law of sines, by one that is known with its angle. */
function senoTex(l: Lado, por: Lado, t: Triangulo): string {
  // An angle has the upper-case letter of the side it faces, so l = 'b' and por = 'a' give b =
  // a·sen B / sen A.
  const [V, K] = [l, por].map((x) => x.toUpperCase() as Vertice) as [Vertice, Vertice];
  return `${l} = ${frac(`${por}\\,\\sen ${V}`, `\\sen ${K}`)} = ${frac(`${cifTex(t[por])} \\cdot \\sen ${grados(t[V])}`, `\\sen ${grados(t[K])}`)} = ${cifTex(t[l])}`;
}

const tresLados = (t: Triangulo): PasoLab[] => [
  { tex: cosenoTex('A', t), nota: 'Ley del coseno: con los tres lados se despeja un ángulo.' },
  { tex: cosenoTex('B', t), nota: 'Igual para el segundo.' },
  { tex: restoTex('C', t), nota: 'El tercero, por la suma de los ángulos.' },
];

function anguloEntre(t: Triangulo, V: Vertice): PasoLab[] {
  const { lado, lados, otros } = rincon(V);
  // These are the sides opposite the other two vertices, which are the two that meet at V: for A,
  // b and c.
  const [m, n] = lados;
  const [p, q] = [cifTex(t[m]), cifTex(t[n])];
  // With A = 60°, b = 3 and c = 5 the first step reads a² = 9 + 25 − 15 = 19, so a ≈ 4.36. The
  // square is worked out again here, while the side after the arrow is the one already solved.
  return [
    {
      tex: `${lado}^2 = ${m}^2 + ${n}^2 - 2${m}${n}\\cos ${V} = ${TexFmt.base(p)}^2 + ${TexFmt.base(q)}^2 - 2 \\cdot ${p} \\cdot ${q} \\cdot \\cos ${grados(t[V])} = ${cifTex(t[m] ** 2 + t[n] ** 2 - 2 * t[m] * t[n] * cos(t[V]))}\\ \\Rightarrow\\ ${lado} = ${cifTex(t[lado])}`,
      nota: 'Ley del coseno: el lado que falta, con los otros dos y el ángulo que forman.',
    },
    {
      tex: cosenoTex(otros[0], t),
      nota: 'Otra vez la ley del coseno: el coseno distingue un ángulo agudo de uno obtuso; el seno no.',
    },
    { tex: restoTex(otros[1], t), nota: 'El tercero, por la suma de los ángulos.' },
  ];
}

/**
 * Serves both ALA and AAL. The missing angle comes first because the law of sines needs the angle
 * opposite `dado`, and in ALA that is the missing one.
 */
function unLado(t: Triangulo, dado: Lado, falta: Vertice): PasoLab[] {
  const [l, m] = rincon(dado.toUpperCase() as Vertice).lados;
  return [
    { tex: restoTex(falta, t), nota: 'El tercer ángulo, por la suma de los ángulos.' },
    { tex: senoTex(l, dado, t), nota: 'Ley del seno: cada lado es proporcional al seno de su ángulo opuesto.' },
    { tex: senoTex(m, dado, t), nota: 'El otro lado, con el mismo cociente.' },
  ];
}

/** Two sides and the angle K opposite one of them: S may be acute or obtuse. */
function anguloFuera(soluciones: readonly Triangulo[], K: Vertice, S: Vertice): PasoLab[] {
  const t = soluciones[0]!;
  const [k, s] = [ladoDe(K), ladoDe(S)];
  const T = VERTICES.find((V) => V !== K && V !== S)!;
  // A right angle is its own supplement, so there is no second option to show or to rule out.
  const recto = t[S] === 90;
  // Written from the first solution, but it holds for both, as their angles S share one sine.
  const seno: PasoLab = {
    tex: `\\sen ${S} = ${frac(`${s}\\,\\sen ${K}`, k)} = ${frac(`${cifTex(t[s])} \\cdot \\sen ${grados(t[K])}`, cifTex(t[k]))} = ${cifTex(sen(t[S]))}`,
    nota: 'Ley del seno. Un ángulo y su suplementario tienen el mismo seno: hay que probar los dos.',
  };
  // With A = 30°, a = 6 and b = 8, sen B = 8 · 0.5 / 6 ≈ 0.667. B is then 41.81° or 138.19°, which
  // leaves 108.19° or 11.81° for C, and each solution gets its own third side.
  const suyos = soluciones.map((x, i): PasoLab => {
    const agudo = x[S] <= 90;
    return {
      tex: `\\text{Solución ${i + 1}:}\\quad ${S} = ${grados(x[S])},\\quad ${T} = 180^{\\circ} - ${K} - ${S} = ${grados(x[T])},\\quad ${senoTex(ladoDe(T), k, x)}`,
      nota: recto
        ? `sen ${S} = 1 exactamente: el ángulo es recto y el triángulo es único.`
        : agudo
          ? 'Con el ángulo agudo.'
          : `Con el ángulo obtuso (180° − el agudo): los dos triángulos comparten el ángulo dado y el lado ${s}.`,
    };
  });
  // A single solution that is not right needs a reason for dropping the obtuse option. With S =
  // 30° and K = 40° that option is 150°, and 150 + 40 = 190 leaves nothing for the third angle.
  const sinSitio: PasoLab[] =
    soluciones.length > 1 || recto
      ? []
      : [
          {
            txt: `La opción obtusa ${S} = ${cif(180 - t[S], 4)}° no cabe: con ${K} = ${cif(t[K], 4)}° sumaría 180° o más. Solución única.`,
          },
        ];
  return [seno, ...suyos, ...sinSitio];
}

/** Solves a triangle from three of its data. Throws a sentence when they fix none. */
export function resuelve(datos: Datos): Resolucion {
  const r = Vectores.resuelveTriangulo(datos);
  // The solver's own sentence is preferred as the message. Past this point the code counts on at
  // least one solution.
  if (!r.ok || !r.caso) throw new Error(r.error ?? 'No hay ningún triángulo con esos datos.');
  const soluciones: Triangulo[] = r.soluciones;
  const t = soluciones[0]!;
  // Both lists hold vertices in the order A, B, C: `dados` those with a known angle, `lados` those
  // whose opposite side is known. Given a, b and A, they are [A] and [A, B].
  const dados = VERTICES.filter((V) => datos[V] !== null);
  const lados = VERTICES.filter((V) => datos[ladoDe(V)] !== null);
  const pasos = (): PasoLab[] => {
    if (r.caso === 'LLL') return tresLados(t);
    if (r.caso === 'LAL') return anguloEntre(t, dados[0]!);
    // K is the one known angle and S faces the known side that K does not: with a, b and A, K = A
    // and S = B.
    if (r.caso === 'LLA') return anguloFuera(soluciones, dados[0]!, lados.find((V) => V !== dados[0])!);
    // ALA and AAL both end here, with one known side and exactly one angle still to find.
    return unLado(t, ladoDe(lados[0]!), VERTICES.find((V) => !dados.includes(V))!);
  };
  const ambiguo = soluciones.length > 1;
  return { soluciones, ambiguo, caso: CASOS[r.caso] + (ambiguo ? ' (dos triángulos)' : ''), pasos: pasos() };
}

/** A on the origin, B on the x axis, C above it. */
export const vertices = ({ b, c, A }: Triangulo): Vertices => ({
  A: [0, 0],
  B: [c, 0],
  C: [b * cos(A), b * sen(A)],
});
