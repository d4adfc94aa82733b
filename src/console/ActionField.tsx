import {Choices} from '@/admin/Choices';
import {TextField} from '@/admin/TextField';

/** What a card's button opens; without a route it has none. */
export interface CardAction {
  label: string;
  /** The button's text unless the operator writes another. */
  button?: string;
  /** A route of the app, or "link" for an address that the operator writes. */
  route?: string;
}

/** What the operator has chosen. Texts stay while another action needs none. */
export interface ChosenAction {
  /** The action's place in the list. */
  action: number;
  buttonText: string;
  link: string;
}
export const NO_ACTION: ChosenAction = {action: 0, buttonText: '', link: ''};

/** The two columns of a card's button. */
export function actionColumns(actions: CardAction[], {action, buttonText, link}: ChosenAction) {
  const {button = null, route = null} = actions[action] ?? {};
  if (!route) return {action_label: null, action_route: null};
  return {action_label: buttonText.trim() || button, action_route: route === 'link' ? link.trim() : route};
}

interface Props {
  actions: CardAction[];
  value: ChosenAction;
  onChange: (change: Partial<ChosenAction>) => void;
}

export function ActionField({actions, value, onChange}: Props) {
  const {button, route} = actions[value.action] ?? {};
  return (
    <>
      <Choices
        options={actions.map(({label}, place) => ({label, value: place}))}
        value={value.action}
        onChange={action => onChange({action})}
      />
      {route === 'link' && (
        <TextField
          value={value.link}
          onChangeText={link => onChange({link})}
          placeholder="https://chat.whatsapp.com/..."
          accessibilityLabel="Bağlantı"
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
        />
      )}
      {route && (
        <TextField
          value={value.buttonText}
          onChangeText={buttonText => onChange({buttonText})}
          maxLength={30}
          placeholder={`Düğme yazısı (${button})`}
        />
      )}
    </>
  );
}
