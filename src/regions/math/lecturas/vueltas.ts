import { nameToLatex } from '../../../core/escritura';
import { sinGrupo } from '../../../core/evaluador/corrientes';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { AST } from '../../../core/lenguaje';
import { dimEq } from '../../../core/unidades/dimension';
import { parseUnit } from '../../../core/unidades/lee';
import { formulaDe, ultimoAntes, valorAqui } from '../definiciones/asigna';
import type { EstadoFormula } from '../vista';
import type { Duda } from './lecturas';

const GIRO = parseUnit('rad/s').dim;
const gira = (v: Valor | undefined): boolean => isQuantity(v) && dimEq(v.dim, GIRO);

/** What follows 2π in its term. */
const TRAS_DOS_PI = /2(?:\\,|\\cdot|\s)*\\pi([^=+\-})]*)/g;
const FRECUENCIA = /^(?:f|nu|frecuencia)(?:_|$)/;

const PERIODO = /^(?:T|per[ií]odo)(?:_|$)/;

/** The n of «T := 1/n». Elsewhere 1/ω may well be what is wanted. */
function invertida({ _st: s }: EstadoFormula): string | undefined {
  const inverso = s?.type === 'define' && PERIODO.test(s.name) && s.expr ? sinGrupo(s.expr) : null;
  if (inverso?.type !== 'bin' || inverso.op !== '/') return undefined;
  const [left, right] = [sinGrupo(inverso.left), sinGrupo(inverso.right)];
  return left.type === 'num' && left.value === 1 && right.type === 'id' ? right.name : undefined;
}

const enHercios = (latex: string): string => `${latex.replace(/=.*$/, '')}=Hz`;

/**
 * «f := 33 rpm» is 3.46 rad/s, in which 2π is counted already: 2π·f and 1/f want the turns. The press makes a frequency of
 * it where it stands.
 */
export function vueltasComoGiro(e: EstadoFormula): Duda[] | null {
  const { _st, lastResult, latex } = e;
  const ayuda = 'Es una frecuencia, en vueltas por segundo: pulsa para escribirla así donde tiene su valor';
  const otra = { boton: 'Es una frecuencia', ayuda };
  const nombre = lastResult?.writes;
  if (typeof nombre === 'string' && FRECUENCIA.test(nombre) && gira(lastResult?.value) && !latex.includes('pi')) {
    const aviso = `«${nombre}» se leyó como velocidad angular, que ya cuenta 2π en cada vuelta.`;
    return [{ aviso, otra: { ...otra, latex: enHercios(latex) } }];
  }
  const detras = [...latex.matchAll(TRAS_DOS_PI)].map((m) => m[1]!).join(' ');
  const inversa = invertida(e);
  if (!_st || (!detras.trim() && !inversa)) return null;
  // «r f» may stand as «rf»
  const nombres = [...AST.statementReads(_st).vars].flatMap((n) => (/^[a-z]{2,3}$/i.test(n) ? [n, ...n] : [n]));
  const cual = nombres.find((n) => (n === inversa || detras.includes(nameToLatex(n).trim())) && gira(valorAqui(n, e)));
  if (cual === undefined) return null;
  const en = ultimoAntes(e, (n) => [n.writes].flat().includes(cual))?.id;
  const escrita = en === undefined ? null : formulaDe(en, e);
  const mal = inversa ? `el periodo es 2π/${cual}` : 'aquí se cuenta dos veces';
  const aviso = `«${cual}» es una velocidad angular, que ya cuenta 2π en cada vuelta: ${mal}.`;
  const conUnidad = escrita && /rpm|rps|rev/.test(escrita);
  // in turns it makes no sense either
  return [{ aviso, aLaVista: true, ...(conUnidad && { otra: { ...otra, latex: enHercios(escrita), en: en! } }) }];
}
