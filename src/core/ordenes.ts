import type { ServiciosApp } from './servicios';

/** Something that the program does when a button, a key, the search or a shell's menu asks for it. */
export interface Orden {
  /** As `App.command` takes it. */
  id: string;
  /** The command search lists it by this name, and by these other words. */
  rotulo?: string;
  alias?: string;
  desc?: string;
  /** Asked each time: a command that is missing is not listed, and its key is left to others. */
  hay?(): boolean;
  /** Keys joined by «+», as people read them: "F7", "Ctrl+Mayús+L". */
  tecla?: string;
  /** Asked at each press of the key: false leaves it to whoever is next. */
  atiende?(app: ServiciosApp, foco: Element | null): boolean;
  hace(app: ServiciosApp, boton?: HTMLElement): unknown;
}

const ordenes = new Map<string, Orden>();

/** Adds a command, at any time. */
export const registraOrden = (orden: Orden): void => void ordenes.set(orden.id, orden);

const esta = (o: Orden): boolean => o.hay?.() ?? true;

/** The command of a name, when it is there. */
export function ordenDe(id: string): Orden | undefined {
  const orden = ordenes.get(id);
  return orden && esta(orden) ? orden : undefined;
}

export const ordenesPresentes = (): Orden[] => [...ordenes.values()].filter(esta);

/** The keys held in a press, written as a command's `tecla`. */
function teclaDe(ev: Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey' | 'shiftKey'>): string {
  const mas = [(ev.ctrlKey || ev.metaKey) && 'Ctrl', ev.altKey && 'Alt', ev.shiftKey && 'Mayús'];
  return [...mas.filter(Boolean), ev.key.length === 1 ? ev.key.toUpperCase() : ev.key].join('+');
}

/** The command that answers a press. */
export function ordenDeTecla(ev: KeyboardEvent, app: ServiciosApp, foco: Element | null): Orden | undefined {
  const tecla = teclaDe(ev);
  return ordenesPresentes().find((o) => o.tecla === tecla && (o.atiende?.(app, foco) ?? true));
}
