import type { Posicion } from './tipos';

/** A height this much below the previous one starts a new row. Smaller steps chain, however many there are. */
const SALTO = 14;

/** The heights of one row: from `desde` up to, not including, `hasta`. */
export interface Franja {
  desde: number;
  hasta: number;
}

/** Things in reading order: by rows from the top, from left to right within a row. */
export function enOrdenDeLectura<T>(elementos: readonly T[], posicion: (t: T) => Posicion): T[] {
  const conPosicion = elementos.map((t) => ({ t, y: posicion(t)[0], x: posicion(t)[1], fila: 0 }));
  conPosicion.sort((a, b) => a.y - b.y);
  conPosicion.forEach((e, i) => {
    const previo = conPosicion[i - 1];
    e.fila = previo ? previo.fila + (e.y - previo.y >= SALTO ? 1 : 0) : 0;
  });
  // Things at the same place keep the order they came in.
  const entrada = new Map(elementos.map((t, i) => [t, i]));
  conPosicion.sort((a, b) => a.fila - b.fila || a.x - b.x || entrada.get(a.t)! - entrada.get(b.t)!);
  return conPosicion.map((e) => e.t);
}

/** How many numbers of a sorted list are at most `v`. */
function cuantosHasta(lista: readonly number[], v: number): number {
  let [a, b] = [0, lista.length];
  while (a < b) {
    const m = (a + b) >> 1;
    if (lista[m]! <= v) a = m + 1;
    else b = m;
  }
  return a;
}

/** The rows of a page whose things come, go and move one at a time. */
export class Filas<T> {
  /** Heights from the top, and the thing that stands at each. */
  private readonly alturas: number[] = [];
  private readonly cosas: T[] = [];
  /** Heights at which a row begins. */
  private readonly inicios: number[] = [];

  /** The row that a height belongs to, made with that height; `junta` when it unites two rows. */
  franja(y: number): Franja & { junta: boolean } {
    const i = cuantosHasta(this.alturas, y);
    const [arriba, abajo] = [this.alturas[i - 1] ?? -Infinity, this.alturas[i] ?? Infinity];
    const [sigueArriba, sigueAbajo] = [y - arriba < SALTO, abajo - y < SALTO];
    return {
      desde: sigueArriba ? this.inicios[cuantosHasta(this.inicios, arriba) - 1]! : y,
      hasta: sigueAbajo ? (this.inicios[cuantosHasta(this.inicios, abajo)] ?? Infinity) : abajo,
      junta: sigueArriba && sigueAbajo && abajo - arriba >= SALTO,
    };
  }

  /** Adds a thing. Returns those whose rows it united. */
  pon(y: number, cosa: T): T[] {
    const i = cuantosHasta(this.alturas, y);
    const arriba = this.alturas[i - 1] ?? -Infinity;
    const abajo = this.alturas[i] ?? Infinity;
    this.alturas.splice(i, 0, y);
    this.cosas.splice(i, 0, cosa);
    const siguiente = cuantosHasta(this.inicios, y);
    const eraInicio = abajo - arriba >= SALTO && abajo - y < SALTO ? 1 : 0;
    if (y - arriba >= SALTO) this.inicios.splice(siguiente, eraInicio, y);
    else if (eraInicio) {
      this.inicios.splice(siguiente, 1);
      return this.enFila(y);
    }
    return [];
  }

  /** Takes a thing out. Returns those whose row fell apart. */
  quita(y: number, cosa: T): T[] {
    let i = cuantosHasta(this.alturas, y) - 1;
    while (i >= 0 && this.cosas[i] !== cosa) i--;
    if (i < 0) return [];
    this.alturas.splice(i, 1);
    this.cosas.splice(i, 1);
    const arriba = this.alturas[i - 1] ?? -Infinity;
    const abajo = this.alturas[i] ?? Infinity;
    const siguiente = cuantosHasta(this.inicios, y);
    const nuevoInicio = abajo - arriba >= SALTO && abajo - y < SALTO && abajo !== y ? [abajo] : [];
    if (y - arriba >= SALTO && abajo !== y) this.inicios.splice(siguiente - 1, 1, ...nuevoInicio);
    else if (nuevoInicio.length > 0) {
      this.inicios.splice(siguiente, 0, abajo);
      return [...this.enFila(arriba), ...this.enFila(abajo)];
    }
    return [];
  }

  private enFila(y: number): T[] {
    const { desde, hasta } = this.franja(y);
    let i = cuantosHasta(this.alturas, desde) - 1;
    while (i > 0 && this.alturas[i - 1] === desde) i--;
    const fila: T[] = [];
    for (; i < this.alturas.length && this.alturas[i]! < hasta; i++) fila.push(this.cosas[i]!);
    return fila;
  }
}
