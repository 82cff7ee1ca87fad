#pragma once
#include "content/activity/question_text.h"
#include "engine/scene/needed.h"

/// A sentence with gaps into which the child drops words. Its object arranges its child objects in a row: the pieces of
/// text and the slots between them.
class FillinBlankQuestion final : public QuestionText {
public:
    /// Shows the sentence with a copy of `dropSlotPrefab` in each gap. That packed object (a prefab in JSON) must have
    /// an IActivityOption.
    void ShowFillinBlankQuestion(const ActivityInstruction& activityInstruction, const Object& dropSlotPrefab);
    void CompleteFillinBlankQuestion(std::string_view txt); // replaces pieces and slots by the complete sentence

    Needed<Object> _dropSlotContainer; // contains the slots; if there are several gaps, all slots are at the last gap

private:
    void LayOut(std::string_view text, const Object* dropSlot);
    void AddPiece(std::string_view text);
    void Clear();

    std::vector<Ref<Object>> _instantiatedObjects;
    Ref<Object> _placeHolderObject; // shown when the sentence has no gap

    DESCRIBE(FillinBlankQuestion, QuestionText, _dropSlotContainer, _placeHolderObject)
};
