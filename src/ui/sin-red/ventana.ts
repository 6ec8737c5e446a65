import type { ServiciosApp } from '../../core/servicios';
import type { CatalogoSinRed } from '../../datos/sin-red-catalogo';
import { motivoDe } from '../../kits/comun';
import { el } from '../../kits/dom';
import { gruposDePaquetes, type ListaPaquetes } from '../../math/sin-red/paquetes';
import { completaPrograma } from '../../math/sin-red/programa';
import * as motor from '../../math/sin-red/sin-red';
import { type Clase, compruebaSinRed } from './prueba';
import { BORRAR, DESDE_DISCO, DONDE, FALTA_NUCLEO, GRUPOS, SIN_CIFRAR, SIN_CONEXION } from './textos';

type Grupo = CatalogoSinRed['grupos'][number];

/** One opening of the dialog. */
class Ventana {
  private readonly cat: CatalogoSinRed;
  private readonly entorno = motor.entorno();
  /** Inside a shell the core is part of the program; on a web server it is on the server. */
  private readonly dentro = this.entorno === 'web' ? null : motor.indiceLocal();
  private readonly puede = this.entorno !== 'archivo' && 'caches' in globalThis;
  private guardados = new Set<string>();
  private ocupada = false;
  private cancela = false;
  private readonly filas: { grupo: Grupo; estado: HTMLElement; caja: HTMLInputElement }[];
  private readonly totales = el('p', { class: 'torv-pista' });
  private readonly sitio = el('p', { class: 'torv-pista' });
  private readonly barra = el('progress', { class: 'torv-progreso', max: 100, value: 0, hidden: true });
  private readonly progreso = el('p', { class: 'torv-pista', 'aria-live': 'polite' });
  private readonly mensaje = el('p', { class: 'torv-nota', role: 'status', hidden: true });
  private readonly botones: HTMLButtonElement[];

  constructor(
    private readonly app: ServiciosApp & { _cierraModal(v?: unknown): void },
    cat: CatalogoSinRed,
  ) {
    this.cat = cat;
    this.filas = cat.grupos.map((grupo) => {
      // large, and only for cells that import them
      const checked = !grupo.paquetes;
      const caja = el('input', { type: 'checkbox', checked, disabled: grupo.obligatorio });
      caja.addEventListener('change', () => {
        this.pinta();
        if (caja.checked && this.puede) this.pesa(grupo.archivos).catch(() => {});
      });
      return { grupo, estado: el('span', { class: 'torv-chip' }), caja };
    });
    const boton = (texto: string, clase: string, fn: () => Promise<void>): HTMLButtonElement => {
      const b = el('button', { type: 'button', class: ['torv-btn', clase] }, texto);
      b.addEventListener('click', () => {
        if (!this.ocupada) void fn();
      });
      return b;
    };
    this.botones = [
      boton('Descargar y comprobar', 'is-primary', () => this.descarga()),
      boton('Solo comprobar sin red', '', () => this.comprueba()),
      boton('Borrar lo guardado', 'is-danger', () => this.borra()),
    ];
    this.libera();
  }

  cuerpo(): HTMLElement[] {
    return [
      el(
        'p',
        null,
        'Con wifi, guarda aquí lo que necesitan el cálculo exacto y las celdas de Python, y comprueba antes de clase que arranca sin red. Las fórmulas, las unidades y todo lo demás ya funcionan sin conexión.',
      ),
      el(
        'div',
        { class: 'torv-lista' },
        this.filas.map(({ grupo, estado, caja }) => {
          const { nombre = grupo.id, desc = '' } = GRUPOS[grupo.id] ?? {};
          return el(
            grupo.obligatorio ? 'div' : 'label',
            { class: 'torv-fila' },
            grupo.obligatorio ? el('i', { class: 'fa-solid fa-square-root-variable', 'aria-hidden': 'true' }) : caja,
            el('span', null, el('b', null, nombre), el('small', null, desc)),
            estado,
          );
        }),
      ),
      this.totales,
      el('div', { class: 'torv-botones' }, this.botones),
      this.barra,
      this.progreso,
      this.mensaje,
      this.sitio,
    ];
  }

  private di(clase: Clase, texto: string): void {
    this.mensaje.className = `torv-nota is-${clase}`;
    this.mensaje.textContent = texto;
    this.mensaje.hidden = false;
  }

  private avance(texto: string, pct: number | null): void {
    this.progreso.textContent = texto;
    this.barra.hidden = pct === null;
    if (pct !== null) this.barra.value = pct;
  }

  private vieneDentro(g: Grupo): boolean {
    return g.id === 'nucleo' && this.dentro !== null;
  }

  private plan() {
    const elegidos = this.filas.filter((f) => f.caja.checked).map((f) => f.grupo.id);
    const archivos = motor.plan(this.cat, elegidos).archivos.filter((a) => !(this.dentro && a.grupo === 'nucleo'));
    return { archivos, bytes: archivos.reduce((s, a) => s + a.bytes, 0) };
  }

  private estadoDe(g: Grupo): [string, string] {
    const n = g.archivos.length;
    const k = g.archivos.filter((a) => this.guardados.has(a.url)).length;
    if (this.vieneDentro(g)) return ['viene dentro del programa', 'es-ok'];
    if (k === n) return ['guardado', 'es-ok'];
    return k > 0 ? [`a medias (${k} de ${n})`, 'es-warn'] : ['sin guardar', ''];
  }

  private pinta(): void {
    for (const { grupo, estado } of this.filas) {
      const [texto, clase] = this.estadoDe(grupo);
      estado.textContent = texto;
      estado.className = `torv-chip ${clase}`;
    }
    const { archivos, bytes } = this.plan();
    const guardados = archivos.filter((a) => this.guardados.has(a.url));
    const ya = guardados.reduce((s, a) => s + a.bytes, 0);
    const falta = bytes - ya;
    if (bytes === 0) {
      this.totales.textContent = '';
      return;
    }
    this.totales.textContent = [
      `Lo elegido: ${motor.megas(bytes)}`,
      ya > 0 && `ya guardado: ${motor.megas(ya)}`,
      falta > 0
        ? `falta descargar: ${motor.megas(falta)}`
        : guardados.length < archivos.length
          ? 'falta descargar'
          : 'no falta nada',
    ]
      .filter(Boolean)
      .join(' · ');
  }

  private async pintaSitio(): Promise<void> {
    const bytes = motor
      .archivosDe(this.cat.grupos)
      .filter((a) => this.guardados.has(a.url))
      .reduce((s, a) => s + a.bytes, 0);
    const { usage, quota } = (await navigator.storage?.estimate?.().catch(() => null)) ?? {};
    const equipo = usage
      ? ` Todo lo del programa en este equipo: ${motor.megas(usage)}${quota ? ` de ${motor.megas(quota)} disponibles` : ''}.`
      : '';
    this.sitio.textContent = `${
      bytes > 0
        ? `Lo guardado para usar sin conexión ocupa ${motor.megas(bytes)} ${DONDE[this.entorno]}.`
        : 'Todavía no hay nada guardado para usar sin conexión.'
    }${equipo} Para quitarlo: «Borrar lo guardado» (las hojas NO se tocan).`;
  }

  /** Finds out how large the files are that the catalogue does not say it of. */
  private async pesa(archivos: Grupo['archivos']): Promise<void> {
    const sinPeso = archivos.filter((a) => !a.bytes);
    if (sinPeso.length === 0) return;
    const caja = await caches.open(motor.CAJA);
    const pesa = async (a: Grupo['archivos'][number]): Promise<void> => {
      a.bytes = await motor.peso({ caja, fetch: (...x) => fetch(...x) }, a.url);
    };
    await Promise.all(sinPeso.map(pesa));
    this.pinta();
  }

  async revisa(): Promise<void> {
    if (this.puede) {
      const archivos = motor.archivosDe(this.cat.grupos);
      const r = await motor.revisa({ caja: await caches.open(motor.CAJA), subtle: crypto.subtle, archivos });
      const faltan = new Set(r.faltan);
      this.guardados = new Set(archivos.map((a) => a.url).filter((u) => !faltan.has(u)));
      await this.pesa(this.cat.grupos.flatMap((g) => g.archivos).filter((a) => this.guardados.has(a.url)));
    } else if (this.dentro) this.di('info', DESDE_DISCO);
    else this.di('warn', SIN_CIFRAR);
    this.pinta();
    if (this.puede) await this.pintaSitio();
    this.libera();
  }

  private libera(): void {
    this.ocupada = false;
    this.botones[0]!.disabled = !this.puede;
    this.botones[1]!.disabled = !this.puede && !this.dentro;
    this.botones[2]!.disabled = !this.puede;
  }

  /** Runs one of the buttons' works; whatever happens, the buttons are free again. */
  private async trabaja(prefijo: string, fn: () => Promise<void>): Promise<void> {
    this.ocupada = true;
    this.cancela = false;
    try {
      await fn();
    } catch (error) {
      this.di('bad', `${prefijo}: ${motivoDe(error)}.`);
    } finally {
      this.avance('', null);
      this.libera();
    }
  }

  private async prueba(): Promise<void> {
    const completos = this.cat.grupos.filter((g) => g.archivos.every((a) => this.guardados.has(a.url)));
    const { clase, texto } = await compruebaSinRed({
      catalogo: this.cat,
      dentro: this.dentro,
      paquetes: completos.flatMap((g) => g.paquetes ?? []),
      alProgreso: (t, pct) => this.avance(t, pct),
    });
    this.di(clase, texto);
  }

  private descarga(): Promise<void> {
    if (!navigator.onLine) {
      this.di('warn', SIN_CONEXION);
      return Promise.resolve();
    }
    return this.trabaja('Falló la descarga', async () => {
      const { archivos, bytes } = this.plan();
      this.di('info', `Descargando ${motor.megas(bytes)}…`);
      this.avance('', 0);
      await navigator.storage?.persist?.().catch(() => false);
      await completaPrograma({
        cancelado: () => this.cancela,
        alProgreso: (hechos, total) =>
          this.avance(`${hechos} de ${total} archivos del programa`, (100 * hechos) / total),
      });
      const informe = await motor.descarga({
        archivos,
        caja: await caches.open(motor.CAJA),
        subtle: crypto.subtle,
        fetch: (...a) => fetch(...a),
        cancelado: () => this.cancela,
        alProgreso: (hechos, total, nombre) =>
          this.avance(
            `${motor.megas(hechos)} de ${motor.megas(total)} · ${nombre}`,
            total ? (100 * hechos) / total : 100,
          ),
      });
      await this.revisa();
      this.ocupada = true;
      if (informe.cancelado) this.di('info', 'Descarga detenida: lo ya guardado no se descarga otra vez.');
      else if (informe.ok) await this.prueba();
      else {
        const n = informe.fallos.length;
        const cuales = informe.fallos.slice(0, 3).map((f) => `${f.url.split('/').at(-1)} — ${f.msg}`);
        this.di(
          'bad',
          `No se pudo guardar todo (${n} ${n === 1 ? 'archivo' : 'archivos'}): ${cuales.join('; ')}. Lo que no cuadra con su huella NO se guarda. Revise la conexión y vuelva a pulsar: lo ya guardado no se descarga otra vez.`,
        );
      }
    });
  }

  private comprueba(): Promise<void> {
    return this.trabaja('Falló la comprobación', async () => {
      await this.revisa();
      this.ocupada = true;
      const nucleo = this.cat.grupos[0];
      const listo = !nucleo || this.vieneDentro(nucleo) || nucleo.archivos.every((a) => this.guardados.has(a.url));
      if (listo) await this.prueba();
      else this.di('warn', FALTA_NUCLEO);
    });
  }

  private async borra(): Promise<void> {
    const si = await this.app.confirm(BORRAR, { title: 'Borrar lo guardado', ok: 'Borrar', danger: true });
    if (si) {
      const archivos = motor.archivosDe(this.cat.grupos);
      const n = await motor.borra({ caja: await caches.open(motor.CAJA), archivos });
      this.app.toast(
        `Borrado: ${n} ${n === 1 ? 'archivo' : 'archivos'}. Sin red, lo simbólico ya no funcionará hasta prepararlo otra vez.`,
        { tipo: 'ok', ms: 7000 },
      );
    }
    void abre(this.app);
  }

  /** Closing the dialog stops a running download between two files. */
  cierra(): void {
    this.cancela = true;
  }
}

/** The optional packages, by the runtime's own list; none where it cannot be read. Looking leaves no copy of it. */
async function paquetes({ base, paquetes: donde }: CatalogoSinRed): Promise<Grupo[]> {
  const url = `${base}pyodide-lock.json`;
  // from disk the browser refuses to read it, and complains
  if (motor.entorno() === 'archivo') return [];
  try {
    const lista = (await globalThis.caches?.match(url)) ?? (await fetch(url, { cache: 'no-store' }));
    return lista.ok ? gruposDePaquetes((await lista.json()) as ListaPaquetes, donde) : [];
  } catch {
    return [];
  }
}

/** All that can be prepared: the runtime, the packages of its cells, and the fonts, whose long list comes only now. */
async function catalogoEntero(): Promise<CatalogoSinRed | null> {
  const cat = motor.catalogo();
  if (!cat) return null;
  const [{ letrasSinRed }, suyos] = await Promise.all([import('../../datos/letras-sin-red'), paquetes(cat)]);
  const letras = letrasSinRed(document.baseURI);
  return { ...cat, grupos: [...cat.grupos, ...suyos, ...(letras ? [letras] : [])] };
}

/** The dialog that prepares the program for a class without network. */
export async function abre(app: unknown): Promise<void> {
  const a = app as ServiciosApp & { _cierraModal(v?: unknown): void };
  const cat = await catalogoEntero();
  if (!cat) {
    a.toast('Esta copia del programa no trae el motor simbólico: no hay nada que preparar.', { tipo: 'info' });
    return;
  }
  const v = new Ventana(a, cat);
  void a
    .modal({
      title: 'Preparar para clase sin conexión',
      wide: true,
      body: v.cuerpo(),
      buttons: [{ label: 'Cerrar', value: null }],
      focus: '.torv-modal-b .torv-btn:not(:disabled)',
    })
    .then(() => v.cierra());
  void v.revisa();
}
