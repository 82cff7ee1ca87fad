#pragma once
#include "engine/sound/clip.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

enum class Fouls {
    None,
    NoBallHit,
    PottedWrongBall,
    HitWrongBallFirst,
    PottedCueBall,
    FailedToHitFourBallsOnCushion,
    FailedToDriveBallOnCushion
};

/// The texts and the voice of a match, from the file Games/cue_sports/Words.
class PlayerStringHelper final : public Component {
public:
    static const PlayerStringHelper& Current();

    // These three depend on the chosen GameMode.
    const std::string& GetPlayerName(bool isPlayerOne) const { return Pick(Side()._names, isPlayerOne); }
    const std::string& GetTurnText(bool isPlayerOne) const { return Pick(Side()._turns, isPlayerOne); }
    const std::string& GetEndGameText(bool playerOne) const { return Pick(Side()._wins, playerOne); }

    const std::string& GetFoulString(Fouls foul) const { return _fouls.at(size_t(foul)); }
    const Clip& GetFoulVoice(Fouls foul) const { return _foulVoices.at(size_t(foul)); }

    std::string _freeBall, _openTable;
    std::string _placeInTheD, _chooseColour, _break, _continue, _playAgain; // these are only used in snooker

private:
    struct Both {
        std::string _one, _two;
        DESCRIBE_RECORD(Both, _one, _two)
    };
    struct Sides {
        Both _names, _turns, _wins;
        DESCRIBE_RECORD(Sides, _names, _turns, _wins)
    };
    static const std::string& Pick(const Both& texts, bool isOne) { return isOne ? texts._one : texts._two; }
    const Sides& Side() const;

    std::vector<Sides> _sides;       // one for each GameMode
    std::vector<std::string> _fouls; // one text for each value of Fouls
    std::vector<Clip> _foulVoices;   // the spoken _fouls

    DESCRIBE(PlayerStringHelper, Component, _freeBall, _openTable, _placeInTheD, _chooseColour, _break, _continue,
             _playAgain, _sides, _fouls, _foulVoices)
};

}
