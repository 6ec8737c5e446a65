import 'katex/dist/katex.min.css';
import { userEvent } from 'vitest/browser';
import { ajustaCampo, type Campo, cargaCampo, conoceFunciones, conoceUnidades, conoceValores } from '.';

/** Loads the field, for a sheet with a few units and names. */
export async function preparaCampo(): Promise<void> {
  conoceUnidades((palabra) => /^(kg|K|N|m|J|km|min|Ω|in|t)$/.test(palabra));
  conoceFunciones((nombre) => nombre === 'g');
  conoceValores(
    (latex) => /[dv]/.test(latex),
    (latex) => /^(?:n|cuota)$|[dv]/.test(latex),
  );
  await cargaCampo();
}

/** A field alone on the page. */
export function nuevo(): Campo {
  const campo = document.createElement('math-field') as Campo;
  ajustaCampo(campo);
  document.body.replaceChildren(campo);
  return campo;
}

/** Real key presses; a name between «⟨⟩» is a key: «⟨ArrowLeft⟩». */
export const pulsa = (texto: string): Promise<void> =>
  userEvent.keyboard(texto.replace(/[[{]/g, '$&$&').replace(/⟨/g, '{').replace(/⟩/g, '}'));
