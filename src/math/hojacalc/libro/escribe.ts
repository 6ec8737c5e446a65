import type { CellObject, WorkSheet } from '@e965/xlsx';
import { calendarioDe, diaDe } from './fechas';
import { claveFmt, decimalesDe } from './formato';
import { codigoDeFormato, type Libreria } from './libreria';
import { colLetras } from './notacion';
import { porcentajeEntero } from './porcentaje';
import { logicoEs, numeroEntero } from './texto';
import type { CeldaCal, FormatoCelda, HojaCal, Libro } from './tipos';

/** Error codes that files know, with the number that stands for each. */
const ERRORES: Readonly<Record<string, number>> = {
  '#NULL!': 0x00,
  '#DIV/0!': 0x07,
  '#VALUE!': 0x0f,
  '#REF!': 0x17,
  '#NAME?': 0x1d,
  '#NUM!': 0x24,
  '#N/A': 0x2a,
};

const MAX_NOMBRE = 31;

/** The names that the sheets get in a file, where they are shorter, hold fewer signs and differ in more than case. */
export function nombresDeArchivo(nombres: readonly string[]): string[] {
  const usados = new Set<string>(['history']);
  return nombres.map((nombre, i) => {
    const limpio = nombre.replace(/[\\/?*[\]:]/g, ' ').slice(0, MAX_NOMBRE);
    const base = limpio.replace(/^[\s']+|[\s']+$/g, '') || `Hoja ${i + 1}`;
    let libre = base;
    for (let k = i + 1; usados.has(libre.toLowerCase()); k++) libre = `${base.slice(0, 27)} ${k}`.slice(0, MAX_NOMBRE);
    usados.add(libre.toLowerCase());
    return libre;
  });
}

const codigoDeFecha = (dia: number): string =>
  dia < 60 ? '[h]:mm:ss' : Number.isInteger(dia) ? 'dd/mm/yyyy' : 'dd/mm/yyyy hh:mm';

function valorDe([t, v]: CeldaCal): Pick<CellObject, 't' | 'v' | 'z'> | null {
  switch (t) {
    case 'n':
    case 'b':
    case 's':
      return { t, v: v! };
    case 'd': {
      const dia = diaDe(String(v));
      if (Number.isNaN(dia)) return { t: 's', v: String(v) };
      return { t: 'n', v: dia, z: codigoDeFecha(dia) };
    }
    case 'e':
      return Object.hasOwn(ERRORES, String(v)) ? { t, v: ERRORES[String(v)]! } : { t: 's', v: String(v) };
    case 'f':
      return null;
  }
}

function celdaLib(celda: CeldaCal | null, fmt: FormatoCelda | undefined): CellObject | undefined {
  if (!celda) return undefined;
  const [t, v, , f] = celda;
  const valor = valorDe(celda);
  const propio = typeof v === 'number' && fmt ? codigoDeFormato(fmt, decimalesDe(fmt)) : undefined;
  const porcentaje = porcentajeEntero(celda);
  const decimales = /[.,](\d+)\s*%$/.exec(porcentaje ?? '')?.[1]?.length ?? 0;
  const pct = porcentaje ? codigoDeFormato({ nf: 'pct' }, decimales) : undefined;
  const z = propio ?? pct ?? (t === 'n' && calendarioDe(celda) ? codigoDeFecha(Number(v)) : undefined);
  // A result that the format does not know is left out: who opens the file works it out.
  const sinValor = !valor || t === 'd' || (t === 'e' && valor.t !== 'e');
  if (f !== undefined && sinValor) return { t: 'z', f };
  return valor ? { ...valor, ...(z && { z }), ...(f !== undefined && { f }) } : undefined;
}

const medidas = (de: HojaCal['anchos'], clave: 'wpx' | 'hpx'): Record<string, number>[] => {
  const lista: Record<string, number>[] = [];
  for (const [i, px] of Object.entries(de ?? {})) lista[Number(i)] = { [clave]: px };
  return lista;
};

function hojaLib(hoja: HojaCal): WorkSheet {
  const filas = hoja.celdas.map((fila, r) => fila.map((celda, c) => celdaLib(celda, hoja.fmt?.[claveFmt(r, c)])));
  return {
    // the writer asks for the first row of a sheet that has none
    '!data': filas.length > 0 ? filas : [[]],
    '!ref': `A1:${colLetras(Math.max(0, hoja.ncol - 1))}${Math.max(1, hoja.nfil)}`,
    ...(hoja.anchos && { '!cols': medidas(hoja.anchos, 'wpx') }),
    ...(hoja.altos && { '!rows': medidas(hoja.altos, 'hpx') }),
  } as unknown as WorkSheet;
}

/** The bytes of an .xlsx file. The formulas must be ready for it. */
export function escribeXlsx(lib: Libreria, libro: Libro): ArrayBuffer {
  const nuevo = lib.utils.book_new();
  const nombres = nombresDeArchivo(libro.hojas.map((h) => h.nombre));
  libro.hojas.forEach((hoja, i) => {
    lib.utils.book_append_sheet(nuevo, hojaLib(hoja), nombres[i]);
  });
  // as an «array» the library would first write them all into a text
  const bytes = lib.write(nuevo, { type: 'buffer', bookType: 'xlsx', compression: true }) as Uint8Array;
  return new Uint8Array(bytes).buffer;
}

// Other programs would run such a text as a formula.
const PARECE_FORMULA = /^[=+\-@\t\r]/;

function campo(celda: CeldaCal | null): string {
  if (!celda) return '';
  const [t, v, mostrado] = celda;
  if (t === 'n') return calendarioDe(celda) ? mostrado! : (porcentajeEntero(celda) ?? numeroEntero(v as number));
  if (t === 'b') return logicoEs(v);
  if (t === 'd') return mostrado ?? String(v).slice(0, 10);
  if (t === 'f') return '';
  const texto = t === 's' && PARECE_FORMULA.test(String(v)) ? `'${v}` : String(v);
  return /[;"\r\n]|^\s|\s$/.test(texto) ? `"${texto.replaceAll('"', '""')}"` : texto;
}

/** The sheet's values as a Spanish spreadsheet writes them: «;» between fields and the decimal comma. */
export const aCsv = (hoja: HojaCal): string => hoja.celdas.map((fila) => `${fila.map(campo).join(';')}\r\n`).join('');
