/*
 * Turns the text fields of a set, logic or relation exercise into an answer made of LaTeX, plain
 * text, worked steps and, for several operations, an SVG figure. Each runner reads its fields,
 * leaves the mathematics to the helpers under ../../conjuntos and lays out what they return. The
 * table exported at the end maps operation names to runners, and those that take lists of elements
 * are wrapped so that their fields pass through dudaDeElementos first. Input that cannot be used
 * ends in a thrown Error whose Spanish message tells the user what to write. Nothing is remembered
 * between calls.
 */
import * as C from '../../conjuntos/conjuntos';
import { clasificaFuncion, esFuncion } from '../../conjuntos/funciones';
import {
  clases,
  dominio,
  inversa,
  leePares,
  type Par,
  propiedades,
  type Relacion,
  rango,
} from '../../conjuntos/relaciones';
import { argumentoValido, equivalentes, tablaVerdad } from '../../conjuntos/tablas';
import { sagital, venn, type Zona } from '../figuras/conjuntos';
import { enCuadro, palabras, tabla } from './escribe';
import { dudaDeElementos, renglonesDe } from './lee';
import { type Ejecuta, paso } from './respuesta';

/**
 * An empty list is drawn as the empty-set sign, so a result with no elements still leaves
 * something after the equals sign.
 */
const conjuntoTex = (A: readonly string[]): string => (A.length ? palabras(C.escribe(A)) : '\\varnothing');
const pares = (R: Relacion): string => R.map(([a, b]) => `(${a}, ${b})`).join('  ');

/**
 * The order of the tests matters: equal sets also contain each other, so equality goes first, and
 * inclusion goes before overlap. The last answer is left for sets that share something while
 * neither contains the other, such as {1, 2} and {2, 3}.
 */
function relacionEntre(A: readonly string[], B: readonly string[]): string {
  if (C.iguales(A, B)) return 'A = B';
  if (C.subconjunto(A, B)) return 'A ⊂ B';
  if (C.subconjunto(B, A)) return 'B ⊂ A';
  return C.disjuntos(A, B) ? 'A y B son disjuntos' : 'A y B se cortan';
}

const diagrama: Ejecuta = (d) => {
  const [A, B, U] = [C.lee(d.a), C.lee(d.b), C.lee(d.u)];
  const filas: [string, string[]][] = [
    ['A \\cup B', C.union(A, B)],
    ['A \\cap B', C.interseccion(A, B)],
    ['A - B', C.diferencia(A, B)],
    ['B - A', C.diferencia(B, A)],
    ['A \\triangle B', C.simetrica(A, B)],
  ];
  let fuera = '';
  // Complements need a universal set, so with U left empty neither the rows nor the warnings about
  // them appear.
  if (U.length) {
    for (const [nombre, X] of [
      ['A', A],
      ['B', B],
    ] as const) {
      // A complement gets its row only when the whole set lies inside U. With A = {1, 9} and U =
      // {1, 2, 3}, ajenos is [9]: the row A' is left out and the note names 9 as the reason, while
      // the rest of the table is still shown.
      const ajenos = C.diferencia(X, U);
      if (ajenos.length === 0) filas.push([`${nombre}'`, C.complemento(X, U)]);
      else fuera += `${nombre}′ no se calcula: ${ajenos.join(', ')} no está en el universal. `;
    }
  }
  // The size of the union is the two sizes added, less the shared elements that were counted
  // twice: {1, 2, 3} and {3, 4, 5} give 3 + 3 − 1 = 5.
  const { formula, cardUnion } = C.inclusionExclusion(A, B);
  return {
    latex: `A \\cup B = ${conjuntoTex(C.union(A, B))}`,
    texto: C.escribe(C.union(A, B)),
    svg: venn(A, B, U, ['soloA', 'soloB', 'ambos']),
    pasos: [
      paso(
        'Resultados',
        tabla(
          ['\\text{operación}', '\\text{resultado}', '\\text{cardinal}'],
          filas.map(([nombre, X]) => [nombre, conjuntoTex(X), `${X.length}`]),
          'l|l|c',
        ),
      ),
      paso('Relación entre ellos', palabras(relacionEntre(A, B))),
      paso('Inclusión-exclusión', palabras(`${formula} = ${cardUnion}`)),
    ],
    nota: fuera.trim(),
  };
};

/**
 * The sign, the shaded zones and the calculation of one operation. Nothing checks them against
 * each other, so a new entry must describe the same set in all three.
 */
interface Operacion {
  signo: string;
  zonas: Zona[];
  de(A: string[], B: string[], U: string[]): string[];
}

/**
 * Keys hold lower-case letters only, because operacion reduces what the user typed to that form
 * before looking it up. That is why complementoa has no capital; its zones are B without A plus
 * the outside, which together are everything not in A.
 */
const OPERACIONES: Readonly<Record<string, Operacion>> = {
  union: { signo: 'A \\cup B', zonas: ['soloA', 'soloB', 'ambos'], de: C.union },
  interseccion: { signo: 'A \\cap B', zonas: ['ambos'], de: C.interseccion },
  diferencia: { signo: 'A - B', zonas: ['soloA'], de: C.diferencia },
  simetrica: { signo: 'A \\triangle B', zonas: ['soloA', 'soloB'], de: C.simetrica },
  complementoa: { signo: "A'", zonas: ['soloB', 'fuera'], de: (A, _B, U) => C.complemento(A, U) },
};

const operacion: Ejecuta = (d) => {
  // An empty field means intersection. Capitals, spaces and signs are dropped, so «Complemento A»
  // becomes complementoa.
  const clave = (d.oper || 'interseccion').toLowerCase().replace(/[^a-z]/g, '');
  // Looking only at own keys keeps a word such as «constructor», which plain objects inherit, from
  // being taken for an operation.
  const o = Object.hasOwn(OPERACIONES, clave) ? OPERACIONES[clave]! : null;
  if (!o) {
    throw new Error(
      `No conozco la operación «${d.oper}». Escribe: union, interseccion, diferencia, simetrica o complementoA.`,
    );
  }
  const [A, B, U] = [C.lee(d.a), C.lee(d.b), C.lee(d.u)];
  const X = o.de(A, B, U);
  return {
    latex: `${o.signo} = ${conjuntoTex(X)}`,
    texto: C.escribe(X),
    pasos: [paso('Cardinal', `|${o.signo}| = ${X.length}`)],
    svg: venn(A, B, U, o.zonas),
  };
};

/**
 * Each element is either in or out of a subset, so 3 elements give 2^3 = 8. The second argument of
 * enCuadro shrinks as subsets get longer: 6 − 1 = 5 for two elements, 6 − 2 = 4 for four, and
 * never below 1.
 */
const partes: Ejecuta = (d) => {
  const A = C.lee(d.a);
  const P = C.potencia(A);
  return {
    latex: `|\\mathcal{P}(A)| = 2^{${A.length}} = ${P.length}`,
    texto: String(P.length),
    numero: P.length,
    pasos: [
      paso(`Los ${P.length} subconjuntos`, enCuadro(P.map(C.escribe), Math.max(1, 6 - Math.floor(A.length / 2)))),
    ],
  };
};

const PARES_MAX = 400;

const cartesiano: Ejecuta = (d) => {
  const [A, B] = [C.lee(d.a), C.lee(d.b)];
  const cuantos = A.length * B.length;
  // The count comes from the two lengths, so an oversized product is refused before any pair is
  // built. 20 by 20 gives 400 and passes; 21 by 20 gives 420 and stops here.
  if (cuantos > PARES_MAX) throw new Error(`El producto tendría ${cuantos} pares: demasiados para enseñarlos.`);
  // The pairs feed both the arrow diagram and the list. The diagram is drawn for 1 to 40 pairs;
  // beyond that, or with an empty product, svg is null and the steps carry the answer alone.
  const R: Par[] = C.cartesiano(A, B);
  return {
    latex: `|A \\times B| = ${A.length} \\cdot ${B.length} = ${cuantos}`,
    texto: String(cuantos),
    numero: cuantos,
    svg: cuantos && cuantos <= 40 ? sagital(A, B, R, ['A', 'B']) : null,
    pasos: [
      paso(
        'Los pares',
        cuantos
          ? enCuadro(
              R.map(([a, b]) => `(${a}, ${b})`),
              Math.min(8, B.length),
            )
          : '\\varnothing',
      ),
      paso(
        'Tabla de doble entrada',
        tabla(
          ['', ...B.map(palabras)],
          A.map((a) => [`\\mathbf{${palabras(a)}}`, ...B.map((b) => palabras(`(${a}, ${b})`))]),
        ),
      ),
    ],
  };
};

const V = '\\mathbf{V}';
const verdad = (v: boolean): string => (v ? V : '\\text{F}');

/** A proposition's text with its signs as formulas draw them. */
const proposicionTex = (t: string): string =>
  t
    .replaceAll('∧', '\\land ')
    .replaceAll('∨', '\\lor ')
    .replaceAll('¬', '\\lnot ')
    .replaceAll('→', '\\to ')
    .replaceAll('↔', '\\leftrightarrow ')
    .replaceAll('⊻', '\\veebar ');

const tablaDeVerdad: Ejecuta = (d) => {
  // Only the word «no», in any case, turns the intermediate columns off; a missing field leaves
  // them on.
  const t = tablaVerdad(d.expresion ?? '', { pasos: d.pasos?.toLowerCase() !== 'no' });
  // The column of the whole expression is taken out here because the table adds it at the end from
  // f.r, and it would otherwise appear twice. The remaining columns are read by row number, so
  // their values must follow the same order as t.filas.
  const intermedias = (t.columnas ?? []).filter((c) => c.texto !== t.texto);
  return {
    latex: `${proposicionTex(t.texto)} \\;\\Rightarrow\\; ${palabras(t.clase)}`,
    texto: t.clase,
    pasos: [
      paso(
        'Tabla de verdad',
        tabla(
          [...t.vars, ...intermedias.map((c) => c.texto), t.texto].map(proposicionTex),
          t.filas.map((f, i) => [...f.valores, ...intermedias.map((c) => c.valores[i]!), f.r].map(verdad)),
        ),
      ),
      paso('Resultado', palabras(`Es una ${t.clase}: verdadera en ${t.ciertas} de ${t.total} casos.`)),
    ],
  };
};

/**
 * Writes a case as «p = V, q = F». A variable absent from the case reads as F.
 */
const asignacion = (vars: readonly string[], caso: Readonly<Record<string, boolean>>): string =>
  vars.map((v) => `${v} = ${caso[v] ? 'V' : 'F'}`).join(', ');

const equivalencia: Ejecuta = (d) => {
  const [e1, e2] = [d.e1?.trim() ?? '', d.e2?.trim() ?? ''];
  // The counterexample is used only when iguales is false, which is what the non-null assertion
  // below relies on. Two variables mean 2^2 = 4 cases compared.
  const { iguales, vars, contraejemplo } = equivalentes(e1, e2);
  return {
    latex: `${palabras(e1)} ${iguales ? '\\equiv' : '\\not\\equiv'} ${palabras(e2)}`,
    texto: iguales ? 'equivalentes' : 'no equivalentes',
    pasos: [
      iguales
        ? paso('Conclusión', palabras(`Sí: dicen exactamente lo mismo en los ${2 ** vars.length} casos.`))
        : paso('Contraejemplo', palabras(`Con ${asignacion(vars, contraejemplo!)} una es verdadera y la otra no.`)),
    ],
  };
};

const argumento: Ejecuta = (d) => {
  const premisas = renglonesDe(d.premisas);
  if (premisas.length === 0) throw new Error('Escribe al menos una premisa.');
  // An argument fails as soon as one case makes all premises true and the conclusion false. From p
  // → q and q one cannot conclude p: with p = F and q = V both premises hold and p does not.
  const { valido, vars, contraejemplo } = argumentoValido(premisas, d.conclusion ?? '');
  return {
    latex: valido
      ? '\\text{El argumento es } \\textbf{válido}'
      : '\\text{El argumento } \\textbf{NO} \\text{ es válido}',
    texto: valido ? 'válido' : 'no válido',
    pasos: [
      valido
        ? paso('Por qué', palabras('No hay ningún caso con todas las premisas verdaderas y la conclusión falsa.'))
        : paso(
            'Contraejemplo',
            palabras(
              `Con ${asignacion(vars, contraejemplo!)} todas las premisas son verdaderas y la conclusión es falsa.`,
            ),
          ),
    ],
  };
};

/**
 * Reads the pairs or refuses them all: a single malformed piece stops the work, since a relation
 * missing one pair could have quite different properties. Bad pieces are reported before
 * emptiness, so the user sees the text that failed.
 */
function leeRelacion(escrita: string | undefined, ejemplo: string): Par[] {
  const { pares: R, malos } = leePares(escrita);
  if (malos.length > 0) throw new Error(`«${malos[0]}» no es un par. Escríbelos así: ${ejemplo}.`);
  if (R.length === 0) throw new Error(`No reconocí ningún par. Escríbelos así: ${ejemplo}.`);
  return R;
}

const relacion: Ejecuta = (d) => {
  const R = leeRelacion(d.pares, '(1,2); (2,3)');
  const A = C.lee(d.a);
  const p = propiedades(R, A);
  // Equivalence is tested first because a relation can be both things. Equality on {1, 2}, with
  // pairs (1,1) and (2,2), is symmetric and antisymmetric at once, and is labelled as an
  // equivalence.
  const clase = p.equivalencia ? 'relación de EQUIVALENCIA' : p.ordenParcial ? 'relación de ORDEN PARCIAL' : 'relación';
  // The reason is built by the caller even when the property holds, and dropped here in that case.
  // Hence the fallbacks to an empty string below, where a list of failures may have no first item.
  const fila = (nombre: string, cumple: boolean, porque: string): string[] => [
    palabras(nombre),
    cumple ? '\\checkmark' : '\\times',
    cumple ? '' : palabras(porque),
  ];
  const f = esFuncion(R, A);
  return {
    latex: palabras(clase),
    texto: clase,
    svg: sagital(A, A, R, ['A', 'A']),
    pasos: [
      paso('Dominio', conjuntoTex(dominio(R))),
      paso('Rango', conjuntoTex(rango(R))),
      paso('Relación inversa', palabras(pares(inversa(R)))),
      paso(
        'Propiedades',
        tabla(
          ['\\text{propiedad}', '', '\\text{por qué}'],
          [
            fila('reflexiva', p.reflexiva, `faltan (a,a) para: ${p.faltaRefl.join(', ')}`),
            fila('simétrica', p.simetrica, `falta el recíproco de ${p.faltaSim.join(' ')}`),
            fila('transitiva', p.transitiva, p.faltaTrans[0] ?? ''),
            fila('antisimétrica', p.antisimetrica, p.rompeAnti[0] ?? ''),
          ],
          'l|c|l',
        ),
      ),
      ...(p.equivalencia ? [paso('Clases de equivalencia', palabras(clases(R, A).map(C.escribe).join('   ')))] : []),
      paso('¿Es función?', palabras(f.esFuncion ? 'Sí' : `No: ${f.motivo}`)),
    ],
  };
};

const SI_INY = 'Sí: a cada imagen le llega una sola flecha.';
const SI_SOB = 'Sí: no queda ningún elemento de B sin flecha.';

const funcion: Ejecuta = (d) => {
  const R = leeRelacion(d.pares, '(1,a); (2,b)');
  const [A, B] = [C.lee(d.a), C.lee(d.b)];
  if (A.length === 0) throw new Error('Escribe el conjunto A, del que salen las flechas.');
  const f = clasificaFuncion(R, A, B);
  // Goes from the strongest label down, so a bijective function is not announced as merely
  // injective. Failing to be a function comes before everything else.
  const clase = !f.esFuncion
    ? 'no es función'
    : f.biyectiva
      ? 'función BIYECTIVA'
      : f.inyectiva
        ? 'función inyectiva'
        : f.sobreyectiva
          ? 'función sobreyectiva'
          : 'función';
  // The image counts only pairs that start in A. Surjectivity is discussed only if B was given,
  // since without a target set there is nothing to cover, and the inverse is listed only for a
  // bijection.
  const pasos = f.esFuncion
    ? [
        paso('Dominio', conjuntoTex(A)),
        paso('Imagen (rango)', conjuntoTex(rango(R.filter(([a]) => A.includes(a))))),
        paso('Inyectiva', palabras(f.inyectiva ? SI_INY : `No: ${f.motivoIny}`)),
        ...(B.length ? [paso('Sobreyectiva', palabras(f.sobreyectiva ? SI_SOB : `No: ${f.motivoSob}`))] : []),
        ...(f.biyectiva ? [paso('Inversa', palabras(pares(inversa(R))))] : []),
      ]
    : [paso('No es función', palabras(f.motivo ?? ''))];
  // Without B, the range stands in as the right-hand column so that the arrows have somewhere to
  // end.
  return { latex: palabras(clase), texto: clase, pasos, svg: sagital(A, B.length ? B : rango(R), R, ['A', 'B']) };
};

/**
 * Wraps a runner so that the raw text of a, b and u is examined before the runner reads it. The
 * fields and context are then passed on unchanged.
 */
const deElementos =
  (hace: Ejecuta): Ejecuta =>
  (d, ctx) => {
    for (const escrito of [d.a, d.b, d.u]) dudaDeElementos(escrito, ctx);
    return hace(d, ctx);
  };

export const conjuntos: Readonly<Record<string, Ejecuta>> = {
  conjuntos_venn: deElementos(diagrama),
  conjuntos_operacion: deElementos(operacion),
  conjunto_partes: deElementos(partes),
  producto_cartesiano: deElementos(cartesiano),
  logica_tabla: tablaDeVerdad,
  logica_equivalencia: equivalencia,
  logica_argumento: argumento,
  relacion_propiedades: relacion,
  relacion_funcion: funcion,
};
