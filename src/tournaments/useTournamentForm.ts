import {useState} from 'react';
import {uploadPostPhoto} from '@/account/uploadPhoto';
import {useMemberId} from '@/account/useMemberId';
import {showAlert} from '@/kit/showAlert';
import {useChanges} from '@/kit/useChanges';
import {draftOf, problemIn, settingsOf} from './tournamentForm';
import type {TournamentSettings} from './tournamentOperations';
import type {Tournament} from './tournamentRecords';

/**
 * What a tournament's form holds, and how it is saved: first a new logo, then everything at once. The tournament may come
 * later.
 */
export function useTournamentForm(tournament?: Tournament) {
  const memberId = useMemberId();
  const {form: draft, change} = useChanges(draftOf(tournament));
  const [busy, setBusy] = useState(false);
  const drawn = tournament !== undefined && tournament.status !== 'registration';

  /** Answers what was saved, null when it wasn't: then the member knows why and the form is as it was. */
  async function submit<Answer extends {error: string | null}>(
    save: (settings: TournamentSettings) => Promise<Answer>,
    failure = 'Kaydedilemedi',
  ): Promise<Answer | null> {
    const problem = problemIn(draft, drawn);
    if (problem) {
      showAlert('Turnuva', problem);
      return null;
    }
    setBusy(true);
    const upload = draft.photo && memberId ? await uploadPostPhoto(memberId, draft.photo) : null;
    const answer = upload?.error ? null : await save(settingsOf(draft, upload?.url ?? draft.logo));
    setBusy(false);
    if (upload?.error) showAlert('Logo', upload.error);
    if (answer?.error) showAlert(failure, answer.error);
    return answer?.error ? null : answer;
  }
  return {
    draft,
    change,
    busy,
    drawn,
    submit,
  };
}
