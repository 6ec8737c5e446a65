import type { Exportador } from '../../core/ajenos';
import { pide, TORV } from '../../torv';
import { HASTA_ACABAR } from '../app/avisos/toast';
import { estado } from './estado';
import { dejaDeEscribir, preparaExporta } from './prepara';

/** One way to take the sheet out of the program. */
export interface Tarjeta {
  icono: string;
  titulo: string;
  desc: string;
  ext?: string;
  destacada?: boolean;
  run(): unknown;
}

const nombre = (): string => TORV.Storage!.slug(estado.app.doc.title);

/** Shows what a picture of the sheet failed to copy as it looks, for long enough to read it. */
function listo(texto: string, avisos: string[] = []): void {
  const mal = avisos.length > 0;
  estado.app.toast([texto, ...avisos].join(' '), { tipo: mal ? 'warn' : 'ok', ms: mal ? 12_000 : 2600 });
}

/** Changes what the user is told while an export works. */
type Dice = (texto: string) => void;

async function pdfFiel(e: Exportador, dice: Dice, senal: AbortSignal): Promise<void> {
  const stem = nombre();
  const avanza = (hechas: number, todas: number): void => dice(`Preparando el PDF… página ${hechas} de ${todas}`);
  const { avisos } = await e.toPDF(estado.app.doc, { modo: 'fiel', nombre: stem, avanza, senal });
  listo(`PDF «${stem}.pdf» listo.`, avisos);
}

async function imagen(e: Exportador, _dice: Dice, senal: AbortSignal): Promise<void> {
  const stem = nombre();
  const { avisos } = await e.toPNG(estado.app.doc, { nombre: stem, senal });
  listo(`Imagen «${stem}.png» lista.`, avisos);
}

/** Tells which regions a text export left out, and that most of them have no header nor footer. */
function avisa(e: Exportador, donde: string, conPaginas = false): void {
  const { app } = estado;
  const { hf } = (app.doc.meta.pagina ?? {}) as { hf?: unknown };
  const sinBandas =
    hf && !conPaginas
      ? `El encabezado, el pie y los números de página no van en ${donde}: salen en el PDF fiel, al imprimir, en la imagen y en el LaTeX.`
      : '';
  const texto = [e.avisoOmitidas(e.ultimoInforme(), donde), sinBandas].filter(Boolean).join(' ');
  if (texto) app.toast(texto, { tipo: 'warn', ms: 10_000 });
}

async function pdfTexto(e: Exportador): Promise<void> {
  const { modo } = await e.toPDF(estado.app.doc, { modo: 'texto', nombre: nombre() });
  if (modo === 'html') {
    const texto =
      'El navegador no dejó abrir la ventana de impresión. La hoja se guardó como página web: ábrela y se imprime sola.';
    estado.app.toast(texto, { tipo: 'info', ms: 8000 });
  }
  avisa(e, 'el PDF de texto');
}

async function taller(e: Exportador): Promise<void> {
  const { app } = estado;
  e.download(`${nombre()}-taller.html`, await e.conLetras(e.toHTML(app.doc, { taller: true })), 'text/html');
  app.toast('Taller listo. La versión resuelta es «Página web».', { tipo: 'ok', ms: 3400 });
  avisa(e, 'el taller');
}

interface Formato extends Omit<Tarjeta, 'run'> {
  /** Said at once, and until it is done, by those that take a picture of the sheet as it looks. */
  espera?: string;
  escribe(e: Exportador, dice: Dice, senal: AbortSignal): unknown;
}

const FORMATOS: readonly Formato[] = [
  {
    icono: 'fa-solid fa-file-pdf',
    titulo: 'PDF fiel',
    desc: 'Calca la hoja tal como se ve: gráficas, dibujos, colores y fondo. Funciona sin conexión.',
    ext: '.pdf',
    destacada: true,
    espera: 'Preparando el PDF…',
    escribe: pdfFiel,
  },
  {
    icono: 'fa-solid fa-file-lines',
    titulo: 'PDF de texto',
    desc: 'Fórmulas nítidas y texto seleccionable, con el tamaño de página de la hoja. Se elige «Guardar como PDF» en la ventana de impresión.',
    ext: '.pdf',
    escribe: pdfTexto,
  },
  {
    icono: 'fa-solid fa-image',
    titulo: 'Imagen',
    desc: 'Una foto de la hoja para pegar en una presentación o en un cuaderno.',
    ext: '.png',
    espera: 'Calcando la hoja…',
    escribe: imagen,
  },
  {
    icono: 'fa-brands fa-html5',
    titulo: 'Página web',
    desc: 'Un HTML que se abre en cualquier navegador, con las fórmulas dibujadas.',
    ext: '.html',
    async escribe(e) {
      e.download(`${nombre()}.html`, await e.conLetras(e.toHTML(estado.app.doc)), 'text/html');
      avisa(e, 'la página web');
    },
  },
  {
    icono: 'fa-solid fa-clipboard-question',
    titulo: 'Taller para repartir',
    desc: 'La misma hoja SIN los resultados: las fórmulas planteadas, la tabla vacía y una raya para responder. Con nombre y fecha arriba.',
    ext: '.html',
    escribe: taller,
  },
  {
    icono: 'fa-solid fa-file-code',
    titulo: 'LaTeX',
    desc: 'El documento en código LaTeX, para un artículo o una guía.',
    ext: '.tex',
    escribe(e) {
      e.download(`${nombre()}.tex`, e.toLatex(estado.app.doc), 'application/x-tex');
      avisa(e, 'el LaTeX', true);
    },
  },
  {
    icono: 'fa-brands fa-markdown',
    titulo: 'Markdown',
    desc: 'Texto con las fórmulas entre $…$, para GitHub, Obsidian o Notion.',
    ext: '.md',
    escribe(e) {
      e.download(`${nombre()}.md`, e.toMarkdown(estado.app.doc), 'text/markdown');
      avisa(e, 'el Markdown');
    },
  },
];

/** The printing, which needs no module, stands third. */
const ANTES_DE_IMPRIMIR = 2;

async function hace({ espera, escribe }: Pick<Formato, 'espera' | 'escribe'>): Promise<void> {
  const { app } = estado;
  const para = new AbortController();
  const accion = { rotulo: 'Detener', run: () => para.abort() };
  const aviso = espera ? app.toast(espera, { tipo: 'info', ms: HASTA_ACABAR, accion }) : null;
  const dice: Dice = (texto) => aviso?.querySelector('span')?.replaceChildren(texto);
  const sigue = dejaDeEscribir();
  try {
    const [e] = await Promise.all([pide('Export'), preparaExporta(app.doc, { enPapel: !!espera, senal: para.signal })]);
    para.signal.throwIfAborted();
    await escribe(e, dice, para.signal);
  } finally {
    aviso?.remove();
    sigue();
  }
}

const tarjeta = ({ espera, escribe, ...resto }: Formato): Tarjeta => ({
  ...resto,
  run: () => hace({ espera, escribe }),
});

/** Prints the sheet as it looks from a shell that has no window to print. */
export const imprimeHojas = (): Promise<void> =>
  hace({
    espera: 'Preparando la impresión…',
    async escribe(e, _dice, senal) {
      const { avisos = [] } = await e.imprimeHojas(estado.app.doc, { senal });
      if (avisos.length > 0) estado.app.toast(avisos.join(' '), { tipo: 'warn', ms: 12_000 });
    },
  });

/** The formats that the module of exports writes, around the printing. */
export const formatos = (imprimir: Tarjeta): Tarjeta[] =>
  FORMATOS.map(tarjeta).toSpliced(ANTES_DE_IMPRIMIR, 0, imprimir);
