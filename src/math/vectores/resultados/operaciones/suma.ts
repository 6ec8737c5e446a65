/*
 * Adds two or more vectors, and finds the vector that would bring their sum to zero. Both
 * operations begin with the same preparation, which puts terms and sum in one unit and keeps the
 * upper bound on the length and, where there is one, the result by the law of cosines. A sum can
 * be drawn as a tip-to-tail chain, a parallelogram or components along the axes, while the
 * balancing vector uses the chain, closed by an arrow back to the start.
 */
import { redondo } from '../../base/aritmetica';
import { largo, porK, suma } from '../../base/cuentas';
import { total } from '../../base/pareja';
import { COLORES, GROSOR } from '../colores';
import { arcoEntre, cadena, copia, flecha, rotulo, rotuloEje, segmento } from '../geometria';
import { enUnidad } from '../lee';
import {
  comprobacion,
  type Encargo,
  type Hecho,
  medidas,
  type Preparados,
  paso,
  paso0,
  prepara,
  sensatez,
  textoDireccion,
  textoModulo,
  tinta,
} from '../marco';
import { bonito, cif, conU, vecTexto } from '../numeros';
import type { PasoResultado, PrimitivaOperacion } from '../tipos';
import { unidadComun } from '../unidades';

interface Sumados extends Preparados {
  /** The terms in one unit, and their sum. */
  terminos: number[][];
  R: number[];
  unidad: string;
  /** How long the sum can be at most, whether it is, and its length by the law of cosines. */
  tope: number;
  dentro: boolean;
  porCoseno: number | null;
}

/**
 * With no upper limit passed to prepara, any number of vectors from two on may be added. The sum
 * is taken once on the stored components and then converted, rather than added up from the terms
 * already converted for display.
 */
function sumados(c: Encargo): Sumados {
  const p = prepara(c, 2);
  const { factor, unidad } = unidadComun(p.vectores);
  const { comps, tope, dentro, coseno } = total(p.vectores.map((v) => v.comps));
  return {
    ...p,
    terminos: p.vectores.map((v) => enUnidad(v, factor)),
    R: enUnidad({ comps, factor }),
    unidad,
    tope: redondo(tope / factor),
    dentro,
    porCoseno: coseno && redondo(coseno.modulo / factor),
  };
}

/**
 * Pairs each vector's colour and name with its converted term by index, so both lists must keep
 * the same order.
 */
const eslabones = ({ vectores, terminos }: Sumados) =>
  vectores.map((v, i) => ({ d: terminos[i]!, color: v.color, rotulo: rotulo(v.nombre) }));

/** The other two sides, and the angle between both vectors. */
function paralelogramo({ vectores, terminos, O }: Sumados): PrimitivaOperacion[] {
  // Takes exactly two terms, a condition opSuma checks before choosing this drawing.
  const [a, b] = terminos as [number[], number[]];
  const [va, vb] = vectores as [Sumados['vectores'][0], Sumados['vectores'][0]];
  const [P, Q] = [suma(O, a), suma(O, b)];
  const fin = suma(P, b);
  // An empty tail means the vector starts at the origin, so a copy is needed only if O is
  // somewhere else. With O = (1, 0), an empty tail calls for the copy and a tail of (1, 0) does
  // not.
  const lejos = vb.cola.some((x, i) => x !== O[i]) || (!vb.cola.length && O.some(Boolean));
  const lado = { papel: 'paralela', alfa: 0.6 };
  return [
    segmento(P, fin, { ...lado, color: vb.color }),
    segmento(Q, fin, { ...lado, color: va.color }),
    ...(O.length === 2 && largo(a) > 0 && largo(b) > 0 ? [arcoEntre(O, a, b)] : []),
    ...(lejos ? [copia(O, b, vb)] : []),
  ];
}

/** The components of every vector, one after the other along the axes. */
function porComponentes({ vectores, terminos, O, R }: Sumados): PrimitivaOperacion[] {
  const fin = suma(O, R);
  const items: PrimitivaOperacion[] = [];
  for (const [k, eje] of ['x', 'y'].entries()) {
    // Each axis starts again from O, so the x arrows run along one line and the y arrows along
    // another. Terms (3, 1) and (−1, 2) from (0, 0) give x arrows 0 to 3 and 3 to 2, then y arrows
    // 0 to 1 and 1 to 3.
    let cola = O;
    for (const [i, t] of terminos.entries()) {
      const d = [0, 0];
      d[k] = t[k]!;
      // A zero component would be an arrow with no length; skipping it leaves the tail where the
      // next one must begin.
      if (!d[k]) continue;
      const color = k ? COLORES.compY : COLORES.compX;
      const nombre = rotuloEje(vectores[i]!.nombre, eje);
      items.push(
        flecha(cola, suma(cola, d), { color, grosor: GROSOR.componente, papel: 'componente', rotulo: nombre }),
      );
      cola = suma(cola, d);
    }
  }
  const guia = { papel: 'proyeccion', color: COLORES.auxiliar };
  // The guides drop from the tip of the sum to the ends of both rows of arrows: from (2, 3) to (2,
  // 0) and to (0, 3) when O is the origin.
  return [...items, segmento(fin, [fin[0]!, O[1]!], guia), segmento(fin, [O[0]!, fin[1]!], guia)];
}

function pasosDeSuma({ N, terminos, unidad }: Sumados, R: string, comps: number[]): PasoResultado[] {
  const m = medidas(comps);
  return [
    paso(
      'Paso 1 · las componentes',
      `${R} = ${N.join(' + ')} = ${terminos.map((t) => vecTexto(t)).join(' + ')} = ${vecTexto(comps, unidad)}`,
    ),
    paso('Paso 2 · módulo y dirección', `${textoModulo(R, m.modulo, unidad)}${textoDireccion(m.direccion)}`),
  ];
}

export function opSuma(c: Encargo): Hecho<'suma'> {
  const p = sumados(c);
  // The sum is renamed comps because R is used below for the printed name of the result.
  const { N, terminos, O, R: comps, unidad, n, tope, porCoseno } = p;
  const nombre = c.o.nombre || 'R';
  const R = bonito(nombre);
  const m = medidas(comps);
  const metodo = c.o.metodo ?? 'puntaCola';
  // A method that does not fit the data falls back to the chain: a parallelogram with other than
  // two vectors, or components outside 2D. The resultant is drawn over whichever was chosen.
  const dibujo =
    metodo === 'paralelogramo' && terminos.length === 2
      ? paralelogramo(p)
      : metodo === 'componentes' && n === 2
        ? porComponentes(p)
        : cadena(O, eslabones(p), c.op.sinReferencia);
  return {
    nombre,
    unidad,
    avisos: p.avisos,
    datos: { ...m, leyCoseno: porCoseno },
    geometria: [
      ...dibujo,
      flecha(O, suma(O, comps), {
        color: tinta(c),
        grosor: GROSOR.resultante,
        papel: 'resultante',
        rotulo: rotulo(nombre),
      }),
    ],
    pasos: [
      paso0(
        `${R} = ${N.join(' + ')}: se suman las componentes, no los módulos. Dibujado, ${R} va de la cola del primero a la punta del último, y mide como mucho ${conU(cif(tope), unidad)}.`,
      ),
      ...pasosDeSuma(p, R, comps),
      ...(porCoseno === null
        ? []
        : [
            comprobacion(
              `Ley del coseno: √(|${N[0]}|² + |${N[1]}|² + 2|${N[0]}||${N[1]}|cos φ) = ${conU(cif(porCoseno), unidad)}, con φ el ángulo entre los dos.`,
            ),
          ]),
      sensatez(
        `El módulo de la suma no pasa de la suma de los módulos: ${cif(m.modulo)} ≤ ${cif(tope)} ${p.dentro ? '✓' : '✗'}`,
      ),
    ],
  };
}

/**
 * Negates the resultant to find what closes the polygon: for R = (3, −4) it is (−3, 4), also of
 * length 5. It does not read metodo, so the terms are drawn as a chain whatever the request says.
 * The answer appears twice, dashed from the end of the chain back to O and solid starting at O.
 */
export function opEquilibrante(c: Encargo): Hecho<'equilibrante'> {
  const p = sumados(c);
  const { N, O, R, unidad } = p;
  const nombre = c.o.nombre || 'E';
  const E = bonito(nombre);
  const comps = porK(-1, R);
  const m = medidas(comps);
  const color = tinta(c);
  const fin = suma(O, R);
  return {
    nombre,
    unidad,
    avisos: p.avisos,
    datos: { ...m, resultante: R },
    geometria: [
      flecha(O, fin, {
        color: COLORES.auxiliar,
        trazo: 'trazos',
        papel: 'resultante',
        rotulo: { base: 'R', vec: true },
      }),
      ...cadena(O, eslabones(p), c.op.sinReferencia),
      flecha(fin, O, { color, trazo: 'trazos', alfa: 0.7, papel: 'cierre', desplazaPx: 'perpendicular' }),
      flecha(O, suma(O, comps), {
        color,
        grosor: GROSOR.resultante,
        papel: 'resultante',
        rotulo: rotulo(nombre),
      }),
    ],
    pasos: [
      paso0(
        `La equilibrante ${E} es la fuerza que falta para que la suma dé cero: mide lo mismo que la resultante y apunta al revés.`,
      ),
      paso('Paso 1 · la resultante', `R = ${N.join(' + ')} = ${vecTexto(R, unidad)}`),
      paso('Paso 2 · la equilibrante', `${E} = −R = ${vecTexto(comps, unidad)}`),
      paso('Paso 3 · módulo y dirección', `${textoModulo(E, m.modulo, unidad)}${textoDireccion(m.direccion)}`),
      comprobacion(`${[...N, E].join(' + ')} = ${vecTexto(suma(R, comps), unidad)}: el polígono de fuerzas se cierra.`),
    ],
  };
}
