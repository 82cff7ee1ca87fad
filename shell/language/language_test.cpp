#include "backend/services/service_factory.h"
#include "core/extensions/file_io.h"
#include "core/settings/local_prefs.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "shell/language/lang_resolver.h"
#include "shell/language/language_layout.h"
#include "shell/language/localization_service.h"
#include "shell/language/localization_service_impl.h"
#include "shell/language/localized_text.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

namespace {

/// An app with two languages of its own.
class Languages : public testing::Test {
protected:
    Languages() : _folder(testing::TempDir() + "languages/")
    {
        std::filesystem::create_directories(_folder + "Localization/Data");
        Write("Defaults", R"({ "KEY_OK": "default", "KEY_EMPTY": null })");
        Write("Arabic", R"({ "KEY_OK": "Arabic", "KEY_PAGE": "{0} of {1}, {2}", "KEY_EMPTY": null, "KEY_YEAR": 7 })");
        Write("English", R"({ "KEY_OK": "English", "KEY_PAGE": "page {0}" })");
        AssetFolder = _folder;
        AddAssets(_appFolder); // the app's own files are used where _folder has none
        ServiceFactory::Reset();
        Service().Initialize();
    }
    ~Languages() override
    {
        RemoveAssets(_appFolder);
        AssetFolder = _appFolder;
        ServiceFactory::Reset();
        std::filesystem::remove_all(_folder);
    }
    void Write(const std::string& language, const char* texts) const
    {
        std::ofstream(_folder + "Localization/Data/" + language + ".txt") << texts;
    }
    static LocalizationServiceImpl& Service()
    {
        return static_cast<LocalizationServiceImpl&>(ServiceFactory::instance().LocalizationService());
    }
    const std::string _folder;
    const std::string _appFolder = AssetFolder;
};

}

TEST_F(Languages, TextsComeFromTheLanguagesTable)
{
    EXPECT_EQ(Localized("KEY_OK"), "Arabic");
    EXPECT_EQ(Localized("KEY_EMPTY"), "");
    EXPECT_EQ(Localized("no key"), "no key");
    EXPECT_EQ(Service().Localize(" KEY_OK\n"), "Arabic");

    Service().LoadLocale(Language::English);
    EXPECT_EQ(Localized("KEY_OK"), "English");
    EXPECT_EQ(LocalPrefs::GetString("KEY_SAVED_LANGUAGE"), "English");
    Service().LoadLocale(Language::French);
    EXPECT_EQ(Localized("KEY_OK"), "default");

    ServiceFactory::Reset(); // the next start
    Service().Initialize();
    EXPECT_EQ(Localized("KEY_OK"), "Arabic");
}

TEST_F(Languages, ScreensFollowTheLanguage)
{
    Pack("Screen", R"({ "name": "Screen", "rect": [800, 600], "children": [
        { "name": "Row", "Row": {},
          "LangPaddingAdjust": { "ltrPadding": { "left": 7 }, "rtlPadding": { "right": 9 }, "rtlAlignment": "MiddleRight" },
          "LanguageIndexAdjust": { "arabicIndex": ["Icon", "Name"], "englishIndex": ["Name", "Icon"],
                                   "horizontalGroup": ".", "arabicSpaceVal": 1, "engSpaceVal": 2, "frenchSpaceVal": 3 },
          "children": [ { "name": "Name" }, { "name": "Icon" } ] },
        { "name": "Text", "LocalizedText": { "size": 10 }, "LanguageKeyReset": { "localeKey": "KEY_OK" },
          "LanguageAlignAdjust": { "arabicAnchor": "UpperRight", "englishAnchor": "LowerLeft" },
          "LanguageBolder": {}, "LanguageFontAdjust": {},
          "LanguageSizeAdjust": { "langPropList": [{ "currentLanguage": "Arabic", "fontSize": 30, "lineSpacing": 2 }] },
          "LanguageScaleAdjust": { "scaleList": [{ "currentLanguage": "Arabic", "rectScale": [3, 3, 1] }] } },
        { "name": "French", "Text": {}, "LanguageBestFit": {} } ] })");
    Object& screen = Copy(*Packed("Screen"), nullptr);
    World::Frame(0.02);
    const auto& row = *screen.Find<Row>("Row");
    const auto& text = *screen.Find<Text>("Text");
    const auto& french = *screen.Find<Text>("French");

    EXPECT_EQ(row._padding._right, 9);
    EXPECT_EQ(row._align, ChildAlign::MiddleRight);
    EXPECT_EQ(row._spacing, 1);
    EXPECT_EQ(row.Owner().Child(0).NameText(), "Icon");
    EXPECT_EQ(text.Written(), "Arabic");
    EXPECT_EQ(text.Style()._align, Align::Right);
    EXPECT_EQ(text.Style()._upright, Upright::Top);
    EXPECT_EQ(text.Size(), 30);
    EXPECT_EQ(text.GetFont()._file, Service()._currentFont._file);
    EXPECT_EQ(text.Owner().Scale()._x, 3);
    EXPECT_FALSE(french.Style()._bestFit);

    screen.Find("Row")->Hide(); // a hidden object changes to the new language when it is shown again
    Service().LoadLocale(Language::English);
    EXPECT_EQ(row._spacing, 1);
    screen.Find("Row")->Show();
    EXPECT_EQ(row._padding._left, 7);
    EXPECT_EQ(row._spacing, 2);
    EXPECT_EQ(row.Owner().Child(0).NameText(), "Name");
    EXPECT_EQ(text.Written(), "English");
    EXPECT_EQ(text.Style()._align, Align::Left);
    EXPECT_EQ(text.Style()._upright, Upright::Bottom);
    EXPECT_EQ(text.Size(), 30) << "nothing is said about English";
    EXPECT_EQ(text.Owner().Scale()._x, 1);

    Service().LoadLocale(Language::French);
    EXPECT_TRUE(french.Style()._bestFit);
    screen.Destroy();
}

TEST_F(Languages, GamesHaveATableOfTheirOwn)
{
    Pack("Resolver", R"({ "LangResolver": { "language": "Klingon" } })");
    std::filesystem::create_directories(_folder + "Localization/Games");
    std::ofstream(_folder + "Localization/Games/English.txt")
        << "WAVE =\\u0628\\u0628\nnothing\nGET=KEY_OK=more\nGET=KEY_OK\n";
    Object& resolver = Copy(*Packed("Resolver"), nullptr);
    const auto meaning = [](std::string_view key) { return LangResolver::instance()->GetMeaning(key); };
    EXPECT_EQ(meaning("WAVE "), "\uFE90\uFE91") << "joined, from left to right";
    EXPECT_EQ(meaning("GET"), "Arabic") << "the app's own text";
    EXPECT_EQ(meaning("nothing"), "nothing");

    Pack("Later", R"({ "UIResolver": {}, "children": [
        { "name": "Sign", "hidden": true, "LangText": {}, "RtlText": { "text": "GET" } } ] })");
    Object& later = Copy(*Packed("Later"), nullptr);
    World::Frame(0.02);
    EXPECT_EQ(later.Find<Text>("Sign")->Written(), "Arabic");
    later.Destroy();
    resolver.Destroy();
}

TEST_F(Languages, PlacesInATextAreFilled)
{
    Object& object = Make("Page", nullptr);
    auto& text = object.Add<LocalizedText>();
    Pack("Page", R"({ "LocalizedText": {}, "LanguageKeyResetWithSubstitution": { "localeKey": "KEY_PAGE" } })");
    Object& page = Copy(*Packed("Page"), &object);
    auto& filler = *page.Get<LanguageKeyResetWithSubstitution>();
    filler.SetSubstitutionText({"{1}", "12"});
    EXPECT_EQ(page.Get<Text>()->Written(), "{1} of 12, {2}");
    text.SetText("KEY_OK");
    EXPECT_EQ(text.Written(), "Arabic");
    object.Destroy();
}

TEST_F(Languages, ASceneSetsItsOwn)
{
    Pack("Scene", R"({ "LocalizationService": { "language": "English" } })");
    Object& scene = Copy(*Packed("Scene"), nullptr);
    EXPECT_EQ(LocalizationService::Localize(" KEY_OK "), "English");
    Service().Initialize(); // saves Arabic as the chosen language, which LoadLocale() then loads
    LocalizationService::LoadLocale();
    EXPECT_EQ(LocalizationService::Localize("KEY_OK"), "Arabic");
    EXPECT_EQ((LocaleGroup{"one", "wahid", "un"}.value()), "wahid");
    scene.Destroy();
}

TEST_F(Languages, WritersAddOne)
{
    auto& settings = *Packed("Localization/LocalizationSettings")->Get<LocalizationSettings>();
    const auto known = settings._localizedLanguages;
    settings.LoadFromFile();
    settings.AddLanguage(Language::French);
    EXPECT_EQ(*settings.GetLanguageDictionary(Language::French).Find("KEY_OK"), "") << "to be translated";
    LocalizationSettings::Texts texts;
    texts["KEY_OK"] = "d'accord";
    EXPECT_TRUE(settings.SaveLanguage(Language::French, texts));
    EXPECT_EQ(*settings.GetLanguageDictionary(Language::French).Find("KEY_OK"), "d'accord");
    settings.RemoveLanguage(Language::French);
    EXPECT_EQ(*settings.GetLanguageDictionary(Language::French).Find("KEY_OK"), *settings.GetDefaultValue("KEY_OK"));
    EXPECT_TRUE(settings.WriteToFile());
    settings._localizedLanguages = known;
}
