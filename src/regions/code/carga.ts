import { repinta } from '../../kits/dom';

type Componente = typeof import('./editor');

const LIMITE = 20_000;

let enCamino: Promise<Componente> | null = null;

const aTiempo = <T>(promesa: Promise<T>): Promise<T> =>
  new Promise((hecho, falla) => {
    const reloj = setTimeout(() => falla(new Error('el editor tardó demasiado en cargar')), LIMITE);
    promesa.then(hecho, () => falla(new Error('no se pudo cargar el editor'))).finally(() => clearTimeout(reloj));
  });

/** The code editor, fetched with the first cell that is shown. After a failure the next cell tries again. */
export function cargaEditor(): Promise<Componente> {
  if (!enCamino) {
    enCamino = aTiempo(import('./editor'));
    enCamino.catch(() => {
      enCamino = null;
    });
  }
  return enCamino;
}

let turno: Promise<void> = Promise.resolve();

/** One editor is built after each frame: a sheet with many cells shows first, and answers meanwhile. */
export function enSuFotograma(): Promise<void> {
  turno = turno.then(() => new Promise((listo) => repinta(() => setTimeout(listo))()));
  return turno;
}
