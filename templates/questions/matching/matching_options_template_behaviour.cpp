#include "templates/questions/matching/matching_options_template_behaviour.h"
#include "templates/questions/matching/matching_text_interface.h"
#include "templates/questions/matching/maze_template_behaviour.h"

namespace matching {

COMPONENT(MatchingOptionsTemplateBehaviour);

void MatchingOptionsTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = 1;
    for (int pair = 0; pair < Pairs(); ++pair)
        for (const int group : {0, 1})
            if (const PairItem item = Item(pair, group); item._kind == KeyType::Image)
                AddImageFromKey(item._key);
}

void MatchingOptionsTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Start(PlayPages());
}

Routine MatchingOptionsTemplateBehaviour::PlayPage()
{
    if (Game() == GameType::MAZE && _mazeView->Get<MazeTemplateBehaviour>()->CanPlay(*this))
        co_await MakeView(*_mazeView).Get<MazeTemplateBehaviour>()->Play(this);
    else
        co_await MakeView(*_linesView).Get<MatchingTextInterface>()->Play(this);
    co_await SayFeedback();
}

Object& MatchingOptionsTemplateBehaviour::MakeView(Object& view)
{
    Object& made = Copy(view, &Owner());
    made.MoveFirst(); // behind _inputBlocker, which keeps touches away from the view while it is shown
    return made;
}

}
