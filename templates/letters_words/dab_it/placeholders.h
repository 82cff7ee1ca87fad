#pragma once
#include "content/inputs/letters_words_inputs.h"
#include "engine/core.h"

namespace engine {
class Text;
}

// The app's own data files don't use these components. They are for authors who design a new look for the exercise in
// dabit_template_behaviour.h. DabitAnswers and DabitQuestions let authors see the layout without playing the exercise.
namespace dab_it {

/// Shows five slots and a hint.
class DabitAnswers final : public Component {
    void OnCreate() override;

    Ref<Object> _answerPrefab, _answerHintPrefab;

    DESCRIBE(DabitAnswers, Component, _answerPrefab, _answerHintPrefab)
};

/// If totalOptions is from six to ten, shows this number of cards in two rows. Otherwise shows five cards in one row.
class DabitQuestions final : public Component {
    void OnCreate() override;

    Ref<Object> _questionObject;
    Ref<Object> _firstRow, _secondRow;
    int totalOptions = 5;

    DESCRIBE(DabitQuestions, Component, _questionObject, _firstRow, _secondRow, totalOptions)
};

/// A card with a word. The child can tap the card once. The word's colour then shows whether the tap was right.
class OptionBehavior final : public Component {
public:
    void Populate(const DabitOption& option);
    void UpdateOption(const DabitOption& option); // the card then looks as if it hadn't been tapped
    void UpdateOptionWithDelay(DabitOption option, float delay);
    void AttemptStatus(bool isRight);
    void Animate(float delay);
    void OnClick(); // called when the child taps the card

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
