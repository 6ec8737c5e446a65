import '../../../../core/evaluador';
import { EvalError } from '../../../../core/comun/errores';
import type { Ambito, Contexto } from '../../../../core/evaluador/contexto';
import type { Valor } from '../../../../core/evaluador/valores';
import { nombreUnico } from '../../../../core/grafo/nombres';
import type { Formato } from '../../../../core/unidades/tipos';
import { compila } from '../compila';
import type { ArbolPrograma, Compilado, Corrida, OpcionesCorrida } from '../tipos';
import { BLOQUES } from './bloques';
import { CICLOS } from './ciclos';
import { Alto, enCadena, type Paciencia } from './cuenta';
import { funcionDe } from './llamada';
import { mensajeDe } from './mensaje';
import { nuevaCorrida, type Ordenes, Proceso } from './proceso';
import { dibuja } from './traza';

const SIN_VALOR = 'El programa terminó sin dar ningún valor. Acábalo con un «devolver», o guarda algo con «:=».';

const ORDENES: Ordenes = { ...BLOQUES, ...CICLOS };

const soloFormato = ({ sig, dec, modo, tolFraccion }: Contexto & { tolFraccion?: number }): Formato =>
  Object.fromEntries(Object.entries({ sig, dec, modo, tolFraccion }).filter(([, v]) => v !== undefined));

function conErrores({ errores, avisos }: Compilado): Corrida {
  const { id, msg } = errores[0]!;
  return { ...nuevaCorrida(), avisos: [...avisos], error: { msg, bloque: id } };
}

function prepara(p: Proceso, { codigo }: Compilado, o: OpcionesCorrida): ReturnType<Proceso['marco']> {
  const marco = p.marco(codigo.textos, o.scope, codigo, true);
  if (o.yo) marco.funciones.set(nombreUnico(o.yo.nombre), o.yo.fn);
  for (const f of codigo.funciones) marco.funciones.set(f.nombre, funcionDe(f, marco, p));
  for (const [nombre, valor] of Object.entries(o.args ?? {})) marco.recibe(nombre, valor);
  return marco;
}

function corre(p: Proceso, compilado: Compilado, o: OpcionesCorrida): Corrida {
  const { corrida, formato, preguntas } = p;
  corrida.avisos.push(...compilado.avisos);
  try {
    const marco = prepara(p, compilado, o);
    p.corre(compilado.codigo.cuerpo, marco);
    p.donde = null;
    // The first program of many a class only shows something: nothing is wrong with it.
    if (marco.ultimo === undefined && !corrida.salida.length) throw new Alto(SIN_VALOR);
    corrida.valor = marco.ultimo;
    corrida.ok = true;
  } catch (error) {
    corrida.error = { msg: mensajeDe(error, compilado.codigo, p), bloque: p.donde };
  }
  for (const [quien, hechas] of preguntas) corrida.conjuntos[quien] = hechas.flatMap((q) => dibuja(q, formato));
  return corrida;
}

/** Runs a program within the limits of steps and time. What it does never throws: a failure is part of the answer. */
export function ejecuta(prog: ArbolPrograma, o: OpcionesCorrida, paciencia?: Paciencia): Corrida {
  const compilado = o.compilado?.() ?? compila(prog, { ...o, sinFlujo: true });
  if (compilado.errores.length) return conErrores(compilado);
  return enCadena((cadena) => {
    const p = new Proceso(ORDENES, cadena, soloFormato(o.ctx ?? {}), o.traza !== false);
    return corre(p, compilado, o);
  }, paciencia);
}

/** The default value of a parameter, calculated where the program stands. */
export function evaluaDefecto({ codigo }: Compilado, nombre: string, scope: Ambito | null): Valor {
  const defecto = codigo.defectos.get(nombre);
  if (!defecto) throw new EvalError(`Falta el valor por defecto de «${nombre}».`);
  return enCadena((cadena) => {
    const p = new Proceso(ORDENES, cadena, {}, false);
    return p.valor(defecto, p.marco(codigo.textos, scope, codigo));
  });
}
