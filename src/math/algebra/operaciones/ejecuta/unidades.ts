/*
 * Answers four operations on physical units: converting an amount, listing the units of a
 * magnitude, searching the physical constants and checking that a formula is homogeneous. Each one
 * takes the raw text fields, throws a message for the user when they cannot be read, and otherwise
 * returns LaTeX, text and steps. The check has the longest path: it collects a dimension for each
 * letter, from the list given or from the sheet, evaluates each side of the formula with
 * quantities of those dimensions and compares what comes out. A formula that does not balance is
 * an ordinary answer there, not a failure.
 */
import type { ContextoOperacion } from '../../../../core/ajenos';
import { ErrorDimensional } from '../../../../core/comun/errores';
import { pelado } from '../../../../core/comun/texto';
import { CONST_FIS } from '../../../../core/evaluador/constantes';
import { evaluate } from '../../../../core/evaluador/despacho';
import { nombreTex, toLatex } from '../../../../core/evaluador/muestra';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { sugerencias } from '../../../../core/unidades/busca';
import { convert } from '../../../../core/unidades/convierte';
import { dimEq, dimName, siTexto } from '../../../../core/unidades/dimension';
import { familiaDe, familias, magnitudDe } from '../../../../core/unidades/familias';
import { bonito, format, unitLatex } from '../../../../core/unidades/formato';
import { parseUnit } from '../../../../core/unidades/lee';
import { quantity } from '../../../../core/unidades/magnitud';
import { type Dim, Quantity, type Unit } from '../../../../core/unidades/tipos';
import { lee, nombreDeHoja, nombresDeFormula } from '../../../formulas/lectura-llana';
import { nodoDe } from '../../sympy/texto/aPython';
import { separaNodo } from '../../sympy/texto/pegadas';
import { palabras, tabla, tex } from './escribe';
import { llano, numero, vacio } from './lee';
import { notaDePegadas } from './motor';
import { type Ejecuta, paso, type Respuesta } from './respuesta';

/**
 * Takes off the thin space that separates a unit from its number, since here the unit stands alone
 * in a table cell.
 */
const unidadTex = (u: string): string => unitLatex(u).replace(/^\\,/, '') || '\\text{(sin unidad)}';

const convertir: Ejecuta = (d, ctx) => {
  const [desde, hasta] = [d.desde?.trim() ?? '', d.hasta?.trim() ?? ''];
  // The message names the field that is missing: if the starting unit is there, it asks for the
  // target.
  if (!desde || !hasta)
    throw new Error(`Escribe la unidad ${desde ? 'a la que se pasa' : 'en la que está'}: km/h, atm, °C…`);
  const q = quantity(numero(d.valor, ctx, { omision: 1, unidad: desde }), desde);
  const r = convert(q, hasta);
  // One format for the LaTeX, the text and the number, so that the three show the same digits.
  const escribe = (x: Quantity): ReturnType<typeof format> => format(x, { sig: 10 });
  // True when either unit has a shifted zero, as °C has. No single factor links such a scale with
  // another, so the step explains the shift instead of showing a factor.
  const afin = [q, r].some((x) => x.unit?.offset);
  const familia = familiaDe(q.dim);
  // Converting one unit gives the factor itself: 1 km gives 1000 m. It is shown only when no unit
  // has a shifted zero.
  const uno = convert(quantity(1, desde), hasta);
  return {
    latex: `${escribe(q).latex} = ${escribe(r).latex}`,
    texto: escribe(r).texto,
    numero: escribe(r).valor,
    pasos: [
      paso('Clase de magnitud', palabras([familia, dimName(q.dim)].filter(Boolean).join(' — '))),
      afin
        ? paso('Escala afín', palabras('esta unidad tiene cero desplazado: primero se pasa a kelvin'))
        : paso('Factor', `1${unitLatex(q.unit?.texto ?? '')} = ${escribe(uno).latex}`),
      paso('En el SI', `${tex(q.si, 10)}\\ ${palabras(siTexto(q.dim))}`),
    ],
  };
};

/**
 * Shared by the search by name and the search by unit, which differ only in how they reach the
 * dimension. The name cell stays blank when it would repeat what is typed for the unit.
 */
const lista = (titulo: string, dim: Dim): Respuesta => {
  const unidades = sugerencias(dim);
  return {
    latex: tabla(
      ['\\text{símbolo}', '\\text{nombre}', '\\text{factor al SI}'],
      unidades.map((u) => [unidadTex(u.sym), palabras(u.nombre === u.escribir ? '' : u.nombre), tex(u.factor, 8)]),
      'l|l|l',
    ),
    texto: unidades.map((u) => bonito(u.sym)).join(', '),
    pasos: [paso('Clase de magnitud', palabras(titulo)), paso('Unidad del SI', palabras(siTexto(dim) || 'ninguna'))],
  };
};

const magnitud: Ejecuta = (d) => {
  const t = d.magnitud?.trim() ?? '';
  const busca = pelado(t);
  const todas = familias();
  // A full match is looked for in the whole list before a partial one. Otherwise a longer name
  // that contains the search and comes earlier would win over the exact one.
  const familia = todas.find((f) => pelado(f.nombre) === busca) ?? todas.find((f) => pelado(f.nombre).includes(busca));
  // The family's first unit stands for its dimension, so a family must have at least one unit.
  if (familia) return lista(familia.nombre, parseUnit(familia.unidades[0]!).dim);
  let unidad: Unit;
  try {
    // Reached only when no family name matches. A text such as m/s is then read as a unit, and the
    // units of the same dimension are listed.
    unidad = parseUnit(t);
  } catch {
    throw new Error(
      `No conozco «${t}» ni como clase de magnitud ni como unidad. Prueba con «presión», «energía» o «m/s».`,
    );
  }
  return lista(magnitudDe(unidad.dim) || dimName(unidad.dim), unidad.dim);
};

/**
 * Limits the rows shown, not the search: the count in the text and in the note is that of all the
 * matches.
 */
const CONSTANTES_MAX = 40;

const constantes: Ejecuta = (d) => {
  const busca = pelado(d.buscar?.trim() ?? '');
  // Symbol and description are searched as one text, and an empty busca is contained in any
  // string, so it lists everything.
  const halladas = CONST_FIS.filter(([simbolo, , , que]) => pelado(`${simbolo} ${que}`).includes(busca));
  if (halladas.length === 0) {
    throw new Error(`No encontré ninguna constante que se parezca a «${d.buscar?.trim()}».`);
  }
  // The number is given only when a single constant was found, because with several there is no
  // one value to hand on.
  return {
    latex: tabla(
      ['\\text{símbolo}', '\\text{valor}', '\\text{unidad}', '\\text{qué es}'],
      halladas
        .slice(0, CONSTANTES_MAX)
        .map(([simbolo, valor, unidad, que]) => [
          nombreTex(simbolo),
          tex(valor, 10),
          unidad ? unidadTex(unidad) : '',
          palabras(que),
        ]),
      'l|l|l|l',
    ),
    texto: `${halladas.length} ${halladas.length === 1 ? 'constante' : 'constantes'}`,
    numero: halladas.length === 1 ? halladas[0]![1] : null,
    nota:
      halladas.length > CONSTANTES_MAX
        ? `Se muestran ${CONSTANTES_MAX} de ${halladas.length}: busca por nombre.`
        : null,
  };
};

/**
 * Ways to say that a letter has no unit, compared after pelado. They all become the empty unit,
 * which differs from leaving the letter out: that is reported as missing.
 */
const SIN_UNIDAD = new Set(['', '1', 'adimensional', 'sin unidad', 'sin unidades', 'sin dimension', '-', '—']);
/**
 * Accepts «v [m/s]», «v: m/s» and «v = m/s», with the unit in the second group for brackets and in
 * the third for the others. A letter on its own does not match, so it is refused.
 */
const DATO = /^([\p{L}][\p{L}\d_{}]*)\s*(?:\[([^\]]*)\]|[:=]\s*(.*))$/u;

/** «v [m/s], a: m/s^2, t = s» */
function unidadesDeLetras(texto: string | undefined): Map<string, Unit> {
  const unidades = new Map<string, Unit>();
  for (const pieza of (texto ?? '').split(/[,;\n]/).map((p) => p.trim())) {
    // Lets a trailing comma or a blank line pass.
    if (!pieza) continue;
    const [, letra, entreCorchetes, tras] = DATO.exec(pieza) ?? [];
    if (!letra) {
      throw new Error(
        `No entiendo «${pieza}» en las unidades de las letras: escribe la letra y su unidad entre corchetes, así: v [m/s], a [m/s^2], t [s].`,
      );
    }
    // Braces go first, so v_{0} and v_0 are one letter. The name is then put in the form that
    // formulas use, because it is later looked up by the names found in the parsed tree.
    const escrito = letra.replace(/[{}]/g, '');
    const nombre = nombresDeFormula(nombreDeHoja(escrito) ?? escrito);
    // Compared after the names are unified, so v_0 [m] together with v_{0} [s] is refused instead
    // of the second one silently winning.
    if (unidades.has(nombre)) throw new Error(`La letra «${escrito}» tiene dos unidades en la lista.`);
    const unidad = (entreCorchetes ?? tras ?? '').trim();
    unidades.set(nombre, parseUnit(SIN_UNIDAD.has(pelado(unidad)) ? '' : unidad));
  }
  return unidades;
}

/**
 * Reading the sheet may throw. That counts as having no value, so the letter ends up in the list
 * of missing units instead of stopping the check with an unrelated error.
 */
function valorDeHoja(nombre: string, { scope }: ContextoOperacion): Valor | undefined {
  try {
    return scope?.get(nombre);
  } catch {
    return undefined;
  }
}

/**
 * A plain number in the sheet also gives null: only a quantity tells a dimension, so such a letter
 * still has to be declared.
 */
function deLaHoja(nombre: string, ctx: ContextoOperacion): Dim | null {
  const v = valorDeHoja(nombre, ctx);
  return v && isQuantity(v) ? v.dim : null;
}

const nombreDim = (dim: Dim): string => {
  const nombre = magnitudDe(dim) || dimName(dim);
  const si = siTexto(dim);
  return si ? `${nombre} (${si})` : nombre;
};

/** A side's dimension. The letters stand for amounts of no particular size, so that nothing cancels by chance. */
function dimensionDe(lado: Nodo, letras: ReadonlyMap<string, Dim>): Dim {
  // The letters get 1.3, 1.67, 2.04 and so on. If all were 1, a formula with 1/(a − b) would
  // divide by zero although its units are fine.
  const valores = new Map([...letras].map(([n, dim], i) => [n, new Quantity(1.3 + 0.37 * i, dim)]));
  const v = evaluate(lado, { get: (n) => valores.get(n), isLocal: (n) => valores.has(n) }, {});
  if (!isQuantity(v)) throw new Error('Cada lado de la fórmula tiene que dar un número con su unidad.');
  return v.dim;
}

const noCuadra = (por: string): Respuesta => ({
  latex: '\\text{NO es homogénea: algo está mal en la fórmula}',
  texto: 'no es homogénea',
  pasos: [paso('Qué no cuadra', palabras(por))],
});

const comprobar: Ejecuta = (d, ctx) => {
  if (vacio(d.expresion)) throw new Error('Escribe la fórmula que se comprueba, como v = v_0 + a*t.');
  const dadas = unidadesDeLetras(d.letras);
  // The declared letters are given to the reader as variables, and then to separaNodo as known
  // names for splitting letters written together. The splits made are told in the note.
  const leido = nodoDe(lee(llano(d.expresion), { esVariable: (n) => dadas.has(n) }));
  const { nodo = null, partidas = [] } = leido ? separaNodo(leido, [...dadas.keys()], (n) => valorDeHoja(n, ctx)) : {};
  // A comparison has two sides to match. A lone expression is one side, and the answer is then
  // simply what it measures.
  const lados = nodo?.type === 'cmp' ? [nodo.left, nodo.right] : nodo ? [nodo] : [];
  const nombres = new Set<string>();
  for (const lado of lados) freeNames(lado, { vars: nombres, funcs: new Set() });
  const letras = new Map<string, Dim>();
  const faltan: string[] = [];
  for (const n of nombres) {
    // pi is always the constant, but e is the constant only when the list does not give it a unit.
    if (n === 'pi' || (n === 'e' && !dadas.has(n))) continue;
    // The list given by the user wins over the sheet.
    const dim = dadas.get(n)?.dim ?? deLaHoja(n, ctx);
    if (dim) letras.set(n, dim);
    else faltan.push(n);
  }
  // The missing letters are gathered before throwing, so one message names them all.
  if (faltan.length > 0) {
    throw new Error(
      `No se puede comprobar: falta la unidad de ${faltan.map((f) => `«${f}»`).join(', ')}. Escríbela así: ${faltan[0]} [m/s]; con ${faltan[0]} [1] si no tiene.`,
    );
  }
  const enLista = paso(
    'Lo que mide cada letra',
    tabla(
      ['\\text{letra}', '\\text{mide}'],
      [...letras].map(([n, dim]) => [nombreTex(n), palabras(nombreDim(dim))]),
      'l|l',
    ),
  );
  let dims: Dim[];
  try {
    dims = lados.map((l) => dimensionDe(l, letras));
  } catch (error) {
    // Adding metres to seconds fails while a side is being evaluated, and that is itself the
    // verdict: not homogeneous. Any other error is a real failure and goes on up.
    if (!(error instanceof ErrorDimensional)) throw error;
    const r = noCuadra(error.message);
    return { ...r, pasos: [enLista, ...r.pasos!] };
  }
  const [izquierda, derecha] = dims as [Dim, Dim?];
  const porLado = lados.map((l, i) =>
    paso(
      lados.length === 1 ? 'La expresión' : i === 0 ? 'Lado izquierdo' : 'Lado derecho',
      `${toLatex(l)}:\\quad ${palabras(nombreDim(dims[i]!))}`,
    ),
  );
  // Both sides can be sound and still differ. For v = v_0 + a*t with v and v_0 in m/s, a in m/s^2
  // and t in s, the product a*t is m/s, so the sum holds and both sides agree.
  if (derecha && !dimEq(izquierda, derecha, true)) {
    const r = noCuadra(`Un lado mide ${nombreDim(izquierda)} y el otro ${nombreDim(derecha)}.`);
    return { ...r, pasos: [enLista, ...porLado, ...r.pasos!] };
  }
  return {
    latex: palabras(`${derecha ? 'Es homogénea: los dos lados miden' : 'Mide'} ${nombreDim(izquierda)}`),
    texto: derecha ? 'homogénea' : nombreDim(izquierda),
    pasos: [enLista, ...porLado],
    nota: [
      notaDePegadas(partidas),
      'Que las unidades cuadren no prueba que la fórmula sea correcta: no dice nada de los números puros, como el ½ de la energía cinética.',
    ]
      .join(' ')
      .trim(),
  };
};

export const unidades: Readonly<Record<string, Ejecuta>> = {
  unidades_convertir: convertir,
  unidades_magnitud: magnitud,
  constantes_fisicas: constantes,
  unidades_comprobar: comprobar,
};
