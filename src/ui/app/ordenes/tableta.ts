import { focoHondo } from '../../../kits/dom';

/** Less than this is a bar of the browser, not its keyboard. */
const TECLADO = 120;

/** An iPad or iPhone: there the page learns of the system's keyboard only by what is left to see. */
const esIOS = (): boolean => CSS.supports('-webkit-touch-callout', 'none');

/** The height that the keyboard leaves; null while there is none, or while the page itself is enlarged. */
function altoLibre(ventana: number, vista: VisualViewport): number | null {
  return vista.scale < 1.01 && ventana - vista.height > TECLADO ? Math.round(vista.height) : null;
}

/**
 * Elsewhere the page shrinks above the system's keyboard by itself. On an iPad it would be pushed up with its bars out
 * of reach, and enlarged whenever a field with small text takes the focus.
 */
export function haceSitioAlTeclado(): void {
  const vista = window.visualViewport;
  if (!vista || !esIOS()) return;
  const meta = document.querySelector<HTMLMetaElement>('meta[name="viewport"]');
  if (meta) meta.content += ', maximum-scale=1';
  vista.addEventListener('resize', () => {
    const alto = altoLibre(document.documentElement.clientHeight, vista);
    document.body.style.height = alto === null ? '' : `${alto}px`;
    if (alto === null) return;
    scrollTo(0, 0);
    focoHondo()?.scrollIntoView({ block: 'nearest' });
  });
}
