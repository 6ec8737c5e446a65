import { type Material, type Propiedad, TORV_MATERIALES } from '../../datos/materiales';
import { pela } from '../../kits/dom';
import { valorDe } from './escribe';
import type { Estado } from './estado';

const compara = new Intl.Collator('es').compare;

/** People type H2O for H₂O. */
const llanas = (formula: string): string =>
  formula.replace(/[₀-₉]/g, (c) => String.fromCharCode(c.charCodeAt(0) - 0x2080 + 48));

/** The substances of a category that a search finds, in the order of the data. */
export function busca(cat: string, consulta: string): Material[] {
  const q = pela(llanas(consulta));
  return TORV_MATERIALES.MATERIALES.filter(
    (m) => (!cat || m.cat === cat) && pela(`${m.nombre} ${llanas(m.formula ?? '')} ${m.cat}`).includes(q),
  );
}

/** Sorted by name or by value. Those without the value come last, whatever the direction. */
export function ordena(
  lista: readonly Material[],
  p: Propiedad,
  { orden, asc }: Pick<Estado, 'orden' | 'asc'>,
): Material[] {
  const con = lista.filter((m) => valorDe(m, p) !== null);
  const sin = lista.filter((m) => valorDe(m, p) === null);
  const signo = asc ? 1 : -1;
  const porValor = (a: Material, b: Material): number => valorDe(a, p)! - valorDe(b, p)!;
  const porNombre = (a: Material, b: Material): number => compara(a.nombre, b.nombre);
  const regla = orden === 'valor' ? porValor : porNombre;
  return [...con.sort((a, b) => signo * regla(a, b)), ...sin];
}
