import type { Contenido } from '../../../core/entradas';
import type { Campo } from '../../../kits/campo';
import { motivoDe } from '../../../kits/comun';
import { campoDe, campoFormulaDe, focoHondo } from '../../../kits/dom';
import { traeFormulas } from '../../../math/documentos/pegado-ajeno/origen';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { contenido, pegadoEspecial, pegaEnHoja, pegaImagen } from './ajeno';
import { clipboard, pegaPaquete, portapapeles } from './clip';
import { unaEcuacion } from './ecuacion';
import { desempaqueta, paqueteDe } from './paquete';
import { abreArchivoSuelto } from './soltar';
import { esFrase, pegarTexto } from './texto';

const VALE_ESPECIAL = 1500;
const ESPERA_ESPECIAL = 240;
let especialEn = 0;

async function leeSistema(): Promise<Contenido> {
  const clip = navigator.clipboard as { read(o?: { unsanitized: string[] }): Promise<ClipboardItems> };
  let items: ClipboardItems;
  try {
    // The safe reading drops HTML comments, and Word's equations travel inside them.
    items = await clip.read({ unsanitized: ['text/html'] });
  } catch {
    items = await clip.read();
  }
  const dame = async (prueba: (tipo: string) => boolean): Promise<Blob | null> => {
    for (const item of items) {
      const tipo = item.types.find(prueba);
      if (tipo) return item.getType(tipo);
    }
    return null;
  };
  return contenido(
    await dame((t) => t.startsWith('image/')),
    (await (await dame((t) => t === 'text/html'))?.text()) ?? '',
    (await (await dame((t) => t === 'text/plain'))?.text()) ?? '',
  );
}

/** Reads the whole clipboard of the system and pastes it. Where it cannot be read, the program's own copy goes. */
export async function pegarDelSistema(
  app: Aplicacion,
  { especial = false, respaldo }: { especial?: boolean; respaldo?: Contenido } = {},
): Promise<void> {
  const interno = (): void => {
    if (respaldo) void pegadoEspecial(app, respaldo);
    else clipboard(app, 'paste');
  };
  if (!navigator.clipboard?.read) return interno();
  let leido: Contenido;
  try {
    leido = await leeSistema();
  } catch {
    return interno();
  }
  const propias = paqueteDe(leido.html);
  if (especial) void pegadoEspecial(app, leido);
  else if (propias) pegaPaquete(app, propias);
  else if (!pegaEnHoja(app, leido) && !pegarTexto(app, leido.txt)) interno();
}

const imagenDe = (datos: DataTransfer): File | null =>
  [...datos.items].find((i) => i.type.startsWith('image/'))?.getAsFile() ?? null;

function alPegar(app: Aplicacion, ev: ClipboardEvent): void {
  const datos = ev.clipboardData;
  if (campoDe(focoHondo()) || app.modalOpen()) return;
  portapapeles.pegadoEn = performance.now();
  if (!datos) return;
  const img = imagenDe(datos);
  const [html, txt] = [datos.getData('text/html'), datos.getData('text/plain')];
  const files = [...datos.files];
  const especial = performance.now() - especialEn < VALE_ESPECIAL && especialEn > 0;
  especialEn = 0;
  if (especial && !html && 'read' in (navigator.clipboard ?? {})) {
    ev.preventDefault();
    void pegarDelSistema(app, { especial, respaldo: contenido(img, '', txt) });
    return;
  }
  const soloArchivos = files.length > 0 && !html && !txt;
  const tomado = (): boolean => {
    const traido = contenido(img, html, txt);
    const propias = paqueteDe(html);
    if (especial) void pegadoEspecial(app, traido);
    else if (propias) pegaPaquete(app, propias);
    else if (!soloArchivos && pegaEnHoja(app, traido)) return true;
    else if (img) void pegaImagen(app, img);
    else if (files.length > 0) {
      const p = app.sheet.insertPoint();
      files.forEach((f, i) => void abreArchivoSuelto(app, f, p.x + 24 * i, p.y + 24 * i));
    } else return pegaTextoDelEvento(app, txt);
    return true;
  };
  if (tomado()) ev.preventDefault();
}

function pegaTextoDelEvento(app: Aplicacion, txt: string): boolean {
  const regiones = desempaqueta(txt);
  if (regiones) pegaPaquete(app, regiones);
  else if (txt.trim()) pegarTexto(app, txt);
  else if (portapapeles.que === 'figuras' || portapapeles.regiones.length > 0) clipboard(app, 'paste');
  else return false;
  return true;
}

/** A single equation copied from a document goes into the formula field as a formula; of others, their plain text. */
async function pegaEcuacion(app: Aplicacion, campo: Campo, html: string, txt: string): Promise<void> {
  try {
    const latex = (await unaEcuacion(html).catch(() => null)) ?? txt;
    campo.insert(latex, { insertionMode: 'replaceSelection', selectionMode: 'after', silenceNotifications: true });
    campo.dispatchEvent(new Event('input', { bubbles: true }));
  } catch (error) {
    const motivo = motivoDe(error);
    app.toast(`No se pudo pegar la ecuación: ${motivo}`, { tipo: 'bad' });
  }
}

function enCampoDeFormula(app: Aplicacion, ev: ClipboardEvent): void {
  const campo = campoFormulaDe(ev.composedPath()[0] ?? null) as Campo | null;
  const html = ev.clipboardData?.getData('text/html') ?? '';
  if (!campo || !traeFormulas(html)) return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
  void pegaEcuacion(app, campo, html, ev.clipboardData!.getData('text/plain'));
}

/** A picture alone is nothing that a field of the sheet could take: it goes beside it. */
function imagenEnCampo(app: Aplicacion, ev: ClipboardEvent): void {
  const datos = ev.clipboardData;
  const img = datos && !datos.getData('text/plain') ? imagenDe(datos) : null;
  if (!img || app.modalOpen() || !document.activeElement?.closest('.torv-region') || !campoDe(focoHondo())) return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
  void pegaImagen(app, img);
}

/** Nor could a formula take a sentence. */
function fraseEnFormula(app: Aplicacion, ev: ClipboardEvent): void {
  const campo = campoFormulaDe(ev.composedPath()[0] ?? null);
  const txt = ev.clipboardData?.getData('text/plain') ?? '';
  if (!campo?.closest('.torv-math') || app.modalOpen() || !esFrase(txt) || TORV.SoloDatos?.(txt)) return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
  pegaTextoDelEvento(app, txt);
}

function conTeclaEspecial(app: Aplicacion, ev: KeyboardEvent): void {
  const especial = (ev.ctrlKey || ev.metaKey) && ev.shiftKey && ev.key.toLowerCase() === 'v';
  if (!especial || campoDe(focoHondo()) || app.modalOpen()) return;
  const marca = performance.now();
  especialEn = marca;
  const antes = portapapeles.pegadoEn;
  setTimeout(() => {
    if (portapapeles.pegadoEn !== antes || especialEn !== marca) return;
    especialEn = 0;
    void pegarDelSistema(app, { especial: true });
  }, ESPERA_ESPECIAL);
}

export function enlazaPegar(app: Aplicacion): void {
  document.addEventListener('paste', (ev) => imagenEnCampo(app, ev), { capture: true });
  document.addEventListener('paste', (ev) => enCampoDeFormula(app, ev), { capture: true });
  document.addEventListener('paste', (ev) => fraseEnFormula(app, ev), { capture: true });
  document.addEventListener('paste', (ev) => alPegar(app, ev));
  document.addEventListener('keydown', (ev) => conTeclaEspecial(app, ev), { capture: true });
}
