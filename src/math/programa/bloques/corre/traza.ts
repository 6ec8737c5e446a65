import { abrevia } from '../../../../core/comun/texto';
import { mismoElemento, pertenece } from '../../../../core/evaluador/igualdad';
import { isConjunto, isMatrix, isQuantity, Matrix, type Valor } from '../../../../core/evaluador/valores';
import type { Formato } from '../../../../core/unidades/tipos';
import type { Corrida, FilaTraza, Pertenencia, PorNombre, TablaCiclo } from '../tipos';
import { escrito } from './escribe';
import { MAX_FILAS } from './limites';
import type { Marco } from './marco';

const MAX_ELEMENTOS = 40;
/** Letters of one value in a row. */
const MAX_VALOR = 500;

export const porNombre = <T>(): PorNombre<T> => Object.create(null) as PorNombre<T>;

/** «x ∈ A» as it was asked; written out only when somebody will see it. */
export interface Pregunta {
  op: '∈' | '∉';
  x: Valor;
  A: Valor;
}

export function dibuja({ op, x, A }: Pregunta, ctx: Formato): Pertenencia[] {
  if (!isConjunto(A)) return [];
  const dentro = pertenece(x, A);
  const { elems } = A;
  return [
    {
      op,
      x: escrito(x, ctx),
      elems: elems.slice(0, MAX_ELEMENTOS).map((e) => escrito(e, ctx)),
      n: elems.length,
      dentro,
      cumple: dentro === (op === '∈'),
      idx: dentro ? elems.findIndex((e) => mismoElemento(x, e)) : -1,
    },
  ];
}

/** The cells at the beginning of a matrix that fill a value: each has a letter, and two part it from the next. */
const MAX_CELDAS_VALOR = Math.ceil(MAX_VALOR / 3) + 1;

const principio = ({ data }: Matrix): Matrix =>
  new Matrix(data.slice(0, MAX_CELDAS_VALOR).map((fila) => fila.slice(0, MAX_CELDAS_VALOR)));

/** What a run did, for whoever wants to see it. Rows beyond the limit are only counted as left out. */
export class Traza {
  /** A matrix stands in as many rows as are written before it changes. */
  private readonly matrices = new WeakMap<Matrix, string>();

  constructor(
    private readonly corrida: Corrida,
    private readonly ctx: Formato,
  ) {}

  private escribe(v: Valor): string {
    if (!isMatrix(v)) return abrevia(escrito(v, this.ctx), MAX_VALOR);
    let texto = this.matrices.get(v);
    if (texto === undefined) {
      texto = abrevia(escrito(principio(v), this.ctx), MAX_VALOR);
      this.matrices.set(v, texto);
    }
    return texto;
  }

  private valores(marco: Marco, columnas: Iterable<string>, vacio?: string): PorNombre<string> {
    const valores = porNombre<string>();
    for (const nombre of columnas) {
      const v = marco.variables.get(nombre);
      if (v !== undefined) valores[nombre] = this.escribe(v);
      else if (vacio !== undefined) valores[nombre] = vacio;
    }
    return valores;
  }

  private fila(marco: Marco, datos: () => Omit<FilaTraza, 'valores'>): void {
    const { traza } = this.corrida;
    if (traza.filas.length >= MAX_FILAS) {
      traza.cortada = true;
      return;
    }
    const valores = { ...this.valores(marco, traza.columnas), ...this.valores(marco, marco.ciclos, '') };
    traza.filas.push({ ...datos(), valores: Object.assign(porNombre<string>(), valores) });
  }

  asigna(marco: Marco, paso: number, id: string, nombre: string): void {
    const { columnas } = this.corrida.traza;
    if (!columnas.includes(nombre)) columnas.push(nombre);
    this.fila(marco, () => ({ paso, id, nombre }));
  }

  decide(marco: Marco, paso: number, id: string, nombre: string, rama: string, dudas: [string, Pregunta[]][]): void {
    this.fila(marco, () => {
      if (!dudas.length) return { paso, id, nombre, decision: true, rama };
      const conj = porNombre<Pertenencia[]>();
      for (const [quien, preguntas] of dudas) conj[quien] = preguntas.flatMap((p) => dibuja(p, this.ctx));
      return { paso, id, nombre, decision: true, rama, conj };
    });
  }

  private tabla(id: string, marco: Marco, propia: string | null, columnas: readonly string[]): TablaCiclo {
    const todas = new Set([...marco.ciclos, ...(propia ? [propia] : []), ...columnas]);
    return (this.corrida.ciclos[id] ??= { columnas: [...todas], filas: [], cortada: false });
  }

  vuelta(marco: Marco, id: string, vuelta: number, propia: string | null, columnas: readonly string[]): void {
    const { vueltas } = this.corrida;
    vueltas[id] = (vueltas[id] ?? 0) + 1;
    const tabla = this.tabla(id, marco, propia, columnas);
    if (tabla.filas.length >= MAX_FILAS) {
      tabla.cortada = true;
      return;
    }
    const nums = porNombre<number | null>();
    for (const nombre of tabla.columnas) {
      const v = marco.variables.get(nombre);
      nums[nombre] = v !== undefined && isQuantity(v) && Number.isFinite(v.si) ? v.si : null;
    }
    tabla.filas.push({ vuelta, valores: this.valores(marco, tabla.columnas, '—'), nums });
  }
}
