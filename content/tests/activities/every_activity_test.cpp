#include "content/activity/activity_template.h"
#include "content/tests/at_home.h"
#include "content/video/stream_video_player.h"
#include "content/video/video_handler.h"
#include "content/video/vimeo_adapter.h"
#include "core/pictures/image_download_handler.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "engine/ui/input.h"
#include "engine/ui/slider.h"
#include "engine/video/video_player.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_manager.h"

namespace {

class EveryActivity : public AtHome {
protected:
    EveryActivity() : _audio(&Copy(*Packed("core/audio/AudioManager"), nullptr)), _pictures(&Make("Pictures", nullptr))
    {
        _pictures->Add<ImageDownloadHandler>();
    }
    ~EveryActivity() override
    {
        _audio->Destroy();
        _pictures->Destroy();
    }

    /// One item of each type that has a packed object.
    static std::vector<const ContentMetadata*> Contents()
    {
        std::vector<const ContentMetadata*> found;
        for (const ContentMetadata& content : Metadata()._allContentList()) {
            const std::string object =
                "packed:/Prefabs/Templates/" + std::string(NameOfType(content._contentType)) + ".json";
            const bool isNew = found.empty() || found.back()->_contentType != content._contentType;
            if (isNew && PlaysInTemplateScene(content._contentType) && Files::Exists(object))
                found.push_back(&content);
        }
        return found;
    }

    static void TapBack()
    {
        Input::InjectDown(FindObject("Film/Back")->WorldPosition().Flat());
        Run(0.04f);
        Input::InjectUp();
        Run(0.1f);
    }

private:
    Ref<Object> _audio, _pictures;
};

}

/// Opens and finishes one exercise of each template, and checks that the school gets the result. The tests of each
/// template check how a child plays the exercise.
TEST_F(EveryActivity, TemplatesComeAndGo)
{
    const auto contents = Contents();
    EXPECT_FALSE(contents.empty());
    for (const ContentMetadata* content : contents) {
        SCOPED_TRACE(content->_id);
        Handler::GetHandler(Lesson(), Item(content->_id), {}).Play();
        RunUntilIn("TemplateScene");
        IActivityTemplate* activity =
            AppLauncher::runningObject ? AppLauncher::runningObject->Get<IActivityTemplate>() : nullptr;
        ASSERT_TRUE(activity);
        bool isReady = false;
        activity->OnLoaded.Add(nullptr, [&] { isReady = true; });
        RunUntil([&] { return isReady; });
        activity->Finish();
        RunUntilIn("DeliverableContentsScene");
        EXPECT_EQ(Kept()._contents.Has(content->_id), content->_contentType != ContentType::WordsGames);
    }
}

TEST_F(EveryActivity, FilmsWaitForTheNetworkAndRunToTheirEnd)
{
    Handler::GetHandler(Lesson(), Item("Video_1"), {}).Play();
    Http::PretendOffline = true;
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Http::PretendOffline = false;
    Tap("Retry");
    RunUntilIn("DeliverableContentsScene");
    EXPECT_TRUE(Kept()._contents.Has("Video_1"));
}

TEST_F(EveryActivity, AFilmThatNeverComesIsLeftByTheBackKey)
{
    Handler::GetHandler(Lesson(), Item("Video_1"), {}).Play();
    Http::PretendOffline = true;
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Input::InjectKey(Key::Escape, true);
    RunUntilIn("DeliverableContentsScene");
    Input::InjectKey(Key::Escape, false);
    EXPECT_FALSE(Handler::IsPlaying());
    EXPECT_FALSE(Kept()._contents.Has("Video_1"));
    EXPECT_FALSE(UIManager::IsShowingUI<BufferingAnimationUI>());
    Http::PretendOffline = false;
}

TEST_F(EveryActivity, AFilmThatBreaksTwiceGoesOnWhereItWas)
{
    Handler::GetHandler(Lesson(), Item("Video_1"), {}).Play();
    RunUntilIn("VideoEngineScene");
    auto& film = *FindObject("Film")->Get<VideoPlayer>();
    RunUntil([&] { return film.Position() > 2; });
    Http::PretendOffline = true;
    for (int time = 0; time < 2; ++time) { // the second time at position 0, like a film that is being reopened
        film._happened.Raise(engine::VideoEvent::Failed);
        film.Stop();
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    }
    Http::PretendOffline = false;
    Tap("Retry");
    RunUntil([&] { return film.IsPlaying() && film.Position() > 0; });
    EXPECT_GT(film.Position(), 1.9f);
    RunUntilIn("DeliverableContentsScene");
}

TEST_F(EveryActivity, FilmsCanBeLeftAtAnyTime)
{
    for (const float after : {0.0f, 0.1f, 1.0f, 3.0f}) {
        Handler::GetHandler(Lesson(), Item("Video_1"), {}).Play();
        RunUntilIn("VideoEngineScene");
        Run(after);
        FindObject("Film/Back")->Get<Button>()->Click();
        RunUntilIn("DeliverableContentsScene");
        EXPECT_FALSE(Handler::IsPlaying());
    }
    EXPECT_FALSE(Kept()._contents.Has("Video_1"));
    EXPECT_FALSE(UIManager::IsShowingUI<BufferingAnimationUI>());
}

TEST_F(EveryActivity, AFilmThatWasWatchedCantBeLostByBack)
{
    Handler::GetHandler(Lesson(), Item("Video_1"), {}).Play();
    RunUntilIn("VideoEngineScene");
    const auto& film = *FindObject("Film")->Get<VideoPlayer>();
    RunUntil([&] { return film.IsPlaying(); });

    RunUntil([&] { return !film.IsPlaying(); });
    Run(0.2f);
    TapBack();
    RunUntilIn("DeliverableContentsScene");
    EXPECT_TRUE(Kept()._contents.Has("Video_1"));
}

TEST_F(EveryActivity, AFilmIsHeldAndGoesBackButNeverForward)
{
    Handler::GetHandler(Lesson(), Item("Video_1"), {}).Play();
    RunUntilIn("VideoEngineScene");
    auto& film = *FindObject("Film")->Get<VideoPlayer>();
    RunUntil([&] { return film.Position() > 2; });
    const Object& bar = *FindObject("Film")->Find("Controls/Bar");
    const auto press = [&](const char* control) { bar.Find(control)->Get<Button>()->Click(); };
    const auto seek = [&](float seconds) {
        bar.Find("Way/Seek")->Get<Slider>()->Set(seconds / film.Length());
        Run(0.3f);
    };
    press("Mute");
    EXPECT_TRUE(film.IsMuted() && bar.Find("Unmute")->IsOn() && !bar.Find("Mute")->IsOn());
    press("Unmute");
    EXPECT_FALSE(film.IsMuted());
    press("Pause");
    EXPECT_FALSE(film.IsPlaying());
    const float heldAt = film.Position();
    seek(heldAt + 1);
    EXPECT_NEAR(film.Position(), heldAt, 0.1f);
    seek(1);
    EXPECT_NEAR(film.Position(), 1, 0.2f);

    auto& player = *film.Get<StreamVideoPlayer>();
    player.OnRewindButtonPointerDown();
    RunUntil([&] { return film.Position() < 0.2f; });
    player.OnRewindButtonPointerUp();
    press("Play");
    RunUntil([&] { return film.Position() > 0.5f; });
    press("Pause");
    player.OnContentShown(); // an activity opens over the film; after it, the film goes on
    player.OnContentHide();
    EXPECT_TRUE(film.IsPlaying() && bar.Find("Pause")->IsOn() && !bar.Find("Play")->IsOn());

    Http::PretendOffline = true;
    film.Pause();
    film._happened.Raise(engine::VideoEvent::Stalled);
    Run(1.5f);
    EXPECT_TRUE(!film.IsPlaying() && UIManager::IsShowingUI<BufferingAnimationUI>());
    Http::PretendOffline = false;
    RunUntil([&] { return film.IsPlaying(); });
    press("Pause");
    FindObject("Film/Back")->Get<Button>()->Click();
    RunUntilIn("DeliverableContentsScene");
}

TEST_F(EveryActivity, FilmsAtAServiceAreLookedUpFirst)
{
    for (const auto& [id, lookUp] : {std::pair("Video_3", "films/vimeo"), {"Video_4", "films/youtube"}}) {
        SCOPED_TRACE(id);
        _door.Say(lookUp, R"({"error":"gone"})");
        Handler::GetHandler(Lesson(), Item(id), {}).Play();
        RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
        Tap("Ok");
        RunUntilIn("DeliverableContentsScene");
        EXPECT_FALSE(Kept()._contents.Has(id));

        Handler::GetHandler(Lesson(), Item(id), {}).Play();
        Http::PretendOffline = true;
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
        Http::PretendOffline = false;
        Tap("Retry");
        RunUntilIn("DeliverableContentsScene");
        EXPECT_TRUE(Kept()._contents.Has(id));
    }
}

static Routine LookUp(std::string url, std::optional<FilmAddress>* found)
{
    *found = co_await VimeoAdapter::RequestVideo(url);
}

TEST_F(EveryActivity, TheLookUpOfAnAdaptiveFilmTellsWhyItFailed)
{
    const std::string data = StorageAddresses::BucketUrl + "videos/cow.mp4";
    const std::string streams = R"({"play":{"progressive":[{}],"hls":{"link":")" + data + "\"}}}";
    const struct {
        std::string _url, _answer;
        int _failedFetches;
        std::string _failure;
    } cases[] = {
        {"", "", 0, "Vimeo URL is null or empty"},
        {"https://vimeo.com/lessons", "", 0, "[Vimeo] Invalid Vimeo URL"},
        {"1", R"({"error":"gone"})", 0, "Video could not be found"},
        {"1", R"({"user":{"account":"basic"}})", 0, "A basic account is not allowed to stream"},
        {"1", R"({"play":{}})", 0, "The video cannot be accessed"},
        {"1", streams, 3, ""},
        {"1", streams, 4, data},
    };
    for (const auto& [url, answer, failedFetches, failure] : cases) {
        _door.Say("vimeo/videos/1", answer);
        _door.Spoil(school::Fault::Page, "cow.mp4", failedFetches);
        std::optional<FilmAddress> found;
        _client->Start(LookUp(url, &found));
        RunUntil([&] { return found.has_value(); });
        EXPECT_EQ(found->_failure, failure);
        EXPECT_EQ(found->_address, failure.empty() ? data : "");
    }
}
