import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {WHATS_NEW} from '@/data/whatsNew';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {PromptCard} from './PromptCard';

export function WhatsNewView({onClose}: {onClose: () => void}) {
  return (
    <PromptCard>
      <View style={styles.head}>
        <View style={styles.emblem}>
          <Text style={styles.emblemIcon}>
            <Ic name="sparkles" size={26} />
          </Text>
        </View>
        <Text style={styles.eyebrow}>YENİLİKLER · {WHATS_NEW.label}</Text>
        <Text role="heading" style={styles.title}>
          {WHATS_NEW.title}
        </Text>
      </View>
      <ScrollView style={styles.list} contentContainerStyle={styles.items} showsVerticalScrollIndicator={false}>
        {WHATS_NEW.items.map(({icon, title, text}) => (
          <View key={title} style={styles.item}>
            <View style={styles.disc}>
              <Text style={styles.icon}>
                <Ic name={icon} size={17} />
              </Text>
            </View>
            <View style={styles.copy}>
              <Text style={styles.itemTitle}>{title}</Text>
              <Text style={styles.itemText}>{text}</Text>
            </View>
          </View>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <LimePill onPress={onClose}>
          Harika, başlayalım{'  '}
          <Ic name="arrow-forward" size={15} />
        </LimePill>
      </View>
    </PromptCard>
  );
}

const styles = StyleSheet.create({
  head: {
    alignItems: 'center',
    gap: 6,
    paddingTop: 24,
    paddingBottom: 18,
    paddingHorizontal: 20,
    backgroundColor: color.raised,
  },
  emblem: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 8,
    backgroundColor: color.accent,
  },
  emblemIcon: {color: color.card},
  eyebrow: {fontFamily: Font.black, fontSize: 11, letterSpacing: 1.4, color: color.accent},
  title: {fontFamily: Font.displayBlack, fontSize: 26, color: color.text, textAlign: 'center'},
  list: {flexGrow: 0, flexShrink: 1},
  items: {gap: 16, paddingHorizontal: 20, paddingVertical: 20},
  item: {flexDirection: 'row', gap: 12},
  disc: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  icon: {color: color.accent},
  copy: {flex: 1, gap: 2},
  itemTitle: {fontFamily: Font.bold, fontSize: 15, lineHeight: 20, color: color.text},
  itemText: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.soft},
  foot: {padding: 20, paddingTop: 4},
});
