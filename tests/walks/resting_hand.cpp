// The side of a hand rests on the screen, wherever it happens to lie. The finger that comes next must still work, and
// the hand must not be taken for an answer. This test plays each game, and the first content of each other kind.
// SHARE=2/4 plays every fourth of them, beginning with the second; ONLY=GP0020 plays only this one.
#include "engine/ui/devices/joystick.h"
#include "engine/ui/fingers.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer_events.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "tests/driver/ear.h"
#include "tests/driver/sample_play.h"
#include "tests/walks/learner.h"

namespace {

class RestingHand : public Walk {
protected:
    RestingHand() { Do({"child MARYAM000001"}); }

    /// Returns true if a finger can use this thing by holding it, like a pedal or a joystick. Such things also react
    /// to a resting hand, so the test lays no hand on them.
    static bool LivesAtOnce(const Object& thing)
    {
        const auto control = thing.Get<Control>();
        const auto touch = thing.Get<PointerEvents>();
        return thing.Get<Joystick>() || (control && control->_released.HasListener()) ||
               (touch && touch->_up.HasListener());
    }
    static const Object* ListenerAt(Point at)
    {
        const Object* thing = Pointers::Topmost(at);
        while (thing && !thing->Get<HearsDown>() && !thing->Get<HearsUp>() && !thing->Get<HearsHeld>() &&
               !thing->Get<HearsDrag>())
            thing = thing->Parent();
        return thing;
    }

    static void LayHand(Point hand, int places, Point finger)
    {
        Ear ear;
        Input::InjectDown(hand, 2);
        SteppedClock::Step();
        Input::InjectMove(hand + Point{40, 0}, 2); // it slips a little
        if (places > 1)
            Input::InjectDown(hand + Point{150, 20}, 3);
        ear.ListenFor(2.2); // longer than a child rests a finger on a card while thinking
        Input::InjectDown(finger, 1);
        ear.ListenFor(0.7);
        const Point counts = Input::Pointer()._position;
        // Usually, the app must follow the finger. It may follow the hand if the hand rests where a line can begin, and
        // the finger comes down where there is nothing to touch.
        const bool beginsLine = Fingers::OfferAt(counts) == Offer::Line && Fingers::OfferAt(finger) == Offer::Nothing;
        EXPECT_TRUE(Input::Pointer()._isDown && (counts == finger || beginsLine));
        // In a game, "wrong" may also be heard without a touch.
        if (!MiniGameHandler::instance() && !ListenerAt(finger))
            for (const Ear::Sound& sound : ear.Heard())
                EXPECT_FALSE(sound.Name().starts_with("wrong")) << "the resting hand was taken for an answer";
        LiftAll();
    }
    static void LiftAll()
    {
        for (const int touch : {0, 1, 2, 3})
            Input::InjectCancel(touch);
        SteppedClock::Wait(0.3);
    }

    /// Lays the hand on each thing once, and once beside all things.
    static void LayHands()
    {
        constexpr int Columns = 8, Rows = 5;
        std::set<std::string> touched;
        for (int n = 0; n < Columns * Rows && !Input::AllowsSeveralTouches(); ++n) {
            const Point hand{Screen::Width() * (float(n % Columns) + 0.6f) / Columns, 40 + 200 * float(n / Columns)};
            const Object* thing = ListenerAt(hand);
            const std::string name(thing ? thing->NameText() : "nothing");
            if ((thing && LivesAtOnce(*thing)) || !touched.insert(name).second)
                continue;
            SCOPED_TRACE(fmt::format("the hand rests on {}, at {} {}", name, hand._x, hand._y));
            Point finger = hand + Point{-350, 400};
            for (int tries = 0; tries < 8 && ListenerAt(finger); ++tries) // looks for an empty place
                finger = finger + Point{70, 60};
            for (const int places : {1, 2})
                LayHand(hand, places, finger);
        }
    }
};

}

TEST_F(RestingHand, LeavesTheGlassToTheNextFinger)
{
    const char *only = std::getenv("ONLY"), *share = std::getenv("SHARE");
    const std::string which = only ? only : share ? share : "all";
    for (const ContentMetadata& content : SamplePlay::Chosen(which, SamplePlay::GameOrKind)) {
        SCOPED_TRACE(content._id);
        UIManager::DestroyAllUIs();
        SceneManager::_instance().PushScene(StudentScene());
        SteppedClock::Wait(0.5);
        SamplePlay::Open(content._id);
        SteppedClock::Wait(2);
        if (TapIfThere("Start"))
            Do({"copy 20"}); // gets through the game's menus into its first level
        else
            Learner(Learner::Manner::AllRight).Move(); // opens a book

        TapIfThere("Restart"); // a short game may be over by now
        SteppedClock::Wait(4);
        Look(content._id);
        LiftAll(); // after the command "copy", the driver may still hold a finger down
        LayHands();
    }
}
