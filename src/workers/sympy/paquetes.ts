import type { Interprete } from './arranque';

/** Loads one optional package, once. The runtime itself does not tell a failure: its list of packages does. */
export async function paquete({ py, extras, progreso }: Interprete, nombre: string): Promise<void> {
  if (extras.has(nombre)) return;
  progreso(`Descargando ${nombre}…`, 30);
  let motivo = '';
  await py.loadPackage(nombre, { errorCallback: (texto) => (motivo = texto) });
  if (!(nombre in py.loadedPackages)) throw new Error(motivo || 'no llegó');
  extras.add(nombre);
  progreso(`${nombre} listo`, 100);
}

/** Loads the packages that a code imports and the runtime knows. Names of the ones that did not arrive are thrown. */
export async function paquetesDe({ py, progreso }: Interprete, codigo: string): Promise<void> {
  const fallos: string[] = [];
  const opciones = {
    messageCallback: (texto: string) => progreso(texto, 40),
    errorCallback: (texto: string) => void fallos.push(texto),
  };
  // A code that does not parse has no imports to read: running it tells the error.
  await py.loadPackagesFromImports(codigo, opciones).catch(() => {});
  if (fallos.length > 0) throw new Error(fallos.join(' '));
  progreso('Paquetes listos', 100);
}
