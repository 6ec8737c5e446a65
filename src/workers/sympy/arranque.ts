import type { PyodideAPI, PyodideConfig } from 'pyodide';
import type { Pedido } from '../../math/algebra/sympy/tipos';
import type { Fuente } from './fuente';
import { despierta } from './memoria';

export type Progreso = (msg: string, pct: number) => void;

/** The running interpreter and what the requests share. */
export interface Interprete {
  py: PyodideAPI;
  /** Packages that arrived by request. */
  extras: Set<string>;
  progreso: Progreso;
  /** Whether the code editor's assistant is ready; missing until the first question. */
  asistente?: boolean;
}

// A worker has no document: figures are drawn in memory and collected after the run.
const ENTORNO = `
import os, warnings
os.environ['MPLBACKEND'] = 'AGG'
warnings.filterwarnings('ignore', 'FigureCanvasAgg is non-interactive')
`;

/**
 * Python reads the libraries out of their archive: unpacking them costs more than all that a calculation imports.
 * What has to be real files (jedi and parso) is unpacked by who needs it.
 */
export const BIBLIOTECAS = '/libs.zip';

/** Not by `runPython` alone, which reads a text piece by piece first, to see how it ends. */
function define(py: PyodideAPI, texto: string): void {
  py.globals.set('_texto', texto);
  py.runPython('exec(_texto); del _texto');
}

const calla = (): void => {};

async function inicia(fuente: Fuente, opciones: PyodideConfig): Promise<{ py: PyodideAPI; conSymPy: boolean }> {
  const despierto = await despierta(fuente, opciones);
  return { py: despierto ?? (await fuente.inicia(opciones)), conSymPy: despierto !== null };
}

/** Starts Python with SymPy and the catalogue of operations, telling how far it is. */
export async function arranca(
  pedido: Extract<Pedido, { accion: 'init' }>,
  fuente: Fuente,
  progreso: Progreso,
): Promise<Interprete> {
  progreso('Descargando Python…', 8);
  const opciones = {
    // What a code cell prints is kept by Python itself.
    stdout: calla,
    stderr: calla,
    ...(pedido.paquetes && { packageBaseUrl: pedido.paquetes }),
  };
  const llega = (parte: number): void => {
    if (parte < 1) progreso(`Descargando Python… ${Math.round(parte * 100)} %`, 8 + 20 * parte);
    else progreso('Iniciando el intérprete…', 28);
  };
  // The libraries arrive while the interpreter starts. Whichever cannot come, nobody waits for the other.
  const [bibliotecas, { py, conSymPy }] = await Promise.all([fuente.bibliotecas(llega), inicia(fuente, opciones)]);
  if (pedido.senal) py.setInterruptBuffer(new Uint8Array(pedido.senal));
  progreso('Cargando SymPy…', 52);
  py.FS.writeFile(BIBLIOTECAS, new Uint8Array(bibliotecas));
  if (!conSymPy) py.runPython(`import sys; sys.path.append('${BIBLIOTECAS}'); import sympy`);
  py.runPython(ENTORNO);
  progreso('Definiendo el catálogo…', 84);
  define(py, pedido.py);
  if (pedido.extra) define(py, pedido.extra);
  progreso('Listo', 100);
  return { py, extras: new Set(), progreso };
}
