#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "templates/letters_words/practice/drag_handlers.h"

class TextInLayout;

namespace practice {

/// Tells which piece of an exercise belongs where. This component is on the root object of the exercise.
class LetterPracticeInfo final : public Component, public TaskGiver, public ChecksItself {
public:
    void SayTask() override { _say->Click(); }
    bool IsWaitingForChild() const override { return Hand::CanReach(_say->Owner()); }
    HintSequence GetHints() override; // shows how to drag the letter onto its shadow; later, the marks to choose from

    Tashkeel _correctTashkeel = Tashkeel::Fattah;
    Needed<Object> _correctTashkeelTransform;
    Ref<Object> _correctLetterTransform;
    Needed<Speaker> _correctAnswerAudio;
    Colour _letterColor;                // the colour to which the wrong marks fade
    Ref<LetterDragHandler> _letterDrag; // null if the word is written already, and only its mark is missing
    Needed<Button> _say;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    DESCRIBE(LetterPracticeInfo, Component, _correctTashkeel, _correctTashkeelTransform, _correctLetterTransform,
             _correctAnswerAudio, _letterColor, _letterDrag, _say)
};

/// Writes the letter or word of an exercise, and moves its own object above or below one of the letters. So the place
/// for the mark is right in any font.
class MarkPlace final : public Component {
    void OnStart() override;

    Ref<TextInLayout> _word;
    std::string _text;
    int _letter = 0; // in reading order
    bool _isBelow = false;

    DESCRIBE(MarkPlace, Component, _word, _text, _letter, _isBelow)
};

}
