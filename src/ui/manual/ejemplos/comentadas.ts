/*
 * Turns the list COMENTADAS into sheets of worked examples, keyed by id. When a sheet is asked
 * for, its areas are looked up by part, construyeEjemplos makes the regions, and papel adds the
 * page settings. Part 03 alone also gets the cover and the header, which share their colour and
 * typeface.
 */
import type { Trozo } from '../../../core/ajenos';
import type { Meta } from '../../../core/documento/tipos';
import { EJEMPLOS_COMENTADOS } from '../../../datos/ejemplos-comentados';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { COMENTADAS } from '../comentadas';
import { construyeEjemplos, type Portada } from '../hojas/comentada';
import { MARGENES, pagina } from '../hojas/pagina';
import type { HojaEjemplo, Hojas } from '../tipos';

/** Its contrast on paper is 6.2 to 1. */
const VIOLETA = '#6b4fb5';
const LETRA = 'var(--letra-alegreya)';

const PORTADA: Portada = {
  letra: LETRA,
  color: VIOLETA,
  color2: '#be185d',
  sub: 'límites · derivadas · integrales · series · vectores · circuitos · ecuaciones diferenciales',
};

/**
 * llano joins the pieces with nothing between them, so the space after the dot has to be part of
 * the text.
 */
const IZQUIERDA: Trozo[] = [
  { t: 'Ejemplos comentados · ', b: 1, z: 13 },
  { t: 'Cálculo', b: 1, i: 1, z: 15, c: VIOLETA },
];
const DERECHA: Trozo[] = [
  { t: '∫ f(x) dx', b: 1, z: 13, c: VIOLETA },
  { t: ' · vectores · circuitos · EDO', i: 1, z: 12 },
];
const llano = (trozos: readonly Trozo[]): string => trozos.map((t) => t.t).join('');

/** Plain paper; a header and a footer take their place from the margins. */
const papel = (hf?: object): Meta => ({
  ...pagina('ninguna', hf && { margenes: { ...MARGENES, arriba: 24, abajo: 22 }, hf: EncabezadoPie.sanea(hf) }),
  fondo: { id: 'liso', paso: 24, color: null, opacidad: 1 },
});

/**
 * The header text goes in twice, plain in enc and styled in rico, both from the same arrays so
 * that the two can't differ.
 */
const ENCABEZADO = {
  diseno: 'ejes',
  color: VIOLETA,
  letra: LETRA,
  enc: { izq: llano(IZQUIERDA), der: llano(DERECHA) },
  rico: { enc: { izq: IZQUIERDA, der: DERECHA } },
  num: { alinea: 'der', formato: 'guiones', estilo: { b: 1, z: 13, c: VIOLETA } },
};

/** The six sheets of worked examples. */
export const HOJAS_COMENTADAS: Hojas = Object.fromEntries(
  COMENTADAS.map(({ id, parte, nombre, corto }) => [
    id,
    (): HojaEjemplo => {
      // A part with no data yields an empty list, and the sheet is still built.
      const { areas = [] } = EJEMPLOS_COMENTADOS.find((p) => p.parte === parte) ?? {};
      // Parts are compared as text, so the leading zero matters.
      const conPortada = parte === '03';
      const { regions } = construyeEjemplos(areas, { titulo: nombre, portada: conPortada ? PORTADA : undefined });
      // The tab takes the short name, while the heading inside uses the full one.
      return { title: corto, regions, meta: papel(conPortada ? ENCABEZADO : undefined), encajar: true };
    },
  ]),
);
