import { el } from './elementos';
import type { Oyentes } from './oyentes';

export interface OpcionesMarco {
  titulo: string;
  /** What the page inside may do: tokens of the attribute `sandbox`. */
  sandbox: string;
  permisos: string;
  referente: ReferrerPolicy;
  /** Whether the user has chosen it: only then may its page take the keyboard. */
  vale(): boolean;
  clase?: string;
}

const marcos = new WeakMap<Element, () => boolean>();
let escrito: HTMLElement | null = null;
let vigilando = false;

/**
 * A page inside a frame can take the focus by itself, and then gets what the user goes on typing elsewhere. Nobody may
 * forbid it, so the focus goes back to where it was.
 */
function vigila(): void {
  if (vigilando) return;
  vigilando = true;
  document.addEventListener('focusin', ({ target }) => {
    escrito = target instanceof HTMLElement && !marcos.has(target) ? target : null;
  });
  window.addEventListener('blur', () => {
    const marco = document.activeElement;
    const elegido = marco && marcos.get(marco);
    if (!elegido || elegido()) return;
    // The browser is still moving the focus.
    setTimeout(() => {
      if (document.activeElement !== marco) return;
      (marco as HTMLElement).blur();
      if (escrito?.isConnected) escrito.focus({ preventScroll: true });
    });
  });
}

/**
 * A frame for somebody else's page. It has none of the cookies and stored data that its site keeps in this browser, and
 * those pages find nothing of ours.
 */
export function marco(o: OpcionesMarco): HTMLIFrameElement {
  const nodo = el('iframe', {
    class: o.clase,
    title: o.titulo,
    credentialless: true,
    sandbox: o.sandbox,
    allow: o.permisos,
    referrerpolicy: o.referente,
  });
  marcos.set(nodo, o.vale);
  vigila();
  return nodo;
}

/** Once, when an element comes into view or near it: a sheet with ten pages of others loads those that one looks at. */
export function cuandoSeVea(nodo: Element, vida: Oyentes, fn: () => void): void {
  const vigia = new IntersectionObserver(
    (entradas) => {
      if (!entradas.some((e) => e.isIntersecting)) return;
      vigia.disconnect();
      fn();
    },
    { rootMargin: '300px' },
  );
  vigia.observe(nodo);
  vida.alAcabar(() => vigia.disconnect());
}

/** Opens an address apart, with no way back to this page. The shells hear only presses on real links. */
export function abreFuera(url: string): void {
  const enlace = el('a', { href: url, target: '_blank', rel: 'noopener noreferrer', hidden: true });
  document.body.append(enlace);
  enlace.click();
  enlace.remove();
}
