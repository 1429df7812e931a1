/*
 * The four inputs of the review form: overall stars, tags, text and the optional ratings by
 * dimension. They keep no form state of their own: each takes the current `ReviewDraft` and passes
 * a complete changed copy to `onChange`. The overall score steers the others through the helpers
 * of `reviewForm`, as it decides which tags are offered and whether the support hint appears.
 */
import { View } from 'react-native';

import { REVIEW_DIMENSIONS } from '@/discovery/coachDetailTypes';
import { DIMENSION_LABELS } from '@/discovery/reviewDimensionLabels';
import { useI18n } from '@/i18n/I18nProvider';
import { openHelp } from '@/navigation/webPages';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { Caption } from '../common/Caption';
import { Disclosure } from '../common/Disclosure';
import { TitledCard } from '../common/TitledCard';
import {
  changeScore,
  isLowScore,
  REVIEW_MAX_LENGTH,
  type ReviewDraft,
  tagsFor,
  toggleTag,
} from './reviewForm';
import { StarSelector } from './StarSelector';

/** By the number of stars, of which there are none at first. */
const VERDICTS = [
  'orders.review.selectRating',
  'orders.review.rating_1',
  'orders.review.rating_2',
  'orders.review.rating_3',
  'orders.review.rating_4',
  'orders.review.rating_5',
] as const;

interface ReviewFieldProps {
  form: ReviewDraft;
  /**
   * False both for a review that may no longer be edited and while a save is running.
   */
  editable: boolean;
  /**
   * Receives the whole form, not just the changed part, so a field has to spread the current
   * `form` into what it passes.
   */
  onChange: (form: ReviewDraft) => void;
}

/**
 * Goes through `changeScore` instead of setting the score directly, because tags of the old score
 * may not apply to the new one. Scores of 1 and 2 also bring up the link to support.
 */
export function OverallField({ form, editable, onChange }: ReviewFieldProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  // Null until a star is chosen. It then reads index 0 of `VERDICTS`, the request to rate; a score
  // of 4 reads index 4, `rating_4`.
  const { score } = form;
  const title = t('orders.review.overallTitle5');
  return (
    <TitledCard icon="star-outline" title={title}>
      <StarSelector
        label={title}
        onChange={editable ? (stars) => onChange(changeScore(form, stars)) : undefined}
        value={score}
      />
      <AppText
        color={score ? 'textPrimary' : 'textSecondary'}
        style={styles.verdict}
        variant="small"
      >
        {t(VERDICTS[score ?? 0] ?? VERDICTS[0])}
      </AppText>
      {isLowScore(score) ? (
        <Notice
          action={{ label: t('orders.review.contactSupport'), onPress: () => openHelp(locale) }}
          text={t('orders.review.lowScoreSupportHint')}
          tone="neutral"
        />
      ) : null}
    </TitledCard>
  );
}

/**
 * Offers the tags that fit the current score and toggles them one at a time. A selected tag that
 * is not in this list would stay in the form unseen, which is why `changeScore` filters them.
 */
export function TagsField({ form, editable, onChange }: ReviewFieldProps) {
  const { t } = useI18n();
  const styles = useStyles();
  // Without a score there is no set of tags to choose from.
  if (form.score === null) return null;
  const title = t(`orders.review.${isLowScore(form.score) ? 'improvementTags' : 'keywords'}Title`);
  return (
    <TitledCard icon="pricetags-outline" title={title}>
      <View aria-label={title} role="group" style={styles.tags}>
        {Object.entries(tagsFor(form.score)).map(([tag, text]) => (
          <Chip
            key={tag}
            active={form.tags.includes(tag)}
            disabled={!editable}
            label={t(`orders.review.${text}`)}
            onPress={() => onChange(toggleTag(form, tag))}
            role="checkbox"
          />
        ))}
      </View>
    </TitledCard>
  );
}

/**
 * The input stops at the same limit that `formOfDraft` applies to stored text. The counter shows
 * the untrimmed length, so spaces count here although `submissionOf` trims them.
 */
export function ContentField({ form, editable, onChange }: ReviewFieldProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <TitledCard icon="create-outline" title={t('orders.review.contentLabel')}>
      <AppTextInput
        aria-label={t('orders.review.contentLabel')}
        boxStyle={styles.content}
        editable={editable}
        maxLength={REVIEW_MAX_LENGTH}
        multiline
        onChangeText={(content) => onChange({ ...form, content })}
        placeholder={t('orders.review.contentPlaceholderDynamic')}
        value={form.content}
      />
      <Caption style={styles.count}>{`${form.content.length}/${REVIEW_MAX_LENGTH}`}</Caption>
    </TitledCard>
  );
}

/**
 * Ratings by dimension, folded away at first. Whether they are open is part of the form, so it is
 * stored with the draft.
 */
export function DimensionsField({ form, editable, onChange }: ReviewFieldProps) {
  const { t } = useI18n();
  const { dimensions, detailsExpanded: expanded } = form;
  // Builds the handler for one dimension. Copying `dimensions` keeps the other ratings, including
  // those under keys that are not listed here.
  const rate = (key: string) => (stars: number) =>
    onChange({ ...form, dimensions: { ...dimensions, [key]: stars } });
  // A read-only form can still be folded when open, but not opened when closed. Folding hides the
  // ratings without clearing them.
  return (
    <Card>
      <Disclosure
        disabled={!editable && !expanded}
        expanded={expanded}
        icon="options-outline"
        label={t('orders.review.dimensionsAdd')}
        onToggle={() => onChange({ ...form, detailsExpanded: !expanded })}
      />
      {(expanded ? REVIEW_DIMENSIONS : []).map((key) => (
        <View key={key}>
          <AppText variant="small">{t(DIMENSION_LABELS[key])}</AppText>
          <StarSelector
            compact
            label={t(DIMENSION_LABELS[key])}
            onChange={editable ? rate(key) : undefined}
            value={dimensions[key]}
          />
        </View>
      ))}
    </Card>
  );
}

/**
 * The negative margin pulls the counter up towards the text box.
 */
const useStyles = createStyles(({ spacing }) => ({
  verdict: { fontWeight: '600', textAlign: 'center' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  content: { minHeight: 120 },
  count: { marginTop: -spacing.space2, textAlign: 'right' },
}));
