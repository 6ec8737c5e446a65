import type { PuenteAndroid } from '../../core/ajenos';
import { registra, TORV } from '../../torv';
import { closeMenus, escapa, menus, modalOpen } from '../app/avisos';
import { enlazaClics, esFuera, recuerdaObjetos } from './enlaces';
import { guarda, guardaTexto } from './guarda';
import { imprimeHtml, ventanaFalsa } from './imprime';
import { dentroDeAndroid, nativo } from './nativo';

const activo = dentroDeAndroid();

/** The page inside the Android shell; outside it nothing changes. */
export const Android = {
  activo,
  inmersiva: false as boolean,
  async pantalla(on?: boolean) {
    const quiere = on ?? !Android.inmersiva;
    await nativo('pantalla', { on: quiere });
    Android.inmersiva = quiere;
    document.dispatchEvent(new Event('torv-android-pantalla'));
  },
  guarda,
  guardaTexto,
  // Every library ships with the program: each address is already its own copy.
  local: (url: string) => url,
  imprimeHtml,
  ventanaFalsa,
  esFuera,
} satisfies PuenteAndroid & Record<string, unknown>;

/** The back button: closes what is open. False lets the shell leave the program. */
export function atras(): boolean {
  if (menus.length > 0) closeMenus();
  else if (modalOpen()) escapa();
  else if (Android.inmersiva) void Android.pantalla(false).catch(() => {});
  else {
    void TORV.App?._autosaveTick?.().catch(() => false);
    return false;
  }
  return true;
}

registra('Android', Android);
if (activo) {
  (globalThis as { TORV_ATRAS?: () => boolean }).TORV_ATRAS = atras;
  recuerdaObjetos();
  enlazaClics();
}
