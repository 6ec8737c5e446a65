/*
 * Runs the two operations that isolate a letter in a formula, both through runners obtained from
 * the exact engine. One adds a graph to the result; the other first converts the user's known
 * values to SI numbers, then combines the notes about units and signs. The runners are built once,
 * when the module loads, and shared by later calls.
 */
import type { ContextoOperacion } from '../../../../core/ajenos';
import { coma, menos } from '../../../../core/comun/texto';
import { isQuantity } from '../../../../core/evaluador/valores';
import { format } from '../../../../core/unidades/formato';
import { hojaDe, nombresDeFormula, valor } from '../../../formulas/lectura-llana';
import { nombrePy } from '../../sympy/texto/nombres';
import { ENTRE_DATOS } from '../datos';
import { ecuacionesYSistemas } from '../fichas/ecuaciones';
import { exacto } from './escribe';
import { graficaDespeje } from './grafica-despeje';
import { llano } from './lee';
import { exacta, nombresDe } from './motor';
import type { Ejecuta } from './respuesta';

interface Datos {
  valores: string;
  nota: string;
  /** The letters that have them. */
  nombres: string[];
}

/** «v_0 = 0, a = 9,8 m/s^2» as the engine takes them: numbers in SI units. */
function datosConocidos(escritos: string | undefined, { scope }: ContextoOperacion): Datos {
  let conUnidad = false;
  const nombres: string[] = [];
  const valores = llano(escritos)
    .split(ENTRE_DATOS)
    .filter((t) => t.trim())
    .map((dato) => {
      // Cuts at the first equals sign only, and the s flag lets the value run over line breaks. «a
      // = 9,8 m/s^2» gives the name a and the value 9,8 m/s^2.
      const [nombre = '', cuanto = ''] = dato.split(/=(.*)/s);
      if (!nombre.trim() || !cuanto.trim()) {
        throw new Error(`«${dato.trim()}» no es un dato: escribe la letra, «=» y su valor, así: a = 9.8.`);
      }
      const v = valor(cuanto, { ambito: scope });
      if (!isQuantity(v)) throw new Error(`El valor de ${nombre.trim()} tiene que ser un número.`);
      // One value with a dimension is enough to set the flag for the whole list, and it stays set.
      conUnidad ||= !v.isDimensionless();
      nombres.push(nombresDeFormula(nombre.trim()));
      // The name is stored in its formula form and written in its Python form, so that nombres and
      // valores name the same letters in the same order.
      return `${nombrePy(nombres.at(-1)!)} = ${exacto(v.si)}`;
    });
  const nota = conUnidad ? 'Los datos con unidad se han pasado al SI, y el resultado también está en él.' : '';
  return { valores: valores.join(', '), nota, nombres };
}

/** Two results, one of them negative: which one is meant when a time is sought, in decimals. */
function cualVale(texto: string, { scope }: ContextoOperacion): string {
  // Splits only where a new «name =» follows, so decimal commas survive: «t = 1,5, t = -2» gives
  // two results, 1,5 and -2.
  const dichos = texto.split(/[,;]\s*(?=[^,;=]+=)/).map((t) => t.split('=')[1] ?? '');
  if (dichos.length !== 2) return '';
  try {
    const [a, b] = dichos.map((t) => valor(t, { ambito: scope })).map((v) => (isQuantity(v) ? v.si : Number.NaN));
    // Opposite signs make the product negative. The negated form also catches NaN, from a result
    // that is not a quantity, and a zero, where no choice by sign is offered.
    if (!(a! * b! < 0)) return '';
    const [uno, otro, positivo] = [a!, b!, Math.max(a!, b!)].map((x) => menos(coma(format(x).texto)));
    return `Salen dos resultados (${uno} y ${otro}). Si buscas un tiempo, una masa o una longitud, vale el positivo: ${positivo}.`;
  } catch {
    return '';
  }
}

/**
 * The non-null assertion relies on both ids existing in ecuacionesYSistemas, so renaming one there
 * means changing it here.
 */
const porPasos = (id: string) => exacta(ecuacionesYSistemas.find((f) => f.id === id)!, 'despejar_super');
const despejar = porPasos('despejar_pasos');
const calcular = porPasos('despejar_calcular');

export const despejes: Readonly<Record<string, Ejecuta>> = {
  async despejar_pasos(d, ctx) {
    const r = await despejar(d, ctx);
    // The graph needs the finished result, so it comes after the await. If no variable can be
    // read, x is used.
    return { ...r, grafica: graficaDespeje(nombresDe(d.variable)[0] ?? 'x', r, hojaDe(ctx.scope).esVariable) };
  },
  async despejar_calcular(d, ctx) {
    const { valores, nota, nombres } = datosConocidos(d.valores, ctx);
    // The converted values replace the typed ones, and the letters travel separately as the third
    // argument.
    const r = await calcular({ ...d, valores }, ctx, nombres);
    // Units first, then the engine's own note, then the advice on signs; empty ones are dropped so
    // that no stray spaces remain.
    return { ...r, nota: [nota, r.nota, cualVale(r.texto ?? '', ctx)].filter(Boolean).join(' ') };
  },
};
