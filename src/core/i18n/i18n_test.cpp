#include "core/i18n/babel.h"
#include "core/i18n/log_meta_data.h"
#include "core/i18n/plural.h"
#include "engine/device/desktop.h"
#include "engine/objects/text_map.h"
#include "testing/temp_folder.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class News : public Object {
    DESCRIBED
public:
    void OnLocale(KelmoLocale locale) { Tell("now " + std::string(locale.Name)); }
    void OnChanged(bool changed) { Tell(changed ? "changed" : "same"); }
    void OnEvent(const TextMap& event) { Tell(*event.Find("locale") + " first:" + *event.Find("is_first_time")); }
    void Tell(const std::string& event) { story += event + "; "; }

    std::string story;
};
DESCRIBE(News,
    on<&T::OnLocale>("model://current/locale"),
    on<&T::OnChanged>("cmd://login/locale/changed"),
    on<&T::OnEvent>("cmd://analytics/log-event"))

TEST(Plurals, AreThoseOfTheLanguage) {
    const std::pair<int, const char*> polish[] = {{0, "monet"},  {1, "moneta"}, {2, "monety"},   {5, "monet"},
                                                  {13, "monet"}, {21, "monet"}, {124, "monety"}, {112, "monet"}};
    for (const auto& [count, word] : polish) EXPECT_EQ(PluralFor(count, "moneta|monety|monet"), word) << count;
    EXPECT_EQ(PluralFor(1, "munt|munten") + PluralFor(22, "munt|munten") + PluralFor(7, "coins"), "muntmuntencoins");
}

class Locales : public testing::Test {
protected:
    Ref<LocaleManager> Start(const std::string& systemLanguage = "en") {
        device->facts.language = systemLanguage;
        return Make<LocaleManager>(app.bus, preferences, device);
    }

    TestApp app;
    Ref<Preferences> preferences = Make<Preferences>(":memory:");
    const TempFolder folder;
    Ref<Device> device = MakeDesktop({.dataFolder = folder.path});
};

TEST_F(Locales, BeginWithTheStoredLanguageOrTheDevices) {
    EXPECT_EQ(Start("de")->Locale(), KelmoLocale::de_DE);
    EXPECT_TRUE(Start("pl")->IsFirstTime());
    EXPECT_FALSE(preferences->Has("locale")) << "until somebody chooses";
    preferences->Set("locale", KelmoLocale::en_US.Id);
    EXPECT_EQ(Start()->Locale(), KelmoLocale::nl_NL) << "English has been retired";
    EXPECT_EQ(preferences->Int("locale"), KelmoLocale::nl_NL.Id);
    preferences->Set("language", KelmoLocale::pl_PL.Id);
    EXPECT_EQ(Start()->Locale(), KelmoLocale::pl_PL);
    EXPECT_FALSE(preferences->Has("language"));
}

TEST_F(Locales, TellEverybodyWhenTheyChange) {
    const Ref<LocaleManager> manager = Start();
    const Ref<News> news = Make<News>();
    app.bus->Register(*news);
    manager->ChangeLocale(KelmoLocale::nl_NL);
    EXPECT_EQ(std::exchange(news->story, ""), "now nl-NL; changed; now nl-NL; nl-NL first:True; ");
    manager->ChangeLocale(KelmoLocale::nl_NL);
    EXPECT_EQ(std::exchange(news->story, ""), "same; nl-NL first:False; ");
    manager->ChangeLocale(KelmoLocale::FromName("de-DE"));
    EXPECT_EQ(news->story, "changed; now de-DE; de-DE first:False; ");
    EXPECT_EQ(preferences->Int("locale"), 5);
}

class Dutch : public Object, public ITranslationProvider {
    DESCRIBED
public:
    Ref<LanguageAsset> GetTranslations(KelmoLocale locale) override {
        return locale == KelmoLocale::nl_NL ? asset : nullptr;
    }
    Ref<LanguageAsset> asset = Make<LanguageAsset>();
};
DESCRIBE(Dutch)

TEST_F(Locales, TranslateEnglishTexts) {
    const Ref<Dutch> dutch = Make<Dutch>();
    const Ref<LocaleManager> manager = Start();
    const Ref<Babel> babel = Make<Babel>(manager, dutch);
    std::istringstream po(R"(msgid ""
msgstr ""
"Language: nl\n"

# A note.
msgid "{0} coins"
msgstr "{0} munten"

msgid "Say \"hi\""
msgstr "Zeg \"hoi\""

msgid "Later"
msgstr "")");
    dutch->asset->ParseFromExternalFile(po);
    EXPECT_EQ(babel->GetText("StartKey"), "\nLanguage: nl");
    EXPECT_EQ(babel->GetText("{0} coins", 3), "3 munten");
    EXPECT_EQ(Babel::GetTextStatic("Say \"hi\""), "Zeg \"hoi\"");
    EXPECT_EQ(babel->GetText("Later"), "Later");
    EXPECT_EQ(babel->GetText("Never"), "Never");
    manager->ChangeLocale(KelmoLocale::fr_FR);
    EXPECT_EQ(babel->GetText("{0} coins", 3), "3 coins");
}

TEST_F(Locales, NeedNoBlankLineAfterTheHeader) {
    const Ref<LanguageAsset> asset = Make<LanguageAsset>();
    std::istringstream po("msgid \"\"\nmsgstr \"\"\n\"Language: nl\"\nmsgid \"Yes\"\nmsgstr \"Ja\"");
    asset->ParseFromExternalFile(po);
    EXPECT_EQ(asset->GetTranslation("Yes"), "Ja");
}

TEST_F(Locales, RefuseBrokenTranslations) {
    const Ref<LanguageAsset> asset = Make<LanguageAsset>();
    for (const char* text : {"msgstr \"x\"", "msgid \"a\"\nmsgstr \"b\"\n\nmsgid \"a\"\nmsgstr \"c\""}) {
        std::istringstream po(text);
        EXPECT_THROW(asset->ParseFromExternalFile(po), std::runtime_error) << text;
        EXPECT_EQ(asset->GetTranslation("a"), "a");
    }
}

TEST(Translations, AreCompleteAndReadable) {
    EXPECT_EQ(std::system("python3 assets/translations/check.py >/dev/null"), 0);
    for (const char* language : {"nl", "pl", "de"}) {
        std::ifstream po(SOURCE_FOLDER "/assets/translations/" + std::string(language) + ".po");
        const Ref<LanguageAsset> asset = Make<LanguageAsset>();
        EXPECT_NO_THROW(asset->ParseFromExternalFile(po)) << language;
        EXPECT_NE(asset->GetTranslation("HUD_RETRY"), "HUD_RETRY") << language;
    }
}

TEST_F(Locales, StandInTheLog) {
    app.templates.Add("module", "module:\n    LoggingMetaModule");
    app.Open("module");
    const Ref<ILogMeta> meta = app.graph.Get<ILogMeta>();
    EXPECT_EQ(meta->GetContext(), "");
    Start("de");
    EXPECT_EQ(meta->GetContext(), "de-DE");
}

}  // namespace
}  // namespace Kelmo
