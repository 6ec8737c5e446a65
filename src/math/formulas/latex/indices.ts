import { argumento, grupo, nombreSubindice, saltaAire } from './lectores';
import { ponPieza } from './redonda';
import type { Lectura } from './tipos';

const PRIMAS = /^(?:\s|\\prime(?![A-Za-z])|\\doubleprime(?![A-Za-z])|['′])+$/;
const cuentaPrimas = (t: string): number =>
  (t.match(/\\prime|['′]/g) ?? []).length + 2 * (t.match(/\\doubleprime/g) ?? []).length;
const TRASPUESTA = /^\s*(?:T|\\top|\\intercal|\\(?:mathrm|text)\{ ?[Tt] ?\})\s*$/;
const ADJUNTA = /^\s*(?:\\dagger|\\ast|\*)\s*$/;
/** H⁺, Ca²⁺ */
const CARGA = /^\s*\d*\s*[-+−]\s*$/;

/** "^" and what it raises: a power, the marks of a derivative, a transpose or a conjugate. */
export function exponente(c: Lectura) {
  const { sal } = c;
  const e = argumento(c.s, c.i + 1);
  c.i = e.fin;
  // x^{2}_{1}: the subscript belongs to the name
  const k = saltaAire(c.s, c.i);
  if (c.s[k] === '_' && sal.clase === 'nombre') {
    c.i = k;
    subindice(c);
  }
  // the derivative of a number would be 0
  if (PRIMAS.test(e.txt) && sal.clase === 'numero' && !sal.trasGrados) {
    c.ll.duda(
      'minutos',
      'Detrás de un número «′» solo cuenta minutos si delante hay grados: 30° 15′. Un tiempo se escribe 5 min 30 s, y un decimal con coma.',
    );
  }
  if (PRIMAS.test(e.txt)) sal.postfijo('′'.repeat(cuentaPrimas(e.txt)), sal.clase === 'numero' ? 'nada' : 'prima');
  else if (TRASPUESTA.test(e.txt) && sal.puedeSerMatriz) sal.envuelve('transpose(', ')');
  else if (ADJUNTA.test(e.txt)) sal.envuelve(sal.puedeSerMatriz ? 'ctranspose(' : 'overline(', ')');
  else if (CARGA.test(e.txt)) {
    c.ll.duda(
      'carga',
      'Un signo solo en el exponente es la carga de un ion, y con ella no se calcula: dale a la cantidad un nombre de letras, como c_H.',
    );
  } else sal.potencia(c.ll.conv(e.txt).trim());
}

/** "_" and the subscript, which is part of the name before it. */
export function subindice(c: Lectura) {
  const sub = argumento(c.s, c.i + 1);
  c.i = sub.fin;
  const nombre = nombreSubindice(sub.txt);
  if (nombre && c.sal.subindice(nombre)) return;
  c.ll.duda(
    'subindice',
    nombre
      ? `El subíndice «${nombre}» no va detrás de un nombre. Para un elemento de una lista escribe v[2].`
      : 'En un subíndice caben letras y números, como v_0 o x_max. Para un elemento de una lista escribe v[n − 1].',
  );
  c.sal.postfijo('_');
}

/** Braces say nothing by themselves, except that a script behind them takes all they hold. */
export function llave(c: Lectura) {
  const g = grupo(c.s, c.i);
  c.ll.gasta(g.fin - c.i);
  if (/[\^_!'′]/.test(c.s[saltaAire(c.s, g.fin)] ?? '')) {
    c.i = g.fin;
    ponPieza(c, g.txt);
  } else c.i++;
}
