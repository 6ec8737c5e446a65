import { registra } from '../../../torv';
import { expandeBarra, unicodeTrasBarra } from './barra';
import { firmaEditor, parametroActivo, paramsDeFirma } from './firmas';
import PY_JEDI from './jedi.py?raw';
import { rangoDelError } from './rango';
import { traduceSintaxis } from './sintaxis';
import type { AyudaEditor } from './tipos';

export const PythonAyuda: AyudaEditor = {
  PY_JEDI,
  rangoDelError,
  unicodeTrasBarra,
  expandeBarra,
  traduceSintaxis,
  parametroActivo,
  paramsDeFirma,
  firmaEditor,
};

declare module '../../../torv' {
  interface Modulos {
    PythonAyuda: AyudaEditor;
  }
}
registra('PythonAyuda', PythonAyuda);
