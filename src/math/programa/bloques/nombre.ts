/** How the names of programs, parameters and variables are spelled. */
export const NOMBRE = '[A-Za-z_\\u00c0-\\u024f\\u0370-\\u03ff][\\w\\u00c0-\\u024f\\u0370-\\u03ff]*';
const ENTERO = new RegExp(`^${NOMBRE}$`);

export const esNombre = (texto: unknown): texto is string => typeof texto === 'string' && ENTERO.test(texto);
