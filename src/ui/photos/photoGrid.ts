import { useWindowDimensions } from 'react-native';
import { layoutSizes, scaling } from '../theme';

/** As many columns as there is room for, filling the width exactly. */
export const photoGridOf = (width: number, margin: number, leastSide: number) => {
  const room = width - 2 * margin;
  const columns = Math.floor(room / (leastSide + 2 * margin));
  return {
    columns,
    margin,
    side: room / columns - 2 * margin,
    pageSize: 10 * columns,
    skeletonSize: 7 * columns,
  };
};

export const usePhotoGrid = () =>
  photoGridOf(useWindowDimensions().width, layoutSizes.GRID_PROJECT_MARGIN, scaling.moderateScale(100));
