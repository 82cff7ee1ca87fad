#include "games/host/testing/hosted.h"
#include "backend/tests/patience.h"
#include "engine/app/main_loop.h"
#include "engine/scene/screen.h"
#include "engine/storage/files.h"
#include "games/host/screens/game_headers.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/screens/loading_ui.h"
#include "tests/driver/driver.h"
#include "tests/driver/onlooker.h"
#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>
#include <zip.h>

constexpr std::string_view SmallGame = R"({
    "UIController": { "hasControllers": true },
    "make_ten.MTPMainmenu": { "SplashScene": "Splash", "GamePlayScene": "Play" },
    "children": [
        { "name": "Camera", "tag": "MainCamera", "Camera": {} },
        { "use": "Games/Kit/Splash", "change": { "Start": { "Button": { "click": "make_ten.MTPMainmenu.OnClickStart" } } } },
        { "name": "Play", "hidden": true, "CommonUserController": { "includeGyro": true } } ]
})";

static std::string BundleOf(std::string_view game)
{
    if (game.empty())
        return std::string(SmallGame);
    if (!Packed(game))
        throw std::runtime_error(fmt::format("there is no assets/{}.json", game));
    return fmt::format(R"({{ "use": "{}" }})", game);
}

static void PublishBundle(const std::string& path, const std::string& file, std::string_view text)
{
    Files::Write(path, "");
    zip* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    zip_file_add(archive, file.c_str(), zip_source_buffer(archive, text.data(), text.size(), 0), 0);
    zip_close(archive);
}

static void OpenWindow()
{
    int width = 1024, height = 768;
    if (const char* size = std::getenv("SIZE"))
        std::sscanf(size, "%dx%d", &width, &height);
    static const bool isOpen = MainLoop::Open(width, height, false);
    ASSERT_TRUE(isOpen);
}

/// Makes every run have the same frames and the same random numbers, however busy the machine is. To try other random
/// numbers: SEED=7 build/playing_happy_stack_test
static auto Repeatable(ServiceMaker<IStudentService>::Make student)
{
    Patience = std::chrono::seconds(20);
    const char* seed = std::getenv("SEED");
    Random::Seed(seed ? std::atoi(seed) : 1);
    return student;
}

Hosted::Hosted(std::string_view game, ServiceMaker<IStudentService>::Make student) : AtHome(Repeatable(student))
{
    if (std::getenv("PICTURES"))
        OpenWindow();
    PublishBundle(_school.UploadFolder() + "/bucket/bundles/Android/" + Id, std::string(Id) + ".json", BundleOf(game));
    _wholeRun = {&Make("Timer", nullptr).Add<GameScreenTimer>().Owner(), &GameAudio().Owner()};
}

Hosted::~Hosted()
{
    Patience = UsualPatience;
    for (const int finger : {0, 1}) // one that stayed down would spoil the next test's first tap
        if (Hand::IsPressing(finger))
            Hand::Release(finger);
    for (const Ref<Object>& object : _wholeRun)
        object->Destroy();
}

void Hosted::OpenPath()
{
    SceneManager::_instance().PushScene(GamesPathScene());
    Run(0.05f); // else it may still be the path from before
    WaitForPath();
}

void Hosted::WaitForPath()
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
    if (Reachable("Retry")) // "no internet" covers the path
        Press("Retry");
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
    Touch("Start");
    Run(0.1f);
}

void Hosted::AllowMinutes(int minutes, int restFrom, int restUntil)
{
    GameScreenTimer::_fetchGameScreenData.Raise({minutes, {{restFrom, restUntil}}});
}

school::KeptGame Hosted::KeptOfGame() const
{
    if (const school::KeptGame* kept = _school.KeptOf(Maryam)._games.Find(Id))
        return *kept;
    ADD_FAILURE() << "the school hears of a game when the child has left it: LeaveByFinger()";
    return {};
}

// ---- by finger ----

Object* Hosted::Reachable(std::string_view path)
{
    Object* found = Onlooker::Find(path);
    return found && Hand::CanReach(*found) ? found : nullptr;
}

void Hosted::Touch(std::string_view path)
{
    const Object* found = Reachable(path);
    ASSERT_TRUE(found) << "no finger reaches " << path << " in\n" << Onlooker::Tree();
    Hand::Tap(Hand::Middle(*found));
}

static void TouchAnything()
{
    const std::vector<Object*> touchable = Onlooker::Touchable();
    const auto somewhere = [&] {
        if (touchable.empty() || Random::Chance(0.4f))
            return Point{Random::Number(0, Screen::Width()), Random::Number(0, Screen::Height())};
        return Hand::Middle(*touchable[size_t(Random::Whole(0, int(touchable.size())))]);
    };
    const Point from = somewhere(), to = somewhere();
    if (Random::Chance(0.3f))
        Hand::Drag(from, to, Random::Number(0.05f, 0.6f));
    else
        Hand::Hold(from, Random::Chance(0.2f) ? 1 : 0);
}

void Hosted::Fiddle(float seconds)
{
    for (const double until = Time::UnscaledNow() + seconds; IsInGame() && Time::UnscaledNow() < until;) {
        TouchAnything();
        Run(Random::Number(0, 0.4f));
    }
}

void Hosted::LeaveByFinger()
{
    constexpr const char* WaysOut[] = {"ExitGamePopup/Popup/Panel/Yes", "Ok", "Leave", "Close", "Back", "Pause"};
    for (int taps = 0; taps < 40 && IsInGame(); ++taps) {
        const auto way = std::ranges::find_if(WaysOut, [](const char* name) { return Reachable(name); });
        way != std::end(WaysOut) ? Touch(*way) : TouchAnything();
        Run(0.6f);
    }
    ASSERT_FALSE(IsInGame()) << "no way out of\n" << Onlooker::Tree();
    WaitForPath();
}

std::string Hosted::TitleOfResult()
{
    const Object* title = Onlooker::Find("Popup/Panel/Title");
    return title ? Onlooker::TextOf(*title) : "";
}

/// The small school logs an error if the app sends a lower result than before. The small school itself keeps the best
/// result, but a real school may keep the last.
void Hosted::SitOnceMore()
{
    const school::KeptGame before = KeptOfGame();
    StartGame();
    EXPECT_EQ(BaseGameBehaviour::InputParameters()._currentLevel, before._level);
    Play();
    Run(1);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, before._coins);
    EXPECT_EQ(KeptOfGame()._level, before._level);
}

void Hosted::Look(std::string_view name)
{
    if (const char* folder = std::getenv("PICTURES"))
        Driver::SavePicture(fmt::format("{}/{}.png", folder, name));
}
