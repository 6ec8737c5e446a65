import { expect, test } from 'vitest';
import { decide } from './decide';

const pagina = new URL('https://aula.example/mate/index.html');
const trato = (url: string, extra = {}) => {
  const p = { method: 'GET', mode: 'cors', cache: 'default', url: new URL(url, pagina).href, ...extra };
  const { clase, ...resto } = decide(p, pagina, ['p.example']);
  return [clase, ...Object.values(resto)].join(' ');
};

test.each([
  ['a.js?v=2', {}, 'propia false'],
  ['./', { mode: 'navigate' }, 'propia true'],
  ['./', { method: 'POST' }, 'navegador'],
  ['clase.MP4', {}, 'navegador'],
  ['python/abc123/pyodide.js', {}, 'biblioteca'],
  ['python/abc123/pyodide.js', { cache: 'no-store' }, 'red'],
  ['https://p.example/full/numpy.whl', {}, 'biblioteca'],
  ['https://p.example.malo.example/numpy.whl', {}, 'navegador'],
  ['__sin-red__/p.example/full/numpy.whl', {}, 'estricta https://p.example/full/numpy.whl'],
  ['__sin-red__/otro.example/a.js', {}, 'propia false'],
  ['assets/video_voz/01.mp3', {}, 'voz'],
])('%s %o → %s', (url, extra, clase) => expect(trato(url, extra)).toBe(clase));
