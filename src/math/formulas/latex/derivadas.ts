import { cortaTermino, llamada } from './cortes';
import { argumento } from './lectores';
import type { Lectura, Llamada, Manejador } from './tipos';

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
function operadorDerivada(arriba: string, abajo: string, ll: Llamada): OperadorDerivada | null {
  const op = OPERADOR.exec(compacta(arriba));
  if (!op) return null;
  const n = Number(op[1] ?? 1);
  const debajo = compacta(abajo);
  if (arriba.includes('\\partial') && debajo.split('\\partial').length > 2) return parcialMixta(debajo, n);
  const variable = OPERADOR_ABAJO.exec(debajo);
  const v = variable ? ll.conv(variable[1]!.replace(/^\{([^{}]*)\}$/, '$1')).trim() : '';
  return /^[A-Za-z]\w*$/.test(v) && Number(variable?.[2] ?? 1) === n ? { v, n } : null;
}

const ponDerivada = (c: Lectura, cuerpo: string, { v, n }: OperadorDerivada): void =>
  llamada(c, 'Derivative', [c.ll.conv(cuerpo).trim(), v, n > 1 ? String(n) : null]);

const ARRIBA_CON_CUERPO = /^\s*(d|\\partial ?|\\mathrm\{d\} ?)((?:\^(?:\{\d+\}|\d))?)(.+)$/;

/** ∂f/∂x, and d f(x)/dx: what is derived stands in the numerator. A lone dy/dx stays a quotient of differentials. */
function derivadaDentro(arriba: string, abajo: string, ll: Llamada): { op: OperadorDerivada; cuerpo: string } | null {
  const m = ARRIBA_CON_CUERPO.exec(arriba);
  if (!m || (!m[1]!.startsWith('\\partial') && !m[3]!.includes('('))) return null;
  const op = operadorDerivada(m[1]! + m[2]!, abajo, ll);
  return op && { op, cuerpo: m[3]! };
}

const D_AL_PRINCIPIO = /^\s*\\mathrm\{d\}\s*/;
const ENTERO = /^\s*\d+\s*$/;
/** «½ μC/m»: the number of the prefix stands before the fraction. */
const CON_PREFIJO = /^\s*(\\mu\s*[a-zA-Z]{1,3}|[kKMGTmunp]\s*\\Omega)(?![a-zA-Z_])/;

export const fraccion: Manejador = (c) => {
  const a = argumento(c.s, c.i);
  const b = argumento(c.s, a.fin);
  if (c.ll.unidades && c.sal.trasNumero) a.txt = a.txt.replace(CON_PREFIJO, '\\mathrm{$1}');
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
