import { Cursor } from './cursor';
import { sigueMedida } from './mezcladas';
import type { Nodo, OpcionesLectura } from './tipos';

/** What may stand before a number in scientific notation. */
const DETRAS_DE = new Set([...'+-*×(,;[{|=<>', ':=', '<=', '>=', '!=', '+-', '-+', ')']);

export const esNumero = (n: Nodo): boolean => n.type === 'num' || (n.type === 'neg' && n.arg.type === 'num');

const sinParentesis = (n: Nodo): Nodo => (n.type === 'group' ? n.arg : n);

/** What a reader must know of numbers, their powers of ten and their units before it reads them. */
export class Cantidades extends Cursor {
  constructor(
    texto: string,
    protected readonly opciones: OpcionesLectura,
  ) {
    super(texto);
  }

  /**
   * The formula field joins a number and its unit with a sign of product, which binds as if nothing stood there:
   * 100 km ÷ 2 h is a speed. Behind a fraction of two numbers the unit is the fraction's: 1/2 m.
   */
  protected tomaPorUnidad(ultimo: Nodo, producto: Nodo): boolean {
    if (!this.es('*')) return false;
    let k = 1;
    while (this.es('(', this.mira(k))) k++;
    if (!this.mira(k).hint) return false;
    if (this.i > 2 && this.es('/', this.fichas[this.i - 2]) && this.fichas[this.i - 3]!.type === 'num') return false;
    const base = ultimo.type === 'pow' ? ultimo.base : ultimo;
    // Between two units the sign may have been written: J/kg·K
    const trasUnidad = base.type === 'id' && base.unitHint === true && producto === ultimo;
    return !trasUnidad && this.toma('*');
  }

  /** Thousands set apart, 12 000, are no number here: how to write it. */
  protected deMiles(ultimo: Nodo): string {
    const antes = ultimo.type === 'num' ? ultimo.text : undefined;
    const despues = this.actual.value;
    if (!antes || !/^\d{1,3}(?:\.\d{3})?$/.test(antes) || !/^\.?\d{3}$/.test(despues)) return '';
    let todo = antes + despues;
    for (let k = 1; /^\d{3}$/.test(this.mira(k).value); k++) todo += this.mira(k).value;
    return `. Si es un solo número, escríbelo seguido: ${todo.replaceAll('.', '')}`;
  }

  /** Whether a measure goes on in a smaller unit: the 20 min of 3 h 20 min, the 30 dm² of 5 m² 30 dm². */
  protected sigue(producto: Nodo, ultimo: Nodo): boolean {
    const medida = producto.type === 'group' && producto.arg.type === 'bin' ? producto.arg.right : producto;
    const unidad = ultimo.type === 'pow' ? ultimo.base : ultimo;
    if (unidad.type !== 'id' || medida.type !== 'bin' || !esNumero(medida.left)) return false;
    if (this.mira(1).type !== 'id' || this.es('(', this.mira(2)) || this.opciones.esVariable?.(unidad.name))
      return false;
    const exponente = ultimo.type === 'pow' ? sinParentesis(ultimo.exp) : null;
    if (exponente && exponente.type !== 'num') return false;
    const antes = exponente ? `${unidad.name}^${exponente.value}` : unidad.name;
    return sigueMedida(antes, this.mira(1).value + this.potenciaTras(2));
  }

  /** The power that stands there, as in «dm^2»; nothing when there is none. */
  private potenciaTras(k: number): string {
    if (!this.es('^', this.mira(k))) return '';
    const entre = this.es('(', this.mira(k + 1)) ? 1 : 0;
    return `^${this.mira(k + 1 + entre).value}`;
  }

  /**
   * The whole of 1.5·10^7 °C is the number of its unit: a product of 1.5 and 10^7 °C would be another temperature.
   * Without a factor behind it, and after a bar or as an exponent, it stays the product that it is.
   */
  protected cientifica(mantisa: string): Nodo | null {
    if (!(this.es('*') || this.es('×')) || this.mira(1).value !== '10' || !this.es('^', this.mira(2))) return null;
    const [previa, otra] = [this.fichas[this.i - 2], this.fichas[this.i - 3]];
    if (previa && (previa.type !== 'op' || !DETRAS_DE.has(previa.value))) return null;
    if (previa?.value === '-' && otra?.type === 'op' && !DETRAS_DE.has(otra.value)) return null;
    let k = 3;
    const cierra = this.es('(', this.mira(k)) ? 1 : 0;
    k += cierra;
    const signo = this.es('-', this.mira(k)) ? '-' : '';
    if (signo) k++;
    const exponente = this.mira(k);
    if (!/^\d+$/.test(exponente.value) || (cierra && !this.es(')', this.mira(k + 1)))) return null;
    k += 1 + cierra;
    const value = Number(`${mantisa}e${signo}${exponente.value}`);
    if (!this.sigueFactor(k) || !(value > 0 && value < Infinity)) return null;
    this.i += k;
    return { type: 'num', value };
  }

  /** Whether a name or a parenthesis stands there, or a unit behind the sign that the formula field puts. */
  protected sigueFactor(k: number): boolean {
    const ficha = this.mira(k);
    if (this.es('(', ficha)) return true;
    if (!this.es('*', ficha)) return ficha.type === 'id' && ficha.value !== 'mod';
    let unidad = k + 1;
    while (this.es('(', this.mira(unidad))) unidad++;
    return this.mira(unidad).hint;
  }
}
