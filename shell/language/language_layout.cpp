#include "shell/language/language_layout.h"
#include "backend/services/localization_service.h"
#include "backend/services/service_factory.h"
#include "core/arabic/rtl_text.h"

COMPONENT(LangPaddingAdjust);
COMPONENT(LanguageAlignAdjust);
COMPONENT(LanguageBestFit);
COMPONENT(LanguageBolder);
COMPONENT(LanguageFontAdjust);
COMPONENT(LanguageIndexAdjust);
COMPONENT(LanguageKeyReset);
COMPONENT(LanguageKeyResetWithSubstitution);
COMPONENT(LanguageScaleAdjust);
COMPONENT(LanguageSizeAdjust);
COMPONENT(LanguageSizeAdjustThemes);

ILocalizationService& LanguageFollower::Texts() { return ServiceFactory::instance().LocalizationService(); }
bool LanguageFollower::IsArabic() { return Texts()._language == Language::Arabic; }

void LanguageFollower::Follow()
{
    _subscription = Texts()._languageChangeListener.Add(this, [this] { OnLanguageChanged(); });
    OnLanguageChanged();
}

void LanguageFollower::StopFollowing() { Texts()._languageChangeListener.Remove(_subscription); }

template <class Entry>
static const Entry* EntryFor(Language language, const std::vector<Entry>& entries)
{
    for (const Entry& entry : entries)
        if (entry._currentLanguage == language)
            return &entry;
    return nullptr;
}

// ---- padding, order and scale ----

void LangPaddingAdjust::OnLanguageChanged()
{
    auto group = Get<LayoutGroup>();
    if (!group)
        return;
    group->_padding = IsArabic() ? _rtlPadding : _ltrPadding;
    group->_align = IsArabic() ? _rtlAlignment : _ltrAlignment;
    group->LayOut();
}

void LanguageIndexAdjust::OnLanguageChanged()
{
    if (_horizontalGroup)
        _horizontalGroup->SetSpacing(float(IsArabic()                               ? _arabicSpaceVal
                                           : Texts()._language == Language::English ? _engSpaceVal
                                                                                    : _frenchSpaceVal));
    const std::vector<Ref<Object>>& order = IsArabic() ? _arabicIndex : _englishIndex;
    for (size_t i = 0; i < order.size(); ++i)
        if (order[i])
            order[i]->SetIndex(int(i));
}

void LanguageScaleAdjust::OnLanguageChanged()
{
    const auto* entry = EntryFor(Texts()._language, _scaleList);
    Owner().SetScale(entry ? entry->_rectScale : Point3{1, 1, 1});
}

// ---- texts ----

void LanguageAlignAdjust::OnLanguageChanged()
{
    const int anchor = int(IsArabic() ? _arabicAnchor : _englishAnchor); // 0 to 8, row by row from the upper left
    if (auto text = Get<Text>()) {
        text->SetAlign(Align(anchor % 3));
        text->SetUpright(Upright(anchor / 3));
    }
}

void LanguageBestFit::OnLanguageChanged()
{
    if (auto text = Get<Text>())
        text->SetBestFit(Texts()._language == _language);
}

void LanguageBolder::OnLanguageChanged()
{
    if (auto text = Get<Text>()) {
        text->SetBold(IsArabic());
        text->SetItalic(false);
    }
}

void LanguageFontAdjust::OnLanguageChanged()
{
    if (auto text = Get<Text>())
        text->SetFont(Texts()._currentFont);
}

void LanguageSizeAdjust::OnLanguageChanged() { ApplyTo(Get<RtlText>()); }
void LanguageSizeAdjustThemes::OnLanguageChanged() { ApplyTo(Get<Text>()); }

void LanguageSizeAdjust::ApplyTo(Text* text) const
{
    if (!text)
        return;
    text->SetBestFit(_bestFitEnabled);
    if (const auto* entry = EntryFor(Texts()._language, _langPropList)) {
        text->SetSize(float(entry->_fontSize));
        text->SetWrap(entry->_wrap);
        text->SetLineSpacing(entry->_lineSpacing);
    }
}

void LanguageKeyReset::OnLanguageChanged()
{
    if (auto text = Get<Text>())
        text->SetText(_localeKey);
}

void LanguageKeyReset::UpdateKey(std::string_view key)
{
    _localeKey = key;
    OnLanguageChanged();
}

void LanguageKeyResetWithSubstitution::OnStart()
{
    Texts()._languageChangeListener.Add(this, [this] { OnLanguageChanged(); });
}

void LanguageKeyResetWithSubstitution::SetSubstitutionText(std::vector<std::string> texts)
{
    substitutionText = std::move(texts);
    OnLanguageChanged();
}

/// "{0} of {1}" with the texts in their places.
static std::string Filled(std::string pattern, const std::vector<std::string>& texts)
{
    for (size_t at = pattern.find('{'); at != pattern.npos; at = pattern.find('{', at)) {
        size_t end = at + 1, index = 0;
        for (; end < pattern.size() && pattern[end] >= '0' && pattern[end] <= '9'; ++end)
            index = index * 10 + size_t(pattern[end] - '0');
        const bool isPlace = end > at + 1 && end < pattern.size() && pattern[end] == '}' && index < texts.size();
        if (isPlace)
            pattern.replace(at, end + 1 - at, texts[index]);
        at += isPlace ? texts[index].size() : 1;
    }
    return pattern;
}

void LanguageKeyResetWithSubstitution::OnLanguageChanged()
{
    if (auto text = Get<Text>())
        text->SetText(substitutionText.empty() ? _localeKey
                                               : Filled(Texts().GetLocalizedString(_localeKey), substitutionText));
}
