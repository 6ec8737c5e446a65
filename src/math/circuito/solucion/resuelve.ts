import { type Complejo, conjugado, escala, por } from '../../../core/numerico/complejo';
import { CONDICION_ERROR, condicionNumerica } from '../../../core/numerico/condicion';
import { type Comportamiento, comportamiento, fallaEstructura } from '../comun/estructura';
import type {
  CircuitoFallido,
  CircuitoResuelto,
  Falta,
  ModeloCircuito,
  OpcionesAnalisis,
  Pieza,
  ResultadoCircuito,
  Topologia,
  Valores,
  ValorPieza,
} from '../comun/tipos';
import { factoriza, type Matriz, matriz, nucleo, numero, resuelveSistema, suma, modulo as tam, vector } from './matriz';
import { DESBORDA, type Estorbo, faltaDeEstructura, faltaDePieza, faltaDeValores, SIN_FRECUENCIA } from './mensajes';
import { topologia } from './topologia';

/** A part as the laws see it. */
interface Ley extends Comportamiento {
  /** Its impedance, what its source gives or the gain of a dependent one. */
  z: Complejo;
}

type Leyes = Readonly<Record<string, Ley>>;

const CERO: Complejo = { re: 0, im: 0 };

/** A value and how much of it may be rounding. */
interface Medida {
  v: Complejo;
  cota: number;
}

const modulo = ({ re, im }: Complejo): number => Math.hypot(re, im);
const roce = (x: number): number => 2 * Number.EPSILON * x;

/** What lies within the rounding is nothing: a balanced bridge carries no current. */
function limpia({ re, im }: Complejo, cota: number): Complejo {
  const parte = (x: number): number => (Math.abs(x) <= cota ? 0 : x);
  return { re: parte(re), im: parte(im) };
}

const medida = (v: Complejo, cota: number): Medida => ({ v: limpia(v, cota), cota });
const porMedida = (k: Complejo, { v, cota }: Medida): Medida =>
  medida(por(k, v), modulo(k) * cota + roce(modulo(k) * modulo(v)));

/** The impedance of a coil or capacitor at ω; any other value stands for itself. */
function enAlterna({ re, im, papel }: ValorPieza, w: number): Complejo {
  if (papel === 'L') return { re: 0, im: w * re };
  if (papel === 'C') return { re: 0, im: -1 / (w * re) };
  return { re, im };
}

function leyDe(p: Pieza, v: ValorPieza | undefined, { modo, w }: OpcionesAnalisis): Ley | Estorbo {
  const c = comportamiento(p, v, modo);
  if (typeof c === 'string') return c;
  if (modo === 'cc' && v?.im) return 'compleja';
  if (c.k === 'corto' || c.k === 'abierto') return { ...c, z: CERO };
  return Number.isFinite(v?.re) && Number.isFinite(v?.im) ? { ...c, z: enAlterna(v!, w ?? 0) } : 'sinValor';
}

interface Sistema {
  A: Matriz;
  b: ReturnType<typeof vector>;
  /** Where each node's voltage stands; −1 is the ground. */
  nodo(n: number): number;
  /** Where each part's current stands. */
  corriente: ReadonlyMap<string, number>;
}

/** The laws of all nodes and of all parts that carry a current. */
function plantea(piezas: readonly Pieza[], topo: Topologia, leyes: Leyes): Sistema {
  const conductoras = piezas.filter((p) => leyes[p.id]!.k !== 'abierto');
  const corriente = new Map(conductoras.map((p, k) => [p.id, k]));
  const nodo = (n: number): number => (n ? conductoras.length + n - 1 : -1);
  const A = matriz(conductoras.length + topo.nodos.length - 1);
  const b = vector(A.length);
  const pon = (i: number, j: number, z: number | Complejo): void => {
    if (i < 0 || j < 0) return;
    if (typeof z === 'number') suma(A, i, j, z);
    else suma(A, i, j, z.re, z.im);
  };
  for (const [fila, p] of conductoras.entries()) {
    const { k, z, control } = leyes[p.id]!;
    const { na, nb } = topo.piezas[p.id]!;
    const menos = escala(z, -1);
    const tension = (signo: 1 | -1): void => {
      pon(fila, nodo(na), signo);
      pon(fila, nodo(nb), -signo);
    };
    const mandada = (): void => {
      const { na: ca, nb: cb } = topo.piezas[control!]!;
      pon(fila, nodo(ca), menos);
      pon(fila, nodo(cb), z);
    };
    pon(nodo(na), fila, 1);
    pon(nodo(nb), fila, -1);
    if (k === 'J' || k === 'VCCS' || k === 'CCCS') pon(fila, fila, 1);
    else tension(k === 'Y' || k === 'corto' ? 1 : -1);
    if (k === 'Y') pon(fila, fila, menos);
    else if (k === 'E' || k === 'J') [b.re[fila], b.im[fila]] = [z.re, z.im];
    else if (k === 'VCVS' || k === 'VCCS') mandada();
    else if (k === 'CCVS' || k === 'CCCS') pon(fila, corriente.get(control!) ?? -1, menos);
  }
  return { A, b, nodo, corriente };
}

/** Below this a pivot may be the rounding of a zero, as at a resonance. */
const DUDOSO = 1e-12;

function esSingular(A: Matriz): boolean {
  const real = A.every((celdas) => celdas.every((c) => !c.im));
  const filas = A.map((celdas) => {
    const fila: (number | Complejo)[] = A.map(() => 0);
    for (const { j, re, im } of celdas) fila[j] = real ? re : { re, im };
    return fila;
  });
  return !(condicionNumerica(filas).k < CONDICION_ERROR);
}

interface Incognitas {
  V(n: number): Medida;
  I(id: string): Medida;
}

/** The solution, or the parts whose currents the equations leave free. */
function despeja(s: Sistema): Incognitas | string[] {
  const F = factoriza(s.A);
  if (!F.menor || (F.menor < DUDOSO && esSingular(s.A))) {
    const libre = nucleo(F);
    const tallas = [...s.corriente].map(([id, k]) => [id, tam(libre, k)] as const);
    const mayor = Math.max(...tallas.map(([, t]) => t));
    return tallas.flatMap(([id, t]) => (t > 1e-6 * mayor ? [id] : []));
  }
  const { x, cota } = resuelveSistema(s.A, F, s.b);
  const en = (k: number | undefined): Medida =>
    k === undefined || k < 0 ? { v: CERO, cota: 0 } : medida(numero(x, k), cota[k]!);
  return { V: (n) => en(s.nodo(n)), I: (id) => en(s.corriente.get(id)) };
}

/**
 * V(a) − V(b) of each part, by its own law when it has one: the difference of two nodes has lost the digits of a small
 * resistance before a large one.
 */
function tensiones(topo: Topologia, leyes: Leyes, { V, I }: Incognitas): (id: string) => Medida {
  const hechas = new Map<string, Medida>();
  const entreNodos = (id: string): Medida => {
    const [a, b] = [V(topo.piezas[id]!.na), V(topo.piezas[id]!.nb)];
    const resto = { re: a.v.re - b.v.re, im: a.v.im - b.v.im };
    return medida(resto, a.cota + b.cota + roce(modulo(a.v)));
  };
  const calcula = (id: string): Medida => {
    const { k, z, control } = leyes[id]!;
    if (k === 'Y') return porMedida(z, I(id));
    if (k === 'corto') return { v: CERO, cota: 0 };
    if (k === 'E') return { v: escala(z, -1), cota: 0 };
    if (k === 'VCVS') return porMedida(escala(z, -1), de(control!));
    if (k === 'CCVS') return porMedida(escala(z, -1), I(control!));
    return entreNodos(id);
  };
  const de = (id: string): Medida => {
    const hecha = hechas.get(id);
    if (hecha) return hecha;
    // Sources that drive one another in a circle find the difference of their nodes here.
    hechas.set(id, entreNodos(id));
    const suya = calcula(id);
    hechas.set(id, suya);
    return suya;
  };
  return de;
}

function potencia(v: Medida, i: Medida, mitad: boolean): Complejo {
  const [tv, ti] = [modulo(v.v), modulo(i.v)];
  const s = limpia(por(v.v, conjugado(i.v)), tv * i.cota + ti * v.cota + roce(tv * ti));
  return mitad ? escala(s, 0.5) : s;
}

const esFinito = ({ re, im }: Complejo): boolean => Number.isFinite(re) && Number.isFinite(im);
const sinMenosCero = ({ re, im }: Complejo): Complejo => ({ re: re + 0, im: im + 0 });

function resultado(
  piezas: readonly Pieza[],
  topo: Topologia,
  leyes: Leyes,
  x: Incognitas,
  mitad: boolean,
): Omit<CircuitoResuelto, 'avisos'> {
  const r: Omit<CircuitoResuelto, 'avisos'> = {
    ok: true,
    V: {},
    I: Object.create(null),
    Vp: Object.create(null),
    S: Object.create(null),
  };
  const tension = tensiones(topo, leyes, x);
  for (const { n } of topo.nodos) r.V[n] = sinMenosCero(x.V(n).v);
  for (const { id } of piezas) {
    const [v, i] = [tension(id), x.I(id)];
    r.I[id] = sinMenosCero(i.v);
    r.Vp[id] = sinMenosCero(v.v);
    r.S[id] = sinMenosCero(potencia(v, i, mitad));
  }
  return r;
}

/** The law of each part, or the first one that has none in this analysis. */
function leyesDe(piezas: readonly Pieza[], valores: Valores, opciones: OpcionesAnalisis): Leyes | Falta {
  const leyes: Record<string, Ley> = Object.create(null);
  for (const p of piezas) {
    const ley = leyDe(p, valores[p.id], opciones);
    if (typeof ley === 'string') return faltaDePieza(p, ley);
    leyes[p.id] = ley;
  }
  return leyes;
}

const esFalta = (x: Leyes | Falta): x is Falta => typeof x.error === 'string';

/** All voltages, currents and powers of a circuit, or why it has none. */
export function resuelve(m: ModeloCircuito, valores: Valores, opciones: OpcionesAnalisis): ResultadoCircuito {
  const topo = topologia(m);
  const { avisos } = topo;
  const falla = ({ error, donde }: Falta): CircuitoFallido => ({ ok: false, error, donde, avisos });
  if (topo._errores[0]) return falla(topo._errores[0]);
  const { modo, w, convenio } = opciones;
  if (modo === 'ca' && !(w !== null && w > 0 && Number.isFinite(w))) return falla({ error: SIN_FRECUENCIA, donde: [] });

  const piezas = m.piezas.filter((p) => topo.piezas[p.id]);
  const leyes = leyesDe(piezas, valores, opciones);
  if (esFalta(leyes)) return falla(leyes);
  const estructura = piezas.length ? fallaEstructura(piezas, topo, leyes) : null;
  if (estructura) return falla(faltaDeEstructura(estructura, leyes, topo));

  const x = despeja(plantea(piezas, topo, leyes));
  if (Array.isArray(x))
    return falla(
      faltaDeValores(
        piezas.filter((p) => x.includes(p.id)),
        piezas,
      ),
    );
  const r = resultado(piezas, topo, leyes, x, modo === 'ca' && convenio === 'pico');
  const todos = [r.V, r.I, r.Vp, r.S].flatMap((grupo) => Object.values<Complejo>(grupo));
  return todos.every(esFinito) ? { ...r, avisos } : falla({ error: DESBORDA, donde: [] });
}
