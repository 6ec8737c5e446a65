/**
 * Tables that lead from a file's extension or first bytes to a kind, and from the kind to words
 * for the user. The keys of TIPOS are the kinds; EXTENSIONES is turned round into POR_EXT, and
 * FIRMAS gives the kind for a beginning. Where EN_COMUN lists that beginning, the kind told by the
 * name is taken only if it is in `entre`, and `otro` otherwise.
 */
export interface TipoArchivo {
  /** With its article. */
  que: string;
  /** Opens when it is dropped. */
  abre?: boolean;
  /** What to do with it where it does not open. */
  consejo?: string;
}

/**
 * Starts in lower case and has no full stop, because it is set into the middle of sentences that
 * bring their own ending.
 */
const COPIA = 'cópialo y pégalo aquí con Ctrl+V';

/**
 * `satisfies` checks each entry and still keeps the literal keys, from which Clase is made. A kind
 * without `abre` counts as one that does not open and needs a `consejo`: the notice is put
 * together from both texts, and a missing one would be shown as «undefined».
 */
export const TIPOS = {
  torv: { que: 'una hoja de Torvaly', abre: true },
  imagen: { que: 'una imagen', abre: true },
  hoja: { que: 'una hoja de cálculo', abre: true },
  ggb: { que: 'un archivo de GeoGebra', abre: true },
  word: {
    que: 'un documento de Word',
    abre: true,
    consejo: `No se pudo abrir aquí: ábrelo en Word, selecciona lo que necesites, ${COPIA}.`,
  },
  wordViejo: {
    que: 'un documento de Word antiguo (.doc)',
    consejo:
      'Ese formato (de Word 97-2003) no se lee aquí. En Word: Archivo › Guardar como › «Documento de Word (.docx)», y suelta aquí el .docx: entra con su texto, tablas, ecuaciones e imágenes.',
  },
  odt: {
    que: 'un documento de LibreOffice',
    consejo: `Todavía no se abre así: ábrelo, selecciona lo que necesites, ${COPIA}.`,
  },
  rtf: { que: 'un documento RTF', consejo: `Todavía no se abre así: ábrelo en Word o WordPad, ${COPIA}.` },
  pptx: {
    que: 'una presentación de PowerPoint',
    consejo: 'No se abre aquí: copia la diapositiva como imagen (o una captura con Win+Mayús+S) y pégala con Ctrl+V.',
  },
  pdf: {
    que: 'un PDF',
    abre: true,
    consejo:
      'No se pudo abrir aquí. Para traer un ejercicio o una figura: captura ese trozo con Win+Mayús+S y pégalo aquí con Ctrl+V.',
  },
  tex: {
    que: 'un archivo de LaTeX',
    consejo:
      'Ábrelo y copia lo que necesites: una fórmula se pega en una región matemática, y un párrafo con $…$ en una región de texto.',
  },
  texto: {
    que: 'un archivo de texto',
    consejo: `Ábrelo, ${COPIA} (en una región de texto, o sobre la hoja para que cada renglón con «=» sea una fórmula).`,
  },
  drive: {
    que: 'un acceso directo de Google Drive, no el documento',
    consejo: 'En Google, abre el documento y usa Archivo → Descargar (.docx o .xlsx); o copia y pega lo que necesites.',
  },
  zip: { que: 'un archivo comprimido', consejo: 'Descomprímelo primero y suelta aquí lo que haya dentro.' },
  video: {
    que: 'un vídeo o un audio',
    consejo: 'No se guarda dentro de la hoja. Si está en YouTube, pega su enlace y sale como vídeo.',
  },
  programa: { que: 'un programa', consejo: 'Esta aplicación nunca abre programas.' },
} as const satisfies Record<string, TipoArchivo>;

/**
 * A kind added to TIPOS widens this type, and EXTENSIONES then does not compile until it has a
 * list for it.
 */
export type Clase = keyof typeof TIPOS;

/**
 * Lower case, without the dot and with exactly one space between: a double space would yield an
 * empty extension, which is what a name without any is looked up by.
 */
const EXTENSIONES: Record<Clase, string> = {
  torv: 'torv json',
  imagen: 'png jpg jpeg gif webp bmp avif svg',
  hoja: 'xlsx xlsm xls ods csv',
  ggb: 'ggb',
  word: 'docx docm dotx',
  wordViejo: 'doc',
  odt: 'odt',
  rtf: 'rtf',
  pptx: 'pptx ppt odp',
  pdf: 'pdf',
  tex: 'tex bib',
  texto: 'txt md',
  drive: 'gdoc gsheet gslides',
  zip: 'zip rar 7z',
  video: 'mp4 mov avi mkv webm mp3 wav m4a',
  programa: 'exe msi bat cmd ps1 js vbs',
};

/**
 * Turns «gdoc gsheet» under drive into gdoc → drive and gsheet → drive. An extension listed under
 * two kinds would go to the later one, since a Map keeps the last value.
 */
export const POR_EXT: ReadonlyMap<string, Clase> = new Map(
  Object.entries(EXTENSIONES).flatMap(([clase, lista]) => lista.split(' ').map((ext) => [ext, clase as Clase])),
);

/** How files begin, one character a byte. `ole` is what old Office documents of every kind begin with. */
export const FIRMAS: readonly (readonly [comienzo: string, clase: Clase | 'ole'])[] = [
  ['%PDF-', 'pdf'],
  ['PK\x03\x04', 'zip'],
  ['\xd0\xcf\x11\xe0', 'ole'],
  ['{\\rtf', 'rtf'],
  ['\x89PNG', 'imagen'],
  ['\xff\xd8\xff', 'imagen'],
  ['GIF8', 'imagen'],
  ['MZ', 'programa'],
];

/** Kinds that begin alike: there the name decides. */
export const EN_COMUN: ReadonlyMap<string, { entre: readonly Clase[]; otro: Clase }> = new Map([
  ['zip', { entre: ['word', 'hoja', 'pptx', 'odt', 'ggb', 'zip'], otro: 'zip' }],
  ['ole', { entre: ['wordViejo', 'hoja', 'pptx'], otro: 'wordViejo' }],
]);
