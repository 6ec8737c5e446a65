/** Uneven shares, with every text whole; and when that is too much, what the shorter ones leave to the longest. */
const DESIGUAL = 'es-desigual';
const JUSTA = 'es-justa';

const sinVerse = (t: Element): number => t.scrollWidth - t.clientWidth;

/** Cuts no text of a row while there is room beside another. */
export function reparte(fila: Element): void {
  const textos = [...fila.querySelectorAll('.torv-hf-t')];
  // a text that is being written stays where its caret is
  const corridos = textos.filter((t) => t.scrollLeft > 0).map((t) => [t, sinVerse(t) - t.scrollLeft] as const);
  fila.classList.remove(DESIGUAL, JUSTA);
  if (textos.every((t) => sinVerse(t) <= 0)) return;
  fila.classList.add(DESIGUAL);
  if (fila.scrollWidth > fila.clientWidth) fila.classList.replace(DESIGUAL, JUSTA);
  for (const [t, detras] of corridos) t.scrollLeft = sinVerse(t) - detras;
}

/** The same for bands that stand on the page. Those that differ in their page's number alone are measured once. */
export function reparteTodas(bandas: readonly HTMLElement[]): void {
  const medidas = new Map<string, Element>();
  for (const banda of bandas) {
    const fila = banda.querySelector('.torv-hf-fila')!;
    const textos = Array.from(fila.children, (zona) => zona.textContent!.replace(/\d/g, '0'));
    const clave = JSON.stringify([banda.classList.contains('is-enc'), textos]);
    const medida = medidas.get(clave);
    if (medida) for (const clase of [DESIGUAL, JUSTA]) fila.classList.toggle(clase, medida.classList.contains(clase));
    else {
      reparte(fila);
      medidas.set(clave, fila);
    }
  }
  // a logo has its width once it is there
  const vienen = [...medidas.values()].flatMap((fila) => [...fila.querySelectorAll('img')].filter((x) => !x.complete));
  if (vienen.length > 0) {
    void Promise.allSettled(vienen.map((img) => img.decode())).then(() =>
      reparteTodas(bandas.filter((banda) => banda.isConnected)),
    );
  }
}
