#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "core/pictures/image_cache.h"
#include "core/pictures/image_download_handler.h"
#include "engine/storage/settings.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "home/profiles/change_avatar_adapter.h"
#include "home/profiles/change_avatar_ui.h"
#include "home/profiles/grade_dropdown_menu_item.h"
#include "home/rewards/app_header_rewards.h"
#include "home/rewards/reward_system_listener.h"
#include "home/support/support_channel.h"
#include "home/support/support_channel_manager.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/tests/on_screen.h"

namespace {

class AroundHome : public OnScreen {
protected:
    AroundHome()
    {
        for (const char* scene : {"DeliverablesScene", "GamesPathScene", "DeliverableContentsScene"})
            Pack(std::string("Scenes/") + scene, "[]");
    }
    ~AroundHome() override { ForgetPacked(); }
    template <class Loader>
    static void Go(Loader scene)
    {
        SceneManager::_instance().PushScene(std::move(scene));
        Run(0.1f);
    }
};

}

TEST_F(AroundHome, HelpIsOnHomeScreensUntilItIsDismissed)
{
    Object& help = Copy(*Packed("home/support/SupportChannel"), nullptr);
    const Object& button = *help.Find("Support");
    Run(0.02f);
    const struct {
        const char* _case;
        Function<void()> _go;
        bool _isShown;
    } rows[] = {
        {"home", [] { Go(StudentScene()); }, true},
        {"lesson", [] { Go(NormalDeliverableContentsScene({}, {})); }, false},
        {"games", [] { Go(GamesPathScene()); }, true},
        {"dismissed", [&] { button.Get<SupportChannel>()->Dismiss(); }, false},
        {"home again", [] { Go(StudentScene()); }, false},
        {"another child", [] { QirelUtility::_studentForgotten.Raise(), Go(StudentScene()); }, true},
    };
    for (const auto& row : rows) {
        row._go();
        EXPECT_EQ(button.IsShown(), row._isShown) << row._case;
    }
    help.Destroy();
}

TEST_F(AroundHome, TheChildsPictureIsAskedForAgainWhenAScreenHasDroppedIt)
{
    Make("Pictures", nullptr).Add<ImageDownloadHandler>();
    SignInAs(1001);
    School()._currentStudent->_avatar = "https://storage.example.com/avatars/2.png";
    Pack("Test/Child", R"({"rect": [10, 10], "Image": {}, "ImageCache": {}, "Avatar": {"imageCache": "."}})");
    _door.Spoil(school::Fault::Page, "avatars/2.png");
    Object& child = Copy(*Packed("Test/Child"), nullptr);
    Run(0.1f);
    RunUntilAnswered();
    Run(0.1f);
    EXPECT_FALSE(child.Get<ImageCache>()->_loadedTexture);

    child.Hide();
    child.Show();
    RunUntil([&] { return bool(child.Get<ImageCache>()->_loadedTexture); });
    child.Destroy();
    ImageDownloadHandler::instance()->Destroy();
}

TEST_F(AroundHome, TheLongListOfPicturesSendsWhatIsTapped)
{
    SignInAs(1001);
    IStudentService& student = School();
    student._currentStudent->_avatar = "https://storage.example.com/avatars/2.png";
    Object& screen = Make("Screen", nullptr);
    screen.SetSize({2048, 1536});
    auto& list = *Copy(*Packed("home/profiles/Pictures"), &screen).Get<ChangeAvatarAdapter>();
    Run(0.02f);
    std::vector<std::string> avatars;
    for (int i = 1; i <= 4; ++i)
        avatars.push_back("https://storage.example.com/avatars/" + std::to_string(i) + ".png");
    list.OnDataRetrieved(avatars);
    list.RemoveItemsFrom(3, 9);
    list.AddItemsAt(0, {avatars[3]});
    Run(0.1f);
    const auto ticks = [&] {
        std::string all;
        for (int i = 0; i < list.CellCount(); ++i)
            all += list.ShownCell(i)->Find("TickMark")->IsShown() ? '+' : '-';
        return all;
    };
    EXPECT_EQ(ticks(), "--+-") << "the fourth, the first, the second, the third";
    Run(1.1f);
    list.ShownCell(3)->Get<Button>()->Click();
    RunUntil([&] { return student._currentStudent->_avatar.ends_with("3.png"); });
    EXPECT_EQ(ticks(), "---+");
    screen.Destroy();
}

TEST_F(AroundHome, StarsAreCountedWhenTheirCelebrationIsOver)
{
    auto& rewards = Make("Rewards", nullptr).Add<RewardSystemListener>();
    Pack("Test/Stars", R"({"AppHeaderRewards": {"totalEarndStars": "Number"},
                           "children": [{"name": "Number", "rect": [100, 50], "Text": {}}]})");
    Object& header = Copy(*Packed("Test/Stars"), nullptr);
    Run(0.02f);
    School()._studentReward = BackendResponse::Rewards{12, 3, {}};
    rewards._updateUIEvent.Raise();
    EXPECT_EQ(header.Find<Text>("Number")->Written(), "15");
    header.Destroy();
    rewards.Destroy();
}

TEST_F(AroundHome, AChosenGradeIsRemembered)
{
    auto& grade = *Copy(*Packed("home/profiles/Grade"), nullptr).Get<GradeDropdownMenuItem>();
    grade.thisProfile._gradeName = "Grade 1";
    grade.SetGradeData({"pictures/icons/book"}, "Grade 1");
    grade.MarkBaseGrade();
    grade.SetSelected();
    EXPECT_EQ(grade.Find<Text>("Name")->Written(), "Grade 1");
    EXPECT_TRUE(grade.Find("Own")->IsShown());
    EXPECT_EQ(Settings::GetText("SelectedGrade"), "Grade 1");
    grade.Destroy();
}

TEST_F(AroundHome, AChosenPictureThatTheSchoolRefusesIsTakenBack)
{
    bool isReady = false;
    IMetadataService& metadata = Metadata();
    metadata._initializationEvent.Add(nullptr, [&] { isReady = true; });
    metadata.Initialize(*_client);
    RunUntil([&] { return isReady; });
    metadata._initializationEvent.RemoveAll();
    IStudentService& student = School();
    SignInAs(1001);
    student._currentStudent->_avatar = "https://storage.example.com/avatars/2.png";

    Go(StudentScene());
    Go(AvatarScene());
    const auto pictures = FindObject("Avatars")->GetAllBelow<AvatarPrefab>();
    ASSERT_EQ(pictures.size(), metadata._avatars().size());
    const auto chosen = [&] {
        std::string ticked;
        for (const AvatarPrefab* picture : pictures)
            if (picture->Find("Tick")->IsShown())
                ticked += picture->Url().substr(picture->Url().rfind('/') + 1);
        return ticked;
    };
    EXPECT_EQ(chosen(), "2.png");

    _door.Spoil(school::Fault::Nonsense, "update");
    pictures[2]->OnClick();
    RunUntil([&] { return chosen() == "3.png"; });
    RunUntil([&] { return chosen() == "2.png"; });
    pictures[2]->OnClick();
    RunUntil([&] { return student._currentStudent->_avatar.ends_with("3.png"); });
    EXPECT_EQ(chosen(), "3.png");
    EXPECT_EQ(student._currentStudent->AvatarUrl(), pictures[2]->Url());
}
