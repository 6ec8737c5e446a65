import type { CeldaCal } from './tipos';

const DIA = 86_400_000;
/** The first of January of 1970, in days since 30 December 1899. */
const EPOCA = 25_569;
/** Below it a number is a time of the day, or hours that were added up. */
const PRIMER_DIA = 60;

/** The day number that formulas calculate with; NaN when the text is no date. */
export const diaDe = (iso: string): number => (Date.parse(iso) + EPOCA * DIA) / DIA;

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

const dosCifras = (n: number): string => String(n).padStart(2, '0');

/** «08:30», and «26:15» for more than a day. */
function horaCorta(dia: number): string {
  const s = Math.round(Math.abs(dia) * 86_400);
  const cuerpo = `${dosCifras(Math.floor(s / 3600))}:${dosCifras(Math.floor(s / 60) % 60)}`;
  return `${dia < 0 && s > 0 ? '-' : ''}${cuerpo}${s % 60 > 0 ? `:${dosCifras(s % 60)}` : ''}`;
}

/** What a number of the calendar is: a day, which may have a time, a day written as 12/03/2024, or hours alone. */
export type Calendario = 'dia' | 'fecha' | 'hora';

export function textoCalendario(n: number, que: Calendario): string {
  if (que === 'hora') return horaCorta(n);
  const corta = fechaCorta(isoDe(n));
  return que === 'dia' ? corta : corta.replace(/^(\d{4})-(\d\d)-(\d\d)/, '$3/$2/$1');
}

const HORA = /^(\d{1,3}):([0-5]\d)(?::([0-5]\d))?$/;
const DIA_PRIMERO = /^(\d{1,2})([/.-])(\d{1,2})\2(\d{2}|\d{4})(?:\s+(\S+))?$/;
const ANNO_PRIMERO = /^(\d{4})-(\d\d)-(\d\d)(?:\s+(\S+))?$/;

/** The part of a day that «15:30» is; null for another text. */
export function horaEscrita(texto: string): number | null {
  const [, h, min, s = 0] = HORA.exec(texto.trim()) ?? [];
  return h ? (Number(h) * 3600 + Number(min) * 60 + Number(s)) / 86_400 : null;
}

/** The day number of «12/03/2024» or «2024-03-12», also with a time behind it; null for another text. */
export function diaEscrito(texto: string): number | null {
  const limpio = texto.trim();
  const [, d, , m, a, hora] = DIA_PRIMERO.exec(limpio) ?? [];
  if (d) return diaCon(Number(a) + (a!.length === 2 ? (Number(a) < 30 ? 2000 : 1900) : 0), Number(m), Number(d), hora);
  const [, anno, mes, dia, suHora] = ANNO_PRIMERO.exec(limpio) ?? [];
  if (anno) return diaCon(Number(anno), Number(mes), Number(dia), suHora);
  const n = /^\d{4}-\d\d-\d\dT/.test(limpio) ? diaDe(limpio) : Number.NaN;
  return Number.isNaN(n) ? null : n;
}

function diaCon(a: number, m: number, d: number, hora = '0:00'): number | null {
  const f = new Date(Date.UTC(a, m - 1, d));
  const parte = horaEscrita(hora);
  const existe = f.getUTCFullYear() === a && f.getUTCMonth() === m - 1 && f.getUTCDate() === d;
  return existe && parte !== null && parte < 1 ? diaDe(f.toISOString()) + parte : null;
}

/** «3.1.24» is a chapter. */
const CAPITULO = /^\d+([.-])\d+\1\d\d$/;
const MES_PRIMERO = /^\d{1,2}\/(?:1[3-9]|2\d|3[01])\/\d{2,4}\b/;

/** Whether only an American reads it as a date. */
export const esMesPrimero = (texto: string): boolean => MES_PRIMERO.test(texto);

/**
 * The cell of a day or a time that somebody wrote, which goes on showing as it was written; null for another text. Days
 * before 1900 stay texts: no spreadsheet counts them.
 */
export function celdaEscrita(texto: string, { mesPrimero = false } = {}): CeldaCal | null {
  const limpio = texto.trim();
  if (!/^\d+[/.:-]\d/.test(limpio) || CAPITULO.test(limpio) || (mesPrimero && limpio.includes('/'))) return null;
  const dia = diaEscrito(limpio);
  const n = dia ?? horaEscrita(limpio);
  return n === null || (dia !== null && dia <= PRIMER_DIA) ? null : ['d', isoDe(n), limpio];
}

/** What a cell holds of the calendar. Formulas give plain numbers, which only the text beside them tells from others. */
export function calendarioDe(celda: CeldaCal | null | undefined): Calendario | null {
  if (!celda) return null;
  const [t, v, mostrado, formula] = celda;
  if (t === 'd') return diaDe(String(v)) < PRIMER_DIA ? 'hora' : mostrado?.includes('/') ? 'fecha' : 'dia';
  if (t !== 'n' || formula === undefined || !mostrado) return null;
  return (['dia', 'fecha', 'hora'] as const).find((que) => mostrado === textoCalendario(Number(v), que)) ?? null;
}
