#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/typing/input_field.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/ui_manager.h"

/// For an object with an InputField. Enter presses the first of the buttons that is usable.
class EnterPresses final : public Component {
    void OnCreate() override
    {
        Get<InputField>()->_ended.Add(this, [this](std::string_view) {
            if (Input::WentDown(Key::Enter))
                Press();
        });
    }
    void Press()
    {
        for (const Ref<Button>& button : _buttons)
            if (button->IsUsable())
                return button->Click();
    }

    std::vector<Ref<Button>> _buttons;

    DESCRIBE(EnterPresses, Component, _buttons)
};
COMPONENT(EnterPresses);

/// Enter presses the "Ok" of a message if that was showing before the key went down.
class EnterOnMessages final : public Component {
    void OnCreate() override { Owner().SurviveScenes(); }
    void OnFrame() override
    {
        if (_message && Input::WentDown(Key::Enter))
            _message->OnButtonPress();
    }
    void OnLateFrame() override { _message = UIManager::GetUI<OneButtonPopup>(); }

    Ref<OneButtonPopup> _message;

    DESCRIBE(EnterOnMessages, Component)
};
COMPONENT(EnterOnMessages);
