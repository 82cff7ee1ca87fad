#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/storage/text_map.h"

/// Marks a text element of a mini-game. What the element shows at first is a key in the games' own table of texts.
class LangText final : public Component {
    bool UiText = false;
    std::string Identifier;

    DESCRIBE(LangText, Component, UiText, Identifier)
};

/// The mini-games' own table of texts, "Localization/Games/<language>", with a line "KEY=text" for each. If that text
/// is itself a key of the app's dictionary, the text there is used.
class LangResolver final : public PersistentSingleton<LangResolver> {
public:
    void ReadProperties();
    void ResolveTexts(); // sets all marked texts, hidden ones too

    /// The text for a key, in display order for plain text elements, so that numbers can be put before or after it. A
    /// text that is no key is returned unchanged.
    std::string GetMeaning(std::string_view text) const;

private:
    void OnCreate() override;
    std::string _language = "Arabic";
    bool IsArabic = true;
    engine::TextMap<std::string> _lang;

    DESCRIBE(LangResolver, PersistentSingleton<LangResolver>, _language, IsArabic, ReadProperties, ResolveTexts)
};

/// Sets the marked texts of its scene when the scene starts. For scenes that load later than the table.
class UIResolver final : public Component {
    void OnStart() override;

    DESCRIBE(UIResolver, Component)
};
