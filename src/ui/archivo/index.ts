import { ponAlDia } from '../../regions/base/turno';
import { registra } from '../../torv';
import type { Aplicacion } from '../app';
import { abreFile, abreHandle, abreTexto, abrirArchivo, abrirReciente } from './abre';
import { escritorio, estado, falla, vincula } from './estado';
import { guardar, guardarComo } from './guarda';
import { imprimir, soloLoImpreso } from './imprime';
import { preparaExporta } from './prepara';
import { abrir, bienvenida } from './recientes';
import { archivoDe } from './retoma';

interface ColaDeLanzamiento {
  setConsumer(fn: (o: { files?: FileSystemFileHandle[] }) => void): void;
}

/** The sheet's file on disk: opening, saving, recent files, exporting and printing, in whatever shell the page runs. */
export const Archivo = {
  get actual() {
    return estado.actual;
  },
  init(app: unknown) {
    estado.app = app as Aplicacion;
    // Also when the browser's own menu prints.
    addEventListener('beforeprint', () => {
      estado.app.doc.muestraTodas();
      ponAlDia();
      soloLoImpreso();
    });
    const shell = escritorio();
    shell?.alComando?.((nombre) => nombre && estado.app.command(nombre));
    shell?.alAbrir?.(({ texto, nombre = '', ruta = '' }) => {
      if (typeof texto === 'string') void abreTexto(texto, { nombre, ruta });
    });
    try {
      (globalThis as { launchQueue?: ColaDeLanzamiento }).launchQueue?.setConsumer(async ({ files = [] }) => {
        for (const handle of files)
          await abreHandle(handle).catch((e) => falla(e, `No se pudo abrir «${handle.name}»`));
      });
    } catch {
      // files opened from the system do not reach the page here
    }
    return Archivo;
  },
  vincula,
  archivoDe,
  guardar,
  guardarComo,
  abrir,
  abrirArchivo,
  abreFile,
  abrirReciente,
  bienvenida,
  exportar: async () => (await import('./exporta')).exportar(),
  imprimir,
  preparaExporta,
};

registra('Archivo', Archivo);
