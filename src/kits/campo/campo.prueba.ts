/*
 * Sets up a real browser page for tests that type into the formula field. A small fixed vocabulary
 * of units, roots, functions and values is registered first, then the field's package is awaited.
 * After that each test can put up a fresh field and send it keys, which go to whatever holds the
 * focus.
 */
import 'katex/dist/katex.min.css';
import { userEvent } from 'vitest/browser';
import type { Toma } from '../coma-decimal';
import { ajustaCampo, type Campo, cargaCampo, conoceFunciones, conoceRaices, conoceUnidades, conoceValores } from '.';

const MUCHOS = Number.POSITIVE_INFINITY;
/**
 * The first matching row wins; a name without a row yields undefined.
 */
const FUNCIONES: [RegExp, Toma][] = [
  [/^(?:g|a?cos|sen|sin|ln|abs|lg)$/, { minimo: 1, maximo: 1 }],
  [/^log$/, { minimo: 1, maximo: 2, base: true }],
  [/^redondea$/, { minimo: 1, maximo: 2, decimales: true }],
  [/^(?:max|máximo|suma|media)$/, { minimo: 1, maximo: MUCHOS }],
  [/^mc[dm]$/, { minimo: 1, maximo: MUCHOS, enteros: true }],
];

/** Loads the field, for a sheet with a few units and names. */
export async function preparaCampo(): Promise<void> {
  conoceUnidades(
    (palabra) => /^(kg|K|N|m|J|km|min|mol|Ω|in|t)$/.test(palabra),
    (grande, chica) => grande === 'km' && chica === 'm',
  );
  conoceRaices((dentro) => /d$/.test(dentro));
  conoceFunciones(
    (nombre) => FUNCIONES.find(([nombres]) => nombres.test(nombre))?.[1],
    (nombre) => /^(?:p|tangente)$/.test(nombre),
  );
  // In the second pattern the anchors bind only the first alternative: «v_{1}» passes by its v,
  // while the d of «\lambda» is excluded.
  conoceValores(
    (latex) => /[dv]/.test(latex) && latex !== 'redondea',
    (latex) => /^(?:n|cuota|Ka|NaOH|[qx]_\{[12]\})$|(?<!\\lamb)d|v/.test(latex),
  );
  // Repeated calls share one load.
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
