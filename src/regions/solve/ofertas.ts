import type { DudaDeCampo } from '../../core/ajenos';
import { avisoDeMiles, botonDeMiles, milesDudosos, sinSignoDeMiles } from '../../math/formulas/lectura-llana';
import { resultadoAqui } from '../math/definiciones/sitio';
import { datos } from '../math/lecturas/dudosas/datos';
import { signosDecimales } from '../math/lecturas/escrituras/signo-decimal';
import { otroAlcanceDe } from '../math/lecturas/fronteras/juez';
import { lecturaEn } from '../math/lecturas/lectura';
import type { Duda, Dudosa } from '../math/lecturas/lecturas';
import type { EstadoFormula } from '../math/vista';
import { comoSeVe } from './busca';
import type { Plan } from './ecuaciones';
import type { SolveRegion } from './region';
import type { Accion } from './tipos';

const LETRAS_MAX = 10;

/** Letters that a law takes for granted: how they are read and written. */
const DE_LIBRO: Readonly<Record<string, readonly [texto: string, latex: string]>> = {
  g: ['9,8 m/s²', '9{,}8\\,\\mathrm{m/s^2}'],
  c: ['3·10⁸ m/s', '3\\cdot10^8\\,\\mathrm{m/s}'],
  G: ['6,674·10⁻¹¹ N·m²/kg²', '6{,}674\\cdot10^{-11}\\,\\mathrm{N\\cdot m^2/kg^2}'],
};

/** Buttons that ask for one of the letters that are there. */
export function otrasLetras(r: SolveRegion, letras: readonly string[]): Accion[] {
  return letras.slice(0, LETRAS_MAX).map((letra) => ({
    icono: 'fa-magnifying-glass',
    texto: comoSeVe(letra),
    titulo: `Buscar ${comoSeVe(letra)}`,
    hace: () => r.commit({ find: comoSeVe(letra) }, 'Elegir la incógnita'),
  }));
}

/** Below y := 7, 2x + 3y = 12 may speak of another y. With units nobody doubts the value. */
export function sinValorDeHoja(r: SolveRegion, { ecuaciones, incognitas, deHoja, conUnidad }: Plan): Accion[] {
  if (ecuaciones.length > 1 || conUnidad) return [];
  const find = (letra: string): string => [...incognitas, letra].map(comoSeVe).join(', ');
  return deHoja.slice(0, 3).map((letra) => ({
    icono: 'fa-shuffle',
    texto: `«${comoSeVe(letra)}» como incógnita`,
    titulo: `Resolver sin el valor que «${comoSeVe(letra)}» tiene arriba en la hoja`,
    hace: () => r.commit({ find: find(letra) }, 'Elegir la incógnita'),
  }));
}

/** The numbers of an equation, or of the fields, that may be thousands; a field may hold a list, where commas part the values. */
export function milesAqui(r: SolveRegion): string[] {
  const { modo, given, datos = {} } = r.ahora;
  return modo ? milesDudosos(Object.values(datos).join(' ; ')) : milesDudosos(given.join(' ; '), signosDecimales(r));
}

/** 1.250 was read as 1,25, in an equation or in a field: one press makes it one thousand two hundred and fifty. */
export function ofertasDeMiles(r: SolveRegion): Accion[] {
  const miles = milesAqui(r);
  if (miles.length === 0) return [];
  const hace = (): void => {
    const { modo, given, datos = {} } = r.ahora;
    const campos = Object.entries(datos).map(([k, v]) => [k, sinSignoDeMiles(v, miles)]);
    const escrito = modo
      ? { datos: Object.fromEntries(campos) }
      : { given: given.map((t) => sinSignoDeMiles(t, miles)) };
    r.commit(escrito, 'Quitar el signo de los miles');
  };
  return [{ icono: 'fa-pen', texto: botonDeMiles(miles), titulo: avisoDeMiles(miles)!, hace }];
}

/** «y = 1/2x» was read as it is drawn, 1/(2x): what is said of it, and one press for the other reading. */
export function conFraccion(r: SolveRegion): { notas: string[]; ofertas: Accion[] } {
  const otras = r.ahora.given.map((latex) => otroAlcanceDe(latex, r));
  const { aviso, otra } = otras.find((o) => o !== null) ?? {};
  if (!aviso || !otra) return { notas: [], ofertas: [] };
  const hace = (): void =>
    r.commit(
      { given: r.ahora.given.map((latex, i) => otras[i]?.otra?.latex ?? latex) },
      'Leer la fracción de otro modo',
    );
  return { notas: [aviso], ofertas: [{ icono: 'fa-pen', texto: otra.boton, titulo: otra.ayuda, hace }] };
}

/** What the sheet's formulas tell of an equation, whoever solves it. */
const DUDAS: readonly Dudosa[] = [datos.baseDeLogaritmo, datos.porcentaje];

function dudasDe(latex: string, sitio: SolveRegion): Duda[] {
  const { id, doc } = sitio;
  const lee = lecturaEn({ id, doc });
  const _st = lee(latex);
  const lastResult = (_st && resultadoAqui(_st, { id, doc })) as EstadoFormula['lastResult'];
  const e = { latex, id, doc, _st, lastResult, editing: false, parseError: null, formato: null, _symbolic: null };
  return DUDAS.flatMap((d) => d.lee(e, lee) ?? []);
}

/** «log(x+1,5) = 2» was solved in base 5, and x + 21 % = 145 with x + 0,21: that is said, with one press for what was meant. */
export function comoEnLaHoja(r: SolveRegion): { notas: string[]; ofertas: Accion[] } {
  const dudas = r.ahora.given.flatMap((latex, i) => dudasDe(latex, r).map((d) => ({ ...d, i })));
  return {
    notas: dudas.flatMap(({ aviso }) => aviso ?? []),
    ofertas: dudas.flatMap(({ otra, i }) => {
      if (!otra) return [];
      const hace = (): void => r.commit({ given: r.ahora.given.with(i, otra.latex) }, 'Leer la ecuación de otro modo');
      return { icono: 'fa-pen', texto: otra.boton, titulo: otra.ayuda, hace };
    }),
  };
}

/** g without a value, and the one that every book gives it. */
export function conSuValor(r: SolveRegion, letra: string): Accion[] {
  const valor = Object.hasOwn(DE_LIBRO, letra) ? DE_LIBRO[letra]! : null;
  if (!valor) return [];
  const hace = (): void => r.commit({ given: [...r.ahora.given, `${letra}=${valor[1]}`] }, 'Añadir una ecuación');
  return [{ icono: 'fa-plus', texto: `${letra} = ${valor[0]}`, titulo: `Añadir el valor de ${letra}`, hace }];
}

/** A field of an operation that can be read in two ways, and one press for the other. */
export const otraLectura = (r: SolveRegion, dudas: readonly DudaDeCampo[]): Accion[] =>
  dudas.map(({ texto, aviso, boton, otra }) => ({
    icono: 'fa-pen',
    texto: boton,
    titulo: aviso,
    hace() {
      const datos = Object.entries(r.ahora.datos ?? {}).map(([k, v]) => [k, v === texto ? otra : v]);
      r.commit({ datos: Object.fromEntries(datos) }, 'Leer el campo de otro modo');
    },
  }));
