import { Document } from '../../../core/documento';
import { registraLector } from '../../../core/entradas';
import { alcanzable, pide } from '../../../torv';
import { acomoda } from '../inserta/region';

registraLector({
  nombre: /\.ggb$/i,
  hay: () => Document.hay('geogebra'),
  async abre(file, app, punto) {
    const ggb = await (await pide('GeoGebra')).leeArchivo(file);
    const registro = { type: 'geogebra', w: 720, h: 500, fuente: 'archivo', ggb, archivo: file.name, ...punto };
    acomoda(app, app.doc.add(registro));
    app.toast(`«${file.name}» abierto en GeoGebra. Necesita internet para verse; se guarda dentro de la hoja.`, {
      tipo: 'ok',
      ms: 3200,
    });
  },
});

registraLector({
  nombre: /\.(xlsx|xlsm|xls|ods|csv)$/i,
  async abre(file, app, punto) {
    const { HojaCalcRegion } = await import('../../../regions/hojacalc');
    const { avisos = [], ...libro } = await HojaCalcRegion.leeArchivo(file);
    acomoda(app, app.doc.add({ type: 'hojacalc', archivo: file.name, libro, activa: 0, ...punto }));
    if (avisos.length > 0) app.toast(avisos.join(' '), { tipo: 'warn', ms: 7000 });
    else {
      app.toast(
        `«${file.name}» abierto. Elige un rango y pulsa «enlazar» para usarlo en la hoja; queda guardado en el documento.`,
        { tipo: 'ok', ms: 4000 },
      );
    }
  },
});

registraLector({
  nombre: /\.pdf$/i,
  tipo: 'application/pdf',
  clase: 'pdf',
  hay: () => alcanzable('ImportarPdf'),
  abre: async (file, app) => (await pide('ImportarPdf')).abre(file, app),
});

registraLector({
  nombre: /\.(docx|docm|dotx)$/i,
  clase: 'word',
  hay: () => alcanzable('ImportarDocx'),
  abre: async (file, app) => (await pide('ImportarDocx')).abre(file, app),
});
