#pragma once
#include "core/single/scene_singleton.h"
#include <map>

namespace sliding_blocks {

/// The game's few texts, from one file for each language. Each line of a file is "key = text". The first language is
/// used until another one is chosen.
class Localization final : public SceneSingleton<Localization> {
public:
    using Texts = std::map<std::string, std::string, std::less<>>;
    static Texts Generate(std::string_view file);

    void SetLanguage(int index);
    // Returns the text for this key, or the key itself if there is no such line.
    std::string GetString(std::string_view key);

    Event<> onLocalize;

private:
    std::vector<TextFile> languages;
    Texts CurrentData;

    DESCRIBE(Localization, SceneSingleton<Localization>, languages, SetLanguage)
};

}
