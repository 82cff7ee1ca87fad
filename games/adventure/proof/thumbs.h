#pragma once
#include "engine/core.h"

namespace adventure {

/// Plays the layout that shows, by fingers on its pad. A move lasts an eighth of a second and is one letter:
/// `.` nothing, `l` `r` run, `j` jump, `L` `R` run and jump, `d` down, `f` throw. A button stays pressed while the
/// following moves have it too. Conversations and advice are tapped through, and take no move.
class Thumbs {
public:
    static constexpr double FrameTime = 1.0 / 64; // adds up without rounding: a way is the same whenever it begins

    Thumbs();
    ~Thumbs();
    static void WaitForPlay();
    void Move(char move);
    void Play(std::string_view moves); // stops when the layout has ended

    bool HasWon() const;
    bool HasFailed() const { return _hasFailed; } // the hero was put back, or the game is over
    static int Progress();                        // key, gates, switches, hits on a boss

    static bool IsInArena();
    static std::string_view AimAtBoss(); // the next moves of a child who looks where he is

private:
    void Press(char move);
    void Listen();

    char _move = '.';
    bool _hasFailed = false;
};

/// A layout by itself, without school and host, for a child who has never played.
class Trial {
public:
    explicit Trial(int layout);
    ~Trial();

private:
    Ref<Object> _play;
};

std::string WayFile(int layout);
std::string KeptWay(int layout);
inline constexpr int LayoutCount = 29;

}
