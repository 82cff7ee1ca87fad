#include "engine/core.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"

/// Escape hides a dialog, as its Cancel does. In one that asks for a name, Enter is its Apply.
class DialogKeys final : public Component, public HearsBack {
public:
    bool HearBack() override
    {
        Hide();
        return true;
    }

private:
    void OnFrame() override
    {
        if (_enter && Input::WentDown(Key::Enter))
            _enter->Click();
    }

    Ref<Button> _enter;

    DESCRIBE(DialogKeys, Component, _enter)
};
COMPONENT(DialogKeys);
