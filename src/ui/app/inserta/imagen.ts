import type { ImagenImportada } from '../../../core/ajenos';
import { motivoDe } from '../../../kits/comun';
import { pide } from '../../../torv';
import type { Aplicacion } from '../app';

/** An image file as the sheet keeps it. */
export const leeImagen = async (file: Blob): Promise<ImagenImportada> => (await pide('Imagen')).importa(file);

/** Lets the user choose an image. */
export function pickImage(app: Aplicacion, fn: (imagen: ImagenImportada) => void): void {
  const entrada = document.getElementById('torv-file-image') as HTMLInputElement | null;
  if (!entrada) return;
  entrada.value = '';
  entrada.onchange = () => {
    const file = entrada.files?.[0];
    if (!file) return;
    leeImagen(file).then(fn, (error) => app.toast(motivoDe(error), { tipo: 'bad' }));
  };
  entrada.click();
}
