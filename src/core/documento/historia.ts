import type { Comando, Historial } from './tipos';

/** Runs every step, also those after one that fails; then the first failure goes on to the caller. */
function todos(pasos: Comando[], sentido: 'do' | 'undo'): void {
  const fallos: unknown[] = [];
  for (const paso of pasos) {
    try {
      paso[sentido]();
    } catch (error) {
      fallos.push(error);
    }
  }
  if (fallos.length > 0) throw fallos[0];
}

/** Several steps as one. */
const junta = (label: string, pasos: Comando[]): Comando => ({
  label,
  do: () => todos(pasos, 'do'),
  undo: () => todos(pasos.toReversed(), 'undo'),
});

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
      if (grupo.length > 0) this.apila(junta(label, grupo));
    }
  }

  /** Makes one step of the last two: what was begun and what finished it. */
  une(label: string): void {
    if (this.grupo || this.pila.length < 2) return;
    this.pila.push(junta(label, this.pila.splice(-2)));
    this.avisa();
  }

  /** Takes the last step back for good: there is nothing in it that somebody would want again. */
  olvida(): void {
    this.pila.pop()?.undo();
    this.avisa();
  }

  undo(): boolean {
    const comando = this.pila.pop();
    if (!comando) return false;
    try {
      comando.undo();
    } finally {
      // A step that fails must not bar the way to those before it.
      this.rehacer.unshift(comando);
      this.avisa();
    }
    return true;
  }

  redo(): boolean {
    const comando = this.rehacer.shift();
    if (!comando) return false;
    try {
      comando.do();
    } finally {
      this.pila.push(comando);
      this.avisa();
    }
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
