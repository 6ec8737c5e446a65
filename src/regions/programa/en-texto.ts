import {
  type ArbolPrograma,
  type Bloque,
  type NodoPrograma,
  Programa,
  type TipoBloque,
} from '../../math/programa/bloques';
import { legible } from '../../math/programa/bloques/lee/limpia';

type Renglones = string[];

/** As people write it: what the formula fields give is made for the engine. */
const claro = (txt: string): string => legible(txt).replaceAll('**', '^').trim();

const dentro = (cuerpo: NodoPrograma[]): Renglones => enRenglones(cuerpo).map((r) => `  ${r}`);

const ESCRIBE: { readonly [T in TipoBloque]: (n: Bloque<T>) => Renglones } = {
  linea: ({ txt }) => (txt.trim() ? [claro(txt)] : []),
  si: ({ ramas, sino }) => [
    ...ramas.flatMap((r, i) => [`${i > 0 ? 'si no, ' : ''}si ${claro(r.txt)}`, ...dentro(r.cuerpo)]),
    ...(sino ? ['si no', ...dentro(sino)] : []),
  ],
  segun: ({ txt, casos, otro }) => [
    `según ${claro(txt)}`,
    ...casos.flatMap((c) => [`  caso ${claro(c.txt)}`, ...dentro(c.cuerpo).map((r) => `  ${r}`)]),
    ...(otro ? ['  en otro caso', ...dentro(otro).map((r) => `  ${r}`)] : []),
  ],
  para: ({ var: v, desde, hasta, paso, cuerpo }) => [
    `para ${v} desde ${claro(desde.txt)} hasta ${claro(hasta.txt)}${paso?.txt.trim() ? ` paso ${claro(paso.txt)}` : ''}`,
    ...dentro(cuerpo),
  ],
  paracada: ({ var: v, en, cuerpo }) => [`para cada ${v} en ${claro(en.txt)}`, ...dentro(cuerpo)],
  mientras: ({ txt, cuerpo }) => [`mientras ${claro(txt)}`, ...dentro(cuerpo)],
  repetir: ({ txt, cuerpo }) => ['repetir', ...dentro(cuerpo), `hasta que ${claro(txt)}`],
  veces: ({ txt, cuerpo }) => [`repetir ${claro(txt)} veces`, ...dentro(cuerpo)],
  devolver: ({ txt }) => [`devolver ${claro(txt)}`],
  mostrar: ({ txt }) => [`mostrar ${claro(txt)}`],
  romper: () => ['romper'],
  continuar: () => ['continuar'],
  nota: ({ texto }) => [`# ${texto.replace(/\s+/g, ' ')}`],
  funcion: ({ nombre, params, cuerpo }) => [`función ${nombre}(${params.join(', ')})`, ...dentro(cuerpo)],
};

const enRenglones = (lista: NodoPrograma[]): Renglones =>
  lista.flatMap((n) => (ESCRIBE[n.t] as (nodo: NodoPrograma) => Renglones)(n));

/** The program as text, one block a line, for other programs; `Programa.deTexto` reads its blocks again. */
export function enTexto(prog: ArbolPrograma): string {
  const cabeza = Programa.esFuncionProg(prog) ? `${Programa.firmaTexto(prog)} :=` : prog.nombre && `${prog.nombre} :=`;
  return [cabeza, ...enRenglones(prog.cuerpo)].filter(Boolean).join('\n');
}
