import { aNumero, aTexto, compara, esError, type ValorHC } from './valores';

const texto = (v: ValorHC): string => {
  const t = aTexto(v);
  return typeof t === 'string' ? t.toLowerCase() : '';
};

/**
 * The test that a criterion such as «>5» or «=hola» makes of each cell. Numbers are compared as in formulas: in «"<="&A1»
 * A1 has lost its last digits.
 */
export function criterio(de: ValorHC): (v: ValorHC) => boolean {
  if (typeof de === 'number') return (v) => typeof v === 'number' && compara('=', v, de) === true;
  const [, op = '=', resto = ''] = /^(<=|>=|<>|<|>|=)?([\s\S]*)$/.exec(texto(de)) ?? [];
  const n = resto.trim() ? aNumero(resto) : null;
  return (v) => {
    if (typeof v === 'number' && typeof n === 'number') return compara(op, v, n) === true;
    if (op !== '=' && op !== '<>') return false;
    return !esError(v) && (texto(v) === resto) === (op === '=');
  };
}
