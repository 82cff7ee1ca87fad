#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/storage/text_map.h"

/// Put this on a text element in a mini-game if its text is a key. LangResolver then replaces the key by the text that
/// belongs to it.
class LangText final : public Component {
    bool UiText = false;
    std::string Identifier;

    DESCRIBE(LangText, Component, UiText, Identifier)
};

/// The mini-games' own table of texts. It is in "Localization/Games/<language>". Each line has a key and a text, such
/// as "STAR=Star". Instead of the text, a line can name a key of the app's dictionary, such as "STAR=KEY_TABLE_STAR".
/// The text then comes from the dictionary.
class LangResolver final : public PersistentSingleton<LangResolver> {
public:
    void ReadProperties();
    /// Finds all text elements that have a LangText component, even hidden ones, and replaces their keys by the texts.
    void ResolveTexts();

    /// Returns the text for the key `text`, or `text` itself if there is no such key. Show the result in a Text, not in
    /// an RtlText: Arabic letters are already joined and in drawing order, and an RtlText would reorder them again.
    std::string GetMeaning(std::string_view text) const;

private:
    void OnCreate() override;
    std::string _language = "Arabic";
    bool IsArabic = true;
    engine::TextMap<std::string> _lang;

    DESCRIBE(LangResolver, PersistentSingleton<LangResolver>, _language, IsArabic, ReadProperties, ResolveTexts)
};

/// Calls ResolveTexts() when its scene starts. Put this into each scene that has LangText components, because
/// LangResolver itself only replaces the texts that exist when it is created.
class UIResolver final : public Component {
    void OnStart() override;

    DESCRIBE(UIResolver, Component)
};
