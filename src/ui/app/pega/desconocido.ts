import { lectorDeClase } from '../../../core/entradas';
import type { Punto } from '../../../core/servicios';
import { pide } from '../../../torv';
import type { Aplicacion } from '../app';

/** Documents are archives too: one whose name says nothing is known by what is in it. */
async function tipoPorDentro(file: File): Promise<string> {
  try {
    const { nombres } = (await pide('ZipLector')).abre(await file.arrayBuffer());
    return nombres.includes('word/document.xml') ? 'word' : 'zip';
  } catch {
    return 'zip';
  }
}

/** Says what a file is that the program does not open, and what to do with it. */
export async function avisaArchivo(app: Aplicacion, file: File, punto: Punto): Promise<void> {
  const nombre = file.name || 'El archivo';
  const detector = await pide('ImportarDetecta').catch(() => null);
  if (!detector) {
    app.toast(`«${nombre}» no se puede abrir aquí.`, { tipo: 'warn', ms: 6000 });
    return;
  }
  const bytes = await file
    .slice(0, 8)
    .arrayBuffer()
    .then((b) => new Uint8Array(b))
    .catch(() => null);
  const clase = detector.detecta(file.name, bytes);
  const callado = clase.tipo === 'zip' && detector.porNombre(file.name).tipo === 'desconocido';
  const lector = lectorDeClase(callado ? await tipoPorDentro(file) : clase.tipo);
  if (lector) await lector.abre(file, app, punto);
  else {
    const mensaje = !clase.abre
      ? clase.aviso
      : detector.porNombre(file.name).tipo === clase.tipo
        ? `«${nombre}» es ${clase.que}, pero esta versión no pudo cargar su lector. Cierra y vuelve a abrir la aplicación; si sigue igual, ábrelo en su programa, cópialo y pégalo aquí con Ctrl+V.`
        : `«${nombre}» parece ${clase.que}, pero su nombre no lo dice: ponle la extensión que le corresponde y vuelve a soltarlo.`;
    app.toast(mensaje, { tipo: 'info', ms: 9000 });
  }
}
