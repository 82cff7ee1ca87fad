#pragma once
#include "backend/student/student_service_impl.h"
#include "content/tests/at_home.h"
#include "engine/ui/devices/hand.h"
#include "games/host/ui_controller.h"
#include "home/games_path/a_game_controller.h"

/// A child on the games path. Its first game comes in a bundle, as all games do: a small one of the test, or the named
/// packed object: Hosted("Games/cue_sports/CueSportsBilliard").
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
    static AGameController& Place(int index); // of the first term
    void Back();                              // until the path is there again, with the school's answers
    void StartGame();                         // from the path: until its splash shows
    void Play();                              // from the splash
    void Press(std::string_view button);      // of what lies in front

    // ---- by finger; the engine's Hand has strokes, holds and a second finger ----
    static Object* Reachable(std::string_view path); // "Start", "Panel/Leave"; none if no finger gets there
    static void Touch(std::string_view path);        // a failure if none does
    static void Fiddle(float seconds);               // as small children do; stops when the game has ended
    void LeaveByFinger();                            // from wherever the child is, back to the path
    static std::string TitleOfResult();              // of the popup after a round
    void SitOnceMore();                              // and win nothing: the school must hear of no less than before
    /// PICTURES=out/stack SIZE=1280x576 build/playing_happy_stack_test saves what is on the screen at each of these.
    static void Look(std::string_view name);

    static void OpenStore() { GameStore::Open(Maryam, Id); } // to put something there before the game starts
    static bool IsInGame() { return MiniGameHandler::instance(); }
    static UIController& Game() { return *UIController::_uiController; }
    school::KeptGame KeptOfGame() const; // what the school has heard, once the child has left
    static void AllowMinutes(int minutes, int restFrom = 0, int restUntil = 0); // hours

    static constexpr const char* Id = "GP0020"; // whichever game it is

private:
    std::vector<Ref<Object>> _wholeRun;
};
