import { porFotograma } from '../../../kits/dom';

/** A tile gets narrower only when its value fits there with ease: numbers that change under a hand must not make it jump. */
const HOLGURA = 1.12;
/** What a tile keeps beside its value, and the fewest columns that it takes. */
const [BORDES, MINIMO] = [26, 2];

/** How much smaller than others a value is written, and how small it may get. */
const escalaDe = (valor: HTMLElement): number => Number(valor.style.getPropertyValue('--escala')) || 1;
const ESCALA_MINIMA = 0.7;

/** The pieces of a formula, which may stand one below the other. */
const piezasDe = (valor: HTMLElement): number[] =>
  [...valor.querySelectorAll<HTMLElement>('.katex-base')].map((pieza) => pieza.offsetWidth / escalaDe(valor));

/** A vector is one piece, and would be cut where it is wider than the card: it is written smaller there. */
function encoge(valor: HTMLElement, sitio: number): void {
  const pieza = Math.max(0, ...piezasDe(valor));
  const escala = pieza > sitio ? Math.max(ESCALA_MINIMA, Math.floor((100 * sitio) / pieza) / 100) : 1;
  if (escala === escalaDe(valor)) return;
  if (escala < 1) valor.style.setProperty('--escala', String(escala));
  else valor.style.removeProperty('--escala');
}

/** How wide a value would be in one line, in pixels of its own layout. */
function anchoDe(valor: HTMLElement): number {
  const piezas = piezasDe(valor);
  if (piezas.length) return piezas.reduce((suma, pieza) => suma + pieza, 0);
  const letras = document.createRange();
  letras.selectNodeContents(valor);
  const zoom = valor.getBoundingClientRect().width / valor.offsetWidth || 1;
  return [...letras.getClientRects()].reduce((suma, r) => suma + r.width, 0) / zoom;
}

function columnasPara(ficha: HTMLElement, columnas: number, una: number): number {
  if (ficha.matches('.is-ancho')) return columnas;
  const ancho = anchoDe(ficha.lastElementChild as HTMLElement) + BORDES;
  const pide = (px: number): number => Math.min(columnas, Math.max(MINIMO, 2 * Math.ceil(px / una / 2)));
  const antes = Number(ficha.dataset.columnas) || 0;
  return pide(ancho) < antes ? Math.min(antes, pide(ancho * HOLGURA)) : pide(ancho);
}

/** As tiles: a value takes as many columns as it needs, and the last tile of a line the little that is left of it. */
function enFichas(caja: HTMLElement): void {
  const { gridTemplateColumns, columnGap } = getComputedStyle(caja);
  const columnas = gridTemplateColumns.split(' ').length;
  const hueco = Number.parseFloat(columnGap) || 0;
  const una = (caja.clientWidth + hueco) / columnas;
  const hijos = [...caja.children] as HTMLElement[];
  const piden = hijos.map((hijo) =>
    hijo.matches('.torv-lab-chip') ? columnasPara(hijo, columnas, una - hueco / MINIMO) : columnas,
  );
  for (const hijo of hijos)
    if (hijo.matches('.torv-lab-chip')) encoge(hijo.lastElementChild as HTMLElement, caja.clientWidth - BORDES);
  let libres = columnas;
  let filas = 1;
  hijos.forEach((hijo, i) => {
    const pide = piden[i]!;
    libres -= pide;
    const acaba = (piden[i + 1] ?? 0) > libres || libres === 0;
    hijo.dataset.columnas = String(pide);
    hijo.style.gridColumn = `span ${acaba && libres <= MINIMO ? pide + libres : pide}`;
    if (acaba) libres = columnas;
    if (acaba && i < hijos.length - 1 && hijo.matches('.torv-lab-chip')) filas++;
  });
  caja.closest('.torv-lab-salida')?.classList.toggle('es-larga', filas > 1);
}

/** How high its drawings are: they may come after the results, and their graph after both. */
const altos = (vista: HTMLElement): string =>
  [...vista.querySelectorAll<HTMLElement>(':scope > :is(.torv-lab-stage, .torv-anim-barra)')]
    .map((d) => d.offsetHeight)
    .join();

/** Which results a place was chosen for, and in how wide a card. */
const sitios = new WeakMap<HTMLElement, string>();
/** How high the drawings were when that place was chosen, and stood there. */
const vistos = new WeakMap<HTMLElement, string>();
/** The width of the card for which it was settled whether a drawing stands beside its fields. */
const anchos = new WeakMap<HTMLElement, number>();
/** Fields that leave more than this of the place beside their drawing empty stand above it. */
const HUECO = 0.35;

const pie = (nodo: HTMLElement): number => nodo.offsetTop + nodo.offsetHeight;

/**
 * Lays the results out, beside the drawing or below it, wherever they leave less of the card empty. They stay below
 * until there are others: numbers that change must not make them jump. Where they are below and the fields few, the
 * drawing takes the whole width. That is settled once: it must not jump either, when results come late.
 */
export function reparte(caja: HTMLElement): void {
  const mesa = caja.closest<HTMLElement>('.torv-lab-mesa');
  if (mesa && !caja.childElementCount) {
    // an error leaves no results: the card is as one that is opened with it
    mesa.classList.remove('es-suelta', 'es-larga');
    anchos.delete(mesa);
  }
  if (!caja.clientWidth) return;
  const vista = mesa?.querySelector<HTMLElement>('.torv-lab-vista');
  if (!mesa || !vista) {
    enFichas(caja);
    return;
  }
  if (vistos.get(mesa) !== altos(vista)) {
    mesa.classList.remove('es-suelta', 'es-larga');
    anchos.delete(mesa);
  }
  coloca(caja, mesa, vista);
  vistos.set(mesa, altos(vista));
}

function coloca(caja: HTMLElement, mesa: HTMLElement, vista: HTMLElement): void {
  const salida = caja.parentElement!;
  const primera = anchos.get(mesa) !== mesa.clientWidth;
  if (primera) mesa.classList.remove('es-suelta');
  if (caja.childElementCount) anchos.set(mesa, mesa.clientWidth);
  // in a narrow card it has no box of its own
  const alLado = vista.offsetWidth > 0 && vista.offsetLeft > mesa.offsetLeft;
  salida.classList.toggle('es-fila', vista.offsetWidth === 0 && salida.matches('.es-de-paso'));
  // «en t = 3 s» is the same result a second later
  const rotulos = [...caja.children].map((c) => c.firstChild?.textContent?.split(/\d/)[0]);
  const cuales = [mesa.clientWidth, caja.offsetTop - salida.offsetTop > 0, ...rotulos].join('|');
  if (sitios.get(caja) !== cuales) mesa.classList.remove('es-larga');
  sitios.set(caja, cuales);
  enFichas(caja);
  if (!alLado || mesa.matches('.es-larga')) return;
  const sobra = (pie(salida) - pie(vista)) * vista.offsetWidth;
  if (sobra <= (pie(vista) - salida.offsetTop) * salida.offsetWidth) return;
  mesa.classList.add('es-larga');
  const vacio = pie(vista) - pie(mesa.querySelector<HTMLElement>('.torv-lab-mandos')!);
  mesa.classList.toggle('es-suelta', primera && vacio > HUECO * vista.offsetHeight);
  enFichas(caja);
}

/** What is done around a new layout, which may change how high a box is. */
export type Alrededor = (haz: () => void) => void;

const porRepartir = new Set<HTMLElement>();
const alrededores = new WeakMap<HTMLElement, Alrededor>();
const luego = porFotograma(() => {
  for (const caja of porRepartir) {
    const haz = (): void => reparte(caja);
    const alrededor = alrededores.get(caja);
    if (alrededor) alrededor(haz);
    else haz();
  }
  porRepartir.clear();
});

/** The results beside a drawing. */
const deVista = new WeakMap<Element, HTMLElement>();

const mira =
  typeof ResizeObserver === 'undefined'
    ? null
    : new ResizeObserver((avisos) => {
        for (const { target } of avisos) porRepartir.add(deVista.get(target) ?? (target as HTMLElement));
        luego();
      });

/** Lays them out again when the card gets another width, or a value needs another line. */
export function vigila(caja: HTMLElement, alrededor?: Alrededor): void {
  if (alrededor) alrededores.set(caja, alrededor);
  mira?.observe(caja);
}

/** And when the drawing beside them gets another height. */
export function vigilaVista(caja: HTMLElement, vista: HTMLElement): void {
  deVista.set(vista, caja);
  mira?.observe(vista);
}
