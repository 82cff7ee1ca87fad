#include "content/activity/activity_option.h"
#include "content/activity/tests/playing_activity.h"
#include "content/hints/reminder.h"
#include "content/inputs/playable_input.h"
#include "content/inputs/reading_books_inputs.h"
#include "content/play/item_done.h"
#include "content/video/video_handler.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "engine/ui/devices/hand.h"
#include "engine/video/video_player.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "templates/reading_books/embedded/interactive_video_overlay.h"

namespace {

class InteractiveFilm : public PlayingActivity {
protected:
    ~InteractiveFilm() override { Input() = _sample; }
    static InteractiveVideoInput& Input()
    {
        return *const_cast<InteractiveVideoInput*>(
            PlayableInput<InteractiveVideoInput>(Content("InteractiveVideoTemplate_1")));
    }
    Object* Offer() const { return dynamic_cast<Component&>(*_activity).Find("Overlay/Icon"); }
    void TakeOffer()
    {
        RunUntil([this] { return Offer(); });
        Run(1.2f);
        Touch(*Offer());
    }

    const InteractiveVideoInput _sample = Input();
};

}

TEST_F(InteractiveFilm, ActivitiesComeOneAfterAnotherAndAnUnknownOneIsPassedOver)
{
    InteractiveVideoInput& input = Input();
    input._triggerTime = {0.3, 0.3, 0.3, 0.3};
    input._contentIds = {"Nothing", " mcq_6 ", "MCQ_Sun", "MCQ_6"};
    input._iconText.resize(4, "0");
    input._positions.resize(4);
    Play(Content("InteractiveVideoTemplate_1"));
    auto& task = dynamic_cast<TaskGiver&>(*_activity);
    EXPECT_FALSE(task.IsWaitingForChild());
    RunUntil([&] { return task.IsWaitingForChild(); });
    EXPECT_FALSE(task.GetHints()._hints.empty());
    RunUntil([] { return AudioManager::instance()->IsFeedbackSourcePlaying(); }); // the child is told what to do
    TakeOffer();
    EXPECT_FALSE(Seen("Window"));

    TakeOffer();
    RunUntil([this] { return Seen("Slot") && Hand::CanReach(*Seen("Slot")); });
    Run(2.5f);
    EXPECT_FALSE(Offer());
    const Object& back = *VideoHandler::instance()->Find("Back");
    EXPECT_FALSE(Hand::CanReach(back)) << "the film's, below an activity";
    int done = 0;
    const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&done] { ++done; });
    for (const Ref<IActivityOption>& option : Seen("Window")->GetBelow<IActivityTemplate>()->ActivityOptions())
        if (option->IsCorrect)
            Drag(dynamic_cast<Component&>(*option).Owner(), *Seen("Slot"));
    RunUntil([this] { return !Seen("Window"); });
    ContentPlayer::ItemDone.Remove(listening);
    EXPECT_EQ(done, 0) << "the film isn't seen yet";

    TakeOffer();
    Run(0.5f);
    for (const Button* button : Seen("Window")->GetAllBelow<Button>())
        if (button->Owner().NameText() == "Back") {
            Touch(button->Owner());
            break;
        }
    Run(1);
    EXPECT_FALSE(Seen("Window"));
    EXPECT_EQ(_reports, 0);

    RunUntil([this] { return Offer(); });
    Run(1);
    Touch(back);
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}

TEST_F(InteractiveFilm, StopsAgainForTheNextChild)
{
    Input()._triggerTime[0] = 0.3;
    Play(Content("InteractiveVideoTemplate_1"));
    TakeOffer();
    EXPECT_TRUE(Seen("Window"));
}

TEST_F(InteractiveFilm, AChildWhoTapsBesideTheOfferIsSoonToldWhatToDo)
{
    Input()._triggerTime[0] = 0.3;
    Play(Content("InteractiveVideoTemplate_1"));
    RunUntil([this] { return Offer(); });
    const Object& film = *VideoHandler::instance()->Find("Picture");
    for (int taps = 0; taps < 3; ++taps) {
        Touch(film);
        Run(0.5f);
    }
    Run(1);
    EXPECT_TRUE(AudioManager::instance()->IsFeedbackSourcePlaying());
    TakeOffer();
    EXPECT_TRUE(Seen("Window"));
}

TEST_F(InteractiveFilm, AnUnknownFilmHasAWayOut)
{
    Input()._videoId = "Nothing";
    Play(Content("InteractiveVideoTemplate_1"));
    Run(2);
    _screens->Owner().GetBelow<Button>()->Click();
    Run(1);
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}

TEST_F(InteractiveFilm, ThatBreaksOffMayOnlyHaveLostItsLine)
{
    Play(Content("InteractiveVideoTemplate_1"));
    const auto film = VideoHandler::instance()->Owner().GetBelow<engine::VideoPlayer>();
    RunUntil([&] { return film->Position() > 0.1f; });
    std::optional<bool> isLost;
    const uint32_t listening =
        ContentPlayer::ItemCantBeDone.Add(nullptr, [&isLost](bool isCertain) { isLost = isCertain; });
    film->_happened.Raise(engine::VideoEvent::Failed);
    RunUntil([&] { return isLost.has_value(); });
    ContentPlayer::ItemCantBeDone.Remove(listening);
    EXPECT_EQ(isLost, false) << "it is there the next time";
}

TEST_F(InteractiveFilm, GoesOnAfterAnActivityThatCantBePlayed)
{
    Input()._triggerTime[0] = 0.3;
    Play(Content("InteractiveVideoTemplate_1"));
    RunUntil([this] { return Offer(); });
    bool isInVain = false;
    const uint32_t trouble = ContentPlayer::ItemCantBeDone.Add(nullptr, [&isInVain](bool) { isInVain = true; });
    const uint32_t over = ContentPlayer::TroubleIsOver.Add(nullptr, [&isInVain] { isInVain = false; });
    _door.Spoil(school::Fault::Missing, "/bucket/", 1000);
    TakeOffer();
    RunUntil([&isInVain] { return isInVain; });
    RunUntil([this] { return _screens->Owner().GetBelow<Button>(); });
    _screens->Owner().GetBelow<Button>()->Click();
    RunUntil([this] { return !Seen("Window"); });
    EXPECT_FALSE(isInVain) << "the film can be seen to its end";
    ContentPlayer::ItemCantBeDone.Remove(trouble);
    ContentPlayer::TroubleIsOver.Remove(over);
    _errorsExpected = ErrorCount();
}

TEST_F(PlayingActivity, AWindowShowsTheHeaderAndTheWorldThatAnActivityBrings)
{
    Pack("Camera", R"({ "tag": "MainCamera", "place": [0, 0, -10], "Camera": {} })");
    const Ref<Object> eye = &Copy(*Packed("Camera"), nullptr);
    const Ref<InteractiveVideoContainer> window =
        Copy(*Packed("Prefabs/Templates/embedded/Window"), nullptr).Get<InteractiveVideoContainer>();
    const auto waysOut = [&] {
        std::vector<Button*> buttons = window->Owner().GetAllBelow<Button>();
        std::erase_if(buttons, [](const Button* button) { return button->Owner().NameText() != "Back"; });
        return buttons;
    };

    // The second id is between two invisible characters, as can happen when somebody copies an id from a chat.
    for (const char* id : {"Reading_1", "\u2068InteractiveEbooks_1\u2069", "Interactive3DBooksOCRData_1"}) {
        ASSERT_TRUE(window->Open(id, nullptr));
        EXPECT_FALSE(waysOut().empty());
        Run(3);
        ASSERT_EQ(waysOut().size(), 1u) << id; // a second header would cover a part of the first page
        Touch(waysOut()[0]->Owner());
        RunUntil([&] { return !window->IsOpen(); });
    }

    ASSERT_TRUE(window->Open("WordsGames_2", nullptr));
    RunUntil([&] { return bool(Camera::Main()->Target()); });
    Touch(waysOut()[0]->Owner());
    Run(0.1f);
    EXPECT_FALSE(window->IsOpen() || Camera::Main()->Target());
    window->Destroy();
    eye->Destroy();
}

TEST_F(InteractiveFilm, IconsHaveTheirPlacesAndGoByTheirNames)
{
    Play(Content("InteractiveVideoTemplate_1"));
    auto& overlay = *dynamic_cast<Component&>(*_activity).Find<InteractiveVideoOverlay>("Overlay");
    overlay._displaySize = {1000, 600};
    overlay.ShowIcon("first", "0", int(InteractiveIconPosition::Bottom_right), nullptr);
    overlay.ShowIcon("second", "here", int(InteractiveIconPosition::Middle_left), nullptr);
    const float across = Screen::IsWide() ? 400 : 350;
    EXPECT_LT(Distance(overlay.GetIcons()[0]->Anchored(), {across, -120}), 0.1f);
    EXPECT_LT(Distance(overlay.GetIcons()[1]->Anchored(), {-across, 0}), 0.1f);

    overlay.HideIcons("none");
    overlay.HideIcons("first");
    ASSERT_EQ(overlay.GetIcons().size(), 1u);
    EXPECT_EQ(overlay.GetIcons()[0]->NameText(), "second");
}
