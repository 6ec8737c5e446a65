/**
 * What comes once the sheet and the ribbon stand, in this order: nobody needs it to write the first formula. The build
 * packs it into one file. Who calls one of these asks `alcanzable` whether there is one and gets it with `pide`; what it
 * does by itself it begins with `cuando`. To add one, add its line here and its name in `motores.ts`.
 */
export const LUEGO: [nombre: string, carga: () => Promise<unknown>][] = [
  ['simbolos', () => import('../datos/simbolos')],
  ['paneles-pintores', () => import('../ui/paneles/pintores')],
  ['plantillas', () => import('../datos/simbolos/plantillas')],
  ['banco', () => import('../datos/simbolos/banco')],
  ['sympy', () => import('../math/algebra/sympy')],
  ['operaciones', () => import('../math/algebra/operaciones')],
  ['sympy-trabajador', () => import('../workers/sympy')],
  ['hojacalc-trabajador', () => import('../workers/hojacalc')],
  ['sin-red-catalogo', () => import('../datos/sin-red-catalogo')],
  ['sin-red', () => import('../math/sin-red')],
  ['corta', () => import('../ui/archivo/corta')],
  ['guia', () => import('../ui/guia-formula')],
  ['auto-formula', () => import('../ui/auto-formula')],
  ['auto-unidades', () => import('../ui/auto-unidades')],
  ['catalogo-comandos', () => import('../math/formulas/catalogo-comandos')],
  ['buscador', () => import('../ui/buscador')],
  ['teclado', () => import('../ui/teclado')],
  ['ayuda-comando', () => import('../ui/ayuda-comando')],
  ['selector-unidades', () => import('../ui/selector-unidades')],
  ['editor-formula', () => import('../ui/editor-formula')],
  ['recetario', () => import('../ui/recetario')],
  ['manual', () => import('../ui/manual')],
  ['sin-red-ventana', () => import('../ui/sin-red')],
  ['buscar-texto-barra', () => import('../ui/buscar-texto')],
  ['ortografia', () => import('../ui/ortografia')],
  ['tabla-unicode', () => import('../ui/tabla-unicode')],
  ['cuadros-galeria', () => import('../ui/cuadros-galeria')],
  ['puntero-clase', () => import('../ui/puntero-clase')],
  ['modo-clase', () => import('../ui/modo-clase')],
  ['compartir', () => import('../ui/compartir')],
  ['importar-docx', () => import('../ui/importar-docx')],
  ['importar-pdf', () => import('../ui/importar-pdf')],
];
