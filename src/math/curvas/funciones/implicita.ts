import type { P2, Ventana } from '../../../kits/plano/tipos';

export type Campo = (x: number, y: number) => number;

/** Cells of the first look on each side, and parts of each side of one that the curve crosses. */
const BASE = 58;
const PARTES = 4;

/** Edges of a small cell: bottom, right, top, left. */
const [ABAJO, DERECHA, ARRIBA, IZQUIERDA] = [0, 1, 2, 3] as const;
/** Which edges the curve joins, by the corners with a positive value: 8 bottom left, 4 bottom right, 2 top right, 1 top left. */
const CASOS: readonly (readonly number[])[] = [
  [],
  [IZQUIERDA, ARRIBA],
  [ARRIBA, DERECHA],
  [IZQUIERDA, DERECHA],
  [ABAJO, DERECHA],
  [IZQUIERDA, ABAJO, ARRIBA, DERECHA],
  [ABAJO, ARRIBA],
  [IZQUIERDA, ABAJO],
  [IZQUIERDA, ABAJO],
  [ABAJO, ARRIBA],
  [IZQUIERDA, ARRIBA, ABAJO, DERECHA],
  [ABAJO, DERECHA],
  [IZQUIERDA, DERECHA],
  [ARRIBA, DERECHA],
  [IZQUIERDA, ARRIBA],
  [],
];

/**
 * The curve F = 0 in a window. Every corner of the fine grid is computed at most once, and only in the coarse cells
 * that the curve enters; pieces are joined by the number of the edge that they share, so that a closed curve closes.
 */
class Trazador {
  private readonly lado: number;
  private readonly F: Float64Array;
  private readonly hecho: Uint8Array;
  private readonly vista: Uint8Array;
  // A curve may cross tens of thousands of edges while a value is dragged: what is known of them stands in rows of numbers.
  /** The crossing on each edge: its place in the rows below, 0 when nobody asked and −1 where F jumps over zero. */
  private readonly cruces: Int32Array;
  private readonly pts: P2[] = [[0, 0]];
  /** The crossings that each one is joined to: at most one in each of the two cells of its edge; 0 is none. */
  private readonly una: number[] = [0];
  private readonly otra: number[] = [0];
  private readonly dx: number;
  private readonly dy: number;

  constructor(
    private readonly f: Campo,
    private readonly v: Ventana,
    private readonly base: number,
    private readonly partes: number,
  ) {
    this.lado = base * partes;
    this.F = new Float64Array((this.lado + 1) ** 2);
    this.hecho = new Uint8Array(this.F.length);
    this.cruces = new Int32Array(2 * this.F.length);
    this.vista = new Uint8Array(base * base);
    this.dx = (v.x1 - v.x0) / this.lado;
    this.dy = (v.y1 - v.y0) / this.lado;
  }

  private x(i: number): number {
    return this.v.x0 + i * this.dx;
  }

  private y(j: number): number {
    return this.v.y0 + j * this.dy;
  }

  private en(i: number, j: number): number {
    const k = i * (this.lado + 1) + j;
    if (!this.hecho[k]) {
      this.hecho[k] = 1;
      this.F[k] = this.f(this.x(i), this.y(j));
    }
    return this.F[k]!;
  }

  traza(): P2[][] {
    const { base } = this;
    const pendientes: number[] = [];
    for (let i = 0; i < base; i++) for (let j = 0; j < base; j++) if (this.cruzada(i, j)) pendientes.push(i * base + j);
    for (let celda = pendientes.pop(); celda !== undefined; celda = pendientes.pop()) {
      if (this.vista[celda]) continue;
      this.vista[celda] = 1;
      this.afina(Math.floor(celda / base), celda % base, pendientes);
    }
    return this.encadena();
  }

  /** Its corners do not agree; beside the edge of the domain that may be so without telling. */
  private cruzada(i: number, j: number): boolean {
    let [positivas, sinValor] = [0, 0];
    for (let k = 0; k < 4; k++) {
      const c = this.en((i + (k & 1)) * this.partes, (j + (k >> 1)) * this.partes);
      if (c > 0) positivas++;
      if (!Number.isFinite(c)) sinValor++;
    }
    return sinValor > 0 ? sinValor < 4 : positivas > 0 && positivas < 4;
  }

  /** The small cells of a coarse one. A curve that leaves it leads to the neighbour, though its corners tell nothing. */
  private afina(I: number, J: number, pendientes: number[]): void {
    const { partes, base } = this;
    for (let a = 0; a < partes; a++) {
      for (let b = 0; b < partes; b++) {
        for (const lado of this.celda(I * partes + a, J * partes + b)) {
          if (lado === ABAJO && b === 0 && J > 0) pendientes.push(I * base + J - 1);
          if (lado === ARRIBA && b === partes - 1 && J < base - 1) pendientes.push(I * base + J + 1);
          if (lado === IZQUIERDA && a === 0 && I > 0) pendientes.push((I - 1) * base + J);
          if (lado === DERECHA && a === partes - 1 && I < base - 1) pendientes.push((I + 1) * base + J);
        }
      }
    }
  }

  /** Joins the edges that the curve crosses in a small cell, and tells which they are. */
  private celda(i: number, j: number): readonly number[] {
    const [c00, c10, c11, c01] = [this.en(i, j), this.en(i + 1, j), this.en(i + 1, j + 1), this.en(i, j + 1)];
    if (!Number.isFinite(c00 + c10 + c11 + c01)) return [];
    const caso = CASOS[(c00 > 0 ? 8 : 0) + (c10 > 0 ? 4 : 0) + (c11 > 0 ? 2 : 0) + (c01 > 0 ? 1 : 0)]!;
    for (let k = 0; k < caso.length; k += 2) {
      const a = this.cruce(this.arista(i, j, caso[k]!));
      const b = this.cruce(this.arista(i, j, caso[k + 1]!));
      if (a < 0 || b < 0) continue;
      this.une(a, b);
      this.une(b, a);
    }
    return caso;
  }

  /** Edges have one number, whichever of their two cells asks. */
  private arista(i: number, j: number, lado: number): number {
    const horizontal = lado === ABAJO || lado === ARRIBA;
    const [u, w] = [lado === DERECHA ? i + 1 : i, lado === ARRIBA ? j + 1 : j];
    return 2 * (u * (this.lado + 1) + w) + (horizontal ? 0 : 1);
  }

  private une(a: number, b: number): void {
    if (this.una[a]) this.otra[a] = b;
    else this.una[a] = b;
  }

  private cruce(arista: number): number {
    const ya = this.cruces[arista]!;
    if (ya) return ya;
    const p = this.busca(arista);
    if (!p) return (this.cruces[arista] = -1);
    this.una.push(0);
    this.otra.push(0);
    return (this.cruces[arista] = this.pts.push(p) - 1);
  }

  /** Where F is zero on an edge. At a jump or a pole the value between does not come near zero. */
  private busca(arista: number): P2 | null {
    const nodo = arista >> 1;
    const [i, j] = [Math.floor(nodo / (this.lado + 1)), nodo % (this.lado + 1)];
    const tumbada = arista % 2 === 0;
    const [x0, y0] = [this.x(i), this.y(j)];
    const [ux, uy] = tumbada ? [this.dx, 0] : [0, this.dy];
    const lugar = (t: number): P2 => [x0 + t * ux, y0 + t * uy];
    let [a, b] = [0, 1];
    let [fa, fb] = [this.en(i, j), tumbada ? this.en(i + 1, j) : this.en(i, j + 1)];
    if (fa === 0) return lugar(0);
    if (fb === 0) return lugar(1);
    const menor = Math.min(Math.abs(fa), Math.abs(fb));
    for (let k = 0; k < 12; k++) {
      const t = k === 0 ? a + ((b - a) * fa) / (fa - fb) : (a + b) / 2;
      const ft = this.f(x0 + t * ux, y0 + t * uy);
      if (!Number.isFinite(ft)) return null;
      if (Math.abs(ft) < menor / 2 || ft === 0)
        return lugar(Math.min(1, Math.max(0, t + this.secante(a, b, fa, fb, t, ft))));
      if (ft > 0 === fa > 0) [a, fa] = [t, ft];
      else [b, fb] = [t, ft];
    }
    return null;
  }

  /** One more step towards the zero, along the side that holds it. */
  private secante(a: number, b: number, fa: number, fb: number, t: number, ft: number): number {
    const [u, fu] = ft > 0 === fa > 0 ? [b, fb] : [a, fa];
    return ft === fu ? 0 : (-ft * (u - t)) / (fu - ft);
  }

  /** Takes away a joint of a crossing, and tells where it led; 0 when there is none left. */
  private suelta(a: number): number {
    const b = this.otra[a] || this.una[a]!;
    if (!b) return 0;
    this.olvida(a, b);
    this.olvida(b, a);
    return b;
  }

  private olvida(a: number, b: number): void {
    if (this.otra[a] !== b) this.una[a] = this.otra[a]!;
    this.otra[a] = 0;
  }

  /** The places from a crossing on; each joint is used once. */
  private sigue(desde: number): P2[] {
    const cadena: P2[] = [];
    for (let en = this.suelta(desde); en; en = this.suelta(en)) cadena.push(this.pts[en]!);
    return cadena;
  }

  private encadena(): P2[][] {
    const lineas: P2[][] = [];
    for (let k = 1; k < this.pts.length; k++) {
      while (this.una[k]) {
        const delante = this.sigue(k);
        lineas.push([...this.sigue(k).reverse(), this.pts[k]!, ...delante]);
      }
    }
    return lineas;
  }
}

/** The curve F(x, y) = 0 in a window, as lines; a closed one ends where it begins. */
export const implicita = (f: Campo, v: Ventana, base = BASE, partes = PARTES): P2[][] =>
  new Trazador(f, v, base, partes).traza();
