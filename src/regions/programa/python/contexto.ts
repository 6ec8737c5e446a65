import type { Ambito } from '../../../core/evaluador/contexto';
import { valueText } from '../../../core/evaluador/muestra';
import {
  type Cx,
  isBool,
  isComplex,
  isConjunto,
  isFn,
  isMatrix,
  isQuantity,
  isTexto,
  type Valor,
} from '../../../core/evaluador/valores';
import type { Quantity } from '../../../core/unidades/tipos';
import { type ArbolPrograma, Programa } from '../../../math/programa/bloques';
import { nombreEnPython } from '../../../math/programa/python/nombres';
import type { Modulos } from '../../../torv';
import type { ProgramaRegion } from '../region';

type Traductor = Modulos['ProgramaPython'];

/** What a program uses from the sheet, as Python. */
export interface ContextoPython {
  texto: string;
  /** The program functions whose definitions it holds. */
  traidas: Set<string>;
  /** The names that have their value in it. */
  arriba: Set<string>;
}

const CABEZA = '# ── Lo que este programa usa de la hoja (valores en unidades SI) ──';
const OJO = [
  '# Ojo: Python no lleva unidades. La hoja comprueba que no se sumen magnitudes',
  '# de distinta clase (metros con segundos); este código NO lo comprueba.',
];

const esFinita = (v: unknown): v is Quantity => isQuantity(v) && Number.isFinite(v.si);
const numero = (v: Quantity | Cx): string => (isQuantity(v) ? String(v.si) : `complex(${v.re}, ${v.im})`);
const escribible = (v: unknown): v is Quantity | Cx => esFinita(v) || (isComplex(v) && Number.isFinite(v.re + v.im));
const conUnidad = (v: unknown): boolean => isQuantity(v) && v.dim.some((d) => d !== 0);
const enLista = (partes: readonly string[]): string => `[${partes.join(', ')}]`;

/** The value as Python writes it; null when it cannot be written. */
function enPython(v: Valor): string | null {
  if (isQuantity(v) || isComplex(v)) return escribible(v) ? numero(v) : null;
  if (isBool(v)) return v.bool ? 'True' : 'False';
  if (isTexto(v)) return JSON.stringify(v.texto);
  if (isConjunto(v) && v.elems.length && v.elems.every(escribible)) return `{${v.elems.map(numero).join(', ')}}`;
  if (!isMatrix(v) || !v.data.flat().every(escribible)) return null;
  const filas = v.data.map((fila) => fila.map(numero));
  return v.rows === 1 || v.cols === 1 ? enLista(filas.flat()) : enLista(filas.map(enLista));
}

class Recolector {
  private readonly vistos: Set<string>;
  readonly lineas: string[] = [];
  readonly definiciones: string[] = [];
  readonly traidas = new Set<string>();
  readonly arriba = new Set<string>();
  hayUnidades = false;
  private readonly isFunction = (n: string): boolean => this.r.doc.graph.isFunction(n);

  constructor(
    private readonly r: ProgramaRegion,
    private readonly ambito: Ambito,
    private readonly python: Traductor,
  ) {
    this.vistos = new Set([r.prog.nombre]);
  }

  visita(prog: ArbolPrograma): void {
    for (const nombre of this.lee(prog)) {
      if (this.vistos.has(nombre)) continue;
      this.vistos.add(nombre);
      const valor = this.valor(nombre);
      if (!valor) continue;
      if (isFn(valor)) this.trae(nombre);
      else this.anota(nombre, valor);
    }
  }

  private lee(prog: ArbolPrograma): Iterable<string> {
    try {
      return Programa.compila(prog, { isFunction: this.isFunction }).lee;
    } catch {
      return [];
    }
  }

  private valor(nombre: string): Valor | undefined {
    try {
      return this.ambito.get(nombre);
    } catch {
      return undefined;
    }
  }

  /** The definition of another program, after those that it needs itself. */
  private trae(nombre: string): void {
    const prog = [...this.r.doc.regions.values()]
      .filter((o) => o !== this.r && o.type === 'programa')
      // as it is being written, which is what the sheet calculates with
      .map((o) => (o.ahora ?? o.data).prog as ArbolPrograma | undefined)
      .find((suyo) => suyo?.nombre === nombre);
    if (!prog) return;
    this.visita(prog);
    try {
      const { codigo } = this.python.traduce(structuredClone(prog), { soloDef: true, isFunction: this.isFunction });
      this.definiciones.push(codigo.trimEnd());
      this.traidas.add(nombre);
    } catch {
      // the cell will say that it is missing
    }
  }

  private anota(nombre: string, valor: Valor): void {
    const py = enPython(valor);
    if (py === null) return;
    const enHoja = valueText(valor, {});
    this.lineas.push(
      `${nombreEnPython(nombre)} = ${py}${enHoja === py || isTexto(valor) ? '' : `   # en la hoja: ${enHoja.replace(/\s+/g, ' ')}`}`,
    );
    this.arriba.add(nombre);
    this.hayUnidades ||= conUnidad(valor) || (isMatrix(valor) && valor.data.flat().some(conUnidad));
  }
}

export function contextoPython(r: ProgramaRegion, python: Traductor): ContextoPython {
  const c = new Recolector(r, r.doc.graph.scopeFor(r.id), python);
  c.visita(r.prog);
  const { lineas, definiciones, traidas, arriba } = c;
  if (lineas.length === 0 && definiciones.length === 0) return { texto: '', traidas, arriba };
  const partes = [[CABEZA, ...(c.hayUnidades ? OJO : [])].join('\n'), lineas.join('\n'), definiciones.join('\n\n\n')];
  return { texto: partes.filter(Boolean).join('\n\n'), traidas, arriba };
}
