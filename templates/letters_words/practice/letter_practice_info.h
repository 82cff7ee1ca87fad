#pragma once
#include "content/hints/reminder.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "templates/letters_words/practice/drag_handlers.h"

class TextInLayout;

namespace practice {

/// Tells where the letter and the vowel mark of an exercise belong. Put this component on the root object of the
/// exercise.
class LetterPracticeInfo final : public Component, public TaskGiver, public ChecksItself {
public:
    void SayTask() override { _say->Click(); }
    bool IsWaitingForChild() const override { return Hand::CanReach(_say->Owner()); }
    /// Returns a hint that shows how to drag the letter to its place. Once the letter is there, returns hints that
    /// point to the vowel marks.
    HintSequence GetHints() override;

    Tashkeel _correctTashkeel = Tashkeel::Fattah;
    Needed<Object> _correctTashkeelTransform;
    Ref<Object> _correctLetterTransform;
    Needed<Speaker> _correctAnswerAudio;
    /// Used only for the vowel marks, not for the letter. The wrong marks slowly turn to this colour, and the correct
    /// mark turns red.
    Colour _letterColor;
    Ref<LetterDragHandler> _letterDrag; // null if the child only has to drag the vowel mark
    Needed<Button> _say;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    DESCRIBE(LetterPracticeInfo, Component, _correctTashkeel, _correctTashkeelTransform, _correctLetterTransform,
             _correctAnswerAudio, _letterColor, _letterDrag, _say)
};

/// The place to which the child drags the vowel mark, just above or below the letter that needs the mark. The exact
/// place depends on the font, so this component first shows the word and then measures the letter.
class MarkPlace final : public Component {
    void OnStart() override;

    Ref<TextInLayout> _word;
    std::string _text;
    int _letter = 0; // index of the letter that needs the mark, in reading order
    bool _isBelow = false;

    DESCRIBE(MarkPlace, Component, _word, _text, _letter, _isBelow)
};

}
