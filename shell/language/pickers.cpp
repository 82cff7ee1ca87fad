#include "shell/language/pickers.h"
#include "backend/services/localization_service.h"
#include "backend/services/service_factory.h"
#include "engine/device/dialogs.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

COMPONENT(LanguageSelectPickerUI);
COMPONENT(PickerElement);
COMPONENT(CustomPickerUI);

static ILocalizationService& Texts() { return ServiceFactory::instance().LocalizationService(); }

// ---- the language ----

void LanguageSelectPickerUI::OnStart()
{
    // "Arabic" in Arabic, escaped: right-to-left letters would make this line hard to read.
    _langauages = {"English", "\u0627\u0644\u0639\u0631\u0628\u064A\u0629"};
    if (Texts()._language == Language::English)
        _langauageCode->SetText("En");
    else if (Texts()._language == Language::Arabic)
        _langauageCode->SetText("Ar");
}

void LanguageSelectPickerUI::OnLanguageSelect() { Start(ChooseLanguage()); }

Routine LanguageSelectPickerUI::ChooseLanguage()
{
    const int current = Texts()._language == Language::English ? 0 : 1;
    const int chosen = co_await Dialogs::ChooseOption("", _langauages, current);
    if (chosen < 0)
        co_return;
    _langauageCode->SetText(chosen == 0 ? "En" : "Ar");
    Texts().LoadLocale(chosen == 0 ? Language::English : Language::Arabic);
}

void LanguageSelectPickerUI::CustomLanguageDropDown()
{
    if (customLangDropDown)
        return customLangDropDown->Show();
    const Object* packed = Packed("Prefabs/LanguageDropdown");
    if (!packed)
        return;
    Object& list = Copy(*packed, &Owner());
    customLangDropDown = &list;
    list.SetPosition({0, -Owner().Size()._y / 1.9f, 0});

    const auto bind = [this, &list](size_t child, const char* shortName, Language language) {
        if (auto button = child < list.ChildCount() ? list.Child(child).Get<Button>() : nullptr)
            button->_click.Add(this, [this, shortName, language] {
                OnLanguageSelection(shortName, language);
                customLangDropDown->Hide();
            });
    };
    bind(0, "En", Language::English);
    bind(1, "Ar", Language::Arabic);
}

void LanguageSelectPickerUI::OnLanguageSelection(std::string_view shortName, Language language)
{
    if (language == Texts()._language)
        return;
    _langauageCode->SetText(shortName);
    Texts().LoadLocale(language);
}

// ---- a list of options ----

void PickerElement::Populate(int id, std::string_view label, Function<void(int)> callback)
{
    _id = id;
    _labelTxt->SetText(label);
    _callback = std::move(callback);
}

void PickerElement::SetToggle(bool value) { _toggle->Set(value); }

void PickerElement::OnValueChange(bool on)
{
    if (on && _callback)
        _callback(_id);
}

PickerElement& CustomPickerUI::InstantiatePickerOption()
{
    Object& option = Copy(*_toggleObjectPrefab, _togglesContainer.Get());
    option.Show();
    _togglesList.push_back(option.Get<PickerElement>());
    return *_togglesList.back();
}

void CustomPickerUI::ShowPicker(const std::vector<std::string>& options, Function<void(int)> callback, int defaultValue)
{
    _callback = std::move(callback);
    _selectedValue = defaultValue;
    for (size_t i = 0; i < options.size(); ++i)
        InstantiatePickerOption().Populate(int(i), options[i], [this](int id) { OnSelection(id); });
    _toggleObjectPrefab->Hide();
    if (size_t(defaultValue) < _togglesList.size())
        _togglesList[size_t(defaultValue)]->SetToggle(true);
}

void CustomPickerUI::OnOkButton()
{
    if (_callback)
        _callback(_selectedValue);
    CloseUI();
}

void CustomPickerUI::CloseUI()
{
    _togglesList.clear(); // they are destroyed with the screen
    DestroyGameObject();
}
