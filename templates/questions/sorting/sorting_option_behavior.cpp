#include "templates/questions/sorting/sorting_option_behavior.h"
#include "content/dragging/drag_handler.h"
#include "engine/text/text.h"

namespace sorting {

COMPONENT(SortingOptionBehavior);

void SortingOptionBehavior::Populate(int position, std::string_view text)
{
    IndexInLayout = position;
    TextOption::Populate(text);
    _dragHandler->Init(position, Owner().Parent());
}

void SortingOptionBehavior::KeepPlace() { _place = Owner().Position(); }

Routine SortingOptionBehavior::SwapDraggedObject(Ref<SortingOptionBehavior> other)
{
    _swapsWith = other;
    std::swap(IndexInLayout, other->IndexInLayout);
    std::swap(_dragHandler->Id, other->_dragHandler->Id);
    std::swap(_place, other->_place);
    Tween::StopAll(Owner());
    Owner().SetPosition(_place);
    co_await Tween::MoveTo(other->Owner(), other->_place, _swapTime);
    _swapsWith = nullptr;
}

void SortingOptionBehavior::SetColor(Colour colour) { _txt->SetTint(colour); }

void SortingOptionBehavior::SetInteractivity(bool takesTouches, float opacity)
{
    _dragHandler->SetInteractivity(takesTouches, opacity);
}

DragHandler& SortingOptionBehavior::Handle() const { return *_dragHandler; }

}
