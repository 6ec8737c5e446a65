/*
 * Turns a quantity or a bare number into the texts a person reads. format first moves the quantity
 * to the requested unit, then lets natural pick a prefix, and at last joins the written number to
 * the unit's screen and LaTeX forms. The helpers that change the unit hand back the same quantity
 * when they can't do so.
 */
import { unidadDerivada } from './derivada';
import { dimEq } from './dimension';
import { REG } from './entradas';
import { enUnidad } from './hercio';
import { parseUnit, resolveSym } from './lee';
import { escribeNumero } from './numero';
import { bonito, unitLatex } from './rotulo';
import { PREFIJOS } from './tabla';
import { type EntradaUnidad, type OpcionesFormato, Quantity, type TextoMagnitud, Unit } from './tipos';

export { cifras, escribeNumero, fraccionDe, ingenieria } from './numero';
export { bonito, unitLatex } from './rotulo';

/** Rounded first: 999.9999999 would be written as 1000. */
const enRango = (v: number): boolean => {
  const r = Number(Math.abs(v).toPrecision(6));
  // The upper end is open: 1000 m is out of range and becomes 1 km.
  return r >= 1 && r < 1000;
};

const mostrada = (q: Quantity, { dim, factor, sym }: EntradaUnidad): Quantity =>
  new Quantity(q.si, q.dim, new Unit(dim, factor, 0, sym));

/** The same quantity with the SI prefix that leaves the number between 1 and 1000: 2500 m → 2.5 km. */
export function natural(q: Quantity): Quantity {
  // A shifted scale such as degC has a zero of its own, so a prefix can't simply multiply it.
  if (!(q instanceof Quantity) || !q.unit || q.unit.offset) return q;
  const raiz = resolveSym(q.unit.texto);
  if (!raiz?.prefijable || raiz.prefijado) return q;
  const v = Math.abs(q.value());
  if (v === 0 || !Number.isFinite(v) || enRango(v)) return q;
  // Tonnes go down through kg and g, not through prefixes of t: 0.05 t is 50 kg, 0.0005 t is 500
  // g.
  if (raiz.sym === 't' && v < 1) {
    const gramos = mostrada(q, REG.get('g')!);
    return Math.abs(q.si) >= 1 ? mostrada(q, REG.get('kg')!) : natural(gramos);
  }
  for (const [prefijo, factor] of PREFIJOS) {
    const candidata = REG.get(prefijo + raiz.sym);
    if (!candidata || !dimEq(candidata.dim, raiz.dim)) continue;
    // The glued text may name another unit, as "pt" is the pint, so dimension and factor must both
    // agree; the tolerance absorbs floating-point error.
    const esMultiplo = Math.abs(candidata.factor / (raiz.factor * factor) - 1) < 1e-9;
    if (esMultiplo && enRango(q.si / candidata.factor)) return mostrada(q, candidata);
  }
  return q;
}

function enOtra(q: Quantity, texto: string): Quantity {
  try {
    // enUnidad gives null for another dimension and parseUnit throws on unknown text; both end in
    // the original quantity.
    return enUnidad(q, parseUnit(texto)) ?? q;
  } catch {
    return q;
  }
}

/** A quantity or a number as people read it, in text and in LaTeX. */
export function format(valor: Quantity | number | unknown, opts: OpcionesFormato = {}): TextoMagnitud {
  if (!(valor instanceof Quantity)) {
    return { valor: valor as number, unidad: '', unidadCruda: '', ...escribeNumero(Number(valor), opts) };
  }
  let q = opts.unidad ? enOtra(valor, opts.unidad) : valor;
  // Runs after the requested unit, so a request for mm is kept: natural leaves prefixed units
  // alone.
  if (opts.auto) q = natural(q);
  const unit = q.unit ?? unidadDerivada(q.dim);
  const n = unit ? q.valueIn(unit) : q.si;
  const numero = escribeNumero(n, opts);
  const unidadCruda = unit?.texto ?? '';
  const unidad = bonito(unidadCruda);
  const r: TextoMagnitud = {
    valor: n,
    unidad,
    unidadCruda,
    texto: numero.texto + (unidad && unidad !== '°' ? ' ' : '') + unidad,
    latex: numero.latex + unitLatex(unidadCruda),
  };
  if (numero.sinFraccion) r.sinFraccion = true;
  return r;
}
