import { aurea } from '../../../core/numerico/ceros';
import { escrito, evalNodo, nodosFn, recogeVars } from './arbol';
import { ConOtrasLetras, err } from './error';
import { aPol } from './fraccion';
import { dentro, iv, norm, resta, unPunto } from './intervalos';
import { signoEn } from './medida';
import { conCero, cumpleSigno } from './notacion';
import { muestreado } from './punto';
import { numTxt, rEntero } from './rac';
import { marca } from './racional';
import type { Base, Intervalo, Nodo, Opciones, Rel } from './tipos';

const N = 4000;
/** The depth of a valley, in parts of its sides, from which on it reaches 0. */
const NADA = 1e-20;

type Signo = -1 | 0 | 1 | null;

/** A place where the sign may change: what it is exactly there, null when the expression has no value. */
interface Corte {
  x: number;
  signo: Signo;
  /** The border of where the expression is defined. */
  borde?: boolean;
}

/** The two neighbouring doubles between a and b where `como` stops being what it is at a. */
function separa(a: number, b: number, como: (x: number) => boolean): [number, number] {
  let [p, q] = [a, b];
  for (let i = 0; i < 1100; i++) {
    const m = p + (q - p) / 2;
    if (m === p || m === q) break;
    if (como(m)) p = m;
    else q = m;
  }
  return [p, q];
}

class Estudio {
  readonly cortes: Corte[] = [];
  /** The signs at both ends of the window. */
  extremos: [Signo, Signo] = [null, null];

  constructor(
    private readonly nodo: Nodo,
    private readonly v: string,
  ) {}

  readonly f = (x: number): number => evalNodo(this.nodo, this.v, x);
  readonly signo = (x: number): Signo => signoEn(this.nodo, this.v, x);

  /** A change of sign: a zero when the values die away towards it, else a pole or a jump. */
  cruce(a: number, b: number): void {
    const positivo = this.f(a) > 0;
    const [p, q] = separa(a, b, (x) => this.f(x) > 0 === positivo);
    const [junto, lejos] = [Math.min(Math.abs(this.f(p)), Math.abs(this.f(q))), [a, b].map((x) => Math.abs(this.f(x)))];
    const x = Math.abs(this.f(p)) <= Math.abs(this.f(q)) ? p : q;
    if (junto <= 1e-3 * Math.max(...lejos)) this.cortes.push({ x, signo: 0 });
    else this.cortes.push({ x, signo: junto > Math.max(...lejos) ? null : this.signo(x) });
  }

  /** Where the expression starts or stops having a value; a is inside. */
  borde(a: number, b: number): void {
    const [p, q] = separa(a, b, (x) => !Number.isNaN(this.f(x)));
    if (Math.abs(q) < 1e-150) {
      // So near 0 it is the doubles that end, not the expression.
      this.cortes.push({ x: 0, signo: this.signo(0), borde: true });
      return;
    }
    // Of the two neighbours the border is the rounder number: 0 for ln(x), 1 for arcsen(x).
    const dentro = String(p).length < String(q).length;
    this.cortes.push({
      x: dentro ? p : q,
      signo: dentro && Number.isFinite(this.f(p)) ? this.signo(p) : null,
      borde: true,
    });
  }

  /** Between samples of one sign: a zero that is only touched, or two that stand close. */
  valle(a: number, m: number, b: number): void {
    const x = aurea(this.f, a, b, 90);
    const [s, fuera] = [this.signo(x), this.signo(m)];
    // A square reaches its zero without a rounding that would hide it: it is just tiny there.
    const nada = Math.abs(this.f(x)) <= NADA * Math.max(Math.abs(this.f(a)), Math.abs(this.f(b)));
    if (s === 0 || nada) this.cortes.push({ x, signo: 0 });
    else if (s !== null && s !== fuera) {
      this.cruce(a, x);
      this.cruce(x, b);
    }
  }

  /** Between samples of one sign: a pole of even order. */
  pico(a: number, m: number, b: number): void {
    const x = aurea((t) => 1 / this.f(t), a, b, 90);
    if (!(Math.abs(this.f(x)) < 1e9 * Math.abs(this.f(m)))) this.cortes.push({ x, signo: null });
  }
}

/** Looks between the samples for everything that can change the answer. */
function estudia(nodo: Nodo, v: string, x0: number, x1: number): Estudio {
  const e = new Estudio(nodo, v);
  const xs = Array.from({ length: N + 1 }, (_, i) => (i === N ? x1 : x0 + ((x1 - x0) * i) / N));
  const leidos = xs.map(e.signo);
  // A value alone among places without any, as (−3)^(−3) for x^x, opens no piece.
  const s = leidos.map((t, i) => ((leidos[i - 1] ?? null) === null && (leidos[i + 1] ?? null) === null ? null : t));
  e.extremos = [s[0]!, s[N]!];
  const alto = xs.map((x) => Math.abs(e.f(x)));
  for (let i = 0; i <= N; i++) {
    const [aqui, sigue] = [s[i]!, s[i + 1]!];
    // Where it vanishes all along, only the ends of that stretch count.
    if (aqui === 0 && !(s[i - 1] === 0 && sigue === 0)) e.cortes.push({ x: xs[i]!, signo: 0 });
    if (i === N) break;
    if ((aqui === null) !== (sigue === null)) {
      if (aqui === null) e.borde(xs[i + 1]!, xs[i]!);
      else e.borde(xs[i]!, xs[i + 1]!);
    } else if (aqui && sigue && aqui !== sigue) e.cruce(xs[i]!, xs[i + 1]!);
    if (i === 0 || !aqui || s[i - 1] !== aqui || sigue !== aqui) continue;
    const [a, m, b] = [alto[i - 1]!, alto[i]!, alto[i + 1]!];
    if (m <= a && m <= b && (m < a || m < b)) e.valle(xs[i - 1]!, xs[i]!, xs[i + 1]!);
    // Beside values past the doubles it is they that end, not the expression.
    else if (m >= a && m >= b && (m > a || m > b) && Number.isFinite(a + b)) e.pico(xs[i - 1]!, xs[i]!, xs[i + 1]!);
  }
  if (s.every((t) => t === null)) {
    throw err(
      `No se pudo evaluar la inecuación en ningún punto de [${numTxt(x0)}, ${numTxt(x1)}]: fuera de ahí, o con otra ventana, puede que sí tenga sentido. No se puede decir si tiene solución.`,
    );
  }
  return e;
}

/** The pieces of the window, and the points between them, whose sign is as asked. */
function junta(e: Estudio, x0: number, x1: number, vale: (s: Signo) => boolean): Intervalo[] {
  const punto = (x: number) => muestreado(x, x1 - x0);
  const interiores = e.cortes.filter((c) => c.x > x0 && c.x < x1).sort((a, b) => a.x - b.x);
  const todos = [{ x: x0, signo: e.extremos[0] }, ...interiores, { x: x1, signo: e.extremos[1] }];
  const piezas: Intervalo[] = todos.filter((c) => vale(c.signo)).map((c) => unPunto(punto(c.x)));
  for (let i = 1; i < todos.length; i++) {
    const [a, b] = [todos[i - 1]!.x, todos[i]!.x];
    if (vale(e.signo(a + (b - a) * 0.47))) piezas.push(iv(punto(a), false, punto(b), false));
  }
  return norm(piezas);
}

const PERIODICAS = ['sen', 'cos', 'tan'];

/** Whether the variable stands only inside sines of its multiples, and whether all of them come again after 2π. */
function periodo(n: Nodo, v: string): { hay: boolean; dosPi: boolean } {
  const fuera = (m: Nodo): boolean => {
    if (m.t === 'var') return m.n === v;
    if (m.t === 'fn') return !PERIODICAS.includes(m.n) && fuera(m.a);
    if (m.t === 'neg') return fuera(m.a);
    return m.t === 'op' && (fuera(m.a) || fuera(m.b));
  };
  const pendientes = nodosFn(n, ...PERIODICAS)
    .filter((f) => recogeVars(f).includes(v))
    .map((f) => aPol(f.a, v, { aprox: false }));
  const hay = pendientes.length > 0 && !fuera(n) && pendientes.every((p) => p?.length === 2);
  return { hay, dosPi: hay && pendientes.every((p) => rEntero(p![1]!)) };
}

/** A letter that stands for no number leaves nothing to study. */
export function exigeValores(nodo: Nodo, v: string): void {
  const letras = recogeVars(nodo).filter((n) => n !== v);
  if (!letras.length) return;
  const una = letras.length === 1;
  throw new ConOtrasLetras(
    `No se pudo evaluar la inecuación: ${letras.join(', ')} ${una ? 'no tiene' : 'no tienen'} valor (¿${una ? 'es una constante que' : 'son constantes que'} falta definir?). No se puede decir si tiene solución.`,
  );
}

/** The last resort: the sign studied by sampling a window, and said so. */
export function resuelveNumerico(nodo: Nodo, rel: Rel, v: string, { ventana }: Opciones = {}): Base {
  exigeValores(nodo, v);
  const valida = ventana && Number.isFinite(ventana.x1 - ventana.x0) && ventana.x0 < ventana.x1;
  const { x0, x1 } = valida ? ventana : { x0: -10, x1: 10 };
  const e = estudia(nodo, v, x0, x1);
  const solucion = junta(e, x0, x1, (s) => s !== null && cumpleSigno(s, rel));
  const dominio = junta(e, x0, x1, (s) => s !== null);
  const { hay: periodica, dosPi } = periodo(nodo, v);
  const normalizada = conCero(escrito(nodo), rel);
  const fronteras = e.cortes.filter((c) => !c.borde).map((c) => muestreado(c.x, x1 - x0));
  return {
    tipo: 'numerica',
    variable: v,
    solucion,
    dominio,
    criticos: fronteras.sort((a, b) => a.x - b.x).map((p) => marca(p, 'frontera', !dentro(solucion, p))),
    tablaSignos: null,
    pasos: [
      {
        tex: normalizada.tex,
        nota: 'Esta inecuación no es de ningún tipo que se resuelva con álgebra exacta aquí. Se ha estudiado el signo NUMÉRICAMENTE muestreando la ventana y afinando cada frontera por bisección.',
      },
    ],
    normalizada,
    aprox: true,
    ventana: { x0, x1 },
    aviso: `RESPUESTA APROXIMADA Y SOLO EN [${numTxt(x0)}, ${numTxt(x1)}]. Los extremos son numéricos y podría haber trozos más estrechos que el paso del muestreo. ${
      periodica && solucion.length && resta(dominio, solucion).length
        ? `Además la función es PERIÓDICA: fuera de esta ventana la solución se repite, y el conjunto completo hay que escribirlo con ${dosPi ? '+ 2kπ' : 'los múltiplos de su periodo'}.`
        : 'Fuera de la ventana no se ha mirado nada.'
    }`,
  };
}
