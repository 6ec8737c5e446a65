import { prefs } from '../../../kits/dom';
import type { Aplicacion } from '../app';

type Tema = 'light' | 'dark';
const CLAVE = 'torv-theme';
const COLOR: Record<Tema, string> = { light: '#F4F6F8', dark: '#121A24' };

const raiz = (): HTMLElement => document.documentElement;
const actual = (): Tema => (raiz().dataset.theme === 'dark' ? 'dark' : 'light');

export function setTheme(app: Aplicacion, tema: string, sinGuardar = false): void {
  const t: Tema = tema === 'dark' ? 'dark' : 'light';
  raiz().dataset.theme = t;
  if (!sinGuardar) prefs.guarda(CLAVE, t);
  const boton = document.getElementById('torv-theme-btn');
  if (boton) {
    boton.title = t === 'dark' ? 'Tema claro' : 'Tema oscuro';
    const icono = boton.querySelector('i');
    if (icono) icono.className = `fa-solid ${t === 'dark' ? 'fa-sun' : 'fa-moon'}`;
  }
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', COLOR[t]);
  app.sheet?._drawRulers();
}

export const toggleTheme = (app: Aplicacion): void => setTheme(app, actual() === 'dark' ? 'light' : 'dark');

/** Follows the system until the user chooses. */
export function enlazaTema(app: Aplicacion): void {
  setTheme(app, actual(), true);
  const prefiere = globalThis.matchMedia?.('(prefers-color-scheme: dark)');
  prefiere?.addEventListener?.('change', () => {
    const elegido = prefs.lee(CLAVE);
    if (elegido !== 'dark' && elegido !== 'light') setTheme(app, prefiere.matches ? 'dark' : 'light', true);
  });
}
