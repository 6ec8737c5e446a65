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

/** Who has just saved a sheet knows what is being asked. */
export const duraderoAlGuardar = (): void => void (pregunta() && pideAlmacenDuradero());
