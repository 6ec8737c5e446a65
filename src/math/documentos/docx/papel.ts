import type { Lectura } from './tipos';

interface Abierta {
  etiqueta: 'ul' | 'ol';
  id: string;
}

const ESTILOS = new Map([
  ['none', 'none'],
  ['lowerLetter', 'lower-alpha'],
  ['upperLetter', 'upper-alpha'],
  ['lowerRoman', 'lower-roman'],
  ['upperRoman', 'upper-roman'],
]);

/** HTML on its way: a text, or a cell. It keeps track of the lists that are open. */
export class Papel {
  html = '';
  private readonly abiertas: Abierta[] = [];

  constructor(private readonly l: Lectura) {}

  get enLista(): boolean {
    return this.abiertas.length > 0;
  }

  pon(html: string): void {
    this.cierraListas();
    this.html += html;
  }

  cierraListas(quedan = 0): void {
    while (this.abiertas.length > quedan) this.html += `</li></${this.abiertas.pop()!.etiqueta}>`;
  }

  /** An item of a list, which goes on where the last one with its id ended. */
  item(id: string, nivel: number, html: string): void {
    const { fmt, inicio } = this.l.listas.get(id)?.[nivel] ?? { fmt: 'decimal', inicio: 1 };
    const numero = this.numera(id, nivel, inicio);
    this.cierraListas(nivel + 1);
    if (this.abiertas[nivel] && this.abiertas[nivel].id !== id) this.cierraListas(nivel);
    if (this.abiertas[nivel]) this.html += '</li><li>';
    else {
      // a level that nobody wrote shows no mark
      while (this.abiertas.length < nivel) this.abre('ul', id, ' style="list-style-type:none"');
      const estilo = ESTILOS.get(fmt);
      const suyo = estilo ? ` style="list-style-type:${estilo}"` : '';
      if (fmt === 'bullet' || fmt === 'none') this.abre('ul', id, suyo);
      else this.abre('ol', id, `${numero > 1 ? ` start="${numero}"` : ''}${suyo}`);
    }
    this.html += html;
  }

  private abre(etiqueta: Abierta['etiqueta'], id: string, atributos: string): void {
    this.abiertas.push({ etiqueta, id });
    this.html += `<${etiqueta}${atributos}><li>`;
  }

  private numera(id: string, nivel: number, inicio: number): number {
    const numeros = this.l.numeros.get(id) ?? [];
    const numero = (numeros[nivel] ?? inicio - 1) + 1;
    // deeper levels begin again
    this.l.numeros.set(id, [...numeros.slice(0, nivel), numero]);
    return numero;
  }
}
