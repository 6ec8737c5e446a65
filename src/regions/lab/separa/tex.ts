const PIEZA = /\\(text|mathrm|operatorname|textbf|textit|mbox)\s*\{|\\[\s\S]|[_^]\{|\{,\}|[{},−]/g;

const SENOS = /\\(arc)?sin(h?)(?![a-zA-Z])/g;

type Grupo = 'texto' | 'indice' | 'llano';

const esCifra = (c: string | undefined): boolean => c !== undefined && c >= '0' && c <= '9';

/**
 * A LaTeX text with its decimal commas and minus signs as they are typeset, and the sine by its Spanish name, as the
 * algebra engine writes it. Beside decimal commas, what separates the items of a list is a semicolon.
 */
export function separaTex(escrito: string): string {
  const tex = escrito.includes('sin') ? escrito.replace(SENOS, '\\operatorname{$1sen$2}') : escrito;
  if (!/[,−]/.test(tex)) return tex;
  const abiertos: Grupo[] = [];
  const partes: string[] = [];
  const sueltas: number[] = [];
  let decimales = tex.includes('{,}');
  let desde = 0;
  const pon = (hasta: number, trozo: string, largo: number): void => {
    partes.push(tex.slice(desde, hasta), trozo);
    desde = hasta + largo;
  };
  for (const { 0: pieza, 1: orden, index } of tex.matchAll(PIEZA)) {
    if (orden) abiertos.push('texto');
    else if (pieza === '_{' || pieza === '^{') abiertos.push('indice');
    else if (pieza === '{') abiertos.push('llano');
    else if (pieza === '}') abiertos.pop();
    else if (pieza === '−') {
      if (!abiertos.includes('texto')) pon(index, '\\text{−}', 1);
    } else if (pieza === ',' && abiertos.every((g) => g === 'llano')) {
      const decimal = esCifra(tex[index - 1]) && esCifra(tex[index + 1]);
      decimales ||= decimal;
      pon(index, decimal ? '{,}' : ',', 1);
      if (!decimal) sueltas.push(partes.length - 1);
    }
  }
  if (decimales) for (const i of sueltas) partes[i] = ';';
  return partes.join('') + tex.slice(desde);
}
