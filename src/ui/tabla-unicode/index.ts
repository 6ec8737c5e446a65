import { ponEstilo } from '../../kits/dom';
import { pide, registra } from '../../torv';
import type { Aplicacion } from '../app/app';
import { destino } from './destino';
import estilo from './estilo.css?inline';

ponEstilo(estilo, 'pantallas');

/** All signs that Unicode has for mathematics and science, to be written where the user is. */
registra('TablaUnicode', {
  async abre(app: Aplicacion) {
    const d = destino(app);
    try {
      const [motor, { abreVentana }] = await Promise.all([pide('SimbolosUnicode'), import('./ventana')]);
      await abreVentana(app, d, motor);
    } catch (error) {
      console.error('tabla de símbolos', error);
      app.toast('Falta la tabla de símbolos. Recarga la página.', { tipo: 'warn' });
    }
  },
});
