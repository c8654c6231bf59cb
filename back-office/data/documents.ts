import { at } from '../dates.ts';
import { ANCLA, TALVO } from './centers.ts';

/** How a document is agreed to, as the app's records number it. */
export const SignType = { NOT_NECESSARY: 0, ONLY_ACCEPT: 1, MUST_BE_SIGNED: 2 } as const;

export interface CenterDocument {
  id: number;
  centerId: number;
  name: string;
  signType: number;
  html: string;
  /** The members whom the centre gave it to; without them it belongs to the terms for all. */
  givenTo?: number[];
  /** Asked only of who wants to come in by the face, not of everybody who signs up. */
  isForFaceAccess?: boolean;
}

/** Whether it belongs to the terms of this centre, for everybody who signs up. */
export const isForAll = ({ centerId, givenTo, isForFaceAccess }: CenterDocument, id: number): boolean =>
  centerId === id && !givenTo && !isForFaceAccess;

/** A member's copy of a document, made when it was agreed to. */
export interface AgreedDocument {
  id: number;
  documentId: number;
  memberId: number;
  agreedAt: Date;
  /** A PNG data address; null when accepting was enough. */
  signature: string | null;
}

const MARTA = 1201;
const EMMA = 1203;

export function createDocuments(): CenterDocument[] {
  return [
    {
      id: 1,
      centerId: TALVO,
      name: 'Normas del centro',
      signType: SignType.MUST_BE_SIGNED,
      html: `<h2>Normas del centro</h2>
        <p>Queremos que todo el mundo entrene a gusto. Por eso te pedimos lo siguiente:</p>
        <ul><li>Usa toalla en las máquinas y devuelve el material a su sitio.</li>
        <li>Anula tu plaza con al menos dos horas: otra persona la está esperando.</li>
        <li>En la piscina, gorro y ducha previa.</li></ul>
        <p>Al firmar confirmas que tu estado de salud te permite hacer deporte.</p>`,
    },
    {
      id: 2,
      centerId: TALVO,
      name: 'Protección de datos',
      signType: SignType.ONLY_ACCEPT,
      html: `<h2>Protección de datos</h2>
        <p>Talvo guarda tus datos para gestionar tus reservas y tus pagos. No los vende ni los cede a terceros.</p>
        <p>Puedes consultarlos, corregirlos o pedir que los borremos en recepción o escribiendo a hola@talvo.example.</p>`,
    },
    {
      id: 3,
      centerId: ANCLA,
      name: 'Normas del box',
      signType: SignType.ONLY_ACCEPT,
      html: `<h2>Normas del box</h2>
        <p>Deja las barras descargadas y el suelo libre. Si algo te duele, para y avisa a quien dirige la clase.</p>`,
    },
    {
      id: 4,
      centerId: TALVO,
      name: 'Cesión de imagen',
      signType: SignType.MUST_BE_SIGNED,
      givenTo: [MARTA, EMMA],
      html: `<h2>Cesión de imagen</h2>
        <p>A veces hacemos fotos en clase y las publicamos en la web del centro y en sus redes.</p>
        <p>Al firmar nos permites usar las fotos en las que sales. Puedes retirar el permiso cuando quieras.</p>`,
    },
    {
      id: 5,
      centerId: TALVO,
      name: 'Normas de la travesía a nado',
      signType: SignType.ONLY_ACCEPT,
      givenTo: [MARTA],
      html: `<h2>Normas de la travesía a nado</h2>
        <ul><li>Salimos a las nueve, con boya y gorro de color.</li><li>Si el mar no acompaña, nadamos en la piscina.</li></ul>`,
    },
    {
      id: 6,
      centerId: TALVO,
      name: 'Autorización para menores en la piscina y en las salas de agua',
      signType: SignType.ONLY_ACCEPT,
      givenTo: [MARTA],
      html: `<h2>Autorización para menores</h2>
        <p>Quien tenga menos de catorce años entra en la piscina y en las salas de agua con una persona adulta.</p>`,
    },
    {
      id: 7,
      centerId: TALVO,
      name: 'Entrada con reconocimiento facial',
      signType: SignType.ONLY_ACCEPT,
      isForFaceAccess: true,
      html: `<h2>Entrada con reconocimiento facial</h2>
        <p>Si nos das permiso, las puertas de Talvo comparan tu cara con la foto que subas y se abren solas.</p>
        <p>La foto se usa solo para eso. Puedes retirar el permiso cuando quieras en la privacidad de tu perfil.</p>`,
    },
  ];
}

export function createAgreedDocuments(): AgreedDocument[] {
  return [{ id: 1, documentId: 6, memberId: MARTA, agreedAt: at(-120, '18:02'), signature: null }];
}

/** The terms of the service behind the app, by the member's language. */
export const SERVICE_TERMS: Record<'es' | 'en', string> = {
  es: `<h2>Condiciones del servicio</h2>
    <p>Esta aplicación te permite reservar, pagar y hablar con tu centro. Para ello tratamos los datos de tu cuenta.</p>
    <p>Tu contraseña es personal. Si crees que alguien más la conoce, cámbiala en tu perfil.</p>`,
  en: `<h2>Terms of service</h2>
    <p>This app lets you book, pay and talk with your centre. To do so we process the data of your account.</p>
    <p>Your password is yours alone. If you think that somebody else knows it, change it in your profile.</p>`,
};
