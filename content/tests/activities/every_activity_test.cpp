#include "backend/client/servers.h"
#include "content/activity/activity_template.h"
#include "content/tests/at_home.h"
#include "core/pictures/image_download_handler.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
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

private:
    Ref<Object> _audio, _pictures;
};

}

/// From the tap on its card to the school's answer. How a child plays it is tried beside each template.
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
        EXPECT_TRUE(Kept()._contents.Has(content->_id));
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

TEST_F(EveryActivity, AnAdaptiveFilmIsLookedUpFirst)
{
    Servers servers = Servers::Current();
    servers._addresses["vimeo"] = _school._address + "vimeo/";
    Servers::Use(servers);
    ContentMetadata film = *Metadata().GetContentMetadata("Video_1");
    film._adaptiveVideoUrl = "https://vimeo.com/123456";
    const std::string data = StorageAddresses::BucketUrl + "videos/cow.mp4";
    _door.Say("vimeo/videos/123456", R"({"play":{"hls":{"link":")" + data + "\"}}}");
    Handler::GetHandler(film, {}).Play();
    RunUntilIn("VideoEngineScene");
    RunUntilIn("DeliverableContentsScene");

    _door.Say("vimeo/videos/123456", R"({"error":"gone"})");
    Handler::GetHandler(film, {}).Play();
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    Tap("Ok");
    RunUntilIn("DeliverableContentsScene");
}
