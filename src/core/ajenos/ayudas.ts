import type { Region } from '../documento/tipos';

/** The window to choose a unit. */
export interface SelectorUnidades {
  abre(o: {
    ancla?: HTMLElement;
    /** The current unit's symbol. */
    valor?: string;
    /** False takes "Sin unidad" away. */
    sinUnidad?: boolean;
    titulo?: string;
    onElige(sym: string): void;
    alCerrar?(): void;
  }): HTMLElement | null;
  cierra(): void;
}

export interface SeccionManual {
  id: string;
  titulo: string;
  icono: string;
  capitulo: string;
  html: string | (() => string);
}

declare module '../../torv' {
  interface Modulos {
    /** The help card of a command, beside an element; false when the name is unknown. */
    AyudaComando: { abre(nombre: string, ancla?: Element | null): boolean; cierra(): void };
    /** Things that follow what the user types; each starts with the application object. */
    GuiaFormula: { sigue(app: unknown): void; apagada?: boolean };
    /** Completion of names while a formula is typed, in the fields that are handed to it. */
    AutoFormula: { conecta(campo: HTMLElement): void; abierta(): boolean; cierra(): void };
    AutoUnidades: { sigue(app: unknown): void; abierta(): boolean };
    SelectorUnidades: SelectorUnidades;
    Manual: {
      abrir(seccion?: string): void;
      EJEMPLOS?: readonly {
        id: string;
        nombre: string;
        icono: string;
        resumen: string;
        nuevo?: boolean;
        materia: 'mates' | 'fisica' | 'quimica' | 'datos' | 'hoja';
      }[];
      lista?(): { id: string; nombre: string; resumen: string }[];
      /**
       * Opens an example sheet; asks before replacing unsaved work, and leaves a sheet alone that has other steps to undo
       * than `pasos` when the example is there. False when it was declined or could not come.
       */
      carga?(id: string, pasos?: number): Promise<boolean>;
      /** The menu of example sheets at a point of the window. */
      ejemplos?(x: number, y: number): void;
    };
    /** The manual's texts, in the order of its index. */
    ManualSecciones: readonly SeccionManual[];
    Recetario: { abre(app: unknown, o?: { celda?: Region }): void };
    /** The film; `capitulo` counts from 0, and without it it goes on where it was left. */
    VideoTutorial: { abrir(o?: { capitulo?: number }): void };
    SinRedUI: { abre(app: unknown): void; ofrece(mensaje: string): void };
    ModoClase: { encendido(): boolean; entrar(): void; salir(): void; alterna(): void };
    /** Run with the sheet once it exists: modules that load before it queue here. */
    _uiPend: ((hoja: never) => void)[];
  }
}
