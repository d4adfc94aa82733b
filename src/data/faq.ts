/** The questions that members ask most. The numbers are those of the rules that the backend keeps. */
export const FAQ_ITEMS: {q: string; a: string}[] = [
  {
    q: 'Puanım nasıl hesaplanıyor?',
    a: 'Puanlar Elo sistemiyle hesaplanır ve herkes 1000 puanla başlar. Teklerde denk iki oyuncunun maçında kazanan 40 puan alır, kaybeden 40 puan verir; senden zayıf birini yenmek en az 20, senden güçlü birini yenmek en fazla 60 puan kazandırır. Çiftlerde denk takımlar 30 puana oynar; en az 15, en fazla 45 puan kazanılır. Takımlar ortalama puanlarıyla karşılaştırılır, iki partner kendi puanına göre farklı kazanabilir. Kısacası üst sıradakini yenmek daha çok, alt sıradakini yenmek daha az kazandırır; kayıplar da aynı mantıkla işler.',
  },
  {
    q: 'Puanım neden değişmedi?',
    a: 'Puanlar, maçtaki oyunculardan biri skoru girdiği anda işler; skoru girilmeyen maç sayılmaz. Yanlış bir skora 3 gün içinde itiraz edilirse puanlar geri alınır ve maç, yöneticiler karar verene kadar bekler. Dostluk maçları puan getirmez. Aynı rakiple (çiftlerde aynı partnerle de) 30 günde en fazla 4 maç puan getirir.',
  },
  {
    q: 'Nasıl maç ayarlarım?',
    a: 'Ekranın altındaki Maç yap düğmesine dokun: kendi ilanını açabilir ya da semtindeki ilanlara katılabilirsin. İlanda gün, saat, kort ve maçın tekler mi çiftler mi olduğu yazar. Kadro kesinleşince ayrıntıları maç sohbetinde konuşursunuz.',
  },
  {
    q: 'Maç sonucunu nasıl girerim?',
    a: 'Maçtan sonra Maçlar sekmesinde maçını bul, “SKORU GİR”e dokun ve setleri yaz; kazanan, setlerden belli olur. Skoru maç saatinden sonra 3 gün içinde girebilirsin. Puanlar hemen işler, rakibin 3 gün içinde itiraz edebilir. Maç yapılmadıysa oynanmadı olarak işaretle.',
  },
  {
    q: 'Semt, şehir ve Türkiye sıralaması nedir?',
    a: 'Aynı puanla üç sıralamada birden yarışırsın: semtinde, şehrinde ve tüm Türkiye’de. Semtini değiştirmek için Profil > Profili düzenle > Semt ve şehir bölümüne git.',
  },
  {
    q: 'Sıramın yanındaki oklar ne anlama geliyor?',
    a: 'Yukarı ya da aşağı ok, oyuncunun son 7 günde kaç sıra yükseldiğini veya düştüğünü gösterir. Bir oyuncunun satırındaki artı düğmesine dokunursan puan geçmişinin grafiği açılır.',
  },
  {
    q: 'Birini nasıl engeller ya da şikâyet ederim?',
    a: 'Profilindeki, sohbetteki ya da gönderideki üç nokta düğmesine dokun. Engellediğin kişi sana mesaj atamaz ve birbirinizi listelerde görmezsiniz. Şikâyetleri en geç 24 saat içinde inceleriz.',
  },
  {
    q: 'Mağazada ne var?',
    a: 'Mağazada yalnızca PELTO’nun kendi resmî ürünleri bulunur. “Sipariş ver” düğmesi seni ürünün uygulama dışındaki satış sayfasına götürür; ödemeyi orada yaparsın.',
  },
  {
    q: 'Şifremi unuttum, ne yapmalıyım?',
    a: 'Giriş ekranında “Şifremi unuttum”a dokun ve e-posta adresini yaz. Gelen maildeki bağlantıya telefonundan dokununca uygulama açılır ve yeni şifreni belirlersin.',
  },
  {
    q: 'Doğrulama maili gelmedi, ne yapmalıyım?',
    a: 'Önce spam klasörüne bak. Orada da yoksa giriş ekranında e-postanı ve şifreni yazıp giriş yapmayı dene; doğrulama mailini tekrar göndermeyi öneririz. Birden fazla mail geldiyse yalnızca en son maildeki bağlantıyı kullan.',
  },
  {
    q: 'Hesabımı nasıl silerim?',
    a: 'Profil sekmesinde sağ üstteki menüyü aç ve en alttaki “Hesabımı sil”e dokun. Profilin, fotoğrafların, mesajların, maç kayıtların ve gönderilerin kalıcı olarak silinir ve geri getirilemez.',
  },
];
