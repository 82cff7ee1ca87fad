#pragma once
#include "dependencies_container.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Image;
class Speaker;
class Text;
}

namespace CueSports {

enum class Fouls;

/// The popup after a foul. It says what was wrong, and shows the ball that should have been hit. When it closes, the
/// match goes on. After a foul of the computer, it closes by itself after three seconds.
class UIFoulPopup : public MatchPart {
public:
    void ActivatePopup(Fouls foul, Action onContinueFunction);
    void Continue(); // called by the popup's button

protected:
    Needed<Button> btnContinue;

private:
    Needed<Text> txtFoulMessage;
    Needed<Image> _ball;
    Needed<Speaker> _voice;
    Action _onContinue;
    DESCRIBE(UIFoulPopup, MatchPart, txtFoulMessage, _ball, _voice, btnContinue, Continue)
};

}
