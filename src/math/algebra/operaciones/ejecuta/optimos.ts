/*
 * Answers four optimisation operations, looked up by id in the record at the end. The two-variable
 * linear one is solved through programaLineal, whose single result feeds the text, the drawing,
 * the chart and the steps. Extremes and the numeric optimum are delegated to the engine, and a
 * chart is then built from what it returned. The linear problem of several unknowns is only
 * rewritten line by line before the engine is asked.
 */
import type { ContextoOperacion, DatosOperacion, EspecGrafica } from '../../../../core/ajenos';
import { optimizacion } from '../fichas/optimizacion';
import { region } from '../figuras/region';
import { conDecimales, num, palabras, rejilla, suma, tabla, tex } from './escribe';
import { listaConPunto, llano, numero, renglonesDe, vacio } from './lee';
import { type Exacta, exacta, nombresDe, pregunta, Traduccion } from './motor';
import { curva, marca, ventana } from './plano';
import { graficaLineal, programaLineal } from './programa';
import { type Ejecuta, paso } from './respuesta';

/**
 * The ! only silences the type check: an id absent from optimizacion would hand undefined to
 * exacta.
 */
const ficha = (id: string) => optimizacion.find((f) => f.id === id)!;

const linealGrafico: Ejecuta = ({ problema }, ctx) => {
  const p = programaLineal(problema, ctx);
  const { sentido, vars, obj, restricciones, vertices, optimo } = p;
  const [x, y] = vars;
  const punto = (v: readonly number[]): string => `(${v.map((x) => tex(x, conDecimales(x))).join(',\\ ')})`;
  // Coefficients of 1 and -1 lose their digit and zero terms vanish, so a = [1, -3] with c = 0
  // gives the pieces x and -3y.
  const objetivo = [
    ...obj.a.flatMap((a, i) => (a === 0 ? [] : [`${a === 1 ? '' : a === -1 ? '-' : tex(a, 4)}${vars[i]}`])),
    ...(obj.c === 0 ? [] : [tex(obj.c, 4)]),
  ];
  return {
    latex: `\\text{${sentido === 'max' ? 'Máximo' : 'Mínimo'}: }\\ z = ${tex(optimo.z)}\\quad\\text{en}\\quad ${x} = ${tex(optimo.p[0])},\\ ${y} = ${tex(optimo.p[1])}`,
    texto: `z = ${num(optimo.z)} en (${optimo.p.map((x) => num(x, conDecimales(x))).join(', ')})`,
    numero: optimo.z,
    svg: region(p),
    grafica: graficaLineal(p),
    pasos: [
      paso('Función objetivo', `z = ${suma(objetivo)}`),
      paso(
        'Restricciones',
        rejilla(
          'l',
          restricciones.map((r) => [palabras(r.txt)]),
        ),
      ),
      paso(
        'Vértices de la región factible',
        tabla(
          ['\\#', `(${x},\\ ${y})`, 'z'],
          vertices.map((v, i) => [`${i + 1}`, punto(v.p), tex(v.z)]),
        ),
      ),
    ],
    nota: 'El óptimo de un problema lineal siempre está en un vértice de la región factible (o en toda una arista si hay empate).',
  };
};

const extremos: Ejecuta = async (d, ctx) => {
  // Exactly one filled end is rejected; both filled or both empty go on to the engine.
  if (vacio(d.a) !== vacio(d.b)) {
    throw new Error(
      'Para los extremos ABSOLUTOS escribe los dos extremos del intervalo, «desde» y «hasta» (o deja los dos vacíos para los relativos).',
    );
  }
  const r = await exacta(ficha('extremos'))(d, ctx);
  return { ...r, grafica: graficaExtremos(d, r, ctx) };
};

function vistaDe(criticos: readonly number[], intervalo: readonly number[]): EspecGrafica['view'] {
  const vistos = [...criticos, ...intervalo];
  // Without this exit, Math.min and Math.max of nothing would give infinite ends.
  if (vistos.length === 0) return { auto: true };
  const [menor, mayor] = [Math.min(...vistos), Math.max(...vistos)];
  // a lone point is seen with the origin; outside an interval nothing was asked
  const lejos = Math.max(2, Math.abs(menor));
  // A lone 5 is seen from 0 to 10, and a lone 1 from -1 to 3, because the reach is at least 2.
  if (menor === mayor) return ventana(menor - lejos, menor + lejos, 0);
  // An interval from 0 to 10 widens by a tenth, to -1 and 11; critical points -1 and 1 alone get
  // 0.8 of their width, -2.6 to 2.6.
  return ventana(menor, mayor, intervalo.length > 0 ? 0.1 : 0.8);
}

function graficaExtremos(d: DatosOperacion, { texto }: Exacta, ctx: ContextoOperacion): EspecGrafica | null {
  const comoNumero = (t: string | undefined): number => {
    try {
      return numero(t, ctx);
    } catch {
      // an end that was left empty, or a point with letters in it
      return Number.NaN;
    }
  };
  const [variable = 'x', otra] = nombresDe(d.variable);
  if (otra) return null;
  // The points are read back from the engine's text; pieces that give no finite number become NaN
  // and drop out here.
  const criticos = texto.split(',').map(comoNumero).filter(Number.isFinite);
  const intervalo = [d.a, d.b].map(comoNumero).filter(Number.isFinite);
  return {
    traces: [curva(llano(d.expresion), variable), ...criticos.map((x) => marca(x, `${variable} = ${num(x, 4)}`))],
    view: vistaDe(criticos, intervalo),
    titulo: 'La función y sus puntos críticos',
    pie: 'cada línea roja es un punto donde la derivada se anula',
  };
}

const optimoNumerico: Ejecuta = async (d, ctx) => {
  const r = await exacta(ficha('optimo_numerico'))(
    { ...d, inicial: listaConPunto(d.inicial, nombresDe(d.variables).length) },
    ctx,
  );
  const [variable, otra] = nombresDe(d.variables);
  // Only a problem of one variable with a numeric solution gets a chart; otherwise the engine's
  // answer goes back unchanged.
  const en = variable && !otra ? r.soluciones?.[0]?.[variable] : null;
  if (typeof en !== 'number') return r;
  return {
    ...r,
    grafica: {
      traces: [curva(llano(d.expresion), variable!), marca(en, `${variable} = ${num(en)}`)],
      view: ventana(en - 2, en + 2, 0.3),
      titulo: 'La función y el óptimo encontrado',
      pie: 'la línea roja marca dónde se para la búsqueda',
    },
  };
};

/** The word in front of the goal is the engine's own; each line goes through the reader of formulas. */
const variasIncognitas: Ejecuta = ({ problema }, ctx) => {
  // One translator serves every line, so its note is read only after the last line has gone
  // through.
  const t = new Traduccion(ctx, []);
  const lineas = renglonesDe(problema).map((linea) => {
    // «max z = 3x + 5y» splits into «max z =» and «3x + 5y»; a restriction leaves the head empty.
    // Every part is optional, so the match cannot fail.
    const [, cabeza = '', resto] = /^(m[aáií]\p{L}*\.?:?\s*(?:\p{L}\s*=)?)?\s*(.*)$/isu.exec(linea)!;
    return `${cabeza} ${t.formula(resto)}`.trim();
  });
  return pregunta({ operacion: 'lineal_scipy', problema: lineas.join('\n') }, ctx, t.nota);
};

export const optimos: Readonly<Record<string, Ejecuta>> = {
  lineal_scipy: variasIncognitas,
  lineal_grafico: linealGrafico,
  extremos,
  optimo_numerico: optimoNumerico,
};
