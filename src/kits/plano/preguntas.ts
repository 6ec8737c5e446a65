import { conDecimales } from '../coma-decimal';
import type { ObjetoPlano } from './tipos';

/** Something that was given, as people read it: its name and its value. */
export type Dato = readonly [nombre: string, valor: string];

/** Numbers that count something; those of F_1, x^2, 2F, «caja 2» and «1.ª» are part of a name. */
const NUMERO =
  /(?<![\p{L}\d_^{.,′]|\p{L}{4} (?=\d{1,2}$))\d+(?:[\s\u2009\u202f]\d{3}(?!\d))*(?:[.,]\d+)?(?![\d}\p{Lu}]|\.[ªº])/gu;
const SUBINDICES = /[₀-₉]/g;
/** What is left over when a label loses its value, with the name of a second one: «aire, n = 1,33» is «aire». */
const COLA = /(?:[,·]\s*[\p{L}_]{1,3})?[\s=≈≤≥<>:;,±×·(−+→-]+$/u;

/** 0,47 m and 470 mm have the same digits. */
const cifras = (numero: string): string => numero.replace(/[^\d]/g, '').replace(/^0+|0+$/g, '');

const valor = (numero: string): number => Number(conDecimales(numero.replace(/\s/g, ''), '.'));

/** Ten times as much is hardly the same in another unit: beside the given 12 V, 120 mA was worked out. */
const esElMismo = (a: string, b: string): boolean =>
  cifras(a) === cifras(b) && Math.abs(Math.round(Math.log10(valor(a) / valor(b)))) !== 1;

const llano = (texto: string): string =>
  texto.replace(SUBINDICES, (d) => String(d.charCodeAt(0) - 0x2080)).replace(/[_{}]/g, '');

const nombres = (texto: string): string[] => llano(texto).match(/\p{L}[\p{L}\d′]*/gu) ?? [];

/** Tells whether a number in a text was given; of "c = 7" it has to be the value of c. */
function seDio(dados: readonly Dato[]): (numero: string, antes: string) => boolean {
  const todos = dados.map(([nombre, texto]) => ({
    nombres: new Set([...nombres(nombre), ...nombres(texto)]),
    numeros: Array.from(texto.matchAll(/\d+(?:[.,]\d+)?/g), ([n]) => n),
  }));
  return (numero, antes) => {
    const [nombre] = nombres(/^\s*(\p{L}\S*)\s*=[^=]*$/u.exec(antes)?.[1] ?? '');
    return todos.some((d) => d.numeros.some((n) => esElMismo(n, numero)) && (!nombre || d.nombres.has(nombre)));
  };
}

const SOLO_NUMERO = /^[−-]?\d+(?:[.,]\d+)?(?:\^.*)?$/;
/** So many numbers that stand by themselves, of one kind, are a scale. */
const ESCALA = 3;

/** The name that the objects of one kind share: "ts" of ts0, ts1… */
export const claseDe = ({ id = '' }: ObjetoPlano): string => id.replace(/[-_]?[\d.]+/g, '');

/** The kinds of texts that are the numbers of an axis or a gauge. */
export function escalas(objetos: readonly ObjetoPlano[]): Set<string> {
  const cuenta = new Map<string, number>();
  for (const o of objetos) {
    if (o.tipo === 'texto' && SOLO_NUMERO.test(o.txt)) cuenta.set(claseDe(o), (cuenta.get(claseDe(o)) ?? 0) + 1);
  }
  return new Set([...cuenta].flatMap(([k, n]) => (n >= ESCALA ? k : [])));
}

/**
 * What of a drawing may be handed out before it is solved. Objects that tell an answer say so (`respuesta`) and stay
 * behind; of the others, texts and names lose the numbers that nobody gave: "c = 6,2" is "c".
 */
export function soloPreguntas(
  objetos: readonly ObjetoPlano[],
  dados: readonly Dato[],
  esRespuesta: (o: ObjetoPlano) => boolean | undefined = (o) => o.respuesta,
): ObjetoPlano[] {
  const dado = seDio(dados);
  const calla = (texto: string): string => {
    for (const { 0: numero, index } of texto.matchAll(NUMERO)) {
      if (!dado(numero, texto.slice(0, index)))
        return texto
          .slice(0, index)
          .replace(/=.*|\([^()]*$/, '')
          .replace(COLA, '');
    }
    return texto;
  };
  const deEscala = escalas(objetos);
  return objetos.flatMap((entero): ObjetoPlano[] => {
    const o = entero.planteado ? ({ ...entero, ...entero.planteado } as ObjetoPlano) : entero;
    const respuesta = esRespuesta(o);
    if (respuesta) return [];
    if (respuesta === false || (o.tipo === 'texto' && deEscala.has(claseDe(o)))) return [o];
    const nombre = o.nombre && calla(o.nombre);
    if (o.tipo !== 'texto') return [nombre === o.nombre ? o : { ...o, nombre, ...(!nombre && { leyenda: false }) }];
    const txt = calla(o.txt);
    return txt ? [{ ...o, nombre, txt }] : [];
  });
}
