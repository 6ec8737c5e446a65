import type { ArchivoSinRed, GrupoSinRed } from '../../datos/sin-red-catalogo';

/** The runtime's own list of its optional packages, as far as it is read here. */
export interface ListaPaquetes {
  packages: Record<string, { depends: string[]; file_name: string; sha256: string }>;
}

const GRUPOS: readonly (readonly [id: string, paquetes: string[]])[] = [
  ['numerico', ['numpy', 'scipy', 'pandas']],
  ['graficas', ['matplotlib']],
];

const deHex = (hex: string): string =>
  btoa(hex.replace(/../g, (cifras) => String.fromCharCode(Number.parseInt(cifras, 16))));

/** The files that Python cells with numpy or matplotlib fetch from `donde`: those packages with all that they build on. */
export function gruposDePaquetes({ packages }: ListaPaquetes, donde: string): GrupoSinRed[] {
  const archivos = new Map<string, ArchivoSinRed>();
  const archivo = (nombre: string): ArchivoSinRed => {
    const { file_name, sha256 } = packages[nombre]!;
    // the list does not say how large they are
    const suyo = archivos.get(nombre) ?? { url: donde + file_name, bytes: 0, sri: `sha256-${deHex(sha256)}` };
    archivos.set(nombre, suyo);
    return suyo;
  };
  return GRUPOS.filter(([, paquetes]) => paquetes.every((nombre) => packages[nombre])).map(([id, paquetes]) => {
    const todos = new Set(paquetes);
    // a set also gives what is added while it is read
    for (const nombre of todos) for (const otro of packages[nombre]!.depends) if (packages[otro]) todos.add(otro);
    return { id, obligatorio: false, archivos: [...todos].map(archivo), paquetes };
  });
}
