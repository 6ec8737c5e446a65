import { enBlanco } from '../../core/documento/en-blanco';
import { escritorio } from '../../core/puentes';
import { TORV } from '../../torv';
import type { Aplicacion } from './app';
import { asienta } from './ciclo';

const CADA = 5000;
/** Each change is copied after a pause too, so that a browser that dies takes only the last keys with it… */
const TRAS_CAMBIO = 400;
/** …while copies take less than this. */
const BARATA = 150;
/** For so long who writes in a field that counts when it is left has not finished; a press of which no end is heard has. */
const PACIENCIA = 30_000;

/**
 * Whether something is being dragged; `alSoltar` hears when it was let go. Only the hand's own presses count: fields are
 * sent copies of them, which may come after the end.
 */
function vigilaArrastre(alSoltar: () => void): () => boolean {
  let desde = 0;
  const escucha = { capture: true, passive: true };
  const oye = (tipo: 'pointerdown' | 'pointermove' | 'pointerup' | 'pointercancel', fn: (ev: PointerEvent) => void) =>
    addEventListener(tipo, (ev) => ev.isTrusted && ev.isPrimary && fn(ev), escucha);
  const suelta = (): void => {
    if (desde > 0) alSoltar();
    desde = 0;
  };
  oye('pointerdown', () => (desde = performance.now()));
  oye('pointerup', suelta);
  oye('pointercancel', suelta);
  // it was let go where the page doesn't hear it
  oye('pointermove', (ev) => ev.buttons === 0 && suelta());
  return () => desde > 0 && performance.now() - desde < PACIENCIA;
}

/** Whether a short field is being written in: half an address or half a name means something else. */
function vigilaCampo(): () => boolean {
  let campo: EventTarget | null = null;
  let cuando = 0;
  addEventListener(
    'input',
    ({ target }) => {
      campo = target instanceof HTMLInputElement ? target : null;
      cuando = performance.now();
    },
    { capture: true },
  );
  return () => campo !== null && campo === document.activeElement && performance.now() - cuando < PACIENCIA;
}

/** Copies the sheet every few seconds and when the page goes, whatever the user is doing: nobody loses more than two turns. */
export function copiaSola(app: Aplicacion): void {
  /** A turn went by while something was dragged. */
  let debe = false;
  /** What the last copy took. */
  let tardo = 0;
  let pronto: ReturnType<typeof setTimeout> | undefined;
  const copia = (aMedias = false): void => {
    debe = false;
    // whoever comes while one is written only waits for its end
    const [empieza, desde] = [app._dirty && !app._guardando, performance.now()];
    void app._autosaveTick(aMedias || escribe()).then(() => {
      if (empieza) tardo = performance.now() - desde;
    });
  };
  const escribe = vigilaCampo();
  // what hears the end after this belongs to the same step
  const arrastra = vigilaArrastre(() => debe && setTimeout(copia));
  setInterval(() => {
    const aMedias = arrastra();
    // a copy would make a long drag stumble; one that goes on is copied as it is, and stays one step
    if (aMedias && !debe) debe = true;
    else copia(aMedias);
  }, CADA);
  app.doc.on('change', () => {
    clearTimeout(pronto);
    if (tardo < BARATA && app._fallosAuto === 0) pronto = setTimeout(() => arrastra() || copia(true), TRAS_CAMBIO);
  });
  // it is no more changed than it was: its file has it, or has not
  TORV.Storage?.siSePierde(() => (app._dirty = true));
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState !== 'hidden') return;
    // a write that takes turns with the page may find no more of them
    const escribiendose = app._guardando !== null;
    void app._autosaveTick();
    if (escribiendose && app._dirty) void TORV.Storage?.autosave(app.doc, app._sesion);
  });
  window.addEventListener('beforeunload', (ev) => {
    asienta(app);
    if (app._dirty) void TORV.Storage?.autosave(app.doc, app._sesion);
    // without a file the autosave keeps it, while there is one
    const sePierde = TORV.Archivo?.actual || app._fallosAuto > 0;
    if (escritorio() || !sePierde || !app._sinArchivo || enBlanco(app.doc)) return;
    ev.preventDefault();
    // what browsers before 2023 go by
    ev.returnValue = true;
  });
}
