import type { ModoAnalisis, Pieza, Topologia, ValorPieza } from './tipos';
import { caminoEn, type Rama, UFmapa } from './uniones';

/**
 * What a part is to the laws of the circuit: an impedance, a wire, an opening, an ideal source of voltage (+ at b) or of
 * current (from a to b), or a dependent source.
 */
export type Clase = 'Y' | 'corto' | 'abierto' | 'E' | 'J' | 'VCVS' | 'VCCS' | 'CCVS' | 'CCCS';

export interface Comportamiento {
  k: Clase;
  /** Why it is a wire or an opening. */
  nota?: string;
  control?: string;
}

/** Why a part cannot be analysed in this mode. */
export type Reparo = 'alterna' | 'ohmios' | 'sinEstado';

const cable = (nota: string): Comportamiento => ({ k: 'corto', nota });
const abierto = (nota: string): Comportamiento => ({ k: 'abierto', nota });

const ESTADOS: ReadonlyMap<unknown, 'cerrado' | 'abierto'> = new Map<unknown, 'cerrado' | 'abierto'>([
  ['cerrado', 'cerrado'],
  ['abierto', 'abierto'],
  [true, 'cerrado'],
  [false, 'abierto'],
]);

/** The state of a switch, from the value given for it or else from its own text. */
export function estadoInterruptor(p: Pick<Pieza, 'valor'>, dado?: unknown): 'cerrado' | 'abierto' | null {
  const v = dado ?? p.valor;
  const estado = typeof v === 'object' && v !== null && 'estado' in v ? v.estado : v;
  return ESTADOS.get(typeof estado === 'string' ? estado.trim().toLowerCase() : estado) ?? null;
}

const esNulo = (v: ValorPieza | undefined): boolean => v?.re === 0 && v.im === 0;

function bobina(v: ValorPieza | undefined, modo: ModoAnalisis): Comportamiento | Reparo {
  if (v?.papel === 'Z') return modo === 'cc' ? 'ohmios' : { k: 'Y' };
  if (modo === 'cc') return cable('en continua una bobina es un cable');
  return esNulo(v) ? cable('una bobina de 0 H es un cable') : { k: 'Y' };
}

function condensador(v: ValorPieza | undefined, modo: ModoAnalisis): Comportamiento | Reparo {
  if (v?.papel === 'Z') return modo === 'cc' ? 'ohmios' : { k: 'Y' };
  if (modo === 'cc') return abierto('en continua un condensador no deja pasar corriente');
  return esNulo(v) ? abierto('un condensador de 0 F no deja pasar corriente') : { k: 'Y' };
}

function interruptor(p: Pieza, v: unknown): Comportamiento | Reparo {
  const estado = estadoInterruptor(p, v);
  if (!estado) return 'sinEstado';
  return estado === 'cerrado'
    ? cable('un interruptor cerrado es un cable')
    : abierto('un interruptor abierto no deja pasar corriente');
}

/** What a part is in this mode. Without its value no rule asks for it. */
export function comportamiento(p: Pieza, v: ValorPieza | undefined, modo: ModoAnalisis): Comportamiento | Reparo {
  switch (p.tipo) {
    case 'R':
    case 'Z':
      return esNulo(v) ? cable('una pieza de 0 Ω es un cable') : { k: 'Y' };
    case 'L':
      return bobina(v, modo);
    case 'C':
      return condensador(v, modo);
    case 'V':
      return { k: 'E' };
    case 'sV':
      return modo === 'cc' ? 'alterna' : { k: 'E' };
    case 'I':
      return { k: 'J' };
    case 'A':
      return cable('un amperímetro ideal es un cable');
    case 'Vm':
      return abierto('un voltímetro ideal no deja pasar corriente');
    case 'SW':
      return interruptor(p, v);
    default:
      return { k: p.tipo, control: p.control ?? '' };
  }
}

/** Behaviours by part id, in a map or a record without prototype. */
export type Comportamientos = Readonly<Record<string, Comportamiento>>;

/** The groups of nodes that the admitted parts leave without a way to the ground. */
function islas(piezas: readonly Pieza[], topo: Topologia, admite: (p: Pieza) => boolean): number[][] {
  const { busca, une } = UFmapa(topo.nodos.map(({ n }) => n));
  for (const p of piezas) if (admite(p)) une(topo.piezas[p.id]!.na, topo.piezas[p.id]!.nb);
  const grupos = new Map<number, number[]>();
  for (const { n } of topo.nodos) {
    const raiz = busca(n);
    if (raiz === busca(0)) continue;
    const grupo = grupos.get(raiz);
    if (grupo) grupo.push(n);
    else grupos.set(raiz, [n]);
  }
  return [...grupos.values()];
}

/** The first loop of ideal voltage sources and wires, the part that closes it last. */
function lazoSinResistencia(piezas: readonly Pieza[], topo: Topologia, comp: Comportamientos): Pieza[] | null {
  const { une } = UFmapa(topo.nodos.map(({ n }) => n));
  const arbol: Rama<Pieza>[] = [];
  for (const p of piezas) {
    if (comp[p.id]!.k !== 'E' && comp[p.id]!.k !== 'corto') continue;
    const { na, nb } = topo.piezas[p.id]!;
    if (!une(na, nb)) return [...caminoEn(arbol, na, nb), p];
    arbol.push({ p, na, nb });
  }
  return null;
}

export type FallaEstructura =
  | { clase: 'sinTierra' }
  /** Parts that touch neither the rest nor a ground. */
  | { clase: 'suelta'; piezas: Pieza[] }
  | { clase: 'lazo'; piezas: Pieza[] }
  /** Nodes that only current sources and openings join to the rest, and those parts. */
  | { clase: 'corte'; isla: number[]; borde: Pieza[] };

/** Why no solution can exist, whatever the values: the first fault found. */
export function fallaEstructura(
  piezas: readonly Pieza[],
  topo: Topologia,
  comp: Comportamientos,
): FallaEstructura | null {
  if (!topo.nodos.some(({ n }) => n === 0)) return { clase: 'sinTierra' };
  const bornesEn = (isla: readonly number[], p: Pieza): number =>
    Number(isla.includes(topo.piezas[p.id]!.na)) + Number(isla.includes(topo.piezas[p.id]!.nb));

  const [suelta] = islas(piezas, topo, () => true);
  if (suelta) return { clase: 'suelta', piezas: piezas.filter((p) => bornesEn(suelta, p) === 2) };

  const lazo = lazoSinResistencia(piezas, topo, comp);
  if (lazo) return { clase: 'lazo', piezas: lazo };

  const [isla] = islas(piezas, topo, (p) => comp[p.id]!.k !== 'J' && comp[p.id]!.k !== 'abierto');
  return isla ? { clase: 'corte', isla, borde: piezas.filter((p) => bornesEn(isla, p) === 1) } : null;
}
