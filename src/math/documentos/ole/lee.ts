const MIB = 1024 * 1024;

export const LIM = { bytes: 64 * MIB, flujo: 16 * MIB, entradas: 4096 } as const;

const FIRMA = [0xd0, 0xcf, 0x11, 0xe0, 0xa1, 0xb1, 0x1a, 0xe1];
/** From here on a sector number is a mark: the end of a chain, or what is no part of one. */
const MARCA = 0xfffffffa;
const DIRECTORIO = 128;
/** Of the first sectors of the table, which stand in the header. */
const EN_CABECERA = 109;

export interface Entrada {
  nombre: string;
  tipo: number;
  ini: number;
  tam: number;
}

export const danado = (razon: string): Error => new Error(`El objeto incrustado está dañado (${razon}).`);

const u16 = (b: Uint8Array, i: number): number => (b[i] ?? 0) | ((b[i + 1] ?? 0) << 8);
const u32 = (b: Uint8Array, i: number): number => u16(b, i) + u16(b, i + 2) * 0x10000;

const enteros = (b: Uint8Array): number[] => Array.from({ length: Math.floor(b.length / 4) }, (_, i) => u32(b, 4 * i));

/** The sectors of one chain, in their order. */
export function cadena(tabla: readonly number[], ini: number, tope: number): number[] {
  const vistos = new Set<number>();
  for (let s = ini; s < MARCA; s = tabla[s]!) {
    if (s >= tabla.length) throw danado('sector fuera de la tabla');
    if (vistos.has(s)) throw danado('la cadena de sectores vuelve sobre sí misma');
    if (vistos.size >= tope) throw danado('cadena demasiado larga');
    vistos.add(s);
  }
  return [...vistos];
}

/** The sectors of a compound file, which is a small disk. */
export class Disco {
  private readonly ss: number;
  private readonly sectores: number;
  readonly fat: readonly number[];
  /** A smaller stream lives in the mini stream. */
  readonly corte: number;

  constructor(readonly b: Uint8Array) {
    if (b.length < 512 || FIRMA.some((byte, i) => b[i] !== byte)) {
      throw new Error('No es un objeto OLE (archivo compuesto de Office).');
    }
    if (b.length > LIM.bytes) throw new Error('El objeto incrustado es demasiado grande.');
    this.ss = 2 ** u16(b, 0x1e);
    if (this.ss !== 512 && this.ss !== 4096) throw danado(`tamaño de sector ${this.ss}`);
    const mini = 2 ** u16(b, 0x20);
    if (mini !== 64) throw danado(`tamaño de minisector ${mini}`);
    this.sectores = Math.ceil((b.length - this.ss) / this.ss);
    this.corte = u32(b, 0x38);
    this.fat = this.sectoresFat().flatMap((s) => enteros(this.sector(s)));
  }

  private sector(k: number): Uint8Array {
    if (k >= this.sectores) throw danado('sector fuera del archivo');
    const sector = new Uint8Array(this.ss);
    sector.set(this.b.subarray(this.ss * (k + 1), this.ss * (k + 2)));
    return sector;
  }

  private sectoresFat(): number[] {
    const declara = u32(this.b, 0x2c);
    if (declara > this.sectores) throw danado('más tabla que archivo');
    // what goes on behind the last sector of the file tells nothing
    const cuantos = Math.min(declara, Math.ceil((4 * this.sectores) / this.ss));
    const fat = enteros(this.b.subarray(0x4c, 0x4c + 4 * EN_CABECERA)).slice(0, cuantos);
    const vistos = new Set<number>();
    for (let s = u32(this.b, 0x44); fat.length < cuantos && s < MARCA; ) {
      if (vistos.has(s)) throw danado('la DIFAT vuelve sobre sí misma');
      vistos.add(s);
      const palabras = enteros(this.sector(s));
      s = palabras.pop()!;
      fat.push(...palabras.slice(0, cuantos - fat.length));
    }
    return fat;
  }

  /** A stream of whole sectors. One whose chain ends early is shorter than it says. */
  flujo(ini: number, tam: number): Uint8Array {
    const partes = cadena(this.fat, ini, this.sectores).map((s) => this.sector(s));
    const todo = new Uint8Array(Math.min(tam, partes.length * this.ss));
    partes.forEach((parte, i) => {
      const desde = i * this.ss;
      if (desde < todo.length) todo.set(parte.subarray(0, todo.length - desde), desde);
    });
    return todo;
  }

  miniTabla(): number[] {
    const [ini, cuantos] = [u32(this.b, 0x3c), u32(this.b, 0x40)];
    return ini >= MARCA || cuantos === 0 ? [] : enteros(this.flujo(ini, Math.min(cuantos * this.ss, LIM.flujo)));
  }

  /** The entries of the directory; the first is the root. */
  entradas(): Entrada[] {
    const bytes = this.flujo(u32(this.b, 0x30), LIM.entradas * DIRECTORIO);
    const entradas = Array.from({ length: Math.floor(bytes.length / DIRECTORIO) }, (_, i): Entrada => {
      const e = bytes.subarray(i * DIRECTORIO, (i + 1) * DIRECTORIO);
      const nombre = new TextDecoder('utf-16le').decode(e.subarray(0, Math.max(0, Math.min(64, u16(e, 64)) - 2)));
      return { nombre, tipo: e[66]!, ini: u32(e, 116), tam: u32(e, 120) };
    });
    if (entradas[0]?.tipo !== 5) throw danado('sin entrada raíz');
    return entradas;
  }
}
