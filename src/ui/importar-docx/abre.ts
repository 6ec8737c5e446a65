/*
 * Turns a Word file into regions of the sheet. The bytes are judged by their signature, unpacked,
 * read and given their pictures; then a dialog asks, and only after a yes is anything inserted.
 * The result tells how it ended: counts after an insertion, null when the user declined or took it
 * back or when the PDF importer got the file, undefined when it was turned away or failed. Errors
 * thrown on the way end in one toast.
 */
import { Document } from '../../core/documento';
import { conModulo } from '../../core/modulos';
import type { ServiciosApp } from '../../core/servicios';
import { motivoDe } from '../../kits/comun';
import { DocxLector, type LecturaDocx } from '../../math/documentos/docx';
import { ImportarDetecta } from '../../math/documentos/importar-detecta';
import { ZipLector } from '../../math/documentos/zip';
import { alcanzable } from '../../torv';
import { avisaApertura, cabe } from '../importar';
import { preparaImagenes } from './imagenes';
import { inserta, type Traido } from './inserta';
import { ventana } from './ventana';

/** The name of a stream of protected documents, as their container writes it. */
const PROTEGIDO = [...'EncryptedPackage'].join('\0');

/** Why some bytes are no document, in words. */
function noEsWord(bytes: Uint8Array, nombre: string): string {
  if (ImportarDetecta.porFirma(bytes) !== 'ole')
    return `«${nombre}» no es un documento de Word por dentro, aunque se llame así.`;
  // The decoder gives one character per byte, so a UTF-16 name shows as letters with NULs between
  // them, the form PROTEGIDO has.
  if (new TextDecoder('latin1').decode(bytes).includes(PROTEGIDO)) {
    return 'El archivo está protegido con contraseña: guárdalo sin ella y vuelve a traerlo.';
  }
  const viejo = ImportarDetecta.detecta(`${nombre.replace(/\.[^.]*$/, '')}.doc`, bytes);
  // A function as replacement keeps signs such as «$&» in a file name from being read as a
  // pattern.
  return viejo.aviso.replace(/^«[^»]*»/, () => `«${nombre}»`);
}

async function lee(bytes: Uint8Array, nombre: string): Promise<LecturaDocx> {
  if (ImportarDetecta.porFirma(bytes) !== 'zip') throw new Error(noEsWord(bytes, nombre));
  const zip = ZipLector.abre(bytes);
  if (!(await DocxLector.partePrincipal(zip))) {
    throw new Error(`«${nombre}» no es un documento de Word (por dentro no tiene word/document.xml).`);
  }
  const lectura = await DocxLector.lee(zip);
  // Must end before the lectura is shown: the dialog counts the pictures that have an img, and the
  // insertion places only those.
  await preparaImagenes(lectura, zip);
  return lectura;
}

function cuenta(app: ServiciosApp, nombre: string, { textos, imagenes }: Traido, recortes: string[]): void {
  const regiones = `${textos} ${textos === 1 ? 'región de texto' : 'regiones de texto'}`;
  const con = imagenes > 0 ? ` y ${imagenes} ${imagenes === 1 ? 'imagen' : 'imágenes'}` : '';
  app.toast(`Se trajo «${nombre}»: ${regiones}${con}.`, { tipo: 'ok', ms: 6000 });
  if (recortes.length > 0) {
    // With three notes the toast quotes the first and adds «(y 2 más)».
    const mas = recortes.length > 1 ? ` (y ${recortes.length - 1} más)` : '';
    app.toast(`Al traerlo se recortó algo demasiado largo: ${recortes[0]}${mas}.`, { tipo: 'warn', ms: 9000 });
  }
}

/** Opens a document and puts it on the sheet when the user agrees. Whatever fails is told. */
export async function abre(file: File, app: ServiciosApp): Promise<Traido | null | undefined> {
  const nombre = file.name || 'documento.docx';
  if (!cabe(app, file, nombre)) return undefined;
  const abierto = avisaApertura(app, nombre);
  let llega: HTMLElement | undefined;
  try {
    const bytes = new Uint8Array(await file.arrayBuffer());
    // A PDF under a Word name is handed on without waiting, as that importer queues its own work
    // through enCola.
    if (ImportarDetecta.porFirma(bytes) === 'pdf' && alcanzable('ImportarPdf')) {
      conModulo('ImportarPdf', (pdf) => pdf.abre(file, app));
      return null;
    }
    const [lectura] = await Promise.all([lee(bytes, nombre), Document.asegura(['text', 'image'])]);
    abierto();
    if (!(await ventana(lectura, nombre, app))) return null;
    const recortes: string[] = [];
    const traido = await inserta(
      lectura,
      nombre,
      app,
      (nota) => recortes.push(nota),
      () => {
        llega = app.toast(`«${nombre}» es largo: va llegando por partes. Puedes seguir trabajando.`, { ms: 60_000 });
      },
    );
    if (traido) cuenta(app, nombre, traido, recortes);
    return traido;
  } catch (error) {
    const motivo = motivoDe(error) || `No se pudo abrir «${nombre}».`;
    app.toast(motivo, { tipo: 'bad', ms: 9000 });
    return undefined;
  } finally {
    // After a normal opening this is the second call; it matters when something failed before the
    // dialog.
    abierto();
    llega?.remove();
  }
}
