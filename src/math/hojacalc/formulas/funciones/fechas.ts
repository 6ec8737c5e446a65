/*
 * Does calendar arithmetic on day numbers, whose whole part is the day and whose fraction is the
 * time. Arguments are turned into day numbers first, from numbers or written dates, and then
 * handed to plain functions that convert to a `Date` when they need year, month or weekday. Those
 * parts are read and written in UTC, so the local zone cannot shift a day; only the current time
 * takes that zone into account. Results are day numbers again, or counts, fractions and errors.
 */
import { diaDe, diaEscrito, isoDe } from '../../libro/fechas';
import { aNumero, type ErrorHC, esError, numerosDe, solo, type ValorHC } from '../valores';
import { conArgs, deNumeros, type Funcion, NUM, VALOR } from './base';

const enDias = (ms: number): number => diaDe(new Date(ms).toISOString());
const fecha = (dia: number): Date => new Date(isoDe(dia));
/**
 * Months count from zero, and values out of range carry over: month 12 is the next January and day
 * 0 the last day of the month before. Several functions below rely on this.
 */
const deUtc = (a: number, m: number, d: number): number => enDias(Date.UTC(a, m, d));

/** A day number from a number, or from a text that is a date. */
function aDia(v: ValorHC): number | ErrorHC {
  const valor = solo(v);
  const escrito = typeof valor === 'string' ? diaEscrito(valor) : null;
  // A text is tried as a written date first. `??` rather than `||` keeps day 0 as a valid answer.
  const dia = escrito ?? aNumero(valor);
  return typeof dia === 'number' && (dia < 0 || dia > 2_958_465.999_99)
    ? NUM('la fecha está fuera del calendario')
    : dia;
}

/** A function whose first arguments are dates and the rest numbers. */
const deFechas = (min: number, max: number, fechas: number, fn: (...n: number[]) => number | ErrorHC): Funcion =>
  conArgs(min, max, (args) => {
    // Only the leading arguments are read as dates; the others are left for `deNumeros` to
    // convert. An error among them is returned before `fn` runs.
    const valores = args.map((v, i) => (i < fechas ? aDia(v) : v));
    const malo = valores.find(esError);
    return malo ?? deNumeros(min, max, fn)(valores);
  });

const parte = (fn: (f: Date) => number): Funcion => deFechas(1, 1, 1, (dia) => fn(fecha(dia!)));

/** The same day so many months later, or the last one of a shorter month. */
function masMeses(dia: number, meses: number): number {
  const f = fecha(dia);
  const [a, m] = [f.getUTCFullYear(), f.getUTCMonth() + Math.trunc(meses)];
  // Day 0 of the following month is the last day of this one. 31 January plus one month thus gives
  // 28 or 29 February. The time of day is dropped.
  const ultimo = new Date(Date.UTC(a, m + 1, 0)).getUTCDate();
  return deUtc(a, m, Math.min(f.getUTCDate(), ultimo));
}

/** Whole months between two dates. */
function mesesEntre(a: number, b: number): number {
  const [p, q] = [fecha(a), fecha(b)];
  const meses = (q.getUTCFullYear() - p.getUTCFullYear()) * 12 + q.getUTCMonth() - p.getUTCMonth();
  // A month counts once its day is reached: from 15 January to 14 March is 1, not 2.
  return q.getUTCDate() < p.getUTCDate() ? meses - 1 : meses;
}

function diferencia(a: number, b: number, unidad: string): number | ErrorHC {
  if (b < a) return NUM('la segunda fecha es anterior');
  const [p, q] = [fecha(a), fecha(b)];
  const meses = mesesEntre(a, b);
  switch (unidad.toLowerCase()) {
    case 'd':
      return Math.floor(b) - Math.floor(a);
    case 'm':
      return meses;
    case 'y':
    case 'a':
      return Math.floor(meses / 12);
    case 'ym':
      return meses % 12;
    case 'md':
      // Days left over after the whole months. From 31 January to 1 March 2023 there is one month,
      // which ends on 28 February, so the result is 1.
      return Math.floor(b) - masMeses(Math.floor(a), meses);
    case 'yd': {
      const anno = q.getUTCFullYear();
      const esteAnno = deUtc(anno, p.getUTCMonth(), p.getUTCDate());
      // Counts from the latest anniversary that is not after the second date. From a 10 November
      // to a 5 February this year's is still ahead, so last year's serves and gives 87 days.
      const desde = esteAnno <= Math.floor(b) ? esteAnno : deUtc(anno - 1, p.getUTCMonth(), p.getUTCDate());
      return Math.floor(b) - desde;
    }
    default:
      return NUM('la unidad es "d", "m" o "y"');
  }
}

/** 1 for the first day of the week: Sunday, or Monday with the second kind. */
function diaSemana(dia: number, tipo = 1): number | ErrorHC {
  const domingo = fecha(dia).getUTCDay();
  if (tipo === 1 || tipo === 17) return domingo + 1;
  if (tipo === 2) return ((domingo + 6) % 7) + 1;
  if (tipo === 3) return (domingo + 6) % 7;
  // Types 11 to 16 start the week on Monday to Saturday. With 12, Tuesday is (2 + 17 − 12) % 7 + 1
  // = 1.
  return tipo >= 11 && tipo <= 16 ? ((domingo + 17 - tipo) % 7) + 1 : NUM('el tipo de semana no existe');
}

function semanaIso(dia: number): number {
  // An ISO week belongs to the year of its Thursday. 1 January 2023 was a Sunday; its Thursday is
  // 29 December 2022, day 362 counted from zero, which gives week 1 + 51 = 52.
  const jueves = Math.floor(dia) + 3 - ((fecha(dia).getUTCDay() + 6) % 7);
  return 1 + Math.floor((jueves - deUtc(fecha(jueves).getUTCFullYear(), 0, 1)) / 7);
}

function semana(dia: number, tipo = 1): number | ErrorHC {
  if (tipo === 21) return semanaIso(dia);
  // Week 1 is the one with 1 January, however short. In 2023 that day was a Sunday, so with type 1
  // the 7th is still in week 1 and the 8th begins week 2.
  const enero = deUtc(fecha(dia).getUTCFullYear(), 0, 1);
  const primero = diaSemana(enero, tipo);
  return typeof primero === 'number' ? Math.floor((Math.floor(dia) - enero + primero - 1) / 7) + 1 : primero;
}

/**
 * The set is matched by exact number, so both the day and the holidays must be whole.
 */
const laborable = (dia: number, fiestas: ReadonlySet<number>): boolean =>
  ![0, 6].includes(fecha(dia).getUTCDay()) && !fiestas.has(dia);

/** So far at most, day by day. */
const MAX_DIAS = 200_000;

const conFiestas = (fn: (a: number, b: number, fiestas: ReadonlySet<number>) => number | ErrorHC): Funcion =>
  conArgs(2, 3, ([a, b, libres]) => {
    // A text in second place is a date, but a number is taken as it is: for WORKDAY it is a count
    // of days and may be negative, which `aDia` would refuse.
    const [desde, hasta] = [aDia(a!), aNumero(typeof b === 'string' ? aDia(b) : b!)];
    const fiestas = libres === undefined ? [] : numerosDe([libres]);
    if (typeof desde !== 'number') return desde;
    if (typeof hasta !== 'number') return hasta;
    if (!Array.isArray(fiestas)) return fiestas;
    return fn(Math.floor(desde), Math.floor(hasta), new Set(fiestas.map(Math.floor)));
  });

function diasLaborables(a: number, b: number, fiestas: ReadonlySet<number>): number | ErrorHC {
  if (Math.abs(b - a) > MAX_DIAS) return NUM('hay demasiados días en medio');
  let n = 0;
  // Both ends count, so Monday to Friday of one week is 5. The reversed order gives the same count
  // with a minus sign.
  for (let dia = Math.min(a, b); dia <= Math.max(a, b); dia++) if (laborable(dia, fiestas)) n++;
  return a <= b ? n : -n;
}

function diaLaborable(desde: number, dias: number, fiestas: ReadonlySet<number>): number | ErrorHC {
  if (Math.abs(dias) > MAX_DIAS) return NUM('son demasiados días');
  let dia = desde;
  // The starting day itself is not counted, and only working days reduce what remains: Friday plus
  // 1 is Monday. With 0 days the start comes back even if it is a holiday.
  for (let faltan = Math.abs(dias); faltan > 0; ) {
    dia += Math.sign(dias);
    if (laborable(dia, fiestas)) faltan--;
  }
  return dia;
}

/** Days in a year of twelve months of thirty days. */
function dias360(a: number, b: number, europeo = 0): number {
  const [p, q] = [fecha(a), fecha(b)];
  const [d1, d2] = [Math.min(30, p.getUTCDate()), q.getUTCDate()];
  // The 31st as an end becomes the 30th in the European way, or when the start is already at 30.
  // From 15 January to 31 March is 76 days, or 75 the European way.
  const fin = d2 === 31 && (europeo || d1 === 30) ? 30 : d2;
  return (q.getUTCFullYear() - p.getUTCFullYear()) * 360 + (q.getUTCMonth() - p.getUTCMonth()) * 30 + fin - d1;
}

function fraccionDeAnno(a: number, b: number, base = 0): number | ErrorHC {
  // Putting the dates in order makes the fraction the same whichever comes first.
  const [lo, hi] = a <= b ? [a, b] : [b, a];
  const dias = hi - lo;
  if (base === 2) return dias / 360;
  if (base === 3) return dias / 365;
  if (base === 0 || base === 4) return dias360(lo, hi, base) / 360;
  if (base !== 1) return NUM('la base va de 0 a 4');
  const [p, q] = [fecha(lo).getUTCFullYear(), fecha(hi).getUTCFullYear()];
  if (masMeses(lo, 12) >= hi) {
    const bisiesto = [p, q].some((anno) => {
      const febrero = deUtc(anno, 1, 29);
      // In a common year 29 February carries over to 1 March, so the test of the month leaves that
      // year out.
      return fecha(febrero).getUTCMonth() === 1 && febrero >= lo && febrero <= hi;
    });
    return dias / (bisiesto ? 366 : 365);
  }
  // Beyond a year, divides by the mean length of the calendar years touched: for 2020 to 2023 that
  // is 1461 / 4 = 365.25.
  return dias / ((deUtc(q + 1, 0, 1) - deUtc(p, 0, 1)) / (q - p + 1));
}

const ahora = (): number => {
  const aqui = new Date();
  // The offset is UTC minus local time in minutes. Taking it away makes the UTC reading show the
  // local clock: two hours ahead of UTC is −120, which adds two hours.
  return enDias(aqui.getTime() - aqui.getTimezoneOffset() * 60_000);
};

export const fechas: Record<string, Funcion> = {
  DATE: deNumeros(3, 3, (a, m, d) => {
    // Years below 1900 count from 1900, so 124 is 2024. Month 13 carries over into the next
    // January.
    const dia = deUtc(a! < 1900 ? a! + 1900 : Math.trunc(a!), Math.trunc(m!) - 1, Math.trunc(d!));
    return dia < 0 ? NUM('la fecha está fuera del calendario') : dia;
  }),
  TODAY: deNumeros(0, 0, () => Math.floor(ahora())),
  NOW: deNumeros(0, 0, ahora),
  YEAR: parte((f) => f.getUTCFullYear()),
  MONTH: parte((f) => f.getUTCMonth() + 1),
  DAY: parte((f) => f.getUTCDate()),
  HOUR: parte((f) => f.getUTCHours()),
  MINUTE: parte((f) => f.getUTCMinutes()),
  SECOND: parte((f) => f.getUTCSeconds()),
  WEEKDAY: deFechas(1, 2, 1, (dia, tipo) => diaSemana(dia!, tipo)),
  WEEKNUM: deFechas(1, 2, 1, (dia, tipo) => semana(dia!, tipo)),
  ISOWEEKNUM: deFechas(1, 1, 1, (dia) => semanaIso(dia!)),
  TIME: deNumeros(3, 3, (h, m, s) => ((h! * 3600 + m! * 60 + s!) / 86_400) % 1),
  DATEVALUE: conArgs(1, 1, ([v]) => {
    const dia = typeof v === 'string' ? diaEscrito(v) : null;
    return dia === null ? VALOR('no es una fecha escrita como 12/03/2024') : Math.floor(dia);
  }),
  TIMEVALUE: conArgs(1, 1, ([v]) => {
    // The time may follow other text, since only the end has to match. Missing seconds count as 0,
    // and an hour of «0» passes the test below because it is still a text.
    const [, h, m, s = 0] = /(\d{1,2}):(\d{2})(?::(\d{2}))?\s*$/.exec(String(v)) ?? [];
    return h ? (Number(h) * 3600 + Number(m) * 60 + Number(s)) / 86_400 : VALOR('no es una hora escrita como 8:30');
  }),
  EDATE: deFechas(2, 2, 1, (dia, meses) => masMeses(dia!, meses!)),
  EOMONTH: deFechas(2, 2, 1, (dia, meses) => {
    const f = fecha(dia!);
    // Day 0 of the month after the wanted one; with 0 months it is the end of the same month.
    return deUtc(f.getUTCFullYear(), f.getUTCMonth() + Math.trunc(meses!) + 1, 0);
  }),
  DAYS: deFechas(2, 2, 2, (fin, inicio) => Math.floor(fin!) - Math.floor(inicio!)),
  DAYS360: deFechas(2, 3, 2, (a, b, europeo) => dias360(a!, b!, europeo)),
  YEARFRAC: deFechas(2, 3, 2, (a, b, base) => fraccionDeAnno(Math.floor(a!), Math.floor(b!), base)),
  DATEDIF: conArgs(3, 3, ([a, b, unidad]) => {
    const [desde, hasta] = [aDia(a!), aDia(b!)];
    if (typeof desde !== 'number') return desde;
    return typeof hasta === 'number' ? diferencia(desde, hasta, String(solo(unidad!))) : hasta;
  }),
  NETWORKDAYS: conFiestas(diasLaborables),
  WORKDAY: conFiestas(diaLaborable),
};

/** Functions whose number is a day: alone in a cell it is shown as one. */
export const DAN_FECHA: ReadonlySet<string> = new Set([
  'DATE',
  'TODAY',
  'NOW',
  'EDATE',
  'EOMONTH',
  'WORKDAY',
  'DATEVALUE',
]);

/** … and whose number is a part of one. */
export const DAN_HORA: ReadonlySet<string> = new Set(['TIME', 'TIMEVALUE']);
