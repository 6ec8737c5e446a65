import { coma } from '../../../../core/comun/texto';
import { leeNumero } from '../../../../math/formulas/lectura-llana';
import { TORV } from '../../../../torv';
import { avisa } from '../../avisa';

/** A number in a prompt, with the decimal comma. */
export const enCampo = (x: number | undefined): string => (x === undefined ? '' : coma(String(x)));

/** Asks for a number, in a unit where the label names one; an empty answer or a dash is null: it is not known. */
export async function pideNumero(
  title: string,
  label: string,
  value: string,
  haz: (x: number | null) => void,
  unidad?: string,
): Promise<void> {
  const escrito = await TORV.App?.prompt({ title, label, value, ok: 'Aceptar' });
  if (escrito === null || escrito === undefined) return;
  // an angle is asked for in degrees, and written with them
  const t = escrito.replace(/[°º]\s*$/, '').trim();
  if (t === '' || t === '—' || t === '-') {
    haz(null);
    return;
  }
  const x = leeNumero(t, unidad ? { unidad } : {});
  if (x.ok) haz(x.n);
  else avisa(`«${escrito}» no es un número (escriba, por ejemplo, 0,45).`);
}
