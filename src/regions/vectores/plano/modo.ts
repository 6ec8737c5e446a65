import { conDedo } from '../../../kits/dom';
import type { Modelo } from '../../../math/vectores/base/modelo';
import { alto3d } from '../../../math/vectores/pulido/escala';
import { ajeno, trae } from '../ajenos';
import { avisa } from '../avisa';
import { creceA } from '../ordenes/crece';
import type { VectoresRegion } from '../region';

const SIN_ESPACIO = 'No se cargó el espacio. Recargue la página con red una vez, o pulse «3D» de nuevo.';

/** Shows the plane or the space, as the model says. */
export async function muestraModo(r: VectoresRegion): Promise<void> {
  if (r.modelo.modo === '3d') {
    if (!r._esp && !(await trae('espacio'))) avisa(SIN_ESPACIO, 'warn', 7000);
    else if (!r._esp && r.modelo.modo === '3d' && r.plano) ajeno('Vectores3DUI')?.monta(r);
  } else if (r._esp) ajeno('Vectores3DUI')?.desmonta(r);
  r._acomodaBarras();
}

async function aEspacio(r: VectoresRegion): Promise<void> {
  if (!(await trae('espacio'))) {
    avisa('No se cargó el espacio: la región sigue en el plano. Recargue la página con red una vez.', 'warn', 7000);
    return;
  }
  r.eligeHerramienta('sel');
  const alto = alto3d(r.h ?? 0, conDedo());
  const m: Modelo = { ...r._copia(), modo: '3d' };
  r.doc.history.batch('Vectores en el espacio', () => {
    if (alto > (r.h ?? 0)) creceA(r, alto);
    r._guarda(m, 'Vectores en el espacio');
  });
}

function aPlano(r: VectoresRegion): void {
  const { modelo, avisos } = ajeno('Vectores3D')?.aPlano(r._copia(), r.lecturas()) ?? {
    modelo: r._copia(),
    avisos: [],
  };
  r._guarda({ ...modelo, modo: '2d' }, 'Vectores en el plano');
  if (avisos.length) avisa(avisos.join(' '), 'warn', 9000);
}

export function eligeModo(r: VectoresRegion, modo: Modelo['modo']): void {
  // What is typed in the card belongs to the mode in which it was typed.
  r._tarjeta?.cierra(true);
  if (modo === r.modelo.modo) void muestraModo(r).then(() => r._sincronizaUI());
  else if (modo === '3d') void aEspacio(r);
  else aPlano(r);
}
