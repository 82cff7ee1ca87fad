#include "content/activity/options/fillin_blank_question.h"
#include "core/extensions/layout.h"
#include "engine/text/text.h"

COMPONENT(FillinBlankQuestion);

void FillinBlankQuestion::ShowFillinBlankQuestion(const ActivityInstruction& activityInstruction,
                                                  const Object& dropSlotPrefab)
{
    ShowQuestion(activityInstruction);
    _questionTxt->Hide();
    Clear();
    ClearChildren(*_dropSlotContainer);
    LayOut(activityInstruction.ar_text, &dropSlotPrefab);
}

void FillinBlankQuestion::CompleteFillinBlankQuestion(std::string_view txt)
{
    Colour colour; // a theme may have coloured the pieces
    for (const Ref<Object>& object : _instantiatedObjects)
        if (const Text* piece = object ? object->Get<Text>() : nullptr)
            colour = piece->Tint();
    Clear();
    _questionTxt->SetTint(colour);
    LayOut(txt, nullptr);
}

void FillinBlankQuestion::Clear()
{
    for (const Ref<Object>& object : _instantiatedObjects)
        if (object)
            object->Destroy();
    _instantiatedObjects.clear();
}

/// The row runs from left to right, but Arabic from right to left: so each new piece goes to the front of the row.
void FillinBlankQuestion::LayOut(std::string_view text, const Object* dropSlot)
{
    const bool hasGap = dropSlot && text.find(Gap) != text.npos;
    for (size_t gap; dropSlot && (gap = text.find(Gap)) != text.npos; text.remove_prefix(gap + Gap.size())) {
        AddPiece(text.substr(0, gap));
        _instantiatedObjects.push_back(&Copy(*dropSlot, _dropSlotContainer.Get()));
        _dropSlotContainer->MoveFirst();
    }
    _dropSlotContainer->SetShown(hasGap);
    if (_placeHolderObject)
        _placeHolderObject->SetShown(!hasGap);
    AddPiece(text);
}

void FillinBlankQuestion::AddPiece(std::string_view text)
{
    if (text.empty())
        return;
    Object& piece = Copy(_questionTxt->Owner(), &Owner());
    piece.MoveFirst();
    piece.Show();
    piece.Get<Text>()->SetText(text);
    _instantiatedObjects.push_back(&piece);
}
