import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Id } from '@/data/model/server';
import { plainText } from '@/data/rules/comments';
import { l, t, useLanguage } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { AvatarBadge } from '@/ui/avatars/AvatarBadge';
import { Icon } from '@/ui/basics/Icon';
import { RouteLink } from '@/ui/basics/RouteLink';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { LinkifiedText } from '@/ui/sections/LinkifiedText';
import { CV_UI_COLORS, fontFamilies, fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { getShownComment } from './shownComments';

const { moderateScale } = scaling;

interface TaskCommentItemProps {
  projectId: Id;
  commentId: Id;
  onOpenMenu: (commentId: Id) => void;
}

export const TaskCommentItem = memo(({ projectId, commentId, onOpenMenu }: TaskCommentItemProps) => {
  useLanguage();
  const { comment, author, isCurrentUserAuthor, profilePath, options } = useSelectors([
    getShownComment({ projectId, commentId }),
  ]);
  if (!comment) return null;

  const name = isCurrentUserAuthor
    ? t('taskDetailModal.whatTab.commentsSection.comment.headingLine.currentUserLabel')
    : (author?.name ?? t('taskDetailModal.whatTab.commentsSection.comment.headingLine.anonymousAuthorLabel'));
  const time = `${l('date.formats.shortDMY', comment.createdAt)} ${l('date.formats.hour', comment.createdAt)}`;
  const avatar = <AvatarBadge member={author} shadow={!author} dimension={moderateScale(40)} />;
  const openMenu = options.length > 0 ? () => onOpenMenu(commentId) : undefined;

  return (
    // Not a button itself: assistive technology could not reach the links in it.
    <Pressable
      role="article"
      accessible={false}
      tabIndex={-1}
      style={[styles.card, comment.isPinned && styles.pinned]}
      onPress={openMenu}
    >
      {profilePath ? (
        <RouteLink to={profilePath} isPicture aria-label={author?.name}>
          {avatar}
        </RouteLink>
      ) : (
        avatar
      )}
      <View style={styles.texts}>
        <View style={styles.heading}>
          <View style={styles.origin}>
            <Text numberOfLines={1} style={[styles.name, isCurrentUserAuthor && styles.own]}>
              {name}
            </Text>
            <Text style={styles.time}>{time}</Text>
          </View>
          {openMenu && (
            <Touchable aria-label={t('accessibility.commentMenuLabel')} onPress={openMenu}>
              <Icon name="more-vert" size={fontSizes.XXL} color={THEME_COLORS.TEXT_MUTED} />
            </Touchable>
          )}
        </View>
        <LinkifiedText style={styles.body}>{plainText(comment.text)}</LinkifiedText>
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: moderateScale(10),
    marginVertical: moderateScale(4),
    padding: moderateScale(10),
    borderWidth: 1,
    borderRadius: moderateScale(5),
    borderColor: CV_UI_COLORS.GREY_86,
  },
  pinned: { borderColor: CV_UI_COLORS.EMPHASIS },
  texts: { flex: 1, gap: moderateScale(3) },
  // Over the text, into which the touch area of its menu reaches.
  heading: { flexDirection: 'row', alignItems: 'flex-start', zIndex: 1 },
  origin: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: moderateScale(8),
  },
  name: { fontSize: fontSizes.XL, fontFamily: fontFamilies.MAIN_BOLD, color: CV_UI_COLORS.GREY_30 },
  own: { color: CV_UI_COLORS.EMPHASIS },
  time: { fontSize: fontSizes.LXL, color: THEME_COLORS.TEXT_MUTED },
  body: { fontSize: fontSizes.XL },
});
