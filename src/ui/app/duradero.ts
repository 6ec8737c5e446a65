import { escritorio } from '../../core/puentes';

/** So that the browser does not throw the autosaves away under pressure. */
async function pideAlmacenDuradero(): Promise<void> {
  if (escritorio() || !navigator.storage?.persist) return;
  try {
    if (!(await navigator.storage.persisted())) await navigator.storage.persist();
  } catch {
    // it goes on without
  }
}

/** Firefox puts the question to its user, in a window over the page; other browsers decide by themselves. */
const pregunta = (): boolean => 'mozInnerScreenX' in globalThis;

export const duraderoAlEmpezar = (): void => void (pregunta() || pideAlmacenDuradero());

/** After so many ms without a key, a hand on the mouse is not about to type. */
const SIN_TECLAS = 3000;

/** The window with the question takes the keys that follow: it comes once somebody moves the pointer and types nothing. */
function enUnaPausa(pide: () => void): void {
  let tecla = Date.now();
  const fin = new AbortController();
  const oye = { capture: true, passive: true, signal: fin.signal };
  addEventListener('keydown', () => (tecla = Date.now()), oye);
  addEventListener(
    'pointermove',
    () => {
      if (Date.now() - tecla < SIN_TECLAS) return;
      fin.abort();
      pide();
    },
    oye,
  );
}

let espera = false;

/** Who has just saved a sheet knows what is being asked. */
export function duraderoAlGuardar(): void {
  if (!pregunta() || espera) return;
  espera = true;
  enUnaPausa(() => {
    espera = false;
    void pideAlmacenDuradero();
  });
}
