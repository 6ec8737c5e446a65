import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { nombreUnico } from '../../../core/grafo/nombres';
import { isUnit } from '../../../core/unidades/registro';
import { registra } from '../../../torv';
import { latexDe } from '../../formulas/lectura-llana';
import type { Modelo, TipoOperacion, Vector } from '../base/modelo';
import { calcula } from '../resultados/calcula';
import { bonito } from '../resultados/numeros';
import type { OpcionesResultados, ResultadoBueno, ResultadoVectores } from '../resultados/tipos';
import type { Escritor } from './comunes';
import { Contexto } from './contexto';
import { cambioBase, ecuacion, independencia } from './escribe/bases';
import { plano as deUnPlano, distancia, interseccion, recta } from './escribe/planos';
import { angulo, cruz, mixto, punto } from './escribe/productos';
import { componentes, equilibrante, porEscalar, resta, suma, unitario } from './escribe/sumas';
import { type Nombre, nombreDe, plano, tex } from './nombre';
import { conZ, encabezado, formula } from './piezas';

const ESCRIBE: { readonly [T in TipoOperacion]: Escritor<T> } = {
  suma,
  resta,
  escalar: porEscalar,
  equilibrante,
  componentes,
  punto: punto as Escritor<'punto'>,
  proyeccion: punto as Escritor<'proyeccion'>,
  angulo,
  cruz,
  mixto,
  unitario,
  ecuacion,
  independencia,
  cambioBase,
  recta,
  plano: deUnPlano,
  interseccion,
  distancia,
};

export interface OpcionesHoja extends OpcionesResultados {
  /** Ids of operations; all when absent. */
  ops?: readonly string[];
  /** What the rest of the sheet defines or reads. */
  ocupados?: Iterable<string>;
  /** Ids of vectors that the sheet has in the plane while the region is in space. */
  planos?: ReadonlySet<string>;
}

export type SolucionEscrita =
  | {
      ok: true;
      filas: FilasDeBloques;
      /** Ends every new name, when the sheet already used some of them. */
      letra: string;
      definidos: string[];
      /** Of each equation, the names of its coefficients. */
      coeficientes: ReadonlyMap<string, string[]>;
      errores: { id: string; error: string }[];
      avisos: string[];
    }
  | { ok: false; error: string };

/** A vector as formulas name it; what the sheet has not under that name is defined first. */
interface Nombrado {
  nombre: Nombre;
  antes?: string;
}

/** How each vector is called in the sheet; why not, for one that has no name there. */
function nombra(vectores: readonly Vector[], planos: ReadonlySet<string>): Map<string, Nombrado | string> {
  const vistos = new Set<string>();
  return new Map(
    vectores.map((v): [string, Nombrado | string] => {
      const deHoja = v.deHoja ? nombreDe(v.valor || v.nombre, 'vec') : null;
      const nombre = deHoja ?? nombreDe(v.nombre, 'vec');
      const quien = `«${bonito(v.nombre)}»`;
      if (!nombre) return [v.id, `${quien} no es un nombre que las fórmulas de la hoja entiendan (por ejemplo F_1).`];
      const llano = plano(nombre);
      if (isUnit(llano)) return [v.id, `${quien} es una unidad: dele otro nombre al vector (por ejemplo ${llano}_1).`];
      if (!v.deHoja) {
        if (vistos.has(llano)) return [v.id, `Hay dos vectores llamados ${bonito(v.nombre)}: cambie el nombre de uno.`];
        vistos.add(llano);
        return [v.id, { nombre }];
      }
      const texto = deHoja ? tex(deHoja) : latexDe(v.valor, []);
      if (!texto) return [v.id, `${quien}: no entiendo «${v.valor}».`];
      if (planos.has(v.id)) return [v.id, { nombre, antes: conZ(deHoja ? texto : `\\left(${texto}\\right)`) }];
      return [v.id, deHoja ? { nombre } : { nombre, antes: texto }];
    }),
  );
}

class Intento {
  readonly filas: FilasDeBloques = [];
  readonly errores: { id: string; error: string }[] = [];
  readonly avisos: string[] = [];
  readonly cx: Contexto;
  private readonly puestos = new Map<string, Nombre>();

  constructor(
    private readonly nombres: ReadonlyMap<string, Nombrado | string>,
    letra: string,
  ) {
    const propios = [...nombres.values()].flatMap((n) => (typeof n === 'string' || n.antes ? [] : [plano(n.nombre)]));
    this.cx = new Contexto(propios, letra);
  }

  escribe(res: ResultadoVectores): void {
    const { id, titulo } = res;
    const falta = res.ok
      ? res.vectores.map((v) => this.nombres.get(v.id)).find((n) => typeof n === 'string')
      : res.error;
    if (!res.ok || typeof falta === 'string') {
      this.errores.push({ id, error: falta as string });
      return;
    }
    const antes: Bloque[] = [];
    const vs = res.vectores.map((v) => this.nombre(v.id, antes));
    const quienes = res.vectores.map((v) => bonito(v.nombre)).join(', ');
    this.filas.push([encabezado(titulo, quienes ? `${titulo} · ${quienes}` : titulo)]);
    if (antes.length) this.filas.push(antes);
    const escritor = ESCRIBE[res.tipo] as (e: { res: ResultadoBueno; cx: Contexto; vs: Nombre[] }) => FilasDeBloques;
    this.filas.push(...escritor({ res, cx: this.cx, vs }));
    this.avisos.push(...res.avisos);
  }

  private nombre(id: string, antes: Bloque[]): Nombre {
    const { nombre, antes: valor } = this.nombres.get(id) as Nombrado;
    if (!valor) return nombre;
    let suyo = this.puestos.get(id);
    if (!suyo) {
      suyo = this.cx.define(nombre);
      this.puestos.set(id, suyo);
      antes.push(formula(`${tex(suyo)}\\coloneq ${valor}=`));
    }
    return suyo;
  }
}

/** Without those that are read as a subscript of their own, or look like a digit. */
const LETRAS = ['', ...'bcdefghjkmnpqrsvwz'];

/**
 * The operations of a model as rows for the sheet: explained step by step, in formulas that calculate there with the
 * names of the vectors. New names take nobody else's: else all of them end in one more letter.
 */
function bloque(m: Pick<Modelo, 'vectores' | 'operaciones'>, op: OpcionesHoja = {}): SolucionEscrita {
  const { ops, ocupados = [], planos = new Set() } = op;
  const operaciones = ops ? m.operaciones.filter((o) => ops.includes(o.id)) : m.operaciones;
  if (!operaciones.length) {
    return { ok: false, error: 'No hay operaciones que escribir: añada una con el botón «Operar».' };
  }
  const tomados = new Set([...ocupados].map(nombreUnico));
  const resultados = operaciones.map((o) => calcula(o, m, op));
  const nombres = nombra(m.vectores, planos);
  let intento!: Intento;
  for (const letra of LETRAS) {
    intento = new Intento(nombres, letra);
    for (const r of resultados) intento.escribe(r);
    if (!intento.cx.definidos.some((n) => tomados.has(n))) break;
  }
  const { filas, errores, avisos, cx } = intento;
  if (!filas.length) return { ok: false, error: errores[0]!.error };
  return { ok: true, filas, letra: cx.letra, definidos: cx.definidos, coeficientes: cx.coeficientes, errores, avisos };
}

export const VectoresHoja = { bloque };

declare module '../../../torv' {
  interface Modulos {
    VectoresHoja: typeof VectoresHoja;
  }
}
registra('VectoresHoja', VectoresHoja);
