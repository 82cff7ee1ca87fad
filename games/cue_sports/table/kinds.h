#pragma once
#include "engine/core.h"

namespace CueSports {

enum class GameMode { PlayerVSAI, AIVSAI, FreeTable, PlayerVSPlayer };
DESCRIBE_ENUM(GameMode, PlayerVSAI, AIVSAI, FreeTable, PlayerVSPlayer)

enum class GameType { EightBall, NineBall, Snooker };
DESCRIBE_ENUM(GameType, EightBall, NineBall, Snooker)

enum class CueMatch { EightBall, NineBall, Snooker6, Snooker10, Snooker15 };
DESCRIBE_ENUM(CueMatch, EightBall, NineBall, Snooker6, Snooker10, Snooker15)

/// The kind of a ball, or the kind of balls that a player has to pot. OpenTable means that the player's kind hasn't
/// been decided yet.
enum class BallType {
    OpenTable,
    Spots,
    Stripes,
    CueBall,
    One,
    Two,
    Three,
    Four,
    Five,
    Six,
    Seven,
    Eight,
    Nine,
    Red,
    Yellow,
    Green,
    Brown,
    Blue,
    Pink,
    Black
};
DESCRIBE_ENUM(BallType, OpenTable, Spots, Stripes, CueBall, One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Red,
              Yellow, Green, Brown, Blue, Pink, Black)

enum class SpinType { None, SideLeft, SideRight, Reverse, Forward };
DESCRIBE_ENUM(SpinType, None, SideLeft, SideRight, Reverse, Forward)

}
