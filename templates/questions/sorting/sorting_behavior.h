#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"
#include <optional>

namespace engine {
class Button;
class Grid;
}

namespace sorting {

class SortingOptionBehavior;

struct SortingTemplateView {
    Needed<Button> _submitButton;
    Needed<Object> _optionTemplate;
    Needed<Grid> _optionsContainer;
    Needed<Object> _placeTemplate; // a numbered place, shown behind each word
    Needed<Grid> _places;
    std::optional<Point> _gridCellSize; // if unset, each cell is as large as a word
    DESCRIBE_RECORD(SortingTemplateView, _submitButton, _optionTemplate, _optionsContainer, _placeTemplate, _places,
                    _gridCellSize)
};

/// Shows the words of a sentence in a column, in a wrong order. The child drags a word onto another one, and the two
/// change places. Then the child taps a button, and the order is checked.
class SortingBehavior final : public AbstractTemplateBehaviour<SortingTemplateInput> {
    using Word = SortingOptionBehavior;

    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;
    HintSequence GetHints() override;

    void PopulateInput(const SortingInputItem& page);
    void PopulateOptions(const std::vector<std::string>& keys);
    Word& InstantiateSortingOption();

    void OnDrag(Word& dragged, Object* underFinger);
    Routine OnDragEnd(Ref<Word> dragged, Ref<Word> below);
    void Swap(Word& dragged, Word& other);
    void SetWordsInteractivity(bool takeTouches, float opacity);

    void OnSubmitButtonClick(); // called when the child taps the button
    Routine AskUntilAnswered();
    bool ValidateSortingOrder(bool showColours);
    void ResetAllOptions();
    Routine SortAllOptions();
    Routine LoadNextState();

    SortingTemplateView _sortingTemplateView;
    Clip _sortingSoundEffect;
    Colour _normalColor{0, 0, 1, 1}, _correctColor{0, 1, 0, 1}, _wrongColor{1, 0, 0, 1};

    std::vector<Ref<Word>> _words;
    bool _isSubmitted = false; // true from the tap on the button until the order is checked

    DESCRIBE(SortingBehavior, AbstractTemplateBehaviour<SortingTemplateInput>, _sortingTemplateView,
             _sortingSoundEffect, _normalColor, _correctColor, _wrongColor, OnSubmitButtonClick)
};

}
