/*
 * Solves the operations that rest on linear combinations: a vector equation, linear independence
 * and coordinates in another base. They start in enComun, which reads the vectors and settles one
 * unit, because coefficients, ranks and determinants mean nothing over mixed units. The numbers
 * then feed both the written steps and the drawing, where enCadena lays scaled terms tip to tail.
 * Input that does not fit throws Falla.
 */
import { coordenadas, dependencia, determinante } from '../../base/combina';
import { porK, suma } from '../../base/cuentas';
import { COLORES, GROSOR } from '../colores';
import { Falla } from '../falla';
import { flecha, poligono, recta, rotulo } from '../geometria';
import { enUnidad, escalarDe, multiplo } from '../lee';
import {
  comprobacion,
  type Encargo,
  type Hecho,
  medidas,
  type Preparados,
  paso,
  paso0,
  prepara,
  textoModulo,
  tinta,
} from '../marco';
import { bonito, cif, vecTexto } from '../numeros';
import { terminos } from '../terminos';
import type { Operando, PrimitivaOperacion, RotuloOperacion } from '../tipos';
import { unidadComun } from '../unidades';

/** All in one unit, whatever each was written in. */
function enComun(c: Encargo, minimo: number, maximo?: number): Preparados & { vs: number[][]; comun: Operando } {
  // prepara checks the count and pads plane vectors with z = 0 when another is in space, so the
  // rows of vs have equal length.
  const p = prepara(c, minimo, maximo);
  const comun = unidadComun(p.vectores, 'combinar');
  // With a common factor of 1000, a stored component of 500 becomes 0.5. vs keeps the order of
  // vectores, and callers pair the two by index.
  return { ...p, comun, vs: p.vectores.map((v) => enUnidad(v, comun.factor)) };
}

/** The terms of a combination, each from the end of the one before. */
function enCadena(O: number[], partes: readonly { d: number[]; v: Operando; pre: string }[]): PrimitivaOperacion[] {
  let cola = O;
  return partes.map(({ d, v, pre }) => {
    // Keeps the old tail for this arrow before cola moves on to its tip.
    const de = cola;
    cola = suma(cola, d);
    const cambios: RotuloOperacion = pre ? { pre } : {};
    return flecha(de, cola, {
      color: v.color,
      trazo: 'trazos',
      alfa: 0.9,
      papel: 'termino',
      rotulo: rotulo(v.nombre, cambios),
    });
  });
}

/**
 * Coefficients 1 and −1 are written as in algebra, with nothing or just the sign before the name.
 */
const prefijo = (k: number): string => (k === 1 ? '' : k === -1 ? '−' : cif(k));

export function opEcuacion(c: Encargo): Hecho<'ecuacion'> {
  const p = enComun(c, 1);
  const { vectores, N, O } = p;
  const coef = c.o.coef ?? [];
  // Vectors are counted after prepara has dropped arguments that are not in the model, so a
  // deleted vector also ends here instead of shifting the coefficients onto the wrong vectors.
  if (coef.length !== vectores.length) {
    throw new Falla(
      `La ecuación vectorial tiene ${vectores.length} vectores y ${coef.length} coeficientes: deben ser tantos como vectores.`,
    );
  }
  // Each coefficient may be a number or a name whose value the sheet gives; escalarDe throws when
  // it is neither.
  const coeficientes = coef.map((k) => escalarDe(k, c.op));
  const { factor, unidad } = p.comun;
  // Each term is scaled in the common unit. Coefficients 2 and −1 on (1, 0) and (0, 3) give (2, 0)
  // and (0, −3).
  const partes = vectores.map((v, i) => {
    const { k } = coeficientes[i]!;
    return { k, v, pre: prefijo(k), d: multiplo(k, v, factor) };
  });
  // Adds the same terms that enCadena draws, so the resultant ends where the chain ends: (2, −3)
  // in that example.
  const comps = suma(...partes.map((x) => x.d));
  const nombre = c.o.nombre || 'c';
  const R = bonito(nombre);
  const m = medidas(comps);
  const expresion = terminos(
    partes.map((x) => x.k),
    N,
    true,
  );
  return {
    nombre,
    unidad,
    avisos: p.avisos,
    datos: { ...m, coeficientes },
    geometria: [
      ...enCadena(O, partes),
      flecha(O, suma(O, comps), {
        color: tinta(c),
        grosor: GROSOR.resultante,
        papel: 'resultante',
        rotulo: rotulo(nombre),
      }),
    ],
    pasos: [
      paso0(
        `${R} = ${expresion}: cada vector se estira (o se voltea, si el coeficiente es negativo) y luego se suman punta con cola.`,
      ),
      paso('Paso 1 · cada término', partes.map((x, i) => `${cif(x.k)}·${N[i]} = ${vecTexto(x.d, unidad)}`).join(' · ')),
      paso('Paso 2 · la suma', `${R} = ${vecTexto(comps, unidad)} · ${textoModulo(R, m.modulo, unidad)}`),
    ],
  };
}

export function opIndependencia(c: Encargo): Hecho<'independencia'> {
  const { vectores, vs, N, n, O, avisos } = enComun(c, 2);
  // dependencia must get vs and not the raw vectors, since the relation found is applied to vs
  // again below. det is null when there is none to show.
  const { rango, relacion, det: D } = dependencia(vs);
  const cuantos = vectores.length;
  // The rank equals the number of vectors only if none can be written with the others: (1, 2) and
  // (2, 4) have rank 1, so they are dependent.
  const independientes = rango === cuantos;
  // Independence alone is not enough: two independent vectors in space do not span it, as n is 3.
  const base = independientes && cuantos === n;
  const texto = relacion ? `${terminos(relacion, N)} = 0` : '';
  // Puts the relation back into the vectors; the sum should be the null vector and is shown as the
  // check. Its step later cuts the last four characters of texto, so that text must keep ending in
  // « = 0».
  const combinada = relacion && suma(...vs.map((v, i) => porK(relacion[i]!, v)));
  // Both exist because enComun asked for at least two. The parallelogram is drawn only for exactly
  // two, its corners in order around the edge: O, O + a, O + a + b, O + b.
  const [a, b] = vs as [number[], number[]];
  // Dependent vectors span a flat parallelogram, so it gets no fill.
  const area = independientes ? 0.14 : 0;
  const donde = n === 2 ? 'plano' : 'espacio';
  return {
    nombre: c.o.nombre || 'M',
    avisos,
    datos: { rango, det: D, independientes, relacion, relacionTexto: texto },
    geometria:
      cuantos === 2
        ? [
            poligono([O, suma(O, a), suma(O, a, b), suma(O, b)], area, {
              papel: 'area',
              color: independientes ? COLORES.area : COLORES.equilibrante,
            }),
          ]
        : [],
    pasos: [
      paso0(
        `Son independientes si ninguno se puede escribir con los otros; con ${cuantos} vectores de ${n} componentes, ${
          cuantos > n
            ? 'son más vectores que dimensiones: seguro son dependientes.'
            : 'se mira el rango (o el determinante, si la matriz es cuadrada).'
        }`,
      ),
      paso(
        'Paso 1 · la matriz con los vectores en columnas',
        `rango = ${rango}${D === null ? '' : ` · det = ${cif(D)}`}`,
      ),
      paso(
        'Paso 2 · la conclusión',
        independientes
          ? `Son linealmente INDEPENDIENTES${base ? ` y forman una base del ${donde}` : ''}.`
          : `Son linealmente DEPENDIENTES: ${texto}.`,
      ),
      ...(combinada ? [comprobacion(`${texto.slice(0, -4)} = ${vecTexto(combinada)} (el vector nulo)`)] : []),
    ],
  };
}

/** Lines along one vector of a base, through the multiples of the other. */
function rejilla(O: number[], [a, b]: [number[], number[]], [va, vb]: [Operando, Operando]): PrimitivaOperacion[] {
  const fina = { grosor: 1, trazo: 'trazos', alfa: 0.22, papel: 'rejilla' } as const;
  // k runs from −6 to 6, which gives 13 lines in each direction; those for k = 0 pass through O
  // along the base vectors themselves.
  return Array.from({ length: 13 }, (_, i) => i - 6).flatMap((k) => [
    recta(suma(O, porK(k, a)), b, { ...fina, color: vb.color }),
    recta(suma(O, porK(k, b)), a, { ...fina, color: va.color }),
  ]);
}

export function opCambioBase(c: Encargo): Hecho<'cambioBase'> {
  const { vectores, vs, N, n, O, avisos } = enComun(c, 3, 4);
  // Order of the arguments matters: the first vector is the one to express and the rest form the
  // base.
  const [v, ...base] = vs as [number[], ...number[][]];
  const [V, ...B] = N as [string, ...string[]];
  // n counts the vector itself too, so one in space among plane ones raises the need to three base
  // vectors. Four plane vectors fail, as they leave three for a base of two.
  if (base.length !== n) {
    throw new Falla(
      `Una base del ${n === 2 ? 'plano tiene 2 vectores' : 'espacio tiene 3 vectores'} (dio ${base.length}): el primero es el vector y los demás, la base.`,
    );
  }
  // For the base (1, 0), (1, 1) and the vector (3, 2) the coordinates are 1 and 2, since 1·(1, 0)
  // + 2·(1, 1) = (3, 2).
  const comps = coordenadas(base, v);
  if (!comps) {
    throw new Falla(
      'Esos vectores NO son una base: son dependientes (el determinante da 0) y no todo vector se escribe con ellos.',
    );
  }
  const D = determinante(base);
  // The base starts at index 1 of vectores, hence i + 1. A coordinate of 1 is written out here,
  // unlike in prefijo, because it is the answer being shown.
  const partes = base.map((b, i) => ({ d: porK(comps[i]!, b), v: vectores[i + 1]!, pre: cif(comps[i]!) }));
  const letras = ['c₁', 'c₂', 'c₃'].slice(0, n);
  return {
    nombre: c.o.nombre || 'c',
    avisos,
    datos: { comps, det: D },
    geometria: [
      ...(n === 2 ? rejilla(O, base as [number[], number[]], vectores.slice(1) as [Operando, Operando]) : []),
      ...enCadena(O, partes),
    ],
    pasos: [
      paso0(
        `Se buscan los números ${letras.join(', ')} con ${V} = ${B.map((b, i) => `${letras[i]}·${b}`).join(' + ')}: las coordenadas de ${V} en la base.`,
      ),
      paso('Paso 1 · el sistema [base | vector]', `det(base) = ${cif(D)} ≠ 0: es una base y la solución es única.`),
      paso('Paso 2 · las coordenadas', `[${V}]_B = ${vecTexto(comps)}`),
      comprobacion(
        `${B.map((b, i) => `${cif(comps[i]!)}·${b}`).join(' + ')} = ${vecTexto(suma(...partes.map((x) => x.d)))} = ${V}`,
      ),
    ],
  };
}
