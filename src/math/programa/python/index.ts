/*
 * Builds a complete Python script from a program's tree: notices, imports, helper functions, the
 * definition and the lines that call it. The definition and the call are written first, because
 * writing them is what fills the shared Estado with the modules, helpers and notices that stand
 * above them. The call is left out when only the definition is wanted or a required argument has
 * no trial value. The result is also registered as the module ProgramaPython.
 */
import { registra } from '../../../torv';
import { esFuncionProg } from '../bloques/arbol';
import { compila } from '../bloques/compila';
import { parteArriba } from '../bloques/lee/comillas';
import { leeFirma } from '../bloques/lee/firma';
import { daValor } from '../bloques/nombres';
import type { ArbolPrograma } from '../bloques/tipos';
import { AYUDAS } from './ayudas';
import { Bloques, type Traidos } from './bloques';
import { Escritor } from './escritor';
import { Estado, type OpcionesPython } from './estado';
import { formula } from './formula';
import { nombreEnPython } from './nombres';

export type { OpcionesPython } from './estado';
export { nombreEnPython } from './nombres';

/** The arguments of the call that tries the program; null while one is missing. */
function argumentos({ params }: ArbolPrograma, prueba: Readonly<Record<string, string>>, e: Estado): string | null {
  const escritos: string[] = [];
  let porNombre = false;
  for (const { nombre, tipo, defecto, soloNombre } of leeFirma(params).lista) {
    const texto = Object.hasOwn(prueba, nombre) ? prueba[nombre]!.trim() : '';
    if (!texto) {
      if (tipo === 'normal' && defecto === null) return null;
      // From here on the position of an argument no longer matches its parameter, so later ones go
      // by name: with a = 1, b left out and c = 5 the call is f(1, c=5).
      porNombre = true;
    } else if (tipo === 'normal') {
      escritos.push((soloNombre || porNombre ? `${nombreEnPython(nombre)}=` : '') + formula(texto, e));
    } else {
      for (const parte of parteArriba(texto, ',').filter((p) => p.trim())) {
        // Cuts at the first = only, so the value may hold another: k=a=1 gives k and a=1.
        const [clave, valor] = tipo === 'clave' ? parte.split(/=(.*)/s) : [];
        escritos.push(clave && valor ? `${nombreEnPython(clave.trim())}=${formula(valor, e)}` : formula(parte, e));
      }
    }
  }
  return escritos.join(', ');
}

/** The lines that run the program once it is defined. */
function llamada(prog: ArbolPrograma, e: Estado): string[] {
  const nombre = nombreEnPython(prog.nombre);
  const valor = daValor(prog);
  if (!esFuncionProg(prog)) {
    if (!valor) return ['programa()'];
    return nombre ? [`${nombre} = programa()`, `print("${nombre} =", ${nombre})`] : ['print(programa())'];
  }
  const args = argumentos(prog, e.o.prueba ?? {}, e);
  return args === null ? [] : [valor ? `print(${nombre}(${args}))` : `${nombre}(${args})`];
}

/** Names of the sheet that the program changes, and whose value stands above the text. */
function traidosDe(prog: ArbolPrograma, e: Estado): Traidos {
  // Python makes a name local once a function assigns it, so n := n + 1 could not read the n
  // above. Names found both in antesDeAsignar and in arriba therefore get a starting value from
  // globals().
  const { arriba } = e.o;
  const cambiados = arriba?.size ? [...compila(prog, e.o).antesDeAsignar].filter((n) => arriba.has(n)) : [];
  return new Map(cambiados.map((n) => [n, `globals()["${nombreEnPython(n)}"]`]));
}

function avisaFirma({ params }: ArbolPrograma, e: Estado): void {
  try {
    leeFirma(params);
  } catch (error) {
    e.avisos.add(`Parámetros: ${(error as Error).message}`);
  }
}

/** A program as Python that runs by itself and reads like its blocks. The tree stays as it is. */
export function traduce(prog: ArbolPrograma, o: OpcionesPython = {}): { codigo: string; avisos: string[] } {
  const e = new Estado(prog, o);
  const w = new Escritor();
  const bloques = new Bloques(e, w);
  const nombre = esFuncionProg(prog) ? nombreEnPython(prog.nombre) : 'programa';
  avisaFirma(prog, e);
  w.linea(0, `def ${nombre}(${bloques.firma(prog.params)}):`);
  bloques.programa(1, prog, traidosDe(prog, e));
  const final = o.soloDef ? [] : llamada(prog, e);

  // Read only after the body and the call are written, since both can add helpers; the modules of
  // the helpers must be in before the imports are listed.
  const ayudas = [...e.ayudas].map((a) => AYUDAS[a]);
  for (const a of ayudas) for (const m of a.usa) e.modulos.add(m);
  const avisos = new Escritor();
  for (const a of e.avisos) avisos.comentario(0, `Ojo: ${a}`);
  const partes = [
    avisos.lineas.join('\n'),
    [...e.modulos]
      .toSorted()
      .map((m) => `import ${m}`)
      .join('\n'),
    ...ayudas.map((a) => a.py),
    w.lineas.join('\n'),
    final.join('\n'),
  ];
  return { codigo: `${partes.filter(Boolean).join('\n\n')}\n`, avisos: [...e.avisos] };
}

export const ProgramaPython = { traduce, nombreEnPython };

declare module '../../../torv' {
  interface Modulos {
    ProgramaPython: typeof ProgramaPython;
  }
}
registra('ProgramaPython', ProgramaPython);
