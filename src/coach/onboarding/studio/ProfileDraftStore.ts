import { type Fields, fieldsOf, textOf, textsOf } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import type { CoachProfileForm } from './profileForm';

/** The unsaved profile, with the saved values that it is based on. */
export interface ProfileDraft {
  form: CoachProfileForm;
  baseline: CoachProfileForm;
  link: string;
  savedLink: string;
}

const readForm = (form: Fields): CoachProfileForm => ({
  publicName: textOf(form.publicName),
  bioZh: textOf(form.bioZh),
  bioEn: textOf(form.bioEn),
  teachingExperienceYears: textOf(form.teachingExperienceYears),
  teachingLanguages: textsOf(form.teachingLanguages),
  teachingLanguageOtherName: textOf(form.teachingLanguageOtherName),
  teachingStyles: textsOf(form.teachingStyles),
  cancellationPolicy: textOf(form.cancellationPolicy),
  resortIds: textsOf(form.resortIds),
});

function readDraft(stored: unknown): ProfileDraft | undefined {
  const { form, baseline, link, savedLink } = fieldsOf(stored);
  if (!form || !baseline) return undefined;
  return {
    form: readForm(fieldsOf(form)),
    baseline: readForm(fieldsOf(baseline)),
    link: textOf(link),
    savedLink: textOf(savedLink),
  };
}

/** Keeps one coach's unsaved profile on the phone, in case Android ends the app or its window. */
export class ProfileDraftStore {
  private readonly record;
  private isWriting = false;
  private waiting: { draft: ProfileDraft | undefined } | undefined;

  constructor(coachUserId: string) {
    this.record = new StoredRecord({
      name: 'coach-profile-draft:',
      id: coachUserId,
      read: readDraft,
    });
  }

  read(): Promise<ProfileDraft | undefined> {
    return this.record.read();
  }

  /** Without a draft, removes the stored one. While a write runs, only the newest draft waits. */
  async write(draft: ProfileDraft | undefined): Promise<void> {
    this.waiting = { draft };
    if (this.isWriting) return;
    this.isWriting = true;
    while (this.waiting) {
      const { draft: next }: { draft: ProfileDraft | undefined } = this.waiting;
      this.waiting = undefined;
      if (next) await this.record.write(next);
      else await this.record.remove();
    }
    this.isWriting = false;
  }
}
