import { criterio } from '../criterio';
import { esError, esRango, plano, VACIO, type ValorHC } from '../valores';
import { DIV, type Funcion, media, suma, VALOR } from './base';

type Resume = (elegidos: number[]) => ValorHC;

const FORMAS = {
  'SUMAR.SI': 'SUMAR.SI(rango; criterio; [rango_suma])',
  'PROMEDIO.SI': 'PROMEDIO.SI(rango; criterio; [rango_promedio])',
};

/** The numbers that stand where a range meets its criterion. */
const deUno =
  (forma: string, resume: Resume): Funcion =>
  (args) => {
    const [rango, como, de = rango] = args;
    if (args.length < 2 || args.length > 3) return VALOR(forma);
    const vale = criterio(como!);
    const valores = plano(de!);
    const elegidos: number[] = [];
    for (const [i, v] of plano(rango!).entries()) {
      const n = valores[i];
      if (typeof n === 'number' && vale(v)) elegidos.push(n);
    }
    return resume(elegidos);
  };

/** The positions at which every range meets its own criterion; an error when their sizes differ. */
function posiciones(pares: readonly ValorHC[], n: number): number[] | ReturnType<typeof VALOR> {
  if (pares.length === 0 || pares.length % 2 === 1) return VALOR('cada rango lleva su criterio');
  let quedan = Array.from({ length: n }, (_, i) => i);
  for (let k = 0; k < pares.length; k += 2) {
    const lista = plano(pares[k]!);
    if (lista.length !== n) return VALOR('los rangos no tienen el mismo tamaño');
    const vale = criterio(pares[k + 1]!);
    quedan = quedan.filter((i) => vale(lista[i]!));
  }
  return quedan;
}

const deVarios =
  (resume: Resume): Funcion =>
  ([de, ...pares]) => {
    if (de === undefined) return VALOR('faltan los rangos');
    const valores = plano(de);
    const donde = posiciones(pares, valores.length);
    if (!Array.isArray(donde)) return donde;
    return resume(donde.flatMap((i) => (typeof valores[i] === 'number' ? valores[i] : [])));
  };

const promedio: Resume = (l) => (l.length > 0 ? media(l) : DIV('ningún valor cumple el criterio'));
const extremo =
  (mejor: (a: number, b: number) => number): Resume =>
  (l) =>
    l.length > 0 ? l.reduce((a, b) => mejor(a, b)) : 0;

export const condicionales: Record<string, Funcion> = {
  SUMIF: deUno(FORMAS['SUMAR.SI'], suma),
  AVERAGEIF: deUno(FORMAS['PROMEDIO.SI'], promedio),
  SUMIFS: deVarios(suma),
  AVERAGEIFS: deVarios(promedio),
  MINIFS: deVarios(extremo(Math.min)),
  MAXIFS: deVarios(extremo(Math.max)),
  COUNTIF: (args) => {
    if (args.length !== 2) return VALOR('CONTAR.SI(rango; criterio)');
    const vale = criterio(args[1]!);
    return plano(args[0]!).filter(vale).length;
  },
  COUNTIFS: (pares) => {
    const donde = posiciones(pares, plano(pares[0] ?? VACIO).length);
    return Array.isArray(donde) ? donde.length : donde;
  },
  COUNT: (args) =>
    args.reduce<number>(
      (n, arg) =>
        n + plano(arg).filter((v) => typeof v === 'number' || (!esRango(arg) && typeof v === 'boolean')).length,
      0,
    ),
  COUNTA: (args) => args.reduce<number>((n, arg) => n + plano(arg).filter((v) => v !== VACIO).length, 0),
  COUNTBLANK: (args) =>
    args.reduce<number>((n, arg) => n + plano(arg).filter((v) => v === VACIO || v === '').length, 0),
  AVERAGEA: (args) => {
    const valores = args.flatMap(plano).filter((v) => v !== VACIO);
    const malo = valores.find(esError);
    if (malo) return malo;
    return valores.length > 0
      ? media(valores.map((v) => (typeof v === 'string' ? 0 : Number(v))))
      : DIV('no hay valores');
  },
};
