#pragma once
#include "content/activity/options/text_option.h"
#include "engine/scene/needed.h"

class IActivityTemplate;
struct DabitTemplate;

namespace dab_it {

/// Returns how many of the cards belong in the first row. Up to five cards are all in this row. More cards are divided
/// between two rows.
size_t FirstRowShare(size_t cards);

/// A slot on which the child drops a word. A slot with a word looks like a card.
class AnswerSlot final : public TextOption {
public:
    void PopulateFromKey(std::string_view key) override; // an empty key empties the slot

private:
    Needed<Object> _filled;

    DESCRIBE(AnswerSlot, TextOption, _filled)
};

/// Lays out the page: the shuffled cards, a row of slots, and beside the slots the hint. The hint is a word or picture
/// that tells the child which cards are right.
class DabitQuestionBehavior : public Component {
public:
    virtual void PopulateDragSlots(const DabitTemplate& input, IActivityTemplate& activity);
    void PopulateHint(const DabitTemplate& input);

    std::vector<Ref<BaseOption>> _dropSlotOptions; // the slots, from left to right

protected:
    virtual IActivityOption& GetOptionBehavior(Object& place, IActivityTemplate& activity) = 0; // makes a new card

    Needed<Object> _drop_slot_container;

private:
    void InstantiateDragSlots(const DabitTemplate& input, IActivityTemplate& activity);

    Needed<Object> _dragSlotPrefab; // copied for each card; the card is created inside the copy's first child object
    Needed<Object> _firstRowContainer, _secondRowContainer;
    Needed<Object> _answerHintPrefab;
    std::vector<Ref<Object>> instantiatedOptions;

    DESCRIBE(DabitQuestionBehavior, Component, _drop_slot_container, _dragSlotPrefab, _firstRowContainer,
             _secondRowContainer, _answerHintPrefab)
};

/// A DabitQuestionBehavior whose cards and slots show words.
class TextDabitBehavior final : public DabitQuestionBehavior {
public:
    void PopulateDragSlots(const DabitTemplate& input, IActivityTemplate& activity) override;

private:
    IActivityOption& GetOptionBehavior(Object& place, IActivityTemplate& activity) override;

    Needed<TextOption> _textDropSlotPrefab;
    float _maxSize = 60; // the largest font size on the cards

    DESCRIBE(TextDabitBehavior, DabitQuestionBehavior, _textDropSlotPrefab, _maxSize)
};

}
