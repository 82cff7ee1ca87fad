#include "templates/letters_words/letter_selection/find_letter_select_behaviour.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

namespace letter_selection {

COMPONENT(FindLetterSelectBehaviour);

void FindLetterSelectBehaviour::Initialize(const CharDisplayDataHandler& displayHandler, int index)
{
    _displayHandler = displayHandler;
    _index = index;
    Get<Text>()->_takesTouches = true;
    if (Get<Button>())
        return;
    auto& button = Owner().Add<Button>();
    button._unusableLook = {}; // the letter doesn't turn grey while a voice speaks and taps are ignored
    button._click.Add(this, [this] { _displayHandler._touchDownHandler(*this); });
}

void FindLetterSelectBehaviour::Mark(Colour colour, bool takesTouches)
{
    Get<Text>()->SetTint(colour);
    Get<Text>()->_takesTouches = takesTouches;
}

void FindLetterSelectBehaviour::MarkCorrect()
{
    Mark(_displayHandler._correctColor, false);
    if (Object* sparkle = Find("Sparkle"))
        sparkle->Show();
}

void FindLetterSelectBehaviour::MarkIncorrect()
{
    After(1.5f, [this, before = Get<Text>()->Tint()] { Mark(before, true); });
    Mark(_displayHandler._incorrectColor, false);
}

}
