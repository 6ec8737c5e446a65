import { prefs } from '../kits/dom';
import { registra, TORV } from '../torv';

const CLAVE = 'torv-cinta';
/** The densest tabs. The style sheet hides their buttons; the command search still opens them. */
const OCULTAS = ['mates', 'unidades', 'constantes'];

const raiz = document.documentElement;

const activa = (): boolean => raiz.dataset.cinta === 'simple';

/** Turns the simple ribbon on or off and remembers it on this computer. */
function pon(simple: boolean, silencioso = false): void {
  if (simple) raiz.dataset.cinta = 'simple';
  else delete raiz.dataset.cinta;
  prefs.guarda(CLAVE, simple ? 'simple' : 'completa');
  const cinta = TORV.App?.ribbon;
  // Nobody is left looking at a tab that has gone.
  if (simple && OCULTAS.includes(cinta?.tab ?? '')) cinta?.showTab?.('inicio');
  if (silencioso) return;
  const texto = simple
    ? 'Cinta simple: se ocultaron Matemáticas, Unidades y Constantes. Todo sigue estando en el buscador (Ctrl+K).'
    : 'Cinta completa: vuelven las pestañas de Matemáticas, Unidades y Constantes.';
  TORV.App?.toast(texto, { tipo: 'ok', ms: 3600 });
}

const alterna = (): void => pon(!activa());

function init(): void {
  if (prefs.lee(CLAVE) === 'simple') pon(true, true);
}

export const CintaSimple = { activa, pon, alterna, init };

declare module '../torv' {
  interface Modulos {
    CintaSimple: typeof CintaSimple;
  }
}
registra('CintaSimple', CintaSimple);

// After the start, so that the ribbon is there to change its tab.
const luego = (): void => void setTimeout(init, 300);
if (document.readyState === 'complete') luego();
else addEventListener('load', luego, { once: true });
