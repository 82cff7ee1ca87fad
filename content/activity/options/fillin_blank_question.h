#pragma once
#include "content/activity/question_text.h"
#include "engine/scene/needed.h"

/// A sentence with gaps: pieces of text beside and between the places where words are dropped. Its object lays its
/// children out in a row.
class FillinBlankQuestion final : public QuestionText {
public:
    /// Puts a copy of the slot into each gap. The slot's packed object (a prefab in JSON) has an IActivityOption.
    void ShowFillinBlankQuestion(const ActivityInstruction& activityInstruction, const Object& dropSlotPrefab);
    void CompleteFillinBlankQuestion(std::string_view txt); // the whole sentence

    Needed<Object> _dropSlotContainer; // holds the slots; it is placed where the sentence has its last gap

private:
    void LayOut(std::string_view text, const Object* dropSlot);
    void AddPiece(std::string_view text);
    void Clear();

    std::vector<Ref<Object>> _instantiatedObjects;
    Ref<Object> _placeHolderObject; // shown when the sentence has no gap

    DESCRIBE(FillinBlankQuestion, QuestionText, _dropSlotContainer, _placeHolderObject)
};
