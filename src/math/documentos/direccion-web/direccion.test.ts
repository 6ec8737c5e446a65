import { expect, test } from 'vitest';
import { analiza, etiquetaDe, segundos, urlSuelta } from '.';

test('one web address and nothing more', () => {
  const casos: [string, string | null][] = [
    [' HTTPS://ejemplo.org/a ', 'HTTPS://ejemplo.org/a'],
    ['www.ejemplo.org/a?b#c', 'https://www.ejemplo.org/a?b#c'],
    ['youtu.be/fNk_zzaMoSs', 'https://youtu.be/fNk_zzaMoSs'],
    ['es.wikipedia.org/wiki/Onda', 'https://es.wikipedia.org/wiki/Onda'],
    ['www.ejemplo', null],
    ['http:///ejemplo.org', null],
    ['km/h', null],
    ['a.b/c', null],
    ['https://a.org y más', null],
    [`https://a.org/${'x'.repeat(4090)}`, null],
    ['<iframe width="5" src="https://a.org/?x=1&amp;y=2"></iframe>', 'https://a.org/?x=1&y=2'],
    ["<IFRAME src='//a.org/v'></IFRAME>", 'https://a.org/v'],
    ['<iframe src="javascript:alert(1)"></iframe>', null],
    ['<iframe src="https://a.org"></iframe><iframe src="https://b.org"></iframe>', null],
  ];
  for (const [texto, url] of casos) expect(urlSuelta(texto), texto.slice(0, 60)).toBe(url);
});

test('moments of a video', () => {
  const casos = {
    90: 90,
    '1:30': 90,
    '1:02:03': 3723,
    '1m30s': 90,
    '1h2m': 3720,
    '1:5': 65,
    '1M30S': 0,
    abc: 0,
    '': 0,
  };
  for (const [texto, s] of Object.entries(casos)) expect(segundos(texto), texto).toBe(s);
});

test('addresses become what a page can hold', () => {
  const yt = 'https://www.youtube.com';
  const casos: [string, string, string?][] = [
    [`${yt}/watch?v=fNk_zzaMoSs&t=1m30s&end=100`, `${yt}/embed/fNk_zzaMoSs?start=90&end=100`, 'video'],
    [`${yt}/watch?v=fNk_zzaMoSs&t=90&end=60`, `${yt}/embed/fNk_zzaMoSs?start=90`, 'video'],
    ['https://youtu.be/fNk_zzaMoSs#t=1:05', `${yt}/embed/fNk_zzaMoSs?start=65`, 'video'],
    ['https://m.youtube.com/shorts/fNk_zzaMoSs', `${yt}/embed/fNk_zzaMoSs`, 'video'],
    [`${yt}/playlist?list=PLa&b`, `${yt}/embed/videoseries?list=PLa`, 'video'],
    [`${yt}/@canal`, `${yt}/@canal`, 'enlace'],
    [
      'https://www.youtube-nocookie.com/embed/fNk_zzaMoSs',
      'https://www.youtube-nocookie.com/embed/fNk_zzaMoSs',
      'video',
    ],
    ['https://vimeo.com/76979871/8272103f6e', 'https://player.vimeo.com/video/76979871?h=8272103f6e', 'video'],
    ['https://www.geogebra.org/m/abcd1234', 'https://www.geogebra.org/material/iframe/id/abcd1234'],
    [
      'https://phet.colorado.edu/es/simulations/projectile-motion/about',
      'https://phet.colorado.edu/sims/html/projectile-motion/latest/projectile-motion_es.html',
    ],
    ['https://www.desmos.com/calculator/abc123', 'https://www.desmos.com/calculator/abc123?embed'],
    ['https://drive.google.com/file/d/1aB/view?usp=sharing', 'https://drive.google.com/file/d/1aB/preview'],
    ['https://docs.google.com/document/d/1aB/edit#h', 'https://docs.google.com/document/d/1aB/preview'],
    [
      'https://colab.research.google.com/github/u/r/blob/main/a.ipynb',
      'https://nbviewer.org/github/u/r/blob/main/a.ipynb',
    ],
    ['https://1drv.ms/w/s!abc', 'https://1drv.ms/w/s!abc', 'enlace'],
    ['https://es.wikipedia.org/wiki/Onda', 'https://es.m.wikipedia.org/wiki/Onda'],
    ['https://a.org/guia.PDF?x', 'https://a.org/guia.PDF?x', 'pdf'],
    ['https://a.org/voz.mp3', 'https://a.org/voz.mp3', 'media'],
    ['https://usuario:clave@a.org/', 'https://usuario:clave@a.org/', 'enlace'],
    ['https://m.facebook.com/x', 'https://m.facebook.com/x', 'enlace'],
    ['www.ejemplo.org', 'https://www.ejemplo.org'],
    ['https://ejemplo.org/x', 'https://ejemplo.org/x'],
  ];
  for (const [texto, url, tipo = 'pagina'] of casos) expect(analiza(texto), texto).toMatchObject({ url, tipo });
  for (const no of ['', 'hola', 'ftp://a.org', 'java\nscript:alert(1)', 'file:///etc/hosts', 'data:text/html,x']) {
    expect(analiza(no), no).toBeNull();
  }
});

test('what it is called', () => {
  const llama = (url: string, titulo?: string): string => etiquetaDe(analiza(url), titulo);
  expect([
    llama('', ''),
    llama('https://youtu.be/x', 'Clase 3'),
    llama('https://a.org/a.pdf'),
    llama('https://a.org/a.mp3'),
    llama('https://1drv.ms/x'),
    llama('https://a.org'),
  ]).toEqual(['Página incrustada', 'Clase 3', 'Documento PDF', 'Audio', 'OneDrive', 'Página web']);
});
