/*
 * Carries values between the sheet and GeoGebra in both directions, under names that the user
 * links. The spec built here is evaluated with the sheet: it reads the received names from the
 * scope, turns them into plain numbers or points, and publishes the last values GeoGebra reported.
 * What cannot be linked becomes a warning and does not stop the other links. The values to send
 * travel in the result's extra field, for the region to pass on. The dialogs write the same links
 * as text and read them back.
 */
import type { Ambito } from '../../core/evaluador/contexto';
import { isMatrix, isQuantity, Matrix, type Valor } from '../../core/evaluador/valores';
import type { EspecGrafo } from '../../core/grafo/tipos';
import { scalar } from '../../core/unidades/magnitud';
import { conAlias } from '../../math/controles/nombres';
import { type Enlace, escribeEnlaces, leeEnlaces } from '../../math/documentos/geogebra/enlaces';
import { esPunto, type ValorGgb } from '../../math/documentos/geogebra/mensajes';
import type { DatosGeoGebra } from '../../math/documentos/geogebra/registro';
import { TORV } from '../../torv';

/** What the region's formulas give GeoGebra, and what could not be linked. */
export interface Enlazado {
  envia: Record<string, ValorGgb>;
  avisos: string[];
}

/**
 * A point becomes a column: [1, 2] gives a matrix of two rows with one cell each.
 */
const aHoja = (v: ValorGgb): Valor => (typeof v === 'number' ? scalar(v) : new Matrix(v.map((n) => [scalar(n)])));

function aGgb(v: Valor): ValorGgb | null {
  // The bare si number crosses, without its unit; infinities and NaN do not cross.
  if (isQuantity(v)) return Number.isFinite(v.si) ? v.si : null;
  if (!isMatrix(v)) return null;
  const celdas = v.data.flat();
  // The matrix was flattened, so rows and columns count alike. A cell that is no quantity becomes
  // NaN and esPunto judges the whole list.
  const numeros = celdas.map((c) => (isQuantity(c as Valor) ? (c as { si: number }).si : Number.NaN));
  return esPunto(numeros) ? [...numeros] : null;
}

/** A name of the sheet, also under the one that typed formulas give to its Greek letters. */
function lee(ambito: Ambito, nombre: string): Valor | undefined {
  for (const n of conAlias(nombre)) {
    try {
      const v = ambito.get(n);
      if (v !== undefined) return v;
    } catch {
      // defined further down, or failed: not defined here
    }
  }
  return undefined;
}

/**
 * The values come from a message, so their type is checked here and not taken on faith; a numeric
 * string fails Number.isFinite.
 */
const usable = (v: unknown): v is ValorGgb => Number.isFinite(v) || esPunto(v);

/** The published names that have a value now. */
export const publicados = (
  { publica }: Pick<DatosGeoGebra, 'publica'>,
  valores: Record<string, ValorGgb>,
): Record<string, ValorGgb> =>
  Object.fromEntries(
    publica.flatMap(({ ggb, hoja }) => {
      // An own property is required, or an object named like constructor would find what every
      // object inherits.
      const v = Object.hasOwn(valores, ggb) ? valores[ggb] : undefined;
      return usable(v) ? [[hoja, v]] : [];
    }),
  );

function recibidos({ recibe }: DatosGeoGebra, ambito: Ambito): Enlazado {
  const envia: Record<string, ValorGgb> = {};
  const avisos: string[] = [];
  for (const { hoja, ggb } of recibe) {
    const v = lee(ambito, hoja);
    const dado = v === undefined ? null : aGgb(v);
    if (dado !== null) envia[ggb] = dado;
    else if (v === undefined) avisos.push(`«${hoja}» no está definida en la hoja (arriba de este GeoGebra).`);
    else avisos.push(`«${hoja}» no es un número ni un punto (x, y): GeoGebra no la puede recibir.`);
  }
  return { envia, avisos };
}

/** How a construction takes part in the sheet's calculation; null when nothing links them. */
export function especDe(
  datos: DatosGeoGebra,
  ahora: () => { valores: Record<string, ValorGgb>; listo: boolean },
): EspecGrafo | null {
  const { publica, recibe } = datos;
  // Either direction is enough to enter the calculation.
  if (publica.length + recibe.length === 0) return null;
  return {
    writes: publica.flatMap((p) => conAlias(p.hoja)),
    reads: recibe.flatMap((r) => conAlias(r.hoja)),
    evalFn(ambito) {
      // Asked at each evaluation, so one spec serves while the values and the loading state
      // change.
      const { valores: deGgb, listo } = ahora();
      const { envia, avisos } = recibidos(datos, ambito);
      const dados = publicados(datos, deGgb);
      // Each value goes out under all the aliases of its name, matching what writes declares.
      const valores = Object.fromEntries(
        Object.entries(dados).flatMap(([n, v]) => conAlias(n).map((a): [string, Valor] => [a, aHoja(v)])),
      );
      const faltan = publica.filter((p) => !Object.hasOwn(dados, p.hoja)).map((p) => `«${p.ggb}»`);
      if (faltan.length > 0) {
        const que = listo
          ? 'GeoGebra no tiene un número ni un punto llamado '
          : 'GeoGebra todavía está cargando: aún no hay ';
        // Put first because the error below shows the first warning alone.
        avisos.unshift(`${que}${faltan.join(', ')}.`);
      }
      // One published value is enough for the region not to count as failed; the warnings still go
      // in extra.
      const nada = Object.keys(valores).length === 0;
      // A single link may fill several aliases with the same value, so the first one stands for
      // the region.
      const solo = publica.length === 1 ? Object.values(valores)[0] : undefined;
      return {
        value: solo,
        valores,
        error: nada ? (avisos[0] ?? null) : null,
        display: null,
        kind: 'geogebra',
        extra: { envia, avisos } satisfies Enlazado,
      };
    },
  };
}

export const textoPublica = ({ publica }: DatosGeoGebra): string =>
  escribeEnlaces(publica.map(({ ggb, hoja }) => ({ de: ggb, a: hoja })));
export const textoRecibe = ({ recibe }: DatosGeoGebra): string =>
  escribeEnlaces(recibe.map(({ ggb, hoja }) => ({ de: hoja, a: ggb })));

/**
 * Rejected names are told to the user and the valid ones still go through.
 */
function toma(texto: string): Enlace[] {
  const { lista, malos } = leeEnlaces(texto);
  if (malos.length > 0) {
    TORV.App?.toast(`No valen como nombres: ${malos.join(', ')}.`, { tipo: 'warn', ms: 5000 });
  }
  return lista;
}

/** Asks for the links in both directions; null when the user thought better of it. */
export async function pideEnlaces(
  datos: DatosGeoGebra,
  objetos: readonly string[],
): Promise<Partial<DatosGeoGebra> | null> {
  // Names at most 25 objects; the ellipsis tells that there are more.
  const lista = objetos.slice(0, 25).join(', ') + (objetos.length > 25 ? '…' : '');
  const ayuda = lista && ` Objetos de esta construcción: ${lista}.`;
  const salen = await TORV.App?.prompt({
    title: 'GeoGebra → la hoja',
    label: `Objetos de GeoGebra que la hoja podrá usar (números y puntos; un punto llega como vector). Separados por comas; «A → P» lo llama P en la hoja.${ayuda}`,
    value: textoPublica(datos),
  });
  if (typeof salen !== 'string') return null;
  const publica = toma(salen).map(({ de, a }) => ({ ggb: de, hoja: a }));
  const entran = await TORV.App?.prompt({
    title: 'La hoja → GeoGebra',
    label:
      'Variables de la hoja que moverán GeoGebra (un número mueve un deslizador; un vector [x, y], un punto). «m → k» mueve el objeto k con la variable m.',
    value: textoRecibe(datos),
  });
  // Cancelling the second dialog keeps the first answer and leaves the received links as they
  // were.
  if (typeof entran !== 'string') return { publica };
  return { publica, recibe: toma(entran).map(({ de, a }) => ({ hoja: de, ggb: a })) };
}
