#include "templates/questions/matching/maze_template_behaviour.h"
#include "content/activity/question_text.h"
#include "content/activity/templates_common_data.h"
#include "templates/questions/matching/draw_grid.h"
#include "templates/questions/matching/draw_lines.h"
#include "templates/questions/matching/input_handler.h"
#include "templates/questions/matching/matching_options_template_behaviour.h"

namespace matching {

COMPONENT(MazeTemplateBehaviour);

/// False if an item occurs twice on one side, as it would have two right paths.
bool MazeTemplateBehaviour::CanPlay(const MatchingOptionsTemplateBehaviour& owner) const
{
    for (const int group : {0, 1})
        for (int pair = 0; pair < owner.Pairs(); ++pair)
            for (int earlier = 0; earlier < pair; ++earlier)
                if (owner.Item(pair, group)._key == owner.Item(earlier, group)._key)
                    return false;
    return owner.Pairs() <= _layout->Get<TilePackageProvider>()->MostPairs();
}

Routine MazeTemplateBehaviour::Play(Ref<MatchingOptionsTemplateBehaviour> owner)
{
    _template = owner;
    const TemplatesCommonData& common = _template->TemplatesCommonData();
    bool isWon = co_await PlayBoard();
    if (!isWon) {
        co_await Seconds(2);
        _template->PlayVerdict(false, common._tryAgainAudio);
        _board->Destroy();
        isWon = co_await PlayBoard();
    }
    _template->ClosePage(isWon);
    if (isWon) {
        _template->PlayVerdict(true, common.GetChimeSFX());
        co_await Seconds(2);
        co_return;
    }
    co_await Seconds(2);
    _template->PlayVerdict(false, common.GetDingSFX());
    co_await DrawAllPathsOneByOne();
    co_await Seconds(5);
}

Answer<bool> MazeTemplateBehaviour::PlayBoard()
{
    TemplateProgress& progress = _template->Progress();
    progress.CorrectAttempts() = 0;
    progress.TotalAttempts() = 0;

    _board = &Copy(*_layout, &Owner());
    _board->Get<DrawGrid>()->PopulateAnswersMap(_template->Matching());
    InputHandler& input = *_board->Get<InputHandler>();
    input.ItemPressed.Add(this, [this](std::string key) {
        QuestionText::SayAfterTask(*this, [this, key] { _template->PlayWordAudio(key, true); });
    });
    input.PathFinished.Add(this, [this](bool isRight) { OnPathFinished(isRight); });

    _template->BlockInput(false);
    co_await Until([&] { return progress.TotalAttempts() >= _template->Pairs(); });
    _template->BlockInput(true);
    co_return progress.CorrectAttempts() == _template->Pairs();
}

void MazeTemplateBehaviour::OnPathFinished(bool isRight)
{
    _template->Progress().CorrectAttempts() += isRight;
    ++_template->Progress().TotalAttempts();
    _template->PlayUserActionAudio();
}

Routine MazeTemplateBehaviour::DrawAllPathsOneByOne()
{
    const DrawGrid& grid = *_board->Get<DrawGrid>();
    DrawLines& lines = *_board->GetBelow<DrawLines>();
    lines.ResetAllPaths();
    for (int pair = 0; pair < _template->Pairs(); ++pair) {
        co_await Seconds(2);
        Placeable& question = grid.ItemAt(grid.GetMaze().FirstItem(pair));
        Placeable& answer = grid.ItemAt(grid.GetMaze().SecondItem(pair));
        question.EnableAnimation();
        answer.EnableAnimation();
        co_await lines.AutoDrawAPath(pair);
        question.DisableAnimation();
        answer.DisableAnimation();
    }
}

}
