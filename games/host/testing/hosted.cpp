#include "games/host/testing/hosted.h"
#include "engine/storage/files.h"
#include "games/host/screens/game_headers.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/screens/loading_ui.h"
#include <fmt/format.h>
#include <zip.h>

constexpr std::string_view SmallGame = R"({
    "UIController": {},
    "MTPMainmenu": { "SplashScene": "Splash", "GamePlayScene": "Play" },
    "children": [
        { "name": "Camera", "tag": "MainCamera", "Camera": {} },
        { "use": "Games/Kit/Splash", "change": { "Start": { "Button": { "click": "MTPMainmenu.OnClickStart" } } } },
        { "name": "Play", "hidden": true } ]
})";

static void PublishBundle(const std::string& path, const std::string& file, std::string_view text)
{
    Files::Write(path, "");
    zip* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    zip_file_add(archive, file.c_str(), zip_source_buffer(archive, text.data(), text.size(), 0), 0);
    zip_close(archive);
}

Hosted::Hosted(std::string_view game, ServiceMaker<IStudentService>::Make student) : AtHome(student)
{
    PublishBundle(_school.UploadFolder() + "/bucket/bundles/Android/" + Id, std::string(Id) + ".json",
                  game.empty() ? std::string(SmallGame) : fmt::format(R"({{ "use": "{}" }})", game));
    _wholeRun = {&Make("Timer", nullptr).Add<GameScreenTimer>().Owner(),
                 &Make("Audio", nullptr).Add<MiniGameAudioManager>().Owner()};
}

Hosted::~Hosted()
{
    for (const Ref<Object>& object : _wholeRun)
        object->Destroy();
}

void Hosted::OpenPath()
{
    SceneManager::_instance().PushScene(GamesPathScene());
    Back();
}

void Hosted::Back()
{
    RunUntilIn("GamesPathScene");
    RunUntil([] { return !Place(0)._aGame._gameId.empty(); });
    RunUntilAnswered();
    UIManager::DestroyUI<LoadingUI>();
}

AGameController& Hosted::Place(int index)
{
    return *FindObject("Games/Path/Way/Term1/Game" + std::to_string(index + 1))->Get<AGameController>();
}

void Hosted::StartGame()
{
    Place(0).Owner().Get<Button>()->Click();
    RunUntil([] { return UIManager::IsShowingUI<SplashHeader>(); });
    Run(0.5f);
}

void Hosted::Press(std::string_view button)
{
    Tap(button);
    Run(0.5f);
}

void Hosted::Play()
{
    Game().Find<Button>("Splash/Start")->Click();
    Run(0.1f);
}

void Hosted::AllowMinutes(int minutes, int restFrom, int restUntil)
{
    GameScreenTimer::_fetchGameScreenData.Raise({minutes, {{restFrom, restUntil}}});
}
