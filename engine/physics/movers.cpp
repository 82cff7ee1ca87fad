#include "engine/scene/frame.h"
#include "space.h"
#include <algorithm>
#include <utility>

namespace engine {

// Runs the physics steps, also for objects that code moves. Code puts such an object at its new place at once. The
// solver moves it there evenly, one frame later, because a sudden move would push other things in jerks.

void Space::NoteFrame()
{
    ShowTrue();
    _frame = Time::Frame();
    _left += _frame;
    for (const std::unique_ptr<Part>& part : _parts) {
        if (part->IsDynamic())
            continue;
        part->_from = part->_to;
        const uint32_t version = part->_object->PlaceVersion();
        if (version == part->_noted)
            continue;
        part->_noted = version;
        part->_to = SeatOf(*part->_object, part->_from);
        part->_moving = true;
        if (Distance(part->_from._at, part->_to._at) > part->_size)
            part->_from = part->_to; // a jump
    }
}

void Space::Step(float seconds)
{
    Prepare();
    Flush(false);
    Sync(seconds);
    const bool tilted = !(_gravity == Gravity());
    _gravity = Gravity();
    for (const std::unique_ptr<Part>& part : _parts) {
        if (!part->IsDynamic())
            continue;
        part->_moved = SolvedPlace(*part);
        if (tilted)
            Wake(*part, true);
    }
    Solve(seconds);
    WritePlaces();
    WriteDriven();
    Flush(true);
    FindOverlaps();
    _mark = _newest;
    Tell();
}

void Space::Sync(float seconds)
{
    _left = std::max(0.0f, _left - seconds);
    _carriers.clear();
    for (const std::unique_ptr<Part>& part : _parts)
        if (part->IsDynamic())
            SyncDynamic(*part);
    BakeSolids();
    for (const std::unique_ptr<Part>& part : _parts) {
        if (part->_stale)
            Settle(*part);
        if (!part->IsDynamic())
            SyncMoved(*part, seconds);
        part->_stale = part->_fresh = false;
    }
    Tie();
}

void Space::BakeSolids()
{
    for (size_t i = 0; i < _slots.size(); ++i) {
        Slot& slot = _slots[i];
        if (!slot._collider || !slot._solidStale)
            continue;
        slot._solidStale = false;
        if (slot._trigger)
            continue;
        if (!slot._part)
            slot._part = slot._body ? slot._body->_part : &NewPart(*slot._object, nullptr);
        if (slot._part)
            Bake(int(i));
    }
}

/// Tells the solver about the latest changes of a part, so that the part can be pushed before the next step.
void Space::Ready(Part& part)
{
    const uint32_t version = part._object->PlaceVersion();
    if (!part._stale && (version == part._version || version == part._shown))
        return;
    Prepare();
    Flush(false);
    if (part.IsDynamic())
        SyncDynamic(part);
    BakeSolids();
    Settle(part);
    part._stale = false;
}

/// Returns the topmost parent that has moved since the last step. If no parent has moved, returns `object`.
Object* Space::Carrier(Object* object) const
{
    while (object->Parent() && object->Parent()->PlaceVersion() > _mark)
        object = object->Parent();
    return object;
}

static bool IsSame(const Seat& a, const Seat& b)
{
    return Distance(a._at, b._at) <= 1e-6f * (1 + Length(a._at)) && AngleBetween(a._turn, b._turn) < 0.01f;
}

void Space::SyncDynamic(Part& part)
{
    const uint32_t version = part._object->PlaceVersion();
    _newest = std::max(_newest, version);
    if (version == part._version || version == part._shown)
        return;
    part._version = version;
    if (!part._fresh && part._object->Parent()->PlaceVersion() > _mark)
        _carriers.push_back(Carrier(part._object));
    const Seat was = SolvedSeat(part), now = SeatOf(*part._object, was);
    if (IsSame(was, now))
        return;
    WakeTouching(part);
    Put(part, now);
}

void Space::SyncMoved(Part& part, float seconds)
{
    const uint32_t version = part._object->PlaceVersion();
    _newest = std::max(_newest, version);
    if (version != part._noted) { // the object was moved after the frame began, by code that runs in physics steps
        part._noted = version;
        part._from = part._to = SeatOf(*part._object, part._to);
        part._moving = true;
    }
    if (part.HasSpeed())
        return Drive(part, seconds);
    if (!part._moving)
        return;
    const float way = _frame > 0 ? Clamp(1 - _left / _frame, 0, 1) : 1;
    const Seat now = SolvedSeat(part);
    Seat goal{Lerp(part._from._at, part._to._at, way), Lerp(part._from._turn, part._to._turn, way)};
    // If code moves an object, all objects below it in the tree move along. If dynamic bodies are among them, this part
    // needn't push them, and is put at its new place at once.
    const bool carries = std::find(_carriers.begin(), _carriers.end(), Carrier(part._object)) != _carriers.end();
    if (carries)
        goal = part._from = part._to;
    const bool isLast = part._from._at == part._to._at && part._from._turn == part._to._turn;
    const bool isThere = IsSame(now, goal);
    WakeTouching(part);
    if (carries || isThere || part._fresh || Distance(now._at, goal._at) > part._size)
        Put(part, goal); // without a speed
    else
        Lead(part, goal, seconds);
    part._moving = !isLast || !isThere;
}

/// Moves a part at the speed that code has given it, from where code has put it.
void Space::Drive(Part& part, float seconds)
{
    if (part._moving)
        Put(part, part._to);
    const Seat now = SolvedSeat(part);
    const float turn = Length(part._spin) * seconds;
    Lead(part, {now._at + part._velocity * seconds, TurnAround(part._spin, turn) * now._turn}, seconds);
    part._moving = false;
    part._driven = true;
}

void Space::WritePlaces()
{
    _nested.clear();
    for (const std::unique_ptr<Part>& part : _parts) {
        if (!part->IsDynamic())
            continue;
        const Point3 place = SolvedPlace(*part);
        if (!IsInWorld(place)) { // it goes back to where it was, and rests
            Put(*part, SeatOf(*part->_object, {}));
            Halt(*part);
            part->_moved = {};
            continue;
        }
        part->_moved = place - part->_moved;
        part->_last = Seat::Local(*part->_object);
        if (part->_nested)
            _nested.push_back(part.get());
        else if (IsAwake(*part))
            WriteBack(*part);
    }
    // Writing a body's place also moves the bodies below it in the tree, so those are written after it.
    if (_nested.size() > 1)
        std::sort(_nested.begin(), _nested.end(),
                  [](const Part* a, const Part* b) { return a->_object->TreeOrder() < b->_object->TreeOrder(); });
    for (Part* part : _nested)
        if (IsAwake(*part) || part->_object->PlaceVersion() != part->_version)
            WriteBack(*part);
    for (const std::unique_ptr<Part>& part : _parts)
        if (part->IsDynamic() && part->_body->IsSmooth())
            part->_local = Seat::Local(*part->_object);
}

void Space::WriteDriven()
{
    for (const std::unique_ptr<Part>& part : _parts)
        if (std::exchange(part->_driven, false)) {
            WriteBack(*part);
            part->_noted = part->_version;
            part->_from = part->_to = SeatOf(*part->_object, part->_to);
            part->_moving = !part->HasSpeed();
        }
}

namespace {
void NoteFrames()
{
    Space::Flat().NoteFrame();
    Space::Deep().NoteFrame();
}
void RunStep()
{
    Space::Flat().Step(Time::PhysicsStep);
    Space::Deep().Step(Time::PhysicsStep);
}
const FramePart noting{Phase::Input, 100, &NoteFrames};
const FramePart stepping{Phase::Physics, 0, &RunStep};
}

}
