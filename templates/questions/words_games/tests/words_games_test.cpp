#include "content/activity/tests/playing_activity.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "templates/questions/words_games/safari.h"
#include "templates/questions/words_games/view_fitting.h"
#include "templates/questions/words_games/words_game_behavior.h"
#include <cmath>

using namespace words_games;

namespace {

struct Aim {
    const char* _content;
    float _delay, _speed; // the seconds before a shot leaves, and its speed in units per second
    int _height;          // of a screen that is 1280 wide
};

class WordsGames : public PlayingActivity, public testing::WithParamInterface<Aim> {
protected:
    WordsGames()
    {
        Screen::SetPixels(1280, GetParam()._height);
        Pack("Camera", R"({ "tag": "MainCamera", "place": [0, 0, -10], "Camera": {} })");
        _camera = &Copy(*Packed("Camera"), nullptr);
        Play(Content(GetParam()._content));
        RunUntilReady();
        Run(1);
    }
    ~WordsGames() override
    {
        _camera->Destroy();
        Screen::SetPixels(1024, 768);
    }

    static Object& Player() { return (*All<WordsGamePlayerController>().begin()).Owner(); }
    /// The word that a shot would hit now, as a child judges it; null if that isn't clear.
    static const WordCarrier* InSight()
    {
        const Point3 from = Player().WorldPosition();
        const WordCarrier* nearest = nullptr;
        float least = INFINITY, aside = 0;
        for (const WordCarrier& carrier : All<WordCarrier>()) {
            const Point3 at = carrier.Owner().WorldPosition();
            const float way = std::abs(at._y - from._y), seconds = GetParam()._delay + (way - 3) / GetParam()._speed;
            const float miss =
                std::abs(at._x + (carrier.FacesRight() ? 1 : -1) * carrier.MoveSpeed * seconds - from._x);
            if (carrier.IsSwimming() && miss < 6.5f && way < least)
                nearest = &carrier, least = way, aside = miss;
        }
        return aside < 1.5f ? nearest : nullptr;
    }
    /// Shoots at the next word of this kind, and walks on a little when none comes.
    void Hit(bool right)
    {
        const int before = Attempts();
        for (int tenth = 0; tenth < 3000 && Attempts() == before; ++tenth) {
            const WordCarrier* word = InSight();
            if (word && word->IsCorrect() == right && Seen("Shot")->Get<Button>()->IsUsable()) {
                Touch(*Seen("Shot"));
                for (int wait = 0; wait < 50 && Attempts() == before; ++wait)
                    Run(0.1f);
            }
            if (tenth % 200 == 199)
                Hold(tenth % 400 == 199 ? "Left" : "Right", 0.6f);
            Run(0.1f);
        }
    }
    void Hold(std::string_view button, float seconds) const
    {
        Input::InjectDown({Seen(button)->WorldPosition()._x, Seen(button)->WorldPosition()._y});
        Run(seconds);
        Input::InjectUp();
        Run(0.05f);
    }
    int Attempts() const { return _activity->Progress().TotalAttempts(); }

    Ref<Object> _camera;
};

}

TEST_P(WordsGames, CareHitsEveryRightWord)
{
    Hit(false);
    EXPECT_EQ(Attempts(), 1);
    Run(4);
    for (int word = 0; word < 4; ++word) {
        EXPECT_EQ(_activity->Progress().CorrectAttempts(), word);
        Hit(true);
    }
    EXPECT_EQ(Attempts(), 5);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
    Run(0.1f);
    EXPECT_EQ(All<WordCarrier>(Hidden::Too).Count(), 0u) << "its world has gone with it";
}

TEST_P(WordsGames, WaitingWinsNothingAndThePlayerStaysInView)
{
    Hold("Left", 5);
    EXPECT_NEAR(Player().Position()._x, 10 - HalfOfView()._x, 0.01f);
    Hold("Right", 9);
    EXPECT_NEAR(Player().Position()._x, HalfOfView()._x - 10, 0.01f);
    Run(90);
    EXPECT_EQ(Attempts(), 0);
    EXPECT_GT(All<WordCarrier>().Count(), 2u) << "words come back";
}

TEST_P(WordsGames, NoWordPassesUnderTheControls)
{
    const Point half = HalfOfView(), word{2.7f, 1.2f};
    const float unit = Screen::Width() / (2 * half._x);
    for (int tenth = 0; tenth < 900; ++tenth) {
        for (const WordCarrier& carrier : All<WordCarrier>())
            for (const char* name : {"Left", "Right", "Shot", "Score"}) {
                const Object& part = *Seen(name);
                const Point3 at = carrier.Owner().WorldPosition(), other = part.WorldPosition();
                const Point way{(at._x + half._x) * unit - other._x, (at._y + half._y) * unit - other._y};
                const Point room = part.Size() * 0.5f + word * unit;
                ASSERT_FALSE(std::abs(way._x) < room._x && std::abs(way._y) < room._y)
                    << carrier.Key() << " is under " << name;
            }
        Run(0.1f);
    }
}

TEST_P(WordsGames, AWordSpeaksWhenTappedButNotUnderTheControls)
{
    RunUntil(&IsSentenceHeard);
    RunUntil([] { return !IsSentenceHeard(); }); // waits, as a tapped word doesn't interrupt the sentence
    WordCarrier& word = *All<WordCarrier>().begin();
    word.StopMovement();
    const Point half = HalfOfView();
    const auto speaksAt = [&](Point place) {
        word.Owner().SetWorldPosition({place._x, place._y, 0});
        Run(0.2f);
        AudioManager::instance()->StopFeedbackSfx();
        Hand::Tap(Hand::Middle(word.Owner()));
        RunUntilAnswered();
        Run(0.1f);
        return AudioManager::instance()->IsFeedbackSourcePlaying();
    };
    EXPECT_FALSE(speaksAt({-0.7f * half._x, 8 - half._y}));
    EXPECT_TRUE(speaksAt({0, 0}));
    EXPECT_FALSE(speaksAt({0.7f * half._x, 8 - half._y}));
    bool hasScenery = false, isHeard = false;
    for (const OnClickSpriteEvent& thing : All<OnClickSpriteEvent>()) {
        hasScenery = true;
        AudioManager::instance()->StopVoSound();
        Hand::Tap(Hand::Middle(thing.Owner()));
        isHeard |= AudioManager::instance()->IsVoPlaying();
    }
    EXPECT_EQ(isHeard, hasScenery) << "what stands around answers too";
}

INSTANTIATE_TEST_SUITE_P(Worlds, WordsGames,
                         testing::Values(Aim{"WordsGames_1", 0, 15, 960}, Aim{"WordsGames_1", 0, 15, 800},
                                         Aim{"WordsGames_1", 0, 15, 576}, Aim{"WordsGames_2", 0, 26, 960},
                                         Aim{"WordsGames_2", 0, 26, 800}, Aim{"WordsGames_2", 0, 26, 576},
                                         Aim{"WordsGames_3", 0.35f, 26, 960}, Aim{"WordsGames_3", 0.35f, 22, 800},
                                         Aim{"WordsGames_3", 0.35f, 16, 576}));
