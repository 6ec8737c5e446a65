import { type Complejo, complejo, entre, esCero, modulo, suma } from '../../../core/numerico/complejo';
import type { Pieza } from '../comun/tipos';
import { UFmapa } from '../comun/uniones';
import type { CircuitoPreparado } from '../ecuaciones/tipos';

/** A part, or what an earlier step made. */
export type Ref = { pieza: string } | { paso: number };

export interface Paso {
  tipo: 'serie' | 'paralelo';
  de: Ref[];
  z: Complejo;
}

/** A part that carries no current, or that with another one lets none through. */
export type NotaReduccion = { id: string; porque: 'corto' | 'colgada' | 'resonancia' };

export type Reduccion =
  | {
      ok: true;
      final: Ref;
      z: Complejo;
      pasos: Paso[];
      /** The steps to write, each after those that it uses. */
      orden: number[];
      notas: NotaReduccion[];
    }
  | { ok: false; porque: string; notas: NotaReduccion[]; sinCorriente?: true };

interface Rama {
  u: number;
  v: number;
  ref: Ref;
  z: Complejo;
}

const PASADAS = 500;
/** Beside the largest term a sum this small is what rounding left of nothing. */
const NADA = 1e-12;
const CERO = complejo(0);

/** The sum, and 0 when its terms cancel. */
function sumaLimpia(zs: readonly Complejo[]): Complejo {
  const s = zs.reduce(suma, CERO);
  return modulo(s) <= NADA * Math.max(...zs.map(modulo)) ? CERO : s;
}

const mismos = (r: Rama, s: Rama): boolean => (r.u === s.u && r.v === s.v) || (r.u === s.v && r.v === s.u);

/** What is left of a network between two of its nodes, as series and parallel steps shrink it. */
class Red {
  ramas: Rama[] = [];
  readonly pasos: Paso[] = [];
  readonly notas: NotaReduccion[] = [];
  private readonly usados = new Set<number>();

  constructor(
    private readonly s: number,
    private readonly t: number,
  ) {}

  /** One change of one kind; false when there is none left. */
  pasada(): boolean {
    return this.cortadas() || this.colgada() || this.paralelo() || this.serie();
  }

  private nota(ref: Ref, porque: NotaReduccion['porque']): void {
    if ('pieza' in ref) this.notas.push({ id: ref.pieza, porque });
    else for (const r of this.pasos[ref.paso]!.de) this.nota(r, porque);
  }

  private quita(fuera: readonly Rama[], porque: NotaReduccion['porque']): void {
    this.ramas = this.ramas.filter((r) => !fuera.includes(r));
    for (const { ref } of fuera) this.nota(ref, porque);
  }

  private cortadas(): boolean {
    const fuera = this.ramas.filter((r) => r.u === r.v);
    this.quita(fuera, 'corto');
    return fuera.length > 0;
  }

  private colgada(): boolean {
    const grado = new Map<number, number>();
    for (const n of this.ramas.flatMap((r) => [r.u, r.v])) grado.set(n, (grado.get(n) ?? 0) + 1);
    const suelto = (n: number): boolean => n !== this.s && n !== this.t && grado.get(n) === 1;
    const rama = this.ramas.find((r) => suelto(r.u) || suelto(r.v));
    if (rama) this.quita([rama], 'colgada');
    return rama !== undefined;
  }

  private paralelo(): boolean {
    for (const r of this.ramas) {
      const grupo = this.ramas.filter((o) => mismos(r, o));
      if (grupo.length < 2) continue;
      const cable = grupo.find(({ z }) => esCero(z));
      if (cable) {
        // coil and capacitor that cancel are a wire, which takes all the current
        this.quita(
          grupo.filter((o) => o !== cable),
          'corto',
        );
        return true;
      }
      const y = sumaLimpia(grupo.map(({ z }) => entre(complejo(1), z)));
      if (esCero(y)) this.quita(grupo, 'resonancia');
      else this.funde('paralelo', grupo, r.u, r.v, entre(complejo(1), y));
      return true;
    }
    return false;
  }

  private serie(): boolean {
    for (const n of new Set(this.ramas.flatMap((r) => [r.u, r.v]))) {
      if (n === this.s || n === this.t) continue;
      const dos = this.ramas.filter((r) => r.u === n || r.v === n);
      if (dos.length !== 2) continue;
      const [u, v] = dos.map((r) => (r.u === n ? r.v : r.u)) as [number, number];
      this.funde('serie', dos, u, v, sumaLimpia(dos.map(({ z }) => z)));
      return true;
    }
    return false;
  }

  /** A new step. What an earlier one of its kind joined joins it directly: Z₁ + Z₂ + Z₃. */
  private funde(tipo: Paso['tipo'], fuera: readonly Rama[], u: number, v: number, z: Complejo): void {
    const de = fuera.flatMap(({ ref }): Ref[] => {
      const paso = 'paso' in ref && !this.usados.has(ref.paso) ? this.pasos[ref.paso]! : null;
      return paso?.tipo === tipo ? paso.de : [ref];
    });
    for (const r of de) if ('paso' in r) this.usados.add(r.paso);
    this.pasos.push({ tipo, de, z });
    this.ramas = [...this.ramas.filter((r) => !fuera.includes(r)), { u, v, ref: { paso: this.pasos.length - 1 }, z }];
  }

  orden(final: Ref): number[] {
    const orden: number[] = [];
    const baja = (ref: Ref): void => {
      if ('pieza' in ref || orden.includes(ref.paso)) return;
      this.pasos[ref.paso]!.de.forEach(baja);
      orden.push(ref.paso);
    };
    baja(final);
    return orden;
  }
}

/** The impedance between the terminals of a source, the source taken away, step by step as a student finds it. */
export function reduce(P: CircuitoPreparado, idFuente: string, zNum: (p: Pieza) => Complejo): Reduccion {
  const { topo, comp } = P;
  const piezas = P.piezas.filter((p) => p.id !== idFuente);
  const { busca, une } = UFmapa(topo.nodos.map(({ n }) => n));
  for (const { id } of piezas) if (comp[id]!.k === 'corto') une(topo.piezas[id]!.na, topo.piezas[id]!.nb);
  const [s, t] = [busca(topo.piezas[idFuente]!.na), busca(topo.piezas[idFuente]!.nb)];
  const red = new Red(s, t);
  const { notas } = red;
  if (s === t) return { ok: false, porque: 'la fuente queda en cortocircuito', notas };
  red.ramas = piezas
    .filter(({ id }) => comp[id]!.k === 'Y')
    .map((p) => ({
      u: busca(topo.piezas[p.id]!.na),
      v: busca(topo.piezas[p.id]!.nb),
      ref: { pieza: p.id },
      z: zNum(p),
    }));
  for (let k = 0; k < PASADAS && red.pasada(); k++);
  const [rama, otra] = red.ramas;
  if (rama && !otra && mismos(rama, { ...rama, u: s, v: t })) {
    return { ok: true, final: rama.ref, z: rama.z, pasos: red.pasos, orden: red.orden(rama.ref), notas };
  }
  if (rama) {
    return {
      ok: false,
      porque:
        'el circuito no se reduce por serie y paralelo (hay un puente: ninguna pieza queda sola en serie ni en paralelo con otra)',
      notas,
    };
  }
  return notas.some((n) => n.porque === 'resonancia')
    ? { ok: false, porque: 'entre los bornes de la fuente no pasa corriente', notas, sinCorriente: true }
    : { ok: false, porque: 'la fuente no tiene nada conectado entre sus bornes', notas };
}
