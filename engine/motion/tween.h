#pragma once
#include "ease.h"

namespace engine {

/// Moves, scales, turns or fades an object over time. A Tween is only a small handle: keep it if you want to stop the
/// movement later. Otherwise you can drop it.
///
///     Tween::MoveTo(*_card, {0, 40}, 0.25f).Ease(Ease::BackOut).Then([this] { _slot->Fill(); });
///     co_await Tween::FadeTo(*_message, 0, 0.15f);
///
/// - A tween doesn't change its target at once, so you can still add settings, as above.
/// - The movement starts from the value that the target has after the delay.
/// - The easing is QuadOut, unless you set another. For TurnBy() with Repeat(), it is Linear.
/// - If two tweens change the same value, you see the one that was started later.
/// - If the target is destroyed, the tween ends without calling `Then`.
/// - If the target has nothing that the tween could change, an error is logged: an empty object has no colour, for
///   example. `Then` is still called when the time is over.
class Tween {
public:
    static Tween MoveTo(Object& target, Point3 place, float seconds); // in the coordinates of its parent
    static Tween MoveTo(Object& target, Point place, float seconds);  // the same, but z stays as it is
    static Tween MoveToWorld(Object& target, Point3 place, float seconds);
    static Tween MoveAnchored(Object& target, Point place, float seconds);
    static Tween MoveX(Object& target, float x, float seconds);
    static Tween MoveY(Object& target, float y, float seconds);
    static Tween MoveZ(Object& target, float z, float seconds);
    /// Moves the target from its present place smoothly through all these places. With Ease::Linear, its speed is even.
    static Tween MoveAlong(Object& target, std::vector<Point3> places, float seconds);
    /// Moves the target to the goal, even if the goal moves meanwhile.
    static Tween Follow(Object& target, Object& goal, float seconds);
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
    static Tween TurnTo(Object& target, float degrees, float seconds); // about z, the shorter way: half a turn at most
    static Tween TurnTo(Object& target, Point3 angles, float seconds); // about each axis by half a turn at most
    // These tweens work with pictures, solids and whole figures: see looks.h.
    static Tween ColourTo(Object& target, Colour colour, float seconds);
    static Tween FadeTo(Object& target, float opacity, float seconds);
    static Tween FillTo(Object& target, float amount, float seconds); // `target` must be an image or ring sector
    static Tween Value(const Component& owner, float from, float to, float seconds, Function<void(float)> set);

    /// Makes the object grow and shrink a few times, by at most `strength` times its scale. At the end it has exactly
    /// the scale that it had before, even if several punches overlap.
    static Tween Punch(Object& target, float strength = 0.12f, float seconds = 0.3f, int vibrations = 2,
                       float elasticity = 0.5f);
    /// Makes the object tremble. At the end it is exactly where it was.
    static Tween Shake(Object& target, float distance = 24, float seconds = 0.4f, int vibrations = 10);
    /// Rocks the object about z. At the end it has exactly the angle that it had before.
    static Tween ShakeTurn(Object& target, float degrees = 12, float seconds = 0.4f, int vibrations = 4);

    Tween& InWorld();  // the places of MoveTo, MoveX, MoveY, MoveZ and MoveAlong are in world coordinates
    Tween& Straight(); // MoveAlong goes straight from place to place
    Tween& Ease(engine::Ease ease);
    Tween& Ease(Curve curve); // any curve of your own
    Tween& Delay(float seconds);
    Tween& Speed(float unitsPerSecond); // sets the speed, in place of the duration
    Tween& Repeat(int times = -1);      // how often it runs, each time from the start; -1: for ever
    Tween& ThereAndBack(int trips = 1); // how often it goes there and back, ending at the start; -1: for ever
    Tween& First(Action action);        // is called when the tween begins, after its delay
    Tween& Each(Action action);         // is called after every step
    Tween& Then(Action action);         // is called after the last step; may destroy the target

    bool IsRunning() const;
    void Stop(); // the value stays as it is, and `Then` isn't called
    void Pause();
    void Resume();
    static void StopAll(const Object& target);
    /// Pauses or resumes the tweens of all objects, except objects that use real time, such as popups. At the end of
    /// each game, the engine calls PauseAllInGame(false), so that no tween stays paused.
    static void PauseAllInGame(bool paused);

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
