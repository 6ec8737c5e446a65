import { esBloque, esFuncionProg, funcionesLocales, type Registro, recorre } from '../arbol';
import { nombresDe } from '../nombres';
import type { ArbolPrograma, OpcionesCompila, TextoCampo } from '../tipos';
import { aTex, type TipoCampo } from './renglon';

export { texParaCampo, textoDeCampo } from './campo';
export { aTex, type TipoCampo } from './renglon';

/** The fields of a block, branch or case, with how each is read. `padre`: what owns it. */
export function camposDe(r: Registro, padre?: Registro): [campo: TextoCampo, que: TipoCampo][] {
  if (!esBloque(r)) return [[r, padre && esBloque(padre) && padre.t === 'segun' ? 'caso' : 'cond']];
  switch (r.t) {
    case 'linea':
      return [[r, 'linea']];
    case 'mientras':
    case 'repetir':
      return [[r, 'cond']];
    case 'veces':
    case 'devolver':
    case 'mostrar':
    case 'segun':
      return [[r, 'valor']];
    case 'para':
      return [r.desde, r.hasta, ...(r.paso ? [r.paso] : [])].map((c) => [c, 'valor']);
    case 'paracada':
      return [[r.en, 'en']];
    default:
      return [];
  }
}

/** Gives every field that nobody typed the LaTeX of its text, in place. */
export function completaTex(prog: ArbolPrograma, o: OpcionesCompila = {}): ArbolPrograma {
  const propios = nombresDe(prog);
  const locales = funcionesLocales(prog);
  if (esFuncionProg(prog)) locales.add(prog.nombre);
  const isFunction = (n: string): boolean => locales.has(n) || Boolean(o.isFunction?.(n));
  recorre(prog.cuerpo, (r, padre) => {
    for (const [campo, que] of camposDe(r, padre)) {
      if (campo.tex === undefined || campo.tex === null || campo.tex === campo.txt) {
        campo.tex = aTex(campo.txt, que, propios, { isFunction });
      }
    }
  });
  return prog;
}
