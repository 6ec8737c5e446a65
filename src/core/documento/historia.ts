import type { Comando, Historial } from './tipos';

type Arrastre = Pick<Comando, 'do' | 'undo'>;

/** For so long after a step, what moves by itself does it because of the step. */
const RECIENTE = 500;

function haz(paso: Comando): void {
  const { previo = [], arrastre = [] } = paso;
  for (const a of previo) a.do();
  paso.do();
  for (const a of arrastre) a.do();
}

function deshaz(paso: Comando): void {
  for (const a of (paso.arrastre ?? []).toReversed()) a.undo();
  paso.undo();
  for (const a of (paso.previo ?? []).toReversed()) a.undo();
}

/** Runs every step, also those after one that fails; then the first failure goes on to the caller. */
function todos(pasos: Comando[], sentido: 'do' | 'undo'): void {
  const fallos: unknown[] = [];
  for (const paso of pasos) {
    try {
      if (sentido === 'do') haz(paso);
      else deshaz(paso);
    } catch (error) {
      fallos.push(error);
    }
  }
  if (fallos.length > 0) throw fallos[0];
}

function arrastra(paso: Comando, arrastre: Arrastre): void {
  paso.arrastre = [...(paso.arrastre ?? []), arrastre];
}

/** Several steps as one. */
const junta = (label: string, pasos: Comando[]): Comando => ({
  label,
  do: () => todos(pasos, 'do'),
  undo: () => todos(pasos.toReversed(), 'undo'),
  // several moves name no region, as one alone
  ...(pasos.some((p) => p.de) && { de: pasos.flatMap((p) => p.de ?? []) }),
  mueve: pasos.flatMap((p) => p.mueve ?? []),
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
  /** The step that is being made. */
  private enCurso: Comando | null = null;
  /** What typing has moved, until it is a step. */
  private porVenir: { id: string; arrastre: Arrastre }[] = [];
  /** When the last one was made. */
  private cuando = 0;
  recorrido = 0;
  recorriendo = false;
  /** Runs before a step is taken back or made again. */
  antesDeRecorrer: () => void = () => {};
  private readonly oyentes: (() => void)[] = [];

  /** Runs the command and keeps it as one step, or as part of the running batch. */
  push(comando: Comando): void {
    // A field that leaves the page tells of its change then; as a step it would cost those to be made again.
    if (this.recorriendo) return;
    this.recorrido = 0;
    this.cuando = Date.now();
    this.haz(comando);
    this.recogePorVenir(comando);
    // Typing that came to nothing has moved the rest: it stood like that before this step.
    if (this.porVenir.length > 0) comando.previo = this.porVenir.map((p) => p.arrastre);
    this.porVenir = [];
    if (this.grupo) this.grupo.push(comando);
    else this.apila(comando);
  }

  private haz(comando: Comando): void {
    const antes = this.enCurso;
    this.enCurso = comando;
    try {
      haz(comando);
    } finally {
      this.enCurso = antes;
    }
  }

  anexa(arrastre: Arrastre, de: readonly string[] = [], escrita?: string, momento = Date.now()): boolean {
    if (this.grupo && !this.enCurso) {
      this.grupo.push({ label: '', ...arrastre });
      return true;
    }
    if (!this.enCurso && escrita !== undefined) {
      this.porVenir.push({ id: escrita, arrastre });
      return true;
    }
    // without a cause that is known it goes back with the first step, so that the sheet is then as it was before all
    const causa = this.enCurso ?? this.causa(de, momento) ?? this.pila[0];
    if (!causa) return false;
    // what was typed there came to nothing
    this.recogePorVenir(causa, de);
    arrastra(causa, arrastre);
    return true;
  }

  /** The step because of which these regions have needed more room, or less, from that moment on. */
  private causa(de: readonly string[], momento: number): Comando | undefined {
    const ultimo = this.pila.at(-1);
    const reciente = momento >= this.cuando && momento - this.cuando < RECIENTE;
    // one that names no region may have changed any
    if (reciente && !ultimo?.de) return ultimo;
    const suyo = (p: Comando): boolean => [p.de, p.mueve].some((ids) => ids?.some((id) => de.includes(id)));
    return this.pila.findLast(suyo) ?? (reciente ? ultimo : undefined);
  }

  /** What was moved by somebody's typing belongs to the step that the typing has become. */
  private recogePorVenir(comando: Comando, de: readonly string[] = comando.de ?? []): void {
    const suyo = ({ id }: { id: string }): boolean => de.includes(id);
    for (const p of this.porVenir.filter(suyo)) arrastra(comando, p.arrastre);
    this.porVenir = this.porVenir.filter((p) => !suyo(p));
  }

  recienRecorrido(): boolean {
    // somebody goes on already: a new step makes the room that it needs, also before its first command
    if (this.grupo && !this.recorriendo) return false;
    return Date.now() - this.recorrido < RECIENTE;
  }

  /** From here on the last step is one of long ago, and every place is the one that the steps have kept. */
  private recorre(paso: () => void): void {
    this.cuando = 0;
    this.recorrido = Date.now();
    this.recorriendo = true;
    try {
      paso();
    } finally {
      this.recorriendo = false;
    }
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

  /** Takes a step back for good, the last one if none is named: nobody would want it again. Those after it stay. */
  olvida(paso = this.pila.at(-1)): void {
    const i = paso ? this.pila.indexOf(paso) : -1;
    if (i < 0) return;
    const [suyo, ...siguen] = this.pila.splice(i) as [Comando, ...Comando[]];
    this.recorriendo = true;
    try {
      todos([suyo, ...siguen].toReversed(), 'undo');
      todos(siguen, 'do');
    } finally {
      this.pila.push(...siguen);
      this.recorriendo = false;
      this.avisa();
    }
  }

  undo(): boolean {
    this.antesDeRecorrer();
    const comando = this.pila.pop();
    if (!comando) return false;
    this.recogePorVenir(
      comando,
      this.porVenir.map((p) => p.id),
    );
    try {
      this.recorre(() => deshaz(comando));
    } finally {
      // A step that fails must not bar the way to those before it.
      this.rehacer.unshift(comando);
      this.avisa();
    }
    return true;
  }

  redo(): boolean {
    this.antesDeRecorrer();
    const comando = this.rehacer.shift();
    if (!comando) return false;
    try {
      this.recorre(() => this.haz(comando));
    } finally {
      this.pila.push(comando);
      this.avisa();
    }
    return true;
  }

  clear(): void {
    this.pila = [];
    this.porVenir = [];
    this.recorrido = 0;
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
