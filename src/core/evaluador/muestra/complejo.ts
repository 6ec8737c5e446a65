import { unidadDerivada } from '../../unidades/derivada';
import { bonito, escribeNumero, unitLatex } from '../../unidades/formato';
import type { OpcionesFormato } from '../../unidades/tipos';
import type { Contexto } from '../contexto';
import { type Celda, type Cx, hayComplejos, isComplex, type Matrix } from '../valores';
import { type Escrito, escrito, junta, lista } from './escrito';

const MAX_POLARES = 12;
/** Below this share of the modulus a part is rounding noise. */
const RUIDO = 1e-12;

/** The unit in which both parts are shown, and what takes them there from SI. */
function escala(z: Celda): { k: number; unidad: Escrito } {
  const unit = z.unit ?? unidadDerivada(z.dim);
  if (!unit?.texto) return { k: 1 / (unit?.factor ?? 1), unidad: escrito('') };
  const texto = bonito(unit.texto);
  return { k: 1 / unit.factor, unidad: escrito(texto === '°' ? texto : ` ${texto}`, unitLatex(unit.texto)) };
}

const redondea = (x: number, sig: number): number => Number(x.toPrecision(Math.min(Math.max(sig, 1), 17))) + 0;

/** 4i, or i alone: a fraction keeps its parentheses in text, since 3/4i would be 3/(4i). */
function imaginaria(im: number, opts: OpcionesFormato): Escrito {
  if (redondea(im, opts.sig ?? 6) === 1) return escrito('i');
  const { texto, latex } = escribeNumero(im, opts);
  return escrito(texto.includes('/') ? `(${texto})i` : `${texto}i`, `${latex}\\,i`);
}

function cuerpo(re: number, im: number, opts: OpcionesFormato): Escrito {
  if (im === 0) return escribeNumero(re, opts);
  const i = imaginaria(Math.abs(im), opts);
  if (re === 0) return im < 0 ? junta(escrito('-'), i) : i;
  return junta(escribeNumero(re, opts), escrito(im < 0 ? ' - ' : ' + '), i);
}

/** 3 + 4i with its unit outside the parentheses: the unit is that of the whole number. */
export function rectangular(z: Cx, opciones: OpcionesFormato = {}): Escrito {
  const opts = { ...opciones, sig: opciones.sig ?? 6 };
  const { k, unidad } = escala(z);
  const modulo = Math.hypot(z.re, z.im);
  const limpia = (x: number): number => (Number.isFinite(modulo) && Math.abs(x) <= RUIDO * modulo ? 0 : x * k);
  const [re, im] = [limpia(z.re), limpia(z.im)];
  const dentro = cuerpo(re, im, opts);
  const agrupa = unidad.texto !== '' && re !== 0 && im !== 0;
  return junta(agrupa ? escrito(`(${dentro.texto})`, `\\left(${dentro.latex}\\right)`) : dentro, unidad);
}

/** Modulus and angle in degrees; the unit stands beside the number that this accompanies. */
function polar(z: Celda, sig = 6): Escrito {
  const { k } = escala(z);
  const [re, im] = isComplex(z) ? [z.re, z.im] : [z.si, 0];
  const r = escribeNumero(redondea(Math.hypot(re * k, im * k), sig), { sig });
  const grados = redondea((Math.atan2(im, re) * 180) / Math.PI, sig);
  const g = escribeNumero(grados, { sig });
  // braces: the minus is a sign and not a subtraction
  const angulo = grados < 0 ? `{${g.latex}}` : g.latex;
  return escrito(`${r.texto} ∠ ${g.texto}°`, `${r.latex} \\angle ${angulo}^{\\circ}`);
}

/** A complex number with the phasor's form beside it. */
export function complejo(z: Cx, opts: Contexto = {}): Escrito {
  const escritura = rectangular(z, opts);
  if (opts.sinPolar || !(Math.abs(z.im) > RUIDO * Math.hypot(z.re, z.im))) return escritura;
  const p = polar(z, opts.sig);
  return junta(escritura, escrito(`   [${p.texto}]`, `\\quad\\left[${p.latex}\\right]`));
}

/** The polar forms of a short vector, in a column or a row of their own. */
export function polarDeVector(m: Matrix, opts: Contexto): Escrito {
  const esVector = m.cols === 1 || m.rows === 1;
  if (opts.sinPolar || !esVector || m.rows * m.cols > MAX_POLARES || !hayComplejos(m)) return escrito('');
  const formas = lista(
    m.data.flat().map((c) => polar(c, opts.sig)),
    escrito('; ', m.cols === 1 ? ' \\\\ ' : ' & '),
  );
  return escrito(`   [${formas.texto}]`, `\\quad\\left[\\begin{matrix}${formas.latex}\\end{matrix}\\right]`);
}

/** A complex number as messages name it. */
export const describeC = (z: Cx, opts: OpcionesFormato = {}): string => rectangular(z, opts).texto;
