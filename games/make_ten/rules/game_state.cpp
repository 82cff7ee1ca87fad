#include "games/make_ten/rules/game_state.h"
#include "games/make_ten/rules/figures_make10.h"
#include "games/make_ten/rules/lines.h"
#include <algorithm>
#include <cmath>

namespace make_ten {

void GameStateMake10::SetScore(int value)
{
    score = value;
    topScore = std::max(topScore, score);
    StateUpdate.Raise();
}

void GameStateMake10::SaveGameState()
{
    fieldSaves.push_back({score, field, nextBricks});
    saves.push_back({figureRotations, figures, figureStates});
    if (fieldSaves.size() > MostSaves) {
        fieldSaves.erase(fieldSaves.begin());
        saves.erase(saves.begin());
    }
}

bool GameStateMake10::UndoGameState()
{
    if (fieldSaves.empty() || saves.empty())
        return false;
    GameSave board = std::move(fieldSaves.back());
    Make10Save slots = std::move(saves.back());
    fieldSaves.pop_back();
    saves.pop_back();
    field = std::move(board.field);
    nextBricks = std::move(board.nextBricks);
    figureRotations = std::move(slots.figureRotations);
    figures = std::move(slots.figures);
    figureStates = std::move(slots.figureStates);
    isGameOver = false;
    SetScore(board.score);
    return true;
}

void GameStateMake10::ClearSave()
{
    fieldSaves.clear();
    saves.clear();
}

static bool IsQuarterTurn(float degrees) { return degrees >= 0 && degrees < 360 && std::fmod(degrees, 90.0f) == 0; }

bool GameStateMake10::Fits(size_t cells, size_t slots) const
{
    const auto isNumber = [](int number) { return number >= 0 && number < maxNumber; };
    if (field.size() != cells || !std::ranges::all_of(field, isNumber))
        return false;
    if (figures.size() != slots || figureRotations.size() != slots || figureStates.size() != slots)
        return false;
    for (size_t slot = 0; slot < slots; ++slot) {
        if (figures[slot] < 0)
            continue;
        if (figures[slot] >= FiguresMake10::Count || !IsQuarterTurn(figureRotations[slot]))
            return false;
        const std::vector<int>& numbers = figureStates[slot].State;
        if (numbers.size() != FiguresMake10::Figures[size_t(figures[slot])].Bricks().size() ||
            !std::ranges::all_of(numbers, [&](int number) { return number > 0 && isNumber(number); }))
            return false;
    }
    return true;
}

}
