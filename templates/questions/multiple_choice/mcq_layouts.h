#pragma once
#include "content/activity/activity_option.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"

namespace engine {
class Column;
class LineGroup;
}
class FillinBlankQuestion;
class IActivityTemplate;

namespace multiple_choice {

/// The contents of one page.
struct McqPage {
    MCQInputItem _item;
    std::string _questionId; // GetActivityInstruction() returns the question's text and voice for this id
};

/// Lays out one page: the options from which the child chooses, and the slot for the right one.
class McqQuestionBehavior : public Component {
public:
    /// Makes the options and the slot. Also adds the options to the template's list ActivityOptions().
    virtual void PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate);
    virtual void OnCorrectDrop([[maybe_unused]] std::string_view optionKey) {}

protected:
    virtual IActivityOption* GetOptionBehavior(Object& place) = 0;
    virtual void MakeDropSlot();

    McqPage _page;
    Ref<IActivityTemplate> _activityTemplate;
    Needed<Object> _dropSlot; // packed object (a prefab in JSON), copied for each page

private:
    void PopulateOptions();
    std::vector<Object*> InstantiateOptionsContainer(int count);
    void AdjustFontSizeToBeUniform();

    Ref<Object> _dropSlotContainer;
    /// The place for an option. This hidden object is copied for each option. If there is too little room, the copies
    /// are made smaller.
    Needed<Object> _optionContainer;
    Needed<LineGroup> _optionsLayout;
    OptionStateColors _optionStateColors;

    DESCRIBE(McqQuestionBehavior, Component, _dropSlot, _dropSlotContainer, _optionContainer, _optionsLayout,
             _optionStateColors)
};

class PictureMcqBehavior final : public McqQuestionBehavior {
    IActivityOption* GetOptionBehavior(Object& place) override;

    DESCRIBE(PictureMcqBehavior, McqQuestionBehavior)
};

class TextMCQBehavior : public McqQuestionBehavior {
    IActivityOption* GetOptionBehavior(Object& place) override;

    DESCRIBE(TextMCQBehavior, McqQuestionBehavior)
};

/// Shows words as options, and the picture of the right word, if there is one.
class GuessImageMcqBehavior : public TextMCQBehavior {
public:
    void PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate) override;

private:
    Needed<Object> _imageContainer; // hidden if there is no picture

    DESCRIBE(GuessImageMcqBehavior, TextMCQBehavior, _imageContainer)
};

/// Shows a sentence with a gap. The child drops the missing word into the gap.
class FillinBlankMcqBehavior final : public GuessImageMcqBehavior {
public:
    void PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate) override;
    void OnCorrectDrop(std::string_view optionKey) override; // completes the sentence

private:
    void MakeDropSlot() override {}
    void FitSentence();

    Needed<Column> _sentence; // the sentence; made smaller if it is wider than its parent object
    Ref<Object> _line;        // packed object, copied for each line
    std::vector<Ref<FillinBlankQuestion>> _lines;
    size_t _lineWithBlank = 0;

    DESCRIBE(FillinBlankMcqBehavior, GuessImageMcqBehavior, _sentence, _line)
};

}
