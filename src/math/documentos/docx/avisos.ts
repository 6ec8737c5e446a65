import type { Lectura } from './tipos';

const TEXTOS = {
  externa: 'imágenes enlazadas fuera del documento (no se descargan: delatarían a quien lo abre)',
  cambios: 'el control de cambios (se tomó como ACEPTADO)',
  simbolo: 'símbolos de una fuente especial (salen como «?»)',
  cuadros: 'cuadros de texto',
  notas: 'notas al pie',
  comentarios: 'comentarios',
  anidadas: 'tablas dentro de tablas (la de dentro va como texto)',
  imgtabla: 'imágenes dentro de tablas (van aparte, después de la tabla)',
  oculto: 'texto oculto',
  margenes: 'encabezados y pies de página',
  graficos: 'gráficos y formas dibujadas en Word',
} as const;

/** Notes a kind of loss, once. */
export const avisa = (l: Lectura, clave: keyof typeof TEXTOS): void => void l.avisos.set(clave, TEXTOS[clave]);

export const avisaObjeto = (l: Lectura, programa: string): void => {
  if (!l.avisos.has('ole')) l.avisos.set('ole', `objetos incrustados (${programa || 'sin nombre'})`);
};
