import type { Palabras } from './tipos';

export const PALABRAS_62: Palabras = [
  'fa-solid fa-code',
  {
    t: '¿Escribe sus guías en LaTeX? En la barra del circuito, pulse TikZ: el dibujo queda copiado como código.',
    v: '¿Escribe sus guías en látex? En la barra del circuito, pulse tics: el dibujo queda copiado como código.',
  },
  'Péguelo en un archivo nuevo, y compílelo. Sale el mismo circuito.',
  '¿Su guía ya está escrita? Haga clic derecho en el circuito, y copie solo el dibujo, listo para pegar.',
  'Los vectores se copian igual: el mismo botón, y el mismo menú.',
  {
    t: 'En su guía, lo que pide el comentario va arriba, antes de \\begin{document}. Cada dibujo va donde usted quiera.',
    v: 'En su guía, lo que pide el comentario va arriba, antes de que empiece el documento. Cada dibujo va donde usted quiera.',
  },
  {
    t: 'Y para llevarse la hoja entera, pulse Exportar, y elija LaTeX: van los cuadros, las fórmulas y sus resultados.',
    v: 'Y para llevarse la hoja entera, pulse Exportar, y elija látex: van los cuadros, las fórmulas y sus resultados.',
  },
];
