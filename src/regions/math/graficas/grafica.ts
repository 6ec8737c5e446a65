import type { EspecGrafica, TrazoGrafica } from '../../../core/ajenos';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { sympyAHoja } from '../../../math/algebra/sympy/texto/aHoja';
import { TORV } from '../../../torv';
import { letrasLibres, soloCon } from './dibujable';
import { pendienteDe, puntoInicial } from './ecuacion-diferencial';
import { type Ventana, vistaDeParticular } from './ventana-particular';

type Trazo = Partial<TrazoGrafica> & Pick<TrazoGrafica, 'expr' | 'variable'>;

const GRIS = '#9aa3ad';
const FAMILIA: Ventana = { x0: -3, x1: 3, y0: -6, y1: 6, auto: false };
const CORRIENTE: Ventana = { x0: -2, x1: 3, y0: -4, y1: 4, auto: true };

/** The constants' values that are drawn, by how many constants there are. */
const COMBOS_C: Readonly<Record<number, number[][]>> = {
  0: [[]],
  1: [[-2], [-1], [0], [1], [2]],
  2: [
    [1, 0],
    [0, 1],
    [1, 1],
    [1, -1],
  ],
};

const combinaciones = (k: number): number[][] =>
  COMBOS_C[k] ?? [0, 1, 2, k].map((cual) => Array.from({ length: k }, (_, i) => Number(cual === k || i === cual)));

const subindice = (n: string): string => n.replace(/\d/g, (d) => '₀₁₂₃₄₅₆₇₈₉'[Number(d)]!);

const SOLUCION = /^Eq\(([A-Za-z]\w*)\(([A-Za-z])\),\s*(.+)\)$/s;

/** One curve for each choice of the constants. */
function curvas(rhs: string, dep: string, ind: string, constantes: string[]): Trazo[] {
  const unica = constantes.length === 0;
  return combinaciones(constantes.length).flatMap((valores) => {
    const valor = new Map(constantes.map((c, i) => [c, valores[i] ?? 0]));
    const expr = rhs.replace(/\bC\d+\b/g, (c) => `(${valor.get(c)})`);
    if (!soloCon(expr, [ind])) return [];
    const conValores = constantes.map((c) => `${c[0]}${subindice(c.slice(1))} = ${valor.get(c)}`.replace('-', '−'));
    const label = unica ? `${dep}(${ind})` : conValores.join(', ');
    return [{ expr, variable: ind, grosor: unica ? 2.6 : 2, label }];
  });
}

/** Letters glued into one name are read apart, so that y′ = xy keeps its slope. */
function separada(st: Sentencia): Sentencia {
  try {
    return TORV.SymPy?.partePegadas(st, null).st ?? st;
  } catch {
    return st;
  }
}

function campo(st: Sentencia, dep: string, ind: string): Trazo[] {
  const expr = pendienteDe(separada(st), dep, ind);
  if (!expr) return [];
  const comun = { tipo: 'campo', variable2: dep, n: 19, grosor: 1.2, color: GRIS } as const;
  return [{ ...comun, expr, variable: ind, label: 'campo de pendientes' }];
}

function deEcuacionDiferencial(st: Sentencia, dep: string, ind: string, solucion: string): EspecGrafica | null {
  const rhs = sympyAHoja(solucion);
  const constantes = [...new Set(rhs.match(/\bC\d+\b/g))].sort();
  const soluciones = curvas(rhs, dep, ind, constantes);
  if (soluciones.length === 0) return null;
  const pendientes = campo(st, dep, ind);
  const familia = constantes.length > 0;
  const view = familia ? FAMILIA : (vistaDeParticular(soluciones[0]!.expr, ind, puntoInicial(st, dep)) ?? CORRIENTE);
  const que = familia ? 'La solución general con varios valores de las constantes' : 'La solución particular';
  return {
    traces: [...pendientes, ...soluciones],
    view,
    titulo: familia ? 'Familia de soluciones' : 'Solución particular',
    pie: pendientes.length > 0 ? `${que}, sobre el campo de pendientes de ${dep}′` : que,
  };
}

const NO_ES_FUNCION = /[=<>&|[\]]|Matrix|Eq\(|zoo|nan|\b(?:oo|I)\b/;

function deFuncion(texto: string): EspecGrafica | null {
  if (NO_ES_FUNCION.test(texto)) return null;
  // an antiderivative is drawn with its constant at zero
  const expr = sympyAHoja(texto.replace(/\s*\+\s*C\s*$/, ''));
  const [letra, otra] = letrasLibres(expr) ?? [];
  if (!letra || otra || !/^[A-DF-HJ-Za-z]$/.test(letra)) return null;
  const traces = [{ expr, variable: letra, label: 'resultado', grosor: 2.6 }];
  return { traces, titulo: '', pie: 'Dibujar el resultado' };
}

/** How an answer of the algebra engine is drawn, or null when it is no curve. */
export function graficaDeResultado(st: Sentencia, { texto }: { texto: string }): EspecGrafica | null {
  const t = texto.trim();
  const [, dep, ind, rhs] = SOLUCION.exec(t) ?? [];
  if (dep && ind && rhs) return deEcuacionDiferencial(st, dep, ind, rhs);
  return t ? deFuncion(t) : null;
}
