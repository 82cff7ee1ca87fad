#include "engine/ui/pointer.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include "engine/scene/world.h"
#include "engine/ui/control.h"
#include "engine/ui/fingers.h"
#include "engine/ui/leeway.h"
#include "engine/ui/second_tap.h"
#include <algorithm>
#include <functional>
#include <utility>

namespace engine {

namespace {

std::vector<Pointers::Finder> finders;

// ---- who listens ----

using Listeners = std::vector<Ref<Component>>;

template <class Hears>
Listeners ListenersOf(const Object& object)
{
    Listeners found;
    for (int i = 0; Component* c = object.GetOf(Described::TypeOf<Component>(), i); ++i)
        if (c->IsOn() && dynamic_cast<Hears*>(c))
            found.push_back(c);
    return found;
}

/// The object itself or the nearest parent that listens.
template <class Hears>
Object* ListenerFrom(Object* object)
{
    while (object && ListenersOf<Hears>(*object).empty())
        object = object->Parent();
    return object;
}

/// Tells all listeners, whatever the others do meanwhile.
template <class Hears>
void Tell(const Listeners& listeners, void (Hears::*call)(const PointerEvent&), const PointerEvent& event)
{
    for (const Ref<Component>& listener : listeners)
        if (auto* hears = dynamic_cast<Hears*>(listener.Get()))
            Guarded(listener.Get(), [&] { (hears->*call)(event); });
}
template <class Hears>
void Tell(const Ref<Object>& object, void (Hears::*call)(const PointerEvent&), const PointerEvent& event)
{
    if (object)
        Tell(ListenersOf<Hears>(*object), call, event);
}

// ---- what one finger does ----

/// The dragged object, if it moves along with the finger. It is always under the finger, so it is skipped when looking
/// for what the finger is over.
const Object* CarriedBy(const Finger& finger)
{
    const Object* dragged = finger._dragged.Get();
    return dragged && Distance(dragged->WorldPosition(), finger._draggedFrom) > 1e-3f ? dragged : nullptr;
}

PointerEvent EventOf(const Finger& finger, Object* over)
{
    PointerEvent event;
    event._id = finger._touch._id;
    event._position = finger._touch._position;
    event._movement = finger._touch._movement;
    event._start = finger._start;
    event._over = over;
    event._hit = finger._hit;
    event._pressed = finger._pressed;
    event._dragged = finger._dragged;
    event._spot = finger._spot;
    event._cancelled = finger._cancelled;
    return event;
}

// A listener may do anything, even cancel the press that it is just being told about. Each listener must still hear
// the end of that press exactly once. So the listener is added to a list of the finger, such as _toRelease, before it
// hears the beginning, and removed from that list before it hears the end.

template <class Hears, class EndHears>
void TellBegin(Finger& finger, const Object& object, void (Hears::*call)(const PointerEvent&), Listeners& heard,
               const PointerEvent& event)
{
    for (const Ref<Component>& listener : ListenersOf<Component>(object)) {
        if (finger._cancelled)
            return;
        if (listener && dynamic_cast<EndHears*>(listener.Get()))
            heard.push_back(listener);
        Tell(Listeners{listener}, call, event);
    }
}

void Enter(Finger& finger, Object* over, const PointerEvent& event)
{
    Listeners now; // the innermost first
    for (Object* o = over; o; o = o->Parent())
        for (const Ref<Component>& listener : ListenersOf<Component>(*o))
            if (dynamic_cast<HearsEnter*>(listener.Get()) || dynamic_cast<HearsLeave*>(listener.Get()))
                now.push_back(listener);
    const auto isIn = [](const Listeners& list, const Ref<Component>& listener) {
        return std::find(list.begin(), list.end(), listener) != list.end();
    };
    Listeners& entered = finger._entered;
    for (size_t i = 0; i < entered.size();) {
        if (isIn(now, entered[i])) {
            ++i;
            continue;
        }
        const Listeners left{entered[i]};
        entered.erase(entered.begin() + i);
        Tell(left, &HearsLeave::HearLeave, event);
        i = 0; // the listener may have changed the list
    }
    for (auto listener = now.rbegin(); listener != now.rend() && !finger._cancelled; ++listener)
        if (*listener && !isIn(entered, *listener)) {
            entered.insert(entered.begin(), *listener);
            Tell(Listeners{*listener}, &HearsEnter::HearEnter, event);
        }
}

Object* WhoIsPressed(Object* over)
{
    if (Object* down = ListenerFrom<HearsDown>(over))
        return down;
    Object* up = ListenerFrom<HearsUp>(over);
    return up ? up : ListenerFrom<HearsHeld>(over);
}
Object* WhoIsTapped(Object* over)
{
    Object* clicked = ListenerFrom<HearsClick>(over);
    return clicked ? clicked : WhoIsPressed(over);
}

bool IsForFinger(Object* over) { return WhoIsTapped(over) || ListenerFrom<HearsDrag>(over); }

/// What a small finger means to pick up when it comes down on nothing; null if it is between two things.
Object* TakenBeside(Point finger)
{
    constexpr int Rings = 3, Directions = 12;
    for (int ring = 1; ring <= Rings; ++ring) {
        Object* found = nullptr;
        for (int i = 0; i < Directions; ++i) {
            const Point way = DirectionOf(360.f / Directions * float(i)) * (Leeway::Grip() / Rings * float(ring));
            Object* small = ListenerFrom<TakenFromBeside>(Pointers::Topmost(finger + way));
            if (small && found && small != found)
                return nullptr;
            found = small ? small : found;
        }
        if (found)
            return found;
    }
    return nullptr;
}

void Press(Finger& finger, Object* over)
{
    SecondTap::Begin(Pointers::TopmostUi(finger._start), WhoIsTapped(over), finger._start);
    finger._hit = over;
    finger._clicked = finger._mayClick ? ListenerFrom<HearsClick>(over) : nullptr;
    finger._draggable = ListenerFrom<HearsDrag>(over);
    finger._pressed = WhoIsPressed(over);
    if (finger._pressed && !ListenersOf<HearsHeld>(*finger._pressed).empty())
        finger._kept = Kept::OnceItMoves;
    const PointerEvent event = EventOf(finger, over);
    Enter(finger, over, event);
    for (Ref<Object> o = finger._draggable; o; o = ListenerFrom<HearsDrag>(o->Parent()))
        Tell(o, &HearsDrag::HearDragAhead, event);
    if (finger._pressed)
        TellBegin<HearsDown, HearsUp>(finger, *finger._pressed, &HearsDown::HearDown, finger._toRelease, event);
}

void LetGoOfPress(Finger& finger, const PointerEvent& event)
{
    finger._pressed = nullptr;
    Tell(std::exchange(finger._toRelease, {}), &HearsUp::HearUp, event);
}

bool WantsDrag(const Object& object, Point way)
{
    return std::ranges::any_of(ListenersOf<HearsDrag>(object), [way](const Ref<Component>& listener) {
        return dynamic_cast<const HearsDrag&>(*listener).WantsDrag(way);
    });
}

/// The innermost object that wants a drag in this direction; if none does, the innermost one that hears drags.
Object* WhoIsDragged(const Finger& finger)
{
    const Point way = finger._touch._position - finger._start;
    for (Object* o = finger._draggable.Get(); o; o = ListenerFrom<HearsDrag>(o->Parent()))
        if (WantsDrag(*o, way))
            return o;
    return finger._draggable.Get();
}

void BeginDrag(Finger& finger, Object* over)
{
    const Ref<Object> dragged = WhoIsDragged(finger);
    if (finger._pressed && finger._pressed != dragged) { // a list is dragged: the button in it wasn't meant
        PointerEvent event = EventOf(finger, over);
        event._cancelled = true;
        LetGoOfPress(finger, event);
    }
    if (finger._cancelled || !dragged || !dragged->IsShown())
        return;
    finger._clicked = nullptr;
    finger._dragged = dragged;
    finger._draggedFrom = dragged->WorldPosition();
    if (finger._kept == Kept::Never && WantsDrag(*dragged, finger._touch._position - finger._start))
        finger._kept = Kept::OnceItMoves;
    TellBegin<HearsDrag, HearsDrag>(finger, *dragged, &HearsDrag::HearDragBegin, finger._dragging,
                                    EventOf(finger, over));
}

void EndDrag(Finger& finger, Object* over, const PointerEvent& event)
{
    if (!event._cancelled)
        if (Object* target = ListenerFrom<HearsDrop>(over))
            Tell(target, &HearsDrop::HearDrop, event);
    finger._dragged = nullptr;
    Tell(std::exchange(finger._dragging, {}), &HearsDrag::HearDragEnd, event);
}

void Release(Finger& finger, Object* over)
{
    const PointerEvent event = EventOf(finger, over);
    const Ref<Object> clicked = ListenerFrom<HearsClick>(over);
    const bool isClick = finger._clicked && clicked == finger._clicked && finger.MayTap();
    if (finger._dragged)
        EndDrag(finger, over, event);
    LetGoOfPress(finger, event);
    if (isClick && !finger._cancelled)
        Tell(clicked, &HearsClick::HearClick, event);
    Enter(finger, nullptr, event);
}

Object* Below(Finger& finger)
{
    const Object* carried = CarriedBy(finger);
    const ElementHit element = TopmostElement(finger._touch._position, carried);
    if (element._object && element._distance == 0)
        return Input::IsUiOn() ? element._object : nullptr;
    Pointers::Hit best{element._object, {}, element._object ? element._distance : 1e30f};
    for (const Pointers::Finder finder : finders)
        if (const Pointers::Hit hit = finder(finger._touch._position, carried);
            hit._object && hit._distance < best._distance)
            best = hit;
    if (best._object == element._object && !Input::IsUiOn())
        return nullptr;
    finger._spot = best._spot;
    return best._object;
}

bool AllOff(const Listeners& listeners)
{
    const auto isOff = [](const Ref<Component>& listener) { return !listener || !listener->IsOn(); };
    return !listeners.empty() && std::all_of(listeners.begin(), listeners.end(), isOff);
}

/// Tells listeners along the finger's way since the last frame, as a quick finger crosses several dots in one frame.
/// Returns what is below it now.
Object* PassBy(Finger& finger)
{
    constexpr float Step = 10;
    const Touch now = finger._touch;
    finger._touch._position = finger._way.empty() ? now._position : finger._way.front();
    if (std::exchange(finger._fresh, false)) {
        Object* pressed = Below(finger);
        Object* beside = IsForFinger(pressed) || Fingers::All().size() > 1 ? nullptr : TakenBeside(finger._start);
        if (beside)
            finger._found = Offer::Beside;
        Press(finger, beside ? beside : pressed);
        if (finger._touch._position == now._position)
            // If the press has made a new object appear there, that object hears of the finger only in the next frame.
            return pressed;
    }
    for (size_t i = 0; i + 1 < finger._way.size() && !finger._cancelled; ++i) {
        if (Distance(finger._way[i], finger._touch._position) < Step)
            continue;
        finger._touch._position = finger._way[i];
        Object* over = Below(finger);
        const PointerEvent event = EventOf(finger, over);
        Enter(finger, over, event);
        if (finger._pressed)
            Tell(finger._pressed, &HearsHeld::HearHeld, event);
    }
    finger._touch = now;
    return Below(finger);
}

void Run(Finger& finger)
{
    if (finger._cancelled)
        return;
    if (finger._touch._phase == TouchPhase::Cancelled)
        return Fingers::Cancel(finger);
    if (AllOff(finger._dragging) || AllOff(finger._toRelease))
        return Fingers::Cancel(finger);
    Object* over = PassBy(finger);
    if (finger.HasEnded())
        return Release(finger, over);

    const float way = Distance(finger._touch._position, finger._start);
    const bool begins = !finger._cancelled && !finger._dragged && finger._draggable && way > DragBegins();
    if (begins)
        BeginDrag(finger, over);
    if (finger._cancelled)
        return;
    const PointerEvent event = EventOf(finger, over);
    Enter(finger, over, event);
    if (finger._dragged && (begins || finger._touch._phase == TouchPhase::Moved))
        Tell(finger._dragging, &HearsDrag::HearDrag, event);
    if (finger._pressed)
        Tell(finger._pressed, &HearsHeld::HearHeld, event);
}

void TurnWheel()
{
    const Point turned = Input::Wheel();
    if (turned._x == 0 && turned._y == 0)
        return;
    PointerEvent event;
    event._position = Fingers::WheelPlace();
    event._wheel = turned;
    event._over = Pointers::TopmostUi(event._position);
    Tell(ListenerFrom<HearsWheel>(event._over.Get()), &HearsWheel::HearWheel, event);
}

void GoBack()
{
    if (!Input::WentDown(Key::Escape) || !Input::IsUiOn())
        return;
    for (const Ref<Component>& component : BackListeners()) {
        auto* hears = dynamic_cast<HearsBack*>(component.Get());
        bool used = false;
        if (hears && component->IsOn() && component->IsShown())
            Guarded(component.Get(), [&] { used = hears->HearBack(); });
        if (used)
            return Fingers::UseBack();
    }
}

void RunAll()
{
    GoBack();
    for (size_t i = 0; i < Fingers::All().size(); ++i) {
        Fingers::Current = &Fingers::All()[i];
        Run(*Fingers::Current);
    }
    Fingers::Current = nullptr;
    TurnWheel();
}
FramePart running{Phase::Pointer, 0, &RunAll};

// An object that is hidden or destroyed hears the end of its presses and drags, while it still can.
const auto leaving = Object::Leaving = &Pointers::Cancel;

}

/// Tells listeners that drag and press are over. A listener that hears one of these ends may destroy itself. Then this
/// function is called again, from inside, and tells the listener of the other ends.
void Fingers::Cancel(Finger& finger)
{
    finger._cancelled = true;
    const PointerEvent event = EventOf(finger, nullptr);
    if (finger._dragged)
        EndDrag(finger, nullptr, event);
    LetGoOfPress(finger, event);
    Enter(finger, nullptr, event);
}

bool Fingers::AnotherPresses(const Object& thing)
{
    const auto isOfThing = [&](const Ref<Component>& entered) { return entered && &entered->Owner() == &thing; };
    return std::ranges::any_of(All(), [&](const Finger& finger) {
        return &finger != Current && finger._pressed.Get() == &thing && std::ranges::any_of(finger._entered, isOfThing);
    });
}

Offer Fingers::OfferAt(Point screen)
{
    Object* thing = Pointers::Topmost(screen);
    const Object* paper = ListenerFrom<BeginsHere>(thing);
    if (paper && paper->Get<BeginsHere>()->BeginsAt(screen))
        return Offer::Line;
    return IsForFinger(thing) ? Offer::Thing : Offer::Nothing;
}

bool Fingers::WouldTap(const Finger& finger)
{
    return finger._clicked && ListenerFrom<HearsClick>(Pointers::Topmost(finger._touch._position)) == finger._clicked;
}

Object* Pointers::Topmost(Point screen)
{
    Finger probe;
    probe._touch._position = screen;
    return Below(probe);
}
bool SecondTap::IsHeardAt(Point screen)
{
    const Object* listener = WhoIsTapped(Pointers::Topmost(screen));
    const Control* control = listener ? listener->Get<Control>() : nullptr;
    if (control && control->_onceInHalfASecond && (control->IgnoresTap() || HasCome(*listener, screen)))
        return false;
    return IsMeant(Pointers::TopmostUi(screen), listener, screen);
}

float DragBegins() { return Pointers::DragBegins * Screen::FingerSize(); }

void Pointers::AddFinder(Finder finder) { finders.push_back(finder); }

void Pointers::CancelAll()
{
    for (size_t i = 0; i < Fingers::All().size(); ++i)
        Fingers::Cancel(Fingers::All()[i]);
}
void Pointers::Cancel(Object& holder)
{
    for (size_t i = 0; i < Fingers::All().size(); ++i) {
        Finger& finger = Fingers::All()[i];
        if (IsInside(finger._pressed.Get(), &holder) || IsInside(finger._dragged.Get(), &holder))
            Fingers::Cancel(finger);
        const auto isInside = [&](const Ref<Component>& c) { return c && IsInside(&c->Owner(), &holder); };
        const auto left = std::stable_partition(finger._entered.begin(), finger._entered.end(), std::not_fn(isInside));
        const Listeners gone(left, finger._entered.end());
        finger._entered.erase(left, finger._entered.end());
        Tell(gone, &HearsLeave::HearLeave, EventOf(finger, nullptr));
    }
}

}
