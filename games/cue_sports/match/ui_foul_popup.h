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

/// Says what went wrong, and shows the ball that should have been hit; then the match goes on. A foul of the computer
/// is shown for three seconds.
class UIFoulPopup : public MatchPart {
public:
    void ActivatePopup(Fouls foul, Action onContinueFunction);
    void Continue(); // bound to its button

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
