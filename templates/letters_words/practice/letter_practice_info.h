#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "templates/letters_words/practice/drag_handlers.h"

class TextInLayout;

namespace practice {

/// On the root of an exercise: what goes where.
class LetterPracticeInfo final : public Component, public TaskGiver, public ChecksItself {
public:
    void SayTask() override { _say->Click(); }
    bool IsWaitingForChild() const override { return Hand::CanReach(_say->Owner()); }
    HintSequence GetHints() override; // the letter onto its shadow, then the marks to choose from

    Tashkeel _correctTashkeel = Tashkeel::Fattah;
    Needed<Object> _correctTashkeelTransform;
    Ref<Object> _correctLetterTransform;
    Needed<Speaker> _correctAnswerAudio;
    Colour _letterColor;                // that the wrong marks take
    Ref<LetterDragHandler> _letterDrag; // none in a word
    Needed<Button> _say;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    DESCRIBE(LetterPracticeInfo, Component, _correctTashkeel, _correctTashkeelTransform, _correctLetterTransform,
             _correctAnswerAudio, _letterColor, _letterDrag, _say)
};

/// Writes the letter or word of an exercise, and stands above or below one of its letters, whatever the font's shapes.
class MarkPlace final : public Component {
    void OnStart() override;

    Ref<TextInLayout> _word;
    std::string _text;
    int _letter = 0; // in reading order
    bool _isBelow = false;

    DESCRIBE(MarkPlace, Component, _word, _text, _letter, _isBelow)
};

}
