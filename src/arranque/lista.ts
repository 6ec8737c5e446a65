/**
 * The optional modules, in the order in which the page loads them: the name that the fault log gives
 * a missing one, and its loader. A module that fails is noted and the program starts without it.
 * To add a module, add its line. What the program cannot start without stands in `necesarios.ts`.
 */
export const OPCIONALES: [nombre: string, carga: () => Promise<unknown>][] = [
  ['android', () => import('../ui/android')],
  ['simbolos', () => import('../datos/simbolos')],
  ['estadistica', () => import('../math/estadistica')],
  ['gauss-jordan', () => import('../math/gauss-jordan')],
  ['complejos', () => import('../math/complejos')],
  ['matrices', () => import('../math/matrices')],
  ['financiera', () => import('../math/financiera')],
  ['eulerianas', () => import('../math/eulerianas')],
  ['catalogo-comandos', () => import('../math/catalogo-comandos')],
  ['sympy', () => import('../math/sympy')],
  ['sympy-trabajador', () => import('../workers/sympy')],
  ['sin-red-catalogo', () => import('../datos/sin-red-catalogo')],
  ['sin-red', () => import('../math/sin-red')],
  ['table-region', () => import('../regions/table')],
  ['pagina', () => import('../ui/pagina')],
  ['regla', () => import('../ui/regla')],
  ['cursores', () => import('../ui/cursores')],
  ['paneles', () => import('../ui/palettes')],
  ['teclado', () => import('../ui/teclado')],
  ['paneles-incluidos', () => import('../ui/paneles')],
  ['alinear', () => import('../ui/alinear-capas')],
  ['iconos', () => import('../kits/iconos')],
  ['ayuda-comando', () => import('../ui/ayuda-comando')],
  ['auto-formula', () => import('../ui/auto-formula')],
  ['materiales', () => import('../ui/materiales')],
  ['auto-unidades', () => import('../ui/auto-unidades')],
  ['selector-unidades', () => import('../ui/selector-unidades')],
  ['guia', () => import('../ui/guia-formula')],
  ['editor-formula', () => import('../ui/editor-formula')],
  ['sin-red-ventana', () => import('../ui/sin-red')],
  ['cinta', () => import('../ui/ribbon')],
  ['cinta-simple', () => import('../ui/cinta-simple')],
];
