import type { DatosOperacion, EspecGrafica } from '../../../../core/ajenos';
import { conDecimales } from '../../../../kits/coma-decimal';
import { rk4Paso } from '../../../calculo/edo-metodos/rk4';
import { lee } from '../../../formulas/lectura-llana';
import { tareaDeSentencia } from '../../sympy/formula/decide';
import { exacto, num, tabla, tex } from './escribe';
import { funcionDe } from './funcion';
import { conPunto, conSaltos, listaConPunto, numero, renglonesDe } from './lee';
import { type Exacta, nombresDe, pregunta, Traduccion, variablesPy } from './motor';
import { ventana } from './plano';
import { type Ejecuta, FalloConPasos, paso } from './respuesta';

const conApostrofos = (t: string | undefined): string =>
  conPunto(conSaltos(t)).replace(/[′’]/g, "'").replaceAll('″', "''");
const una = (t: string | undefined, omision: string): string => variablesPy(t)[0] ?? omision;

/** What only the formula reader of the sheet understands: δ, u(t − a), Leibniz's fractions. */
const DE_LA_HOJA = /[\\{]|delta|dirac|δ|heaviside|(?<!\p{L})u\s*\(|d\s*[a-z]\s*\/\s*d\s*[a-z]/iu;

function comoEnLaHoja(ecuacion: string) {
  try {
    const d = tareaDeSentencia(lee(ecuacion), null);
    return 'tarea' in d && d.tarea.operacion === 'edo' ? d.tarea : null;
  } catch {
    return null;
  }
}

const edo: Ejecuta = (d, ctx) => {
  const condiciones = renglonesDe(d.condiciones)
    // y(0,5) = 1: the unknown function takes one number
    .map((c) => conDecimales(conApostrofos(c), '.'))
    .join('\n');
  const ecuacion = conApostrofos(d.expresion);
  const deHoja = DE_LA_HOJA.test(d.expresion ?? '') ? comoEnLaHoja(ecuacion) : null;
  const tarea = deHoja
    ? { ...deHoja, ...(condiciones && { condiciones }) }
    : {
        operacion: 'edo',
        expresion: ecuacion,
        condiciones,
        dependiente: una(d.dependiente, 'y'),
        independiente: una(d.independiente, 'x'),
      };
  return pregunta(tarea, ctx);
};

const clasifica: Ejecuta = (d, ctx) =>
  pregunta(
    {
      operacion: 'edo_clasificar',
      expresion: conApostrofos(d.expresion),
      dependiente: una(d.dependiente, 'y'),
      independiente: una(d.independiente, 'x'),
    },
    ctx,
  );

const sistema: Ejecuta = (d, ctx) =>
  pregunta(
    {
      operacion: 'edo_sistema',
      expresion: renglonesDe(d.expresion).map(conApostrofos).join('\n'),
      funciones: variablesPy(d.funciones).join(' ') || 'x y',
      independiente: una(d.independiente, 't'),
    },
    ctx,
  );

const COLORES = ['#2563eb', '#dc2626', '#16a34a', '#a855f7', '#ea580c'];

function graficaDe({ vivo }: Exacta, d: DatosOperacion): EspecGrafica | null {
  if (!vivo?.curvas.length) return null;
  const [variable = 't'] = nombresDe(d.independiente);
  const ts = vivo.curvas.flatMap(({ pts }) => pts.map(([t]) => t));
  return {
    traces: vivo.curvas.map(({ nombre, pts }, i) => ({
      tipo: 'puntos',
      datos: pts.map(([t, y]) => `${exacto(t)},${exacto(y)}`).join('; '),
      label: `${nombre}(${variable})`,
      grosor: 2.4,
      color: COLORES[i % COLORES.length]!,
    })),
    view: ventana(Math.min(...ts), Math.max(...ts), 0.05) ?? { auto: true },
    ejes: { xlab: variable, ylab: '' },
    titulo: `Solución numérica (${d.metodo || 'RK45'})`,
    pie: 'los puntos que devolvió el integrador',
  };
}

const numerica: Ejecuta = async (d, ctx) => {
  const funciones = nombresDe(d.funciones);
  const t = new Traduccion(ctx, [...funciones, ...nombresDe(d.independiente)]);
  const r = await pregunta(
    {
      operacion: 'edo_scipy',
      expresion: t.renglones(d.expresion),
      funciones: variablesPy(d.funciones).join(' ') || 'y',
      independiente: una(d.independiente, 't'),
      y0: listaConPunto(d.y0, funciones.length),
      t0: t.formula(d.t0) || '0',
      t1: t.formula(d.t1) || '2',
      puntos: (d.puntos ?? '').trim(),
      metodo: d.metodo ?? 'RK45',
    },
    ctx,
    t.nota,
  );
  return { ...r, grafica: graficaDe(r, d) };
};

type F = (x: number, y: number) => number;

const pasoRK4 = (f: F, x: number, y: number, h: number): number =>
  rk4Paso((t, [u]) => [f(t, u!)], x, [y], h)?.[0] ?? Number.NaN;

const PASOS_MAX = 5000;
const FILAS = 41;

const NOTA =
  'La diferencia entre las dos columnas es el error que comete Euler; con el mismo paso, RK4 es mucho más fino.';

const eulerYRK4: Ejecuta = (d, ctx) => {
  const f = funcionDe(d.expresion, ['x', 'y'], ctx) as F;
  const [x0, y0] = [numero(d.x0, ctx, { omision: 0 }), numero(d.y0, ctx, { omision: 1 })];
  const h = numero(d.h, ctx, { omision: 0.1 });
  const n = Math.min(PASOS_MAX, Math.max(1, Math.round(numero(d.n, ctx, { omision: 20 }))));
  if (h === 0) throw new Error('El paso h no puede ser cero: sin avance no hay solución.');
  const xs = Array.from({ length: n + 1 }, (_, i) => x0 + i * h);
  const euler = [y0];
  const rk = [y0];
  let falla: number | null = null;
  for (let i = 1; i <= n; i++) {
    const x = xs[i - 1]!;
    const antes = euler[i - 1]!;
    const siguiente = falla === null ? antes + h * f(x, antes) : Number.NaN;
    if (falla === null && !(Math.abs(siguiente) <= 1e300)) falla = i;
    euler.push(falla === null ? siguiente : Number.NaN);
    const y = pasoRK4(f, x, rk[i - 1]!, h);
    if (!Number.isFinite(y)) throw new Error(`En el paso ${i} Runge-Kutta se disparó: prueba un paso h más pequeño.`);
    rk.push(y);
  }
  const final = rk[n]!;
  const salto = Math.max(1, Math.floor((n + 1) / Math.min(n + 1, FILAS)));
  const filas = xs.flatMap((x, i) => {
    if (i % salto !== 0 && i !== n) return [];
    const [e, r] = [euler[i]!, rk[i]!];
    return [
      [
        `${i}`,
        tex(x),
        Number.isNaN(e) ? '\\text{—}' : tex(e, 8),
        tex(r, 8),
        Number.isNaN(e) ? '\\text{—}' : tex(Math.abs(r - e), 3),
      ],
    ];
  });
  const enTabla = paso(
    `Tabla (${n} pasos)`,
    tabla(['n', 'x_n', '\\text{Euler}', '\\text{RK4}', '|\\text{dif}|'], filas),
  );
  let fino = y0;
  for (let i = 0; i < 2 * n && Number.isFinite(fino); i++) fino = pasoRK4(f, x0 + (i * h) / 2, fino, h / 2);
  const distancia = Math.abs(fino - final);
  const inestable = !(distancia <= 0.1 * Math.max(Math.abs(fino), Math.abs(final)) || distancia <= 1e-6);
  if (inestable && Math.abs(final) > 1e6 * Math.max(1, Math.abs(y0))) {
    throw new FalloConPasos(
      `Con h = ${num(h)} RK4 se vuelve INESTABLE: llega a ${num(final, 4)}, y con h/2 da ${Number.isFinite(fino) ? num(fino) : 'otra cosa'}. El paso es demasiado grande para esta ecuación (probablemente RÍGIDA: la pendiente cambia muy deprisa al moverse y). Usa un h más pequeño, o la operación «Solución numérica con scipy» con el método Radau o BDF.`,
      [enTabla],
    );
  }
  const serie = (ys: readonly number[]): string =>
    ys.flatMap((y, i) => (Number.isFinite(y) ? [`${exacto(xs[i]!)},${exacto(y)}`] : [])).join('; ');
  const notas = [
    NOTA,
    falla !== null &&
      `Euler se disparó en el paso ${falla} (sus valores no se muestran desde ahí); RK4, que es más estable, siguió.`,
    inestable &&
      `OJO: con h/2 el resultado cambia a ${num(fino, 8)}: el paso es grande para esta ecuación y las cifras no son fiables; prueba un h más pequeño.`,
  ];
  return {
    latex: `y(${tex(xs[n]!)}) \\approx ${tex(final, 10)}`,
    texto: num(final, 10),
    numero: final,
    pasos: [
      paso('Euler', 'y_{n+1} = y_n + h\\,f(x_n, y_n)'),
      paso('Runge-Kutta 4', 'y_{n+1} = y_n + \\frac{h}{6}\\left(k_1 + 2k_2 + 2k_3 + k_4\\right)'),
      enTabla,
    ],
    nota: notas.filter(Boolean).join(' '),
    grafica: {
      traces: [
        { tipo: 'puntos', datos: serie(rk), label: 'Runge-Kutta 4', grosor: 2.4, color: COLORES[0]! },
        { tipo: 'puntos', datos: serie(euler), label: 'Euler', grosor: 2, color: COLORES[1]! },
      ],
      view: ventana(x0, xs[n]!, 0.05),
      titulo: 'Euler frente a Runge-Kutta 4',
      pie: 'se ve cuánto se aparta Euler con este paso',
    },
  };
};

export const diferenciales: Readonly<Record<string, Ejecuta>> = {
  edo,
  edo_clasificar: clasifica,
  edo_sistema: sistema,
  edo_scipy: numerica,
  edo_euler_rk: eulerYRK4,
};
