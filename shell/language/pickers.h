#pragma once
#include "core/vocabulary/language.h"
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Text;
class Toggle;
}

/// Shows the short name of the app's language, and lets the user choose another language.
class LanguageSelectPickerUI final : public Component {
public:
    void OnLanguageSelect();       // lets the user choose in a dialog of the device
    void CustomLanguageDropDown(); // lets the user choose in a list that the app draws
    void OnLanguageSelection(std::string_view shortName, Language language);

private:
    void OnStart() override;
    Routine ChooseLanguage();
    Ref<Text> _langauageCode;
    std::vector<std::string> _langauages;
    Ref<Object> customLangDropDown;

    DESCRIBE(LanguageSelectPickerUI, Component, _langauageCode, OnLanguageSelect, CustomLanguageDropDown)
};

/// One option of a CustomPickerUI.
class PickerElement final : public Component {
public:
    void Populate(int id, std::string_view label, Function<void(int)> callback);
    void SetToggle(bool value);
    void OnValueChange(bool on);

private:
    Needed<Text> _labelTxt;
    Needed<Toggle> _toggle;
    int _id = 0;
    Function<void(int)> _callback;

    DESCRIBE(PickerElement, Component, _labelTxt, _toggle, OnValueChange)
};

/// A popup in which the user chooses one of several options.
class CustomPickerUI final : public ScreenBase {
public:
    void ShowPicker(const std::vector<std::string>& options, Function<void(int)> callback, int defaultValue);
    void OnSelection(int id) { _selectedValue = id; }
    void OnOkButton();
    void OnCancelButton() { CloseUI(); }
    void CloseUI();

private:
    PickerElement& InstantiatePickerOption();
    Ref<Object> _togglesContainer;
    Needed<Object> _toggleObjectPrefab; // a sample: each option is a copy of it, and the sample itself is hidden
    std::vector<Ref<PickerElement>> _togglesList;
    Function<void(int)> _callback;
    int _selectedValue = 0;

    DESCRIBE(CustomPickerUI, ScreenBase, _togglesContainer, _toggleObjectPrefab, OnOkButton, OnCancelButton, CloseUI)
};
