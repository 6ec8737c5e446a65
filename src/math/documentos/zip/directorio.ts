/**
 * Reads the index of a ZIP archive into a map of parts without decompressing anything. The end
 * record tells where the index lies and how many entries it has; the entries are then walked one
 * after another, and their declared sizes are held against the limits. The byte helpers also serve
 * the code that later opens a single part.
 */
const MIB = 1024 * 1024;

/** What an archive may declare, so that a small file cannot fill the memory. */
export const LIM = { entradas: 4000, total: 200 * MIB, razon: 200, entrada: 100 * MIB } as const;

/** One part of the archive, as its index tells. */
export interface Parte {
  metodo: number;
  comprimido: number;
  tamano: number;
  /**
   * Offset of the part's local header; the data begin after that header's own name and extra
   * field.
   */
  cabecera: number;
  /** 0 where the writer kept none. */
  crc: number;
}

const MAX_COMENTARIO = 0xffff;
const FIN = 22;

export const u16 = (b: Uint8Array, i: number): number => (b[i] ?? 0) | ((b[i + 1] ?? 0) << 8);
/**
 * Multiplies instead of shifting, so that values from 0x80000000 up stay positive and 0xffffffff
 * can be recognised.
 */
const u32 = (b: Uint8Array, i: number): number => u16(b, i) + u16(b, i + 2) * 0x10000;

export const empieza = (b: Uint8Array, i: number, firma: number): boolean => u32(b, i) === firma;

/**
 * Searches backwards, because a comment of up to 65535 bytes may follow the 22 fixed ones.
 */
function buscaFin(b: Uint8Array): number {
  for (let i = b.length - FIN; i >= Math.max(0, b.length - FIN - MAX_COMENTARIO); i--) {
    if (empieza(b, i, 0x06054b50)) return i;
  }
  throw new Error('El archivo está incompleto o dañado: no se encuentra su índice.');
}

/** Folders, and names that would lead out of the archive. */
const SIN_PARTE = /\/$|^\/|^[a-z]:|(?:^|\/)\.\.(?:\/|$)/i;

function comprueba(nombre: string, { comprimido, tamano }: Parte): void {
  if (tamano > LIM.entrada) {
    const mb = Math.round(tamano / MIB);
    throw new Error(`Una parte del archivo («${nombre}») ocupa ${mb} MB descomprimida: es demasiado.`);
  }
  // 2001 bytes declared from 10 are 200.1 times as many and are refused, while exactly 200 times
  // passes. The first condition keeps a compressed size of 0 out of the division.
  if (comprimido > 0 && tamano / comprimido > LIM.razon) {
    const veces = Math.round(tamano / comprimido);
    throw new Error(`El archivo se descomprime de forma sospechosa («${nombre}» crece ${veces} veces): no se abre.`);
  }
}

/** The index of an archive: its parts by name, in their order. */
export function leeDirectorio(b: Uint8Array): Map<string, Parte> {
  if (b.length < FIN || b[0] !== 0x50 || b[1] !== 0x4b) {
    throw new Error('No es un archivo ZIP (un .docx de Word lo es): quizá está dañado o es otro tipo de archivo.');
  }
  const fin = buscaFin(b);
  const [cuantas, ocupa, inicio] = [u16(b, fin + 10), u32(b, fin + 12), u32(b, fin + 16)];
  if (cuantas === 0xffff || inicio === 0xffffffff) {
    throw new Error('El archivo es demasiado grande (ZIP64): no se abre aquí.');
  }
  if (cuantas > LIM.entradas) {
    throw new Error(`El archivo trae ${cuantas} partes por dentro: es demasiado (el tope es ${LIM.entradas}).`);
  }
  if (inicio + ocupa > b.length) throw new Error('El índice del archivo apunta fuera de él: está dañado.');

  const partes = new Map<string, Parte>();
  const utf8 = new TextDecoder();
  let total = 0;
  for (let k = 0, i = inicio; k < cuantas; k++) {
    if (!empieza(b, i, 0x02014b50)) throw new Error('El índice del archivo está dañado.');
    const tras = i + 46 + u16(b, i + 28);
    const nombre = utf8.decode(b.subarray(i + 46, tras));
    const parte = {
      metodo: u16(b, i + 10),
      comprimido: u32(b, i + 20),
      tamano: u32(b, i + 24),
      cabecera: u32(b, i + 42),
      crc: u32(b, i + 16),
    };
    const cifrada = (u16(b, i + 8) & 1) === 1;
    // Moves on before a folder or an outside name is skipped; otherwise the next turn would read
    // the same entry again.
    i = tras + u16(b, i + 30) + u16(b, i + 32);
    if (SIN_PARTE.test(nombre)) continue;
    if (cifrada) throw new Error('El archivo está protegido con contraseña: guárdalo sin ella y vuelve a traerlo.');
    comprueba(nombre, parte);
    // Parts that each stay below their own limit can still be too much together.
    total += parte.tamano;
    if (total > LIM.total) throw new Error('El archivo ocupa más de 200 MB descomprimido: es demasiado.');
    partes.set(nombre, parte);
  }
  return partes;
}
