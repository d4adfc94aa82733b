import {CONTACT_EMAIL, DATA_CONTROLLER} from '@/backend/settings';

export interface LegalSection {
  heading: string;
  paragraphs: string[];
}

/** What the legal texts say about the product and those behind it. */
export interface LegalInfo {
  appName: string;
  /** The person or company that answers for the members' data. */
  controller: string;
  contactEmail: string;
  /** Written out in Turkish. */
  updatedAt: string;
}

export const LEGAL: LegalInfo = {
  appName: 'PELTO',
  controller: DATA_CONTROLLER,
  contactEmail: CONTACT_EMAIL,
  updatedAt: '8 Kasım 2026',
};

const controller = () => LEGAL.controller || '[veri sorumlusunun adı eklenecek]';
const contact = () => LEGAL.contactEmail || '[iletişim e-postası eklenecek]';

export function privacySections(): LegalSection[] {
  const {appName, updatedAt} = LEGAL;
  return [
    {
      heading: 'Kısaca',
      paragraphs: [
        `${appName}, Türkiye’deki tenisçilerin rakip bulmasına, maç yapmasına ve sıralamada yükselmesine yardımcı olan bir uygulamadır. Bu metin, 6698 sayılı Kişisel Verilerin Korunması Kanunu (KVKK) uyarınca hangi verilerini neden işlediğimizi ve haklarını anlatır.`,
        `Veri sorumlusu: ${controller()}. Bize ${contact()} adresinden ulaşabilirsin.`,
      ],
    },
    {
      heading: 'Hangi verileri işliyoruz?',
      paragraphs: [
        'Hesap bilgilerin: e-posta adresin, adın soyadın, kullanıcı adın ve şifren. Şifren yalnızca şifrelenmiş olarak saklanır.',
        'Profil bilgilerin: yaşın ya da doğum yılın, istersen cinsiyetin (kadınlar ve erkekler sıralaması, karma çiftler ve kategorili turnuvalar için), semtin ve şehrin, profil fotoğrafın, istersen WhatsApp numaran ve Instagram kullanıcı adın.',
        'Uygulamadaki hareketlerin: ilanların, ilanlara verdiğin katılım yanıtları, maç sonuçların, puanların ve galibiyetlerin, takip ettiklerin ve takipçilerin, mesajların, akıştaki gönderilerin ve fotoğrafların, beğenilerin, ikinci el ilanların ve aldığın bildirimler.',
        'Cihaz bilgin: izin verirsen, telefonuna bildirim gönderebilmemizi sağlayan bildirim anahtarı.',
      ],
    },
    {
      heading: 'Neden işliyoruz?',
      paragraphs: [
        'Hesabını açmak ve girişini sağlamak, oyuncuları eşleştirmek, ilanları, sonuçları ve sıralamayı göstermek, girilen ve itiraz edilmeyen sonuçlardan puanları hesaplamak, mesaj ve bildirim iletmek, hileyi ve kötüye kullanımı önlemek için.',
        'Bunu, uygulamayı sana sunabilmemiz için gerekli olduğu ölçüde sözleşmenin ifasına (KVKK m. 5/2-c) ve meşru menfaatimize (KVKK m. 5/2-f) dayanarak yapıyoruz.',
        'İsteğe bağlı bilgiler (WhatsApp, Instagram, fotoğraf) ve anlık bildirimler için açık rızana dayanıyoruz. Rızanı dilediğin zaman geri alabilirsin.',
      ],
    },
    {
      heading: 'Verilerini kim görebilir?',
      paragraphs: [
        'Giriş yapmış diğer üyeler adını, kullanıcı adını, fotoğrafını, semtini, yaşını, belirttiysen cinsiyetini, puanını, galibiyetlerini, takip sayılarını, ilanlarını, akıştaki gönderilerini ve beğenilerini, ikinci el ilanlarını ve eklediysen WhatsApp ile Instagram bilgilerini görür.',
        'Mesajlarını yalnızca sen ve yazıştığın kişi, bildirimlerini yalnızca sen görürsün. E-posta adresin diğer üyelere hiçbir zaman gösterilmez.',
      ],
    },
    {
      heading: 'Verilerin nerede saklanıyor?',
      paragraphs: [
        'Verilerin, altyapı sağlayıcımız Supabase’in Avrupa Birliği’ndeki (Frankfurt, Almanya) sunucularında saklanır. Anlık bildirimler ABD’deki bir bildirim iletim hizmeti üzerinden gönderilir.',
        'Bu nedenle verilerin, KVKK m. 9 uyarınca ve yalnızca hizmeti sunabilmek için yurt dışına aktarılabilir.',
        'Verilerini reklam için satmayız. Yasal yükümlülük gereği yetkili makamlara verdiklerimiz dışında, üçüncü kişilerle paylaşmayız.',
      ],
    },
    {
      heading: 'Ne kadar süre saklıyoruz?',
      paragraphs: [
        'Hesabın açık olduğu sürece. Hesabını sildiğinde profilin, fotoğrafın, mesajların, takiplerin, ilanların, maç kayıtların, gönderilerin, ikinci el ilanların ve bildirimlerin kalıcı olarak silinir.',
        'Yalnızca son puanlı maçlarının kaydı, her maçtan sonra 30 gün daha durur: aynı iki oyuncu için 30 günde 4 puanlı maç sınırı yeni bir hesapla aşılamasın diye. Aldığın ihtarların tarihleri de aynı nedenle 90 gün saklanır. Bu kayıtlarda e-posta adresin değil, gizli bir anahtarla üretilmiş özeti bulunur.',
        'Yasaların saklamamızı zorunlu kıldığı kayıtlar yalnızca o süre boyunca tutulur.',
      ],
    },
    {
      heading: 'Hakların',
      paragraphs: [
        'KVKK m. 11 uyarınca verilerinin işlenip işlenmediğini öğrenebilir, bu konuda bilgi isteyebilir, işlenme amacını ve amacına uygun kullanılıp kullanılmadığını sorabilir, yurt içinde ve yurt dışında kimlere aktarıldığını öğrenebilirsin.',
        'Verilerinin düzeltilmesini ya da silinmesini isteyebilir, işlenmesine itiraz edebilir ve zarara uğradıysan giderilmesini talep edebilirsin.',
        'Profil bilgilerini uygulamadan düzenleyebilir, hesabını Profil > Menü > Hesabımı sil yolundan silebilirsin.',
        `Diğer taleplerin için ${contact()} adresine yaz; en geç 30 gün içinde yanıtlarız.`,
      ],
    },
    {
      heading: 'Yaş sınırı',
      paragraphs: [
        `${appName}’yu kullanmak için en az 13 yaşında olmalısın. 18 yaşından küçüksen anne, baba ya da vasinin iznini almalısın.`,
      ],
    },
    {
      heading: 'Değişiklikler',
      paragraphs: [
        'Bu metni güncelleyebiliriz; önemli değişiklikleri uygulamada duyururuz.',
        `Son güncelleme: ${updatedAt}.`,
      ],
    },
  ];
}

export function termsSections(): LegalSection[] {
  const {appName, updatedAt} = LEGAL;
  return [
    {
      heading: 'Kabul',
      paragraphs: [
        `${appName}’ya kaydolarak ya da uygulamayı kullanarak bu şartları ve Gizlilik Politikası’nı kabul edersin.`,
      ],
    },
    {
      heading: 'Hesabın',
      paragraphs: [
        'Kaydolurken doğru bilgi ver ve şifreni kimseyle paylaşma. Hesabınla yapılan her şeyden sen sorumlusun.',
        'Başkasının adına hesap açmak yasaktır.',
      ],
    },
    {
      heading: 'Adil oyun ve sonuçlar',
      paragraphs: [
        'Maç sonuçlarını doğru gir. Girilen skor hemen sayılır; maçtaki oyuncular 3 gün içinde itiraz edebilir. İtiraz edilen sonucun puanları geri alınır ve kararı PELTO ekibi verir.',
        'Bilerek yanlış sonuç girmek, sahte hesaplarla puan kazanmak ve sistemi başka yollarla kötüye kullanmak yasaktır; hesabın askıya alınabilir ya da puanların düzeltilebilir.',
        'Sıralama ve puanlar, topluluğun eğlencesi ve oyuncuları eşleştirmek içindir; resmî bir federasyon sıralaması değildir.',
      ],
    },
    {
      heading: 'Saygılı davranış',
      paragraphs: [
        'Hakaret, taciz, tehdit, spam ve uygunsuz içerik yasaktır. Bu kural mesajlar, fotoğraflar ve kullanıcı adları için de geçerlidir.',
        'Kurallara uymayan hesapları kapatabiliriz.',
      ],
    },
    {
      heading: 'Gönderiler',
      paragraphs: [
        'Akışta paylaştığın gönderilerden ve fotoğraflardan sen sorumlusun.',
        'Başkalarının fotoğraflarını izinsiz paylaşmak, hakaret, nefret söylemi, cinsel ya da şiddet içeren içerik, reklam ve spam yasaktır.',
        'Şikâyet edilen içerikleri en geç 24 saat içinde inceler, kurallara aykırıysa kaldırırız.',
        'Kesinleşen maç sonuçları akışta kendiliğinden paylaşılır.',
      ],
    },
    {
      heading: 'Mağaza ve üye ilanları',
      paragraphs: [
        `İkinci el alışverişler alıcı ile satıcı arasındadır. ${appName} aracılık etmez, ödeme almaz; ürünün durumundan, tesliminden ve ödemesinden sorumlu değildir.`,
        'Ürünü görmeden ödeme yapmamanı öneririz.',
        'Sahte, çalıntı, yasa dışı ya da tenisle ilgisi olmayan ürünler için ilan vermek yasaktır.',
        `${appName}’nun kendi ürünlerinde “Sipariş ver” düğmesi uygulama dışındaki bir satış sayfasına götürür; orada o sayfanın şartları geçerlidir.`,
      ],
    },
    {
      heading: 'Maçlar ve güvenlik',
      paragraphs: [
        `Maçları kendi sorumluluğunuzda ayarlarsınız. ${appName}; kort rezervasyonundan, kort ücretinden, oyuncuların davranışlarından, maç sırasındaki sakatlanmalardan ve kayıplardan sorumlu değildir.`,
        'Yeni tanıştığın kişilerle herkese açık yerlerde buluşmanı öneririz.',
      ],
    },
    {
      heading: 'Hizmet',
      paragraphs: [
        'Özellikleri değiştirebilir, yenilerini ekleyebilir ya da var olanları kaldırabiliriz. Hizmetin kesintisiz ve hatasız olacağını garanti edemeyiz.',
        'Bölge haritasındaki il ve ilçe sınırları: © OpenStreetMap contributors, Open Database License (ODbL) 1.0.',
      ],
    },
    {
      heading: 'Hesabın kapanması',
      paragraphs: [
        'Hesabını dilediğin zaman Profil > Menü > Hesabımı sil yolundan silebilirsin.',
        'Bu şartlara uymayan hesapları kapatma hakkımız saklıdır.',
      ],
    },
    {
      heading: 'İletişim ve uygulanacak hukuk',
      paragraphs: [
        `Soruların için ${contact()} adresine yazabilirsin.`,
        'Bu şartlara Türkiye Cumhuriyeti hukuku uygulanır.',
        `Son güncelleme: ${updatedAt}.`,
      ],
    },
  ];
}
