import { dimEq } from '../unidades/dimension';
import { resolveSym } from '../unidades/lee';

/** True when a number in the second unit goes on with one in the first: 3 h 20 min, 5 ft 3 in. */
export function sigueMedida(antes: string, despues: string): boolean {
  const [grande, chica] = [resolveSym(antes), resolveSym(despues)];
  return !!grande && !!chica && chica.factor < grande.factor && !chica.offset && dimEq(grande.dim, chica.dim);
}

const MEDIDA = String.raw`(?<![\d.])(\d+(?:\.\d+)?)(?:\\[,;: ]|[ ~])*\\mathrm ?\{ ?([A-Za-z]+) ?\}`;
const MEDIDAS = new RegExp(`${MEDIDA}(?:(?:\\\\[,;: ]|[ ~])*${MEDIDA})+(?![\\^_])`, 'g');
const UNA = new RegExp(MEDIDA, 'g');

/** Times, lengths and masses written in parts, as the formula field writes them, as the sum that they are. */
export function sumaMedidas(latex: string): string {
  return latex.replace(MEDIDAS, (todo) => {
    const partes = [...todo.matchAll(UNA)];
    const seguidas = partes.every((parte, i) => i === 0 || sigueMedida(partes[i - 1]![2]!, parte[2]!));
    return seguidas ? `\\left(${partes.map(([escrita]) => escrita).join('+')}\\right)` : todo;
  });
}
