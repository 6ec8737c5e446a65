import type { ServiciosApp, VistaHoja } from '../../core/servicios';
import { ponEstilo, repinta } from '../../kits/dom';
import { registra, TORV } from '../../torv';
import type { Corrector } from './corrector';
import estilo from './estilo.css?inline';

ponEstilo(estilo, 'pantallas');

let corrector: Corrector | null = null;
let cargando: Promise<Corrector> | null = null;

/** The rules and their panel come with the first text of the page. */
function carga(app: ServiciosApp): Promise<Corrector> {
  cargando ??= import('./corrector').then(({ creaCorrector }) => (corrector = creaCorrector(app)));
  // without network the next try may work
  cargando.catch(() => {
    cargando = null;
  });
  return cargando;
}

registra('OrtografiaUI', {
  abre: async (app: ServiciosApp) => (await carga(app)).abre(),
  cierra: () => corrector?.cierra(),
  abierta: () => corrector?.abierta() ?? false,
});

TORV._uiPend ??= [];
TORV._uiPend.push(({ app, doc }: VistaHoja) => {
  // a paste may bring thousands of regions
  const mira = repinta(() => {
    if (cargando || ![...doc.regions.values()].some((r) => r.type === 'text')) return;
    carga(app).catch((error) => console.error('ortografía', error));
  });
  doc.on('change', mira);
  doc.on('load', mira);
});
