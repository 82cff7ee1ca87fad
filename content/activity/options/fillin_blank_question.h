#pragma once
#include "content/activity/question_text.h"
#include "engine/scene/needed.h"

/// A sentence with gaps into which the child drops words. The sentence consists of child objects: pieces of text, and
/// slots for the missing words. This component's object also has a Row, which puts the child objects side by side.
class FillinBlankQuestion final : public QuestionText {
public:
    /// Shows the sentence with a copy of `dropSlotPrefab` for each gap. That packed object (a prefab in JSON) must have
    /// an IActivityOption.
    void ShowFillinBlankQuestion(const ActivityInstruction& activityInstruction, const Object& dropSlotPrefab);
    void CompleteFillinBlankQuestion(std::string_view txt); // replaces pieces and slots by the complete sentence

    /// Contains the slots, and is placed where the gap is. Usually a sentence has only one gap. If there are several,
    /// all slots are at the last gap, because they share this container.
    Needed<Object> _dropSlotContainer;

private:
    void LayOut(std::string_view text, const Object* dropSlot);
    void AddPiece(std::string_view text);
    void Clear();

    std::vector<Ref<Object>> _instantiatedObjects;
    Ref<Object> _placeHolderObject; // shown instead of _dropSlotContainer if there is no gap; may be null

    DESCRIBE(FillinBlankQuestion, QuestionText, _dropSlotContainer, _placeHolderObject)
};
