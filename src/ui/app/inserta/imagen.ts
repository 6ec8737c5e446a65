import type { Aplicacion } from '../app';

export interface Imagen {
  src: string;
  w: number;
  h: number;
}

/** An image file as a data address with its natural size. */
export function leeImagen(file: Blob): Promise<Imagen> {
  return new Promise((resuelve, rechaza) => {
    const lector = new FileReader();
    lector.onerror = () => rechaza(new Error('No se pudo leer la imagen.'));
    lector.onload = () => {
      const src = String(lector.result);
      const img = new Image();
      img.onload = () => resuelve({ src, w: img.naturalWidth || 300, h: img.naturalHeight || 150 });
      img.onerror = () => rechaza(new Error('Ese archivo no es una imagen que el navegador sepa mostrar.'));
      img.src = src;
    };
    lector.readAsDataURL(file);
  });
}

/** Lets the user choose an image. */
export function pickImage(app: Aplicacion, fn: (imagen: Imagen) => void): void {
  const entrada = document.getElementById('torv-file-image') as HTMLInputElement | null;
  if (!entrada) return;
  entrada.value = '';
  entrada.onchange = () => {
    const file = entrada.files?.[0];
    if (!file) return;
    leeImagen(file).then(fn, (error: Error) => app.toast(error.message, { tipo: 'bad' }));
  };
  entrada.click();
}
