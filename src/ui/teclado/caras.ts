/** Air between a face and the sides of its key. */
const AIRE = 6;
/** How much wider than its key a face must be for the key to grow instead. */
const DEMASIADO = 1.25;
const MENOR = 0.6;

interface Medidas {
  /** Width of the face by itself, and the room for it. */
  natural: number;
  sitio: number;
  celda: number;
}

/** How many columns of its row a key takes for its face to fit. */
export function columnasPara({ natural, celda }: Omit<Medidas, 'sitio'>, columnas: number, hueco: number): number {
  const pide = Math.ceil((natural + AIRE + hueco) / (celda + hueco));
  return Math.min(Math.max(2, columnas - 1), pide);
}

/** The size of a face in its key, with three decimals: never below what can be read. */
export const escalaPara = (natural: number, sitio: number): number =>
  Math.round(Math.min(1, Math.max(MENOR, sitio / natural)) * 1000) / 1000;

const mide = (cara: HTMLElement): Medidas => {
  const tecla = cara.parentElement!;
  return { natural: cara.scrollWidth, sitio: tecla.clientWidth - AIRE, celda: tecla.clientWidth };
};

const cabe = ({ natural, sitio }: Medidas): boolean => sitio <= 0 || natural <= sitio + 0.5;

function limpia(cara: HTMLElement): void {
  cara.style.removeProperty('scale');
  cara.parentElement!.style.removeProperty('grid-column');
  cara.parentElement!.classList.remove('is-justa');
}

/** Each step is measured for all the faces before any changes, so that the page is laid out four times and no more. */
function paso(caras: readonly HTMLElement[], hace: (cara: HTMLElement, m: Medidas) => void): HTMLElement[] {
  const fuera = caras.map((cara) => [cara, mide(cara)] as const).filter(([, m]) => !cabe(m));
  for (const [cara, m] of fuera) hace(cara, m);
  return fuera.map(([cara]) => cara);
}

/** Makes the faces fit their keys: smaller type, then a wider key, then the whole face smaller. */
export function ajustaCaras(partes: readonly HTMLElement[]): void {
  const caras = partes.flatMap((parte) => [...parte.querySelectorAll<HTMLElement>('.torv-kbd-cara')]);
  if (!caras[0]?.parentElement?.clientWidth) return;
  for (const cara of caras) limpia(cara);
  const grandes = paso(caras, (cara) => cara.parentElement!.classList.add('is-justa'));
  const mayores = paso(grandes, (cara, m) => {
    const fila = cara.parentElement!.parentElement!;
    const columnas = Number(fila.dataset.g);
    if (columnas < 3 || m.natural <= DEMASIADO * m.sitio) return;
    const hueco = Number.parseFloat(getComputedStyle(fila).columnGap) || 0;
    cara.parentElement!.style.gridColumn = `span ${columnasPara(m, columnas, hueco)}`;
  });
  paso(mayores, (cara, m) => {
    cara.style.scale = String(escalaPara(m.natural, m.sitio));
  });
}
