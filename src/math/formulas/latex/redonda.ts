import { isUnit } from '../../../core/unidades/lee';
import { funcionSuelta, logaritmoConBase } from './funciones';
import { argumento, casa, grupo, nombreVar, orden, saltaAire } from './lectores';
import { esFuncionConocida, nombreFuncion } from './tablas';
import type { Lectura, Manejador, Trozo } from './tipos';

const RECTAS = [
  'mathrm',
  'text',
  'textrm',
  'operatorname',
  'mathsf',
  'textsf',
  'texttt',
  'mathtt',
  'mathnormal',
  'mbox',
];
export const ESTILOS = new Set([...RECTAS, 'mathit', 'mathbf', 'textit', 'textbf']);
const MAX_CAPAS = 6;
const PALABRA = /^\p{L}[\p{L}\d]*$/u;
const PREFIJO_OHM = /^[kMGTmunp]$/;
const OMEGA = /\s*\\Omega(?![A-Za-z])/y;

/** Takes away the style commands that wrap the whole text: \mathrm{\mathrm{sen}} is sen. */
function sinEstilos(t: string): string {
  let texto = t;
  for (let n = 0; n < MAX_CAPAS; n++) {
    const limpio = texto.trim();
    const nombre = orden(limpio, 0);
    const abre = saltaAire(limpio, nombre.length + 1);
    if (!ESTILOS.has(nombre) || limpio[abre] !== '{') break;
    const dentro = grupo(limpio, abre);
    if (dentro.fin < limpio.length) break;
    texto = dentro.txt;
  }
  return texto;
}

/** A name that stands where a unit is written: behind a number or another unit, or behind the "=" that asks for one. */
export const sitioDeUnidad = ({ sal }: Lectura): boolean =>
  sal.trasNumero || sal.clase === 'unidad' || sal.ultimoSigno === '=';

export const ponUnidad = ({ sal }: Lectura, simbolo: string): void => sal.operando(`unidad_${simbolo}`, 'unidad');

const MINUTOS = /\s*[\d.]+\s*(?:\^\s*\{?\s*\\prime|['′])/y;

/** An angle in degrees; with its minutes behind it the plain text reads it by itself: 30°15′. */
export const ponGrados = (c: Lectura): void =>
  casa(MINUTOS, c.s, c.i) ? c.sal.postfijo('°', 'nada') : ponUnidad(c, 'deg');

const ESCRITO: readonly [RegExp, string][] = [
  [/\\(?:Delta|Δ) ?°([CF])(?![A-Za-z])/g, 'delta$1'],
  [/°([CFKR])(?![A-Za-z])/g, 'deg$1'],
  [/\\mu ?/g, 'u'],
  [/\\Omega ?/g, 'ohm'],
  [/Å/g, 'angstrom'],
  [/\\cdot ?|\\times ?|·|\\[,;: ]/g, '*'],
  [/\^\{\s*(-?\d+)\s*\}/g, '^$1'],
  [/\s/g, ''],
  [/\\[dt]?frac\{([^{}]*)\}\{([^{}]*)\}/g, '($1)/($2)'],
];

/** A unit expression in upright type, "kg\cdot m/s^{2}", with every unit marked; null when it is something else. */
function unidadEscrita(txt: string): string | null {
  const llano = ESCRITO.reduce((t, [patron, por]) => t.replace(patron, por), txt).replace(/^\*+|\*+$/g, '');
  if (llano.length > 80 || !/^[\p{L}\d*/^().-]+$/u.test(llano)) return null;
  const simbolos = llano.match(/\p{L}[\p{L}\d]*/gu) ?? [];
  if (simbolos.length === 0 || !simbolos.every(isUnit)) return null;
  const marcado = llano.replace(/\p{L}[\p{L}\d]*/gu, 'unidad_$&').replace(/\^(-?\d+)/g, '**($1)');
  return simbolos[0]!.length === llano.length ? marcado : `(${marcado})`;
}

/** The upright groups that follow one another with nothing between them; the field writes kg as two of them. */
function seguidos(c: Lectura, primero: string): Trozo[] {
  const trozos = [{ txt: primero, fin: c.i }];
  for (let k = c.i; trozos.length < 8 && RECTAS.includes(orden(c.s, k)); k = trozos.at(-1)!.fin) {
    const g = argumento(c.s, k + 1 + orden(c.s, k).length);
    const txt = sinEstilos(g.txt).trim();
    if (!PALABRA.test(txt)) break;
    trozos.push({ txt, fin: g.fin });
  }
  return trozos;
}

/** The longest run of upright groups whose joined name is a unit. */
function unidadPegada(c: Lectura, primero: string): Trozo | null {
  const trozos = seguidos(c, primero);
  for (let n = trozos.length; n > 0; n--) {
    const txt = trozos
      .slice(0, n)
      .map((t) => t.txt)
      .join('');
    if (isUnit(txt)) return { txt, fin: trozos[n - 1]!.fin };
  }
  return null;
}

const abreParentesis = (s: string, i: number): boolean => {
  const k = saltaAire(s, i);
  return s[k] === '(' || (orden(s, k) === 'left' && s[saltaAire(s, k + 5)] === '(');
};

/** Reads a function and what follows it; false when nothing readable does. */
export function leeFuncion(c: Lectura, escrita: string): boolean {
  const nombre = nombreFuncion(escrita);
  const conBase = nombre === 'log' && c.s[saltaAire(c.s, c.i)] === '_';
  const leida = conBase ? logaritmoConBase(c.s, c.i, c.ll) : funcionSuelta(c.s, c.i, nombre, c.ll);
  if (!leida) return false;
  c.i = leida.fin;
  c.sal.operando(leida.txt, leida.txt[0] === '(' ? 'grupo' : 'llamada');
  return true;
}

/** The upright d of a differential, glued to its letter: dy, dθ. */
function ponDiferencial(c: Lectura): boolean {
  const k = c.s[c.i] === ' ' ? c.i + 1 : c.i;
  const v = /[A-Za-z\\]/.test(c.s[k] ?? '') && c.sal.clase !== 'numero' ? nombreVar(c.s, k) : null;
  if (!v || ESTILOS.has(orden(c.s, k)) || !/^\p{L}/u.test(v.txt)) return false;
  c.i = v.fin;
  c.sal.operando(`d${v.txt}`, 'nombre');
  return true;
}

/** 0.1 M and 5 mM. In italics M is a letter like any other: the molar mass of n = m/M. */
const MOLAR = new Map([
  ['M', '(unidad_mol/unidad_L)'],
  ['mM', '(unidad_mmol/unidad_L)'],
]);

function ponNombre(c: Lectura, nombre: string) {
  const molar = c.ll.unidades && sitioDeUnidad(c) ? MOLAR.get(nombre) : undefined;
  if (molar) return c.sal.operando(molar, 'unidad');
  if (nombre === 'd' && ponDiferencial(c)) return;
  // 7 mod 3, with the operator between its numbers
  if (nombre === 'mod' && c.sal.clase !== 'nada' && !abreParentesis(c.s, c.i)) return c.sal.signo(' % ');
  const funcion = esFuncionConocida(nombre);
  const esSubindice = c.s[saltaAire(c.s, c.i)] === '_';
  const unidad = c.ll.unidades && !esSubindice ? unidadPegada(c, nombre) : null;
  // min, mcd and PC are functions before "(" and units elsewhere
  if (funcion && (!unidad || (abreParentesis(c.s, c.i) && c.sal.clase !== 'numero')) && leeFuncion(c, nombre)) return;
  const omega = c.ll.unidades && PREFIJO_OHM.test(nombre) && sitioDeUnidad(c) ? casa(OMEGA, c.s, c.i) : null;
  if (omega) {
    c.i += omega[0].length;
    ponUnidad(c, `${nombre}Omega`);
  } else if (unidad) {
    c.i = unidad.fin;
    if (unidad.txt === 'deg') ponGrados(c);
    else ponUnidad(c, unidad.txt);
  } else c.sal.operando(funcion ? nombreFuncion(nombre) : nombre, 'nombre');
}

const CONECTIVOS: Readonly<Record<string, string>> = { y: '∧', e: '∧', o: '∨', u: '∨', and: '∧', or: '∨' };

/** A style command: a function, a unit or a name in upright type, a word of prose, or a piece in bold. */
export const estilo: Manejador = (c, orden_) => {
  const g = argumento(c.s, c.i);
  c.i = g.fin;
  const txt = sinEstilos(g.txt);
  const nombre = txt.trim();
  if (!nombre) return c.sal.aire();
  // between words of prose "y" and "o" join two conditions
  const conectivo = /^text|^mbox/.test(orden_) && nombre !== txt && CONECTIVOS[nombre];
  if (conectivo) return c.sal.signo(conectivo);
  if (!RECTAS.includes(orden_)) return ponPieza(c, nombre);
  if (PALABRA.test(nombre)) return ponNombre(c, nombre);
  const unidad = c.ll.unidades ? unidadEscrita(nombre) : null;
  if (unidad) return c.sal.operando(unidad, 'unidad');
  if (/\p{L}{2,}[\s,.]+\p{L}/u.test(nombre) && !nombre.includes('\\')) {
    c.ll.duda(
      'texto',
      `«${nombre.slice(0, 40)}» es un texto y una fórmula no lo calcula: ponlo en una región de texto.`,
    );
  }
  ponPieza(c, nombre);
};

/** Writes a piece of LaTeX as one operand. */
export function ponPieza(c: Lectura, latex: string): void {
  const txt = c.ll.conv(latex).trim();
  if (!txt) return;
  if (/^[\p{L}_][\p{L}\d_]*$/u.test(txt)) c.sal.operando(txt, 'nombre');
  else if (/^[\d.]+$/.test(txt)) c.sal.operando(txt, 'numero');
  else c.sal.operando(`(${txt})`, 'grupo');
}
