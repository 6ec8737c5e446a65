import { ALIAS, COMANDOS, FUNC_TEX } from '../../../core/lenguaje/funciones';
import { leeForma } from './forma';
import type { FichaComando, FilaComando } from './tipos';

/** The name under which the language knows a written one. */
export const canonico = (n: string): string => ALIAS.get(n) ?? n;

/** Every other name that the language reads as the same function. */
function otrosNombres(n: string): string[] {
  const propio = canonico(n);
  const alias = [...ALIAS].flatMap(([escrito, canon]) => (canon === propio ? [escrito] : []));
  return [propio, ...alias].filter((otro) => otro !== n);
}

function nombreTex(n: string): string {
  const propio = FUNC_TEX.get(canonico(n));
  return propio?.endsWith(n) || propio?.endsWith(`{${n}}`) ? propio : `\\operatorname{${n}}`;
}

/** The call with a hole for each argument of its shortest form. */
function plantilla(forma: string): string {
  const { nombre, casillas } = leeForma(forma);
  const huecos = casillas.filter((c) => c !== '…').map(() => '#?');
  return `${nombreTex(nombre)}\\left(${huecos.join(',')}\\right)`;
}

const lista = (formas: string | readonly string[]): readonly string[] =>
  typeof formas === 'string' ? [formas] : formas;

/** The card of a function or command, out of its row. */
export function ficha(area: string, [formas, rot, desc, ej, mas = {}]: FilaComando): FichaComando {
  const sintaxis = lista(formas);
  const n = leeForma(sintaxis[0]!).nombre;
  return {
    n,
    area,
    tipo: mas.tipo ?? (COMANDOS.has(n) ? 'comando' : 'funcion'),
    rot,
    desc,
    tex: mas.tex ?? plantilla(sintaxis[0]!),
    ej,
    sintaxis,
    ojo: mas.ojo ?? '',
    alias: [...new Set([...otrosNombres(n), ...(mas.alias?.split(' ') ?? [])])].join(' '),
    relleno: mas.relleno ?? '',
  };
}
