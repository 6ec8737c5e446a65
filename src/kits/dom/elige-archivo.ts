import { el } from './elementos';

/** Lets the user choose a file from disk. `acepta`: the kinds, as the attribute of the field has them. */
export function eligeArchivo(acepta: string, abre: (file: File) => unknown): void {
  const entrada = el('input', { type: 'file', accept: acepta, hidden: true });
  entrada.addEventListener('change', () => {
    const [file] = entrada.files ?? [];
    entrada.remove();
    if (file) abre(file);
  });
  entrada.addEventListener('cancel', () => entrada.remove());
  // Some browsers forget a picker whose field is not on the page.
  document.body.append(entrada);
  entrada.click();
}
