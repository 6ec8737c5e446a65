import { el } from '../../kits/dom';
import { alcanzable, registra, TORV } from '../../torv';
import { escritorio, estado, falla, selectores } from './estado';
import { formatos, type Tarjeta } from './formatos';
import { guardarComo } from './guarda';
import { imprimir } from './imprime';
import { preparaExporta } from './prepara';

/** The dialog is gone at least so long before the export runs, in ms, so that the sheet is seen as it is. */
const TRAS_CERRAR = 60;

async function corre(t: Tarjeta): Promise<void> {
  try {
    await t.run();
  } catch (error) {
    falla(error, 'No se pudo exportar');
  }
}

function tarjeta(t: Tarjeta): HTMLElement {
  return el(
    'button',
    {
      type: 'button',
      class: ['torv-tarjeta', t.destacada && 'es-destacada'],
      onclick: () => void estado.app._cierraModal(null, TRAS_CERRAR).then(() => corre(t)),
    },
    el('i', { class: t.icono, 'aria-hidden': 'true' }),
    el('b', null, t.titulo),
    el('small', null, t.desc),
    t.ext && el('span', { class: 'torv-chip' }, t.ext),
  );
}

const DE_ARCHIVO: Tarjeta = {
  icono: 'fa-solid fa-floppy-disk',
  titulo: 'Archivo del programa',
  desc: 'La hoja completa, para volver a abrirla y seguir trabajando. Guardar como…',
  ext: '.torv',
  destacada: true,
  run: guardarComo,
};

function tarjetas(): Tarjeta[] {
  const { app } = estado;
  const escribe = alcanzable('Export');
  const papel: Tarjeta = {
    icono: 'fa-solid fa-print',
    titulo: 'Imprimir',
    desc: escribe
      ? 'La hoja tal como se ve, en la impresora (o como PDF desde la ventana de impresión).'
      : 'La hoja tal como se ve.',
    run: imprimir,
  };
  return [
    DE_ARCHIVO,
    ...(escribe ? formatos(papel) : [papel]),
    ...app.exporters.map((e) => ({
      icono: e.icon,
      titulo: e.label,
      desc: e.desc ?? '',
      async run() {
        await preparaExporta(app.doc);
        await e.run(app.doc);
      },
    })),
  ];
}

function dondeVan(): string {
  if (escritorio()) return 'Windows preguntará dónde guardar cada archivo.';
  if (TORV.Android?.activo) return 'Android preguntará dónde guardar cada archivo (en la tableta o en Drive).';
  return selectores().showSaveFilePicker
    ? 'Los archivos exportados van a la carpeta de descargas.'
    : 'Los archivos van a la carpeta de descargas del navegador.';
}

/** Without the module that writes PDFs the browser still makes one. */
const comoPdf = (): string =>
  alcanzable('Export') || TORV.Android?.activo
    ? ''
    : ' Para tener un PDF, elige «Imprimir» y, en la ventana de impresión, «Guardar como PDF».';

/** Every way to take the sheet out of the program. */
export function exportar(): Promise<unknown> {
  const { app } = estado;
  return app.modal({
    title: `Exportar «${app.doc.title}»`,
    wide: true,
    body: [
      el('div', { class: 'torv-tarjetas' }, tarjetas().map(tarjeta)),
      el(
        'p',
        { class: 'torv-pista' },
        alcanzable('Export') && 'El PDF fiel y la imagen se hacen en este equipo, sin conexión. ',
        dondeVan(),
        comoPdf(),
      ),
    ],
    buttons: [{ label: 'Cerrar', value: null, primary: true }],
    focus: '.torv-tarjeta',
  });
}

/** The files that a sheet can become, for who asks for one by its name. */
export const Salidas = {
  todas: (): (Pick<Tarjeta, 'titulo' | 'desc' | 'ext'> & { hace(): Promise<void> })[] =>
    tarjetas().flatMap((t) => (t.ext ? [{ titulo: t.titulo, desc: t.desc, ext: t.ext, hace: () => corre(t) }] : [])),
};

declare module '../../torv' {
  interface Modulos {
    Salidas: typeof Salidas;
  }
}
registra('Salidas', Salidas);
