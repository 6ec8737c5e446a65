import { defineConfig } from 'vite';
import { catalogoLabs } from './tools/catalogo-labs';
import { empaqueta } from './tools/empaqueta';
import { guion } from './tools/guion';
import { iconosUsados } from './tools/iconos-usados';
import { letras } from './tools/letras';
import { licencias } from './tools/licencias';
import { pagina } from './tools/pagina';
import { pythonArmado } from './tools/python/armado.mjs';
import { catalogoPython } from './tools/python/catalogo';
import { reglasDePapel } from './tools/reglas-de-papel';
import { visor } from './tools/visor';

export default defineConfig({
  // Relative addresses: the same files work under any path and from disk.
  base: './',
  define: { TORV_PYTHON: JSON.stringify(pythonArmado()) },
  plugins: [pagina(), visor(), guion(), catalogoPython(), catalogoLabs(), letras(), licencias(), empaqueta()],
  css: { postcss: { plugins: [reglasDePapel(), iconosUsados()] } },
  build: {
    target: 'es2022',
    // The oldest iPads that run the program know some properties under another name only.
    cssTarget: ['safari16.4', 'ios16.4', 'chrome111', 'firefox121'],
    modulePreload: false,
    cssCodeSplit: false,
    assetsInlineLimit: 0,
    reportCompressedSize: false,
    chunkSizeWarningLimit: 4000,
    // Classic scripts: a page opened from disk may not load modules.
    rollupOptions: { output: { format: 'system' } },
  },
});
