/*
 * Builds the clickable periodic table: the text and colour class of each cell, and beside it a
 * grid with the atomic number that a click opens. The layout comes from rejilla(), whose rows hold
 * elements or null. A scale, by family or by property, turns an element into a class, and a marked
 * element overrides it. The written rows and the click grid are made from the same layout and must
 * keep the same shape.
 */
import { motivoDe } from '../../kits/comun';
import { type ElementoQuimico, TablaPeriodica } from '../../math/tabla-periodica';
import { type CeldaLab, type ChipLab, LabRegion } from '../../regions/lab';
import type { PeriodicaLab } from '.';
import { type ClavePropiedad, propiedadDe, type ResultadoTabla } from './escribe';

const { ELEMENTOS, FAMILIAS, HUECOS, busca, propiedad, rejilla, valencia } = TablaPeriodica;
const { cif } = LabRegion;

/** Where a narrow cell may break a name: in-vi-si-ble hyphens. */
const porSilabas = (nombre: string): string =>
  nombre.replace(
    /([aeiouáéíóú][nrslmcptb]?)(?=(?:[bcdfgpt][lr]|[clr]h|ll|rr|[b-df-hj-np-tv-zñ])[aeiouáéíóú])/gi,
    '$1\u00AD',
  );

/**
 * Bands are numbered from 0, so the classes run from banda-0 to banda-5.
 */
export const BANDAS = 6;
const COLUMNAS = Array.from({ length: 18 }, (_, i) => String(i + 1));
const PERIODOS = 7;

/** What is written in the cell of an element. */
const ROTULOS = {
  simbolo: (e: ElementoQuimico) => e.simbolo,
  z: (e: ElementoQuimico) => String(e.z),
  masa: (e: ElementoQuimico) => cif(e.masa, 5),
  nombre: (e: ElementoQuimico) => porSilabas(e.nombre),
  valencia: (e: ElementoQuimico) => String(valencia(e.z)),
};

/**
 * How elements are coloured: a class for each, and a chip with the range when the scale has one.
 */
interface Escala {
  clase(e: ElementoQuimico): string;
  chip?: ChipLab;
}

/** As many different values in each band, so that a few great ones leave the others their colours. */
function porPropiedad(k: ClavePropiedad): Escala {
  const valores = ELEMENTOS.map((e) => propiedad(e, k)).filter((x) => x !== null);
  const distintos = [...new Set(valores)].sort((a, b) => a - b);
  // Bands go by rank among the different values, not by size. With 12 values, ranks 0 and 1 fall
  // in band 0 and rank 11 in floor(66 / 12) = 5; as i stays below the length, 6 is never reached.
  // With fewer than six values some bands stay unused: three give 0, 2 and 4.
  const banda = new Map(distintos.map((x, i) => [x, Math.floor((BANDAS * i) / distintos.length)]));
  const { uni } = propiedadDe(k);
  return {
    // The map is keyed by value, so equal values share a band, and a null finds no entry and gets
    // 'sindato'.
    clase: (e) => `${banda.has(propiedad(e, k)!) ? `banda-${banda.get(propiedad(e, k)!)}` : 'sindato'}`,
    chip: {
      rot: `de ${cif(distintos[0], 4)} a ${cif(distintos.at(-1), 4)}${uni && ` ${uni}`}`,
      txt: `${valores.length} con dato`,
    },
  };
}

const PORFAMILIA: Escala = { clase: (e) => `fam-${e.familia}` };

/**
 * A search that fails becomes a warning, so the table is still drawn without a mark.
 */
function buscado(texto: string): { marcado?: ElementoQuimico; aviso?: string } {
  if (!texto) return {};
  try {
    return { marcado: busca(texto) };
  } catch (error) {
    return { aviso: motivoDe(error) };
  }
}

const hueco = (fila: number, col: number): CeldaLab => {
  // Row and column count from 0 and leave out the column of periods.
  const txt = HUECOS.find((h) => h.fila === fila && h.col === col)?.txt;
  return txt ? { txt, clase: 'hueco-f' } : { txt: '', clase: 'hueco' };
};

export function tabla(lab: PeriodicaLab): ResultadoTabla {
  const rotulo = ROTULOS[lab.val('escribe') || 'simbolo'];
  const color = lab.val('color') || 'familia';
  const { marcado, aviso } = buscado(lab.val('marca').trim());
  const escala = color === 'familia' ? PORFAMILIA : porPropiedad(color);
  const filas = rejilla();
  // The mark is compared by identity, so busca has to return the same object that the grid holds,
  // not a copy.
  const celda = (e: ElementoQuimico | null, i: number, j: number): CeldaLab =>
    e ? { txt: rotulo(e), clase: e === marcado ? 'marcado' : escala.clase(e) } : hueco(i, j);
  const leyenda =
    color === 'familia'
      ? Object.values(FAMILIAS)
          .map((f) => f.nombre)
          .join(' · ')
      : 'El color va de menos (claro) a más (oscuro); gris = sin dato';
  // Rows past the seventh get no period number. Each row of clicks starts with a null to match the
  // period column; without it every click would open the neighbour of the element shown.
  return {
    ...(aviso && { aviso }),
    resultados: [
      { rot: 'elementos', txt: '118' },
      { rot: 'periodos', txt: '7' },
      { rot: 'grupos', txt: '18' },
      ...(marcado
        ? [
            { rot: 'resaltado', txt: `${marcado.simbolo} · ${marcado.nombre}`, clase: 'ok' },
            {
              rot: 'está en',
              txt: `periodo ${marcado.periodo}, ${marcado.grupo === null ? 'bloque f' : `grupo ${marcado.grupo}`}`,
            },
          ]
        : []),
      ...(escala.chip ? [escala.chip] : []),
    ],
    tabla: {
      cab: ['', ...COLUMNAS],
      filas: filas.map((fila, i) => [i < PERIODOS ? String(i + 1) : '', ...fila.map((e, j) => celda(e, i, j))]),
    },
    clics: filas.map((fila) => [null, ...fila.map((e) => e?.z ?? null)]),
    nota: `Haz clic en cualquier elemento y sale su ficha (con el teclado: las flechas mueven y la tecla Intro abre). ${leyenda}. La primera columna es el periodo. Las dos filas de abajo son los lantánidos (57–71) y los actínidos (89–103), que en la tabla larga irían dentro del grupo 3.`,
  };
}
