import type {ReactNode} from 'react';

/** What a button's text holds: the icon, if there is one, two spaces and the label. */
export function IconLabel({icon, label}: {icon?: ReactNode; label: string}) {
  return (
    <>
      {icon}
      {icon ? '  ' : ''}
      {label}
    </>
  );
}
