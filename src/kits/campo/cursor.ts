import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';

type Modelo = Nucleo['model'];

/** How a structure begins in LaTeX, up to the branch in which the caret stands. */
type Apertura = (padre: Atomo, rama: Atomo['parentBranch'], texto: (atomos?: Atomo[]) => string) => string;

const ABRE: Record<string, Apertura> = {
  genfrac: (p, rama, t) => (rama === 'above' ? '\\frac{' : `\\frac{${t(p.branch('above'))}}{`),
  surd: (p, rama, t) => {
    const indice = t(p.branch('above'));
    if (rama === 'above') return '\\sqrt[';
    return indice ? `\\sqrt[${indice}]{` : '\\sqrt{';
  },
  leftright: (p) => `\\left${(p.leftDelim ?? '.').replace('\\lbrack', '[').replace('\\lbrace', '\\{')}`,
  array: (p, rama, t) => {
    const [fila, columna] = rama as [number, number];
    const filas = p.rows!.slice(0, fila).map((f) => f.map(t).join('&'));
    const actual = p.rows![fila]!.slice(0, columna).map((c) => `${t(c)}&`);
    return `\\begin{${p.environmentName}}${[...filas, actual.join('')].join('\\\\')}`;
  },
};

function abreDefecto(p: Atomo, rama: Atomo['parentBranch'], texto: (atomos?: Atomo[]) => string): string {
  const orden = p.command ?? '';
  if (rama === 'subscript') return `${orden}_{`;
  if (rama !== 'superscript') return `${orden}{`;
  const sub = texto(p.branch('subscript'));
  return `${orden}${sub && `_{${sub}}`}^{`;
}

/**
 * The LaTeX before the caret with the groups around it left open: «\frac{a}{b+». The field's own `getValue`
 * closes or drops them.
 */
export function antesDelCursor(mf: Campo, posicion = mf.position): string {
  const modelo: Modelo | undefined = nucleo(mf)?.model;
  if (!modelo) return '';
  const trozo = (desde: Atomo, hasta: Atomo): string => {
    const [a, b] = [modelo.offsetOf(desde), modelo.offsetOf(hasta)];
    return b > a ? mf.getValue(a, b, 'latex') : '';
  };
  const rama = (atomos?: Atomo[]): string => (atomos && atomos.length > 1 ? trozo(atomos[0]!, atomos.at(-1)!) : '');
  let atomo = modelo.at(posicion);
  let salida = trozo(atomo.firstSibling, atomo);
  for (let padre = atomo.parent; padre && padre.type !== 'root'; atomo = padre, padre = padre.parent) {
    const abre = (ABRE[padre.type] ?? abreDefecto)(padre, atomo.parentBranch, rama);
    const anterior = padre.leftSibling;
    salida = (anterior ? trozo(anterior.firstSibling, anterior) : '') + abre + salida;
  }
  return salida;
}

const esHueco = (mf: Campo, posicion: number): boolean => {
  const atomo = nucleo(mf)!.model.at(posicion);
  return atomo.type === 'placeholder';
};

/** Selects the next hole, or the previous one with −1, going round at the ends. False when there is none. */
export function irAHueco(mf: Campo, sentido: 1 | -1 = 1): boolean {
  if (!nucleo(mf)) return false;
  const huecos: number[] = [];
  for (let i = 1; i <= mf.lastOffset; i++) if (esHueco(mf, i)) huecos.push(i);
  const aqui = mf.position;
  const hueco =
    sentido > 0 ? (huecos.find((h) => h > aqui) ?? huecos[0]) : (huecos.findLast((h) => h < aqui) ?? huecos.at(-1));
  if (hueco === undefined) return false;
  mf.selection = { ranges: [[hueco - 1, hueco]] };
  return true;
}

/**
 * Takes the ends of the selection out of a command that is written as one, such as «:=»: what is typed inside it is drawn
 * and never kept. A double press leaves one there.
 */
export function saleDeOrden(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const { ranges, direction } = mf.selection;
  if (!modelo || ranges.length !== 1) return;
  const ordenDe = (posicion: number): Atomo | undefined => {
    let atomo = modelo.at(posicion)?.parent;
    while (atomo && !(atomo.type === 'macro' && atomo.captureSelection)) atomo = atomo.parent;
    return atomo;
  };
  const [desde, hasta] = ranges[0]!;
  const [a, b] = [ordenDe(desde), ordenDe(hasta)];
  if (!a && !b) return;
  const inicio = a ? modelo.offsetOf(a) : desde;
  const fin = b && b !== a ? modelo.offsetOf(b.leftSibling!) : hasta;
  mf.selection = { ranges: [[inicio, Math.max(inicio, fin)]], direction };
}

/** Puts the caret at the place of the formula nearest to a point of the window. */
export function cursorEnPunto(mf: Campo, x: number, y: number): void {
  const posicion = mf.getOffsetFromPoint(x, y);
  if (posicion >= 0) mf.position = posicion;
}

/** Where the caret is drawn. The field's own measures of its signs stay as they were before the page scrolled. */
export const cajaDelCursor = (mf: Campo): DOMRect | undefined =>
  mf.shadowRoot?.querySelector('.ML__caret, .ML__text-caret, .ML__latex-caret')?.getBoundingClientRect();
