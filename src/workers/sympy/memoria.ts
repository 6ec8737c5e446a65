import type { PyodideAPI, PyodideConfig } from 'pyodide';
import type { Fuente } from './fuente';

/** What the runtime keeps to itself, and `tools/python` has tried with this very version of it. */
interface Interior {
  HEAP32: Int32Array;
  __PyRuntime: number;
  __PyEM_EMSCRIPTEN_COUNT_ARGS_OFFSET: number;
  /** A function that calls into Python are quicker with; 0 in a browser that lacks what it takes. */
  _PyEM_CountArgsPtr: number;
}

/** The stored memory knows no such function: it is that of this browser. */
function ponFuncionPropia(m: Interior): void {
  const lugar = m.HEAP32[m.__PyEM_EMSCRIPTEN_COUNT_ARGS_OFFSET / 4]!;
  m.HEAP32[(m.__PyRuntime + lugar) / 4] = m._PyEM_CountArgsPtr;
}

// Chance would repeat itself with every start.
const AZAR = `
import random
import sympy.core.random
random.seed()
sympy.core.random.seed(random.getrandbits(64))
`;

/** Starts Python as it was after importing SymPy. Null where that cannot be: it then starts from nothing. */
export async function despierta(fuente: Fuente, opciones: PyodideConfig): Promise<PyodideAPI | null> {
  if (!fuente.memoria) return null;
  try {
    const py = await fuente.inicia({ ...opciones, _loadSnapshot: await fuente.memoria() });
    ponFuncionPropia((py as unknown as { _module: Interior })._module);
    py.runPython(AZAR);
    return py;
  } catch {
    return null;
  }
}
