import type { Indice } from './indice';
import type { NodoGrafo } from './nodo';

/**
 * The names that the sheet defines as functions. Whether g(3) is a call or a product hangs on them, so a text read
 * under another set may be stale.
 */
export class FuncionesHoja {
  private readonly cuenta = new Map<string, number>();
  /** Names that joined or left the set, with the moment when they did. */
  private readonly cambios = new Map<string, number>();
  private momento = 0;

  tiene(nombre: string): boolean {
    return this.cuenta.has(nombre);
  }

  /** Identifies the set of now. */
  get firma(): string {
    return String(this.momento);
  }

  /** A node defines these functions instead of those. */
  cambia(antes: readonly string[], ahora: readonly string[]): void {
    for (const nombre of ahora) if (!antes.includes(nombre)) this.suma(nombre, 1);
    for (const nombre of antes) if (!ahora.includes(nombre)) this.suma(nombre, -1);
  }

  private suma(nombre: string, signo: 1 | -1): void {
    const antes = this.cuenta.get(nombre) ?? 0;
    const ahora = antes + signo;
    if (ahora > 0) this.cuenta.set(nombre, ahora);
    else this.cuenta.delete(nombre);
    if (antes === 0 || ahora === 0) this.cambios.set(nombre, ++this.momento);
  }

  /** The nodes whose text was read before a name that it mentions changed; and these others. */
  caducados(indice: Indice, otros: Iterable<NodoGrafo>): NodoGrafo[] {
    if (this.cambios.size === 0) return [];
    const nodos = new Set<NodoGrafo>();
    for (const [nombre, momento] of this.cambios) {
      for (const n of indice.lectoresDe(nombre)) if (n.reanaliza && Number(n.firmaFun) < momento) nodos.add(n);
    }
    for (const n of otros) if (n.firmaFun !== this.firma) nodos.add(n);
    this.cambios.clear();
    return [...nodos];
  }
}
