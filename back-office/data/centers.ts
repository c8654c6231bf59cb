/** The modules that a centre can have, as the app's records number them. */
const MODULES: Record<number, string> = {
  4: 'Actividades',
  11: 'Reservas',
  14: 'Noticias',
  16: 'Tienda',
  21: 'WOD',
  24: 'Entradas',
  25: 'Cursos',
};

export interface Center {
  id: number;
  name: string;
  profile: 'Teskplay' | 'Teskfit';
  /** The name of a drawing in `pages/pictures.ts`. */
  logo: string;
  phone: string;
  email: string;
  web: string;
  instagram: string;
  facebook: string;
  address: { street: string; postalCode: string; town: string; country: string };
  location: { latitude: number; longitude: number };
  modules: { id: number; name: string }[];
  venues: { id: number; name: string }[];
  photos: string[];
  membersInside: number;
  /** A place that comes free goes to whoever books it first, not to the first in line. */
  hasOpenWaitingLists: boolean;
  /** The user fields without which the centre lets nobody in: ids of `data/fields.ts`. */
  requiredFields: number[];
  /** Members shall have a cross-centre account too. */
  wantsCrossCenterAccounts: boolean;
  /** Other centres that the centre's own app offers at sign-up. */
  relatedCenters: number[];
  hasNewFeatures: boolean;
  /** The document to accept before the doors may know a member by the face; none at a centre without such doors. */
  faceAccessTerms?: number;
}

const modules = (...ids: number[]): Center['modules'] => ids.map((id) => ({ id, name: MODULES[id] }));

/** The centre of the personalized edition. */
export const TALVO = 50441501;
/** A fitness box on the cross-centre platform. */
export const ANCLA = 50441502;
/** On the platform too, but nobody has an account there yet. */
export const RIBERA = 50441503;
/** Lets a former member in no more. */
export const CALMA = 50441504;
export const FARO = 50441505;

/** Features that most centres don't have yet, as the app names them. */
export const NEW_FEATURES = ['Records improvements'];

export function createCenters(): Center[] {
  return [
    {
      id: TALVO,
      name: 'Talvo',
      profile: 'Teskplay',
      logo: 'logo-talvo',
      phone: '+34 960 555 010',
      email: 'hola@talvo.example',
      web: 'www.talvo.example',
      instagram: 'talvo.deporte',
      facebook: 'talvo.deporte',
      address: { street: 'Avenida del Mar, 24', postalCode: '46011', town: 'Valencia', country: 'España' },
      location: { latitude: 39.4712, longitude: -0.3318 },
      modules: modules(4, 11, 14, 16, 21, 24, 25),
      venues: [
        { id: 1, name: 'Talvo Mar' },
        { id: 2, name: 'Talvo Jardines' },
      ],
      photos: ['padel', 'swimming', 'spinning'],
      membersInside: 37,
      hasOpenWaitingLists: false,
      requiredFields: [2, 3, 4, 5, 7],
      wantsCrossCenterAccounts: false,
      relatedCenters: [],
      hasNewFeatures: false,
      faceAccessTerms: 7,
    },
    {
      id: ANCLA,
      name: 'Ancla Box',
      profile: 'Teskfit',
      logo: 'logo-ancla',
      phone: '+34 960 555 020',
      email: 'equipo@ancla.example',
      web: 'https://ancla.example',
      instagram: 'ancla.box',
      facebook: '',
      address: { street: 'Calle de los Astilleros, 7', postalCode: '46024', town: 'Valencia', country: 'España' },
      location: { latitude: 39.4581, longitude: -0.3402 },
      modules: modules(4, 14, 21),
      venues: [{ id: 3, name: 'Ancla Box' }],
      photos: ['kettlebell', 'rower'],
      membersInside: 9,
      hasOpenWaitingLists: true,
      requiredFields: [2, 3],
      wantsCrossCenterAccounts: true,
      relatedCenters: [],
      hasNewFeatures: false,
    },
    {
      id: RIBERA,
      name: 'Club Ribera',
      profile: 'Teskplay',
      logo: 'logo-ribera',
      phone: '+34 960 555 030',
      email: 'info@ribera.example',
      web: 'ribera.example',
      instagram: '',
      facebook: '',
      address: { street: 'Camino del Río, 3', postalCode: '46900', town: 'Torrent', country: 'España' },
      location: { latitude: 39.4371, longitude: -0.4655 },
      modules: modules(4, 11, 14),
      venues: [{ id: 4, name: 'Club Ribera' }],
      photos: [],
      membersInside: 14,
      hasOpenWaitingLists: false,
      requiredFields: [2, 3, 5],
      wantsCrossCenterAccounts: false,
      relatedCenters: [],
      hasNewFeatures: false,
    },
    {
      id: CALMA,
      name: 'Estudio Calma',
      profile: 'Teskplay',
      logo: 'logo-calma',
      phone: '+34 960 555 040',
      email: 'hola@calma.example',
      web: 'calma.example',
      instagram: 'estudio.calma',
      facebook: '',
      address: { street: 'Plaza Vieja, 1', postalCode: '46001', town: 'Valencia', country: 'España' },
      location: { latitude: 39.4744, longitude: -0.3757 },
      modules: modules(4, 14),
      venues: [{ id: 5, name: 'Estudio Calma' }],
      photos: ['yoga'],
      membersInside: 4,
      hasOpenWaitingLists: false,
      requiredFields: [2, 3],
      relatedCenters: [],
      wantsCrossCenterAccounts: false,
      hasNewFeatures: false,
    },
    {
      id: FARO,
      name: 'Box Faro',
      profile: 'Teskfit',
      logo: 'logo-faro',
      phone: '+34 960 555 050',
      email: 'box@faro.example',
      web: 'faro.example',
      instagram: 'box.faro',
      facebook: '',
      address: { street: 'Calle del Faro, 22', postalCode: '46400', town: 'Cullera', country: 'España' },
      location: { latitude: 39.1866, longitude: -0.2167 },
      modules: modules(4, 14, 21),
      venues: [{ id: 6, name: 'Box Faro' }],
      photos: ['dumbbell'],
      membersInside: 6,
      hasOpenWaitingLists: false,
      requiredFields: [2, 3],
      relatedCenters: [],
      wantsCrossCenterAccounts: false,
      hasNewFeatures: true,
    },
  ];
}
