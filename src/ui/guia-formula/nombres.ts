import { CatalogoComandos, leeForma } from '../../math/formulas/catalogo-comandos';
import type { TipoTramo, Tramo } from './contexto';

interface Estructura {
  titulo: string;
  /** How the title goes on from one of its parts: "de la fracción". */
  de: string;
  partes: readonly string[];
  icono: string;
}

const dentro = ['dentro'];

const ESTRUCTURAS: Record<Exclude<TipoTramo, 'fn' | 'matriz'>, Estructura> = {
  frac: { titulo: 'fracción', de: 'de la', partes: ['numerador', 'denominador'], icono: 'divide' },
  sqrt: { titulo: 'raíz', de: 'de la', partes: ['radicando', 'índice'], icono: 'square-root-variable' },
  int: { titulo: 'integral', de: 'de la', partes: ['desde', 'hasta', 'integrando'], icono: 'chart-area' },
  sum: { titulo: 'suma', de: 'de la', partes: ['desde', 'hasta', 'término'], icono: 'plus' },
  prod: { titulo: 'producto', de: 'del', partes: ['desde', 'hasta', 'factor'], icono: 'xmark' },
  lim: { titulo: 'límite', de: 'del', partes: ['tiende a', 'expresión'], icono: 'arrow-right-long' },
  abs: { titulo: 'valor absoluto', de: 'del', partes: dentro, icono: 'grip-lines-vertical' },
  paren: { titulo: 'paréntesis', de: 'del', partes: dentro, icono: 'code' },
  sup: { titulo: 'potencia', de: 'de la', partes: ['exponente'], icono: 'superscript' },
  sub: { titulo: 'nombre', de: 'del', partes: ['subíndice'], icono: 'subscript' },
};

/** The names of a function's arguments, in the shortest written form that has the one being typed. */
export function argumentosDe(nombre: string, arg: number): string[] {
  const formas = (CatalogoComandos.porNombre(nombre)?.sintaxis ?? []).map((f) => leeForma(f).casillas);
  return formas.find((f) => f.length > arg) ?? formas.at(-1) ?? [];
}

/** How the guide calls a step: structure, part, icon, and where the caret is in a sentence. */
export function nombraTramo(t: Tramo): { titulo: string; parte: string; icono: string; frase: string } {
  if (t.tipo === 'fn') {
    const titulo = t.nombre || 'función';
    const palabra = /^\p{L}{3,}/u.exec(argumentosDe(titulo, t.arg)[t.arg] ?? '');
    const parte = palabra ? palabra.input : `argumento ${t.arg + 1}`;
    return { titulo, parte, icono: 'florin-sign', frase: `Estás en «${parte}» de ${titulo}` };
  }
  if (t.tipo === 'matriz') {
    const parte = t.celda ? `fila ${t.celda[0] + 1}, columna ${t.celda[1] + 1}` : 'celda';
    return { titulo: 'matriz', parte, icono: 'table-cells', frase: `Estás en la ${parte} de la matriz` };
  }
  const { titulo, de, partes, icono } = ESTRUCTURAS[t.tipo];
  const parte = partes[Math.min(Math.max(t.arg, 0), partes.length - 1)]!;
  const sitio = partes === dentro ? 'Estás dentro' : `Estás en «${parte}»`;
  return { titulo, parte, icono, frase: `${sitio} ${de} ${titulo}` };
}
