import {Chips} from '@/kit/Chips';
import {Field} from '@/kit/Field';
import {LimeHeading} from '@/kit/LimeHeading';
import {LogoField} from './LogoField';
import {daysToChoose, type TournamentDraft} from './tournamentForm';
import type {Tournament} from './tournamentRecords';

interface FieldProps {
  draft: TournamentDraft;
  onChange: (part: Partial<TournamentDraft>) => void;
}

/** What players read of a tournament. It may change until the end. */
export const InfoFields = ({draft, onChange}: FieldProps) => (
  <>
    <LogoField draft={draft} onChange={onChange} />
    <LimeHeading>BAŞLIK</LimeHeading>
    <Field label="Başlık" value={draft.title} onChange={title => onChange({title})} maxLength={80} />
    <LimeHeading>AÇIKLAMA</LimeHeading>
    <Field
      multiline
      label="Açıklama"
      value={draft.description}
      onChange={description => onChange({description})}
      placeholder="Kurallar, maç formatı, notlar"
    />
    <LimeHeading>ÖDÜL</LimeHeading>
    <Field
      label="Ödül"
      value={draft.prize}
      onChange={prize => onChange({prize})}
      placeholder="Örn. Madalya + 1 tüp tenis topu"
    />
    <LimeHeading>YER</LimeHeading>
    <Field label="Yer" value={draft.venue} onChange={venue => onChange({venue})} placeholder="Kort ya da şehir" />
  </>
);

/** How long a league lasts, or a round of another tournament. */
export const DaysField = ({draft, onChange, tournament}: FieldProps & {tournament: Tournament}) => (
  <>
    <LimeHeading>{tournament.format === 'league' ? 'LİG SÜRESİ (GÜN)' : 'TUR SÜRESİ (GÜN)'}</LimeHeading>
    <Chips
      value={draft.days}
      options={daysToChoose(tournament.format, tournament.round_days)}
      label={String}
      onChange={days => onChange({days})}
    />
  </>
);
