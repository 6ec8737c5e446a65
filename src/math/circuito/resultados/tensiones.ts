/*
 * Writes the voltage and current of a part as definitions on the sheet, starting from the
 * expressions that the node or mesh equations give. The kind of part decides which of the two
 * comes from the unknowns and which from the part's own value. Every part written leaves its names
 * and the sense of its voltage in `obra.escritas`, which the powers, the plots and Kirchhoff's
 * laws read afterwards. `faltan` words the notice for parts that could not be written.
 */
import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { modulo } from '../../../core/numerico/complejo';
import { cuadro } from '../../vectores/hoja/piezas';
import type { Pieza } from '../comun/tipos';
import { type Expr, eNeg, esNulo } from '../ecuaciones/expresion';
import { porRamas } from '../ecuaciones/terminos';
import { exprTex } from '../hoja/escribe';
import { escalar, latino, leeNombre, type Nombre, subDe, tex } from '../hoja/nombre';
import { define, texto, unidadPara } from '../hoja/piezas';
import type { Obra } from './tipos';

/** The subscript of what belongs to a part: V_{R1}. */
export function subResultado({ id, tipo, rotulo }: Pieza, { N }: Obra): string {
  // First the name the sheet already gives the part, then its label, and last its type with the
  // digits of the id: type R with id `x12` gives R12.
  const suyo = N.deId.get(id);
  if (suyo) return subDe(suyo.nombre);
  const nombre = leeNombre(rotulo);
  return nombre ? latino(nombre.base) + nombre.sub : tipo + id.replace(/\D/g, '');
}

const MARCA: Partial<Record<Pieza['tipo'], string>> = {
  A: '(lo que marca el amperímetro)',
  Vm: '(lo que marca el voltímetro)',
};

/** The voltage and the current of a part, from the unknowns; null when the method cannot write them. */
export function escribeResultado(p: Pieza, obra: Obra): Bloque[] | null {
  // Each case checks its expressions before defining anything, so a null return leaves no stray
  // name and no entry in `escritas`. A missing entry means unknown, unlike a null voltage or
  // current, which belongs to a wire or an opening.
  const { P, eq, res, cx, N, escritas } = obra;
  const { k } = P.comp[p.id]!;
  const { V, I } = eq.piezas[p.id]!;
  const sub = subResultado(p, obra);
  const define_ = (letra: 'V' | 'I', e: Expr): { nombre: Nombre; bloque: Bloque } => {
    const unidad = letra === 'V' ? 'V' : 'A';
    // The solved number only chooses the unit; the value itself is written as an expression.
    const talla = modulo((letra === 'V' ? res.Vp : res.I)[p.id]!);
    const nombre = N.define(escalar(letra, sub));
    // A zero expression is written with its unit, so the line still reads as a voltage or a
    // current.
    const valor = esNulo(e) ? `0\\,\\mathrm{${unidad}}` : exprTex(e, cx);
    return { nombre, bloque: define(nombre, valor, unidadPara(unidad, talla)) };
  };
  const marca = MARCA[p.tipo] ? [texto(MARCA[p.tipo]!)] : [];
  /** + at b, as sources are drawn. */
  const deFuente = (e: Expr): Expr => porRamas(eNeg(e));
  // The part's own value: an impedance, or the voltage or current of an independent source. The
  // branches that use it with `!` count on the name being there.
  const propio = N.deId.get(p.id)?.nombre;

  switch (k) {
    case 'Y': {
      // Nodes give the voltage, and the current follows as V/Z; with meshes it is the other way
      // round, V = Z·I.
      if (eq.metodo === 'nodos') {
        if (!V) return null;
        const v = define_('V', V);
        const i = N.define(escalar('I', sub));
        escritas.set(p.id, { V: { nombre: v.nombre, signo: 1 }, I: i });
        return [
          v.bloque,
          define(i, `\\frac{${tex(v.nombre)}}{${tex(propio!)}}`, unidadPara('A', modulo(res.I[p.id]!))),
        ];
      }
      if (!I) return null;
      const i = define_('I', I);
      const v = N.define(escalar('V', sub));
      escritas.set(p.id, { V: { nombre: v, signo: 1 }, I: i.nombre });
      return [i.bloque, define(v, `${tex(propio!)}\\cdot ${tex(i.nombre)}`, unidadPara('V', modulo(res.Vp[p.id]!)))];
    }
    case 'corto': {
      if (!I) return null;
      const i = define_('I', I);
      // V is null, not absent: the loop law then skips the wire instead of being dropped for lack
      // of a term.
      escritas.set(p.id, { V: null, I: i.nombre });
      return [i.bloque, ...marca];
    }
    case 'abierto': {
      if (!V) return null;
      const v = define_('V', V);
      escritas.set(p.id, { V: { nombre: v.nombre, signo: 1 }, I: null });
      return [v.bloque, ...marca];
    }
    case 'E':
    case 'VCVS':
    case 'CCVS': {
      // An independent voltage source needs only its current, as its voltage is its own value; a
      // dependent one needs both.
      if (!I || (k !== 'E' && !V)) return null;
      const v = k === 'E' ? null : define_('V', deFuente(V!));
      const i = define_('I', I);
      // −1 because the written voltage counts from b to a, while the solver's counts from a to b.
      escritas.set(p.id, { V: { nombre: v?.nombre ?? propio!, signo: -1 }, I: i.nombre });
      return [...(v ? [v.bloque] : []), i.bloque];
    }
    // Current sources, the mirror of the case above: J brings its own current and lacks only a
    // voltage.
    default: {
      if (!V || (k !== 'J' && !I)) return null;
      const v = define_('V', deFuente(V));
      const i = k === 'J' ? null : define_('I', I!);
      escritas.set(p.id, { V: { nombre: v.nombre, signo: -1 }, I: i?.nombre ?? propio! });
      return [v.bloque, ...(i ? [i.bloque] : [])];
    }
  }
}

/** What the method says nothing about. */
export function faltan(piezas: readonly Pieza[], { N, eq }: Obra): FilasDeBloques {
  if (!piezas.length) return [];
  const quienes = piezas.map((p) => {
    // With neither a name nor a readable label, the raw label or the id still identifies the part.
    const nombre = N.deId.get(p.id)?.nombre ?? leeNombre(p.rotulo);
    return nombre ? `$${tex(nombre)}$` : p.rotulo || p.id;
  });
  const dice = `Con las ecuaciones de ${eq.metodo} no se puede escribir la tensión o la corriente de ${quienes.join(', ')}: no se pone (un dato que no existe no se inventa). Plantéelo por el otro método para verla.`;
  return [[cuadro('aviso', 'Lo que falta', dice)]];
}
