import type { Plugin } from 'vite';

/**
 * Each test file of the browser is a page of its own that asks for hundreds of modules. In a run that watches nothing
 * they stay the same, so the browser keeps them instead of asking each time whether they have changed.
 */
export function modulosGuardados(): Plugin {
  let vigila = true;
  return {
    name: 'torv-modulos-guardados',
    configureVitest({ vitest }) {
      vigila = vitest.config.watch;
    },
    configureServer({ middlewares }) {
      if (vigila) return;
      middlewares.use((req, res, sigue) => {
        if (/^\/(?:src|tools|node_modules|@id|@fs)\//.test(req.url ?? '') && !/\.test\.ts/.test(req.url!)) {
          const pon = res.setHeader.bind(res);
          res.setHeader = (nombre, valor) =>
            pon(nombre, nombre === 'Cache-Control' && valor === 'no-cache' ? 'max-age=3600' : valor);
        }
        sigue();
      });
    },
  };
}
