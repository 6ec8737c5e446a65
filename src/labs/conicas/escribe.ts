import { comaTex } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import { Conicas, type Recta } from '../../math/curvas/conicas';
import { type Termino, TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';

/** A number as it is written in class: a fraction or a root where it is one. The engine writes decimal points, for copies. */
export const num = (x: number): string => (x < 0 ? TexFmt.MENOS : '') + comaTex(Conicas.numTex(Math.abs(x)));

/** A sum of such numbers, each with what it multiplies. */
export const suma = (lista: readonly (readonly [x: number, tex: string])[]): string =>
  TexFmt.terminos(
    lista.filter(([x]) => x !== 0).map(([x, t]): Termino => (t && Math.abs(x) === 1 ? [x, t] : [num(x), t])),
  );

/** A point for the clipboard: the sheet reads decimal points. */
export const par = ([x, y]: P2): string => `(${LabRegion.cifCampo(x)}, ${LabRegion.cifCampo(y)})`;

export const parTex = ([x, y]: P2): string => `\\left(${num(x)};\\ ${num(y)}\\right)`;

export const rectasTex = (rectas: readonly Recta[]): string => comaTex(rectas.map(Conicas.rectaTex).join(',\\quad '));
