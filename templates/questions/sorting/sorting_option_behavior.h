#pragma once
#include "content/activity/options/text_option.h"
#include "engine/scene/needed.h"

class DragHandler;

namespace sorting {

/// One word of the sentence. This component's object is a cell, onto which another word can be dragged. The cell has a
/// child object, the handle, which shows the word. While the word is dragged, only the handle follows the finger.
class SortingOptionBehavior final : public TextOption {
public:
    using TextOption::SetInteractivity;

    void Populate(int position, std::string_view text);
    void KeepPlace(); // remembers the word's place; call this after the grid has placed the word
    Routine SwapDraggedObject(Ref<SortingOptionBehavior> other);
    bool IsOptionOnRightPlace() const { return IndexInLayout == CorrectIndex; }
    bool IsSwapping() const { return bool(_swapsWith); }
    bool IsSwappingWith(const SortingOptionBehavior& other) const { return _swapsWith.Get() == &other; }
    void SetColor(Colour colour);
    void SetInteractivity(bool takesTouches, float opacity); // changes the handle only
    DragHandler& Handle() const;

    int IndexInLayout = 0;
    int CorrectIndex = 0;

private:
    Needed<DragHandler> _dragHandler;
    float _swapTime = 0.2f;
    Point3 _place; // where the cell belongs; during a swap, the cell may still be gliding to this place
    Ref<SortingOptionBehavior> _swapsWith;

    DESCRIBE(SortingOptionBehavior, TextOption, _dragHandler, _swapTime)
};

}
