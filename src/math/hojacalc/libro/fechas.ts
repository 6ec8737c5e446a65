const DIA = 86_400_000;
/** The first of January of 1970, in days since 30 December 1899. */
const EPOCA = 25_569;

/** The day number that formulas calculate with; NaN when the text is no date. */
export const diaDe = (iso: string): number => Date.parse(iso) / DIA + EPOCA;

/** To the second: day numbers have no more digits than that. */
export const isoDe = (dia: number): string => {
  const ms = Math.round(((dia - EPOCA) * DIA) / 1000) * 1000;
  return Math.abs(ms) <= 8.64e15 ? new Date(ms).toISOString() : String(dia);
};

/** «2024-03-12 08:30»: without the time at midnight. */
export function fechaCorta(iso: string): string {
  const [fecha = '', hora = ''] = iso.split('T');
  const conSegundos = hora.slice(0, 8);
  if (!hora || conSegundos === '00:00:00') return fecha;
  return `${fecha} ${conSegundos.endsWith(':00') ? conSegundos.slice(0, 5) : conSegundos}`;
}

const ESCRITA = /^(\d{1,2})[/.-](\d{1,2})[/.-](\d{2}|\d{4})(?:\s+(\d{1,2}):(\d{2})(?::(\d{2}))?)?$/;

/** The day number of «12/03/2024» or «2024-03-12»; null for another text. */
export function diaEscrito(texto: string): number | null {
  const limpio = texto.trim();
  const [, d, m, a, h = 0, min = 0, s = 0] = ESCRITA.exec(limpio) ?? [];
  if (d) {
    const anno = Number(a) + (a!.length === 2 ? (Number(a) < 30 ? 2000 : 1900) : 0);
    const f = new Date(Date.UTC(anno, Number(m) - 1, Number(d), Number(h), Number(min), Number(s)));
    return f.getUTCDate() === Number(d) && f.getUTCMonth() === Number(m) - 1 ? diaDe(f.toISOString()) : null;
  }
  const dia = /^\d{4}-\d\d-\d\d(T.*)?$/.test(limpio) ? diaDe(limpio) : Number.NaN;
  return Number.isNaN(dia) ? null : dia;
}
