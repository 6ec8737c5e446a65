import { comoSeTecleo } from '../../core/escritura';
import { CAMBIA_TODAS, type Vista } from './vista';

/** A button beside a result. */
export interface Oferta {
  texto: string;
  titulo: string;
  /** It stays in sight behind another one when nobody looks at the formula. */
  aLaVista?: boolean;
  hace:
    | { define: string }
    | { cambia: NonNullable<Vista['cambia']> }
    | { que: 'reintenta' | 'aTexto' | 'opera' | 'defineTodas' };
}

/** What the result of a formula offers, from left to right. */
export function ofertasDe(vista: Vista): Oferta[] {
  const ofertas: Oferta[] = [];
  const { define, cambia, enSuSitio, latex } = vista;
  if (vista.reintenta) {
    const titulo = 'Vuelve a cargar el motor simbólico; las fórmulas que lo esperan se calculan solas';
    ofertas.push({ texto: 'Reintentar', titulo, hace: { que: 'reintenta' } });
  }
  if (vista.esTexto) ofertas.push({ texto: 'Convertir a texto', titulo: vista.titulo, hace: { que: 'aTexto' } });
  if (vista.opera) {
    const titulo = 'Desarrolla y simplifica la expresión sin dar valor a sus letras';
    ofertas.push({ texto: 'Operar con letras', titulo, hace: { que: 'opera' } });
  }
  if (!define) return ofertas;
  const [texto, titulo] = enSuSitio
    ? [
        cambia?.boton ?? (latex ? `Definir «${define}»` : 'Cambiar'),
        cambia?.ayuda ?? 'Cambia «=» por «:=» en esta fórmula',
      ]
    : [`Definir «${define}»`, comoSeTecleo(`Crea «${define} := …» encima de esta fórmula`)];
  ofertas.push({ texto: comoSeTecleo(texto), titulo, hace: cambia ? { cambia } : { define } });
  for (const otra of vista.letras ?? [])
    ofertas.push({ texto: comoSeTecleo(otra.boton!), titulo: otra.ayuda, aLaVista: true, hace: { cambia: otra } });
  if (vista.hayOtras)
    ofertas.push({
      texto: 'Cambiar todas',
      titulo: CAMBIA_TODAS,
      aLaVista: vista.esPrimera,
      hace: { que: 'defineTodas' },
    });
  return ofertas;
}
