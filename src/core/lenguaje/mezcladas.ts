import { dimEq } from '../unidades/dimension';
import { resolveSym } from '../unidades/lee';

/** True when a number in the second unit goes on with one in the first: 3 h 20 min, 5 ft 3 in. */
export function sigueMedida(antes: string, despues: string): boolean {
  const [grande, chica] = [resolveSym(antes), resolveSym(despues)];
  return !!grande && !!chica && chica.factor < grande.factor && !chica.offset && dimEq(grande.dim, chica.dim);
}

/** Chosen from the list, or typed in letters. */
const UNIDAD = String.raw`(?:\\mathrm ?\{ ?([A-Za-z]+) ?\}|([A-Za-z]+)(?![A-Za-z_(]))`;
const MEDIDA = String.raw`(?<![\d.])(\d+(?:\.\d+)?)(?:\\[,;: ]|[ ~])*${UNIDAD}`;
const MEDIDAS = new RegExp(`${MEDIDA}(?:(?:\\\\[,;: ]|[ ~])*${MEDIDA})+(?![\\^_])`, 'g');
const UNA = new RegExp(MEDIDA, 'g');

/** Times, lengths and masses written in parts, as the formula field writes them, as the sum that they are. */
export function sumaMedidas(latex: string): string {
  return latex.replace(MEDIDAS, (todo) => {
    if (!todo.includes('\\mathrm')) return todo;
    const partes = [...todo.matchAll(UNA)].map(
      ([, numero, elegida, escrita]) => [numero!, elegida ?? escrita!] as const,
    );
    const seguidas = partes.every(([, unidad], i) => i === 0 || sigueMedida(partes[i - 1]![1], unidad));
    const escritas = partes.map(([numero, unidad]) => `${numero}\\,\\mathrm{${unidad}}`);
    return seguidas ? `\\left(${escritas.join('+')}\\right)` : todo;
  });
}
