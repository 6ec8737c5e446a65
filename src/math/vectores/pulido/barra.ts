/** Something that stands in a toolbar. */
export interface ItemBarra<I> {
  id: I;
  /** With its text, and with its icon alone. */
  ancho: number;
  corto?: number;
  /** 0 never leaves the bar; the higher, the sooner it loses its text and goes. */
  prio?: number;
}

export interface PlanBarra<I> {
  compacta: boolean;
  cortos: I[];
  /** In the order in which they leave the bar. */
  ocultos: I[];
  cabe: boolean;
}

/** What of a bar is shown when it does not fit: first texts go, level by level, then whole buttons. */
export function planBarra<I>(items: readonly ItemBarra<I>[], disponible: number, mas = 0): PlanBarra<I> {
  const corto = (i: ItemBarra<I>): number => i.corto ?? i.ancho;
  const prio = (i: ItemBarra<I>): number => i.prio ?? 0;
  const largo = (lista: readonly ItemBarra<I>[], desde: number): number =>
    lista.reduce((s, i) => s + (prio(i) >= desde ? corto(i) : i.ancho), 0);
  const acortados = (desde: number): I[] =>
    items.filter((i) => prio(i) >= desde && corto(i) < i.ancho).map((i) => i.id);
  if (!(disponible > 0) || largo(items, Infinity) <= disponible) {
    return { compacta: false, cortos: [], ocultos: [], cabe: true };
  }
  for (const p of [...new Set(items.map(prio))].sort((a, b) => b - a)) {
    if (largo(items, p) > disponible) continue;
    const cortos = acortados(p);
    return { compacta: cortos.length > 0, cortos, ocultos: [], cabe: true };
  }
  const orden = items.map((item, i) => ({ item, i })).filter(({ item }) => prio(item) > 0);
  orden.sort((a, b) => prio(b.item) - prio(a.item) || b.i - a.i);
  const fuera = new Set<ItemBarra<I>>();
  const queda = (): number =>
    largo(
      items.filter((i) => !fuera.has(i)),
      -Infinity,
    ) + (fuera.size ? mas : 0);
  for (const { item } of orden) {
    if (queda() + (fuera.size ? 0 : mas) <= disponible) break;
    fuera.add(item);
  }
  return {
    compacta: true,
    cortos: acortados(-Infinity),
    ocultos: [...fuera].map((i) => i.id),
    cabe: queda() <= disponible,
  };
}
