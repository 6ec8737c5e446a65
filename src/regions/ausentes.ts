import { Document, type Tarjeta } from '../core/documento';

/**
 * The cards of types that this version cannot show: sheets from elsewhere hold them, and lists and grey boxes call them
 * by their names. A type that gets its code takes its card along into its own folder.
 */
const AUSENTES: Record<string, Tarjeta> = {
  circuito: {
    nombre: 'circuito',
    cinta: [
      {
        grupo: 'Dibujo y medios',
        orden: 20,
        svg: 'circuito',
        label: 'Circuito',
        title: 'Un circuito eléctrico que se calcula solo',
        alias: 'resistencias pila eléctrico',
      },
    ],
  },
};

for (const [tipo, tarjeta] of Object.entries(AUSENTES)) {
  if (!Document.tarjetaDe(tipo)) Document.anuncia(tipo, tarjeta);
}
