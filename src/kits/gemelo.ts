/**
 * A page opened from disk may run scripts but read no file, and its workers neither. What it has to read there has a
 * twin: a script of the same name that leaves the content as text.
 */
declare global {
  var TORV_GEMELOS: Record<string, string> | undefined;
}

export const desdeDisco = (): boolean => location.protocol === 'file:';

/** Whether an address is served by this very device, and to nobody else. */
export const deEsteEquipo = (anfitrion: string): boolean =>
  /^(?:localhost|.+\.localhost|127\..+|0\.0\.0\.0|\[::1\])$/.test(anfitrion);

function corre(url: string): Promise<void> {
  return new Promise((carga, falla) => {
    const guion = document.createElement('script');
    guion.async = true;
    guion.src = url;
    guion.onload = () => {
      guion.remove();
      carga();
    };
    guion.onerror = () => falla(new Error(`falta un archivo del programa: ${url}`));
    document.head.append(guion);
  });
}

/** What the twin of a file holds. It is taken out of the page's memory at once. */
export async function gemelo(url: string): Promise<string> {
  await corre(`${url}.js`);
  const nombre = url.slice(url.lastIndexOf('/') + 1);
  const texto = globalThis.TORV_GEMELOS?.[nombre];
  if (texto === undefined) throw new Error(`está dañado un archivo del programa: ${nombre}.js`);
  delete globalThis.TORV_GEMELOS?.[nombre];
  return texto;
}
