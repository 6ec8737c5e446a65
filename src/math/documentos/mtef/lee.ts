/*
 * Reads the bytes of an equation into a tree of nodes. `ecuacion` takes the version from the first
 * byte and then `lista` reads records until a zero, calling itself through the records that hold
 * others. They all draw on one cursor, so the order of reads is the format itself: a field that is
 * not needed must still be consumed. `leeEcuacion` runs this once by the rules and, if the outcome
 * is empty, unfinished or a fault, once more with a known departure.
 */
import { SYMBOL } from '../wmf/letras';
import { type Caracter, caraDe, EN_SYMBOL, esCasilla, NIVELES, type Nivel, type NodoMtef } from './arbol';
import { lectorDeBytes } from './bytes';
import { plantilla } from './selectores';

/** Ways in which programs departed from the published format. */
export interface Manera {
  /** The length of records from 100 on takes two bytes. */
  futuro16?: boolean;
  /** A zero follows the code of an accent. */
  ceroTrasAdorno?: boolean;
}

/**
 * Bounds the recursion, so that endless nesting ends in a message and not in an exhausted stack.
 */
const MAX_HONDO = 60;
const MAX_REGISTROS = 20_000;

const ADORNO = 6;
const REGLA = 7;
const CMYK = 1;
const CON_NOMBRE = 4;

/** Reads the bytes of one equation. Every fault is an error with a few words for the user. */
export function lector(b: Uint8Array, manera: Manera = {}) {
  const { byte, u16, uint, salta, cadena, empuje, regla, preferencias, acabado } = lectorDeBytes(b);
  // `v5` is set by `ecuacion` before the first record is read; every record depends on it.
  let [registros, v5] = [0, false];

  /** The next record's tag and its options. */
  const cabecera = (): [marca: number, opciones: number] => {
    // Closing zeros and accents count as well, since they come through here too.
    if (++registros > MAX_REGISTROS) throw new Error('ecuación demasiado larga');
    const primero = byte();
    // Version 3 packs both into one byte: 0x22 is tag 2 with options 2.
    if (!v5) return [primero & 15, primero >> 4];
    // Only tags 1 to 6 are followed by an options byte; reading one for the others would shift
    // everything behind it.
    return [primero, primero >= 1 && primero <= ADORNO ? byte() : 0];
  };
  const reglaAnunciada = (): void => {
    const marca = byte();
    if ((v5 ? marca : marca & 15) !== REGLA) throw new Error('regla esperada');
    regla();
  };

  const adornos = (): number[] => {
    const lista: number[] = [];
    for (;;) {
      const [marca, opciones] = cabecera();
      if (marca === 0) return lista;
      if (marca !== ADORNO) throw new Error('se esperaba un adorno');
      if (opciones & 8) empuje();
      lista.push(byte());
      // Without this the extra zero would end the accents, and the real end would then close the
      // surrounding line too early.
      if (manera.ceroTrasAdorno) byte();
    }
  };

  // Up to three fields may be present, and all are read before one is chosen, or the cursor would
  // stop short. The first is preferred; failing that, the two-byte position wins over the one-byte
  // one.
  const codigoV5 = (cara: string, opciones: number): number => {
    const mt = opciones & 0x20 ? null : u16();
    const corto = opciones & 4 ? byte() : null;
    const sitio = opciones & 0x10 ? u16() : corto;
    if (mt !== null) return mt;
    if (sitio === null) throw new Error('una letra sin código');
    // A position in such a font is no character code, so it is looked up; one that the table lacks
    // stays as it is.
    return EN_SYMBOL.has(cara) ? (SYMBOL.get(sitio)?.codePointAt(0) ?? sitio) : sitio;
  };
  const caracter = (opciones: number, nivel: Nivel, inicial: Nivel): Caracter => {
    if (opciones & 8) empuje();
    const cara = caraDe(byte());
    const codigo = v5 ? codigoV5(cara, opciones) : u16();
    // Small only if the level changed within its own list. In a script whose list already began at
    // that level, `nivel` equals `inicial` and the letter is not marked.
    const menor = ['indice', 'indice2'].includes(nivel) && NIVELES.indexOf(nivel) > NIVELES.indexOf(inicial);
    // The flag for accents is bit 1 in version 5 and bit 2 in version 3.
    return { t: 'car', cara, codigo, nivel, adornos: opciones & (v5 ? 1 : 2) ? adornos() : [], menor };
  };

  const renglon = (opciones: number, hondo: number, nivel: Nivel): NodoMtef => {
    if (opciones & 8) empuje();
    if (opciones & 4) u16();
    if (opciones & 2) reglaAnunciada();
    // A null line has no list and no closing zero, so reading one here would eat the records of
    // its parent.
    return opciones & 1 ? { t: 'renglon', items: [], nulo: true } : { t: 'renglon', items: lista(hondo, nivel) };
  };
  const tmpl = (opciones: number, hondo: number, nivel: Nivel): NodoMtef => {
    if (opciones & 8) empuje();
    const sel = byte();
    const corta = byte();
    // In version 5 the top bit announces a second byte: 0x81 and 2 give 1 + 128 * 2 = 257. Version
    // 3 takes the byte whole.
    const variante = v5 && corta & 0x80 ? (corta & 0x7f) + 128 * byte() : corta;
    byte();
    return plantilla(v5, sel, variante, lista(hondo, nivel));
  };
  const pila = (opciones: number, hondo: number, nivel: Nivel): NodoMtef => {
    if (opciones & 8) empuje();
    const halign = byte();
    byte();
    if (opciones & 2) reglaAnunciada();
    // Size changes inside the pile are nodes too; the filter keeps them from counting as lines.
    return { t: 'pila', halign, lineas: lista(hondo, nivel).filter(esCasilla) };
  };
  const matriz = (opciones: number, hondo: number, nivel: Nivel): NodoMtef => {
    if (opciones & 8) empuje();
    salta(3);
    const [filas, cols] = [byte(), byte()];
    // A quarter of a byte for each edge of the rows and of the columns, rounded up: 2 rows and 3
    // columns take 1 + 1 bytes.
    salta(Math.ceil((filas + 1) / 4) + Math.ceil((cols + 1) / 4));
    return { t: 'matriz', filas, cols, celdas: lista(hondo, nivel).filter(esCasilla) };
  };

  // Found by tag minus one. Characters have null here because they also need the level at which
  // their list began.
  const CON_NODOS = [renglon, null, tmpl, pila, matriz] as const;

  /** Records that only steer the drawing. */
  const pasa = (marca: number): void => {
    // Arrays such as [uint(), byte()] serve only to read in order from left to right. An unknown
    // tag must be an error, since without its length nothing behind it can be found.
    if (marca === REGLA) regla();
    else if (marca === 8 && v5) [uint(), byte()];
    else if (marca === 8) [salta(2), cadena()];
    else if (!v5) throw new Error(`registro desconocido (${marca})`);
    else if (marca === 15) uint();
    else if (marca === 16) {
      const opciones = byte();
      salta(opciones & CMYK ? 8 : 6);
      if (opciones & CON_NOMBRE) cadena();
    } else if (marca === 17) [uint(), cadena()];
    else if (marca === 18) preferencias();
    else if (marca === 19) cadena();
    else if (marca >= 100) salta(manera.futuro16 ? u16() : uint());
    else throw new Error(`registro desconocido (${marca})`);
  };
  const tamano = (): void => {
    const clase = byte();
    salta(clase === 101 ? 2 : clase === 100 ? 3 : 1);
  };

  // `nivel` holds from a size record to the end of this list and is passed down to nested ones.
  // Being local, it does not leak back to the parent.
  function lista(hondo: number, inicial: Nivel = 'normal'): NodoMtef[] {
    if (hondo > MAX_HONDO) throw new Error('anidada demasiado hondo');
    const nodos: NodoMtef[] = [];
    let nivel = inicial;
    for (;;) {
      const [marca, opciones] = cabecera();
      const hace = CON_NODOS[marca - 1];
      if (marca === 0) return nodos;
      if (marca === 2) nodos.push(caracter(opciones, nivel, inicial));
      else if (hace) nodos.push(hace(opciones, hondo + 1, nivel));
      else if (marca === ADORNO) throw new Error('adorno suelto');
      else if (marca === 9) {
        tamano();
        // An explicit size takes the letters out of the script levels, so they are not reported as
        // small.
        nivel = 'normal';
      } else if (marca >= 10 && marca <= 14) {
        // Tags 10 to 14 are the places 0 to 4 of NIVELES. The node is kept in the tree, though it
        // writes nothing.
        nivel = NIVELES[marca - 10]!;
        nodos.push({ t: 'tam', nivel });
      } else pasa(marca);
    }
  }

  return {
    // To be called once and before `version`, which answers 3 until the first byte has been read.
    ecuacion(): NodoMtef[] {
      const version = byte();
      if (version !== 3 && version !== 5) throw new Error(`MTEF versión ${version}: no se conoce`);
      v5 = version === 5;
      salta(4);
      if (v5) {
        cadena();
        byte();
      }
      return lista(0);
    },
    version: (): 3 | 5 => (v5 ? 5 : 3),
    acabado,
  };
}

/**
 * Looks at the outermost nodes only; a pile counts even when it has no lines.
 */
const conContenido = (nodos: readonly NodoMtef[]): boolean =>
  nodos.some((n) => (n.t === 'renglon' ? n.items.length > 0 : n.t === 'pila'));

/** Reads an equation as it is published, and where that leads nowhere, as some programs wrote it. */
export function leeEcuacion(b: Uint8Array): NodoMtef[] {
  // Builds a new reader each time, because cursor and record count cannot be rewound. The version
  // is known even after a fault, provided that the first byte was read.
  const intenta = (manera: Manera) => {
    const l = lector(b, manera);
    try {
      const nodos = l.ecuacion();
      return { nodos, bien: conContenido(nodos), acabado: l.acabado(), version: l.version(), fallo: null };
    } catch (fallo) {
      return { nodos: [], bien: false, acabado: false, version: l.version(), fallo };
    }
  };
  const primera = intenta({});
  if (primera.bien && primera.acabado) return primera.nodos;
  const otra = intenta(primera.version === 5 ? { futuro16: true } : { ceroTrasAdorno: true });
  // The second reading wins if it reached the end, or if the first had no content; between two
  // unfinished ones with content the first stays.
  if (otra.bien && (otra.acabado || !primera.bien)) return otra.nodos;
  // Tells the fault of the regular reading, not that of the second attempt.
  if (primera.fallo) throw primera.fallo;
  return primera.nodos;
}
