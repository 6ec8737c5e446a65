import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { AST } from '../../../../core/lenguaje';
import { recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import type { Nodo } from '../../../../core/lenguaje/tipos';

/**
 * What books write, in their own letters. Any number, letter or group may stand in the place of a small letter, only a
 * number or a letter in that of a capital, and the same one wherever it returns: C(10,4)·0,3⁴·0,7^(10−4) is p^k·q^(n−k).
 * The names behind a law stand for themselves; those with «=» are what the formula may be called, «=» alone that it has no name.
 */
const LEYES: readonly (readonly [ley: string, ...fijas: string[]])[] = [
  ['P**K*q**(N-K)'],
  ['f(N)*p**K*q**(N-K)'],
  ['p*(1-p)**(K-1)'],
  ['p*q**(K-1)', 'p', 'q'],
  ['a*r**(n-1)', 'a', 'n'],
  ['K*R**(n-1)', 'n'],
  ['(-1)**(I+J)'],
  ['10**(pH-14)', 'pH'],
  ['c*10**(L/10)'],
  ['v**(gamma-1)', 'gamma'],
  ['v**((gamma-1)/gamma)', 'gamma'],
  ['x**(N+1)/(N+1)'],
  ['(-1)**(N+1)/N'],
  ['n*x**(n-1)', 'n'],
  ['1/(2*sqrt(x))', 'x'],
  ['(1+r/M)**(M*T)'],
  ['(1+R)**(N*t)', 't'],
  ['(1+R)**(N*n)', 'n'],
  ['C*e**(K*T)'],
  ['1-e**(-K*T)'],
  ['e**(-l)*l**K/N'],
  ['(r**N-1)/(r-1)'],
  ['((1+I)**N-1)/I'],
  ['I/(1-(1+I)**(-N))'],
  ['(1+K*x)**(M/x)'],
  ['C*e**(-Q/(R*T))', 'R', 'T'],
  ['C*2**(T/H)'],
  ['C*2**(-T/H)'],
  ['C/2**(T/H)'],
  ['C*0.5**(T/H)'],
  ['C*(1/2)**(T/H)'],
  ['C*e**(-T/H)'],
  ['C*e**(-T/(R*H))'],
  ['1-e**(-T/(R*H))'],
  ['C*e**(-R*T/L)', 'R', 'L'],
  ['1-e**(-R*T/L)', 'R', 'L'],
  ['C*e**(-b*T/m)', 'b', 'm'],
  ['1-e**(-b*T/m)', 'b', 'm'],
  ['C*e**(-K*T/(N*M))'],
  ['C*e**(-M*G*H/(R*T))', 'R', 'T'],
  ['e**(-pi*Z/sqrt(1-Z**2))'],
  ['e**(-2*pi*Z/sqrt(1-Z**2))'],
  ['(1+R)**(M/12)'],
  ['F**(M/12)'],
  ['C/(1+K*e**(-R*T))'],
  ['(e**X-e**(-X))/2'],
  ['(e**X+e**(-X))/2'],
  ['(X-M)/sigma', 'sigma'],
  ['(X-M)/s', 's', 'z='],
  ['(1+sqrt(5))/2'],
  ['sqrt(3)/2'],
  ['1/(2*pi*sqrt(L*C))'],
  ['2*pi*sqrt(m/k)', 'T=', '='],
  ['2*pi*sqrt(m/(K*M))', 'T=', '='],
  ['2*pi*sqrt(m/(K*M*N))', 'T=', '='],
  ['2*pi*sqrt(m/(K+M))', 'T=', '='],
  ['sqrt(K/m)/(2*pi)'],
  ['sqrt(K/M)/(2*L)', 'L'],
  ['A*B*sin(C)/2', 'A=', 'S=', '='],
  ['R**2*sin(C)/2', 'A=', 'S=', '='],
  ['(A+B+C)/2', 'p=', 's='],
  ['ln(2)/t'],
  ['(-b+sqrt(b**2-4*a*c))/(2*a)'],
  ['(-b-sqrt(b**2-4*a*c))/(2*a)'],
  ['b/(2*a)', 'a', 'b', 'x=', 'xv='],
  ['f(omega*t)', 'omega', 't'],
  ['f(w*t)', 'w', 't'],
  ['f(omega*t+phi)', 'omega', 't', 'phi'],
  ['sqrt(2*g*h)', 'g'],
  ['sqrt(s/N-m**2)'],
  ['sqrt(s/N)', 'sigma='],
  ['(x-mu)/(sigma/sqrt(N))', 'mu', 'sigma'],
  ['N!/(a!*b!)'],
  ['a*B/(a+B)', 'R=', 'C='],
  ['(f(b)-f(a))/(b-a)'],
  ['(y-y)/(x-x)', 'x', 'y', 'm='],
  ['A**K/(B**L*C**M)', 'Kc='],
  ['a**K/(b*c**M)', 'Kc='],
  ['sqrt(K/c)', 'K'],
  ['(a**2+b**2-c**2)/(2*a*b)'],
  ['N*z**2*p*q/(x**2*(N-1)+z**2*p*q)'],
];
/** Right sums of plain numbers look like these: they speak only where one of their letters is a letter. */
const ENTRE_LETRAS: typeof LEYES = [
  ['a*B/(a+B)'],
  ['a*B/(a-B)'],
  ['(-b+sqrt(D))/(2*a)', 'x='],
  ['(-b-sqrt(D))/(2*a)', 'x='],
  ['(-b+sqrt(D))/(2*a)', 'a', 'b', '='],
  ['(-b-sqrt(D))/(2*a)', 'a', 'b', '='],
];
/** The term of a progression and its number: a_6 = a_1·r^(6−1). */
const TERMINO = 'a*r**(n-1)';

/** The factors above the stroke, and those below it, where a quotient is one: each law asks for those of the whole formula. */
function producto(n: Nodo): readonly [arriba: Nodo[], abajo: Nodo[]] {
  const de = (x: Nodo, deAbajo: boolean, abajo = false): Nodo[] => {
    const s = sinGrupo(x);
    if (s.type === 'neg') return de(s.arg, deAbajo, abajo);
    if (s.type !== 'bin' || !(s.op === '*' || (s.op === '/' && !abajo))) return deAbajo === abajo ? [s] : [];
    return [...de(s.left, deAbajo, abajo), ...de(s.right, deAbajo, abajo || s.op === '/')];
  };
  const suyos = productos.get(n) ?? ([de(n, false), de(n, true)] as const);
  productos.set(n, suyos);
  return suyos;
}
const productos = new WeakMap<Nodo, ReturnType<typeof producto>>();

type Sabe = ReadonlyMap<string, string>;
const esDiez = (n: Nodo): boolean => n.type === 'pow' && n.base.type === 'num' && n.base.value === 10;
const esAtomo = (n: Nodo): boolean => n.type === 'num' || n.type === 'id' || esDiez(n);

/** Whether a plain number can be what some letters stand for. */
function cabe(letra: string, n: number, sabe: Sabe): boolean {
  switch (letra) {
    // a time is halved once at least, and nobody counts in tenths of an hour
    case 'H':
      return n >= 1 && !(Number(sabe.get('T')) < n);
    // a probability
    case 'P':
      return n < 1;
    // what grows in a year: 5·8³/12 is no interest
    case 'F':
      return n > 1 && n < 2;
    default:
      return true;
  }
}

/** All ways in which a node can be what the book writes, as what each letter stands for. */
function casa(libro: Nodo, nodo: Nodo, sabe: Sabe, dentro = true): Sabe | null {
  const [l, n] = [sinGrupo(libro), sinGrupo(nodo)];
  if (l.type === 'num') return n.type === 'num' && n.value === l.value ? sabe : null;
  if (l.type === 'id') {
    const texto = toText(n);
    if (l.name === 'e' || l.name === 'pi') return texto === l.name ? sabe : null;
    if (sabe.get(l.name) === '=') return texto.replace(/(?<=.)_?\d+$|_.*$/, '') === l.name ? sabe : null;
    if (/^[A-Z]/.test(l.name) && !esAtomo(n)) return null;
    if (n.type === 'num' ? !cabe(l.name, n.value, sabe) : l.name === 'F') return null;
    const antes = sabe.get(l.name);
    if (antes !== undefined) return antes === texto ? sabe : null;
    // two letters of a book are two things
    return [...sabe.values()].includes(texto) ? null : new Map(sabe).set(l.name, texto);
  }
  if (l.type === 'pow') {
    if (n.type !== 'pow') return null;
    const base = casa(l.base, n.base, sabe);
    return base && casa(l.exp, n.exp, base);
  }
  if (l.type === 'call')
    return n.type === 'call' && n.args[0] && (n.name === l.name || l.name === 'f')
      ? casa(l.args[0]!, n.args[0], sabe)
      : null;
  if (l.type === 'neg') return n.type === 'neg' ? casa(l.arg, n.arg, sabe) : null;
  if (l.type === 'bin' && (l.op === '+' || l.op === '-')) {
    if (n.type !== 'bin' || n.op !== l.op) return null;
    const a = casa(l.left, n.left, sabe);
    const suma = a && casa(l.right, n.right, a);
    const b = suma || l.op === '-' ? null : casa(l.left, n.right, sabe);
    return suma ?? (b && casa(l.right, n.left, b));
  }
  if (n.type !== 'bin' && n.type !== 'neg') return null;
  const [[arriba, abajo], [suyosArriba, suyosAbajo]] = [producto(l), producto(n)];
  // beside the law there may be other factors, but none in its exponent
  const sobran = suyosArriba.length - arriba.length + suyosAbajo.length - abajo.length;
  if ((abajo.length > 0 && suyosAbajo.length === 0) || (dentro && sobran > 0)) return null;
  return factores(arriba, suyosArriba, sabe, (s) => factores(abajo, suyosAbajo, s, (t) => t));
}

/** Each factor of the book is another one of the formula; there may be more. */
function factores(
  libro: readonly Nodo[],
  suyos: readonly Nodo[],
  sabe: Sabe,
  sigue: (s: Sabe) => Sabe | null,
): Sabe | null {
  const [primero, ...otros] = libro;
  if (!primero) return sigue(sabe);
  for (const [i, n] of suyos.entries()) {
    const s = casa(primero, n, sabe);
    const fin = s && factores(otros, suyos.toSpliced(i, 1), s, sigue);
    if (fin) return fin;
  }
  return null;
}

const lee = (t: string): Nodo => {
  const s = AST.parse(t, { isFunction: (n) => n === 'f' });
  if (s.type === 'eval') return s.expr;
  throw new Error(t);
};
interface Ley {
  nodo: Nodo;
  /** What it is made of: an expression without a root is no law with one. */
  clases: readonly string[];
  /** How what it gives may be called, where only that tells it. */
  suyos: readonly string[];
  fijas: Sabe;
  /** How much of it has to fit: a longer one leaves less to chance. */
  largo: number;
  entreLetras: boolean;
}
let leidas: readonly Ley[] | undefined;

/** The operations of an expression. */
function clasesDe(expr: Nodo): readonly string[] {
  const clases = new Set<string>();
  recorre(expr, (n) => void clases.add(n.type === 'bin' ? n.op : n.type));
  return [...clases].filter((c) => !/^(?:num|id|group|neg)$/.test(c));
}

/** How much of an expression is what books write, 0 where nothing is. */
export function deLibro(expr: Nodo, nombre?: string): number {
  leidas ??= [...LEYES, ...ENTRE_LETRAS].map(([ley, ...fijas], i) => {
    const nodo = lee(ley);
    let largo = 0;
    recorre(nodo, (n) => void (largo += Number(n.type !== 'group')));
    const suyos = fijas.flatMap((f) => (f.endsWith('=') ? [f.slice(0, -1)] : []));
    return {
      nodo,
      suyos,
      fijas: new Map(fijas.map((f) => [f, '='])),
      largo,
      clases: clasesDe(nodo),
      entreLetras: i >= LEYES.length,
    };
  });
  const [, n] = /^[a-zA-Z]_?(\d+|n)$/.exec(nombre ?? '') ?? [];
  if (n && casa(lee(TERMINO), expr, new Map([['n', n]]), false)) return 8;
  const [clases, letra] = [clasesDe(expr), nombre?.replace(/_?\d+$|_.*$/, '') ?? ''];
  const posibles = leidas.filter(
    (ley) => ley.clases.every((c) => clases.includes(c)) && (ley.suyos.length === 0 || ley.suyos.includes(letra)),
  );
  let mejor = 0;
  recorre(expr, (x) => {
    for (const { nodo, fijas, largo, entreLetras } of posibles) {
      if (largo <= mejor) continue;
      const letras = casa(nodo, x, fijas, false);
      if (letras && (!entreLetras || [...letras.values()].some((t) => /[a-z]/i.test(t)))) mejor = largo;
    }
    return undefined;
  });
  return mejor;
}
