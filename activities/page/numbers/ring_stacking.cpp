#include "activities/page/numbers/ring_stacking.h"
#include "activities/page/common/dragging/answer_info.h"
#include "activities/page/common/effects/jolts.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/numbers/count_template.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

namespace numbers {

COMPONENT(CircleHoleReplacer);
COMPONENT(Game9Placement);
COMPONENT(DragObjectGame9);
COMPONENT(Game9Template);

void CircleHoleReplacer::ShowHole(bool shown) { Get<Image>()->SetPicture(shown ? original : replaceSprite); }

Routine Game9Placement::Take(Ref<Object> ring)
{
    const Rectangle pole = Owner().LocalRect();
    const float tip = pole._height * (currentIndex < 8 ? 0.75f : 1);
    co_await Tween::MoveToWorld(*ring, Owner().ToWorld({0, pole._y + tip, 0}), 0.5f);
    const float thickness = ring->Size()._y * ring->Scale()._y * 0.9f;
    Tween::MoveToWorld(*ring, Owner().ToWorld({0, pole._y + thickness * (float(currentIndex) + 0.5f), 0}), 0.5f);
    Get<Speaker>()->PlayClip(PageSounds::From(Numbers, size_t(currentIndex++)));
}

// ---- a heap ----

void DragObjectGame9::FindMistakes(std::vector<std::string>& mistakes) const
{
    if (!Owner().GetAbove<Game9Template>())
        mistakes.push_back("it must be below an object with Game9Template");
}

void DragObjectGame9::ShowHole(bool shown) const
{
    if (auto top = rectTransform->Get<CircleHoleReplacer>())
        top->ShowHole(shown);
}

void DragObjectGame9::StartDrag()
{
    if (isDragging || currentIndex >= Owner().ChildCount())
        return;
    rectTransform = &Owner().Child(currentIndex);
    startPos = rectTransform->Anchored();
    ShowHole(false);
    DraggableObjectParent::StartDrag();
}

void DragObjectGame9::EndDrag()
{
    if (!isDragging || isLocked)
        return;
    CatchUp();
    const bool hits = isWorldSpaceDrag ? DroppedInScene(*rectTransform) : Intersects(*rectTransform, Target->Owner());
    if (OfferToTarget(hits && index == Page<Game9Template>().CurrentIndex() + 1))
        Accept();
    else
        ReturnToPos();
}

void DragObjectGame9::Accept()
{
    const Ref<Object> ring = rectTransform;
    rectTransform = nullptr;
    ResetDragParameters();
    Tween::ScaleTo(*ring, {1.2f, 1.25f, 1}, 0.5f);
    onSuccess.Raise(Target->Owner().WorldPosition());
    OnSuccessObject.Raise(ring);
    if (++currentIndex < Owner().ChildCount())
        return;
    Number->Show();
    Pulse(*Number, 1.2f, 0.2f, 5);
    Page<Game9Template>().OnStackDone();
}

// ---- the page ----

void Game9Template::PulseInBar(float seconds) const
{
    if (size_t(currentIndex) < BarNumbers.size())
        Pulse(*BarNumbers[size_t(currentIndex)], 1.5f, seconds, 5);
}

void Game9Template::SetCurrentIndex(int index)
{
    constexpr int AtATime = 5;
    currentIndex = index;
    number->SetNumber(index + 1);
    number->Get<Speaker>()->Play();
    Pulse(number->Owner(), 1.2f, 0.2f, 1);
    PulseInBar(0.3f);
    for (int i = 0; i < int(Rings.size()); ++i) {
        Object& heap = *Rings.at(size_t(i));
        heap.Parent()->SetShown(i / AtATime == index / AtATime);
        heap.Get<Graphic>()->_takesTouches = i == index;
        heap.Get<Graphic>()->SetOpacity(i == index); // only the current heap is lit
    }
    Rings.at(size_t(index))->Parent()->MoveLast(); // so that its rings are dragged in front of the others
}

void Game9Template::OnStackDone()
{
    Pulse(number->Owner(), 1.2f, 0.2f, 5);
    PulseInBar(0.2f);
    if (size_t(currentIndex) + 1 == Rings.size())
        Owner().GetAbove<CountTemplate>()->OnAllFinish();
    else
        After(2.8f, [this] { SetCurrentIndex(currentIndex + 1); });
}

}
