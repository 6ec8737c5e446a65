export interface PartesPanel {
  titulo: HTMLInputElement;
  cuenta: HTMLElement;
  anadir: HTMLButtonElement;
  editar: HTMLButtonElement;
  lista: HTMLElement;
  fallo: HTMLElement;
  editor: HTMLElement;
}
