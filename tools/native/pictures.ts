/*
 * Draws the icons and splash pictures of one edition and returns them keyed by their path in the
 * Android and iOS projects; writing them is left to the caller. PNG files are drawn one after
 * another on a board that needs a browser, while Android's vector drawings, layers and colours are
 * plain XML text. These XML files refer to one another by file or colour name, so a renamed key
 * breaks the references to it.
 */
import { openDrawingBoard } from '../pictures/drawing-board.ts';
import { pictures } from '../pictures/scenes.ts';
import { at, CLAY, CORAL, CREAM, LEAF, LIME, mark, NIGHT, rect, SUN, WHITE } from '../pictures/shapes.ts';
import type { Edition } from './edition.ts';

/** The colours of each edition's icon, so that they can be told apart on a home screen. */
const ICONS = {
  talvo: { ground: NIGHT, point: CORAL },
  teskfit: { ground: CLAY, point: SUN },
  teskplay: { ground: LEAF, point: LIME },
};

const IOS_ICON = 1024;
/** Covers the largest iPad. */
const IOS_SPLASH = 2732;
/** 288 dp on the finest screens. Android shows what lies in a circle of two thirds of it. */
const ANDROID_SPLASH = 1152;
const LOGO_SCALE = 1.2;

const ANDROID = 'xmlns:android="http://schemas.android.com/apk/res/android"';

/**
 * The viewport equals the size, so one unit of a path is one dp.
 */
const vector = (size: number, content: string): string =>
  `<vector ${ANDROID} android:width="${size}dp" android:height="${size}dp" android:viewportWidth="${size}" android:viewportHeight="${size}">
${content}
</vector>
`;

/** The mark of the app without its ground, in the middle of a square. */
const androidMark = (size: number, scale: number, lines: string, point: string): string =>
  vector(
    size,
    `    <group android:translateX="${size / 2}" android:translateY="${size / 2}" android:scaleX="${scale}" android:scaleY="${scale}">
        <path android:pathData="M-26,-22H26M0,-22V26" android:strokeColor="${lines}" android:strokeWidth="13" android:strokeLineCap="round" />
        <path android:pathData="M32.5,20a8.5,8.5 0 1,1 -17,0a8.5,8.5 0 1,1 17,0" android:fillColor="${point}" />
    </group>`,
  );

const download = vector(
  24,
  `    <path android:pathData="M5,20h14v-2H5V20zM19,9h-4V3H9v6H5l7,7L19,9z" android:fillColor="${WHITE}" />`,
);

/**
 * `icon_ground` comes from colors.xml and `icon_mark` from icon_mark.xml, both returned below. The
 * monochrome layer can share the mark, because Android recolours it by its shape alone.
 */
const adaptiveIcon = `<adaptive-icon ${ANDROID}>
    <background android:drawable="@color/icon_ground" />
    <foreground android:drawable="@drawable/icon_mark" />
    <monochrome android:drawable="@drawable/icon_mark" />
</adaptive-icon>
`;

/**
 * The page colour fills the screen. Gravity `center` keeps the logo at its own size, where a
 * bitmap would otherwise stretch.
 */
const splash = `<layer-list ${ANDROID}>
    <item android:drawable="@color/page" />
    <item>
        <bitmap android:gravity="center" android:src="@drawable/splash_logo" />
    </item>
</layer-list>
`;

/** Icons and splash screen of an edition, by their place in the folders of both projects. */
export async function drawPictures({ name, splashLogo }: Edition, browserPath: string): Promise<Record<string, string | Buffer>> {
  const { ground, point } = ICONS[name];
  // Without a splash logo this is falsy and logoInside adds nothing: the iOS splash is then a
  // plain ground and the Android one an empty picture.
  const logo = splashLogo && pictures[`../editions/${splashLogo}/logo/login.png`];
  const square = (side: number, content: string) => ({ width: side, height: side, content });
  // Centres the enlarged logo: one 500 wide becomes 600, and on 1152 it starts at (1152 - 600) / 2
  // = 276.
  const logoInside = (side: number): string =>
    logo ? at((side - logo.width * LOGO_SCALE) / 2, (side - logo.height * LOGO_SCALE) / 2, logo.content, LOGO_SCALE) : '';
  const plain = (side: number, color: string): string => rect(0, 0, side, side, color);

  const board = await openDrawingBoard(browserPath);
  const iosIcon = square(IOS_ICON, plain(IOS_ICON, ground) + at(IOS_ICON / 2, IOS_ICON / 2, mark(ground, CREAM, point), 9));
  const iosSplash = square(IOS_SPLASH, plain(IOS_SPLASH, CREAM) + logoInside(IOS_SPLASH));
  // The Android logo gets no ground of its own, since splash.xml lays the page colour under it.
  const [icon, launchPicture, splashLogoPicture] = [
    await board.draw(iosIcon, true),
    await board.draw(iosSplash, true),
    await board.draw(square(ANDROID_SPLASH, logoInside(ANDROID_SPLASH))),
  ];
  await board.close();

  const assets = 'ios/App/App/Assets.xcassets';
  const resources = 'android/app/src/main/res';
  // One launch picture fills all three places of the iOS image set. The mark reaches 32.5 units
  // from its centre, so at 0.75 it takes about 49 of the 108 dp, clear of the launcher's mask.
  // `ic_push` is all white because Android uses only the shape of a notification icon.
  return {
    [`${assets}/AppIcon.appiconset/AppIcon-512@2x.png`]: icon,
    [`${assets}/Splash.imageset/splash-2732x2732.png`]: launchPicture,
    [`${assets}/Splash.imageset/splash-2732x2732-1.png`]: launchPicture,
    [`${assets}/Splash.imageset/splash-2732x2732-2.png`]: launchPicture,
    [`${resources}/drawable-xxxhdpi/splash_logo.png`]: splashLogoPicture,
    [`${resources}/drawable/splash.xml`]: splash,
    [`${resources}/drawable/icon_mark.xml`]: androidMark(108, 0.75, CREAM, point),
    [`${resources}/drawable/ic_push.xml`]: androidMark(24, 0.3, WHITE, WHITE),
    [`${resources}/drawable/ic_download.xml`]: download,
    [`${resources}/mipmap-anydpi-v26/ic_launcher.xml`]: adaptiveIcon,
    [`${resources}/mipmap-anydpi-v26/ic_launcher_round.xml`]: adaptiveIcon,
    [`${resources}/values/colors.xml`]: `<resources>
    <color name="icon_ground">${ground}</color>
    <color name="page">${CREAM}</color>
</resources>
`,
  };
}
