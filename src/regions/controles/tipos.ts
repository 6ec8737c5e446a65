export interface PartesPanel {
  titulo: HTMLInputElement;
  cuenta: HTMLElement;
  anadir: HTMLButtonElement;
  editar: HTMLButtonElement;
  lista: HTMLElement;
  fallo: HTMLElement;
  /** Names that the panel takes from lines above. */
  tomados: HTMLElement;
  editor: HTMLElement;
}
