import { cortaEnRelacion, guiones, llamada, traduce } from './cortes';
import { argumento, casa, hastaNivel, nombreVar, orden, saltaAire } from './lectores';
import type { Manejador } from './tipos';

const D_RECTA = /\\(?:mathrm|text|operatorname|mathit)\s*\{\s*d\s*\}/y;
const VECTOR = /\s*\\(?:vec|hat|mathbf|boldsymbol)\s*\{\s*([A-Za-z][A-Za-z\d]*)\s*\}/y;
/** The next differential, glued to the one before it. */
const OTRO_PEGADO = /d(?:\\[A-Za-z]|[A-Za-z](?![a-ce-zA-Z\d]))/y;

/** The differential that starts here: dx, \,dx, \mathrm{d}x, dθ, d\vec{r}. Not dxy, which is a name; but dxdy is two. */
function esDiferencial(s: string, i: number): { variable: string; fin: number } | null {
  const k = saltaAire(s, i);
  const fin = k + (casa(D_RECTA, s, k)?.[0].length ?? (s[k] === 'd' ? 1 : 0));
  if (fin === k) return null;
  const vector = casa(VECTOR, s, fin);
  const v = vector ? { txt: vector[1], fin: fin + vector[0].length } : nombreVar(s, fin);
  const sigue = v && /[A-Za-z\d]/.test(s[v.fin] ?? '') && !casa(OTRO_PEGADO, s, v.fin);
  return !v?.txt || sigue ? null : { variable: v.txt, fin: v.fin };
}

/** Whether a "d" here can begin a differential: not inside a name or a command. */
const dSuelta = (s: string, k: number): boolean =>
  !/[A-Za-z\d_]/.test(s[k - 1] ?? '') || /\d/.test(s[k - 1]!) || !/[A-Za-z\\]/.test(s[k - 2] ?? '');

const SIGNOS_INTEGRAL: Readonly<Record<string, number>> = { int: 1, iint: 2, iiint: 3 };

export interface CuerpoIntegral {
  cuerpo: string;
  /** Null when the integral has no differential of its own. */
  variable: string | null;
  fin: number;
}

/** The body of an integral up to its differential; those of the integrals inside it are theirs. */
function cuerpoIntegral(s: string, i: number, cuantas = 1): CuerpoIntegral {
  let faltan = cuantas;
  let leida: CuerpoIntegral | null = null;
  let desde = i;
  const es = (pega: boolean) => (k: number) => {
    if (k < desde) return false;
    if (s[k] === '\\') faltan += SIGNOS_INTEGRAL[orden(s, k)] ?? 0;
    else if (s[k] !== 'd' || !(pega || dSuelta(s, k))) return false;
    const d = esDiferencial(s, k);
    if (!d) return false;
    desde = d.fin;
    if (--faltan > 0) return false;
    leida = { cuerpo: s.slice(i, k), variable: d.variable, fin: d.fin };
    return true;
  };
  hastaNivel(s, i, es(false));
  if (!leida) {
    // «∫xydx» comes from the field without its blanks
    faltan = cuantas;
    desde = i;
    hastaNivel(s, i, es(true));
  }
  if (leida) return leida;
  const cuerpo = cortaEnRelacion(s, i);
  return { cuerpo: cuerpo.txt, variable: null, fin: cuerpo.fin };
}

/** ∫dx/x: the differential stands in the numerator. Answers the body with it taken out. */
function diferencialArriba(s: string): { cuerpo: string; variable: string } | null {
  const k = hastaNivel(s, 0, (n) => /^[dtc]?frac$/.test(orden(s, n)));
  if (k >= s.length) return null;
  const arriba = argumento(s, k + 1 + orden(s, k).length);
  const d = cuerpoIntegral(arriba.txt, 0);
  if (!d.variable || saltaAire(arriba.txt, d.fin) < arriba.txt.length) return null;
  return { cuerpo: `${s.slice(0, k)}\\frac{${d.cuerpo.trim() || '1'}}${s.slice(arriba.fin)}`, variable: d.variable };
}

export const integral: Manejador = (c, signo) => {
  const n = SIGNOS_INTEGRAL[signo];
  const g = guiones(c.s, c.i);
  let { cuerpo, variable, fin } = cuerpoIntegral(c.s, g.fin, n);
  c.ll.gasta(4 * cuerpo.length);
  if (variable === null && n === 1) {
    const arriba = diferencialArriba(cuerpo);
    if (arriba) ({ cuerpo, variable } = arriba);
  }
  c.i = fin;
  if (variable === null) {
    c.ll.duda(
      'diferencial',
      'A la integral le falta el diferencial: termina lo de dentro en dx, la letra en que se integra.',
    );
  }
  if ((g.sub === null) !== (g.sup === null) || (n! > 1 && g.sub !== null)) {
    c.ll.duda(
      'limites',
      'La integral necesita sus dos límites, el de abajo y el de arriba. Sobre una región, escribe una integral para cada variable con sus límites.',
    );
  }
  if (n! > 1) cuerpo = `\\${n === 2 ? 'int' : 'iint'} ${cuerpo}`;
  // W = ∫F·dx
  const dentro = c.ll.conv(cuerpo).trim().replace(/[*×]$/, '') || '1';
  llamada(c, 'Integral', [dentro, variable, traduce(c.ll, g.sub), traduce(c.ll, g.sup)]);
};
