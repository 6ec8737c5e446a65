import { sinGrupo } from '../../../core/evaluador/corrientes';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { contiene, esNumero } from '../../../core/lenguaje/arbol';
import { medidasDe } from '../../../core/lenguaje/medidas';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { UNIDADES_DE_LETRA } from '../../../kits/unidades-de-letra';
import { loMide, seLlama } from '../lecturas/letras/letras-de-libro';
import { DE_ALGEBRA } from './incognitas';
import { datoDe } from './pregunta';
import { type Sitio, valorAqui } from './sitio';

/**
 * «largo := 3m» with no value of m above it but «m = 5 kg»: a length by its name, also where a press gives m a value. «total»
 * names nothing, and there only a blank tells that 2 V are volts. `dado`: what «=» gives a letter.
 */
export function esMedidaDada(
  s: Sentencia | null | undefined,
  valor: Valor | undefined,
  sitio: Sitio,
  dado: (nombre: string) => Valor | undefined,
): boolean {
  if (s?.type !== 'define' || !s.expr || !isQuantity(valor) || datoDe(s) === null) return false;
  // v := e/20 s below «e = 100 m»
  if (dado('e') !== undefined && contiene(s.expr, (n) => n.type === 'id' && n.name === 'e')) return false;
  const medidas = medidasDe(s);
  const nombres = medidas.flatMap(({ simbolos }) => simbolos.map(({ nombre }) => nombre));
  const veces = nombres.length === 1 ? dado(nombres[0]!) : undefined;
  // V₂ := 2V below «V = 5 L», and y := 3m below «m = 5»
  const esSuya = isQuantity(veces) && (loMide(s.name, veces) ?? (veces.isDimensionless() && DE_ALGEBRA.test(s.name)));
  // nor does anybody measure a ninth of 5F in farads
  const entero = sinGrupo(s.expr);
  const partida = entero.type === 'bin' && entero.op === '/' && esNumero(entero.right);
  const porLetra = (): boolean => loMide(s.name, valor) === true && !esSuya && !partida;
  return (
    nombres.length > 0 &&
    nombres.every((n) => (n.length > 1 || UNIDADES_DE_LETRA.has(n)) && valorAqui(n, sitio) === undefined) &&
    (medidas.every((m) => m.aparte) || seLlama(s.name, valor) || porLetra())
  );
}
