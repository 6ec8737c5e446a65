import { registra } from '../../../torv';
import { analiza, aOriginal } from './analiza';
import { porCincoPuntos } from './cinco';
import { ecuacionTex, fraccion, numTex, raizTex, rectaTex, valTex } from './escribe';
import { coefDe, desdeElementos, evalua } from './lee';
import { limpia } from './limpia';
import { muestras, segmentoRecta } from './muestras';
import { polar, polarTipo } from './polar';
import { tangentes } from './tangentes';

export type * from './tipos';

/** Conics by their general equation, their elements or five points; their tangents, drawing and LaTeX. */
export const Conicas = {
  desdeElementos,
  coefDe,
  porCincoPuntos,
  limpia,
  analiza,
  tangentes,
  muestras,
  segmentoRecta,
  polar,
  polarTipo,
  evalua,
  aOriginal,
  ecuacionTex,
  rectaTex,
  valTex,
  numTex,
  raizTex,
  fraccion,
};

declare module '../../../torv' {
  interface Modulos {
    Conicas: typeof Conicas;
  }
}
registra('Conicas', Conicas);
