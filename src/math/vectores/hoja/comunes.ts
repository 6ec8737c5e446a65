/*
 * Builds the pieces that the writers of vector operations share: names for results, the rows of a
 * dot product, the rows for modulus and direction, and the inequalities between lengths. Names
 * become LaTeX, the LaTeX becomes blocks, and the blocks are grouped in rows. Names for angles are
 * defined through the context before any row uses them, and a writer can go on with the returned
 * theta, which is null where no direction is written.
 */
import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { unitLatex } from '../../../core/unidades/formato';
import type { TipoOperacion } from '../base/modelo';
import { bonito } from '../resultados/numeros';
import type { Datos, ResultadoBueno } from '../resultados/tipos';
import type { Contexto } from './contexto';
import { escalar, marca, type Nombre, nombreDe, plano, tex, vector } from './nombre';
import { azimutTex, cuadro, direccionTex, elemento, enGrados, formula, modulo, RUMBO, vale } from './piezas';

/** What a writer gets: a result, the names of its vectors, and the names that are still free. */
export interface Encargo<T extends TipoOperacion> {
  res: ResultadoBueno<T>;
  cx: Contexto;
  vs: Nombre[];
}

export type Escritor<T extends TipoOperacion> = (e: Encargo<T>) => FilasDeBloques;

/** Its name in explanations. */
export const dicho = (n: Nombre): string => bonito(plano(n));

/**
 * The name stored in the result comes first; the letter serves only when no name can be made from
 * it.
 */
export const resultado = (res: { nombre: string }, letra: string): Nombre =>
  nombreDe(res.nombre, 'vec') ?? vector(letra);

/** The name of what belongs to two vectors: θ with F1F2. */
export const deDos = (base: string, [a, b]: readonly Nombre[]): Nombre => escalar(base, marca(a!) + marca(b!));

/** «A·B» twice: as the sheet has it, and term by term. */
export function filaPunto([a, b]: readonly Nombre[], n: number, unidad: string): Bloque[] {
  // Components are counted from 1 in the sheet. With n = 3 this gives three products, joined by
  // plus signs below.
  const terminos = Array.from({ length: n }, (_, i) => `${elemento(a!, i + 1)}\\cdot ${elemento(b!, i + 1)}`);
  return [vale(`${tex(a!)}\\cdot ${tex(b!)}`, unidad), vale(terminos.join('+'), unidad)];
}

/** θ by the signs of the components, as a table of the four quadrants. */
function porCuadrante(alfa: string, [x, y]: readonly Nombre[], unidad: string): string {
  // The components are compared with a zero that carries their unit, not with a bare 0.
  const cero = `0${unitLatex(unidad)}`;
  const donde = (a: string, b: string): string =>
    `\\left(${tex(x!)}${a}${cero}\\right)\\land \\left(${tex(y!)}${b}${cero}\\right)`;
  // A component of 0 counts as positive, so the four cases neither overlap nor leave a gap. For
  // (-3, 4), α = 53.13° and the second case gives θ = 126.87°; for (3, -4) the last gives 306.87°.
  const casos = [
    `${alfa} & ${donde('\\ge ', '\\ge ')}`,
    `180\\degree-${alfa} & ${donde('<', '\\ge ')}`,
    `180\\degree+${alfa} & ${donde('<', '<')}`,
    `360\\degree-${alfa} & ${donde('\\ge ', '<')}`,
  ];
  return `\\begin{cases}${casos.join('\\\\ ')}\\end{cases}`;
}

/**
 * What is needed to write one vector: its name, the names of its components, the computed data
 * that tell whether it has a direction, the unit and the heading.
 */
interface Medido {
  v: Nombre;
  comps: readonly Nombre[];
  datos: Pick<Datos['resta'], 'comps' | 'direccion'>;
  unidad: string;
  titulo: string;
}

/** Modulus and direction of a vector; `theta` when it has one. */
export function moduloDireccion(cx: Contexto, m: Medido): { filas: FilasDeBloques; theta: Nombre | null } {
  const { v, comps, datos, unidad, titulo } = m;
  // The number of component names decides between plane and space; the modulus is written for
  // both, the direction for the plane only.
  const enPlano = comps.length === 2;
  const cuadrados = comps.map((c) => `${tex(c)}^{2}`).join('+');
  const filas: FilasDeBloques = [
    [
      cuadro(
        'paso',
        titulo,
        `El módulo por Pitágoras${enPlano ? '; la dirección con atan2, diciendo el cuadrante (θ = α, 180° − α, 180° + α o 360° − α, con α = tan⁻¹|y/x|)' : ''}.`,
      ),
    ],
    [vale(modulo(v), unidad), vale(`\\sqrt{${cuadrados}}`, unidad)],
  ];
  const d = datos.direccion;
  if (!enPlano || !d) return { filas, theta: null };
  // The null vector gets a warning in place of the angles. It returns before the definitions
  // below, so no angle name is taken that the sheet would not show.
  if (!d.ok) {
    const nulo = `Al escribir esto, ${dicho(v)} era el vector NULO: no tiene dirección y su ángulo se escribe «—» (no es 0° ni 90°). Si deja de serlo, escriba la operación otra vez.`;
    return { filas: [...filas, [cuadro('aviso', 'Sin dirección', nulo)]], theta: null };
  }
  const [x, y] = comps as [Nombre, Nombre];
  // The rows must use the names that define returns. All three carry the mark of v, which ties
  // them to their vector.
  const theta = cx.define(escalar('theta', marca(v)));
  const alfa = cx.define(escalar('alpha', marca(v)));
  const azimut = cx.define(escalar('Az', marca(v)));
  // The order of the rows matters: α comes before the table of quadrants that uses it, and θ
  // before the azimuth that is derived from it.
  return {
    theta,
    filas: [
      ...filas,
      [
        // tan⁻¹|y/x|, also where x is 0
        enGrados(
          `${tex(alfa)}\\coloneq \\operatorname{atan2}\\left(\\left|${tex(y)}\\right|,\\left|${tex(x)}\\right|\\right)`,
        ),
      ],
      [enGrados(`${tex(theta)}\\coloneq ${direccionTex(y, x)}`)],
      [
        cuadro(
          'nota',
          'El cuadrante',
          'Los signos de las componentes dicen el cuadrante, y el cuadrante, cómo sale θ de α. La fórmula de θ con atan2 ya lo tiene en cuenta:',
        ),
      ],
      [enGrados(porCuadrante(tex(alfa), comps, unidad))],
      [
        cuadro(
          'nota',
          'Rumbo y azimut',
          `El azimut se mide desde el N, en el sentido del reloj. Ojo: NO es el ángulo desde +x (N 30° E es azimut 30°, pero 60° desde +x). ${RUMBO}`,
        ),
      ],
      [enGrados(`${tex(azimut)}\\coloneq ${azimutTex(theta)}`)],
    ],
  };
}

/** The two inequalities that every sum and difference holds. */
export const entreSusModulos = (a: string, b: string, r: string): Bloque[] => [
  formula(`\\left|${a}-${b}\\right|\\le ${r}=`),
  formula(`${r}\\le ${a}+${b}=`),
];
