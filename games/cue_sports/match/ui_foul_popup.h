#pragma once
#include "dependencies_container.h"

namespace engine {
class Button;
class Text;
}

namespace CueSports {

/// Says what went wrong; then the match goes on. What the computer did wrong stands there for three seconds.
class UIFoulPopup : public MatchPart {
public:
    void ActivatePopup(std::string_view message, Action onContinueFunction);
    void Continue(); // bound to its button

protected:
    Ref<Button> btnContinue;

private:
    Ref<Text> txtFoulMessage;
    Action _onContinue;
    DESCRIBE(UIFoulPopup, MatchPart, txtFoulMessage, btnContinue, Continue)
};

}
