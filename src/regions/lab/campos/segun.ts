import { coma } from '../../../core/comun/texto';
import type { LabRegion } from '../region';
import type { CampoLab, Grupo, Opcion } from '../tipos';

/** What a field's hook answers. One that fails answers nothing: an old sheet must not lose its card for it. */
function pide<T>(lab: LabRegion, hook: ((lab: LabRegion) => T) | undefined, sin: T): T {
  if (!hook) return sin;
  try {
    return hook(lab) ?? sin;
  } catch (error) {
    console.warn('Un campo no pudo seguir a los demás', lab.type, error);
    return sin;
  }
}

export const rotulo = (lab: LabRegion, c: CampoLab): string => pide(lab, c.rotDin, c.rot ?? '');

const PARES = /^(-?\d+(?:\.\d+)?), (-?\d+(?:\.\d+)?)$/gm;

/** A number, or pairs of them, as results show them, with a decimal comma. In other lists and in formulas a comma separates. */
export function enCaja(valor: string, punto?: boolean): string {
  if (/^-?\d+\.\d+$/.test(valor)) return coma(valor);
  return punto && valor.includes('.') ? valor.replace(PARES, (par) => coma(par.replace(',', ';'))) : valor;
}

export const ejemplo = (lab: LabRegion, c: CampoLab): string => enCaja(pide(lab, c.phDin, c.ph ?? ''), c.punto);
export const ayuda = (lab: LabRegion, c: CampoLab): string => pide(lab, c.ayudaDin, c.ayuda ?? '');
export const visible = (lab: LabRegion, c: CampoLab): boolean => pide(lab, c.si, true);
export const encendido = (lab: LabRegion, c: CampoLab): string | null => pide(lab, c.activo, null);

export const color = (lab: LabRegion, c: CampoLab): string =>
  typeof c.color === 'function' ? pide(lab, c.color, '') : (c.color ?? '');

export const opciones = (lab: LabRegion, c: CampoLab): readonly Opcion[] => pide(lab, c.opcionesDin, c.opciones ?? []);

export function grupos(lab: LabRegion, c: CampoLab): readonly Grupo[] | null {
  const suyos = c.gruposDin ? pide(lab, c.gruposDin, null) : c.grupos;
  return suyos?.length ? suyos : null;
}

/** Whether a field has to be looked at again after every change. */
export const esDinamico = (c: CampoLab): boolean =>
  c.tipo === 'botones' ||
  Boolean(c.grupos ?? c.si ?? c.rotDin ?? c.phDin ?? c.ayudaDin ?? c.opcionesDin ?? c.gruposDin);
