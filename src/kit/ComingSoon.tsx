import {Notice} from './Notice';

/** Stands where a feature is yet to come. */
export function ComingSoon({onBack}: {onBack?: () => void}) {
  return (
    <Notice
      icon="tennisball-outline"
      title="Yakında"
      message="Bu bölüm üzerinde çalışıyoruz."
      actionLabel="Geri dön"
      onAction={onBack}
    />
  );
}
