import { provideFonts } from '@/platform/fonts';
import communityIcons from '../../../assets/fonts/MaterialCommunityIcons.ttf';
import materialIcons from '../../../assets/fonts/MaterialIcons.ttf';
import bold from '../../../assets/fonts/Nunito-Bold.ttf';
import extraBold from '../../../assets/fonts/Nunito-ExtraBold.ttf';
import extraLight from '../../../assets/fonts/Nunito-ExtraLight.ttf';
import italic from '../../../assets/fonts/Nunito-Italic.ttf';
import light from '../../../assets/fonts/Nunito-Light.ttf';
import regular from '../../../assets/fonts/Nunito-Regular.ttf';
import semiBold from '../../../assets/fonts/Nunito-SemiBold.ttf';
import { type FontFamily, fontFamilies, iconFamilies } from './fonts';

const files: Record<FontFamily, string | number> = {
  'Nunito-ExtraLight': extraLight,
  'Nunito-Light': light,
  'Nunito-Regular': regular,
  'Nunito-Italic': italic,
  'Nunito-SemiBold': semiBold,
  'Nunito-Bold': bold,
  'Nunito-ExtraBold': extraBold,
  material: materialIcons,
  'material-community': communityIcons,
};

/** Settles when the fonts of the first screen are there; the others keep nobody waiting. */
export const loadFonts = () =>
  provideFonts(files, [fontFamilies.MAIN, fontFamilies.MAIN_BOLD, iconFamilies.MATERIAL_ICON]);
