import { Keyboard, type View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { Card } from '@/ui/content/Card';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { CheckRow } from '@/ui/controls/CheckRow';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { FormField } from '../common/FormField';
import { IconChoiceGroup } from '../common/IconChoiceGroup';
import { CountryPicker } from '../pickers/CountryPicker';
import type { CoachApplication } from './CoachApplication';
import { type CoachIdentity, DOCUMENT_TYPES } from './coachDraft';
import {
  type IdentityField,
  inDocumentCase,
  normalizeCoachIdentity,
  validateCoachIdentity,
} from './coachIdentity';
import { useFieldReveal } from './useFieldReveal';

const MAX_CHARACTERS = 120;

const DOCUMENT_ICONS = {
  id_card: 'card-outline',
  passport: 'earth-outline',
  other: 'document-text-outline',
} as const;

interface IdentityStepProps {
  application: CoachApplication;
  scrollToField: (field: View) => void;
}

export function IdentityStep({ application: { draft, steps }, scrollToField }: IdentityStepProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { identity } = useObservableState(draft.state).draft;
  const { checked } = useObservableState(steps.state);
  const { realName = '', nationality = '', documentType, documentNumber = '' } = identity;
  const { placeOf, nameInput, numberInput } = useFieldReveal(steps, scrollToField);

  const errors = validateCoachIdentity(identity);
  const errorOf = (field: IdentityField) =>
    errors[field] && (checked === 'all' || checked.includes(field))
      ? t(`coachLaunch.identityError.${field}`)
      : undefined;
  const choose = <Field extends IdentityField>(field: Field, value: CoachIdentity[Field]) => {
    Keyboard.dismiss();
    steps.touch(field);
    draft.edit('identity', { [field]: value });
  };
  const leave = (field: 'realName' | 'documentNumber') => {
    steps.touch(field);
    const typed = draft.state.read().draft.identity;
    const tidy = normalizeCoachIdentity(typed)[field];
    if (tidy !== (typed[field] ?? '')) draft.edit('identity', { [field]: tidy });
  };

  return (
    <Card style={styles.form}>
      <Notice
        icon="lock-closed-outline"
        text={t('coachLaunch.privateIdentityDescription')}
        tone="neutral"
      />
      <FormField ref={placeOf('realName')}>
        <AppTextInput
          ref={nameInput}
          autoCapitalize="words"
          autoComplete="name"
          error={errorOf('realName')}
          hint={t('coachLaunch.realNameHint')}
          label={t('coachLaunch.realName')}
          maxLength={MAX_CHARACTERS}
          onBlur={() => leave('realName')}
          onChangeText={(text) => draft.edit('identity', { realName: text })}
          placeholder={t('coachLaunch.realNamePlaceholder')}
          returnKeyType="done"
          value={realName}
        />
      </FormField>
      <FormField
        ref={placeOf('nationality')}
        error={errorOf('nationality')}
        label={t('coachLaunch.nationality')}
      >
        <CountryPicker
          invalid={Boolean(errorOf('nationality'))}
          onChange={(code) => choose('nationality', code)}
          value={nationality}
        />
      </FormField>
      <FormField ref={placeOf('documentType')}>
        <IconChoiceGroup
          error={errorOf('documentType')}
          label={t('coachLaunch.documentType')}
          onChange={(type) => choose('documentType', type)}
          options={DOCUMENT_TYPES.map((value) => ({
            value,
            text: t(`coachLaunch.documentTypeName.${value}`),
            icon: DOCUMENT_ICONS[value],
          }))}
          value={documentType}
        />
      </FormField>
      <FormField ref={placeOf('documentNumber')}>
        <AppTextInput
          ref={numberInput}
          autoCapitalize={documentType === 'other' ? 'sentences' : 'characters'}
          autoCorrect={false}
          editable={documentType !== undefined}
          error={errorOf('documentNumber')}
          label={t('coachLaunch.documentNumber')}
          maxLength={MAX_CHARACTERS}
          onBlur={() => leave('documentNumber')}
          onChangeText={(text) =>
            draft.edit('identity', { documentNumber: inDocumentCase(text, documentType) })
          }
          placeholder={t(`coachLaunch.documentNumberPlaceholder.${documentType ?? 'default'}`)}
          returnKeyType="done"
          value={documentNumber}
        />
      </FormField>
      <FormField ref={placeOf('accuracyConfirmed')} error={errorOf('accuracyConfirmed')}>
        <CheckRow
          checked={identity.accuracyConfirmed ?? false}
          label={t('coachLaunch.accuracyConfirmation')}
          onChange={(confirmed) => choose('accuracyConfirmed', confirmed)}
        />
      </FormField>
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({ form: { gap: spacing.space4 } }));
