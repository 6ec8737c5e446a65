import { dimEq, dimPow } from '../unidades/dimension';
import { resolveSym } from '../unidades/lee';
import type { Dim } from '../unidades/tipos';

/** What a unit measures and how large it is, with the power that it may carry: «dm^2». */
function tamano(escrita: string): { dim: Dim; factor: number } | null {
  const [simbolo, exponente] = escrita.split('^');
  const unidad = resolveSym(simbolo);
  if (!unidad || unidad.offset) return null;
  const n = Number(exponente ?? 1);
  return { dim: dimPow(unidad.dim, n), factor: unidad.factor ** n };
}

/** True when a number in the second unit goes on with one in the first: 3 h 20 min, 5 ft 3 in, 5 m² 30 dm², 2 m³ 500 L. */
export function sigueMedida(antes: string, despues: string): boolean {
  const [grande, chica] = [tamano(antes), tamano(despues)];
  return !!grande && !!chica && chica.factor < grande.factor && dimEq(grande.dim, chica.dim);
}

/** Chosen from the list, or typed in letters, with its power. */
const UNIDAD = String.raw`(?:\\mathrm ?\{ ?([A-Za-z]+) ?\}|([A-Za-z]+)(?![A-Za-z_(]))(?:\^(?:([23])|\{([23])\}))?`;
const MEDIDA = String.raw`(?<![\d.])(\d+(?:\.\d+)?)(?:\\[,;: ]|[ ~])*${UNIDAD}`;
const MEDIDAS = new RegExp(`${MEDIDA}(?:(?:\\\\[,;: ]|[ ~])*${MEDIDA})+(?![\\^_])`, 'g');
const UNA = new RegExp(MEDIDA, 'g');

/** Times, lengths and masses written in parts, as the formula field writes them, as the sum that they are. */
export function sumaMedidas(latex: string): string {
  return latex.replace(MEDIDAS, (todo) => {
    if (!todo.includes('\\mathrm')) return todo;
    const partes = [...todo.matchAll(UNA)].map(
      ([, numero, elegida, escrita, n, entre]) =>
        [numero!, elegida ?? escrita!, (n ?? entre) ? `^${n ?? entre}` : ''] as const,
    );
    const seguidas = partes.every(([, u, n], i) => i === 0 || sigueMedida(partes[i - 1]!.slice(1).join(''), u + n));
    const escritas = partes.map(([numero, u, n]) => `${numero}\\,\\mathrm{${u}}${n}`);
    return seguidas ? `\\left(${escritas.join('+')}\\right)` : todo;
  });
}
