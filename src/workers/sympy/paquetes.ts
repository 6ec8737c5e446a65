import type { Interprete } from './arranque';
import { llama } from './puerta';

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

/** The modules that the runtime's own packages provide, sorted out of those that a code imports. */
function provistos(interprete: Interprete, codigo: string): string[] {
  const hay = new Set(Object.values(interprete.py.lockfile.packages).flatMap((p) => p.imports));
  return (llama(interprete, '_torv_importa', codigo) as string[]).filter((modulo) => hay.has(modulo));
}

/** Its numbers as people read them: 2.5, and not np.float64(2.5). */
const NUMPY = "import numpy; numpy.set_printoptions(legacy='1.25')";

/** Loads the optional packages that a code imports. When one does not arrive, the names of the modules are thrown. */
export async function paquetesDe(interprete: Interprete, codigo: string): Promise<void> {
  const { py, extras, progreso } = interprete;
  const faltan = provistos(interprete, codigo).filter((modulo) => !extras.has(modulo));
  if (faltan.length === 0) return;
  progreso(`Descargando ${faltan.join(', ')}…`, 40);
  let llegan = true;
  await py.loadPackagesFromImports(codigo, {
    messageCallback: () => {},
    errorCallback: () => void (llegan = false),
  });
  if (!llegan) throw new Error(faltan.join(', '));
  // It also comes with those that build on it.
  if ('numpy' in py.loadedPackages && !extras.has('numpy')) py.runPython(NUMPY);
  for (const modulo of [...faltan, ...Object.keys(py.loadedPackages)]) extras.add(modulo);
}
