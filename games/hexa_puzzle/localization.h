#pragma once
#include "engine/text/text.h"
#include "games/hexa_puzzle/singleton.h"
#include <map>

namespace hexa_puzzle {

struct LocalizedLanguage {
    std::string languageName, langaugeDisplayName, languageCode = "EN";
    bool isLanguageEnabled = true;
    TextFile localizedTextFile; // an XML file: <resources><string name="txtOk" text="…"/>…
    DESCRIBE_RECORD(LocalizedLanguage, languageName, langaugeDisplayName, languageCode, isLanguageEnabled,
                    localizedTextFile)
};

class LocalizationManager final : public Singleton<LocalizationManager> {
public:
    // Returns an empty text if the language file doesn't have this tag.
    std::string GetTextWithTag(std::string_view tag) const;
    void SetLocalizedLanguage(const LocalizedLanguage& language);

    std::vector<LocalizedLanguage> allLocalizedLanaguages; // the languages that the child can choose
    LocalizedLanguage currentLanguage;
    // True if the game began in a language other than English, or if the child has chosen a language since then. The
    // game then shows texts in currentLanguage instead of the texts in its data files.
    bool hasLanguageChanged = false;
    Event<> OnLanguageChangedEvent;

    static constexpr int Order = -50; // starts early, before any text needs it

private:
    void OnCreate() override;
    void Apply(const LocalizedLanguage& language);

    bool useLocalization = true, localizeToSystemDetectedLanguage = false;
    std::vector<LocalizedLanguage> localizedLanguages;
    int defaultLanguage = 0;
    std::map<std::string, std::string, std::less<>> localizedTags;

    DESCRIBE(LocalizationManager, Singleton<LocalizationManager>, useLocalization, localizeToSystemDetectedLanguage,
             localizedLanguages, defaultLanguage)
};

/// Shows the text that has this tag in the language file. The two values replace {0} and {1} in it.
void SetTextWithTag(Text& text, std::string_view tag, std::string_view value1 = {}, std::string_view value2 = {});

}
