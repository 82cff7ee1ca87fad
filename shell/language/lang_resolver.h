#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/storage/text_map.h"

/// Marks a text of a mini-game: what it says when the scene is made is a key of the games' own table.
class LangText final : public Component {
    bool UiText = false;
    std::string Identifier;

    DESCRIBE(LangText, Component, UiText, Identifier)
};

/// The mini-games' own table of texts, "Localization/Games/<language>": a line for each, "KEY=text". A text that is a
/// key of the app's dictionary stands for the text there.
class LangResolver final : public PersistentSingleton<LangResolver> {
public:
    void ReadProperties();
    void ResolveTexts(); // of all that are marked, hidden ones too

    /// In display order, for plain text elements, so that numbers can be put before it or behind it. What is no key
    /// comes back as it is.
    std::string GetMeaning(std::string_view text) const;

private:
    void OnCreate() override;
    std::string _language = "Arabic";
    bool IsArabic = true;
    engine::TextMap<std::string> _lang;

    DESCRIBE(LangResolver, PersistentSingleton<LangResolver>, _language, IsArabic, ReadProperties, ResolveTexts)
};

/// In a scene that comes later than the table: its marked texts are looked up when it starts.
class UIResolver final : public Component {
    void OnStart() override;

    DESCRIBE(UIResolver, Component)
};
