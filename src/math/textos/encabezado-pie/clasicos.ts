/**
 * Lists the classic designs of header and footer and tells whether an id is one of them. The set
 * of ids is derived from the list, so a new entry is recognised without a second change. The
 * drawing code asks `esClasico` first and sends other ids to the gallery.
 */
export interface EntradaDiseno {
  id: string;
  nombre: string;
  /** One line, for the tooltip and the search. */
  desc: string;
}

/** The designs that need no gallery. */
export const DISENOS: readonly EntradaDiseno[] = [
  { id: 'sencillo', nombre: 'Sencillo', desc: 'Solo el texto, sin líneas ni dibujos' },
  { id: 'linea', nombre: 'Línea fina', desc: 'Una línea fina separa la franja del contenido' },
  { id: 'doble', nombre: 'Línea doble', desc: 'Dos líneas juntas, como en un documento oficial' },
  { id: 'puntos', nombre: 'Punteada', desc: 'Una línea de puntos' },
  { id: 'banda', nombre: 'Banda de color', desc: 'Una barra de color con el texto encima' },
  { id: 'degradado', nombre: 'Degradado', desc: 'Una barra que se desvanece hacia la derecha' },
  { id: 'pizarra', nombre: 'Pizarra', desc: 'Un tablero verde con su borde de madera' },
  { id: 'cinta', nombre: 'Cinta', desc: 'Una cinta con los extremos cortados en V' },
  { id: 'ondas', nombre: 'Ondas', desc: 'Dos ondas seno de lado a lado' },
  { id: 'esquinas', nombre: 'Esquinas', desc: 'Dos escuadras en las esquinas de la página' },
  { id: 'simbolos', nombre: 'Símbolos', desc: 'Signos matemáticos tenues detrás del texto' },
  { id: 'elegante', nombre: 'Elegante', desc: 'Filetes con un rombo en el centro y versalitas' },
];

const IDS: ReadonlySet<string> = new Set(DISENOS.map(({ id }) => id));

/**
 * True does not mean that there is an SVG: 'banda' is classic, yet it has no drawing function and
 * gets an empty string. The comparison is exact, capitals included.
 */
export const esClasico = (id: string): boolean => IDS.has(id);
