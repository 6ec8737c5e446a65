import type { P2 } from '../../kits/plano/tipos';
import { EdoMetodos, type Exactitud, type Factor, type Funcion2, type Ventana } from '../../math/calculo/edo-metodos';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, coteja, derivadaTex, formulaTex, junta, linea, PLANO, paraMotor, puntos, texto } from '../comun';
import type { EdoLab } from '.';
import { campoDirecciones } from './campos';
import { conFormulas, conGeneral, ventanaDe } from './comun';

const { cif, cifTex } = LabRegion;
const SIN_FACTOR =
  'No es exacta, y tampoco hay un factor integrante que dependa solo de x o solo de y. La curva se traza siguiendo el campo de direcciones, que siempre se puede.';

/** What the engine says of a curve that stopped, as it is written here: sentences, and (0,5; −1). */
const enTexto = (motivo: string): string =>
  motivo
    .replace(/\([-\d.e+, ]+\)/g, (s) => s.replace(',', ';').replace(/[^(); ]+/g, (n) => cif(Number(n), 5)))
    .replace(/(?:^|\. )\p{Ll}/gu, (inicio) => inicio.toUpperCase());

/** The window, widened until the point lies in it. */
const conPunto = (v: Ventana, x: number, y: number): Ventana => {
  const [dx, dy] = [0.06 * (v.x1 - v.x0), 0.06 * (v.y1 - v.y0)];
  return {
    x0: Math.min(v.x0, x - dx),
    x1: Math.max(v.x1, x + dx),
    y0: Math.min(v.y0, y - dy),
    y1: Math.max(v.y1, y + dy),
  };
};

/** The slope at 0 of a function that is looked at over such a width. */
function pendiente(f: (t: number) => number, ancho: number): number {
  const h = 1e-5 * ancho;
  const [a, b] = [f(-h), f(h)];
  // what rounding leaves of two equal values is no slope
  return Math.abs(b - a) <= 8 * Number.EPSILON * Math.max(Math.abs(a), Math.abs(b)) ? 0 : (b - a) / (2 * h);
}

/** Other places of the window, in parts of it. */
const CERCA = [
  [0.75, 0.75],
  [0.25, 0.75],
  [0.6, 0.3],
] as const;

const [COLUMNAS, FILAS] = [6, 4];

/** Solutions through places all over the window that no other one comes near. */
function otras(M: Funcion2, N: Funcion2, v: Ventana, primera: readonly P2[]): P2[][] {
  const [dx, dy] = [(v.x1 - v.x0) / COLUMNAS, (v.y1 - v.y0) / FILAS];
  const hechas = [primera];
  for (let k = 0; k < COLUMNAS * FILAS; k++) {
    const x = v.x0 + ((k % COLUMNAS) + 0.5) * dx;
    const y = v.y0 + (Math.floor(k / COLUMNAS) + 0.5) * dy;
    if (hechas.some((pts) => pts.some(([a, b]) => Math.hypot((a - x) / dx, (b - y) / dy) < 0.5))) continue;
    const { pts } = EdoMetodos.curvaSolucion(M, N, x, y, v, { h: Math.hypot(v.x1 - v.x0, v.y1 - v.y0) / 200 });
    if (pts.length > 1) hechas.push(pts);
  }
  return hechas.slice(1).map((pts) => [...pts]);
}

/** How long a curve may be checked, in ms: at rest, and while a point is dragged. */
const PACIENCIA = [250, 20] as const;

export type Examen = Pick<Exactitud, 'exacta' | 'maxDif' | 'escala' | 'motivo'> & { factor: Factor | null };

/** Whether the equation is exact, or what makes it so: the same wherever a point is dragged. */
function examina(lab: EdoLab, M: Funcion2, N: Funcion2, v: Ventana, x0: number, y0: number): Examen {
  if (lab._arrastrando && lab.examen) return lab.examen;
  const e = EdoMetodos.exactitud(M, N, v);
  const factor = e.exacta || e.motivo ? null : EdoMetodos.factorIntegrante(M, N, v, x0, y0);
  lab.examen = { ...e, factor };
  return lab.examen;
}

/** While the point is dragged, the other solutions stay as they are. */
function familia(lab: EdoLab, traza: () => P2[][]): P2[][] {
  if (lab.val('eniv') !== '1') return [];
  if (!lab._arrastrando || !lab.otras.length) lab.otras = traza();
  return lab.otras;
}

interface Caso {
  M: string;
  N: string;
  /** The variable of the integrating factor. */
  tipo: 'x' | 'y' | null;
  exacta: boolean;
  x0: number;
  y0: number;
}

const escrita = ({ M, N }: Caso): string => `\\left(${formulaTex(M)}\\right)dx + \\left(${formulaTex(N)}\\right)dy = 0`;

function pasos(c: Caso, My: string, Nx: string): PasoLab[] {
  const { tipo, exacta } = c;
  const otra = tipo === 'x' ? 'N' : 'M';
  const resta = tipo === 'x' ? 'M_y - N_x' : 'N_x - M_y';
  return [
    { tex: `${escrita(c)},\\qquad M = ${formulaTex(c.M)},\\quad N = ${formulaTex(c.N)}` },
    {
      tex: `\\dfrac{\\partial M}{\\partial y} = ${My},\\qquad \\dfrac{\\partial N}{\\partial x} = ${Nx}`,
      nota: exacta
        ? 'Las derivadas cruzadas son iguales: hay una F con F_x = M y F_y = N, y la ecuación dice que F no cambia.'
        : 'Las derivadas cruzadas no son iguales: así como está, la ecuación no es exacta.',
    },
    ...(tipo && !exacta
      ? [
          {
            tex: `h(${tipo}) = \\dfrac{${resta}}{${otra}} \\;\\Rightarrow\\; \\mu(${tipo}) = e^{\\int h(${tipo})\\,d${tipo}}`,
            nota: `Ese cociente depende solo de ${tipo}. Multiplicando toda la ecuación por μ(${tipo}) queda exacta, con las mismas soluciones.`,
          },
        ]
      : []),
    ...(exacta || tipo
      ? [
          {
            tex: `F(x, y) = \\int_{${cifTex(c.x0, 4)}}^{x} ${exacta ? '' : '\\mu '}M(s,\\ ${cifTex(c.y0, 4)})\\,ds + \\int_{${cifTex(c.y0, 4)}}^{y} ${exacta ? '' : '\\mu '}N(x, t)\\,dt = C`,
            nota: 'Se integra M en x y lo que falta en y. Cada solución es una curva de nivel de F: por el punto dado pasa la de C = 0.',
          },
        ]
      : []),
  ];
}

export function exactas(lab: EdoLab, T: Colores): ResultadoLab {
  const [M, N] = [lab.funcion('eM', 'x', 'y'), lab.funcion('eN', 'x', 'y')] as [Funcion2, Funcion2];
  const [x0, y0] = [lab.numero('ex0'), lab.numero('ey0')];
  const v = conPunto(ventanaDe(lab, 'evx0', 'evx1', 'evy0', 'evy1'), x0, y0);
  const { exacta, maxDif, escala, motivo, factor } = examina(lab, M, N, v, x0, y0);
  if (motivo) throw new Error(motivo);
  const mu = factor?.mu ?? (() => 1);
  // beside a pole each value of μ is long work: then the check does with a part of the curve
  const limite = performance.now() + PACIENCIA[lab._arrastrando ? 1 : 0];
  const conFactor =
    (f: Funcion2): Funcion2 =>
    (x, y) =>
      performance.now() < limite ? mu(x, y) * f(x, y) : Number.NaN;
  const F = exacta || factor ? EdoMetodos.potencial(conFactor(M), conFactor(N), [x0, y0]).F : null;
  const curva = EdoMetodos.curvaSolucion(M, N, x0, y0, v);
  const caso: Caso = { M: lab.val('eM').trim(), N: lab.val('eN').trim(), tipo: factor?.tipo ?? null, exacta, x0, y0 };

  /** F goes by integrals and the curve by directions: all along it, F has to stay 0 beside what it is a cell away. */
  const cotejo = (): ChipLab[] => {
    if (!F || curva.pts.length < 3) return [];
    const cada = Math.ceil(curva.pts.length / (lab._arrastrando ? 3 : 12));
    const paso = [(v.x1 - v.x0) / 20, (v.y1 - v.y0) / 20] as const;
    const celda = (x: number, y: number): number => Math.abs(M(x, y) * paso[0]) + Math.abs(N(x, y) * paso[1]);
    const talla = celda(x0, y0);
    // not at its ends: where it comes to an equilibrium, the integrals of μ have none
    const vistos = curva.pts
      .filter((_, i) => i % cada === cada >> 1)
      .map(([x, y]) => Math.abs(F(x, y)) / Math.max(1, (mu(x, y) * celda(x, y)) / (talla || 1)))
      .filter(Number.isFinite);
    if (!vistos.length) return [];
    const peor = Math.max(...vistos);
    return [
      coteja('F en toda la curva', `0 \\pm ${cifTex(peor, 2)}`, peor / (talla || 1), 0, 1e-4, {
        titulo: 'la curva se traza con el campo de direcciones, y F se calcula con integrales',
      }),
    ];
  };
  const My = (x: number, y: number): number => pendiente((t) => M(x, y + t), v.y1 - v.y0);
  const Nx = (x: number, y: number): number => pendiente((t) => N(x + t, y), v.x1 - v.x0);
  // where they show whether they are equal: at a single place they may be so by chance
  const [px, py] = [
    [x0, y0] as const,
    ...CERCA.map(([a, b]) => [v.x0 + a * (v.x1 - v.x0), v.y0 + b * (v.y1 - v.y0)] as const),
  ].find(([x, y]) => exacta || Math.abs(My(x, y) - Nx(x, y)) > 1e-2 * maxDif) ?? [x0, y0];
  const cruzada = (f: typeof My): string => `${cifTex(f(px, py), 5)}\\text{ en }(${cifTex(px, 4)},\\ ${cifTex(py, 4)})`;
  const como = exacta ? 'exacta' : factor ? `exacta al multiplicar por μ(${factor.tipo})` : 'no exacta';
  const res: ResultadoLab = {
    resultados: [
      { rot: 'la ecuación es', txt: como, clase: exacta || factor ? 'ok' : 'warn' },
      {
        rot: 'mayor |M_y − N_x| en la ventana',
        tex: cifTex(maxDif <= 1e-6 * escala ? 0 : maxDif, 3),
      },
      ...cotejo(),
      {
        rot: `por (${cif(x0, 4)}; ${cif(y0, 4)}) pasa`,
        txt:
          M(x0, y0) === 0 && N(x0, y0) === 0
            ? 'ninguna curva única: es un equilibrio'
            : `una curva ${curva.cerrada ? 'cerrada' : 'abierta'}`,
      },
    ],
    pasos: pasos(caso, cruzada(My), cruzada(Nx)),
    objetos: [
      ...(lab.val('ecampo') === '1' ? campoDirecciones(M, N, v, T.s) : []),
      ...familia(lab, () => otras(M, N, v, curva.pts)).map((pts, i) =>
        linea(`n${i}`, pts, T.b, { grosor: 1.2, grupo: 'otras', nombre: 'otras soluciones', leyenda: i === 0 }),
      ),
      linea('sol', curva.pts, T.a, { grosor: 2.6, nombre: 'la solución por el punto dado' }),
      puntos('p0', [[x0, y0]], T.d, { radio: 6, nombre: 'el punto (arrástralo)', drag: true }),
      texto('t0', [x0, y0], `(${cif(x0, 4)}; ${cif(y0, 4)})`, T.d, { leyenda: false }),
    ],
    vista: v,
    aviso: junta(!exacta && !factor && SIN_FACTOR, curva.cortada && curva.motivo && enTexto(curva.motivo)),
    opcionesPlano: { ...PLANO, menor: false },
  };
  const motor = (t: string): string => paraMotor(lab, t, 'x', 'y');
  return conGeneral(lab, () => `${motor(caso.M)} + (${motor(caso.N)})*y' = 0`, res, {
    pide: async () => [
      await derivadaTex(lab, caso.M, 'y', { otras: ['x'] }),
      await derivadaTex(lab, caso.N, 'x', { otras: ['y'] }),
    ],
    pasos: (s) => [...pasos(caso, s.formulas[0]!, s.formulas[1]!), ...conFormulas(s)],
  });
}
