import { argFuncion } from './funciones';
import { buscaRangle, casa, comaArriba, hastaNivel, saltaAire } from './lectores';
import { entornoVestido } from './matrices';
import { ponUnidad } from './redonda';
import type { Lectura, Manejador } from './tipos';

const DELIMITADOR = /\s*(\\[A-Za-z]+|\\?[^\s\\])/y;

function delimitador(c: Lectura): string {
  const m = casa(DELIMITADOR, c.s, c.i);
  c.i += m?.[0].length ?? 0;
  return m?.[1] ?? '';
}

/** ⟨1, 2, 3⟩ is a vector and ⟨u|v⟩ a dot product. */
export const angulos: Manejador = (c) => {
  const cierre = buscaRangle(c.s, c.i);
  c.ll.gasta((cierre?.fin ?? c.s.length) - c.i);
  const dentro = cierre ? c.s.slice(c.i, cierre.ini).replace(/\\right\s*$/, '') : '';
  const lados = dentro.split('|');
  if (!cierre || !(comaArriba(dentro) || lados.length === 2)) {
    c.ll.duda('angulos', 'Entre ⟨ ⟩ la hoja lee un vector, ⟨1, 2, 3⟩, o un producto escalar, ⟨u|v⟩.');
  }
  if (cierre) c.i = cierre.fin;
  if (lados.length === 2) c.sal.operando(`dot(${lados.map((l) => c.ll.conv(l).trim()).join(',')})`, 'llamada');
  else c.sal.operando(`[${c.ll.conv(dentro).trim()}]`, 'matriz');
};

/** What each opening sign writes, alone or behind `\left`. */
const ABRE: Readonly<Record<string, Manejador>> = {
  '(': (c) => c.sal.abre('('),
  '[': (c) => c.sal.abre('['),
  '\\{': (c) => c.sal.abre('{'),
  '|': (c) => c.sal.abreFuncion('Abs('),
  '\\|': (c) => c.sal.abreFuncion('norm('),
  '\\lfloor': (c) => c.sal.abreFuncion('floor('),
  '\\lceil': (c) => c.sal.abreFuncion('ceil('),
  '\\langle': angulos,
};
const CIERRA: Readonly<Record<string, string>> = {
  ')': ')',
  ']': ']',
  '\\}': '}',
  '|': ')',
  '\\|': ')',
  '\\rfloor': ')',
  '\\rceil': ')',
};

export const abre =
  (signo: string): Manejador =>
  (c, nombre) =>
    ABRE[signo]!(c, nombre);
export const cierra =
  (signo: string): Manejador =>
  (c) =>
    c.sal.cierra(CIERRA[signo]!);

export const izquierda: Manejador = (c, nombre) => {
  const signo = delimitador(c);
  if (entornoVestido(c, signo)) return;
  if (ABRE[signo]) ABRE[signo](c, nombre);
  else if (CIERRA[signo]) c.sal.signo(CIERRA[signo]);
  else {
    c.ll.duda(
      'barra',
      'Aquí se abre algo que no cierra con su pareja, como la barra de «evaluado en». Escribe f(b) − f(a), o f′(2) para la derivada en un punto.',
    );
  }
};

export const derecha: Manejador = (c) => {
  const signo = delimitador(c);
  if (CIERRA[signo]) c.sal.cierra(CIERRA[signo]);
};

/** A bar that nothing closes, behind something: P(A|B), (A|b), 3|12. A product with |B| is not what is meant. */
const quedaSola = (c: Lectura): boolean =>
  c.sal.clase !== 'nada' && !c.sal.hayBarra && !c.ll.afirma && c.s[hastaNivel(c.s, c.i, (k) => c.s[k] === '|')] !== '|';

/** A bar opens where an operand is due and closes behind one. */
export function barra(c: Lectura) {
  c.i++;
  if (c.sal.dentroDe('{') && c.sal.clase !== 'nada') {
    c.ll.duda(
      'conjunto',
      'Un conjunto se escribe con sus elementos: {1, 2, 3}. Con una condición, {x | x > 0}, la hoja no lo calcula.',
    );
  } else if (quedaSola(c)) {
    c.ll.duda(
      'barra',
      'Una barra sola solo se escribe: el valor absoluto lleva dos, |x|, y una matriz ampliada, todas sus columnas en una matriz.',
      true,
    );
  }
  c.sal.barra('Abs(');
}

/** 10∠30°: the whole term before it is the modulus. */
export const fasor: Manejador = (c) => {
  const k = saltaAire(c.s, c.i);
  const signo = /[-+]/.test(c.s[k] ?? '') ? c.s[k] : '';
  const fase = c.sal.clase === 'nada' ? null : argFuncion(c.s, k + signo!.length);
  if (!fase) return c.sal.operando('angle', 'nombre');
  c.i = fase.fin;
  c.sal.envuelveTermino('fasor(', `,${signo}${c.ll.conv(fase.txt).trim()})`);
};

/** A cross beside a number is the product; between letters it may be that of two vectors. */
export const por: Manejador = (c) =>
  c.sal.signo(c.sal.clase === 'numero' || /^\s*\d/.test(c.s.slice(c.i, c.i + 3)) ? '*' : '×');

/** A factorial. 5!= asks for its value; in the middle of a formula, a != b compares. */
export function admiracion(c: Lectura) {
  c.i++;
  const alFinal = saltaAire(c.s, c.i + 1) >= c.s.length;
  if (c.s[c.i] !== '=') c.sal.postfijo('!');
  else if (alFinal || c.sal.clase !== 'nombre') c.sal.postfijo('! ');
  else {
    c.i++;
    c.sal.signo('!=');
  }
}

export const porcentaje: Manejador = (c) => {
  if (c.ll.unidades) ponUnidad(c, 'percent');
  else c.sal.postfijo('%');
};

export const renglon: Manejador = (c) => {
  c.ll.duda('lineas', 'Hay un salto de renglón en la fórmula: escribe cada renglón en su propia región de fórmula.');
  c.sal.signo(';');
};
