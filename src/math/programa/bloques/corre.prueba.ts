import '../../formulas/latex';
import { calcula } from '../../../core/evaluador/calcula';
import type { Ambito } from '../../../core/evaluador/contexto';
import { valueText } from '../../../core/evaluador/muestra';
import { Texto, type Valor } from '../../../core/evaluador/valores';
import { AST } from '../../../core/lenguaje';
import { nodosDe } from '../../../core/lenguaje/nombres';
import { isUnit } from '../../../core/unidades/registro';
import { esFuncionProg } from './arbol';
import { ejecuta } from './corre';
import { comoFuncion, preparaLlamada } from './funcion';
import { literal, parteArriba } from './lee/comillas';
import { leeFirma } from './lee/firma';
import { type ProgramaEscrito, programaDe } from './texto';
import type { ArbolPrograma, Corrida, OpcionesCorrida } from './tipos';

const valor = (t: string): Valor => {
  const lit = literal(t);
  return lit === null ? calcula(nodosDe(AST.parse(t, { isUnit }))[0]!, null, {}) : new Texto(lit);
};

function argumentos(prog: ArbolPrograma, prueba: Record<string, string>): Record<string, Valor> {
  const pos: Valor[] = [];
  const nom: [string, Valor][] = [];
  for (const { nombre, tipo } of leeFirma(prog.params).lista) {
    const texto = prueba[nombre];
    if (!texto) continue;
    if (tipo === 'normal') nom.push([nombre, valor(texto)]);
    else if (tipo === 'resto') pos.push(...parteArriba(texto, ',').map(valor));
    else {
      for (const par of parteArriba(texto, ',')) {
        const [clave, v] = par.split('=') as [string, string];
        nom.push([clave.trim(), valor(v.trim())]);
      }
    }
  }
  return preparaLlamada(prog, null)(pos, nom);
}

/** Runs a program as its region does, a function with its test values. */
export function prueba(
  prog: ArbolPrograma,
  valores: Record<string, string> = {},
  o: Partial<OpcionesCorrida> = {},
): Corrida {
  const scope = o.scope ?? null;
  if (!esFuncionProg(prog)) return ejecuta(prog, { ...o, scope });
  const yo = { nombre: prog.nombre, fn: comoFuncion(prog, scope, o) };
  return ejecuta(prog, { ...o, scope, yo, args: argumentos(prog, valores) });
}

/** What the user reads of a run: its value, or «✗» and why there is none. */
export const leido = ({ ok, valor: v, error }: Corrida): string => (ok ? valueText(v!) : `✗ ${error!.msg}`);

export const corre = (codigo: string, ambito?: Ambito, mas: Omit<ProgramaEscrito, 'codigo'> = {}): Corrida =>
  prueba(programaDe({ codigo, ...mas }), {}, { scope: ambito ?? null });
