#pragma once
#include "engine/core.h"

namespace adventure {

/// Plays the level that is shown, with fingers on its pad. A move is one letter, and lasts an eighth of a second:
/// `.` nothing, `l` `r` run, `j` jump, `L` `R` run and jump, `d` down, `f` throw. A button stays pressed while the
/// following moves need it, too. Conversations and advice are tapped through, and take no move.
class Thumbs {
public:
    static constexpr double FrameTime = 1.0 / 64; // has no rounding errors: equal moves lead to the same place

    Thumbs();
    ~Thumbs();
    static void WaitForPlay();
    void Move(char move);
    void Play(std::string_view moves); // stops when the level has ended

    bool HasWon() const;
    bool HasFailed() const { return _hasFailed; } // the hero was put back, or the game is over
    static int Progress();                        // counts the key, gates, switches and hits on a boss

    static bool IsInArena();
    static std::string_view AimAtBoss(); // the next moves of a child who sees where the boss is

private:
    void Press(char move);
    void Listen();

    char _move = '.';
    bool _hasFailed = false;
};

/// A layout (a level) by itself, without the school and the app around it, for a child who has never played.
class Trial {
public:
    explicit Trial(int layout);
    ~Trial();

private:
    Ref<Object> _play;
};

// A way is a list of moves for Thumbs::Play that wins a layout. The project keeps one in a file for each layout.
std::string WayFile(int layout);
std::string KeptWay(int layout); // reads that file
inline constexpr int LayoutCount = 29;

}
