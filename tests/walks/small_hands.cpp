// Tests whether small children with clumsy hands can write, and drag what has to be dragged. Prints a table with
// these columns:
// - how many strokes a sure hand needs
// - how many times as many strokes the children's hands need
// - how many scribbles counted as writing
//
// ONLY="TraceLetter_ba MCQ_1" plays these contents, TRIES=5 plays each five times, PHONE=1 uses a screen of the size of
// a phone, and HAND=left or HAND=hooked a left-hander's hand. scripts/small_hands plays all contents and prints one
// table for them.
#include "backend/services/student_service.h"
#include "content/play/item_done.h"
#include "games/host/store/game_constants.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "templates/tracing/dots/tracing_template_behaviour.h"
#include "templates/tracing/numbers/numbers_game_controller.h"
#include "templates/tracing/scenes/stroke_activity.h"
#include "tests/driver/sample_play.h"
#include "tests/driver/small_hand.h"
#include "tests/walks/learner.h"
#include <sstream>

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
    return activity ? std::to_string(activity->Progress().ActivePage) : "all";
}

struct Tries {
    int _strokes = 0, _done = 0, _all = 0;
    float Each() const { return float(_strokes) / float(std::max(_all, 1)); }
};

struct Whose {
    int _age; // 0 for a hand that scribbles
    SmallHand::Side _side{};
    double _patience = 300; // seconds for each item
};
/// The hands that play: first a sure hand, then children's hands, and last a hand that scribbles. While a child's
/// finger writes, the side of the hand may rest on the glass, in up to three places.
const std::vector<Whose> Hands = [] {
    const char* whose = std::getenv("HAND");
    std::vector<Whose> hands{{20}};
    for (const int touches : {0, 1, 2, 3})
        for (const int age : {6, 5, 4})
            for (const bool slides : {false, true})
                if (touches > 0 || !slides)
                    hands.push_back({age, {touches, slides, whose ? whose : "right"}});
    hands.push_back({0, {}, 60});
    return hands;
}();
constexpr const char* Few =
    "TracingTemplate_sin TraceLetter_ba TraceNumbers_2 MatchShapes_1 FromTo_1 TaskheelTemplate_1";
const size_t Sure = 0, Scribble = Hands.size() - 1;
using ByHand = std::vector<Tries>;

class SmallHands : public Walk {
protected:
    SmallHands()
    {
        if (std::getenv("PHONE"))
            Do({"size 1280x576", "glass 68"});
        Do({"child MARYAM000001"});
    }

    static void Take(const Whose& hand) { hand._age ? SmallHand::Use(hand._age, hand._side) : SmallHand::Scribble(); }

    /// A child who writes doesn't touch the buttons around. But its hand may have touched the eraser, which asks
    /// whether to erase everything. The child then taps "no".
    static void Move(Learner& learner)
    {
        if (!FirstInScene<tracing::FingerActivity>())
            learner.Move();
        else if (!TapIfThere("NoButton"))
            KnowHow::TakeStep();
    }
    /// Returns whether it was played to its end, perhaps with help.
    bool Play(const std::string& content, size_t hand)
    {
        UIManager::DestroyAllUIs();
        SceneManager::_instance().PushScene(StudentScene());
        SteppedClock::Wait(0.5);
        tracing::StrokeActivity::Places->clear();
        SamplePlay::Open(content);
        SteppedClock::Wait(1); // a child doesn't begin immediately
        bool isDone = false;
        const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&] { isDone = true; });
        Learner learner(Learner::Manner::AllRight);
        for (int items = 0; !isDone && items < 20; ++items) {
            const std::string item = Item();
            const bool isTraced = FirstInScene<tracing::FingerActivity>();
            _isWritten |= isTraced || FirstInScene<tracing::TracingTemplateBehaviour>();
            const double end = Time::UnscaledNow() + Hands[hand]._patience;
            const auto goesOn = [&] { return !isDone && Item() == item; };
            Take(Hands[hand]);
            while (goesOn() && Time::UnscaledNow() < end) {
                Move(learner);
                for (int frames = 0; frames < 90 && goesOn(); ++frames)
                    SteppedClock::Step();
            }
            SmallHand::PutAway();
            // Nothing was drawn: the content was only beginning, or going on to the next item.
            if (SmallHand::Strokes == 0 && !goesOn())
                continue;
            Tries& tries =
                _table.try_emplace(isTraced ? content + " " + item : content, Hands.size()).first->second[hand];
            tries._strokes += std::exchange(SmallHand::Strokes, 0);
            tries._done += !goesOn();
            ++tries._all;
            for (int moves = 0; goesOn() && moves < 100; ++moves) { // somebody helps
                Move(learner);
                SteppedClock::Wait(1);
            }
            if (goesOn())
                break;
        }
        ContentPlayer::ItemDone.Remove(listening);
        return isDone;
    }

    void PlayAll(const std::string& content, int count)
    {
        SmallHand::Drags = 0;
        _isWritten = false;
        if (!Play(content, Sure)) {
            ADD_FAILURE() << content << ": even a sure hand can't finish it";
            return;
        }
        for (int number = 0; number < count && SmallHand::Drags > 0; ++number)
            for (size_t hand = Sure + 1; hand < Hands.size(); ++hand)
                if (hand != Scribble || _isWritten)
                    Play(content, hand);
    }
    static void Print(const std::string& item, const ByHand& hands)
    {
        fmt::print("{:32} {:5.1f}", item, hands[Sure].Each());
        const auto isSame = [](const Whose& one, const Whose& other) {
            return one._age == other._age && one._side._touches == other._side._touches;
        };
        float most = 0; // a hand that lies still and one that slides share a column: it shows the larger number
        bool isHelped = false;
        for (size_t hand = Sure + 1; hand < Scribble; ++hand) {
            most = std::max(most, hands[hand].Each() / std::max(hands[Sure].Each(), 1.f));
            isHelped |= hands[hand]._done < hands[hand]._all;
            if (!isSame(Hands[hand], Hands[hand + 1]))
                fmt::print("{:4.1f}{}", std::exchange(most, 0), std::exchange(isHelped, false) ? "!" : " ");
        }
        fmt::print(" {:2}/{}\n", hands[Scribble]._done, hands[Scribble]._all);
    }

    std::map<std::string, ByHand> _table;
    bool _isWritten = false; // whether the child has to write; if not, the scribbling hand doesn't play
};

}

TEST_F(SmallHands, WriteEverythingAndScribblesDoNot)
{
    const char *only = std::getenv("ONLY"), *count = std::getenv("TRIES");
    std::istringstream contents(only ? only : Few);
    for (std::string content; contents >> content;)
        PlayAll(content, count ? std::atoi(count) : 1);
    EXPECT_FALSE(_table.empty());
    for (const auto& [item, hands] : _table) {
        if (hands[Sure + 1]._all == 0) // it only needs taps
            continue;
        Print(item, hands);
        if (only)
            continue;
        float childrens = 0;
        for (size_t hand = Sure; hand < Scribble; ++hand) {
            EXPECT_EQ(hands[hand]._done, hands[hand]._all) << item << ", hand " << hand;
            childrens += hand == Sure ? 0 : hands[hand].Each() / (Scribble - 1);
        }
        EXPECT_LE(childrens, 2 * hands[Sure].Each()) << item;
        EXPECT_EQ(hands[Scribble]._done, 0) << item;
    }
}
