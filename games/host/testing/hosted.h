#pragma once
#include "backend/student/student_service_impl.h"
#include "content/tests/at_home.h"
#include "engine/ui/devices/hand.h"
#include "games/host/ui_controller.h"
#include "home/games_path/a_game_controller.h"

/// Base of tests in which a child opens a game from the games path, the map where children open games. The tested game
/// is the first one on the path. The constructor gets the name of its packed object (a prefab in JSON), as in
/// Hosted("Games/cue_sports/CueSportsBilliard"); without a name, the game is a small one made for tests.
class Hosted : public AtHome {
protected:
    template <class T>
    static std::shared_ptr<IStudentService> New()
    {
        return std::make_shared<T>();
    }
    explicit Hosted(std::string_view game = {}, ServiceMaker<IStudentService>::Make student = &New<StudentServiceImpl>);
    ~Hosted() override;

    void OpenPath();
    static AGameController& Place(int index); // a game of the first school term; 0 is the first on the path
    void WaitForPath();                       // also waits until the school has answered all requests
    void StartGame(); // opens the game on the path, and waits until its splash (start screen) is shown
    void Play();      // presses start on the splash
    void Press(std::string_view button); // presses a button of the popup or screen in front

    // ---- what a finger does; for strokes, long presses and a second finger, use the engine's Hand ----
    /// Returns the object with this name, or null if no finger can reach it. The name can include the object's parents,
    /// as in "Panel/Leave".
    static Object* Reachable(std::string_view path);
    static void Touch(std::string_view path); // fails the test if no finger can reach it
    static void Fiddle(float seconds);        // touches things at random for this many seconds, or until the game ends
    void LeaveByFinger();                     // goes back to the path, from wherever the child is
    static std::string TitleOfResult();       // the title of the popup after a round
    void SitOnceMore(); // plays again, but wins nothing; fails the test if the school doesn't keep the earlier result
    /// Saves a picture of the screen under this name, if the test runs with a folder for pictures:
    /// PICTURES=out/stack SIZE=1280x576 build/playing_happy_stack_test
    static void Look(std::string_view name);

    static void OpenStore() { GameStore::Open(Maryam, Id); } // lets a test store something before the game starts
    static bool IsInGame() { return MiniGameHandler::instance(); }
    static UIController& Game() { return *UIController::_uiController; }
    school::KeptGame KeptOfGame() const; // the result that the school has received; call it after the game has ended
    // Sets how many minutes the child may play. Between the hours restFrom and restUntil, the child may not play at
    // all.
    static void AllowMinutes(int minutes, int restFrom = 0, int restUntil = 0);

    static constexpr const char* Id = "GP0020"; // the content id that every tested game gets

private:
    /// The objects that count the playing time and play the sounds. The app keeps them until it ends, but a test
    /// removes them at its end.
    std::vector<Ref<Object>> _wholeRun;
};
