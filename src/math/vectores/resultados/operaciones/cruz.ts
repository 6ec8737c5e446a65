/*
 * Turns a request for a cross product or a scalar triple product into a result: data, shapes to
 * draw and a worked solution in Spanish. Both operations take their vectors, names and drawing
 * origin from prepara, compute with the stored components, and bring the figures to a display unit
 * through a factor. The cross product is drawn as a parallelogram, with a turning arc and a symbol
 * in 2D or the product's own arrow in 3D. The triple product is drawn as the box its three vectors
 * span.
 */
import { redondo } from '../../base/aritmetica';
import { cruz, hasta, largo, mixto, porK, suma } from '../../base/cuentas';
import { grados } from '../../base/escribe';
import { pareja } from '../../base/pareja';
import { COLORES, GROSOR } from '../colores';
import { arcoEntre, flecha, poligono, rotulo, segmento } from '../geometria';
import { enUnidad } from '../lee';
import { comprobacion, type Encargo, type Hecho, paso, paso0, prepara, tinta } from '../marco';
import { cif, conU, vecTexto } from '../numeros';
import type { Operando, PrimitivaOperacion } from '../tipos';
import { unidadProducto, unidadVolumen } from '../unidades';

const SENTIDOS = {
  antihorario: 'antihorario (sale del plano, +k̂)',
  horario: 'horario (entra en el plano, −k̂)',
  ninguno: 'ninguno (son paralelos)',
};

/**
 * Strict comparisons on both sides leave 0 and −0 to "ninguno". For a = (1, 0) and b = (0, 2), z
 * is 2 and the turn is anticlockwise; swapping them gives −2 and clockwise.
 */
const sentidoDe = (z: number): keyof typeof SENTIDOS => (z > 0 ? 'antihorario' : z < 0 ? 'horario' : 'ninguno');

/** Which way the first vector turns towards the second, and where their product points. */
function giro(O: number[], a: number[], b: number[], z: number, entre: number | null): PrimitivaOperacion[] {
  // Middle of the parallelogram: with O = (0, 0), a = (2, 0) and b = (0, 2) it is (1, 1). The
  // product is perpendicular to the 2D drawing, so a symbol here stands in for its arrow.
  const centro = suma(O, porK(0.5, suma(a, b)));
  const simbolo: PrimitivaOperacion = {
    t: 'simbolo',
    p: centro,
    cual: z > 0 ? 'sale' : 'entra',
    rpx: 9,
    papel: 'sentido',
    color: COLORES.area,
  };
  // The two parts are left out for different reasons: the symbol when z is 0, because there is no
  // direction to show, and the arc when there is no angle. Parallel vectors can therefore still
  // get an arc.
  return [
    ...(z ? [simbolo] : []),
    ...(entre === null
      ? []
      : [arcoEntre(O, a, b, { papel: 'giro', flecha: z >= 0 ? 'fin' : 'inicio', rotulo: { texto: grados(entre) } })]),
  ];
}

export function opCruz(c: Encargo): Hecho<'cruz'> {
  const { vectores, n, N, O, avisos } = prepara(c, 2, 2);
  const [va, vb] = vectores as [Operando, Operando];
  const [A, B] = N as [string, string];
  const [a, b] = [enUnidad(va), enUnidad(vb)];
  // The factor belongs to the product, not to either vector. The product is taken on va.comps and
  // vb.comps and converted once, whereas a and b, each in its own unit, serve the drawing and the
  // written determinant.
  const { unidad, factor } = unidadProducto(va, vb, 'cruz');
  const { cruz: si, angulo: theta, porSeno, cruzPor } = pareja(va.comps, vb.comps);
  const comps = enUnidad({ comps: si, factor });
  const z = comps[2]!;
  const nombre = c.o.nombre || 'U';
  const [P1, P2] = [suma(O, a), suma(O, b)];
  // Fourth corner, reached by laying b from the tip of a. The polygon below visits O, P1, P3, P2
  // in that order because going from P1 straight to P2 would cut across the diagonal.
  const P3 = suma(P1, b);
  const area = largo(comps);
  // Null in 3D, where a turn has no fixed side to be seen from. The texts below test it for
  // truthiness: "ninguno" still counts as a 2D sense, while null makes the check show the
  // product's dot with the first vector instead.
  const sentido = n === 2 ? sentidoDe(z) : null;
  const lado = { papel: 'paralela', alfa: 0.32, grosor: 2 };
  const [a3, b3] = [hasta(a, 3).map((x) => cif(x)), hasta(b, 3).map((x) => cif(x))];
  // Writes the 2×2 minor of columns i and j as text; nothing is evaluated here. The middle term is
  // printed with a minus sign, so for (1, 2, 3) and (4, 5, 6) the minors are −3, −6 and −3, and
  // the product is (−3, 6, −3).
  const menor = (i: number, j: number): string => `(${a3[i]}·${b3[j]} − ${a3[j]}·${b3[i]})`;
  return {
    nombre,
    unidad,
    avisos,
    datos: { comps, area, angulo: theta, sentido },
    geometria: [
      poligono([O, P1, P3, P2], 0.16, { color: c.o.color || COLORES.area, papel: 'area' }),
      segmento(P1, P3, { ...lado, color: vb.color }),
      segmento(P2, P3, { ...lado, color: va.color }),
      ...(n === 2
        ? giro(O, a, b, z, theta)
        : [
            flecha(O, suma(O, comps), {
              color: tinta(c),
              grosor: GROSOR.resultante,
              papel: 'resultante',
              rotulo: rotulo(nombre),
            }),
          ]),
    ],
    pasos: [
      paso0(
        `El producto cruz es un VECTOR perpendicular a ${A} y a ${B} (regla de la mano derecha); su módulo es el área del paralelogramo que forman. No conmuta: ${B}×${A} = −(${A}×${B}).`,
      ),
      paso(
        'Paso 1 · el determinante, por cofactores',
        `| î ĵ k̂ ; ${a3.join(' ')} ; ${b3.join(' ')} | = ${menor(1, 2)} î − ${menor(0, 2)} ĵ + ${menor(0, 1)} k̂ = ${vecTexto(comps, unidad)}`,
      ),
      paso(
        'Paso 2 · el área',
        `paralelogramo: |${A}×${B}| = ${conU(cif(area), unidad)} · triángulo: la mitad, ${conU(cif(area / 2), unidad)}${sentido ? ` · sentido: ${SENTIDOS[sentido]}` : ''}`,
      ),
      comprobacion(
        `|${A}||${B}| sen θ = ${conU(cif(redondo(porSeno / factor)), unidad)}${sentido ? '' : ` · (${A}×${B})·${A} = ${cif(cruzPor[0])} (debe dar 0)`}`,
      ),
    ],
  };
}

/** The edges of the box of three vectors that are not the vectors themselves. */
function aristas(O: number[], vs: [number[], number[], number[]]): PrimitivaOperacion[] {
  // Corner of the box reached from O by adding the given vectors.
  const p = (...d: number[][]): number[] => suma(O, ...d);
  return [0, 1, 2].flatMap((i) => {
    // Rotating the roles of the three vectors yields three edges per turn, nine in all. With the
    // three vectors leaving O they make up the twelve edges, with no edge drawn twice. The first
    // segment of each turn ends at the far corner, a + b + c.
    const [a, b, c] = [vs[i]!, vs[(i + 1) % 3]!, vs[(i + 2) % 3]!];
    const color = COLORES.auxiliar;
    return [
      segmento(p(a, b), p(a, b, c), { color, alfa: 0.6, papel: 'arista' }),
      segmento(p(a), p(a, b), { color, alfa: 0.4 }),
      segmento(p(a), p(a, c), { color, alfa: 0.4 }),
    ];
  });
}

export function opMixto(c: Encargo): Hecho<'mixto'> {
  const { vectores, n, N, O, avisos } = prepara(c, 3, 3);
  // Padded to three components so that vectors from a 2D drawing can enter the cross product and
  // share the box geometry with O3.
  const [a, b, d] = vectores.map((v) => hasta(enUnidad(v), 3)) as [number[], number[], number[]];
  const [A, B, C] = N as [string, string, string];
  const bxc = cruz(b, d);
  // A product of three quantities scales by all three factors: with 0.01 for each, the divisor is
  // 0.000001.
  const factor = vectores.reduce((f, v) => f * v.factor, 1);
  const [sa, sb, sd] = vectores.map((v) => v.comps) as [number[], number[], number[]];
  const escalar = redondo(mixto(sa, sb, sd) / factor);
  // An exact comparison, so it relies on what redondo returns for a determinant that is almost 0.
  // The sign stays in escalar and is dropped for the volume: (1, 0, 0), (0, 1, 0), (0, 0, −2) give
  // −2 and a volume of 2.
  const coplanares = escalar === 0;
  const unidad = unidadVolumen(vectores.map((v) => v.unidad));
  const O3 = hasta(O, 3);
  const conV = (x: number): string => conU(cif(x), unidad);
  return {
    nombre: c.o.nombre || 'V',
    unidad,
    avisos:
      n === 2 ? [...avisos, 'Los tres vectores están en el plano: siempre son coplanares y el volumen es 0.'] : avisos,
    datos: { escalar, volumen: Math.abs(escalar), coplanares, enPlano: n === 2 },
    geometria: [
      poligono([O3, suma(O3, a), suma(O3, a, b), suma(O3, b)], 0.12, { papel: 'base' }),
      ...aristas(O3, [a, b, d]),
    ],
    pasos: [
      paso0(
        `${A}·(${B}×${C}) es un número: con su signo, el volumen del paralelepípedo que forman los tres. Si da 0, los tres están en un mismo plano.`,
      ),
      paso('Paso 1 · el determinante', `det[${N.join('; ')}] = ${conV(escalar)}`),
      paso(
        'Paso 2 · el volumen',
        `V = |${cif(escalar)}| = ${conV(Math.abs(escalar))} → ${coplanares ? 'son COPLANARES' : 'no son coplanares'}`,
      ),
      comprobacion(`${B}×${C} = ${vecTexto(bxc)} y su producto punto con ${A} da ${cif(escalar)}.`),
    ],
  };
}
