import type { Plugin } from 'vite';

/** Each module's map, as it stands at its end. */
const MAPA = /\n\/\/# sourceMappingURL=data:application\/json;base64,[\w+/=]*\s*$/;

/**
 * Each test file of the browser is a page of its own that asks for hundreds of modules. In a run that watches nothing
 * they stay the same, so the browser keeps them instead of asking each time whether they have changed. Nor does it get
 * their maps, two thirds of their bytes: what a failure says is led back to the sources on this side.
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
          const acaba = res.end.bind(res) as (cuerpo?: unknown, ...resto: unknown[]) => typeof res;
          res.end = ((cuerpo: unknown, ...resto: unknown[]) =>
            acaba(typeof cuerpo === 'string' ? cuerpo.replace(MAPA, '') : cuerpo, ...resto)) as typeof res.end;
        }
        sigue();
      });
    },
  };
}
