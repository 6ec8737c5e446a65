import { numeroEscrito } from '../../core/comun/bloque';
import { coma } from '../../core/comun/texto';
import { acota } from '../../kits/comun';
import { el, type Propiedades, tecladoDeCifras } from '../../kits/dom';

/**
 * A box for a number that may have decimals: `elige` gets the one that was typed, or NaN. The browser's own kind drops
 * the comma where its own language has a point, and 12,5 becomes 125. The arrow keys go one step on.
 */
export function cajaNumero(
  [min, max, paso]: readonly [min: number, max: number, paso: number],
  elige: (n: number) => void,
  propiedades: Propiedades,
): HTMLInputElement {
  const lee = (): number => {
    // the field says «%» itself, and is typed with it too
    const escrito = campo.value.replace(/\s*%\s*$/, '');
    return escrito.trim() ? numeroEscrito(escrito) : Number.NaN;
  };
  const toma = (): void => elige(lee());
  const anda = (ev: KeyboardEvent): void => {
    const sentido = { ArrowUp: 1, ArrowDown: -1 }[ev.key];
    if (!sentido || ev.isComposing) return;
    ev.preventDefault();
    campo.value = coma(String(acota((lee() || 0) + sentido * paso, min, max)));
    toma();
  };
  const campo = el('input', {
    ...{ type: 'text', inputmode: tecladoDeCifras(min), autocomplete: 'off', onchange: toma, onkeydown: anda },
    ...propiedades,
  });
  return campo;
}
