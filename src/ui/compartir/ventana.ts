import { coma } from '../../core/comun/texto';
import { acota } from '../../kits/comun';
import { copiaTexto, descarga, el, type Hijo, icono } from '../../kits/dom';
import type { QR } from '../../kits/qr';
import { pide, TORV } from '../../torv';
import { type Enlace, WEB } from './enlace';

/** Longer links give a code too fine for a phone's camera. */
const TOPE_QR = 2000;
/** Up to here the code can bear being partly unreadable. */
const TOPE_CORREGIDO = 1200;
const LADO = 360;

const miles = (n: number): string => n.toLocaleString('es-CO');
const tamano = (n: number): string => (n < 1024 ? `${n} B` : `${coma((n / 1024).toFixed(1))} kB`);

/** The code, or the reason why there is none. */
function dibuja(qr: typeof QR, url: string): HTMLCanvasElement | string {
  try {
    const { matriz, lado } = qr.codifica(url, url.length > TOPE_CORREGIDO ? 'L' : 'M');
    const lienzo = el('canvas', { role: 'img', 'aria-label': 'Código QR con la hoja de trabajo' });
    return qr.aCanvas(lienzo, matriz, { margen: 4, escala: acota(Math.round(LADO / lado), 2, 8) });
  } catch {
    return 'No se pudo dibujar el código.';
  }
}

const avisa = (texto: string, tipo: 'ok' | 'info' | 'warn'): void => void TORV.App?.toast(texto, { tipo });

async function copia(campo: HTMLTextAreaElement): Promise<void> {
  campo.select();
  if (await copiaTexto(campo.value)) avisa('Enlace copiado. Pégalo donde quieras: lleva la hoja entera dentro.', 'ok');
  else avisa('Selecciona el enlace y cópialo con Ctrl+C.', 'info');
}

function guardaQR(lienzo: HTMLCanvasElement): void {
  const nombre = TORV.Storage?.slug(TORV.App?.doc.title ?? '') ?? 'hoja';
  const falla = (): void => avisa('No se pudo guardar la imagen.', 'warn');
  try {
    lienzo.toBlob((imagen) => (imagen ? descarga(`${nombre}-qr.png`, imagen) : falla()));
  } catch {
    falla();
  }
}

const boton = (dibujo: string, rotulo: string, hace: () => unknown): HTMLElement =>
  el('button', { type: 'button', class: 'torv-btn', onclick: () => void hace() }, icono(`fa-solid ${dibujo}`), rotulo);

function medidas({ regiones, crudo, bytes, comprimido, url }: Enlace): Hijo[] {
  const menos = crudo > 0 ? Math.round(100 - (bytes * 100) / crudo) : 0;
  return [
    el('b', null, regiones),
    ` ${regiones === 1 ? 'región' : 'regiones'} · `,
    `${tamano(crudo)} de hoja → `,
    el('b', null, tamano(bytes)),
    ` comprimida${comprimido ? ` (${menos} % menos)` : ' (este navegador no comprime)'}`,
    ` · enlace de ${miles(url.length)} caracteres.`,
  ];
}

const sinCodigo = (r: Enlace): string =>
  `Esta hoja es demasiado grande para un código QR (${miles(r.url.length)} caracteres; el tope legible ronda los ${miles(TOPE_QR)}).`;

/** What the code or the link are for, in the first words of the dialog. */
function explica(r: Enlace, cabe: boolean, qr: unknown): string {
  if (!cabe) {
    return `${sinCodigo(r)} El enlace sí sirve: pásalo por WhatsApp, por el aula virtual o por correo. Si quieres el QR, quita las imágenes incrustadas —son lo que más pesa— o comparte la hoja por partes.`;
  }
  return qr
    ? 'Que los estudiantes apunten la cámara del celular al código. La hoja se abre con sus fórmulas vivas: pueden cambiar los datos y ver cómo cambia todo.'
    : 'El código QR no se pudo cargar. El enlace sí sirve: pásalo por WhatsApp, por el aula virtual o por correo.';
}

const AQUI =
  'Este enlace solo se abre en este equipo, porque el programa se está usando desde él. Para que los estudiantes abran la hoja, pásales el archivo o abre Torvaly con una dirección de la red.';

const pie = (web: boolean): string =>
  `La hoja viaja DENTRO del enlace, detrás de la almohadilla: eso no se envía a ningún servidor ni queda guardado en ninguna parte. Es una foto de la hoja tal como está ahora; si la cambias, vuelve a compartirla.${
    web
      ? ` El enlace abre la versión web (${WEB.replace(/^https?:\/\/|\/$/g, '')}): el celular necesita conexión para cargar la aplicación, no para la hoja.`
      : ''
  }`;

/** Shows a link with its code, and ways to hand it on. */
export async function muestra(r: Enlace): Promise<void> {
  const cabe = r.url.length <= TOPE_QR;
  const qr = cabe ? await pide('QR').catch(() => null) : null;
  const codigo = qr && dibuja(qr, r.url);
  const campo = el('textarea', {
    class: 'torv-campo is-mono',
    readonly: true,
    rows: 4,
    spellcheck: 'false',
    'aria-label': 'Enlace con la hoja',
    value: r.url,
    onfocus: () => campo.select(),
  });
  const cuerpo = el(
    'div',
    { class: 'torv-compartir' },
    codigo && el('div', { class: 'torv-compartir-qr' }, codigo),
    el(
      'div',
      { class: 'torv-compartir-texto' },
      r.soloAqui ? el('p', { class: 'torv-nota is-warn' }, AQUI) : el('p', null, explica(r, cabe, qr)),
      r.soloAqui && !cabe && el('p', null, sinCodigo(r)),
      campo,
      el(
        'div',
        { class: 'torv-barra' },
        boton('fa-link', 'Copiar el enlace', () => copia(campo)),
        codigo instanceof HTMLCanvasElement && boton('fa-download', 'Guardar el QR', () => guardaQR(codigo)),
      ),
      el('p', null, medidas(r)),
      el('small', null, pie(r.web)),
    ),
  );
  await TORV.App?.modal({
    title: 'Compartir esta hoja',
    wide: true,
    body: cuerpo,
    buttons: [{ label: 'Cerrar', value: true, primary: true }],
  });
}
