import { type Linealizado, Regresion } from '../../math/estadistica/regresion';
import { LabRegion, type PasoLab, type ResultadoLab, type TablaLab } from '../../regions/lab';
import { linea, puntos } from '../comun';
import type { RegresionLab } from '.';
import { conjunto, datos, nombreModelo, type Paleta, sumando, vistaDe } from './comun';

const { cif, cifTex } = LabRegion;
const { ORDEN_TRANS, TRANS, transforma } = Regresion;

/** Two papers so alike that only rounding tells them apart. */
const EMPATE = 1e-12;
const LARGO_BARRA = 12;

/** All bars are as long, so that their full parts can be compared. */
const barra = (k: number): string => '█'.repeat(k) + '░'.repeat(LARGO_BARRA - k);

const RECTA = 0.995;
/** An exponent so near to a half or a whole number is one. */
const CASI = 0.06;

const EN_TEX: Readonly<Record<string, string>> = {
  'ln x': '\\ln x',
  'ln y': '\\ln y',
  '1/x': '\\frac{1}{x}',
  '1/y': '\\frac{1}{y}',
  '√x': '\\sqrt{x}',
  'x²': 'x^2',
};
const ejeTex = (eje: string): string => EN_TEX[eje] ?? eje;

const n = (x: number): string => cifTex(x, 6);

/** The law in x and y that a straight line on the paper means. */
function ley({ T: { clave }, a, b }: Linealizado): string {
  const recta: Readonly<Record<string, string>> = {
    lin: '\\,x',
    logx: '\\,\\ln x',
    raiz: '\\,\\sqrt{x}',
    cuad: '\\,x^2',
  };
  switch (clave) {
    case 'semilog':
      return `\\hat{y} = e^{${n(a)}}\\,e^{${n(b)}\\,x} = ${n(Math.exp(a))}\\,e^{${n(b)}\\,x}`;
    case 'loglog':
      return `\\hat{y} = e^{${n(a)}}\\,x^{${n(b)}} = ${n(Math.exp(a))}\\,x^{${n(b)}}`;
    case 'inv':
      return `\\hat{y} = ${n(a)} ${b < 0 ? '-' : '+'} \\frac{${n(Math.abs(b))}}{x}`;
    case 'dobleinv': {
      const fraccion = `\\hat{y} = \\frac{x}{${n(a)}\\,x${sumando(b)}}`;
      return a === 0 ? fraccion : `${fraccion} = ${n(1 / a)} \\cdot \\frac{x}{x${sumando(b / a)}}`;
    }
    default:
      return `\\hat{y} = ${n(a)}${sumando(b)}${recta[clave] ?? ''}`;
  }
}

function pendiente({ T: { clave }, b }: Linealizado): string {
  if (clave === 'loglog') {
    const medio = Math.round(2 * b) / 2;
    const sencillo = Math.abs(b - medio) < CASI ? ` ≈ ${cif(medio, 3)} (¡un número sencillo: una ley física!)` : '';
    return `En log-log la pendiente ES el exponente de la ley: b = ${cif(b, 4)}${sencillo}.`;
  }
  if (clave === 'semilog' && b !== 0) {
    const t = cif(Math.LN2 / Math.abs(b), 4);
    return `En semilog la pendiente es la tasa: ${b < 0 ? `se reduce a la mitad cada ${t} unidades de x (vida media).` : `se duplica cada ${t} unidades de x.`}`;
  }
  return clave === 'lin' ? 'Recta de mínimos cuadrados.' : 'Recta de mínimos cuadrados en las variables transformadas.';
}

/** The short cut measures its squares on the paper: only where y is another there are others. */
function vuelta({ clave, Y, modelo }: Linealizado['T']): string {
  if (clave === 'lin') return 'Estos ejes no cambian nada: es la misma recta de «Ajuste».';
  const deshace = 'Se deshace el cambio de variable.';
  if (Y === 'y') return `${deshace} Como y no ha cambiado, la curva también es la de mínimos cuadrados en x e y.`;
  const real = modelo ? 'en «Ajuste», con «mínimos cuadrados reales», sale' : 'con los residuos de y saldría';
  return `${deshace} OJO: esta es la ley del «atajo» (mínimos cuadrados en el papel transformado); ${real} un poco distinta.`;
}

/** A law without its commands, for reading. */
const leyLlana = (tex: string): string =>
  tex
    .replace(/\\frac\{([^{}]*)\}\{([^{}]*)\}/g, (_, p: string, q: string) => `${p}/${/[ +]/.test(q) ? `(${q})` : q}`)
    .replace(/\\hat\{y\}/g, 'ŷ')
    .replace(/\\sqrt\{x\}/g, '√x')
    .replace(/x\^\{2\}/g, 'x²')
    .replace(/\\ln/g, 'ln')
    .replace(/\\,/g, ' ');

const pasos = (L: Linealizado): PasoLab[] => [
  {
    tex: `X = ${ejeTex(L.T.X)},\\quad Y = ${ejeTex(L.T.Y)}\\ \\Rightarrow\\ Y = a + b\\,X`,
    nota: `En este papel el modelo ${leyLlana(L.T.ley)} se vuelve una recta. Si los puntos quedan alineados, los datos siguen esa ley.`,
  },
  { tex: `b = ${n(L.b)},\\quad a = ${n(L.a)},\\quad r = ${n(L.r)}`, nota: pendiente(L) },
  { tex: ley(L), nota: vuelta(L.T) },
];

type Hojas = Readonly<Record<string, ReturnType<typeof transforma>>>;

const sirve = (L: Hojas[string] | undefined): L is Linealizado => !!L && !('error' in L) && Number.isFinite(L.r);

const tabla = (hojas: Hojas, recto: string): TablaLab => ({
  cab: ['papel', 'r', 'lo recta que queda (|r|⁸)', 'modelo'],
  filas: ORDEN_TRANS.map((k) => {
    const [{ nombre, modelo }, L] = [TRANS[k]!, hojas[k]];
    if (!sirve(L)) return [nombre, '—', { txt: 'no se puede (datos ≤ 0 o 1/0)', clase: 'mal' }, ''];
    return [
      k === recto ? { txt: nombre, clase: 'v' } : nombre,
      cif(L.r, 5),
      barra(Math.round(Math.abs(L.r) ** 8 * LARGO_BARRA)),
      modelo ? nombreModelo(modelo) : k === 'dobleinv' ? 'Michaelis-Menten' : '—',
    ];
  }),
});

export function linealizar(lab: RegresionLab, T: Paleta): ResultadoLab {
  const D = datos(lab);
  if (D.x.length < 3) throw new Error('Hacen falta al menos tres pares x, y.');
  const hojas: Hojas = Object.fromEntries(ORDEN_TRANS.map((k) => [k, transforma(k, D.x, D.y)]));
  const utiles = ORDEN_TRANS.filter((k) => sirve(hojas[k]));
  if (!utiles.length) throw new Error('No hay ningún papel en el que se puedan dibujar estos datos.');
  const r = (k: string): number => Math.abs((hojas[k] as Linealizado).r);
  const recto = utiles.reduce((a, b) => (r(b) > r(a) + EMPATE ? b : a));
  const pedido = lab.val('tpapel');
  const clave = pedido && pedido !== 'auto' && TRANS[pedido] ? pedido : recto;
  const L = hojas[clave]!;
  if (!sirve(L)) {
    return {
      error: 'error' in L ? L.error : 'En este papel los datos no tienen correlación.',
      tabla: tabla(hojas, recto),
    };
  }
  const { X, Y, a, b, T: papel } = L;
  const vista = vistaDe(X, Y);
  const lejos = vista.x1 - vista.x0;
  const elegido = conjunto(lab);
  return {
    resultados: [
      { rot: 'papel', txt: papel.nombre },
      { rot: 'r en este papel', tex: cifTex(L.r, 5), ...(Math.abs(L.r) > RECTA && { clase: 'ok' }) },
      { rot: 'la ley', tex: ley(L), clase: 'ancho' },
      { rot: 'el más recto', txt: `${TRANS[recto]!.nombre} (r = ${cif((hojas[recto] as Linealizado).r, 5)})` },
    ],
    pasos: pasos(L),
    tabla: tabla(hojas, recto),
    objetos: [
      linea(
        'rec',
        [vista.x0 - lejos, vista.x1 + lejos].map((x) => [x, a + b * x]),
        T.a,
        {
          grosor: 2.2,
          nombre: `recta ${papel.Y} = a + b·${papel.X}`,
          encuadrar: false,
        },
      ),
      puntos(
        'tp',
        X.map((x, i) => [x, Y[i]!]),
        T.b,
        { radio: 5, nombre: `(${papel.X}, ${papel.Y})` },
      ),
    ],
    vista,
    claveVista: `${clave}|${lab.claveDatos}`,
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true, xlab: papel.X, ylab: papel.Y },
    nota: `${elegido ? `${elegido.n}: ${elegido.t} ` : ''}Así se hacía en el laboratorio de física con papel semilogarítmico y logarítmico antes de las calculadoras: sigue siendo la mejor forma de DESCUBRIR la ley.`,
  };
}
