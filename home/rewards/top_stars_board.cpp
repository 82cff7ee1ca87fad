#include "home/rewards/top_stars_board.h"
#include "core/dates/dates.h"
#include "engine/text/text.h"
#include "home/rewards/top_stars_scorer.h"

COMPONENT(TopStarsBoard);

void TopStarsBoard::ShowBest(const std::vector<BackendResponse::AMonthLeaderboard>& children)
{
    SetShown(!children.empty());
    for (size_t i = 0; i < _badgeHolders.size(); ++i) {
        _badgeHolders[i]->SetShown(i < children.size());
        if (i < children.size())
            _badgeHolders[i]->SetData(children[i]);
    }
    _currentMonthName->SetText(_allMonths.at(size_t(DateTime::Now()._month) - 1));
}
