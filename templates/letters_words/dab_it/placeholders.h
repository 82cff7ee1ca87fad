#pragma once
#include "content/inputs/letters_words_inputs.h"
#include "engine/core.h"

namespace engine {
class Text;
}

// These components fill themselves with sample cards. So authors can design a page without playing any content.
namespace dab_it {

/// Five slots and the hint.
class DabitAnswers final : public Component {
    void OnCreate() override;

    Ref<Object> _answerPrefab, _answerHintPrefab;

    DESCRIBE(DabitAnswers, Component, _answerPrefab, _answerHintPrefab)
};

/// Shows totalOptions cards in two rows if that is six to ten, otherwise five cards in one row.
class DabitQuestions final : public Component {
    void OnCreate() override;

    Ref<Object> _questionObject;
    Ref<Object> _firstRow, _secondRow;
    int totalOptions = 5;

    DESCRIBE(DabitQuestions, Component, _questionObject, _firstRow, _secondRow, totalOptions)
};

/// A word that can be tapped once and then shows whether it was right.
class OptionBehavior final : public Component {
public:
    void Populate(const DabitOption& option);
    void UpdateOption(const DabitOption& option); // also makes it look untouched again
    void UpdateOptionWithDelay(DabitOption option, float delay);
    void AttemptStatus(bool isRight);
    void Animate(float delay);
    void OnClick(); // bound to its button

    Function<void(OptionBehavior&)> _clickAction;
    DabitOption _option;

private:
    void OnStart() override;

    Ref<Text> _text;
    Colour _defaultColor{0.2f, 0.38f, 0.59f, 1};
    Colour _successColor{0, 1, 0, 1}, _failureColor{1, 0, 0, 1};

    DESCRIBE(OptionBehavior, Component, _text, _successColor, _failureColor, OnClick)
};

}
