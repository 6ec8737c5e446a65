// The first script of the page: classic, synchronous, before any style sheet or module.
import { abreBitacora } from './bitacora';
import { servicioSinRed } from './servicio';
import { aplicaTema } from './tema';
import { limpiaAlActualizar } from './version';

aplicaTema();

globalThis.TORV_VERSION = document.querySelector<HTMLMetaElement>('meta[name="torv-version"]')?.content ?? '0';
limpiaAlActualizar(TORV_VERSION);

abreBitacora();

// In a frame of a local file the origin is the text "null", which no message can be sent to.
if (window.origin === 'null') Object.defineProperty(window, 'origin', { value: '*', configurable: true });

servicioSinRed(TORV_VERSION);
