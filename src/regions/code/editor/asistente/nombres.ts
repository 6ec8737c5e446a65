import type { ValorPy } from '../../../../math/algebra/sympy/celdas/tipos';
import type { CeldaDelEditor } from '../../tipos';

export type ClaseNombre = 'variable' | 'funcion' | 'modulo';

const ASIGNA = /^\s*[A-Za-z_]\w*(?:\s*,\s*[A-Za-z_]\w*)*\s*=[^=]/;
const IMPORTA = /^\s*(?:from\s+[\w.]+\s+)?import\s+([\w.]+)(?:\s+as\s+([A-Za-z_]\w*))?/;
const DEFINE = /^\s*def\s+([A-Za-z_]\w*)/;
const RECORRE = /^\s*for\s+([A-Za-z_]\w*)\s+in\b/;

/** The names that a program writes, line by line; the last thing a name is counts. */
export function nombresDelTexto(texto: string): Map<string, ClaseNombre> {
  const nombres = new Map<string, ClaseNombre>();
  for (const linea of texto.split('\n')) {
    if (ASIGNA.test(linea)) {
      for (const [, n] of linea.matchAll(/([A-Za-z_]\w*)\s*[,=]/g)) nombres.set(n!, 'variable');
    }
    const importado = IMPORTA.exec(linea);
    if (importado) nombres.set(importado[2] ?? importado[1]!, 'modulo');
    const definida = DEFINE.exec(linea)?.[1];
    if (definida) nombres.set(definida, 'funcion');
    const indice = RECORRE.exec(linea)?.[1];
    if (indice) nombres.set(indice, 'variable');
  }
  return nombres;
}

export interface VariableHoja {
  n: string;
  /** With its unit. */
  valor: string;
  unidad: string;
}

const LARGO_LISTA = 60;

function escrito(v: ValorPy): string {
  if (typeof v === 'number') return String(Math.abs(v) < 1e-4 || Math.abs(v) >= 1e15 ? v : Math.round(v * 1e6) / 1e6);
  return typeof v === 'object' ? JSON.stringify(v).slice(0, LARGO_LISTA) : String(v);
}

/** The values that the cell receives from the sheet, as people read them. */
export function variablesDeHoja(celda: CeldaDelEditor): VariableHoja[] {
  try {
    const { vars, unidades } = celda.variables();
    return Object.entries(vars).map(([n, v]) => {
      const unidad = unidades[n] ?? '';
      return { n, valor: `${escrito(v)}${unidad && ` ${unidad}`}`, unidad };
    });
  } catch {
    return [];
  }
}
