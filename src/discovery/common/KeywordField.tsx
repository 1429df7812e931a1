import { type ReactNode, useCallback, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useLatestResult } from '@/runtime/useLatestResult';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput, type AppTextInputProps } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';
import { useRevealed } from '@/ui/layout/reveal';
import { surfaceColors, useTheme } from '@/ui/theme';

import type { SearchSuggestion } from '../api/searchSuggestions';
import { fetchSearchSuggestions } from '../api/searchSuggestions';

const PAUSE_MS = 250;
const MIN_CHARACTERS = 2;
const NONE: SearchSuggestion[] = [];

const ICONS = {
  resort: 'location-outline',
  destination: 'map-outline',
  coach: 'person-outline',
} as const;

interface KeywordFieldProps extends Pick<AppTextInputProps, 'onSubmitEditing'> {
  value: string;
  onEdit: (text: string) => void;
  /** Called with the chosen suggestion. The caller must set the field's value to its label. */
  onChoose: (suggestion: SearchSuggestion) => void;
  /** False where the screen cannot show a chosen resort. */
  suggests?: boolean | undefined;
  /** Rendered between the field and the suggestions. */
  children?: ReactNode;
}

/** A search field for resorts, regions and coaches, with suggestions. */
export function KeywordField({
  value,
  onEdit,
  onChoose,
  suggests = true,
  children,
  ...field
}: KeywordFieldProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // The initial value and a chosen suggestion need no further suggestions.
  const [settled, setSettled] = useState<string | undefined>(value);
  const suggestions = useSuggestions(suggests && value !== settled ? value : '');
  const block = useRevealed(suggestions.map(({ id }) => id).join());
  return (
    <View ref={block} style={styles.block}>
      <AppTextInput
        {...field}
        aria-label={t('search.keywordLabel')}
        autoCorrect={false}
        leading={<Icon color={colors.textSecondary} name="search" />}
        onChangeText={(text) => {
          setSettled(undefined);
          onEdit(text);
        }}
        placeholder={t('search.keywordPlaceholder')}
        returnKeyType="search"
        value={value}
      />
      {children}
      {suggestions.length > 0 ? (
        <View style={styles.suggestions}>
          {suggestions.map((suggestion) => (
            <SuggestionRow
              key={`${suggestion.type} ${suggestion.id}`}
              onPress={() => {
                setSettled(suggestion.label);
                onChoose(suggestion);
              }}
              suggestion={suggestion}
            />
          ))}
        </View>
      ) : null}
    </View>
  );
}

function useSuggestions(text: string): SearchSuggestion[] {
  const { locale } = useI18n();
  const isShort = text.trim().length < MIN_CHARACTERS;
  const load = useCallback(
    () => (isShort ? Promise.resolve(NONE) : fetchSearchSuggestions(text, locale)),
    [isShort, text, locale],
  );
  return useLatestResult(load, NONE, isShort ? 0 : PAUSE_MS);
}

interface SuggestionRowProps {
  suggestion: SearchSuggestion;
  onPress: () => void;
}

function SuggestionRow({ suggestion: { type, label, subtitle }, onPress }: SuggestionRowProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable onPress={onPress} style={styles.suggestion}>
      <Icon color={colors.primary} name={ICONS[type]} />
      <View style={styles.texts}>
        <AppText numberOfLines={1} variant="h3">
          {label}
        </AppText>
        {subtitle ? (
          <AppText color="textSecondary" numberOfLines={1} variant="caption">
            {subtitle}
          </AppText>
        ) : null}
      </View>
    </AppPressable>
  );
}

const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  block: { gap: spacing.space2 },
  suggestions: {
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.card,
    ...shadows.md,
  },
  suggestion: {
    minHeight: 58,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: spacing.space3,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
  },
  texts: { flex: 1 },
}));
