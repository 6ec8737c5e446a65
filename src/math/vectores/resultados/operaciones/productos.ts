/*
 * Works out the dot product of two vectors, the projection of one on the other and the angle
 * between them, with drawings and written steps. Both operations start from the same prepared
 * pair, which holds the operands, their components in their own units and the measures that
 * compare them. From that pair come the shared drawing of the angle, the shared first step and the
 * remark on parallel or perpendicular vectors. A null vector is accepted as the first factor of a
 * dot product but has no angle to report.
 */
import { redondo } from '../../base/aritmetica';
import { largo, porK, sen, suma } from '../../base/cuentas';
import { grados } from '../../base/escribe';
import { type Pareja as Medida, pareja as mide, proyecta } from '../../base/pareja';
import { COLORES, GROSOR } from '../colores';
import { Falla } from '../falla';
import { angRecto, arcoEntre, copia, flecha, segmento } from '../geometria';
import { enUnidad } from '../lee';
import { aviso, comprobacion, type Encargo, type Hecho, type Preparados, paso, paso0, prepara } from '../marco';
import { cif, conU, vecTexto } from '../numeros';
import type { DeProducto, Operando, PrimitivaOperacion } from '../tipos';
import { unidadProducto } from '../unidades';

/**
 * The fields a and b are for showing and drawing, whereas par is computed from the operands'
 * stored components. Figures taken from par need a factor before they are shown with a unit.
 */
interface Pareja extends Preparados {
  va: Operando;
  vb: Operando;
  /** Each in its own unit. */
  a: number[];
  b: number[];
  unidad: string;
  /** What they say of each other, in SI. */
  par: Medida;
  /** |A||B| cos θ. */
  porCoseno: number;
  datos: DeProducto;
}

/**
 * Shares its name with the function imported from base, which is why that one is called mide here.
 * A null vector sets both flags, perpendiculares and paralelos, so code reading datos cannot treat
 * them as mutually exclusive.
 */
function pareja(c: Encargo): Pareja {
  const p = prepara(c, 2, 2);
  const [va, vb] = p.vectores as [Operando, Operando];
  const [a, b] = [enUnidad(va), enUnidad(vb)];
  const { unidad, factor: deProducto } = unidadProducto(va, vb, 'punto');
  const par = mide(va.comps, vb.comps);
  const { relacion, angulo } = par;
  const datos = {
    escalar: redondo(par.punto / deProducto),
    angulo,
    perpendiculares: relacion === 'perpendiculares' || relacion === 'nulo',
    paralelos: ['paralelos', 'antiparalelos', 'nulo'].includes(relacion),
  };
  return { ...p, va, vb, a, b, unidad, par, porCoseno: redondo(par.porCoseno / deProducto), datos };
}

/** The second vector where the first one begins, and the angle between both. */
function angulos({ vb, a, b, O, n, datos }: Pareja): PrimitivaOperacion[] {
  // Coordinates missing from the tail count as 0. The second vector is copied to O only if it
  // starts elsewhere, as a copy in place would just cover it.
  const lejos = O.some((x, i) => x !== (vb.cola[i] ?? 0));
  return [...(lejos ? [copia(O, b, vb)] : []), ...(datos.angulo !== null && n === 2 ? [arcoEntre(O, a, b)] : [])];
}

/**
 * Brackets a negative second factor, so that 2 times −3 reads 2·(−3).
 */
const factor = (x: number): string => (x < 0 ? `(${cif(x)})` : cif(x));

const pasoPunto = ({ N: [A, B], a, b, datos, unidad }: Pareja) =>
  paso(
    `Paso 1 · ${A}·${B}`,
    `${A}·${B} = ${a.map((x, i) => `${cif(x)}·${factor(b[i]!)}`).join(' + ')} = ${conU(cif(datos.escalar), unidad)}`,
  );

/**
 * Perpendicular is tested first, and would win for a null vector, which carries both flags.
 * Neither caller gets here in that case: one prints a dash and the other throws when the angle is
 * null.
 */
function relacion({ N: [A, B], datos }: Pareja, paralelos: string): string {
  if (datos.perpendiculares) return `: son perpendiculares (${A}·${B} = 0)`;
  return datos.paralelos ? `: son ${paralelos}` : '';
}

export function opPunto(c: Encargo): Hecho<'punto'> {
  const p = pareja(c);
  const { a, b, va, vb, O, unidad, datos } = p;
  const [A, B] = p.N as [string, string];
  // The projection divides by |B|, so B must have a length. A null first vector is allowed: its
  // angle is written as a dash and its projection is not drawn.
  if (!(largo(b) > 0)) throw new Falla(`No se proyecta sobre el vector nulo: «${B}» vale cero y no tiene dirección.`);
  const si = proyecta(va.comps, vb.comps);
  // A projection on B keeps the unit of A, hence A's factor and not the one of the product. For a
  // = (3, 4) and b = (2, 0) the dot product is 6, the scalar projection 3, proy (3, 0) and perp
  // (0, 4).
  const enA = (comps: number[]): number[] => enUnidad({ comps, factor: va.factor });
  const [proy, perp] = [enA(si.proy), enA(si.perp)];
  const compEscalar = redondo(si.escalar / va.factor);
  const [pie, punta] = [suma(O, proy), suma(O, a)];
  const hayProy = largo(proy) > 0;
  // True when O, the foot and the tip form a real triangle. If either leg is zero there is no
  // corner to mark. The direction passed to angRecto is B with its sign opposed to the projection,
  // so it points from the foot back to O and the mark falls inside the triangle.
  const codo = hayProy && largo(perp) > 0;
  const violeta = { color: COLORES.perpendicular, papel: 'perpendicular' };
  const theta = datos.angulo;
  const conA = (v: number[]): string => vecTexto(v, va.unidad);
  return {
    nombre: c.o.nombre || 'P',
    unidad,
    avisos: p.avisos,
    datos: { ...datos, compEscalar, proy, perp, unidadA: va.unidad },
    geometria: [
      ...angulos(p),
      ...(hayProy
        ? [
            flecha(O, pie, {
              color: COLORES.proyeccion,
              grosor: GROSOR.resultante,
              papel: 'proyeccion',
              desplazaPx: 'perpendicular',
              rotulo: { base: 'proy', vec: false },
            }),
          ]
        : []),
      segmento(punta, pie, violeta),
      ...(codo
        ? [
            flecha(pie, punta, { ...violeta, grosor: GROSOR.componente, rotulo: { base: 'u', sub: '⊥', vec: false } }),
            angRecto(pie, porK(-Math.sign(compEscalar), b), perp),
          ]
        : []),
    ],
    pasos: [
      paso0(
        c.o.tipo === 'proyeccion'
          ? `La proyección de ${A} sobre ${B} es la «sombra» de ${A} sobre la recta de ${B}: una escalar (un número con signo) y una vectorial (una flecha).`
          : `El producto punto es un NÚMERO: mide cuánto de ${A} va en la dirección de ${B}.`,
      ),
      pasoPunto(p),
      paso(
        'Paso 2 · el ángulo',
        theta === null
          ? 'θ = — (un vector nulo no tiene dirección)'
          : `θ = cos⁻¹(${A}·${B} / (|${A}||${B}|)) = ${grados(theta)}${relacion(p, 'paralelos')}`,
      ),
      paso(
        'Paso 3 · las proyecciones',
        `escalar: ${A}·${B}/|${B}| = ${conU(cif(compEscalar), va.unidad)} · vectorial: (${A}·${B}/|${B}|²)·${B} = ${conA(proy)} · u⊥ = ${A} − proy = ${conA(perp)}`,
      ),
      comprobacion(`|${A}||${B}|cos θ = ${cif(p.porCoseno)} y u⊥·${B} = ${cif(si.resto)} (debe dar 0)`),
      aviso(
        'No confundir',
        `La proyección escalar es un número (${cif(compEscalar)}); la vectorial es una flecha (${conA(proy)}).`,
      ),
    ],
  };
}

export function opAngulo(c: Encargo): Hecho<'angulo'> {
  const p = pareja(c);
  const { a, b, va, vb, par, datos } = p;
  const [A, B] = p.N as [string, string];
  const theta = datos.angulo;
  // The lengths stay in each vector's own unit. When there is no angle they also tell which vector
  // to name: the second if the first has length, otherwise the first.
  const [ma, mb] = [largo(a), largo(b)];
  if (theta === null) {
    throw new Falla(
      `No hay ángulo: «${ma > 0 ? B : A}» vale cero y un vector nulo no tiene dirección (su ángulo es «—», no 0° ni 90°).`,
    );
  }
  // The angle is written again over the spread so that datos carries it as a definite number, no
  // longer possibly null. The closing check sets the sine measured from the cross product against
  // the sine of the angle found.
  return {
    unidad: '°',
    avisos: p.avisos,
    datos: { ...datos, angulo: theta, moduloA: ma, moduloB: mb },
    geometria: angulos(p),
    pasos: [
      paso0(
        `El ángulo entre ${A} y ${B} se mide con los dos saliendo del MISMO punto, y va de 0° a 180° (no tiene sentido de giro).`,
      ),
      pasoPunto(p),
      paso('Paso 2 · los módulos', `|${A}| = ${conU(cif(ma), va.unidad)} · |${B}| = ${conU(cif(mb), vb.unidad)}`),
      paso(
        'Paso 3 · el ángulo',
        `cos θ = ${A}·${B} / (|${A}||${B}|) = ${cif(par.cos)} → θ = ${grados(theta)}${relacion(p, theta < 90 ? 'paralelos' : 'antiparalelos')}`,
      ),
      comprobacion(
        `sen θ = |${A}×${B}| / (|${A}||${B}|) = ${cif(par.sen)} y sen(${grados(theta)}) = ${cif(sen(theta))}`,
      ),
    ],
  };
}
