#pragma once
#include "core/vocabulary/language.h"
#include "engine/core.h"
#include "engine/text/layout.h"
#include "engine/ui/groups.h"

class ILocalizationService;
namespace engine {
class Text;
}

/// Base of components that adapt their object to the app's language, and do so again whenever the language changes. So
/// the same screen can be used for languages that are read from the left and from the right. A hidden object is adapted
/// when it is shown again.
class LanguageFollower : public Component {
public:
    virtual void OnLanguageChanged() = 0;

protected:
    void OnEnable() override { Follow(); }
    void OnDisable() override { StopFollowing(); }
    void Follow();
    void StopFollowing();
    static ILocalizationService& Texts();
    static bool IsArabic();

private:
    uint32_t _subscription = 0;

    DESCRIBE(LanguageFollower, Component, OnLanguageChanged)
};

/// Like LanguageFollower, but also adapts the object while it is hidden.
class LastingLanguageFollower : public LanguageFollower {
protected:
    void OnStart() override { Follow(); }
    void OnEnable() override {}
    void OnDisable() override {}

    DESCRIBE(LastingLanguageFollower, LanguageFollower)
};

// ---- groups and places ----

/// Sets the padding and alignment of the LayoutGroup on the same object.
class LangPaddingAdjust final : public LanguageFollower {
public:
    void OnLanguageChanged() override;

private:
    Padding _ltrPadding, _rtlPadding;
    ChildAlign _ltrAlignment{}, _rtlAlignment{};

    DESCRIBE(LangPaddingAdjust, LanguageFollower, _ltrPadding, _rtlPadding, _ltrAlignment, _rtlAlignment)
};

/// Sets the order of several objects and the space between them.
class LanguageIndexAdjust final : public LanguageFollower {
public:
    void OnLanguageChanged() override;

private:
    std::vector<Ref<Object>> _englishIndex, _arabicIndex;
    Ref<LineGroup> _horizontalGroup;
    int _arabicSpaceVal = 0, _engSpaceVal = 0, _frenchSpaceVal = 0;

    DESCRIBE(LanguageIndexAdjust, LanguageFollower, _englishIndex, _arabicIndex, _horizontalGroup, _arabicSpaceVal,
             _engSpaceVal, _frenchSpaceVal)
};

struct LanguageScaleProp {
    Language _currentLanguage{};
    Point3 _rectScale{1, 1, 1};
    DESCRIBE_RECORD(LanguageScaleProp, _currentLanguage, _rectScale)
};
class LanguageScaleAdjust final : public LastingLanguageFollower {
public:
    void OnLanguageChanged() override;

private:
    std::vector<LanguageScaleProp> _scaleList;

    DESCRIBE(LanguageScaleAdjust, LastingLanguageFollower, _scaleList)
};

// ---- texts ----

class LanguageAlignAdjust final : public LanguageFollower {
public:
    void OnLanguageChanged() override;

private:
    ChildAlign _arabicAnchor{}, _englishAnchor{};

    DESCRIBE(LanguageAlignAdjust, LanguageFollower, _arabicAnchor, _englishAnchor)
};

/// Makes the text fit into its rectangle, but only in the language `_language`.
class LanguageBestFit final : public LanguageFollower {
public:
    void OnLanguageChanged() override;

private:
    Language _language = Language::French;

    DESCRIBE(LanguageBestFit, LanguageFollower, _language)
};

/// Makes the text bold if the language is Arabic.
class LanguageBolder final : public LanguageFollower {
public:
    void OnLanguageChanged() override;
    DESCRIBE(LanguageBolder, LanguageFollower)
};

class LanguageFontAdjust final : public LanguageFollower {
public:
    void OnLanguageChanged() override;
    DESCRIBE(LanguageFontAdjust, LanguageFollower)
};

struct LanguageProp {
    Language _currentLanguage{};
    int _fontSize = 0;
    bool _wrap = true;
    float _lineSpacing = 1;
    DESCRIBE_RECORD(LanguageProp, _currentLanguage, _fontSize, _wrap, _lineSpacing)
};
/// Sets the font size, line breaks and line spacing of the RtlText on the same object.
class LanguageSizeAdjust : public LanguageFollower {
public:
    void OnLanguageChanged() override;

protected:
    void ApplyTo(Text* text) const;

private:
    std::vector<LanguageProp> _langPropList;
    bool _bestFitEnabled = false;

    DESCRIBE(LanguageSizeAdjust, LanguageFollower, _langPropList, _bestFitEnabled)
};
/// Like LanguageSizeAdjust, but for any kind of text.
class LanguageSizeAdjustThemes final : public LanguageSizeAdjust {
public:
    void OnLanguageChanged() override;
    DESCRIBE(LanguageSizeAdjustThemes, LanguageSizeAdjust)
};

/// Shows the dictionary's text for the key `_localeKey`. The text appears in the text element on the same object, and
/// is updated when the language changes.
class LanguageKeyReset final : public LastingLanguageFollower {
public:
    void OnLanguageChanged() override;
    void UpdateKey(std::string_view key);

private:
    std::string _localeKey;

    DESCRIBE(LanguageKeyReset, LastingLanguageFollower, _localeKey, UpdateKey)
};

/// Like LanguageKeyReset, but for a text with placeholders, such as "{0} of {1}". SetSubstitutionText() sets what
/// stands in their place. Until you have called it, this component does nothing.
class LanguageKeyResetWithSubstitution final : public LastingLanguageFollower {
public:
    void OnLanguageChanged() override;
    const std::vector<std::string>& _substitutionText() const { return substitutionText; }
    void SetSubstitutionText(std::vector<std::string> texts);

private:
    void OnStart() override;
    std::string _localeKey;
    std::vector<std::string> substitutionText;

    DESCRIBE(LanguageKeyResetWithSubstitution, LastingLanguageFollower, _localeKey, substitutionText)
};
