// Browser tests measure what the page's own letters take up. They come before the first test of each file, so that
// neither a slow machine nor the fonts of its system change an answer.
import '../src/css/fuentes.css';
import { beforeAll } from 'vitest';

// Those that a text may choose come when a test chooses them.
const DE_LA_PAGINA = /^"?(?:IBM Plex|Serif griega|Noto Sans Math|KaTeX|Font Awesome)/;

beforeAll(async () => {
  // those of formulas are the page's too: the field looks for none beside its package
  document.documentElement.style.setProperty('--ML__static-fonts', 'true');
  const caras = [...document.fonts].filter(({ family }) => DE_LA_PAGINA.test(family));
  await Promise.all(caras.map((cara) => cara.load()));
  // what follows fonts is told of them a moment later
  await document.fonts.ready;
  await new Promise((sigue) => setTimeout(sigue));
});
