import type { EstadoMotor } from '../../../core/ajenos';
import { cargaCampo } from '../../../kits/campo';
import { alcanzable, cuando } from '../../../torv';
import type { Aplicacion } from '../app';

type Luz = 'ok' | 'loading' | 'bad' | 'off';
const ESPERA_CAMPO = 8000;

function pon(motor: string, luz: Luz, titulo: string): void {
  const nodo = document.querySelector<HTMLElement>(`#torv-engines [data-engine="${motor}"]`);
  if (!nodo) return;
  nodo.dataset.state = luz;
  nodo.title = titulo;
}

function campoDeFormulas(app: Aplicacion): void {
  if (customElements.get('math-field')) {
    pon('mathlive', 'ok', 'MathLive listo: editor de fórmulas');
    return;
  }
  pon('mathlive', 'loading', 'MathLive cargando…');
  const falla = (): void => {
    pon('mathlive', 'bad', 'MathLive no cargó: revisa la conexión');
    app.toast('MathLive no cargó: las fórmulas se muestran pero no se pueden editar. Revisa la conexión y recarga.', {
      tipo: 'bad',
      ms: 8000,
    });
  };
  // what is typed waits for the field: who reloaded while it is on its way would lose it
  const tarda = (): void => {
    app.toast('MathLive sigue cargando: la conexión va lenta. Lo que escribas aparecerá cuando llegue; no recargues.', {
      tipo: 'info',
      ms: 8000,
    });
  };
  let dice = tarda;
  let tarde = false;
  const reloj = setTimeout(() => {
    tarde = true;
    dice();
  }, ESPERA_CAMPO);
  cargaCampo().catch(() => {
    dice = falla;
    if (tarde) falla();
  });
  void customElements.whenDefined('math-field').then(() => {
    clearTimeout(reloj);
    pon('mathlive', 'ok', 'MathLive listo');
  });
}

const SIMBOLICO: Record<EstadoMotor, [Luz, string]> = {
  apagado: ['off', 'SymPy: se carga al pedir algo simbólico (→, resolver, integrar)'],
  cargando: ['loading', 'SymPy cargando…'],
  listo: ['ok', 'SymPy listo'],
  fallo: ['bad', 'SymPy falló al cargar'],
};

function simbolico(): void {
  if (!alcanzable('SymPy')) {
    pon('sympy', 'off', 'SymPy: el módulo simbólico no está cargado en esta versión');
    return;
  }
  const pinta = (estado: EstadoMotor, msg = ''): void => {
    const [luz, titulo] = SIMBOLICO[estado] ?? SIMBOLICO.apagado;
    pon('sympy', luz, msg && msg !== titulo ? `${titulo} · ${msg}` : titulo);
  };
  pinta('apagado');
  cuando('SymPy', (motor) => {
    pinta(motor.estado());
    motor.escucha(pinta);
  });
}

/** The lights of the top bar: typesetter, formula field and algebra engine. */
export function enlazaMotores(app: Aplicacion): void {
  pon('katex', 'ok', 'KaTeX listo: los resultados se pintan con KaTeX');
  campoDeFormulas(app);
  simbolico();
}
