import { prefs } from '../../kits/dom';

const CLAVE = 'torv-ortografia';

/** `normas`: also what is only recommended. `subrayar`: while one writes, with the panel closed. */
export interface Opciones {
  normas: boolean;
  subrayar: boolean;
}

const POR_DEFECTO: Opciones = { normas: true, subrayar: true };

export function leeOpciones(): Opciones {
  const leidas = prefs.leeDatos(CLAVE) as Partial<Record<keyof Opciones, unknown>> | null;
  const lee = (clave: keyof Opciones): boolean => {
    const valor = leidas?.[clave];
    return typeof valor === 'boolean' ? valor : POR_DEFECTO[clave];
  };
  return { normas: lee('normas'), subrayar: lee('subrayar') };
}

export const guardaOpciones = (opciones: Opciones): void => void prefs.guardaDatos(CLAVE, opciones);
