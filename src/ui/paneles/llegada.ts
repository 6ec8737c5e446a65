import { cuando, type Modulos } from '../../torv';

/** Paints a panel anew once a module has come that it shows, if it is still on the page. */
export function alLlegar(nombre: keyof Modulos, host: HTMLElement, pinta: () => void): void {
  cuando(nombre, () => {
    if (!host.isConnected) return;
    host.replaceChildren();
    pinta();
  });
}
