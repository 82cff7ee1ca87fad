#include "backend/services/metadata_service.h"
#include "content/feedback/audio_play_slider.h"
#include "content/feedback/dotted_line.h"
#include "content/feedback/feedback_object.h"
#include "content/feedback/feedback_ui_for_content.h"
#include "content/feedback/reading_popup.h"
#include "content/feedback/reading_popup_component.h"
#include "content/feedback/score_stars_resolver.h"
#include "content/header/hud_behaviors.h"
#include "content/header/templates_hud.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "core/pictures/image_download_handler.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "shell/tests/on_screen.h"

namespace {

constexpr const char* Praise = "Qirelora-VO/Feedbacks/praise01.mp3";
constexpr const char* Story = "Qirelora-VO/Stories/lost_sock.mp3";

class Spoken : public OnScreen {
protected:
    Spoken() : _audio(Copy(*Packed("core/audio/AudioManager"), nullptr).Get<AudioManager>())
    {
        Make("Pictures", &_audio->Owner()).Add<ImageDownloadHandler>();
        bool isReady = false;
        Metadata()._initializationEvent.Add(nullptr, [&] { isReady = true; });
        Metadata().Initialize(*_client);
        RunUntil([&] { return isReady; });
        Metadata()._initializationEvent.RemoveAll();
    }
    ~Spoken() override
    {
        _place->DestroyNow();
        RunUntilAnswered();
        _audio->Owner().DestroyNow();
    }
    static std::string Address(const char* voice) { return StorageAddresses::OfFile(voice); }

    FeedbackUIForContent& Say(const char* text, const char* voice, bool touchAllowed = false)
    {
        ActivityFeedback feedback;
        feedback._text = text;
        feedback._audioName = voice;
        auto& popup = UIManager::LoadUI<FeedbackUIForContent>(true);
        popup.ShowTextFeedback(&feedback, [this] { ++_ends; }, touchAllowed);
        return popup;
    }

    Ref<AudioManager> _audio;
    Ref<Object> _place = &Make("Place", nullptr);
    int _ends = 0;
};

}

TEST_F(Spoken, FeedbackEndsWithItsVoice)
{
    const Ref<FeedbackUIForContent> popup = &Say("b", Praise);
    RunUntil([&] { return _audio->IsFeedbackSourcePlaying(); });
    EXPECT_EQ(_ends, 0);
    EXPECT_EQ(Says("Title"), "b");
    RunUntil([&] { return _ends == 1; });
    Run(0.4f);
    EXPECT_FALSE(popup);
}

TEST_F(Spoken, FeedbackGoesOnWhenItsVoiceIsCutOff)
{
    Say("b", Praise);
    RunUntil([&] { return _audio->IsFeedbackSourcePlaying(); });
    _audio->StopFeedbackSfx();
    Run(0.1f);
    EXPECT_EQ(_ends, 1);
}

TEST_F(Spoken, FeedbackWithoutVoiceCanBeRead)
{
    Say("b", "");
    Run(2.9f);
    EXPECT_EQ(_ends, 0);
    Run(0.2f);
    EXPECT_EQ(_ends, 1);
    Run(0.5f);

    const auto& silent = Say("", "", true);
    EXPECT_FALSE(silent.Find("Panel")->IsShown());
    EXPECT_EQ(silent.Find("Night")->Get<Graphic>()->Opacity(), 0);
    EXPECT_FALSE(silent.Find("Night")->Get<Graphic>()->_takesTouches);
}

TEST_F(Spoken, FeedbackMayHaveALookOfItsOwn)
{
    Pack("Test/Panel", R"({ "hidden": true, "rect": [50, 50, 400, 300],
        "FeedbackObject": { "text": "Took", "feedbackTxt": "Words", "image": "Face" },
        "children": [ { "name": "Took", "Text": {} }, { "name": "Words", "Text": {} }, { "name": "Face", "Image": {} } ] })");
    Object& panel = Copy(*Packed("Test/Panel"), _place.Get());
    auto& look = *panel.Get<FeedbackObject>();
    const Texture owl = Texture::Of({"pictures/owl"});
    look.SetText("1:05");
    look.SetFeedbackText("b");
    look.SetSprite(owl);
    EXPECT_EQ(look.Text() + look.FeedbackText(), "1:05b");
    EXPECT_TRUE(look.Sprite() == owl);

    const ActivityFeedback feedback;
    auto& popup = UIManager::LoadUI<FeedbackUIForContent>(true);
    popup.ShowCustomUIFeedback(&feedback, panel, [this] { ++_ends; });
    EXPECT_TRUE(panel.IsShown());
    EXPECT_EQ(popup.Owner().GetBelow<FeedbackObject>(), &look);
    Run(3.1f);
    EXPECT_EQ(_ends, 1);
}

TEST_F(Spoken, TheHeaderOfFlashCardsHasAnOwlOrAnInstruction)
{
    auto& header = *Copy(*Packed("Prefabs/TemplatesCommon/TemplatesHud"), _place.Get()).Get<TemplatesHud>();
    const auto shown = [&] {
        std::string parts;
        for (const char* part : {"Owl", "Line/Sound", "Back"})
            parts += header.Find(part)->IsOn() ? '+' : '-';
        return parts;
    };
    int backs = 0;
    const auto listen = [&](HudEvent event) { backs += event == HudEvent::BACK; };
    header.Populate(listen);
    EXPECT_EQ(shown(), "+-+");
    header.Populate({"", "a {0}", Praise, ""}, listen);
    EXPECT_EQ(shown(), "-++");
    EXPECT_EQ(header.Find<engine::Text>("Line/Words")->Written(), "a  ...... ");
    header.OnBackButtonClick();
    EXPECT_EQ(backs, 1);
    _audio->StopFeedbackSfx();
    header.OnSoundButtonClick();
    RunUntil([&] { return _audio->IsFeedbackSourcePlaying(); });
    header.BackButtonState(false);
    EXPECT_EQ(shown(), "-+-");
}

TEST_F(Spoken, EachKindOfReadingHasItsView)
{
    auto& readings = _place->Add<ReadingPopupComponent>();
    readings.ShowReading("", *_place);
    readings.ShowReading("nothing of this name", *_place);
    readings.ShowReading("no STATIC page either", *_place);
    EXPECT_FALSE(_place->GetBelow<ReadingPopup>());

    const struct {
        const char* _id;
        const char* _view;
    } cases[] = {{"story_lost_sock", "Text"}, {"picture_lost_sock", "Picture"}, {"static_shy_duck", "Document"}};
    for (const auto& [id, view] : cases) {
        readings.ShowReading(id, *_place);
        auto popup = _place->GetBelow<ReadingPopup>();
        ASSERT_TRUE(popup) << id;
        for (const char* each : {"Text", "Picture", "Document"})
            EXPECT_EQ(popup->Find("Panel")->Find(each)->IsOn(), each == std::string(view)) << id << each;
        EXPECT_EQ(popup->Find("Panel/Sound")->IsOn(), view != std::string("Document"));

        popup->OnCloseButtonClick();
        readings.ShowReading("nothing of this name", *_place);
        EXPECT_FALSE(popup->IsShown()) << "a page without reading must not show that of the last one";
        readings.ShowReading(id, *_place);
        EXPECT_TRUE(popup->IsShown());
    }
    const Object& loading = *_place->GetBelow<ReadingPopup>()->Find("Panel/Loading");
    EXPECT_TRUE(loading.IsOn());
    RunUntil([&] { return !loading.IsOn(); });
}

TEST_F(Spoken, ARecordingIsPausedMovedAndHeardToItsEnd)
{
    auto& header = *Copy(*Packed("Prefabs/TemplatesCommon/ListeningHeader"), _place.Get()).Get<ListeningHudBehavior>();
    auto& player = *header.audioPlayer;
    auto& slider = *player.Find<Slider>("Way");
    auto& play = *player.Find<Toggle>("Play");
    std::string heard;
    header.OnHudEvent.Add(nullptr, [&](HudEvent event) {
        const bool plays = event == HudEvent::AUDIO_LISTENING_START;
        heard += plays ? "start " : event == HudEvent::AUDIO_LISTENING_STOP ? "stop " : "end ";
        EXPECT_EQ(header.soundButton->_usable, !plays);
    });
    auto model = std::make_shared<ListeningHudModel>();
    model->listeningAudio = Address(Story);
    header.Initialize(model);
    Run(0.05f);

    play.Set(true);
    RunUntil([&] { return player.SliderValue() > 1; });
    EXPECT_GT(player.SliderMaxValue(), 5) << "as long as the recording";
    EXPECT_EQ(player.SliderMinValue(), 0);
    EXPECT_FALSE(slider._usable);

    // Feedback interrupts the recording. After the feedback, the child can move the slider and play on from there.
    VoiceOverHandler::instance()->PlayVO(Address(Praise));
    RunUntil([&] { return _audio->IsFeedbackSourcePlaying(); });
    Run(0.05f);
    EXPECT_EQ(heard, "start stop ");
    EXPECT_FALSE(play._usable);
    _audio->StopFeedbackSfx();
    Run(0.05f);
    EXPECT_TRUE(play._usable && slider._usable);

    header.Refresh(); // the next page, about the same recording
    EXPECT_GT(player.SliderValue(), 1);
    const float almost = player.SliderMaxValue() - 1;
    slider.Set(almost);
    play.Set(true);
    Run(0.2f);
    EXPECT_NEAR(player.SliderValue(), almost + 0.2f, 0.1f);

    RunUntil([&] { return heard == "start stop start end "; });
    EXPECT_FALSE(play.Value());
    Run(0.15f);
    EXPECT_EQ(player.SliderValue(), 0);
    EXPECT_TRUE(slider._usable);

    play.Set(true);
    RunUntil([&] { return player.SliderValue() > 0.5f; });
    _audio->StopAudioPlayer();
    Run(0.05f);
    EXPECT_TRUE(!play.Value() && header.soundButton->_usable) << "nothing stays dead";
    play.Set(true);
    RunUntil([&] { return player.SliderValue() > 1; });
    header.Do(HudCommand::RESET_AUDIO_PLAY_SLIDER);
    Run(0.2f);
    EXPECT_FALSE(_audio->IsAudioPlayerPlaying() || play.Value());
    EXPECT_EQ(player.SliderValue(), 0);
    EXPECT_TRUE(header.soundButton->_usable);
}

TEST_F(Spoken, DotsOnALine)
{
    auto& line = _place->Add<QireloraDottedLine>();
    line.SetDotsCount(3).SetImageSize({10, 10}).SetPoints({100, 0}, {100, 100}).DrawDottedLine();
    const Object& dots = *line.GetCurrentLine();
    ASSERT_EQ(dots.ChildCount(), 8u);
    EXPECT_NEAR(dots.Child(0).WorldPosition()._y, 0, 0.01f);
    EXPECT_NEAR(dots.Child(7).WorldPosition()._y, 87.5f, 0.01f);
    EXPECT_NEAR(dots.Child(7).WorldPosition()._x, 100, 0.01f);
    EXPECT_NEAR(dots.Child(7).Angles()._z, 90, 0.01f);
    line.SetPoints({5, 5}, {5, 5}).DrawDottedLine();
    EXPECT_EQ(line.GetCurrentLine()->ChildCount(), 0u);
}

TEST(Stars, ForAScore)
{
    const struct {
        int _score, _stars;
    } cases[] = {{0, 0}, {1, 1}, {50, 1}, {51, 2}, {85, 2}, {86, 3}, {100, 3}};
    for (const auto& [score, stars] : cases)
        EXPECT_EQ(ScoreStarsResolver::StarsForScore(score), stars) << score;
}
