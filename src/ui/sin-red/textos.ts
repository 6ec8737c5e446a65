import type { Entorno } from '../../math/sin-red/sin-red';

/** What each group of files is for. */
export const GRUPOS: Record<string, { nombre: string; desc: string }> = {
  nucleo: {
    nombre: 'Python y SymPy',
    desc: 'Lo imprescindible: derivadas, integrales y ecuaciones exactas, y las celdas de Python.',
  },
  memoria: { nombre: 'Arranque rápido', desc: 'Las respuestas exactas llegan antes cada vez que se abre el programa.' },
  letras: { nombre: 'Letras', desc: 'Las de la lista de familias, para textos, encabezados y pies de página.' },
  numerico: { nombre: 'Cálculo numérico', desc: 'numpy, scipy y pandas, para las celdas de Python que los piden.' },
  graficas: { nombre: 'Gráficas de Python', desc: 'matplotlib, para las figuras de las celdas.' },
};

/** Completes «ocupa 20 MB …». */
export const DONDE: Record<Entorno, string> = {
  web: 'en este navegador',
  escritorio: 'en la carpeta del programa',
  android: 'en la tableta',
  archivo: 'en este equipo',
};

export const SIN_PUENTE = 'Falta el motor simbólico. Recargue la página.';
export const SIN_SERVICIO =
  'No se puede comprobar todavía: esta página no está bajo el service worker (pasa la primera vez que se abre, o después de Ctrl+Mayús+R). Lo guardado SÍ queda; cierre y vuelva a abrir el programa (o recargue con F5) y pulse «Solo comprobar sin red». Mientras no salga «Listo», no cuente con ello en clase.';
export const SIN_CONEXION = 'Ahora mismo no hay conexión. Conéctese a una red wifi y vuelva a pulsar.';
export const FALTA_NUCLEO = 'Falta lo imprescindible (Python y SymPy): con wifi, pulse «Descargar y comprobar».';
export const DESDE_DISCO =
  'Abierto desde el disco, el programa ya tiene aquí todos sus archivos: no hace falta preparar nada.';
export const SIN_CIFRAR =
  'Aquí no se puede preparar: el navegador solo guarda archivos de páginas cuya dirección empieza por «https». Abra el programa con una dirección así, o desde una copia en este equipo.';
export const BORRAR =
  '¿Borrar lo guardado para usar sin conexión? Las hojas NO se tocan; solo Python, SymPy y lo demás que se descargó. Para volver a tenerlo hará falta wifi.';
