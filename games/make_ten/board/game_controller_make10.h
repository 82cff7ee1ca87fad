#pragma once
#include "engine/scene/needed.h"
#include "games/kit/leading_hand.h"
#include "games/make_ten/board/base_game_controller.h"
#include "games/make_ten/rules/lines.h"
#include "games/make_ten/rules/user_progress.h"

namespace make_ten {

class FigureController;
class NumberCounter;

/// One game: the child places figures on the board. Rows and columns that add up to ten slide together and disappear.
/// An unfinished game goes on where the child left it.
class GameController_Make10 final : public BaseGameController {
    void OnCreate() override;
    void OnStart() override { StartGame(); }
    void OnFrame() override;
    void ChooseLayout();
    void SpawnNumbersText();
    void ShowHelp();
    std::vector<Cell> RoomFor(size_t slot) const;

    void StartGame();
    void NewGame();
    void LoadGame();
    void SaveGame();
    void SpawnNewFigures();
    void SpawnFigure(size_t slot, const std::vector<int>& numbers);

    void FigureOnPointerUp(FigureController& slot);
    Routine FinishMove(std::vector<Cell> placed);
    Routine CheckLines(std::vector<Cell> placed);
    Routine Merge(Merging merging);
    void GetCoin(Cell cell);
    void UpdateCounters();
    void CheckGameOver();

    void OnLastChanceCompleted() override;
    void OnBoostersComplete() override;
    void SaveGameState() override { gameState->SaveGameState(); }

    std::vector<Ref<FigureController>> figureControllers;
    std::vector<Ref<FigureController>> figureControllers2; // used instead of figureControllers on phones
    std::vector<int> figures; // the index of the shape in each slot; -1 if the slot is empty
    std::vector<float> figureRotations;

    Ref<LeadingHand> _help; // a hand that shows how to drag, if the child is new to the game or seems stuck
    Needed<Object> _emptyCell;
    Grid<Ref<Object>> _marks; // one in each cell; they show where the figure under the finger would lie
    Needed<Object> _counter;
    Ref<Object> numbersParent;
    std::vector<Ref<NumberCounter>> columnNumbers;
    std::vector<Ref<NumberCounter>> rawNumbers;

    Needed<Object> Coinvfx;
    Needed<Object> Fieldcontroller;
    Ref<Object> field_tabletpos;
    Ref<Object> field_phonepos;

    UserProgress::GameState gameState = std::make_shared<GameStateMake10>();
    int _movesUnderWay = 0;

    DESCRIBE(GameController_Make10, BaseGameController, figureControllers, figureControllers2, _help, _emptyCell,
             _counter, numbersParent, Coinvfx, Fieldcontroller, field_tabletpos, field_phonepos)
};

}
