#include "games/kit/levels.h"
#include "engine/motion/animation.h"
#include "games/host/base_game_behaviour.h"
#include "games/host/guide/guide.h"
#include "games/host/sound/audio_controller.h"
#include <algorithm>

COMPONENT(LevelTile);
COMPONENT(LevelPages);
COMPONENT(LevelChoice);

void LevelTile::SetUp(int number, int stars)
{
    const bool isOpen = stars != Locked;
    _number->SetNumber(number);
    _number->SetShown(isOpen);
    _starRow->SetShown(stars >= 0);
    _check->SetShown(stars == Done);
    _lock->SetShown(!isOpen);
    for (size_t i = 0; i < _stars.size(); ++i)
        _stars[i]->SetShown(int(i) < stars);
    Get<Button>()->SetUsable(isOpen);
    Get<Animation>()->SwitchOn(stars == 0); // the next level to play pulses
    Get<WayOn>()->SwitchOn(stars == 0);
    Owner().SetScale(1); // on another page it may have stopped in the middle of a pulse
}

void LevelPages::OnCreate()
{
    for (int i = 0; i < int(_tiles.size()); ++i)
        _tiles[i]->Get<Button>()->_click.Add(this, [this, i] { _chosen.Raise(_page * int(_tiles.size()) + i); });
}

void LevelPages::Fill(std::vector<int> stars)
{
    _stars = std::move(stars);
    const auto open = std::ranges::find(_stars, LevelTile::Locked) - _stars.begin();
    _page = int(open - 1) / std::max(int(_tiles.size()), 1);
    TurnPage(0);
}

void LevelPages::TurnPage(int steps)
{
    if (_tiles.empty())
        return;
    const int onAPage = int(_tiles.size()), last = (int(_stars.size()) - 1) / onAPage;
    _page = std::clamp(_page + steps, 0, last);
    for (int i = 0; i < onAPage; ++i) {
        const int level = _page * onAPage + i;
        _tiles.at(i)->SetShown(level < int(_stars.size()));
        if (level < int(_stars.size()))
            _tiles.at(i)->SetUp(level + 1, _stars[level]);
    }
    _earlier->SetShown(_page > 0);
    _later->SetShown(_page < last);
}

void LevelChoice::Ask()
{
    if (BaseGameBehaviour::InputParameters()._currentLevel < _levels)
        return _start.Raise();
    _pages->Fill(std::vector(size_t(_levels), LevelTile::Done));
    Show();
    AudioController::Current().PlayClip(_question);
}
