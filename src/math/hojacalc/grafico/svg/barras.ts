import { abrevia } from '../../../../core/comun/texto';
import { escala, num } from '../escala';
import type { Datos, OpcionesDibujo } from '../tipos';
import { colorDe, letra, marca, rotulo, turno } from './marca';
import {
  ANCHO_LETRA,
  bandas,
  type Caja,
  cero,
  conNombres,
  ejeX,
  ejeY,
  type Lugar,
  nombreX,
  nombreY,
  rotulosDeBandas,
} from './marco';

export const categorias = ({ x }: Datos): string[] => x.map((v) => (typeof v === 'string' ? v : num(v)));

interface Parte {
  serie: number;
  k: number;
  de: number;
  a: number;
  v: number;
}

/** From where to where each bar goes. Parts of a stack grow apart from zero. */
function partes({ series }: Datos, apiladas: boolean, hasta: number): Parte[] {
  const totales = new Map<string, number>();
  return series.flatMap(({ y }, serie) =>
    y.slice(0, hasta).flatMap((v, k): Parte[] => {
      if (v === null) return [];
      const pila = `${k}${v < 0 ? '-' : '+'}`;
      const de = apiladas ? (totales.get(pila) ?? 0) : 0;
      totales.set(pila, de + v);
      return [{ serie, k, de, a: de + v, v }];
    }),
  );
}

const escalaDe = (lista: readonly Parte[]) =>
  escala(
    lista.reduce((m, p) => Math.min(m, p.a), 0),
    lista.reduce((m, p) => Math.max(m, p.a), 0),
  );

/** The place of each series in a band: side by side, or all in the same. */
function ranura(n: number, ancho: number, apiladas: boolean): { grueso: number; desde(serie: number): number } {
  const util = ancho * 0.8;
  const grueso = apiladas ? util : util / Math.max(1, n);
  return { grueso, desde: (serie) => ancho * 0.1 + (apiladas ? 0 : serie * grueso) };
}

export function barras(datos: Datos, { tipo, hasta = datos.x.length, taller }: OpcionesDibujo, marco: Caja): string {
  const apiladas = tipo === 'apiladas';
  const nombres = categorias(datos);
  const todas = partes(datos, apiladas, datos.x.length);
  const vistas = todas.filter((p) => p.k < hasta && !(taller && datos.series[p.serie]!.calculada));
  const tumbadas = tipo === 'barras';
  const largo = nombres.reduce((n, nombre) => Math.max(n, nombre.length), 0);
  const caja = tumbadas ? { ...marco, x0: 18 + Math.min(largo, MAX_NOMBRE) * ANCHO_LETRA } : conNombres(nombres, marco);
  const banda = tumbadas ? bandas(nombres, caja.y0, caja.y1) : bandas(nombres, caja.x0, caja.x1);
  const { grueso, desde } = ranura(datos.series.length, banda.ancho, apiladas);
  const eje = escalaDe(todas);
  const texto = (p: Parte): string => rotulo(`${datos.series[p.serie]!.nombre} · ${nombres[p.k]}: ${num(p.v)}`);
  const comun = (p: Parte) => ({ fill: colorDe(p.serie), style: turno(p.k) });
  if (tumbadas) {
    const { x, dibujo } = ejeX(eje, caja);
    const lista = vistas.map((p) => {
      const ancho = Math.max(0.5, Math.abs(x(p.a) - x(p.de)));
      const lugar = { x: Math.min(x(p.de), x(p.a)), y: banda.desde(p.k) + desde(p.serie) + 1 };
      return marca(
        'rect',
        { class: 'gr-barra-h', ...lugar, width: ancho, height: Math.max(1, grueso - 2), ...comun(p) },
        texto(p),
      );
    });
    const valores = datos.series.length === 1 ? nombreX(datos.series[0]!.nombre, caja) : '';
    return (
      dibujo + valores + rotulosTumbados(nombres, banda, caja) + lista.join('') + cero(x(0), caja.y0, x(0), caja.y1)
    );
  }
  const { y, dibujo } = ejeY(eje, caja);
  const lista = vistas.map((p) => {
    const alto = Math.max(0.5, Math.abs(y(p.a) - y(p.de)));
    const lugar = { x: banda.desde(p.k) + desde(p.serie) + 1, y: Math.min(y(p.de), y(p.a)) };
    return marca(
      'rect',
      { class: 'gr-barra', ...lugar, width: Math.max(1, grueso - 2), height: alto, ...comun(p) },
      texto(p),
    );
  });
  return (
    dibujo +
    rotulosDeBandas(nombres, caja) +
    nombreX(datos.xNombre, caja, marco.y1) +
    nombreY(datos, caja) +
    lista.join('') +
    cero(caja.x0, y(0), caja.x1, y(0))
  );
}

/** Signs of a category beside its bars. */
const MAX_NOMBRE = 16;

function rotulosTumbados(
  nombres: readonly string[],
  { ancho, centro }: { ancho: number; centro: Lugar },
  { x0 }: Caja,
): string {
  const salto = Math.max(1, Math.ceil(14 / ancho));
  return nombres
    .map((n, i) => (i % salto ? '' : letra(x0 - 6, centro(i) + 4, abrevia(n, MAX_NOMBRE), { 'text-anchor': 'end' })))
    .join('');
}
