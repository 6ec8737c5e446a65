import type { ClaseTrazo, SerieTrazo, TrazoGrafica, VistaGrafica } from '../../../core/ajenos';
import { numeroEscrito } from '../../../core/comun/bloque';
import type { GrafoHoja } from '../../../core/documento/tipos';
import type { Aviso } from '../../../core/evaluador/contexto';
import { evaluate } from '../../../core/evaluador/despacho';
import { conLocales } from '../../../core/grafo/ambito';
import type { EspecGrafo } from '../../../core/grafo/tipos';
import { scalar } from '../../../core/unidades/magnitud';
import { motivoDe } from '../../../kits/comun';
import type { P2, Ventana } from '../../../kits/plano/tipos';
import { unComplejo } from '../../../math/calculo/riemann/lectores';
import { cortes } from '../../../math/curvas/funciones';
import { type Cruzable, cruces } from '../../../math/curvas/funciones/cruces';
import { partePorIgual } from '../../../math/curvas/plot-comando/parentesis';
import { DE_DATOS } from '../../../math/curvas/plot-comando/trazo';
import {
  avisoDeEscritura,
  avisoDeLetra,
  avisosDeLectura,
  type Hoja,
  lecturasDe,
  nombreDeHoja,
  nombresDeFormula,
} from '../../../math/formulas/lectura-llana';
import { letrasQuietas } from '../../../math/formulas/variable-sugerida';
import { avisoDeRadianes } from '../../math/lecturas/grados/sin-pulsar';
import type { Lugar } from '../tipos';
import { area, campo, horizontal, suma, vertical } from './calculo';
import { type Explicita, ecuacion, fx, gy, param, polar, ponRotulo, type Trazada, trozos } from './curvas';
import { argand, barras, histograma, ojiva, poligono, puntos, vectores } from './datos';
import { distribucion } from './distribucion';
import { CON_DOS, localesDe, nodoDe } from './lee';
import { Obra, serieVacia } from './obra';
import { nuevoGasto } from './sonda';

const CLASES: Readonly<Record<ClaseTrazo, (o: Obra) => Explicita | Trazada | null>> = {
  fx,
  gy,
  param,
  polar,
  implicita: ecuacion,
  trozos,
  puntos,
  campo,
  area,
  vector: vectores,
  argand,
  riemann: suma,
  vline: vertical,
  hline: horizontal,
  histograma,
  poligono,
  ojiva,
  barras,
  distribucion,
};

/** A window in the numbers of the data: the edges of a logarithmic axis are exponents. */
export function dominio(v: VistaGrafica): Ventana {
  const de = (x: number, log: boolean): number => (log ? 10 ** x : x);
  return { x0: de(v.x0, v.logx), x1: de(v.x1, v.logx), y0: de(v.y0, v.logy), y1: de(v.y1, v.logy) };
}

const trazada = (c: Explicita | Trazada): Cruzable => ('f' in c ? { pts: c.m.pts, en: (x, y) => y - c.f(x) } : c);

const cortesDe = (a: Explicita | Trazada, b: Explicita | Trazada): P2[] =>
  'f' in a && 'f' in b ? cortes(a.f, a.m, b.f, b.m) : cruces(trazada(a), trazada(b), [a.obra.ancho, a.obra.alto]);

function ponCortes(curvas: readonly (Explicita | Trazada)[]): void {
  for (const [i, a] of curvas.entries()) {
    for (const b of curvas.slice(i + 1)) {
      for (const p of cortesDe(a, b)) {
        const { obra } = a;
        obra.pon({ f: 'puntos', pts: [p], simbolo: 'diamond', radio: 5, apoyo: 'ok', leyenda: false });
        ponRotulo(obra, p, `corte (${obra.x(p[0])}; ${obra.y(p[1])})`, 'ok');
      }
    }
  }
}

/** Kinds whose shapes are the same however high the window is. */
const SIN_ALTO: ReadonlySet<string> = new Set(
  'fx param polar puntos vector argand histograma poligono ojiva hline'.split(' '),
);
/** A window this much lower shows bends that the samples passed over. */
const MAS_BAJA = 0.25;

/** Which samples hold in a window of other heights: what moves with a value is not worked out twice. */
export function siguenValiendo(
  traces: readonly TrazoGrafica[],
  series: readonly SerieTrazo[],
  antes: VistaGrafica,
  ahora: VistaGrafica,
): (SerieTrazo | null)[] {
  const [D, E] = [dominio(antes), dominio(ahora)];
  const baja = E.y1 - E.y0 < MAS_BAJA * (D.y1 - D.y0);
  return traces.map((t, i) => (baja || t.notables || t.asintotas || !SIN_ALTO.has(t.tipo) ? null : series[i]!));
}

/**
 * What is drawn of every curve in a window. A curve that fails tells why and stops no other. `hechas`: samples that hold
 * already; with crossings all are taken anew.
 */
export function muestrea(
  traces: readonly TrazoGrafica[],
  vista: VistaGrafica,
  lugar: Lugar,
  intersec = false,
  hechas: readonly (SerieTrazo | null)[] = [],
): SerieTrazo[] {
  const D = dominio(vista);
  const gasto = nuevoGasto();
  const curvas: (Explicita | Trazada)[] = [];
  const series = traces.map((t, i): SerieTrazo => {
    if (!t.visible) return { ...serieVacia(), oculto: true };
    if (hechas[i] && !intersec) return hechas[i];
    try {
      const obra = new Obra(t, i, D, lugar, gasto, vista.logx);
      const hace = Object.hasOwn(CLASES, t.tipo) ? CLASES[t.tipo as ClaseTrazo] : undefined;
      if (!hace) throw new Error(`Esta versión no sabe dibujar un trazo de clase «${t.tipo}».`);
      const curva = hace(obra);
      if (curva) curvas.push(curva);
      // 1/(2x) also fails at 0: how it was read is said first
      const { serie } = obra;
      if (!serie.error && !serie.falta)
        serie.aviso =
          [t.expr, t.expr2, ...t.piezas.map(({ expr }) => expr)].map(avisoDeEscritura).find(Boolean) ??
          avisoDeLetra(t.expr, lugar.ambito) ??
          serie.aviso;
      return obra.serie;
    } catch (error) {
      return { ...serieVacia(), error: motivoDe(error) };
    }
  });
  if (intersec) ponCortes(curvas);
  return series;
}

/** A value that is only counted in a unit, as a circuit draws its current: I_E1/(1 mA) is level as I_E1 alone is. */
const EN_UNIDAD = /^\w+\/\(1 \S+\)$/;

/** The letters that the only curve of a plot may have been meant to run over, where it is level: I = 12/R below R := 4 Ω. */
export function quietasEn([t, otra]: readonly TrazoGrafica[], lugar: Lugar): string[] {
  if (!t || otra || t.tipo !== 'fx' || EN_UNIDAD.test(t.expr)) return [];
  try {
    const ley = nodoDe(t.expr, localesDe(t), lugar);
    return ley && ley.type !== 'id' ? letrasQuietas([ley], localesDe(t)[0]!, lugar.ambito) : [];
  } catch {
    return [];
  }
}

/** Why a plot is empty; null when something was drawn. */
export const errorDeTodas = (series: readonly SerieTrazo[]): string | null =>
  series.some((s) => s.formas.length) ? null : (series.find((s) => s.error)?.error ?? null);

type Texto = readonly [string, readonly string[]];

/** The texts of a curve that may name values of the sheet, each with its own names. */
function textosDe(t: TrazoGrafica): Texto[] {
  const locales = localesDe(t);
  const con = (textos: readonly string[]): Texto[] => textos.map((x) => [x, locales]);
  if (t.tipo === 'trozos') return con(t.piezas.map((p) => p.expr));
  if (t.tipo === 'implicita') return con(partePorIgual(t.expr) ?? [t.expr]);
  if (t.tipo === 'argand') return t.datos.split(/[;\n]+/).flatMap((x): Texto[] => (unComplejo(x) ? [] : [[x, []]]));
  if (DE_DATOS.has(t.tipo)) return nombreDeHoja(t.datos.trim()) ? [[nombresDeFormula(t.datos.trim()), []]] : [];
  if (t.tipo === 'distribucion') {
    const valores = [t.par1, t.par2, t.par3, t.desde, t.hasta];
    return valores.flatMap((v): Texto[] =>
      typeof v === 'string' && v.trim() && Number.isNaN(numeroEscrito(v)) ? [[v, []]] : [],
    );
  }
  return con([t.expr, CON_DOS.has(t.tipo) ? t.expr2 : ''].filter(Boolean));
}

/**
 * What tells the letter that a curve runs over: all that it is written with, as one formula, and the sheet. The letter
 * that it has runs also where the sheet knows it; where a second one runs, that one is taken.
 */
export function paraVariable(t: TrazoGrafica, hoja: Hoja): [texto: string, hoja: Hoja] {
  const texto = textosDe(t)
    .map(([formula]) => formula)
    .join(' + ');
  if (t.tipo === 'fx' || t.tipo === 'gy') return [texto, hoja];
  const [suya, otra] = localesDe(t);
  return [
    texto,
    {
      isFunction: (n) => !!hoja.isFunction?.(n),
      esVariable: (n) => n !== suya && (n === otra || !!hoja.esVariable?.(n)),
      tieneValor: (n) => !!hoja.tieneValor?.(n),
    },
  ];
}

/** Letters that may run without being named. Any other one is a number that is still to come: y' = −k·y, r = a. */
const CORREN: Partial<Record<string, RegExp>> = { implicita: /^[xt]$/, campo: /^[xt]$/, polar: /^[xtα-ω]$/ };

export const puedeCorrer = (tipo: string, letra: string): boolean => CORREN[tipo]?.test(letra) ?? true;

/** The names of the sheet with which a plot is drawn again. */
export const lecturas = (
  traces: readonly TrazoGrafica[],
  hoja: Hoja,
): Pick<EspecGrafo, 'reads' | 'funcs' | 'posibles'> => lecturasDe(traces.flatMap(textosDe), hoja);

/** What the curves say of an angle that may be meant in degrees: the first of them that has one. */
export function radianesEn(traces: readonly TrazoGrafica[], lugar: Lugar, id: string, graph: GrafoHoja): string {
  for (const t of traces) {
    if (!t.visible || DE_DATOS.has(t.tipo)) continue;
    for (const [texto, locales] of textosDe(t)) {
      try {
        const nodo = nodoDe(texto, locales, lugar);
        const dice = nodo && avisoDeRadianes(nodo, locales, id, graph);
        if (dice) return dice;
      } catch {
        // the curve itself says what is wrong with it
      }
    }
  }
  return '';
}

/** «3 m·x» below a mass m: how a letter of a curve was taken, where a unit is near. */
export function lecturaEn(traces: readonly TrazoGrafica[], { ambito, ctx, hoja }: Lugar): string {
  for (const t of traces) {
    if (!t.visible || DE_DATOS.has(t.tipo)) continue;
    for (const [texto, locales] of textosDe(t)) {
      const avisos: Aviso[] = [];
      try {
        const nodo = nodoDe(texto, locales, { ambito, hoja });
        const uno = conLocales(ambito, Object.fromEntries(locales.map((n) => [n, scalar(1)])));
        if (nodo) evaluate(nodo, uno, { ...ctx, avisos });
      } catch {
        // the curve itself says what is wrong with it
      }
      const [dice] = avisosDeLectura(
        avisos.filter(({ lectura }) => lectura?.nombre),
        texto,
      );
      if (dice) return dice;
    }
  }
  return '';
}
