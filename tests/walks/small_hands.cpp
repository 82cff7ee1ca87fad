// Small hands write every letter, number and shape, and drag what is dragged. Their strokes, in those of a sure hand,
// stand in a table, with the scribbles that were taken for writing beside them. ONLY=TraceLetter_ba plays one content
// or one kind, TRIES=5 each so often; PHONE=1 has the size of a phone, and with RESTING=1 the side of the hand lies on
// the glass.
#include "backend/services/student_service.h"
#include "content/play/item_done.h"
#include "games/host/store/game_constants.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "templates/tracing/numbers/numbers_game_controller.h"
#include "templates/tracing/scenes/stroke_activity.h"
#include "tests/driver/sample_play.h"
#include "tests/driver/small_hand.h"
#include "tests/walks/learner.h"

namespace {

/// What is written now: a letter, a numeral, or one page of an exercise.
std::string Item()
{
    for (const PageActivity& activity : All<PageActivity>()) {
        if (const auto* letters = dynamic_cast<const tracing::StrokeActivity*>(&activity))
            return std::string(letters->Item().NameText());
        if (const auto* numerals = dynamic_cast<const tracing::NumbersGameController*>(&activity))
            return numerals->shape ? numerals->shape->GetTitle() : "";
    }
    const ActivityBase* activity = FirstInScene<ActivityBase>();
    return activity ? std::to_string(activity->Progress().ActivePage) : "";
}

struct Tries {
    int _strokes = 0, _done = 0, _all = 0;
    float Each() const { return float(_strokes) / float(std::max(_all, 1)); }
};

class SmallHands : public Walk {
protected:
    using Hand = void (*)();
    static constexpr const char* Names[] = {"sure", "six", "five", "four", "scribble"};
    static constexpr size_t Sure = 0, Scribble = 4;

    SmallHands()
    {
        if (std::getenv("PHONE"))
            Do({"size 1280x576", "glass 68"});
        Do({"child MARYAM000001"});
    }

    static void Take(size_t hand)
    {
        constexpr int Ages[] = {20, 6, 5, 4};
        if (hand == Scribble)
            SmallHand::Scribble();
        else
            SmallHand::Use(Ages[hand], SmallHand::Side(std::getenv("RESTING") != nullptr));
    }

    /// Who writes leaves the buttons around alone.
    static void Move(Learner& learner)
    {
        if (!FirstInScene<tracing::FingerActivity>())
            learner.Move();
        else
            KnowHow::TakeStep();
    }
    void Play(const std::string& content, size_t hand)
    {
        constexpr double Patience[] = {600, 300, 300, 300, 60}; // seconds for each item
        UIManager::DestroyAllUIs();
        SceneManager::_instance().PushScene(StudentScene());
        SteppedClock::Wait(0.5);
        tracing::StrokeActivity::Places->clear();
        SamplePlay::Open(content);
        bool isDone = false;
        const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&] { isDone = true; });
        Learner learner(Learner::Manner::AllRight);
        for (int items = 0; !isDone && items < 20; ++items) {
            const std::string item = Item();
            const double end = Time::UnscaledNow() + Patience[hand];
            const auto goesOn = [&] { return !isDone && Item() == item; };
            Take(hand);
            while (goesOn() && Time::UnscaledNow() < end) {
                Move(learner);
                for (int frames = 0; frames < 90 && goesOn(); ++frames)
                    SteppedClock::Step();
            }
            SmallHand::PutAway();
            if (item.empty() || item == "0") // it begins, or goes on to the next
                continue;
            Tries& tries = _table[content + " " + item][hand];
            tries._strokes += std::exchange(SmallHand::Strokes, 0);
            tries._done += !goesOn();
            ++tries._all;
            for (int moves = 0; goesOn() && moves < 100; ++moves) { // somebody helps
                Move(learner);
                SteppedClock::Wait(1);
            }
        }
        ContentPlayer::ItemDone.Remove(listening);
    }

    std::map<std::string, std::array<Tries, std::size(Names)>> _table;
};

}

TEST_F(SmallHands, WriteEverythingAndScribblesDoNot)
{
    const std::string only = std::getenv("ONLY") ? std::getenv("ONLY") : "";
    const int count = std::getenv("TRIES") ? std::atoi(std::getenv("TRIES")) : 1;
    for (const std::string_view few : {"TracingTemplate_sin", "TraceLetter_ba", "TraceNumbers_2", "TaskheelTemplate_1"})
        for (const ContentMetadata& content : Metadata()._allContentList())
            if (only.empty() ? content._id == few : content._id.starts_with(only) && few == "TraceLetter_ba")
                for (int number = 0; number < count; ++number)
                    for (size_t hand = 0; hand < std::size(Names); ++hand)
                        if (hand != Sure || number == 0)
                            Play(content._id, hand);
    EXPECT_FALSE(_table.empty());
    for (const auto& [item, hands] : _table) {
        fmt::print("{:24}", item);
        for (size_t hand = 0; hand < hands.size(); ++hand)
            fmt::print(" {} {:.1f} {}/{}", Names[hand], hands[hand].Each(), hands[hand]._done, hands[hand]._all);
        fmt::print("\n");
        if (!only.empty())
            continue;
        for (size_t hand = Sure; hand < Scribble; ++hand) {
            EXPECT_EQ(hands[hand]._done, hands[hand]._all) << item << ", " << Names[hand];
            EXPECT_LE(hands[hand].Each(), 4 * hands[Sure].Each()) << item << ", " << Names[hand];
        }
        EXPECT_EQ(hands[Scribble]._done, 0) << item;
    }
}
