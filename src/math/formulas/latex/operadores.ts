import { cortaEnRelacion, cortaSuma, cortaTermino, guiones, llamada, traduce } from './cortes';
import { fraccion } from './derivadas';
import { integral } from './integrales';
import { argumento, casa, finOrdenCompleta, grupo, hastaNivel, nombreVar, orden, saltaAire } from './lectores';
import { leeFuncion } from './redonda';
import type { Lectura, Llamada, Manejador, Trozo } from './tipos';

/**
 * Σ without limits takes one term. Over one letter it makes a name, as Δ does: ΣF = m·a. Over more it goes through lists:
 * Σxy.
 */
function sumaSuelta(c: Lectura, desde: number): void {
  const cuerpo = cortaTermino(c.s, desde, true);
  const letra = nombreVar(cuerpo.txt, 0);
  const txt = c.ll.conv(cuerpo.txt).trim();
  c.i = cuerpo.fin;
  const esLetra = letra !== null && saltaAire(cuerpo.txt, letra.fin) >= cuerpo.txt.length;
  const conFlecha = /^\\vec ?\{[^{}]*\}(?:_.*)?$/.test(cuerpo.txt) && /^[A-Za-z]+(?:_\w+)?$/.test(txt);
  if (esLetra || conFlecha) c.sal.operando(`Sigma${txt}`, 'nombre');
  else c.sal.operando(`Sum(${txt})`, 'llamada');
}

/** Σ and Π: the body, the index and its two ends. */
const sumatoria =
  (nombre: 'Sum' | 'Product'): Manejador =>
  (c) => {
    const g = guiones(c.s, c.i);
    const sinLimites = g.sup === null && /^\s*[A-Za-z]?\s*$/.test(g.sub ?? '');
    if (nombre === 'Sum' && sinLimites) return sumaSuelta(c, g.fin);
    const [indice, desde = null] = g.sub === null ? [null] : g.sub.split(/=(.*)/);
    const cuerpo = cortaSuma(c.s, g.fin, indice ?? '');
    c.i = cuerpo.fin;
    llamada(
      c,
      nombre,
      [cuerpo.txt, indice, desde, g.sup].map((t) => traduce(c.ll, t)),
    );
  };

/** Σ as a letter adds too where it stands before another: ΣF = m·a, Σ(x − 2)². Σ := 3 is a name. */
const sigma: Manejador = (c, nombre) => {
  const { sub, sup, fin } = guiones(c.s, c.i);
  const suma = (sup === null && sub === null) || /^\s*[ijk]\s*(?:=|$)/.test(sub ?? '');
  if (suma && /^(?:[A-Za-z(]|\\(?:vec|left|frac)(?![a-z]))/.test(c.s.slice(saltaAire(c.s, fin))))
    OPERADORES.sum!(c, nombre);
  else c.sal.operando('Sigma', 'nombre');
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
const LADO = /(?:\^\s*\{?\s*)?([+-])\s*\}?\s*$/;

/** «lim_(x→2)» on one line. */
const ENCERRADO = /^\s*(?:\\left\s*)?\((.*?)(?:\\right\s*)?\)\s*$/;

/** What stands under a limit: the variable, the point and the side it comes from (1 right, −1 left, 0 both). */
function haciaDonde(txt: string, ll: Llamada): { v: string; a: string; dir: number } | null {
  const [v, punto] = txt.replace(ENCERRADO, '$1').split(FLECHA);
  if (punto === undefined) return null;
  const lado = LADO.exec(punto);
  return {
    v: ll.conv(v!).trim(),
    a: traduce(ll, lado ? punto.slice(0, lado.index) : punto)!,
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
  Sigma: sigma,
  prod: sumatoria('Product'),
  int: integral,
  iint: integral,
  iiint: integral,
  lim: limite,
  nabla,
  mathcal: caligrafica,
};
