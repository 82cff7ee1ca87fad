#pragma once
#include "core/arabic/rtl_text.h"

/// Returns the text for a key in the current language. If `key` is no key, it is returned unchanged.
std::string Localized(std::string_view key);

/// A text element that looks up every text that is set on it in the dictionary, even if it doesn't begin with "KEY_".
class LocalizedText final : public RtlText {
public:
    void SetText(std::string_view value) override;

    DESCRIBE(LocalizedText, RtlText)
};

/// One text in three languages.
struct LocaleGroup {
    std::string EN, AR, FR;
    const std::string& value() const; // for now, French gets the English text
    DESCRIBE_RECORD(LocaleGroup, EN, AR, FR)
};
