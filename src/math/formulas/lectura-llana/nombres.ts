import { aliasGriego } from '../../../core/lenguaje/griegas';
import { fichas } from '../../../core/lenguaje/lexico';
import { isUnit } from '../../../core/unidades/registro';

const LETRA = 'A-Za-zµÀ-ÖØ-öø-ɏͰ-Ͽ';
const NOMBRE = new RegExp(`^[${LETRA}][${LETRA}\\d_]*$`);

/** The sheet's own form of a name that the user wrote; null when it is none: "Δt" is Deltat. */
export function nombreDeHoja(texto: string): string | null {
  if (!NOMBRE.test(texto)) return null;
  const [primera, segunda] = fichas(texto.normalize('NFC'));
  return primera?.type === 'id' && segunda?.type === 'end' ? primera.value : null;
}

/** The name that a record holds, as it was written; the usual one when it holds none. */
export const nombreGuardado = (v: unknown, usual: string): string =>
  typeof v === 'string' && nombreDeHoja(v) ? v : usual;

const CON_GRIEGAS = /[A-Za-z_\u0370-\u03ff][\w\u0370-\u03ff]*/g;

/** ωt and 2πr are products, which the reader takes apart. */
const PRODUCTO = /^(?=[^_]*[\u0370-\u03ff])[^_\d]\d*[^_\d]/;

/** Formulas name ω "omega": the name typed here as a letter is the same one, unless it is a unit such as Ω. */
export const nombresDeFormula = (texto: string): string =>
  texto.replace(CON_GRIEGAS, (n) => (PRODUCTO.test(n) || isUnit(n) ? n : (aliasGriego(n) ?? n)));
