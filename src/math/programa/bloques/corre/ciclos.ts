import {
  isConjunto,
  isMatrix,
  isNumber,
  isQuantity,
  isTexto,
  Texto,
  type Valor,
} from '../../../../core/evaluador/valores';
import { dimEq } from '../../../../core/unidades/dimension';
import { Quantity } from '../../../../core/unidades/tipos';
import type { FuenteCada, OrdenDe } from '../compila/codigo';
import type { TipoCiclo } from '../tipos';
import { Alto } from './cuenta';
import { seCumple } from './decide';
import { corto, dicho } from './escribe';
import { agrupado, MAX_PASOS } from './limites';
import type { Marco } from './marco';
import { type Ordenes, type Proceso, Senal } from './proceso';

type Ciclo = OrdenDe<TipoCiclo>;

/** One round of a loop: whether it goes on, and if not, how it ended. */
function vuelta(ciclo: Ciclo, marco: Marco, p: Proceso, n: number): Senal {
  try {
    return daVuelta(ciclo, marco, p, n);
  } catch (error) {
    if (error instanceof Alto) p.sinFin(ciclo.id, n);
    throw error;
  }
}

function daVuelta(ciclo: Ciclo, marco: Marco, p: Proceso, n: number): Senal {
  const senal = p.corre(ciclo.cuerpo, marco);
  p.traza?.vuelta(marco, ciclo.id, n, 'var' in ciclo ? ciclo.var : null, ciclo.columnas);
  if (senal === Senal.romper || senal === Senal.devolver) return senal;
  p.paso(ciclo.id);
  return Senal.sigue;
}

/** Outside the loop a «romper» has done its work. */
const alSalir = (senal: Senal): Senal => (senal === Senal.devolver ? senal : Senal.sigue);

/** Gives the loop's variable one value after another. */
function conVariable(
  ciclo: OrdenDe<'para' | 'paracada'>,
  marco: Marco,
  p: Proceso,
  cuantos: number,
  valor: (i: number) => Valor,
): Senal {
  marco.ciclos.push(ciclo.var);
  try {
    for (let i = 0; i < cuantos; i++) {
      marco.recibe(ciclo.var, valor(i));
      const senal = vuelta(ciclo, marco, p, i + 1);
      if (senal !== Senal.sigue) return alSalir(senal);
    }
    return Senal.sigue;
  } finally {
    marco.ciclos.pop();
  }
}

function numero(v: Valor, que: string): Quantity {
  if (isQuantity(v) && !Number.isNaN(v.si)) return v;
  throw new Alto(`«${que}» tiene que ser un número, y es ${dicho(v)}.`);
}

const deUnaClase = (a: Quantity, b: Quantity): boolean => dimEq(a.dim, b.dim, true);

/** Without a step it is 1 of the unit that is shown, which only SI units leave without doubt. */
function sinPaso(a: Quantity, b: Quantity): number {
  const conversion = [a, b].find(({ unit }) => unit && unit.factor !== 1);
  if (conversion) {
    throw new Alto(
      `De ${corto(a)} a ${corto(b)}, ¿de cuánto en cuánto? Ponle un paso, por ejemplo 1 ${conversion.unit!.texto}.`,
    );
  }
  return 1;
}

function pasoDe(paso: Quantity, a: Quantity): number {
  // From 0 °C to 100 °C in steps of 10 °C: the step is a difference.
  const si = paso.si - (paso.unit?.offset ?? 0);
  if (!deUnaClase(paso, a)) {
    throw new Alto(
      `El paso (${corto(paso)}) y el principio (${corto(a)}) son de distinta clase: ponles la misma unidad.`,
    );
  }
  if (!si) throw new Alto('El paso es 0: así nunca se llega al final. Escribe cuánto se suma en cada vuelta.');
  return si;
}

/** How often a loop that counts goes round, both ends included. Rounding noise of the step is forgiven. */
const vueltasDe = (a: number, b: number, paso: number): number => Math.max(0, Math.floor((b - a) / paso + 1e-9) + 1);

function cuenta(a: Quantity, b: Quantity, paso: Quantity | null): { cuantos: number; valor: (i: number) => Quantity } {
  if (!deUnaClase(a, b)) {
    throw new Alto(`«desde» (${corto(a)}) y «hasta» (${corto(b)}) son de distinta clase: ponles la misma unidad.`);
  }
  const si = paso ? pasoDe(paso, a) : sinPaso(a, b);
  const unidad = a.unit ?? b.unit;
  return { cuantos: vueltasDe(a.si, b.si, si), valor: (i) => new Quantity(a.si + i * si, a.dim, unidad) };
}

function elementos(v: Valor): readonly Valor[] {
  if (isMatrix(v)) return v.data.flat();
  if (isConjunto(v)) return v.elems;
  if (isTexto(v)) return v.lista ?? [...v.texto].map((letra) => new Texto(letra));
  throw new Alto(
    `«para cada» recorre un vector, un texto, un conjunto o un rango, y ${corto(v)} no es nada de eso. Para contar escribe 1..${isQuantity(v) ? corto(v) : 'n'}.`,
  );
}

function recorrido(en: FuenteCada, marco: Marco, p: Proceso): { cuantos: number; valor: (i: number) => Valor } {
  if (en.f === 'rango') {
    return cuenta(numero(p.valor(en.a, marco), 'en (desde)'), numero(p.valor(en.b, marco), 'en (hasta)'), null);
  }
  const lista = en.f === 'lista' ? en.valores.map((v) => p.valor(v, marco)) : elementos(p.valor(en.valor, marco));
  return { cuantos: lista.length, valor: (i) => lista[i]! };
}

function veces(v: Valor): number {
  const n = isNumber(v) ? Math.round(v.si) : Number.NaN;
  if (isQuantity(v) && Math.abs(n - v.si) <= 1e-9) return n;
  throw new Alto(`«repetir … veces» necesita un número entero de veces, y es ${dicho(v)}.`);
}

export const CICLOS: Pick<Ordenes, TipoCiclo> = {
  para(ciclo, marco, p) {
    const a = numero(p.valor(ciclo.desde, marco), 'desde');
    const b = numero(p.valor(ciclo.hasta, marco), 'hasta');
    const paso = ciclo.paso && numero(p.valor(ciclo.paso, marco), 'paso');
    const { cuantos, valor } = cuenta(a, b, paso);
    return conVariable(ciclo, marco, p, cuantos, valor);
  },
  paracada(ciclo, marco, p) {
    const { cuantos, valor } = recorrido(ciclo.en, marco, p);
    if (cuantos > MAX_PASOS) {
      throw new Alto(
        `Ese «para cada» daría ${agrupado(cuantos)} vueltas: más de las ${agrupado(MAX_PASOS)} que se permiten.`,
      );
    }
    return conVariable(ciclo, marco, p, cuantos, valor);
  },
  veces(ciclo, marco, p) {
    const n = veces(p.valor(ciclo.cuantas, marco));
    for (let i = 1; i <= n; i++) {
      const senal = vuelta(ciclo, marco, p, i);
      if (senal !== Senal.sigue) return alSalir(senal);
    }
    return Senal.sigue;
  },
  mientras(ciclo, marco, p) {
    for (let i = 1; ; i++) {
      p.donde = ciclo.id;
      const sigue = seCumple(ciclo.cond, marco, p, 'mientras', ciclo.id);
      p.sacaDudas();
      if (!sigue) return Senal.sigue;
      const senal = vuelta(ciclo, marco, p, i);
      if (senal !== Senal.sigue) return alSalir(senal);
    }
  },
  repetir(ciclo, marco, p) {
    for (let i = 1; ; i++) {
      const senal = vuelta(ciclo, marco, p, i);
      if (senal !== Senal.sigue) return alSalir(senal);
      p.donde = ciclo.id;
      const acaba = seCumple(ciclo.cond, marco, p, 'hasta', ciclo.id);
      p.sacaDudas();
      if (acaba) return Senal.sigue;
    }
  },
};
