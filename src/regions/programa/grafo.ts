import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { conMedidas } from '../../core/evaluador/medidas';
import { valueLatex, valueText } from '../../core/evaluador/muestra';
import { texEscapa } from '../../core/evaluador/muestra/escrito';
import { Texto, type Valor } from '../../core/evaluador/valores';
import type { EspecGrafo, Respuesta } from '../../core/grafo/tipos';
import { parse } from '../../core/lenguaje/sentencia';
import type { Nodo } from '../../core/lenguaje/tipos';
import { isUnit } from '../../core/unidades/lee';
import { motivoDe } from '../../kits/comun';
import {
  type ArbolPrograma,
  type Compilado,
  type Corrida,
  type OpcionesCorrida,
  Programa,
} from '../../math/programa/bloques';
import { conPunto } from '../../math/programa/bloques/lee/comillas';
import { esNombre } from '../../math/programa/bloques/nombre';
import { avisoDeRadianes } from '../math/lecturas/grados/sin-pulsar';
import { valorDePrueba } from './datos';
import type { ProgramaRegion } from './region';

type Funciones = (nombre: string) => boolean;

/** What the sheet's names are: a formula reads otherwise with them. */
const nombresDe = ({ doc }: ProgramaRegion): { isFunction: Funciones; esVariable: Funciones } => ({
  isFunction: (n) => doc.graph.isFunction(n),
  esVariable: (n) => doc.graph.esVariable(n),
});

/** The same, and what formulas of the sheet say of how they are read, once its values are there. */
const alCorrer = (r: ProgramaRegion): Pick<OpcionesCorrida, 'isFunction' | 'esVariable' | 'duda'> => ({
  ...nombresDe(r),
  duda: (expr, suyos) => avisoDeRadianes(expr, [...suyos], r.id, r.doc.graph),
});

/** Stands for a run where none could take place. */
const fallida = (msg: string, bloque: string | null = null, avisos: Corrida['avisos'] = []): Corrida => ({
  ok: false,
  error: { msg, bloque },
  salida: [],
  salidaOmitida: 0,
  traza: { columnas: [], filas: [], cortada: false },
  visitas: {},
  vueltas: {},
  ramas: {},
  ciclos: {},
  avisos,
  conjuntos: {},
});

type Lecturas = Pick<Compilado, 'errores' | 'avisos' | 'lee' | 'antesDeAsignar'>;

function compila(r: ProgramaRegion): Lecturas {
  try {
    return Programa.compila(r.prog, nombresDe(r));
  } catch (error) {
    return { errores: [{ id: null, msg: motivoDe(error) }], avisos: [], lee: new Set(), antesDeAsignar: new Set() };
  }
}

/** The value of what was typed to try the function with. */
function valorDe(texto: string, ambito: Ambito, isFunction: Funciones): Valor {
  const literal = Programa.literal(texto);
  if (literal !== null) return new Texto(literal);
  const leido = conMedidas(parse(conPunto(texto), { isFunction, isUnit }), ambito);
  return evaluate(('expr' in leido && leido.expr ? leido.expr : leido) as Nodo, ambito, {});
}

const CON_NOMBRE = /^([^=]+)=(.+)$/s;

/** The call with which the function is tried. */
export interface Llamada {
  posicionales: Valor[];
  conNombre: [nombre: string, valor: Valor][];
  /** The first parameter that has neither a value nor a default. */
  falta: string | null;
}

function argsDePrueba(r: ProgramaRegion, ambito: Ambito, isFunction: Funciones): Llamada {
  const llamada: Llamada = { posicionales: [], conNombre: [], falta: null };
  const valor = (texto: string): Valor => valorDe(texto.trim(), ambito, isFunction);
  const trozos = (texto: string): string[] => Programa.parteArriba(texto, ',').filter((t) => t.trim());
  let saltado = false;
  for (const { nombre, tipo, defecto, soloNombre } of Programa.leeFirma(r.prog.params).lista) {
    const texto = valorDePrueba(r.ahora.prueba, nombre).trim();
    if (!texto) {
      if (tipo !== 'normal') continue;
      saltado = true;
      if (defecto === null) llamada.falta ??= nombre;
    } else if (tipo === 'resto') llamada.posicionales.push(...trozos(texto).map(valor));
    else if (tipo === 'clave') {
      for (const trozo of trozos(texto)) {
        const [, clave = '', escrito = ''] = CON_NOMBRE.exec(trozo) ?? [];
        if (!esNombre(clave.trim()) || !escrito.trim()) {
          throw new Error(`En **${nombre} cada uno va con su nombre: paso = 0.5, color = 2.`);
        }
        llamada.conNombre.push([clave.trim(), valor(escrito)]);
      }
    } else if (soloNombre || saltado) llamada.conNombre.push([nombre, valor(texto)]);
    else llamada.posicionales.push(valor(texto));
  }
  return llamada;
}

/** Tries the function with what the user typed for it. */
function prueba(r: ProgramaRegion, ambito: Ambito, ctx: Contexto, fn: Valor, comp: Lecturas): Corrida | null {
  const nombres = nombresDe(r);
  try {
    const { posicionales, conNombre, falta } = argsDePrueba(r, ambito, nombres.isFunction);
    r._falta = falta;
    if (falta === null) {
      const o = { ...alCorrer(r), scope: ambito, ctx: { ...ctx } };
      const args = Programa.preparaLlamada(r.prog, ambito, o)(posicionales, conNombre);
      const corrida = Programa.ejecuta(r.prog, { ...o, args, yo: { nombre: r.prog.nombre, fn: fn as never } });
      const { resto } = Programa.leeFirma(r.prog.params);
      // The mean of no data fails, and nobody has given it any yet.
      if (corrida.ok || resto === null || posicionales.length || comp.errores.length) return corrida;
      r._falta = resto;
      return null;
    }
  } catch (error) {
    return fallida(motivoDe(error));
  }
  const [malo] = comp.errores;
  return malo ? fallida(malo.msg, malo.id, comp.avisos) : null;
}

function comoFuncion(r: ProgramaRegion, ambito: Ambito, ctx: Contexto, comp: Lecturas): Respuesta {
  r._falta = null;
  try {
    const value = Programa.comoFuncion(r.prog, ambito, nombresDe(r));
    r._res = prueba(r, ambito, ctx, value, comp);
    const texto = Programa.firmaTexto(r.prog);
    return {
      value,
      display: { latex: `\\text{${texEscapa(texto)}}`, texto },
      kind: 'programa',
      extra: { programa: r._res, funcion: true },
    };
  } catch (error) {
    r._res = fallida(motivoDe(error));
    return { error: motivoDe(error), extra: { programa: r._res } };
  }
}

/** Whether there is anything to run: notes and empty lines are not. */
function hayEscrito({ cuerpo }: ArbolPrograma): boolean {
  let hay = false;
  Programa.recorre(cuerpo, (n) => {
    hay ||= 't' in n ? (n.t === 'linea' ? n.txt.trim() !== '' : n.t !== 'nota') : false;
  });
  return hay;
}

/** What a formula reads that asks for the value of such a program. */
const SOLO_MUESTRA = 'el programa muestra algo, pero no da ningún valor. Acábalo con un «devolver».';

function comoValor(r: ProgramaRegion, ambito: Ambito, ctx: Contexto): Respuesta {
  if (!hayEscrito(r.prog)) {
    r._res = null;
    return { kind: 'programa', extra: { programa: null, vacio: true } };
  }
  const corrida = Programa.ejecuta(r.prog, { ...alCorrer(r), scope: ambito, ctx: { ...ctx } });
  r._res = corrida;
  const extra = { programa: corrida };
  const { valor, error } = corrida;
  if (error) return { error: error.msg, extra };
  if (!valor) return { errores: { [r.prog.nombre]: SOLO_MUESTRA }, kind: 'programa', extra };
  return {
    value: valor,
    display: { latex: valueLatex(valor, ctx), texto: valueText(valor, ctx) },
    kind: 'programa',
    extra,
  };
}

/** What the sheet's graph is told of the program. */
export function especDe(r: ProgramaRegion): EspecGrafo {
  const { prog, esFuncion } = r;
  const comp = compila(r);
  return {
    writes: prog.nombre || null,
    reads: [...comp.lee].filter((n) => !comp.antesDeAsignar.has(n)),
    posibles: comp.antesDeAsignar,
    esFuncion,
    evalFn: (ambito, ctx) => (esFuncion ? comoFuncion(r, ambito, ctx, comp) : comoValor(r, ambito, ctx)),
  };
}
