import { EvalError } from '../../../core/comun/errores';
import type { Ambito } from '../../../core/evaluador/contexto';
import type { Fn, Valor } from '../../../core/evaluador/valores';
import { compila } from './compila';
import { ejecuta, evaluaDefecto } from './corre';
import { Paciencia } from './corre/cuenta';
import { argumentos, type ConNombre, creaFuncion, type Posicionales } from './corre/llamada';
import { firmaTexto, leeFirma } from './lee/firma';
import type { ArbolPrograma, Compilado, OpcionesCompila, OpcionesCorrida } from './tipos';

/** What the user edits of a program, as one text. */
const huella = (prog: ArbolPrograma): string => JSON.stringify(prog);

/** The program as it runs, compiled again only after an edit. */
function memoria(prog: ArbolPrograma, o: OpcionesCompila): () => Compilado {
  let de = '';
  let ultimo: Compilado | null = null;
  return () => {
    const ahora = huella(prog);
    if (!ultimo || ahora !== de) ultimo = compila(prog, { ...o, sinFlujo: true });
    de = ahora;
    return ultimo;
  };
}

type Enlaza = (pos: Posicionales, nom: ConNombre) => Record<string, Valor>;

/** Binds the values of one call to the program's parameters. Throws when the signature does not read. */
export function preparaLlamada(
  prog: ArbolPrograma,
  scope: Ambito | null,
  o: OpcionesCompila = {},
  compilado = memoria(prog, o),
): Enlaza {
  const firma = leeFirma(prog.params);
  const quien = firmaTexto(prog);
  return (pos, nom) => argumentos(firma, quien, pos, nom, ({ nombre }) => evaluaDefecto(compilado(), nombre, scope));
}

/** A call from outside has this long; a plot that meets an endless one at each point waits once. */
const MS = 1500;

/** The function that the sheet's formulas call. Throws when the signature does not read. */
export function comoFuncion(prog: ArbolPrograma, scope: Ambito | null, o: Partial<OpcionesCorrida> = {}): Fn {
  const compilado = memoria(prog, o);
  const enlaza = preparaLlamada(prog, scope, o, compilado);
  const paciencia = new Paciencia(MS, 0);
  const { nombre, doc = '' } = prog;
  const texto = firmaTexto(prog);
  const fn = creaFuncion({ nombre, doc, firma: leeFirma(prog.params), texto }, (pos, nom) => {
    const args = enlaza(pos, nom);
    const yo = { nombre, fn };
    const r = ejecuta(prog, { ...o, scope, args, yo, traza: false, compilado }, paciencia);
    if (r.valor !== undefined) return r.valor;
    const msg = r.error?.msg ?? 'muestra algo, pero no da ningún valor. Acábala con un «devolver».';
    // A function that calls itself says its name once.
    throw new EvalError(msg.startsWith(`${texto}: `) ? msg : `${texto}: ${msg}`);
  });
  return fn;
}
