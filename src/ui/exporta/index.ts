/** The sheet in other formats: texts in `latex`, `html` and `markdown`, pictures of its pages in `calco` and `archivos`. */

import { descarga } from '../../kits/dom';
import { cambiaColoresCss, colorCssARgb, PROPS_CON_COLOR, tieneColorRaro } from '../../math/dibujo/color-css';
import { escTex, texSeguro, unicodeATex, unidadATex } from '../../math/formulas/exporta-tex';
import { registra } from '../../torv';
import { imprimeHojas, pdfFiel, toPDF, toPNG } from './archivos';
import { calca, ultimosAvisosDelCalco } from './calco';
import { preparaCopia } from './calco/copia';
import { loDeRanurasOcultas } from './calco/ranuras';
import { toHTML } from './html';
import { print } from './imprime';
import { avisoOmitidas, ultimoInforme } from './informe';
import { toLatex } from './latex';
import { htmlATex } from './latex/texto';
import { conLetras } from './letras';
import { toMarkdown } from './markdown';
import { medidasPagina } from './medidas';
import { nombreDe } from './nombres';
import { ordenadas } from './pasada';

const download = (nombre: string, texto: string, tipo = 'text/plain;charset=utf-8'): void =>
  descarga(nombre, new Blob([texto], { type: tipo }));

export const Export = {
  toLatex,
  toHTML,
  conLetras,
  toMarkdown,
  toPDF,
  toPNG,
  pdfFiel,
  print,
  imprimeHojas,
  medidasPagina,
  calca,
  preparaCopia,
  loDeRanurasOcultas,
  ultimosAvisosDelCalco,
  colorCssARgb,
  cambiaColoresCss,
  tieneColorRaro,
  PROPS_CON_COLOR,
  htmlATex,
  download,
  ordenadas,
  nombreDe,
  ultimoInforme,
  avisoOmitidas,
  unicodeATex,
  unidadATex,
  escTex,
  texSeguro,
};

registra('Export', Export);
