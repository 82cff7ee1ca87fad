#include "content/engines/mini_game_handler.h"
#include "content/play/item_done.h"
#include "content/tests/playing.h"
#include "engine/net/http.h"
#include "engine/storage/files.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/other_popups.h"
#include "shell/screens/scene_manager.h"
#include <zip.h>

using Http = engine::Http;

namespace {

/// An item that fails at the start, because it has no child object "Lamp". When the item is hidden, it reports that the
/// child has quit. Games do the same.
class Forgetful final : public Component {
public:
    SceneProgressDelegate _host;

private:
    void OnStart() override { Find("Lamp")->Show(); }
    void OnDisable() override { _host(GameplayProgress::Quit, 0, nullptr); }
    DESCRIBE(Forgetful, Component)
};
COMPONENT(Forgetful);

class Broken final : public Component {
    void OnFrame() override { Ref<Object>()->Show(); }
    DESCRIBE(Broken, Component)
};
COMPONENT(Broken);

class Bundled : public Playing {
protected:
    /// Puts a bundle with one packed object into the school's storage. The object should have the bundle's name.
    ContentMetadata Publish(const std::string& name, ContentType type, const std::string& object = "{}",
                            std::string objectName = "") const
    {
        const std::string path = _school.UploadFolder() + "/bucket/bundles/Android/" + name;
        Files::Write(path, "");
        zip* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        zip_source* source = zip_source_buffer(archive, object.data(), object.size(), 0);
        zip_file_add(archive, ("Games/" + (objectName.empty() ? name : objectName) + ".json").c_str(), source, 0);
        zip_close(archive);
        return ContentMetadata(name, type, "{bucket}bundles/Android/" + name);
    }
    school::KeptGame KeptGame() const
    {
        const school::Kept kept = _school.KeptOf(Maryam);
        const school::KeptGame* game = kept._games.Find("TestGame");
        return game ? *game : school::KeptGame();
    }
};

}

TEST_F(Bundled, AGameComesInABundleAndReportsCoinsAndWholeMinutes)
{
    const ContentMetadata game = Publish("TestGame", ContentType::MiniGames);
    GamePlayParams start;
    start._contentId = "TestGame";
    start._coinsCollected = 5;
    start._currentLevel = 2;
    for (const int seconds : {25, 85, 95, 145}) {
        Begin(Handler::GetHandler(game, {}, start));
        EXPECT_EQ(Scenes::Current(), "MiniGameEngineScene");
        EXPECT_EQ(_task->_contentObject->NameText(), "TestGame");
        EXPECT_EQ(_task->_paramsForGame->_coinsCollected, 5);
        Time::Scale = 60; // as a game might leave it
        Run(float(seconds) / 60);
        start._currentLevel = 3;
        End(GameplayProgress::Complete, &start);
        EXPECT_EQ(Time::Scale, 1);
        start._currentLevel = 2;
        RunUntilIn("DeliverableContentsScene");
    }
    EXPECT_EQ(_reported, "TestGame 5 coins 0 minutes level 3;TestGame 5 coins 1 minutes level 3;"
                         "TestGame 5 coins 2 minutes level 3;TestGame 5 coins 2 minutes level 3;");
}

/// The child needn't wait. The result is sent to the school later, with the next request.
TEST_F(Bundled, WithoutInternetTheChildGoesBackAndItsCoinsFollow)
{
    const ContentMetadata game = Publish("TestGame", ContentType::MiniGames);
    for (const int coins : {7, 9}) {
        Begin(Handler::GetHandler(game, {}, {"TestGame", 5}));
        EXPECT_EQ(_task->_paramsForGame->_coinsCollected, coins == 7 ? 5 : 7)
            << "with what the school doesn't know yet";
        Http::PretendOffline = true;
        const GamePlayParams result{"TestGame", coins};
        End(GameplayProgress::Quit, &result);
        RunUntilIn("DeliverableContentsScene");
        EXPECT_FALSE(UIManager::IsShowingUI<NoInternetPopup>());
        Http::PretendOffline = false;
    }
    School().GetRewards();
    RunUntilAnswered();
    EXPECT_EQ(KeptGame()._coins, 9);
}

TEST_F(Bundled, NothingOpensOnceTheChildHasLeftTheSceneThatAskedForIt)
{
    const ContentMetadata game = Publish("TestGame", ContentType::MiniGames);
    Handler::GetHandler(game, {}, GamePlayParams{"TestGame"}).Play();
    SceneManager::_instance().PushScene(StudentScene());
    Run(0.1f);
    EXPECT_FALSE(Handler::IsPlaying());
    RunUntilAnswered();
    Run(1);
    EXPECT_EQ(Scenes::Current(), "DeliverablesScene");
}

/// Another child signs in during a game. The first child's coins are sent to the school with the next request.
TEST_F(Bundled, CoinsAreSafeWhileTheChildStillPlays)
{
    const ContentMetadata game = Publish("TestGame", ContentType::MiniGames);
    Begin(Handler::GetHandler(game, {}, {"TestGame", 5}));
    Run(95);
    MiniGameHandler::ResultKept.Raise({"TestGame", 9, 0, 3});
    School().GetRewards();
    RunUntilAnswered();
    EXPECT_EQ(KeptGame()._coins, 0) << "the sitting goes on";

    QirelUtility::ForgetStudent();
    SignInAs(1051);
    Run(0.02f);
    School().GetRewards();
    RunUntilAnswered();
    EXPECT_EQ(KeptGame()._coins, 9);
    EXPECT_EQ(KeptGame()._level, 3);
    EXPECT_EQ(KeptGame()._minutes, 2);
    EXPECT_FALSE(_school.KeptOf(1051)._games.Has("TestGame"));
}

TEST_F(Bundled, ABrokenBundleIsAFailure)
{
    ContentMetadata content = Publish("Wrong", ContentType::Common_Practise, "{}", "Other");
    Files::Write(_school.UploadFolder() + "/bucket/bundles/Android/Torn", "no zip");
    for (const char* bundle : {"Wrong", "Torn", "Unheard"}) {
        content._url = std::string("bundles/Android/") + bundle;
        Handler::GetHandler(content, {}).Play();
        EXPECT_EQ(Message(), "KEY_DATA_ISSUE");
        EXPECT_FALSE(Handler::IsPlaying());
        PressOk();
        RunUntilIn("FreeplayCategories");
    }
    _errorsExpected += 2;
}

/// The item lacks something that it needs as soon as it begins.
TEST_F(Bundled, AnIncompleteItemIsAFailure)
{
    ContentPlayer::EngineSceneAction("CommonGameScene", [](const ContentPlayer::EngineTask& task) {
        Object& stage = Make("Stage", nullptr);
        stage.Add<Forgetful>()._host = task.Outcome();
        return &stage;
    });
    Handler::GetHandler(Publish("Half", ContentType::Common_Practise), {}).Play();
    EXPECT_EQ(Message(), "KEY_DATA_ISSUE");
    EXPECT_FALSE(Handler::IsPlaying());
    EXPECT_FALSE(FindObject("Stage"));
    PressOk();
    RunUntilIn("FreeplayCategories");
    ++_errorsExpected;
}

TEST_F(Bundled, AFaultOutsideAnItemDoesntKeepItFromBeginning)
{
    Object& header = Make("Header", nullptr);
    header.SurviveScenes();
    header.Add<Broken>();
    Begin(Handler::GetHandler(Publish("Whole", ContentType::Common_Practise), {}));
    Run(0.5f);
    EXPECT_TRUE(Handler::IsPlaying());
    header.Destroy();
    _errorsExpected = ErrorCount(); // one in each frame
}

TEST_F(Bundled, ItemsOfASequenceFollowEachOtherAndQuittingOneQuitsAll)
{
    const std::string items = R"({"ContentPlayer.QireloraParameters": {
        "gameplayMetadata": [{"_id": "MCQ_1", "_contentType": "MCQ"}, {"_id": "Game", "_contentType": "Common_Practise"},
                             {"_id": "CWG_1", "_contentType": "CWG"}],
        "gameplayObjects": [null, "Page", null]}, "children": [{"name": "Page"}]})";
    const ContentMetadata practice = Publish("TestPractice", ContentType::Qirelora_Practise, items);

    Begin(Handler::GetHandler(practice, {}));
    std::string played;
    for (int i = 0; i < 3; ++i) {
        played += _task->_metadata._id + (_task->_contentObject ? "+ " : " ");
        _task->_progressListener(_task->_metadata, GameplayProgress::Complete, i, nullptr);
        Run(0.1f);
    }
    EXPECT_EQ(played, "MCQ_1 Game+ CWG_1 ");
    EXPECT_TRUE(Handler::IsPlaying()) << "the child is praised first";
    UIManager::GetUI<WinScreenUI>()->OnClick();
    RunUntilIn("DeliverableContentsScene");

    *Metadata().GetContentMetadata("MCQ_1") = practice;
    Begin(Handler::GetHandler(Lesson(Status::STARTED), Item("MCQ_1"), {}));
    ContentPlayer::ItemDone.Raise();
    End(GameplayProgress::Complete);
    Run(0.1f);
    EXPECT_EQ(_task->_metadata._id, "Game");
    End(GameplayProgress::Quit);
    RunUntilIn("DeliverableContentsScene");
    EXPECT_FALSE(Handler::IsPlaying());
    School().GetRewards();
    RunUntilAnswered();
    EXPECT_FALSE(Kept()._contents.Has("MCQ_1")) << "it is done with its last item only";
}
