import type { InfoSitio } from '../../core/ajenos';
import type { RegionRecord } from '../../core/documento/tipos';
import { comoTexto } from '../../core/hoja';

export interface DatosWeb {
  /** As the user gave it; what a frame loads is derived from it. */
  url: string;
  /** Takes the place of the site's name. */
  titulo: string;
}

export const leeWeb = (r: RegionRecord): DatosWeb => ({ url: comoTexto(r.url), titulo: comoTexto(r.titulo) });

/** What stands in the place of the page, when the page itself cannot be shown here. */
export type Tarjeta = 'archivo' | 'enlace' | 'pdf' | 'sin-red';

/** Where the program runs. */
interface Casa {
  protocol: string;
  origin: string;
  enLinea: boolean;
}

export const casa = (): Casa => ({
  protocol: location.protocol,
  origin: location.origin,
  enLinea: navigator.onLine !== false,
});

const enCasa = (u: URL): boolean => /^(?:localhost|127\.|\[::1\])/.test(u.hostname);

/**
 * Which card an address needs. `abierta`: its page is in the frame already. A page of our own origin in a frame could
 * read the sheet around it, and browsers load no plain http inside https.
 */
export function tarjetaDe(info: InfoSitio, abierta: boolean, en: Casa): Tarjeta | null {
  const u = new URL(info.url);
  if (info.tipo === 'pdf' || info.tipo === 'enlace') return info.tipo;
  if (u.origin === en.origin || (en.protocol === 'https:' && u.protocol === 'http:')) return 'enlace';
  if (!en.enLinea && !abierta && !enCasa(u)) return 'sin-red';
  // The service asks from which site it is embedded, and a file has none.
  return info.sitio === 'youtube' && en.protocol === 'file:' ? 'archivo' : null;
}
