#pragma once
#include "engine/scene/event.h"
#include <string>

namespace make_ten {

// What is stored of a game. The names of the members are the names in the file.

/// The numbers on one slot's figure.
struct FigureState {
    std::vector<int> State;
    bool operator==(const FigureState&) const = default;
    DESCRIBE_RECORD(FigureState, State)
};

/// The board before a move, for undo.
struct GameSave {
    int score = 0;
    std::vector<int> field;
    std::vector<int> nextBricks;
    DESCRIBE_RECORD(GameSave, score, field, nextBricks)
};
/// The slots before a move, for undo.
struct Make10Save {
    std::vector<float> figureRotations;
    std::vector<int> figures;
    std::vector<FigureState> figureStates;
    DESCRIBE_RECORD(Make10Save, figureRotations, figures, figureStates)
};

struct GameStateMake10 {
    int score = 0;
    int topScore = 0;
    std::vector<int> field;      // column by column, upwards; 0: empty
    std::vector<int> nextBricks; // always empty in this game
    std::vector<GameSave> fieldSaves;
    bool isGameOver = false;
    std::string themeId;
    std::vector<Make10Save> saves; // one for each of fieldSaves
    std::vector<float> figureRotations;
    std::vector<int> figures; // the shape of each slot's figure; -1: none
    std::vector<FigureState> figureStates;

    engine::Event<> StateUpdate;

    void SetScore(int value); // and topScore, if this is higher
    void SaveGameState();     // for UndoGameState
    bool UndoGameState();
    void ClearSave();

    /// Can this be played on a board of so many cells, with so many slots?
    bool Fits(size_t cells, size_t slots) const;

    static constexpr size_t MostSaves = 20; // the oldest are dropped

    DESCRIBE_RECORD(GameStateMake10, score, topScore, field, nextBricks, fieldSaves, isGameOver, themeId, saves,
                    figureRotations, figures, figureStates)
};

}
