import { el, icono } from '../../kits/dom';
import { TORV } from '../../torv';
import { cuandoFue, prontoOLuego } from '../app/bienvenida';
import type { Reciente } from '../storage';
import { abrirArchivo, abrirReciente } from './abre';
import { escritorio, estado } from './estado';

const TRAS_CERRAR = 120;
const EN_BIENVENIDA = 3;

const enDisco = (r: Reciente): boolean => Boolean(r.ruta || r.handle);
const iconoDe = (r: Reciente): HTMLElement =>
  icono(r.ruta ? 'fa-solid fa-file' : r.handle ? 'fa-solid fa-file-arrow-down' : 'fa-solid fa-file-lines');

const tituloDe = (r: Reciente): string => {
  if (r.ruta) return r.ruta;
  return r.handle ? `Archivo en tu equipo: ${r.nombre || r.title}` : 'Copia guardada en este navegador';
};

function fila(r: Reciente, elige: () => void, quitada: () => void): HTMLElement {
  const que = enDisco(r) ? `${r.nombre || 'archivo'} · ` : 'copia del navegador · ';
  const nodo = el(
    'div',
    { class: 'torv-reciente' },
    el(
      'button',
      { type: 'button', class: 'torv-fila', title: tituloDe(r), onclick: elige },
      iconoDe(r),
      el('span', null, el('b', null, r.title), el('small', null, que + cuandoFue(r.saved ?? 0))),
    ),
    el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn',
        title: 'Quitar de la lista de recientes',
        'aria-label': 'Quitar de recientes',
        onclick: () => {
          void TORV.Storage?.delRecent(r.id);
          const vecina = nodo.nextElementSibling ?? nodo.previousElementSibling;
          nodo.remove();
          quitada();
          // By keyboard one goes on with the next one.
          vecina?.querySelector<HTMLElement>('.torv-ibtn')?.focus();
        },
      },
      icono('fa-solid fa-xmark'),
    ),
  );
  return nodo;
}

/** The dialog to open a file, an autosave or a recent sheet. */
export async function abrir(): Promise<unknown> {
  const { app } = estado;
  let elegida: Reciente | null = null;
  const principal = el(
    'button',
    { type: 'button', class: 'torv-btn is-primary', onclick: () => app._cierraModal('archivo') },
    icono('fa-solid fa-folder-open'),
    ' Abrir un archivo .torv…',
  );
  const titulo = el('h3', { role: 'status' }, 'Buscando documentos recientes…');
  const filas = el('div', { class: 'torv-lista' });
  const rotula = (): void => {
    titulo.textContent = filas.childElementCount > 0 ? 'Recientes' : 'Aún no hay documentos recientes.';
    if (filas.childElementCount === 0) principal.focus();
  };
  await prontoOLuego(TORV.Storage!.recents(), (lista) => {
    const elige = (r: Reciente) => () => {
      elegida = r;
      app._cierraModal('reciente');
    };
    filas.replaceChildren(...lista.map((r) => fila(r, elige(r), rotula)));
    rotula();
  });
  const autos = el(
    'button',
    { type: 'button', class: 'torv-btn', onclick: () => app._cierraModal('autoguardadas') },
    icono('fa-solid fa-clock-rotate-left'),
    ' Hojas autoguardadas…',
  );
  const pista = el(
    'p',
    { class: 'torv-pista' },
    'También puedes ',
    el('b', null, 'arrastrar un archivo .torv'),
    ` sobre la hoja${escritorio() ? ', o hacer doble clic sobre él en Windows.' : '.'}`,
  );
  const respuesta = await app.modal({
    title: 'Abrir',
    body: [el('div', { class: 'torv-botones' }, principal, autos), pista, titulo, filas],
    buttons: [{ label: 'Cancelar', value: null }],
    focus: principal,
  });
  if (respuesta === 'reciente' && elegida) return abrirReciente(elegida);
  if (respuesta === 'archivo') return abrirArchivo();
  return respuesta === 'autoguardadas' ? app.recuperar() : false;
}

/** What the welcome offers of files: one to choose, and the newest ones. */
export async function bienvenida(caja: HTMLElement | null, cierra: (alMenos: number) => Promise<void>): Promise<void> {
  if (!caja) return;
  const tras = (fn: () => unknown) => () => void cierra(TRAS_CERRAR).then(fn);
  const lista = (await TORV.Storage?.recents()) ?? [];
  const botones = lista.slice(0, EN_BIENVENIDA).map((r) => {
    const titulo = `${r.ruta || r.nombre || 'copia del navegador'} · ${cuandoFue(r.saved ?? 0)}`;
    return el(
      'button',
      { type: 'button', class: 'torv-btn', title: titulo, onclick: tras(() => abrirReciente(r)) },
      iconoDe(r),
      ` ${r.title}`,
    );
  });
  caja.replaceChildren(
    el(
      'div',
      { class: 'torv-botones' },
      el(
        'button',
        { type: 'button', class: 'torv-btn', onclick: tras(abrirArchivo) },
        icono('fa-solid fa-folder-open'),
        ' Abrir un archivo .torv…',
      ),
      botones,
    ),
  );
  caja.hidden = false;
}
