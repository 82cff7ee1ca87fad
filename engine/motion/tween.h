#pragma once
#include "ease.h"

namespace engine {

/// Something that moves, grows, turns or fades over time. A small handle: keep it to stop the movement, or drop it.
///
///     Tween::MoveTo(*_card, {0, 40}, 0.25f).Ease(Ease::BackOut).Then([this] { _slot->Fill(); });
///     co_await Tween::FadeTo(*_message, 0, 0.15f);
///
/// A tween first moves when all tweens are next updated, so its settings can be chained after starting it. It reads its
/// start value when it begins, after its delay. It ends silently when its target is destroyed. Two tweens of one value
/// both run; the one that was started later wins. The easing is QuadOut unless another is set, and linear for turns
/// that repeat.
/// If there is nothing that it could change, it logs an error, but takes its time all the same and calls `Then`.
class Tween {
public:
    static Tween MoveTo(Object& target, Point3 place, float seconds); // in its parent's coordinates
    static Tween MoveTo(Object& target, Point place, float seconds);  // leaves the depth alone
    static Tween MoveToWorld(Object& target, Point3 place, float seconds);
    static Tween MoveAnchored(Object& target, Point place, float seconds);
    static Tween MoveX(Object& target, float x, float seconds);
    static Tween MoveY(Object& target, float y, float seconds);
    static Tween MoveZ(Object& target, float z, float seconds);
    /// From where it is, smoothly through all places. With Ease::Linear its speed is even.
    static Tween MoveAlong(Object& target, std::vector<Point3> places, float seconds);
    static Tween Follow(Object& target, Object& goal, float seconds); // arrives where the goal is at the end
    static Tween ScaleTo(Object& target, Point3 scale, float seconds);
    static Tween ScaleTo(Object& target, float scale, float seconds)
    {
        return ScaleTo(target, {scale, scale, scale}, seconds);
    }
    static Tween ScaleX(Object& target, float x, float seconds);
    static Tween ScaleY(Object& target, float y, float seconds);
    static Tween TurnBy(Object& target, Point3 degrees, float seconds); // by the full angle, also above 180
    static Tween TurnBy(Object& target, float degrees, float seconds)
    {
        return TurnBy(target, {0, 0, degrees}, seconds);
    }
    static Tween TurnTo(Object& target, float degrees, float seconds); // about z, the short way
    static Tween TurnTo(Object& target, Point3 angles, float seconds); // each of the three the short way
    // For pictures, solids and whole figures: see looks.h.
    static Tween ColourTo(Object& target, Colour colour, float seconds);
    static Tween FadeTo(Object& target, float opacity, float seconds);
    static Tween FillTo(Object& target, float amount, float seconds); // of an image or ring sector
    static Tween Value(const Component& owner, float from, float to, float seconds, Function<void(float)> set);

    /// Makes the object grow and shrink a few times, by `strength` × its scale at most. At the end it has exactly its
    /// former scale, even if several punches overlap.
    static Tween Punch(Object& target, float strength = 0.12f, float seconds = 0.3f, int vibrations = 2,
                       float elasticity = 0.5f);
    /// Trembles about its place and ends exactly there.
    static Tween Shake(Object& target, float distance = 24, float seconds = 0.4f, int vibrations = 10);
    /// Rocks about z and ends exactly at the angle it had.
    static Tween ShakeTurn(Object& target, float degrees = 12, float seconds = 0.4f, int vibrations = 4);

    Tween& InWorld();  // the places of MoveTo, MoveX, MoveY, MoveZ and MoveAlong are in world coordinates
    Tween& Straight(); // MoveAlong goes in straight pieces
    Tween& Ease(engine::Ease ease);
    Tween& Ease(Curve curve); // any curve; it may overshoot
    Tween& Delay(float seconds);
    Tween& Speed(float unitsPerSecond); // in place of a duration
    Tween& Repeat(int times = -1);      // each time from the start; -1: for ever
    Tween& ThereAndBack(int trips = 1); // whole trips: ends at the start; -1: for ever
    Tween& First(Action action);        // when it begins, after the delay
    Tween& Each(Action action);         // after every step
    Tween& Then(Action action);         // after the last value; may destroy the target

    bool IsRunning() const;
    void Stop(); // the value stays as it is, `Then` is not called
    void Pause();
    void Resume();
    static void StopAll(const Object& target);
    /// Pauses all tweens that run on game time; those of popups use real time and go on. When a game ends, the paused
    /// ones are resumed.
    static void PauseEverything(bool paused);

    // co_await tween
    bool await_ready() const noexcept { return !IsRunning(); }
    template <class P>
    void await_suspend(std::coroutine_handle<P> frame) const noexcept
    {
        WaitUntil(frame.promise(), this,
                  [](const void* tween) { return !static_cast<const Tween*>(tween)->IsRunning(); });
    }
    void await_resume() const noexcept {}

private:
    friend struct Movement;
    uint64_t _serial = 0;
};

}
