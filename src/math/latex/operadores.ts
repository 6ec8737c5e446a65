import { argumento, casa, finOrdenCompleta, grupo, hastaNivel, nombreVar, orden, saltaAire } from './lectores';
import { leeFuncion } from './redonda';
import type { Lectura, Llamada, Manejador, Trozo } from './tipos';

const RELACION =
  /:=|->|=|<|>|≤|≥|≠|→|\\(?:le|leq|leqslant|ge|geq|geqslant|ne|neq|lt|gt|approx|equiv|to|rightarrow|longrightarrow|Rightarrow|implies|iff|Leftrightarrow|coloneqq?|assign)(?![A-Za-z])/y;
/** A product or cross sign: ∇f·u is (∇f)·u. */
const PRODUCTO = /[*·×]|\\(?:cdot|times)(?![A-Za-z])/y;

const separa = (s: string, k: number): boolean => s[k] === ',' || s[k] === ';' || casa(RELACION, s, k) !== null;

/** The body of a sum, a product or a limit: all that follows, up to a relation or the end of the group around it. */
export function cortaEnRelacion(s: string, i: number): Trozo {
  const fin = hastaNivel(s, i, (k) => separa(s, k));
  return { txt: s.slice(i, fin), fin };
}

/** The operand of a derivative or of ∇: one term, since d/dx y + y is y′ + y. */
export function cortaTermino(s: string, i: number, hastaProducto = false): Trozo {
  const ini = saltaAire(s, i);
  const fin = hastaNivel(
    s,
    ini,
    (k) =>
      separa(s, k) || (k > ini && (s[k] === '+' || s[k] === '-')) || (hastaProducto && casa(PRODUCTO, s, k) !== null),
  );
  return { txt: s.slice(ini, fin), fin };
}

/** The scripts of a large operator, in either order. */
export function guiones(s: string, i: number): { sub: string | null; sup: string | null; fin: number } {
  const r: { sub: string | null; sup: string | null; fin: number } = { sub: null, sup: null, fin: i };
  for (let n = 0; n < 2; n++) {
    const k = saltaAire(s, r.fin);
    const cual = s[k] === '_' ? 'sub' : s[k] === '^' ? 'sup' : null;
    if (!cual || r[cual] !== null) break;
    const a = argumento(s, k + 1);
    r[cual] = a.txt;
    r.fin = a.fin;
  }
  return r;
}

const llamada = (c: Lectura, nombre: string, partes: (string | null)[]): void => {
  const escritas = partes.slice(0, partes.indexOf(null) < 0 ? undefined : partes.indexOf(null));
  c.sal.operando(`${nombre}(${escritas.join(', ')})`, 'llamada');
};

const traduce = (ll: Llamada, txt: string | null): string | null => (txt === null ? null : ll.conv(txt).trim());

/** Σ and Π: the body, the index and its two ends. */
const sumatoria =
  (nombre: 'Sum' | 'Product'): Manejador =>
  (c) => {
    const g = guiones(c.s, c.i);
    const cuerpo = cortaEnRelacion(c.s, g.fin);
    c.i = cuerpo.fin;
    const [indice, desde = null] = g.sub === null ? [null] : g.sub.split(/=(.*)/);
    llamada(
      c,
      nombre,
      [cuerpo.txt, indice, desde, g.sup].map((t) => traduce(c.ll, t)),
    );
  };

const D_RECTA = /\\(?:mathrm|text|operatorname|mathit)\s*\{\s*d\s*\}/y;
const VECTOR = /\s*\\(?:vec|hat|mathbf|boldsymbol)\s*\{\s*([A-Za-z][A-Za-z\d]*)\s*\}/y;

/** The differential that starts here: dx, \,dx, \mathrm{d}x, dθ, d\vec{r}. Not dxy, which is a name. */
export function esDiferencial(s: string, i: number): { variable: string; fin: number } | null {
  const k = saltaAire(s, i);
  const fin = k + (casa(D_RECTA, s, k)?.[0].length ?? (s[k] === 'd' ? 1 : 0));
  if (fin === k) return null;
  const vector = casa(VECTOR, s, fin);
  const v = vector ? { txt: vector[1], fin: fin + vector[0].length } : nombreVar(s, fin);
  return !v?.txt || /[A-Za-z\d]/.test(s[v.fin] ?? '') ? null : { variable: v.txt, fin: v.fin };
}

/** Whether a "d" here can begin a differential: not inside a name or a command. */
const dSuelta = (s: string, k: number): boolean =>
  !/[A-Za-z\d_]/.test(s[k - 1] ?? '') || /\d/.test(s[k - 1]) || !/[A-Za-z\\]/.test(s[k - 2] ?? '');

const SIGNOS_INTEGRAL: Readonly<Record<string, number>> = { int: 1, iint: 2, iiint: 3 };

export interface CuerpoIntegral {
  cuerpo: string;
  /** Null when the integral has no differential of its own. */
  variable: string | null;
  fin: number;
}

/** The body of an integral up to its differential; those of the integrals inside it are theirs. */
export function cuerpoIntegral(s: string, i: number, cuantas = 1): CuerpoIntegral {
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

const integral: Manejador = (c, signo) => {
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
  if ((g.sub === null) !== (g.sup === null) || (n > 1 && g.sub !== null)) {
    c.ll.duda(
      'limites',
      'La integral necesita sus dos límites, el de abajo y el de arriba. Sobre una región, escribe una integral para cada variable con sus límites.',
    );
  }
  if (n > 1) cuerpo = `\\${n === 2 ? 'int' : 'iint'} ${cuerpo}`;
  const dentro = c.ll.conv(cuerpo).trim() || '1';
  llamada(c, 'Integral', [dentro, variable, traduce(c.ll, g.sub), traduce(c.ll, g.sup)]);
};

const OPERADOR = /^(?:d|\\partial|\\(?:mathrm|operatorname)\{d\})(?:\^\{?(\d+)\}?)?$/;
const OPERADOR_ABAJO = /^(?:d|\\partial|\\(?:mathrm|operatorname)\{d\})(.+?)(?:\^\{?(\d+)\}?)?$/;
const PARCIAL = /^\{?([A-Za-z])\}?(?:\^\{?(\d+)\}?)?$/;
const compacta = (t: string): string => t.replace(/\s|\\[,;!]/g, '');

export interface OperadorDerivada {
  /** The variable, or a list of variables and orders for a mixed partial. */
  v: string;
  n: number;
}

function parcialMixta(abajo: string, n: number): OperadorDerivada | null {
  const piezas = abajo
    .split('\\partial')
    .filter(Boolean)
    .map((p) => PARCIAL.exec(p));
  if (!piezas.every((p) => p !== null)) return null;
  if (piezas.reduce((suma, p) => suma + Number(p[2] ?? 1), 0) !== n) return null;
  const v = piezas.reverse().map((p) => (Number(p[2] ?? 1) > 1 ? `${p[1]},${p[2]}` : p[1]));
  return { v: v.join(','), n: 1 };
}

/** Whether a fraction is the operator d/dx, from its two texts. */
export function operadorDerivada(arriba: string, abajo: string, ll: Llamada): OperadorDerivada | null {
  const op = OPERADOR.exec(compacta(arriba));
  if (!op) return null;
  const n = Number(op[1] ?? 1);
  const debajo = compacta(abajo);
  if (arriba.includes('\\partial') && debajo.split('\\partial').length > 2) return parcialMixta(debajo, n);
  const variable = OPERADOR_ABAJO.exec(debajo);
  const v = variable ? ll.conv(variable[1].replace(/^\{([^{}]*)\}$/, '$1')).trim() : '';
  return /^[A-Za-z]\w*$/.test(v) && Number(variable?.[2] ?? 1) === n ? { v, n } : null;
}

const ponDerivada = (c: Lectura, cuerpo: string, { v, n }: OperadorDerivada): void =>
  llamada(c, 'Derivative', [c.ll.conv(cuerpo).trim(), v, n > 1 ? String(n) : null]);

const ARRIBA_CON_CUERPO = /^\s*(d|\\partial ?|\\mathrm\{d\} ?)((?:\^(?:\{\d+\}|\d))?)(.+)$/;

/** ∂f/∂x, and d f(x)/dx: what is derived stands in the numerator. A lone dy/dx stays a quotient of differentials. */
function derivadaDentro(arriba: string, abajo: string, ll: Llamada): { op: OperadorDerivada; cuerpo: string } | null {
  const m = ARRIBA_CON_CUERPO.exec(arriba);
  if (!m || (!m[1].startsWith('\\partial') && !m[3].includes('('))) return null;
  const op = operadorDerivada(m[1] + m[2], abajo, ll);
  return op && { op, cuerpo: m[3] };
}

const D_AL_PRINCIPIO = /^\s*\\mathrm\{d\}\s*/;
const ENTERO = /^\s*\d+\s*$/;

export const fraccion: Manejador = (c) => {
  const a = argumento(c.s, c.i);
  const b = argumento(c.s, a.fin);
  const op = operadorDerivada(a.txt, b.txt, c.ll);
  if (op) {
    const cuerpo = cortaTermino(c.s, b.fin);
    c.i = cuerpo.fin;
    if (!cuerpo.txt.trim()) c.ll.duda('derivada', `Detrás de d/d${op.v} falta lo que se deriva.`);
    return ponDerivada(c, cuerpo.txt, op);
  }
  c.i = b.fin;
  const dentro = derivadaDentro(a.txt, b.txt, c.ll);
  if (dentro) return ponDerivada(c, dentro.cuerpo, dentro.op);
  const leibniz = D_AL_PRINCIPIO.test(a.txt) && D_AL_PRINCIPIO.test(b.txt);
  const [arriba, abajo] = [a, b].map(({ txt }) => c.ll.conv(leibniz ? txt.replace(D_AL_PRINCIPIO, 'd') : txt).trim());
  const texto = `((${arriba})/(${abajo}))`;
  // 3½ is three and a half, not half of three
  const mixto = c.sal.entero && ENTERO.test(a.txt) && ENTERO.test(b.txt) && Number(a.txt) < Number(b.txt);
  if (mixto) c.sal.envuelve('(', `+${texto})`);
  else c.sal.operando(texto, 'grupo');
};

const raiz: Manejador = (c) => {
  const k = saltaAire(c.s, c.i);
  const indice = c.s[k] === '[' ? grupo(c.s, k) : null;
  const radicando = argumento(c.s, indice?.fin ?? c.i);
  c.i = radicando.fin;
  const x = c.ll.conv(radicando.txt).trim();
  c.sal.operando(indice?.txt.trim() ? `raizn((${x}),(${c.ll.conv(indice.txt).trim()}))` : `sqrt(${x})`, 'llamada');
};

const combinatorio: Manejador = (c) => {
  const n = argumento(c.s, c.i);
  const k = argumento(c.s, n.fin);
  c.i = k.fin;
  c.sal.operando(`comb(${c.ll.conv(n.txt).trim()},${c.ll.conv(k.txt).trim()})`, 'llamada');
};

const FLECHA = /\\(?:to|rightarrow|longrightarrow)(?![A-Za-z])|->|→/;
const LADO = /\^\s*\{?\s*([+-])\s*\}?\s*$/;

/** What stands under a limit: the variable, the point and the side it comes from (1 right, −1 left, 0 both). */
export function haciaDonde(txt: string, ll: Llamada): { v: string; a: string; dir: number } | null {
  const [v, punto] = txt.split(FLECHA);
  if (punto === undefined) return null;
  const lado = LADO.exec(punto);
  return {
    v: ll.conv(v).trim(),
    a: ll.conv(lado ? punto.slice(0, lado.index) : punto).trim(),
    dir: lado ? (lado[1] === '+' ? 1 : -1) : 0,
  };
}

const limite: Manejador = (c, nombre) => {
  const g = guiones(c.s, c.i);
  const hacia = g.sub === null ? null : haciaDonde(g.sub, c.ll);
  if (!hacia) {
    if (leeFuncion(c, nombre)) return;
    c.ll.duda('limite', 'Debajo de «lim» va hacia dónde tiende la variable: x → 0.');
  }
  const cuerpo = cortaEnRelacion(c.s, g.fin);
  c.i = cuerpo.fin;
  llamada(c, 'Limit', [
    c.ll.conv(cuerpo.txt).trim(),
    hacia?.v ?? null,
    hacia?.a ?? null,
    hacia?.dir ? `${hacia.dir}` : null,
  ]);
};

/** ∇f, ∇·F, ∇×F and ∇²f. */
const nabla: Manejador = (c) => {
  const k = saltaAire(c.s, c.i);
  const signo = orden(c.s, k);
  const exp = c.s[k] === '^' ? argumento(c.s, k + 1) : null;
  const [nombre, desde] =
    signo === 'cdot'
      ? ['div', k + 5]
      : signo === 'times'
        ? ['rot', k + 6]
        : exp?.txt.trim() === '2'
          ? ['lap', exp.fin]
          : ['grad', c.i];
  const cuerpo = cortaTermino(c.s, desde, true);
  if (!cuerpo.txt.trim()) return c.sal.operando('nabla', 'nombre');
  c.i = cuerpo.fin;
  c.sal.operando(`${nombre}(${c.ll.conv(cuerpo.txt).trim()})`, 'llamada');
};

const TRANSFORMADAS: Readonly<Record<string, [string, string]>> = {
  L: ['laplace', 'ilaplace'],
  F: ['fourier', 'ifourier'],
  S: ['seriefourier', 'seriefourier'],
  P: ['partes', 'partes'],
};

/** ℒ{f}, ℱ{f}, 𝒫(A); any other calligraphic letter is a name of its own. */
const caligrafica: Manejador = (c) => {
  const letra = argumento(c.s, c.i);
  const nombre = letra.txt.trim();
  let k = saltaAire(c.s, letra.fin);
  const exp = c.s[k] === '^' ? argumento(c.s, k + 1) : null;
  if (exp) k = saltaAire(c.s, exp.fin);
  const abre = orden(c.s, k) === 'left' ? saltaAire(c.s, k + 5) : k;
  const inversa = exp !== null && /^\s*-\s*1\s*$/.test(exp.txt);
  const par = TRANSFORMADAS[nombre];
  if (!par || (exp && !inversa) || !/^(?:\\\{|[([])/.test(c.s.slice(abre, abre + 2))) {
    c.i = letra.fin;
    return c.sal.operando(/^[A-Za-z]$/.test(nombre) ? `${nombre}_cal` : c.ll.conv(nombre), 'nombre');
  }
  const cuerpo = entreSignos(c.s, abre);
  c.i = abre > k ? finOrdenCompleta(c.s, k) : cuerpo.fin;
  c.sal.operando(`${par[inversa ? 1 : 0]}(${c.ll.conv(cuerpo.txt).trim()})`, 'llamada');
};

const CIERRE = /\\right\s*|\\\}|[)\]]/y;

/** What stands between a bracket, of any kind, and the one that closes it. */
function entreSignos(s: string, abre: number): Trozo {
  const desde = abre + (s[abre] === '\\' ? 2 : 1);
  let llaves = 0;
  const fin = hastaNivel(s, desde, (k) => {
    if (s.startsWith('\\{', k)) llaves++;
    return s.startsWith('\\}', k) && llaves-- === 0;
  });
  return { txt: s.slice(desde, fin), fin: fin + (casa(CIERRE, s, fin)?.[0].length ?? 0) };
}

export const OPERADORES: Readonly<Record<string, Manejador>> = {
  frac: fraccion,
  dfrac: fraccion,
  tfrac: fraccion,
  cfrac: fraccion,
  sqrt: raiz,
  binom: combinatorio,
  dbinom: combinatorio,
  tbinom: combinatorio,
  sum: sumatoria('Sum'),
  prod: sumatoria('Product'),
  int: integral,
  iint: integral,
  iiint: integral,
  lim: limite,
  nabla,
  mathcal: caligrafica,
};
