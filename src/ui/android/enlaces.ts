import { motivoDe } from '../../kits/comun';
import { TORV } from '../../torv';
import { guarda } from './guarda';
import { nativo } from './nativo';

const RE_AFUERA = /^(mailto|tel|sms|geo|market|intent):/i;

/** Whether an address leads out of the program. */
export function esFuera(direccion: string, host = location.host): boolean {
  const limpia = direccion.trim();
  if (RE_AFUERA.test(limpia)) return true;
  if (!/^https?:\/\//i.test(limpia)) return false;
  try {
    return new URL(limpia).host !== host;
  } catch {
    return false;
  }
}

/** Data behind the page's own object addresses, which may be revoked by the time a click is handled. */
const recordados = new Map<string, Blob>();

export function recuerdaObjetos(): void {
  const crea = URL.createObjectURL;
  URL.createObjectURL = (objeto) => {
    const url = crea.call(URL, objeto);
    if (objeto instanceof Blob) {
      recordados.set(url, objeto);
      setTimeout(() => recordados.delete(url), 60_000);
    }
    return url;
  };
}

async function descargaEnlace(enlace: HTMLAnchorElement): Promise<void> {
  const nombre = enlace.download || 'archivo';
  const toast = TORV.App?.toast.bind(TORV.App);
  try {
    const datos = recordados.get(enlace.href) ?? (await (await fetch(enlace.href)).blob());
    const r = await guarda(nombre, datos);
    if (r.ok) toast?.(`Guardado «${r.nombre ?? nombre}».`, { tipo: 'ok', ms: 2600 });
    else
      toast?.(`No se guardó «${nombre}»: se cerró el cuadro de Android sin elegir dónde.`, { tipo: 'info', ms: 4200 });
  } catch (error) {
    const motivo = motivoDe(error);
    toast?.(`No se pudo guardar «${nombre}»: ${motivo}`, { tipo: 'bad', ms: 6000 });
  }
}

/** The web view has no downloads and opens no other application by itself. */
export function enlazaClics(): void {
  document.addEventListener('click', (ev) => {
    const blanco = ev.target instanceof Element ? ev.target : null;
    const enlace = blanco?.closest<HTMLAnchorElement>('a[href]');
    if (ev.defaultPrevented || !enlace || enlace.isContentEditable) return;
    if (enlace.hasAttribute('download')) void descargaEnlace(enlace);
    else if (esFuera(enlace.href)) void nativo('abrir', { url: enlace.href });
    else return;
    ev.preventDefault();
  });
}
