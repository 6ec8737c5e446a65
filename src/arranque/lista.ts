/**
 * What shows itself at the start, in the order in which the page loads it: the name that the fault log gives a missing
 * module, and its loader. A module that fails is noted and the program starts without it. To add one, add its line.
 * What the program cannot start without stands in `necesarios.ts`; what may come a moment later, in `luego.ts`; engines
 * that wait until they are asked for, in `motores.ts`; region types need no line: their folder is found by its card.
 */
export const OPCIONALES: [nombre: string, carga: () => Promise<unknown>][] = [
  // the first «2^3» may be typed at once
  ['juntadas', () => import('../ui/app/inserta/juntadas')],
  ['integridad', () => import('../datos/integridad')],
  ['android', () => import('../ui/android')],
  ['paleta-color', () => import('../math/dibujo/paleta-color')],
  ['regiones', () => import('../regions/tarjetas')],
  ['laboratorios', () => import('../labs/catalogo')],
  ['pagina', () => import('../ui/pagina')],
  ['regla', () => import('../ui/regla')],
  ['barra-lateral', () => import('../ui/barra-lateral')],
  ['paneles', () => import('../ui/paneles')],
  ['iconos', () => import('../kits/iconos')],
  ['materiales', () => import('../ui/materiales')],
  ['encabezados', () => import('../ui/encabezados')],
  ['cinta', () => import('../ui/ribbon')],
  ['cinta-simple', () => import('../ui/cinta-simple')],
];
