/*
 * Writes a number as text after a mask. numeroComo looks for digit places first: with them the
 * number is formatted and set into the mask, without them date letters lead to fechaComo, and a
 * mask with neither is general or plain text. Quoted and escaped text is left out of that
 * decision.
 */
import { isoDe } from '../../libro/fechas';
import { numeroConFormato } from '../../libro/formato';
import { numeroRedondo } from '../../libro/texto';

/**
 * The order matches getUTCMonth, which counts from 0, as that of DIAS matches getUTCDay, where
 * Sunday is 0.
 */
const MESES = 'enero febrero marzo abril mayo junio julio agosto septiembre octubre noviembre diciembre'.split(' ');
const DIAS = 'domingo lunes martes miércoles jueves viernes sábado'.split(' ');
const dosCifras = (n: number): string => String(n).padStart(2, '0');

/** After hours, and before seconds, «m» means minutes. */
const PIEZAS = /"([^"]*)"|\\(.)|a{1,4}|y{1,4}|d{1,4}|h{1,2}(?=[^a-z]*m{0,2})|s{1,2}|m{1,4}/gi;

function fechaComo(dia: number, mascara: string): string {
  const f = new Date(isoDe(dia));
  let trasHoras = false;
  // Pieces are met from left to right, and trasHoras carries what the last one was. The offset i
  // follows the two groups of PIEZAS; another capturing group would shift it.
  return mascara.replace(PIEZAS, (pieza, citado?: string, suelto?: string, i = 0) => {
    if (citado !== undefined || suelto !== undefined) return citado ?? suelto ?? '';
    const n = pieza.length;
    const letra = pieza[0]!.toLowerCase();
    const cifras = (x: number): string => (n > 1 ? dosCifras(x) : String(x));
    // In «hh:mm» and «mm:ss» these are minutes, in «dd/mm» the month. Three letters or more are
    // always a month.
    const minutos = letra === 'm' && n < 3 && (trasHoras || /^[^a-z]*s/i.test(mascara.slice(i + n)));
    trasHoras = letra === 'h';
    if (minutos) return cifras(f.getUTCMinutes());
    switch (letra) {
      case 'h':
        return cifras(f.getUTCHours());
      case 's':
        return cifras(f.getUTCSeconds());
      case 'd': {
        const nombre = DIAS[f.getUTCDay()]!;
        return n < 3 ? cifras(f.getUTCDate()) : n === 3 ? nombre.slice(0, 3) : nombre;
      }
      case 'm': {
        const nombre = MESES[f.getUTCMonth()]!;
        return n < 3 ? cifras(f.getUTCMonth() + 1) : n === 3 ? nombre.slice(0, 3) : nombre;
      }
      default:
        return n > 2 ? String(f.getUTCFullYear()) : dosCifras(f.getUTCFullYear() % 100);
    }
  });
}

const CIFRAS = /[#0](?:[#0.,]*[#0])?/;

/** A number as a mask writes it: «0,00», «#.##0», «0%», «0,0E+00», «dd/mm/aaaa». Both decimal marks are understood. */
export function numeroComo(n: number, mascara: string): string {
  const sinCitas = mascara.replace(/"[^"]*"|\\./g, '');
  if (!CIFRAS.test(sinCitas)) {
    if (/[aydhms]/i.test(sinCitas)) return fechaComo(n, mascara);
    return mascara === '@' || /^(general|estándar)$/i.test(mascara)
      ? numeroRedondo(n, 10)
      : mascara.replaceAll('"', '');
  }
  const cuerpo = CIFRAS.exec(sinCitas)![0];
  // «#.##0,00» splits into «#.##0», «,» and «00»; «#.##0» into «#», «.» and «##0», whose three
  // places after a «#» mean thousands and so no decimals.
  const [, entera = '', marca, decimales = ''] = /^(.*?)(?:([.,])([#0]*))?$/.exec(cuerpo) ?? [];
  // «#.##0» and «#,##0» group thousands; any other single mark is the decimal one.
  const miles = /[.,]/.test(entera) || (!!marca && decimales.length === 3 && entera.includes('#'));
  const d = miles && !/[.,]/.test(entera) ? 0 : decimales.length;
  const nf = /E\+?0/i.test(sinCitas) ? 'cien' : sinCitas.includes('%') ? 'pct' : miles ? 'mil' : 'num';
  // Each «#» at the end is a decimal shown only if needed: with «0,0#» the text 2,50 loses one
  // zero and becomes 2,5.
  const sobran = /#*$/.exec(decimales)![0].length;
  // The sign is dropped here because the mask still has its own.
  const escrito = numeroConFormato(n, { nf, d: Math.min(10, d) })!.replace(/%$/, '');
  const sinCola = sobran > 0 && d > 0 ? escrito.replace(new RegExp(`,?0{1,${sobran}}$`), '') : escrito;
  const ceros = /0*$/.exec(entera)![0].length;
  // Zeros before the mark ask for a least width: 7 under «000» is 007.
  const relleno = sinCola.replace(/\d+/, (cifras) => cifras.padStart(miles ? 0 : ceros, '0'));
  return mascara
    .replace(/"([^"]*)"/g, '$1')
    .replace(CIFRAS, relleno)
    .replace(/E\+?0+$/i, '');
}
