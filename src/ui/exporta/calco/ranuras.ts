/** What a formula field keeps in places that it does not show: its LaTeX as text, above all. */
export interface Oculto {
  textos: Set<string>;
  elementos: Set<Element>;
}

function oculta(ranura: Element): boolean {
  for (let el: Element | null = ranura; el; el = el.parentElement) {
    try {
      if (getComputedStyle(el).display === 'none') return true;
    } catch {
      return false;
    }
  }
  return false;
}

/** What hangs from hidden slots of the elements under this one. */
export function loDeRanurasOcultas(hoja: Element): Oculto {
  const oculto: Oculto = { textos: new Set(), elementos: new Set() };
  for (const { shadowRoot } of hoja.querySelectorAll('*')) {
    for (const ranura of shadowRoot?.querySelectorAll('slot') ?? []) {
      if (!oculta(ranura)) continue;
      for (const nodo of ranura.assignedNodes()) {
        if (nodo instanceof Element) oculto.elementos.add(nodo);
        else if (nodo.textContent?.trim()) oculto.textos.add(nodo.textContent);
      }
    }
  }
  return oculto;
}
