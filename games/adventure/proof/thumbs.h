#pragma once
#include "engine/core.h"

namespace adventure {

/// Plays the level that is shown, by pressing the buttons on the screen. Each move lasts an eighth of a second, and is
/// written as one letter: `l` `r` run left or right, `L` `R` run and jump, `j` jump, `d` down, `f` throw, `.` nothing.
/// If two moves in a row need the same button, the button stays pressed.
///
/// When a conversation or some advice appears, Thumbs taps it away before the next move.
class Thumbs {
public:
    static constexpr double FrameTime = 1.0 / 64; // a power of 2, so that no rounding errors change where a move leads

    Thumbs();
    ~Thumbs();
    static void WaitForPlay();
    void Move(char move);
    void Play(std::string_view moves); // stops when the level has ended

    bool HasWon() const;
    bool HasFailed() const { return _hasFailed; } // true if the hero was put back to a checkpoint, or the game is over
    static int Progress();                        // how many steps are done: the key, gates, switches, hits on a boss

    static bool IsInArena();
    static std::string_view AimAtBoss(); // returns the next moves: towards the boss, or a throw at it

private:
    void Press(char move);
    void Listen();

    char _move = '.';
    bool _hasFailed = false;
};

/// Opens a layout (a level) without the school and the app around it. First deletes all settings, as if nobody had ever
/// played. The destructor closes the layout.
class Trial {
public:
    explicit Trial(int layout);
    ~Trial();

private:
    Ref<Object> _play;
};

// A way is a list of moves for Thumbs::Play that wins a layout. The project keeps one in a file for each layout.
std::string WayFile(int layout);
std::string KeptWay(int layout); // returns the moves in that file
inline constexpr int LayoutCount = 29;

}
