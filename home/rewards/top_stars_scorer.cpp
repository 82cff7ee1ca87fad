#include "home/rewards/top_stars_scorer.h"
#include "backend/records/login.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"

COMPONENT(TopStarsScorer);

void TopStarsScorer::SetData(const BackendResponse::AMonthLeaderboard& child)
{
    if (!child._profileIcon.empty())
        _profileIcon->LoadImage(Profile::AvatarUrl(child._profileIcon), false);
    _name->SetText(child._studentName);
}
