import type { ContextoOperacion, DatosOperacion, EspecGrafica, Paso, TrazoGrafica } from '../../../../core/ajenos';
import { num, tabla, tex } from './escribe';
import { funcionDe } from './funcion';
import { llano, numero } from './lee';
import { nombresDe } from './motor';
import { curva, marca, ventana } from './plano';
import { type Ejecuta, FalloConPasos, paso } from './respuesta';

type F = (x: number) => number;

/** More hold the page, and nobody reads their table. */
const ITERACIONES_MAX = 1000;
const FILAS = 40;

interface Metodo {
  raiz: number | null;
  /** Each row as numbers: the iteration first. */
  filas: number[][];
  iteraciones: number;
  aviso?: string;
}

/** A tiny step alone proves nothing: at a jump the slope is huge. The function has to vanish too. */
function newtonRaphson(f: F, inicial: number, tol: number, maximo: number): Metodo {
  const enInicio = Math.abs(f(inicial));
  const f0 = Number.isFinite(enInicio) ? enInicio : 1;
  const filas: number[][] = [];
  let x = inicial;
  for (let n = 0; n < maximo; n++) {
    const y = f(x);
    const h = Math.max(1e-7, 1e-7 * Math.abs(x));
    const m = (f(x + h) - f(x - h)) / (2 * h);
    if (y === 0) return { raiz: x, filas: [...filas, [n, x, y, m, x, 0]], iteraciones: n + 1 };
    if (!Number.isFinite(m) || Math.abs(m) < 1e-14 * Math.max(1e-280, Math.min(1, f0))) {
      throw new FalloConPasos(
        `La derivada se anula en x = ${num(x)}: Newton-Raphson no puede seguir. Prueba con otro valor inicial o con bisección.`,
        tablaNewton(filas),
      );
    }
    const siguiente = x - y / m;
    const cambio = Math.abs(siguiente - x);
    filas.push([n, x, y, m, siguiente, cambio]);
    x = siguiente;
    if (cambio >= tol) continue;
    const queda = f(x);
    const esCero =
      Math.abs(queda) <= Math.max(1e-8 * f0, 1e-12 * Math.abs(m) * Math.max(Math.abs(x), Number.MIN_VALUE));
    if (Number.isFinite(queda) && esCero) return { raiz: x, filas, iteraciones: n + 1 };
    // on the way to a root that is itself smaller than the tolerance
    if (Math.abs(queda) < Math.abs(y) / 2) continue;
    return {
      raiz: null,
      filas,
      iteraciones: n + 1,
      aviso: `Newton se detuvo en x ≈ ${num(x, 8)} pero ahí f(x) ≈ ${num(queda, 4)}, que NO es cero: los pasos se hicieron diminutos porque la pendiente es enorme (un salto o una esquina de f), no porque haya una raíz. Dibuja la función y elige otro valor inicial, o usa bisección en un intervalo sin saltos.`,
    };
  }
  const queda = f(x);
  if (Number.isFinite(queda) && Math.abs(queda) <= 1e-9 * f0) {
    return {
      raiz: x,
      filas,
      iteraciones: maximo,
      aviso: `Convergencia LENTA: f(x) ≈ ${num(queda, 3)} ya es casi cero, pero el paso no bajó de la tolerancia en ${maximo} iteraciones. Es lo que pasa en una raíz MÚLTIPLE (la tangente es horizontal en la raíz y Newton pierde su rapidez): x ≈ ${num(x, 8)} es la raíz, con menos cifras seguras.`,
    };
  }
  return {
    raiz: null,
    filas,
    iteraciones: maximo,
    aviso: `Newton NO convergió en ${maximo} iteraciones: el último valor, x ≈ ${num(x, 8)}, no es una raíz (f(x) ≈ ${num(queda, 4)}). Puede que f no tenga raíces reales o que el valor inicial esté lejos de una; prueba otro x₀ o más iteraciones.`,
  };
}

function tablaNewton(filas: readonly number[][]): Paso[] {
  const cabecera = ['n', 'x_n', 'f(x_n)', "f'(x_n)", 'x_{n+1}', '|\\Delta|'];
  const cifras = [1, 10, 10, 8, 10, 3];
  const celdas = filas.slice(0, FILAS).map((f) => f.map((v, i) => tex(v, cifras[i])));
  return [
    paso('Fórmula', "x_{n+1} = x_n - \\frac{f(x_n)}{f'(x_n)}"),
    paso(`Iteraciones (${filas.length})`, tabla(cabecera, celdas)),
  ];
}

/** How often the interval may be halved past the tolerance to find out whether the function vanishes there. */
const PRUEBAS = 60;

/**
 * The larger value at the two ends shrinks near a root, stays at a jump and grows at a pole: halving on tells them apart,
 * also when the tolerance was met at once.
 */
function esRaiz(evalua: F, a0: number, b0: number, inicio: number): boolean {
  const f: F = (x) => {
    try {
      return evalua(x);
    } catch {
      // the very point where the function has no value
      return Number.NaN;
    }
  };
  let [a, b] = [a0, b0];
  let [fa, fb] = [f(a), f(b)];
  const antes = Math.max(Math.abs(fa), Math.abs(fb));
  for (let i = 0; i < PRUEBAS; i++) {
    const c = (a + b) / 2;
    if (c === a || c === b) break;
    const fc = f(c);
    if (fc === 0) return true;
    if (!Number.isFinite(fc)) return false;
    if (fa < 0 === fc < 0) [a, fa] = [c, fc];
    else [b, fb] = [c, fc];
  }
  const ahora = Math.max(Math.abs(fa), Math.abs(fb));
  return ahora <= 1e-12 * inicio || ahora < antes / 2;
}

function biseccion(f: F, desde: number, hasta: number, tol: number, maximo: number): Metodo & { extremo?: true } {
  let [a, b] = desde <= hasta ? [desde, hasta] : [hasta, desde];
  let [fa, fb] = [f(a), f(b)];
  for (const [x, y] of [
    [a, fa],
    [b, fb],
  ] as const) {
    if (y === 0) return { raiz: x, filas: [[0, a, b, x, 0, 0]], iteraciones: 0, extremo: true };
  }
  if (fa * fb > 0) {
    throw new Error(
      `f(${num(a, 4)}) y f(${num(b, 4)}) tienen el mismo signo: en ese intervalo el teorema de Bolzano no garantiza raíz.`,
    );
  }
  if (!Number.isFinite(fa) || !Number.isFinite(fb)) {
    throw new Error(
      `f no da un número finito en uno de los extremos (${num(a, 4)} o ${num(b, 4)}): elige otro intervalo.`,
    );
  }
  const inicio = Math.max(Math.abs(fa), Math.abs(fb));
  const filas: number[][] = [];
  const cierra = (c: number): number => {
    if (esRaiz(f, a, b, inicio)) return c;
    throw new Error(
      `f cambia de signo cerca de x ≈ ${num(c, 8)} pero NO se anula: |f| no baja al estrechar el intervalo (f(c) ≈ ${num(f(c), 4)}). Ahí hay una discontinuidad (un polo o un salto), no una raíz. Dibuja la función y elige un intervalo sin ella.`,
    );
  };
  for (let n = 1; n <= maximo; n++) {
    const c = (a + b) / 2;
    const fc = f(c);
    const error = (b - a) / 2;
    filas.push([n, a, b, c, fc, error]);
    if (fc === 0) return { raiz: c, filas, iteraciones: n };
    if (error < tol) return { raiz: cierra(c), filas, iteraciones: n };
    if (fa < 0 === fc < 0) [a, fa] = [c, fc];
    else [b, fb] = [c, fc];
  }
  return {
    raiz: cierra((a + b) / 2),
    filas,
    iteraciones: maximo,
    aviso: `No se alcanzó la tolerancia en ${maximo} iteraciones: la raíz está en [${num(a, 10)}, ${num(b, 10)}].`,
  };
}

const variableDe = (d: DatosOperacion): string => nombresDe(d.variable)[0] ?? 'x';
const expresionDe = (d: DatosOperacion): string => llano(d.expresion);
const cuantas = (d: DatosOperacion, ctx: ContextoOperacion, omision: number): number =>
  Math.min(ITERACIONES_MAX, Math.max(1, Math.round(numero(d.iter, ctx, { omision }))));

const EJE: Partial<TrazoGrafica> = {
  tipo: 'hline',
  expr: '0',
  label: 'y = 0',
  color: '#94a3b8',
  style: 'dot',
  grosor: 1.4,
};

const newton: Ejecuta = (d, ctx) => {
  const variable = variableDe(d);
  const f = funcionDe(d.expresion, variable, ctx);
  const x0 = numero(d.x0, ctx, { omision: 1 });
  const r = newtonRaphson(f, x0, numero(d.tol, ctx, { omision: 1e-10 }), cuantas(d, ctx, 20));
  const pasos = tablaNewton(r.filas);
  if (r.raiz === null) throw new FalloConPasos(r.aviso!, pasos);
  return {
    latex: `${variable} \\approx ${tex(r.raiz, 12)}`,
    texto: num(r.raiz, 12),
    numero: r.raiz,
    pasos,
    nota: r.aviso,
    grafica: {
      traces: [curva(expresionDe(d), variable), EJE, marca(r.raiz, `raíz ${num(r.raiz)}`)],
      view: ventana(x0, r.raiz, Math.max(1.2, Math.abs(r.raiz / (x0 - r.raiz)) / 2)),
      titulo: 'Newton-Raphson',
      pie: 'la curva, el eje y la raíz encontrada',
    },
  };
};

/** The digits that the tolerance guarantees. */
function cifrasSeguras(raiz: number, tol: number): number {
  const enteras = raiz === 0 ? 1 : Math.max(1, Math.floor(Math.log10(Math.abs(raiz))) + 1);
  return Math.min(14, Math.max(3, Math.ceil(-Math.log10(Math.max(tol, 1e-15))) - 1 + enteras));
}

const porBiseccion: Ejecuta = (d, ctx) => {
  const variable = variableDe(d);
  const f = funcionDe(d.expresion, variable, ctx);
  const [a, b] = [numero(d.a, ctx), numero(d.b, ctx)];
  const tol = numero(d.tol, ctx, { omision: 1e-8 });
  const { raiz, filas, iteraciones, extremo, aviso } = biseccion(f, a, b, tol, cuantas(d, ctx, 50));
  const r = raiz!;
  const cifras = extremo ? 12 : cifrasSeguras(r, tol);
  const anchos = [1, 8, 8, 10, 8, 3];
  const azul = { color: '#0891b2' };
  return {
    latex: `${variable} \\approx ${tex(r, cifras)}`,
    texto: num(r, cifras),
    numero: r,
    pasos: [
      paso(
        `Iteraciones (${iteraciones})`,
        tabla(
          ['n', 'a', 'b', 'c', 'f(c)', '\\text{error}'],
          filas.slice(0, FILAS).map((f_) => f_.map((v, i) => tex(v, anchos[i]))),
        ),
      ),
    ],
    nota: extremo
      ? `La raíz es justo un EXTREMO del intervalo: f(${num(r, 10)}) = 0, así que no hace falta partirlo.`
      : aviso,
    grafica: {
      traces: [
        curva(expresionDe(d), variable),
        EJE,
        marca(a, 'a', azul),
        marca(b, 'b', azul),
        marca(r, `raíz ${num(r)}`, { style: 'solid' }),
      ],
      view: ventana(a, b, 0.4),
      titulo: 'Bisección',
      pie: 'el intervalo y dónde queda la raíz',
    },
  };
};

interface Regla {
  nombre: string;
  minimo: number;
  peso(i: number, n: number): number;
  /** What h times the weighted sum is divided by. */
  entre: number;
  formula: string;
}

const TRAPECIO: Regla = {
  nombre: 'Regla del trapecio',
  minimo: 1,
  peso: (i, n) => (i === 0 || i === n ? 1 : 2),
  entre: 2,
  formula: 'T = \\frac{h}{2}\\left(y_0 + 2y_1 + \\cdots + 2y_{n-1} + y_n\\right)',
};
const SIMPSON: Regla = {
  nombre: 'Regla de Simpson',
  minimo: 2,
  peso: (i, n) => (i === 0 || i === n ? 1 : i % 2 ? 4 : 2),
  entre: 3,
  formula: 'S = \\frac{h}{3}\\left(y_0 + 4y_1 + 2y_2 + \\cdots + 4y_{n-1} + y_n\\right)',
};

const integra =
  (regla: Regla): Ejecuta =>
  (d, ctx) => {
    const variable = variableDe(d);
    const pedidos = Math.max(regla.minimo, Math.round(numero(d.n, ctx, { omision: 6 })));
    if (pedidos > 200) throw new Error('Con más de 200 subintervalos la tabla no cabe en una hoja.');
    const n = regla === SIMPSON && pedidos % 2 ? pedidos + 1 : pedidos;
    const f = funcionDe(d.expresion, variable, ctx);
    const [a, b] = [numero(d.a, ctx), numero(d.b, ctx)];
    const h = (b - a) / n;
    const filas = Array.from({ length: n + 1 }, (_, i) => {
      const x = i === n ? b : a + i * h;
      const y = f(x);
      if (!Number.isFinite(y))
        throw new Error(`f no da un número finito en ${variable} = ${num(x)}: elige otro intervalo.`);
      return { i, x, y, w: regla.peso(i, n) };
    });
    const valor = (h / regla.entre) * filas.reduce((s, { w, y }) => s + w * y, 0);
    const dibujo: EspecGrafica = {
      traces: [
        curva(expresionDe(d), variable),
        {
          tipo: 'area',
          expr: expresionDe(d),
          expr2: '0',
          variable,
          t0: Math.min(a, b),
          t1: Math.max(a, b),
          alpha: 0.3,
          label: 'área de a a b',
        },
      ],
      view: ventana(a, b, 0.3),
      titulo: regla.nombre,
      pie: 'el área que se está aproximando',
    };
    return {
      latex: `\\int_{${tex(a, 4)}}^{${tex(b, 4)}} f(${variable})\\,d${variable} \\approx ${tex(valor, 10)}`,
      texto: num(valor, 10),
      numero: valor,
      pasos: [
        paso('Fórmula', `${regla.formula},\\quad h = \\frac{b - a}{n} = ${tex(h, 8)}`),
        paso(
          'Tabla',
          tabla(
            ['i', 'x_i', 'y_i', 'w', 'w\\,y_i'],
            filas.map(({ i, x, y, w }) => [`${i}`, tex(x), tex(y, 8), `${w}`, tex(w * y, 8)]),
          ),
        ),
      ],
      nota: n === pedidos ? null : `Simpson necesita un número par de subintervalos: se usaron ${n}.`,
      grafica: dibujo,
    };
  };

export const numericos: Readonly<Record<string, Ejecuta>> = {
  newton_js: newton,
  biseccion_js: porBiseccion,
  trapecio_js: integra(TRAPECIO),
  simpson_js: integra(SIMPSON),
};
