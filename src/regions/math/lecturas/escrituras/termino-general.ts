import { FUNCION } from '../../definiciones/forma';
import { deSucesion } from '../../definiciones/reglas';
import { formulaDe, medidaAqui, type Sitio, ultimoAntes } from '../../definiciones/sitio';
import { lecturaEn } from '../lectura';
import { conTerminosDeOtras } from './sucesion';

/**
 * «aₙ = 2n + 1» above «a₅»: the line, and the function that gives all terms. A value of n, or the a(n) of an older exercise,
 * kept it from being one.
 */
export function terminoGeneral(
  falta: string | null,
  { id, doc }: Sitio,
): { en: string; escrita: string; latex: string } | null {
  const [, a] = /^([a-zS])_\d+$/.exec(falta ?? '') ?? [];
  // v_n = 3n below n := 2 mol is no sequence
  if (!a || medidaAqui('n', { id, doc })) return null;
  const general = new RegExp(`^${a}_(?:n|\\{n\\})\\s*(?:=|\\\\coloneq(?![a-z]))`);
  const escritaEn = (en: string): string => formulaDe(en, { id, doc }) ?? '';
  const linea = ultimoAntes(
    { id, doc },
    ({ id: en, statement: s, writes }) =>
      general.test(escritaEn(en)) || (s?.type === 'define' && !!s.params && writes === a),
  );
  const escrita = linea ? escritaEn(linea.id) : '';
  if (!linea || !general.test(escrita)) return null;
  const conIgual = escrita.replace(/\s*\\coloneq\s*/, '=');
  const alli = { id: linea.id, doc };
  const conTerminos = conTerminosDeOtras(conIgual, a, alli);
  const _st = conTerminos === conIgual ? linea.statement : lecturaEn(alli)(conTerminos);
  const funcion = deSucesion(conTerminos, { ...alli, _st }, true);
  return funcion === conTerminos ? null : { en: linea.id, escrita, latex: funcion.replace(FUNCION, '$1\\coloneq ') };
}
