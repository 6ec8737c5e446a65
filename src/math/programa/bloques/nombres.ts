import { nombreUnico } from '../../../core/grafo/nombres';
import { defineFuncion, dentroDeFunciones, esBloque, type Registro, recorre } from './arbol';
import { firmaSegura } from './lee/firma';
import { asignaA } from './lee/renglon';
import { NOMBRE } from './nombre';
import type { ArbolPrograma, Bloque } from './tipos';

type Unidad = Pick<ArbolPrograma, 'params' | 'cuerpo'>;

/** The parameters of a program or function, by the names that formulas give them. */
export const parametrosDe = ({ params }: Pick<ArbolPrograma, 'params'>): string[] =>
  firmaSegura(params).nombres.map(nombreUnico);

const variableDe = (r: Registro): string | null => {
  if (!esBloque(r)) return null;
  if (r.t === 'para' || r.t === 'paracada') return nombreUnico(r.var);
  return r.t === 'linea' ? asignaA(r.txt) : null;
};

/** Every name that belongs to the program or to one of its functions: such a name is never a unit. */
export function nombresDe(prog: ArbolPrograma): Set<string> {
  const nombres = new Set(parametrosDe(prog));
  if (prog.nombre) nombres.add(nombreUnico(prog.nombre));
  recorre(prog.cuerpo, (r) => {
    const variable = variableDe(r);
    if (variable) nombres.add(variable);
    if (esBloque(r) && r.t === 'funcion') for (const n of parametrosDe(r)) nombres.add(n);
  });
  return nombres;
}

/** The blocks, branches and cases of a program or of one function, those of the functions inside it left out. */
function propios({ cuerpo }: Unidad): Registro[] {
  const dentro = dentroDeFunciones({ cuerpo });
  const lista: Registro[] = [];
  recorre(cuerpo, (r) => {
    if (!dentro.has(r)) lista.push(r);
  });
  return lista;
}

/** The function cards of a program or of one function, those inside other cards left out. */
export const tarjetasDe = (unidad: Unidad): Bloque<'funcion'>[] =>
  propios(unidad).filter((r): r is Bloque<'funcion'> => esBloque(r) && r.t === 'funcion');

/** The name that a block gives to a function. */
const funcionDe = (r: Registro): string | undefined =>
  !esBloque(r) ? undefined : r.t === 'funcion' ? r.nombre : r.t === 'linea' ? defineFuncion(r.txt) : undefined;

/** The names to which a program or function itself gives a value, its parameters left out. */
export const localesDe = (unidad: Unidad): Set<string> =>
  new Set(propios(unidad).flatMap((r) => variableDe(r) || funcionDe(r) || []));

/** What a program or function takes from outside, given what each of its blocks reads. */
export function leidosDeFuera(unidad: Unidad, lecturas: ReadonlyMap<Registro, ReadonlySet<string>>): Set<string> {
  const leidos = new Set(propios(unidad).flatMap((r) => [...(lecturas.get(r) ?? [])]));
  for (const tarjeta of tarjetasDe(unidad)) for (const n of leidosDeFuera(tarjeta, lecturas)) leidos.add(n);
  for (const n of [...parametrosDe(unidad), ...localesDe(unidad)]) leidos.delete(n);
  return leidos;
}

const LLAMADA = new RegExp(`^\\s*(${NOMBRE})\\s*\\(.*\\)\\s*$`, 's');

/** Whether a program or function may give a value. One that only shows something has none. */
export function daValor(unidad: Unidad, mudas: ReadonlySet<string> = new Set()): boolean {
  const sinValor = new Set(mudas);
  for (const t of tarjetasDe(unidad)) if (!daValor(t, new Set([...mudas, t.nombre]))) sinValor.add(t.nombre);
  return propios(unidad).some((r) => {
    if (!esBloque(r) || r.t !== 'linea') return esBloque(r) && r.t === 'devolver';
    return r.txt.trim() !== '' && !defineFuncion(r.txt) && !sinValor.has(LLAMADA.exec(r.txt)?.[1] ?? '');
  });
}
