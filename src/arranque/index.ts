// What the program cannot start without, in order; the optional modules stand in `lista.ts`.
import '../css/index.css';

import { anota, falta } from './bitacora';
import { OPCIONALES } from './lista';

async function cargaOpcionales(): Promise<void> {
  for (const [nombre, carga] of OPCIONALES) {
    try {
      await carga();
    } catch (error) {
      falta(nombre);
      anota({ tipo: 'recurso', archivo: nombre });
      console.warn(`No cargó el módulo «${nombre}»:`, error);
    }
  }
}

async function arranca(): Promise<void> {
  await cargaOpcionales();
  document.documentElement.dataset.listo = '';
}

// Not awaited at the top level: the optional modules import from this file's chunk and would wait for it.
void arranca();
