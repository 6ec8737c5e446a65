import { strToU8, zipSync } from 'fflate';
import { ZipLector } from '../zip';

const OFICIAL = 'http://schemas.openxmlformats.org';
const CABECERA = `xmlns:w="${OFICIAL}/wordprocessingml/2006/main" xmlns:r="${OFICIAL}/officeDocument/2006/relationships" xmlns:m="${OFICIAL}/officeDocument/2006/math" xmlns:a="${OFICIAL}/drawingml/2006/main" xmlns:wp="${OFICIAL}/drawingml/2006/wordprocessingDrawing" xmlns:mc="${OFICIAL}/markup-compatibility/2006" xmlns:v="urn:schemas-microsoft-com:vml" xmlns:o="urn:schemas-microsoft-com:office:office"`;

export interface PartesDocx {
  /** What stands in the body. */
  cuerpo: string;
  /** Definitions inside `w:styles` and `w:numbering`. */
  estilos?: string;
  listas?: string;
  /** Relationships of the document: target by id; an address outside the package is an external one. */
  rels?: Record<string, string>;
  /** Further parts, by their place in the package. */
  partes?: Record<string, Uint8Array>;
}

/** The bytes of a document as a word processor writes it. */
export function hazDocx({ cuerpo, estilos = '', listas = '', rels = {}, partes = {} }: PartesDocx): Uint8Array {
  const relacion = (id: string, destino: string, tipo = 'image'): string =>
    `<Relationship Id="${id}" Type="${OFICIAL}/officeDocument/2006/relationships/${tipo}" Target="${destino}"${destino.includes(':') ? ' TargetMode="External"' : ''}/>`;
  const todas = [
    relacion('e', 'styles.xml', 'styles'),
    relacion('n', 'numbering.xml', 'numbering'),
    ...Object.entries(rels).map(([id, destino]) => relacion(id, destino, /^header/.exec(destino)?.[0])),
  ];
  const xml = (texto: string): Uint8Array => strToU8(`<?xml version="1.0" encoding="UTF-8"?>\n${texto}`);
  return zipSync({
    'word/document.xml': xml(`<w:document ${CABECERA}><w:body>${cuerpo}</w:body></w:document>`),
    'word/styles.xml': xml(`<w:styles ${CABECERA}>${estilos}</w:styles>`),
    'word/numbering.xml': xml(`<w:numbering ${CABECERA}>${listas}</w:numbering>`),
    'word/_rels/document.xml.rels': xml(
      `<Relationships xmlns="${OFICIAL}/package/2006/relationships">${todas.join('')}</Relationships>`,
    ),
    ...partes,
  });
}

export const abreDocx = (partes: PartesDocx) => ZipLector.abre(hazDocx(partes));

export const p = (dentro: string, propiedades = ''): string => `<w:p><w:pPr>${propiedades}</w:pPr>${dentro}</w:p>`;
export const t = (texto: string, propiedades = ''): string =>
  `<w:r><w:rPr>${propiedades}</w:rPr><w:t xml:space="preserve">${texto}</w:t></w:r>`;
/** A paragraph of a list. */
export const li = (texto: string, id = 1, nivel = 0): string =>
  p(t(texto), `<w:numPr><w:ilvl w:val="${nivel}"/><w:numId w:val="${id}"/></w:numPr>`);

/** A list whose levels have these formats. */
export const lista = (id: number, ...formatos: string[]): string =>
  `<w:abstractNum w:abstractNumId="${id}">${formatos.map((f, i) => `<w:lvl w:ilvl="${i}"><w:start w:val="1"/><w:numFmt w:val="${f}"/></w:lvl>`).join('')}</w:abstractNum><w:num w:numId="${id}"><w:abstractNumId w:val="${id}"/></w:num>`;
