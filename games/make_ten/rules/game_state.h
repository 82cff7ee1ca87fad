#pragma once
#include "engine/scene/event.h"
#include <string>

namespace make_ten {

// These records are stored on the device as JSON. The names of their members are also the names in the file.

/// The numbers on one figure. A figure is a group of numbered bricks. It lies in a slot beside the board until the
/// child drags it onto the board.
struct FigureState {
    std::vector<int> State;
    bool operator==(const FigureState&) const = default;
    DESCRIBE_RECORD(FigureState, State)
};

/// The board as it was before a move, so that the move can be undone.
struct GameSave {
    int score = 0;
    std::vector<int> field;
    std::vector<int> nextBricks;
    DESCRIBE_RECORD(GameSave, score, field, nextBricks)
};
/// The slots as they were before a move, so that the move can be undone.
struct Make10Save {
    std::vector<float> figureRotations;
    std::vector<int> figures;
    std::vector<FigureState> figureStates;
    DESCRIBE_RECORD(Make10Save, figureRotations, figures, figureStates)
};

struct GameStateMake10 {
    int score = 0;
    int topScore = 0;
    std::vector<int> field;      // the numbers on the board, column by column from the bottom up; 0: an empty cell
    std::vector<int> nextBricks; // unused and always empty; only here because saved games contain it
    std::vector<GameSave> fieldSaves;
    bool isGameOver = false;
    std::string themeId;
    std::vector<Make10Save> saves; // one element for each element of fieldSaves
    std::vector<float> figureRotations;
    std::vector<int> figures; // the shape of each slot's figure; -1: none
    std::vector<FigureState> figureStates;

    engine::Event<> StateUpdate;

    void SetScore(int value); // also sets topScore if this is a new best score
    void SaveGameState();     // remembers the state before a move, so that UndoGameState can go back to it
    bool UndoGameState();
    void ClearSave();

    /// Returns true if the child can go on with this game on a board with this number of cells and slots.
    bool Fits(size_t cells, size_t slots) const;

    static constexpr size_t MostSaves = 20; // how many moves can be undone; older ones are forgotten

    DESCRIBE_RECORD(GameStateMake10, score, topScore, field, nextBricks, fieldSaves, isGameOver, themeId, saves,
                    figureRotations, figures, figureStates)
};

}
