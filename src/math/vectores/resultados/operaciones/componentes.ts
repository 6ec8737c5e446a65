/*
 * Splits one vector into its components, in its own unit, and explains modulus and direction. A
 * plane vector gets two arrows in one of three styles, a right-angle mark and its angle; one in
 * space gets edges of a box and its direction angles. The same measured data feed the drawing and
 * the steps, so both show the same values.
 */
import { cos, suma } from '../../base/cuentas';
import { grados } from '../../base/escribe';
import { COLORES, GROSOR } from '../colores';
import { angRecto, arco, flecha, referencia, rotulo, rotuloEje, segmento } from '../geometria';
import { enUnidad } from '../lee';
import {
  aviso,
  comprobacion,
  cuadranteDe,
  type Encargo,
  type Hecho,
  medidas,
  paso,
  paso0,
  prepara,
  textoDireccion,
  textoModulo,
} from '../marco';
import { cif, conU } from '../numeros';
import type { Datos, Operando, PasoResultado, PrimitivaOperacion } from '../tipos';

type Medido = Datos['componentes'];
type XY = [number, number];

const enX = { color: COLORES.compX, grosor: GROSOR.componente, papel: 'componente' };
const enY = { color: COLORES.compY, grosor: GROSOR.componente, papel: 'componente' };

/** The two arrows, and the corner where they meet at a right angle. */
function flechas({ nombre }: Operando, [ox, oy]: XY, [x, y]: XY, estilo: Medido['estilo']): [PrimitivaOperacion[], XY] {
  const [ex, ey] = [rotuloEje(nombre, 'x'), rotuloEje(nombre, 'y')];
  // The tip, the point level with the tail below or above the tip, and the point level with the
  // tip beside the tail. From O = (1, 2), components (3, 4) give (4, 6), (4, 2) and (1, 6).
  const [P, X, Y]: XY[] = [
    [ox + x, oy + y],
    [ox + x, oy],
    [ox, oy + y],
  ] as [XY, XY, XY];
  const horizontal = flecha([ox, oy], X!, { ...enX, rotulo: ex });
  // The vertical arrow starts where the horizontal one ends, so the corner is X.
  if (estilo === 'triangulo') return [[horizontal, flecha(X!, P!, { ...enY, rotulo: ey })], X!];
  // Both arrows leave the tail, and the dashed sides take the colour of the component they run
  // parallel to.
  if (estilo === 'paralelogramo') {
    const items = [
      horizontal,
      flecha([ox, oy], Y!, { ...enY, rotulo: ey }),
      segmento(X!, P!, { color: COLORES.compY, alfa: 0.5 }),
      segmento(Y!, P!, { color: COLORES.compX, alfa: 0.5 }),
    ];
    return [items, X!];
  }
  // In the remaining style the arrows lie on the axes themselves: in the example from (1, 0) to
  // (4, 0) and from (0, 2) to (0, 6). Dashed lines join them to the tip, and the corner is the
  // foot on the x axis.
  const enEje: XY = [ox + x, 0];
  const items = [
    flecha([ox, 0], enEje, { ...enX, rotulo: ex }),
    flecha([0, oy], [0, oy + y], { ...enY, rotulo: ey }),
    segmento(P!, enEje, { color: COLORES.auxiliar }),
    segmento(P!, [0, oy + y], { color: COLORES.auxiliar }),
  ];
  return [items, enEje];
}

function enPlano(v: Operando, O: XY, A: XY, { estilo, direccion }: Medido): PrimitivaOperacion[] {
  const [x, y] = A;
  const [items, codo] = flechas(v, O, A, estilo);
  // A vector along an axis has no corner to mark. For (3, 4) as a triangle the mark opens along
  // (−1, 0), back to the tail, and (0, 1), towards the tip.
  if (x && y) items.push(angRecto(codo, [-Math.sign(x), 0], [0, Math.sign(y)]));
  // The null vector has no direction, so it gets neither reference line nor arc.
  if (direccion?.ok) {
    const { base = '', sub = '' } = rotulo(v.nombre);
    items.push(
      referencia(O),
      arco(O, 0, direccion.angulo, { rotulo: { base: 'θ', sub: base + sub, texto: grados(direccion.angulo) } }),
    );
  }
  return items;
}

/** Three edges of the box; the space view draws the others. */
function enEspacio(O: number[], P: number[]): PrimitivaOperacion[] {
  const [px, py] = P as [number, number];
  const [ox, oy, oz] = O as [number, number, number];
  // The shadow of the tip at the height of the tail. From the origin, a tip at (1, 2, 3) gives (1,
  // 2, 0), joined to the tip, to (1, 0, 0) and to (0, 2, 0).
  const suelo = [px, py, oz];
  return [
    segmento(P, suelo, { color: COLORES.compZ }),
    segmento(suelo, [px, oy, oz], { color: COLORES.compY }),
    segmento(suelo, [ox, py, oz], { color: COLORES.compX }),
  ];
}

/**
 * Without the brackets −3² would read as −9 and not as 9.
 */
const cuadrado = (x: number): string => (x < 0 ? `(${cif(x)})²` : `${cif(x)}²`);

function pasosPlano(A: string, [x, y]: XY, unidad: string, { modulo, direccion: d }: Medido): PasoResultado[] {
  const pasos = [
    paso0(
      'La flecha sale del origen; sus componentes son las sombras sobre los ejes y forman, con ella, un triángulo rectángulo.',
    ),
    paso('Paso 1 · las componentes', `${A}x = ${conU(cif(x), unidad)} · ${A}y = ${conU(cif(y), unidad)}`),
    paso(
      'Paso 2 · módulo y dirección',
      `|${A}| = √(${cuadrado(x)} + ${cuadrado(y)}) = ${conU(cif(modulo), unidad)}${textoDireccion(d)}`,
    ),
  ];
  // For the null vector step 2 has already said that there is no direction, so nothing more can be
  // checked.
  if (!d?.ok) return pasos;
  if (d.cuadrante > 1) {
    // The arctangent of y/x cannot tell opposite vectors apart. For (−3, 4) it gives about
    // −53.13°, while the direction is 180° − 53.13° = 126.87°.
    const trampa = grados((Math.atan(y / x) * 180) / Math.PI);
    pasos.push(
      aviso(
        'Ojo con la calculadora',
        `tan⁻¹(${cif(y)}/${cif(x)}) da ${trampa}, que NO es la dirección: el vector está en el cuadrante ${cuadranteDe(d)} y ${d.regla} = ${grados(d.angulo)}.`,
      ),
    );
  }
  return [...pasos, comprobacion(`|${A}|·cos θ = ${cif(x)} y |${A}|·sen θ = ${cif(y)}: las mismas componentes.`)];
}

function pasosEspacio(A: string, unidad: string, { modulo, directores }: Medido): PasoResultado[] {
  const [a, b, g] = (directores ?? []).map(grados);
  const angulos = directores ? `α = ${a}, β = ${b}, γ = ${g}` : 'sin dirección (vector nulo): α, β, γ = —';
  // Worked out from the angles and not from the components, so it tests them: (1, 2, 2) has
  // modulus 3 and 1/9 + 4/9 + 4/9 = 1. Undefined for the null vector, which drops the check.
  const unidades = directores?.reduce((s, t) => s + cos(t) ** 2, 0);
  return [
    paso0('En el espacio, las componentes son las aristas de una caja; la flecha es su diagonal.'),
    paso('Paso 1 · módulo y cosenos directores', `${textoModulo(A, modulo, unidad)} · ${angulos}`),
    ...(unidades === undefined ? [] : [comprobacion(`cos²α + cos²β + cos²γ = ${cif(unidades, 6)}`)]),
  ];
}

export function opComponentes(c: Encargo): Hecho<'componentes'> {
  // Exactly one vector is allowed, so n is its own dimension and no z = 0 is added.
  const { vectores, n, N, O, avisos } = prepara(c, 1, 1);
  const [v] = vectores as [Operando];
  const A = enUnidad(v);
  // medidas gets the components in the vector's own unit, so the modulus is in that unit too.
  const datos = { ...medidas(A), estilo: c.o.estilo ?? 'triangulo' };
  // The branch depends on the number of components, not on their values: (3, 4, 0) is still
  // treated as a vector in space.
  return {
    nombre: v.nombre,
    unidad: v.unidad,
    avisos,
    datos,
    geometria: n === 2 ? enPlano(v, O as XY, A as XY, datos) : enEspacio(O, suma(O, A)),
    pasos: n === 2 ? pasosPlano(N[0]!, A as XY, v.unidad, datos) : pasosEspacio(N[0]!, v.unidad, datos),
  };
}
