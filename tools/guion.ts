import { resolve } from 'node:path';
import type { Plugin } from 'vite';
import { compilaCon } from './compila';

const MARCA = '?guion';

/** `import texto from './x?guion'`: a source and all that it imports as the text of one classic script. */
export function guion(): Plugin {
  return {
    name: 'torv-guion',
    enforce: 'pre',
    async load(id) {
      if (!id.endsWith(MARCA)) return null;
      const { texto, fuentes } = await compilaCon(id.slice(0, -MARCA.length));
      // the build then knows all of them: it reads them again when they change, and ships their licences
      for (const fuente of fuentes) this.addWatchFile(resolve(fuente));
      return `export default ${JSON.stringify(texto)};`;
    },
  };
}
