import { Document } from '../../../core/documento';
import { type Contenido, type ManeraPegar, pegadosEnOrden } from '../../../core/entradas';
import type { Aplicacion } from '../app';
import { pegaComoTexto, pegaImagen } from './ajeno';
import { pegarRenglones } from './texto';

const ORIGENES: Record<string, string> = {
  word: 'un documento de Word',
  docs: 'un documento de Google Docs',
  excel: 'celdas de Excel',
  sheets: 'celdas de Google Sheets',
  libreoffice: 'algo de LibreOffice',
  web: 'algo de una página web',
};

/** The ways of pasting, in the order in which they are explained. */
const maneras = (app: Aplicacion): ManeraPegar[] => [
  {
    rotulo: 'Texto con formato',
    explica: 'se edita, con sus ecuaciones y tablas',
    sirve: ({ html }) => html !== '' && Document.hay('text'),
    pega: ({ html, txt }) => pegaComoTexto(app, html, txt, ''),
  },
  {
    rotulo: 'Solo el texto',
    explica: 'cada renglón con «=» es una fórmula',
    sirve: ({ txt }) => txt.trim() !== '',
    pega: ({ txt }) => pegarRenglones(app, txt),
  },
  ...pegadosEnOrden().flatMap((p) => p.manera ?? []),
  {
    rotulo: 'Imagen',
    explica: 'tal como se ve, sin editar',
    sirve: ({ img }) => img !== null && Document.hay('image'),
    pega: ({ img }) => img && pegaImagen(app, img),
  },
];

export async function pegadoEspecial(app: Aplicacion, c: Contenido): Promise<void> {
  const sirven = maneras(app).filter((m) => m.sirve(c));
  const [mejor] = [...sirven.filter((m) => m.sirve(c) === 'mejor'), ...sirven];
  if (!mejor) {
    app.toast('El portapapeles no trae nada que se pueda pegar aquí.', { tipo: 'info' });
    return;
  }
  const elegida = await app.modal({
    title: 'Pegado especial',
    body: [
      `El portapapeles trae ${ORIGENES[c.origen ?? ''] ?? 'algo copiado'}. ¿Cómo quieres pegarlo?`,
      sirven.map((m) => `${m.rotulo}: ${m.explica}.`).join(' '),
    ].map((t) => {
      const p = document.createElement('p');
      p.textContent = t;
      return p;
    }),
    buttons: [
      { label: 'Cancelar', value: null },
      ...[mejor, ...sirven.filter((m) => m !== mejor)].map((value) => ({
        label: value.rotulo,
        value,
        primary: value === mejor,
      })),
    ],
  });
  await (elegida as ManeraPegar | null)?.pega(c, app);
}
