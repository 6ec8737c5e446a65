import { motivoDe } from '../kits/comun';
import '../css/index.css';
import { cargaCampo } from '../kits/campo';
import { anota, falta } from './bitacora';
import { OPCIONALES } from './lista';
import './motores';
import { pide } from '../torv';

/** `sinPrisa`: between one and the next the page answers whoever is using it already. */
async function cargaLista(lista: typeof OPCIONALES, sinPrisa = false): Promise<void> {
  for (const [nombre, carga] of lista) {
    try {
      await carga();
      if (sinPrisa) await new Promise((sigue) => setTimeout(sigue));
    } catch (error) {
      falta(nombre);
      anota({ tipo: 'recurso', archivo: nombre });
      console.warn(`No cargó el módulo «${nombre}»:`, error);
    }
  }
}

/** Without the modules that show notices there is still the page to write on. */
function avisaDeFallo(error: unknown): void {
  console.error('Arranque', error);
  const aviso = document.createElement('div');
  aviso.className = 'torv-toast is-bad';
  aviso.setAttribute('role', 'alert');
  aviso.textContent = `La aplicación no pudo arrancar: ${motivoDe(error)}`;
  document.getElementById('torv-toasts')?.append(aviso);
}

/** When the page has nothing else to do; browsers that cannot tell wait a moment. */
const enCalma = (fn: () => void): unknown => globalThis.requestIdleCallback?.(fn) ?? setTimeout(fn, 500);

/** After everything has loaded, in ms: who opened the program to do something is doing it by then. */
const REPOSO = 3000;

/** The algebra engine takes its time to start, and the page has it while it is being looked at. */
function despiertaMotor(): void {
  if (!document.hidden)
    pide('SymPy').then(
      ({ enReposo }) => enReposo(),
      () => {},
    );
}

/** A first visit that the network cut off left gaps in what starts without it. */
function completaCopia(): void {
  pide('SinRed').then(
    ({ enReposo }) => enReposo(),
    () => {},
  );
}

async function traeLuego(): Promise<void> {
  try {
    const { LUEGO } = await import('./luego');
    await cargaLista(LUEGO, true);
  } catch (error) {
    falta('luego');
    anota({ tipo: 'recurso', archivo: 'luego' });
    console.warn('No cargó lo que viene después del arranque:', error);
  }
}

async function inicia(): Promise<void> {
  // The one big package that the first formula needs arrives while the rest starts.
  const campo = cargaCampo();
  const { arranca } = await import('./necesarios');
  await cargaLista(OPCIONALES);
  arranca();
  // Ready means that a formula can be typed. A field that never comes is told by its light in the top bar.
  await campo.catch(() => {});
  document.documentElement.dataset.listo = '';
  // a sheet that is opened then has its texts cleaned, and says at once what it has to say of its results
  pide('sanitizeHTML').catch(() => {});
  pide('Remedios').catch(() => {});
  await traeLuego();
  const { adelanta } = await import('../regions/tarjetas');
  enCalma(() => adelanta().catch((error) => console.warn('Regiones', error)));
  setTimeout(() => {
    enCalma(despiertaMotor);
    enCalma(completaCopia);
  }, REPOSO);
}

// Not awaited at the top level: the optional modules may import from this file's chunk and would wait for it.
inicia().catch(avisaDeFallo);
