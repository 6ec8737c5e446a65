import type { EntradaIndice } from '../../core/cinta';
import { ordenesPresentes } from '../../core/ordenes';
import { alcanzable } from '../../torv';
import { junta } from './fuentes';

type Fila = readonly [orden: string, rotulo: string, alias: string, desc: string, hay?: () => boolean];

/** Commands of the program, whether or not a button shows them. */
const ORDENES: readonly Fila[] = [
  ['nuevo', 'Hoja nueva', 'nuevo documento vacio empezar', 'Empieza una hoja en blanco.'],
  ['abrir', 'Abrir', 'archivo cargar importar documento', 'Abre una hoja guardada u otro documento.'],
  ['guardar', 'Guardar', 'salvar archivo grabar', 'Guarda la hoja en su archivo.'],
  ['guardar-como', 'Guardar como', 'copia archivo nombre', 'Guarda la hoja con otro nombre.'],
  ['exportar', 'Exportar', 'pdf word html convertir compartir', 'Lleva la hoja a otro formato.'],
  ['imprimir', 'Imprimir', 'papel pdf impresora', 'En papel, o para guardar la hoja como PDF.'],
  [
    'recuperar',
    'Recuperar una copia',
    'hojas documento autoguardado autoguardadas perdido anterior recientes volver',
    'Las copias que se guardaron solas.',
  ],
  ['undo', 'Deshacer', 'atras volver', 'Quita el último cambio.'],
  ['redo', 'Rehacer', 'repetir adelante', 'Vuelve a poner lo que se deshizo.'],
  ['cortar', 'Cortar', 'mover portapapeles', 'Quita lo elegido y lo guarda para pegarlo.'],
  ['copiar', 'Copiar', 'duplicar portapapeles', 'Guarda lo elegido para pegarlo.'],
  ['pegar', 'Pegar', 'portapapeles insertar', 'Pone en la hoja lo copiado.'],
  ['borrar', 'Borrar', 'eliminar quitar suprimir', 'Quita lo elegido de la hoja.'],
  ['seleccionar-todo', 'Seleccionar todo', 'elegir marcar', 'Elige todo lo que hay en la hoja.'],
  ['tema', 'Tema', 'modo noche oscuro claro colores apariencia', 'Cambia entre fondo claro y oscuro.'],
  ['pantalla-completa', 'Pantalla completa', 'proyector maximizar', 'Ocupa toda la pantalla.'],
  ['ayuda', 'Ayuda', 'manual instrucciones como', 'Explica cómo se usa la hoja.'],
  [
    'video-tutorial',
    'Video tutorial',
    'pelicula aprender',
    'Enseña la hoja en un video.',
    () => alcanzable('VideoTutorial'),
  ],
  [
    'sin-red',
    'Preparar para clase sin conexión',
    'sin red sin internet wifi offline descargar',
    'Descarga lo que hace falta para usar la hoja sin red.',
    () => alcanzable('SinRedUI'),
  ],
];

export function indiceDeAcciones(alComando?: (orden: string) => () => void): EntradaIndice[] {
  const propias = ORDENES.filter(([, , , , hay]) => hay?.() ?? true);
  const deModulos = ordenesPresentes().flatMap(({ id, rotulo, alias = '', desc = '' }): Fila[] =>
    rotulo ? [[id, rotulo, alias, desc]] : [],
  );
  return [...propias, ...deModulos].map(([orden, rotulo, alias, desc]) => ({
    q: junta(rotulo, alias, desc),
    rot: junta(rotulo),
    ali: alias,
    rotulo,
    desc,
    area: 'Programa',
    abrir: alComando?.(orden),
  }));
}
