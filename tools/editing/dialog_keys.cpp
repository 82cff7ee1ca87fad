#include "engine/core.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/typing/input_field.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/shrinking_popup.h"
#include "shell/screens/ui_manager.h"

/// Escape hides a dialog, as Cancel does, but asks before it discards what was typed. In a dialog that asks for a name,
/// Enter presses Apply.
class DialogKeys final : public Component, public HearsBack {
public:
    bool HearBack() override
    {
        if (!_isTyped)
            Hide();
        else
            QirelUtility::ToolsTwoButtonPopup("Do you want to keep what you have typed?", "Apply",
                                              While(this, [this] { _apply->Click(); }), "No",
                                              While(this, [this] { Hide(); }), "Not applied yet", true, false, true);
        return true;
    }

private:
    void OnCreate() override
    {
        if (_apply)
            for (InputField* field : Owner().GetAllBelow<InputField>(Hidden::Too))
                field->_changed.Add(this, [this](std::string_view) { _isTyped = true; });
    }
    void OnEnable() override { _isTyped = false; }
    void OnFrame() override
    {
        if (UIManager::IsShowingUI<ShrinkingPopup>())
            return;
        if (_enter && Input::WentDown(Key::Enter))
            _enter->Click();
        else if (_apply && Input::IsDown(Key::Command) && Input::WentDown(Key('S')))
            _apply->Click(); // ProductionAppUI then saves the record, because it also handles Ctrl+S
    }

    Ref<Button> _apply, _enter;
    bool _isTyped = false;

    DESCRIBE(DialogKeys, Component, _apply, _enter)
};
COMPONENT(DialogKeys);
