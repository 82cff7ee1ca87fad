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

/// What a layout is told about its page.
struct McqPage {
    MCQInputItem _item;
    std::string _questionId; // of the instruction that asks it
};

/// One page: the options, each on a place of its own, and where one of them is to be dropped.
class McqQuestionBehavior : public Component {
public:
    /// Fills the template's options.
    virtual void PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate);
    virtual void OnCorrectDrop([[maybe_unused]] std::string_view optionKey) {}

protected:
    virtual IActivityOption* GetOptionBehavior(Object& place) = 0;
    virtual void MakeDropSlot();

    McqPage _page;
    Ref<IActivityTemplate> _activityTemplate;
    Needed<Object> _dropSlot; // packed

private:
    void PopulateOptions();
    std::vector<Object*> InstantiateOptionsContainer(int count);
    void AdjustFontSizeToBeUniform();

    Ref<Object> _dropSlotContainer;
    Needed<Object> _optionContainer; // hidden; as large as an option is where there is room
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

/// Words, and the picture of the right one if it has any.
class GuessImageMcqBehavior : public TextMCQBehavior {
public:
    void PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate) override;

private:
    Needed<Object> _imageContainer; // hidden

    DESCRIBE(GuessImageMcqBehavior, TextMCQBehavior, _imageContainer)
};

/// The place for the word lies in a sentence.
class FillinBlankMcqBehavior final : public GuessImageMcqBehavior {
public:
    void PopulateMCQ(const McqPage& page, IActivityTemplate& activityTemplate) override;
    void OnCorrectDrop(std::string_view optionKey) override; // completes the sentence

private:
    void MakeDropSlot() override {}
    void FitSentence();

    Needed<Column> _sentence; // as large as its lines; shrinks to the width of its parent
    Ref<Object> _line;        // packed
    std::vector<Ref<FillinBlankQuestion>> _lines;
    size_t _lineWithBlank = 0;

    DESCRIBE(FillinBlankMcqBehavior, GuessImageMcqBehavior, _sentence, _line)
};

}
