/*
 * Prepares series, sequence, recurrence and Laplace requests for the engine and hands back its
 * answer. Taylor and Fourier go through conGrafica, which awaits the exact answer first and then
 * builds a plot from the answer's own text, so the drawn series is the one that was returned. The
 * other operations read the fields themselves, turn them into a task object and pass it to
 * pregunta. The sequence path does the most checking: it accepts either the first terms or named
 * data, and reduces both to a first term and a step kept as text. Input it rejects ends in a
 * thrown Error with a Spanish message, before pregunta is reached.
 */
import type { ContextoOperacion, DatosOperacion, EspecGrafica } from '../../../../core/ajenos';
import { partirLista } from '../../../formulas/lectura-llana';
import { aPython } from '../../sympy/texto/aPython';
import { series as fichasSeries } from '../fichas/series';
import { transformadas } from '../fichas/transformadas';
import { num } from './escribe';
import { conPunto, conSaltos, llano, numero, renglonesDe, vacio } from './lee';
import { type Exacta, exacta, nombresDe, pregunta, Traduccion } from './motor';
import { curva, marca } from './plano';
import type { Ejecuta } from './respuesta';

/**
 * Indexes both lists by id for conGrafica. If an id were in both lists, the entry from
 * transformadas would win, because a Map keeps the last value given for a key.
 */
const fichas = new Map([...fichasSeries, ...transformadas].map((f) => [f.id, f]));

/** Answers as the engine does, and draws the series beside its function. */
const conGrafica =
  (id: string, grafica: (d: DatosOperacion, r: Exacta) => EspecGrafica | null): Ejecuta =>
  async (d, ctx) => {
    // The id is looked up on each call and the result is asserted to exist, so an id passed to
    // conGrafica has to be present in fichas.
    const r = await exacta(fichas.get(id)!)(d, ctx);
    return { ...r, grafica: vacio(d.expresion) ? null : grafica(d, r) };
  };

const ROJA = { color: '#dc2626', style: 'dash' } as const;

function graficaTaylor(d: DatosOperacion, { texto }: Exacta): EspecGrafica | null {
  // Cuts the remainder term and whatever follows it, since only the polynomial can be drawn: «1 +
  // x + O(x**2)» becomes «1 + x». With the s flag the cut also runs across line breaks.
  const serie = texto.replace(/\s*\+\s*O\(.*$/s, '').trim();
  if (!serie) return null;
  const [variable = 'x'] = nombresDe(d.variable);
  let c = 0;
  try {
    // Evaluated with an empty context instead of the user's, so a centre that depends on a letter
    // throws and c keeps its 0.
    c = numero(d.centro, {}, { omision: 0 });
  } catch {
    // a centre with letters: the window stays at the origin
  }
  const nombre = c === 0 ? 'Maclaurin' : 'Taylor';
  // The window is 12 units wide around the centre and has a fixed height: c = 2 shows x from -4 to
  // 8 and y from -4 to 4.
  return {
    traces: [
      curva(llano(d.expresion), variable),
      curva(serie, variable, { ...ROJA, label: `${nombre} (${d.terminos || 6} términos)` }),
      marca(c, 'centro', { style: 'dot', grosor: 1.4, color: '#94a3b8' }),
    ],
    view: { x0: c - 6, x1: c + 6, y0: -4, y1: 4, auto: false },
    titulo: `${nombre} frente a la función`,
    pie: 'se ve dónde la serie se pega a la curva y dónde se despega',
  };
}

function graficaFourier(d: DatosOperacion, { texto }: Exacta): EspecGrafica | null {
  const [variable = 'x'] = nombresDe(d.variable);
  if (!texto.trim()) return null;
  return {
    traces: [
      curva(llano(d.expresion), variable),
      curva(texto.trim(), variable, { ...ROJA, label: `serie (${d.terminos || 5} términos)` }),
    ],
    view: { x0: -7, x1: 7, auto: true },
    titulo: 'Serie de Fourier frente a la función',
    pie: 'cuántos términos hacen falta para parecerse',
  };
}

interface Progresion {
  a1: string;
  paso: string;
}

/** «a1 = 3, d = 4» */
function porDatos(piezas: readonly string[], letra: string, ley: string, ctx: ContextoOperacion): Progresion {
  const datos: Record<string, string> = {};
  for (const pieza of piezas) {
    // The capturing group splits at the first equals sign only and keeps the rest whole: «a1 = 3»
    // gives «a1 », « 3» and an empty tail that is ignored.
    const [nombre = '', valor = ''] = pieza.split(/=(.*)/s);
    // Makes the ways of writing a subscript equal: «A_{1}», «a_1» and «a 1» all become «a1».
    const clave = nombre.replace(/[\s_{}]/g, '').toLowerCase();
    if (clave !== 'a1' && clave !== 'a' && clave !== letra) {
      throw new Error(`No conozco «${nombre.trim()}»: los datos son a1 y ${letra} (${ley}).`);
    }
    // Called only so that an unreadable value throws here. The number is dropped and the text is
    // stored, so «1/3» travels on as a fraction and not as a rounded decimal. A name given twice
    // keeps its last value.
    numero(valor, ctx);
    datos[clave === 'a' ? 'a1' : clave] = valor.trim();
  }
  if (!datos.a1) throw new Error('Falta a1, el primer término.');
  if (!datos[letra]) throw new Error(`Falta ${letra}, ${ley}.`);
  return { a1: datos.a1, paso: datos[letra] };
}

/** The law of the first terms, which all of them have to follow. */
function porTerminos(piezas: readonly string[], geometrica: boolean, ctx: ContextoOperacion): Progresion {
  const v = piezas.map((p) => numero(p, ctx));
  // The largest magnitude sets the scale of the tolerance below: with terms near 1e6, a deviation
  // of up to 1e-3 is accepted as rounding.
  const talla = Math.max(...v.map(Math.abs));
  // The cast relies on sucesion, which has already refused lists with fewer than two terms.
  const [a, b] = v as [number, number];
  if (geometrica && a === 0) {
    throw new Error('El primer término es 0: en una progresión geométrica todos serían 0 y no hay razón que calcular.');
  }
  const ley = geometrica ? b / a : b - a;
  for (let k = 2; k < v.length; k++) {
    const [previo, actual] = [v[k - 1]!, v[k]!];
    // The geometric test multiplies instead of dividing, so a zero previous term does no harm
    // here. For 3, 6, 13 the law is 2 and the third term misses by 13 - 6 · 2 = 1.
    const falla = geometrica ? actual - previo * ley : actual - previo - ley;
    if (Math.abs(falla) <= 1e-9 * talla) continue;
    const otra = geometrica ? (previo === 0 ? 'no estar definida' : num(actual / previo)) : num(actual - previo);
    throw new Error(
      geometrica
        ? `No es geométrica: la razón pasa de ${num(ley)} a ${otra} en el término ${k + 1}.`
        : `No es aritmética: la diferencia pasa de ${num(ley)} a ${otra} en el término ${k + 1}.`,
    );
  }
  const [primero, segundo] = piezas as [string, string];
  // The step is built from the typed text, not from the numbers compared above, so it stays exact:
  // «3, 7, 11» gives «(7) - (3)». The parentheses keep a term such as «1 - 2» together.
  return { a1: primero, paso: geometrica ? `(${segundo})/(${primero})` : `(${segundo}) - (${primero})` };
}

const sucesion: Ejecuta = (d, ctx) => {
  const geometrica = d.tipo === 'geometrica';
  const [letra, ley, tope] = geometrica ? (['r', 'la razón', 200] as const) : (['d', 'la diferencia', 500] as const);
  const n = d.n?.trim() ?? '';
  if (!n) throw new Error('Falta n, el término que se pide.');
  // The pattern admits digits only, so signs, decimals and exponents fail before Number is
  // compared with the limit, 200 for geometric and 500 for arithmetic sequences.
  if (!/^\d+$/.test(n) || Number(n) < 1 || Number(n) > tope) {
    throw new Error(`n es un número entero de 1 a ${tope}.`);
  }
  const texto = llano(d.terminos);
  const ejemplo = `a1 = …, ${letra} = …`;
  if (!texto) throw new Error(`Escribe los primeros términos separados por comas (o ${ejemplo}).`);
  // With named data, a comma followed directly by a digit is taken as a decimal comma: «a1 = 3,5,
  // d = 2» splits into «a1 = 3,5» and «d = 2». Plain term lists are left to partirLista.
  const piezas = texto.includes('=') ? texto.split(/[;\n]|,(?!\d)/).map((p) => p.trim()) : partirLista(texto);
  const conDatos = piezas.filter((p) => p.includes('=')).length;
  if (conDatos > 0 && conDatos < piezas.length) {
    throw new Error(
      `Escribe o bien los términos («3, 7, 11») o bien los datos («a1 = 3, ${letra} = 4»), sin mezclarlos.`,
    );
  }
  if (conDatos === 0 && piezas.length < 2) {
    throw new Error(`Con un solo término no se sabe ${ley}: escribe al menos dos (o ${ejemplo}).`);
  }
  const { a1, paso } = conDatos > 0 ? porDatos(piezas, letra, ley, ctx) : porTerminos(piezas, geometrica, ctx);
  const t = new Traduccion(ctx, []);
  const tarea = { operacion: 'sucesion', tipo: d.tipo ?? '', a1: t.formula(a1), paso: t.formula(paso), n };
  return pregunta(tarea, ctx);
};

/** A letter with primes behind it is a function to be found. */
const INCOGNITA = /(?<![\p{L}_])(\p{L})\s*['’′]+/gu;
/** u(t − a) is the unit step; in 3u(t − 1) too. */
const ESCALON = /(?<![\p{L}_])u\s*\(/gu;

const NOTA_ESCALON = 'u(t − a) se ha leído como el escalón unitario de Heaviside: vale 0 antes de a y 1 desde a.';

const laplace: Ejecuta = async (d, ctx) => {
  const texto = conPunto(conSaltos(d.expresion)).replace(/[’′]/g, "'");
  // The Set keeps one entry per letter: «y'' + y'» asks for y once. An empty list means there is
  // no differential equation, just an expression to transform.
  const funciones = [...new Set([...texto.matchAll(INCOGNITA)].map((m) => m[1]!))];
  const leida = texto.replace(ESCALON, 'heaviside(');
  // The note is added only when the replacement changed something, so the reader learns about the
  // step reading only if it was applied.
  const nota = leida === texto ? '' : NOTA_ESCALON;
  const t = new Traduccion(ctx, ['t']);
  if (funciones.length === 0) {
    return pregunta(
      { operacion: 'laplace', expresion: t.formula(leida) },
      ctx,
      [nota, t.nota].filter(Boolean).join(' '),
    );
  }
  // Marks each function found as depending on t, for example { y: 't' }, so that aPython can tell
  // the unknown functions from ordinary letters.
  const incognitas = Object.fromEntries(funciones.map((f) => [f, 't']));
  const expresion = aPython(leida, { varEDO: 't', incognitas });
  return pregunta({ operacion: 'laplace', expresion, funciones: funciones.join(' ') }, ctx, nota);
};

/** a(n + 1) is a term here, where formulas read a product: the engine takes it as it was typed. */
const recurrencia: Ejecuta = (d, ctx) =>
  pregunta(
    {
      operacion: 'recurrencia',
      expresion: conPunto(d.expresion),
      condiciones: renglonesDe(d.condiciones).map(conPunto).join('\n'),
      variable: nombresDe(d.variable)[0] ?? 'n',
    },
    ctx,
  );

export const series: Readonly<Record<string, Ejecuta>> = {
  recurrencia,
  taylor: conGrafica('taylor', graficaTaylor),
  fourier: conGrafica('fourier', graficaFourier),
  sucesion,
  laplace,
};
