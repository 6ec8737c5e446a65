/** The answers for the laws asked for last: while somebody types, the same ones come again and again. */
export class Memoria<V> {
  private readonly vistas = new Map<string, V>();

  constructor(private readonly tope: number) {}

  /** The answer for a law and its parameters, worked out when it is not there. */
  de(clave: string, pars: readonly number[], calcula: () => V): V {
    const llave = [clave, ...pars].join('·');
    if (this.vistas.has(llave)) return this.vistas.get(llave)!;
    const valor = calcula();
    const [primera] = this.vistas.keys();
    if (this.vistas.size >= this.tope) this.vistas.delete(primera!);
    this.vistas.set(llave, valor);
    return valor;
  }
}
