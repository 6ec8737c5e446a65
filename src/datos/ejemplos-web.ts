/** Pages that the menu of a web region offers to try. */

export interface EjemploWeb {
  /**
   * Font Awesome classes: the style first, then the icon. Brand logos need fa-brands, the others
   * here use fa-solid.
   */
  icono: string;
  label: string;
  /**
   * Names the site, the topic or what to expect once there.
   */
  hint: string;
  /** Without one it is explained instead of opened. */
  url?: string;
}

/**
 * The last entry has no url, so whoever uses the list has to check for one before opening it. The
 * list is readonly, which stops adding or reordering entries through this name, but the fields of
 * an entry are not. Accented letters in an address are written percent-encoded, as in the
 * encyclopedia article.
 */
export const EJEMPLOS_WEB: readonly EjemploWeb[] = [
  {
    icono: 'fa-brands fa-youtube',
    label: 'Un vídeo',
    hint: 'YouTube: qué es un vector',
    url: 'https://www.youtube.com/watch?v=fNk_zzaMoSs',
  },
  {
    icono: 'fa-solid fa-atom',
    label: 'Una simulación',
    hint: 'PhET: movimiento de un proyectil',
    url: 'https://phet.colorado.edu/es/simulations/projectile-motion',
  },
  {
    icono: 'fa-solid fa-shapes',
    label: 'GeoGebra en su página',
    hint: 'para explorar; nada se guarda en la hoja',
    url: 'https://www.geogebra.org/classic',
  },
  {
    icono: 'fa-solid fa-chart-line',
    label: 'Una calculadora gráfica',
    hint: 'Desmos',
    url: 'https://www.desmos.com/calculator',
  },
  {
    icono: 'fa-solid fa-bolt',
    label: 'Un simulador de circuitos',
    hint: 'Falstad',
    url: 'https://www.falstad.com/circuit/circuitjs.html',
  },
  {
    icono: 'fa-brands fa-wikipedia-w',
    label: 'Un artículo',
    hint: 'Wikipedia: movimiento parabólico',
    url: 'https://es.wikipedia.org/wiki/Movimiento_parab%C3%B3lico',
  },
  {
    icono: 'fa-solid fa-book',
    label: 'Un cuaderno de Python',
    hint: 'nbviewer',
    url: 'https://nbviewer.org/github/jakevdp/PythonDataScienceHandbook/blob/master/notebooks/Index.ipynb',
  },
  { icono: 'fa-brands fa-google-drive', label: 'Un documento de Drive', hint: 'cómo traer el tuyo' },
];
