import { enUnRenglon } from './formula';

const NIVEL = '    ';

/** The lines of a Python text. */
export class Escritor {
  readonly lineas: string[] = [];

  linea(nivel: number, py: string): void {
    this.lineas.push(NIVEL.repeat(nivel) + py);
  }

  /** A comment; each of its lines is one. */
  comentario(nivel: number, texto: string): void {
    for (const linea of texto.split(/[\r\n]+/)) {
      if (linea.trim()) this.linea(nivel, `# ${enUnRenglon(linea)}`);
    }
  }

  /** Writes a body, which Python does not let stay empty. */
  cuerpo(nivel: number, escribe: () => void): void {
    const antes = this.lineas.length;
    escribe();
    const nada = this.lineas.slice(antes).every((l) => l.trimStart().startsWith('#'));
    if (nada) this.linea(nivel, 'pass');
  }
}
