import { conParte } from '../../../core/modulos';
import { alcanzable, pide, TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { HOJA_EN_DIRECCION } from '../ciclo/direccion';
import { cuandoFue } from './fecha';
import { primeraVez } from './primera-vez';

const ESPERA = 700;

/** Who begins before the card can show, as after a reload in the middle of a class, would take the sheet for lost. */
function avisaAnterior(app: Aplicacion): void {
  const ultima = app._guardadas.find((g) => g.donde !== 'recuperada');
  if (!ultima) return;
  app.toast(`«${ultima.title || 'La hoja anterior'}» está autoguardada, tal como quedó ${cuandoFue(ultima.saved)}.`, {
    ms: 12_000,
    accion: {
      rotulo: 'Seguir con ella',
      run: () => conParte(import('./recuperar'), ({ abreAutoguardado }) => abreAutoguardado(app, ultima)),
    },
  });
}

/** The address carries a shared sheet, which on a slow phone is asked about later than the card would show. */
const vieneHoja = (): boolean => HOJA_EN_DIRECCION.test(location.hash);

/** Shows the card once the saved sheets are known, unless the user has begun or another sheet came first. */
export function programaBienvenida(app: Aplicacion): void {
  const cargas = app._cargas;
  const fin = new AbortController();
  const toca = (): void => {
    app._tocada = true;
    fin.abort();
  };
  const opciones = { capture: true, signal: fin.signal };
  document.addEventListener('pointerdown', toca, opciones);
  document.addEventListener('keydown', toca, opciones);
  const sigueDebida = (): boolean =>
    app._cargas === cargas && !app._tocada && app.doc.regions.size === 0 && !app.modalOpen() && !vieneHoja();
  TORV.Storage?.autoguardados().then(
    (lista) => {
      app._guardadas = lista;
      setTimeout(async () => {
        // the manual names the example sheets
        const manual = alcanzable('Manual') ? pide('Manual').catch(() => {}) : null;
        const [tarjeta] = await Promise.all([import('./tarjeta').catch(() => null), manual]);
        if (app._tocada && app._cargas === cargas) avisaAnterior(app);
        if (!tarjeta || !sigueDebida()) return;
        await tarjeta.bienvenida(app);
        // what was chosen there is on its way
        setTimeout(() => {
          if (app._cargas === cargas && app.doc.regions.size === 0 && !app.modalOpen()) primeraVez(app);
        }, ESPERA);
      }, ESPERA);
    },
    (error) => console.warn('hojas autoguardadas', error),
  );
}
