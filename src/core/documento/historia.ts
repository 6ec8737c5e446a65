import type { Comando, Historial } from './tipos';

/** Undo and redo of the sheet. */
export class History implements Historial {
  pila: Comando[] = [];
  /** The next one to redo first. */
  rehacer: Comando[] = [];
  /** Most steps kept. */
  limit = 200;
  /** Collects the commands of a running batch. */
  grupo: Comando[] | null = null;
  private readonly oyentes: (() => void)[] = [];

  /** Runs the command and keeps it as one step, or as part of the running batch. */
  push(comando: Comando): void {
    comando.do();
    if (this.grupo) this.grupo.push(comando);
    else this.apila(comando);
  }

  /** Makes one step of every command that `fn` pushes; a batch inside another joins it. */
  batch<T>(label: string, fn: () => T): T {
    if (this.grupo) return fn();
    const grupo: Comando[] = [];
    this.grupo = grupo;
    try {
      return fn();
    } finally {
      this.grupo = null;
      if (grupo.length > 0) {
        this.apila({
          label,
          do: () => {
            for (const c of grupo) c.do();
          },
          undo: () => {
            for (const c of grupo.toReversed()) c.undo();
          },
        });
      }
    }
  }

  /** Makes one step of the last two: what was begun and what finished it. */
  une(label: string): void {
    if (this.grupo || this.pila.length < 2) return;
    const [antes, despues] = this.pila.splice(-2) as [Comando, Comando];
    this.pila.push({
      label,
      do: () => {
        antes.do();
        despues.do();
      },
      undo: () => {
        despues.undo();
        antes.undo();
      },
    });
    this.avisa();
  }

  /** Takes the last step back for good: there is nothing in it that somebody would want again. */
  olvida(): void {
    this.pila.pop()?.undo();
    this.avisa();
  }

  undo(): boolean {
    const comando = this.pila.at(-1);
    if (!comando) return false;
    comando.undo();
    this.pila.pop();
    this.rehacer.unshift(comando);
    this.avisa();
    return true;
  }

  redo(): boolean {
    const comando = this.rehacer[0];
    if (!comando) return false;
    comando.do();
    this.rehacer.shift();
    this.pila.push(comando);
    this.avisa();
    return true;
  }

  clear(): void {
    this.pila = [];
    this.rehacer = [];
    this.avisa();
  }

  onChange(fn: () => void): void {
    this.oyentes.push(fn);
  }

  private apila(comando: Comando): void {
    this.pila.push(comando);
    this.rehacer = [];
    if (this.pila.length > this.limit) this.pila.shift();
    this.avisa();
  }

  private avisa(): void {
    for (const fn of this.oyentes) fn();
  }
}
