import { lista } from '../../../../core/comun/texto';
import type { Documento, GrafoHoja } from '../../../../core/documento/tipos';
import { isQuantity } from '../../../../core/evaluador/valores';
import type { Posicion } from '../../../../core/grafo/tipos';
import { mismosDatos } from '../../../../kits/comun';
import { enSuTurno } from '../../../base/turno';
import { enColumna, enFila, type Linea, loQueLee } from '../../definiciones/columnas';
import { antes, type Sitio } from '../../definiciones/sitio';
import type { MathRegion } from '../../region';
import { conSuValor, type EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** A name that a line takes from another column, though its own gives it too. */
interface Ajena {
  nombre: string;
  de: Linea;
  propia: Linea;
}

/** Where a name has its value for a line. */
function deDonde(nombre: string, { order, id }: Linea, graph: GrafoHoja): Linea | undefined {
  const { nodo, hallado } = graph._resuelve(nombre, order, id);
  return nodo && !hallado ? graph.nodes.get(nodo.id) : undefined;
}

/** Most sheets have one column, and every formula asks this first. */
const tomaDeOtra = (linea: Linea, graph: GrafoHoja): boolean =>
  [...linea.reads, ...linea.funcs, ...linea.posibles].some((nombre) => {
    const de = deDonde(nombre, linea, graph);
    return !!de && !enColumna(de, linea);
  });

/** Whether both columns give the same, as they do with constants and with a copy whose data are still to be changed. */
const esIgual = ({ de, propia }: Ajena): boolean => {
  const [a, b] = [de.result?.value, propia.result?.value];
  return isQuantity(a) && isQuantity(b) ? a.si === b.si : mismosDatos(de.statement, propia.statement);
};

/** The columns of a sheet as it is now. */
class Columnas {
  private readonly lineas: readonly Linea[];
  private readonly leidos = new Map<Linea, readonly string[]>();
  private readonly dados = new Map<string, readonly Linea[]>();

  constructor(private readonly graph: GrafoHoja) {
    this.lineas = [...graph.nodes.values()].sort((a, b) => (antes(a.order, b.order) ? -1 : 1));
  }

  /** What counts with another column: of each exercise the first line that can say so. */
  tocadas(loDice: (linea: Linea) => boolean): ReadonlyMap<string, readonly Ajena[]> {
    const tocadas = new Map<string, readonly Ajena[]>();
    const ultimas: { linea: Linea; suyas: readonly Ajena[] }[] = [];
    for (const linea of this.lineas) {
      if (!tomaDeOtra(linea, this.graph) || !loDice(linea)) continue;
      const suyas = this.ajenas(linea).filter((a) => this.sonDosEjercicios(a, linea));
      // data are read from left to right in their row, as long as nothing else speaks against it
      const porFilas = suyas.every(({ de }) => enFila(de, linea) && this.lee(de).length === 0);
      if (porFilas || suyas.every(esIgual)) continue;
      // two columns that take from each other say it once
      const yaDicho = ultimas.findLast((u) =>
        [u.linea, ...u.suyas.map(({ de }) => de)].some((o) => enColumna(o, linea)),
      );
      const dicho = yaDicho?.linea.order;
      if (suyas.every(({ propia }) => !dicho || antes(dicho, propia.order))) tocadas.set(linea.id, suyas);
      ultimas.push({ linea, suyas });
    }
    return tocadas;
  }

  private lee(linea: Linea): readonly string[] {
    const leidos = this.leidos.get(linea) ?? loQueLee(linea, this.graph);
    this.leidos.set(linea, leidos);
    return leidos;
  }

  /** Whether a line counts with a name, or shows what an equation has found with it. */
  private cuentaCon(nombre: string, linea: Linea): boolean {
    return this.lee(linea).some((n) => {
      if (n === nombre) return true;
      const { hallado } = this.graph._resuelve(n, linea.order, linea.id);
      const ley = hallado && this.graph.nodes.get(hallado.id);
      return !!ley && this.lee(ley).includes(nombre);
    });
  }

  /** The last definition of a name above a line in its own column. */
  private propia(nombre: string, linea: Linea): Linea | undefined {
    const { nodes } = this.graph;
    const dan = this.dados.get(nombre) ?? this.graph.quienesDefinen(nombre).flatMap((id) => nodes.get(id) ?? []);
    this.dados.set(nombre, dan);
    return dan.findLast((o) => enColumna(o, linea) && antes(o.order, linea.order));
  }

  private ajenas(linea: Linea): Ajena[] {
    return this.lee(linea).flatMap((nombre) => {
      const de = deDonde(nombre, linea, this.graph);
      const propia = de && !enColumna(de, linea) && this.propia(nombre, linea);
      return propia ? { nombre, de, propia } : [];
    });
  }

  /** Whether a line finds in its own column, or above both, all that it counts with. */
  private seBasta(linea: Linea, desde: Posicion): boolean {
    return this.lee(linea).every((nombre) => {
      const de = deDonde(nombre, linea, this.graph);
      return !de || enColumna(de, linea) || antes(de.order, desde) || !!this.propia(nombre, linea);
    });
  }

  /**
   * Data that stand in one row, with what follows from them below, are read by rows on purpose. In two exercises side by side
   * each line finds in its own column what it counts with, and the other one counts with the name too.
   */
  private sonDosEjercicios({ nombre, de, propia }: Ajena, linea: Linea): boolean {
    const desde = this.lineas.filter((o) => !antes(o.order, propia.order));
    // C := C·1,05 goes on with what stood before it
    return (
      !this.lee(de).includes(nombre) &&
      desde.some((o) => enColumna(o, de) && this.cuentaCon(nombre, o)) &&
      desde.every((o) => antes(linea.order, o.order) || this.seBasta(o, propia.order))
    );
  }
}

const sabidas = new WeakMap<object, { cambios: number; tocadas: ReadonlyMap<string, readonly Ajena[]> }>();

function conOtraColumna({ graph, regions }: Sitio['doc']): ReadonlyMap<string, readonly Ajena[]> {
  const sabida = sabidas.get(graph);
  if (sabida?.cambios === graph.cambios) return sabida.tocadas;
  const tocadas = new Columnas(graph).tocadas(
    ({ id, statement }) => statement !== null || regions?.get(id)?.type === 'plot',
  );
  sabidas.set(graph, { cambios: graph.cambios, tocadas });
  return tocadas;
}

/** What a formula or a plot says that counts with another column. */
export function conLoDeAlLado(e: Sitio): string {
  const { graph } = e.doc;
  const linea = graph.nodes.get(e.id);
  const suyas = linea && tomaDeOtra(linea, graph) && conOtraColumna(e.doc).get(e.id);
  if (!suyas) return '';
  const aLaDerecha = ({ de }: Ajena): boolean => de.order[1] > linea!.order[1];
  const otras = suyas.filter((a) => !esIgual(a));
  const deAlli = otras.filter((a) => aLaDerecha(a) === aLaDerecha(otras[0]!));
  const valores = lista(deAlli.map(({ nombre }) => conSuValor(nombre, e)));
  const lado = aLaDerecha(otras[0]!) ? 'derecha' : 'izquierda';
  return `Calculado con lo de la ${lado}: ${valores}. Las filas se leen de izquierda a derecha: da otros nombres a una de las dos columnas.`;
}

/** «F = m·a» in the left one of two columns counts with the m of the right one: rows are read from left to right. */
export function deOtraColumna(e: EstadoFormula): Duda | null {
  const aviso = conLoDeAlLado(e);
  return aviso ? { aviso, aLaVista: true } : null;
}

/** What another column has changed since the formulas were painted is said now. */
export function repintaColumnas(doc: Documento): void {
  const { graph, regions } = doc;
  const dicen = [...conOtraColumna(doc).keys()];
  const antes = decian.get(graph) ?? [];
  decian.set(graph, dicen);
  for (const id of new Set([...antes, ...dicen])) {
    const r = regions.get(id);
    if (r?.type === 'math' && antes.includes(id) !== dicen.includes(id)) enSuTurno(r as unknown as MathRegion);
  }
}

const decian = new WeakMap<object, readonly string[]>();
