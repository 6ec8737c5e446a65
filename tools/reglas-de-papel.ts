import type { Plugin, Rule } from 'postcss';

const CALCO = ':where(.torv-calco)';

/**
 * What a module's style sheet says of print holds too while the sheet lies as it goes on paper, be it to measure it or for
 * a picture of the page: each rule of `@media print` comes once more, for the class `torv-calco` on `body`. What is about
 * the window and not the sheet says `@media only print`.
 */
export function reglasDePapel(): Plugin {
  return {
    postcssPlugin: 'torv-reglas-de-papel',
    // At once for the whole sheet: nodes that came through an import are not told one by one.
    Once(hoja) {
      hoja.walkAtRules('media', (media) => {
        if (media.params !== 'print') return;
        const copias = media.clone().nodes?.filter((n): n is Rule => n.type === 'rule') ?? [];
        for (const regla of copias) {
          // off paper too the browser would ask it at every key
          if (regla.selector.includes(':has('))
            throw regla.error('No :has() in @media print: let the module set a class.');
          regla.selectors = regla.selectors.map((s) => `${CALCO} ${s}`);
        }
        media.after(copias);
      });
    },
  };
}
