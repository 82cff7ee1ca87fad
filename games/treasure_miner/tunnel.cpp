#include "games/treasure_miner/tunnel.h"
#include "core/extensions/collections.h"
#include "engine/motion/animation.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/meters.h"
#include <algorithm>

namespace treasure_miner {

COMPONENT(Home);
COMPONENT(Levels);
COMPONENT(Mine);

// ---- a piece ----

void Home::Lay(Kind kind, int step)
{
    Num = kind;
    R = step;
    _picture->Owner().SetAngle(90.f * float(R));
}

bool Home::IsFed() const
{
    return std::ranges::any_of(std::array{Up, Left, Down, Right}, [this](Side side) {
        return OpensTo(side) && Homes[side] && Homes[side]->Ready && Homes[side]->OpensTo(Opposite(side));
    });
}

bool Home::LiesAs(char sign) const
{
    const std::string_view signs = Num == Bend ? "J7FL" : "|-|-";
    return signs.find(sign) == signs.npos || signs[size_t(R)] == sign;
}

void Home::OnFrame()
{
    Object& body = _picture->Owner();
    if (const float angle = body.Angles()._z, goal = 90.f * float(R); std::abs(ShortestTurn(angle, goal)) > 0.01f)
        body.SetAngle(LerpAngle(angle, goal, std::min(40 * Time::Frame(), 1.f)));
    _picture->SetPicture((Ready ? _lit : _dark).at(size_t(Num - Straight)));
}

void Home::HearDown(const PointerEvent&)
{
    if (!Click && !Firsthome && !Owner().GetAbove<Mine>()->IsWon())
        Start(TurnOnce());
}

Routine Home::TurnOnce()
{
    constexpr int Stones = 5;
    Mine& mine = *Owner().GetAbove<Mine>();
    GameAudio().PlayPrimarySFXSound(GetRandom(Sounds));
    for (int i = 0; i < Stones; ++i) // they lie behind the pieces, so that no stone catches a tap
        CopyTo(*Stone, &mine.Owner(), mine.Owner().ToLocal(Owner().WorldPosition()) + Point3{0, 0, 1});
    Burst("Dust", Owner(), 0.7f);
    R = (R + 1) % 4;
    mine.CountTurn();

    Click = true;
    _picture->SetOpacity(0.2f);
    co_await Seconds(0.3f);
    _picture->SetOpacity(1);
    Click = false;
}

// ---- the level ----

void Mine::Dig(const Levels::Level& level, bool shuffles)
{
    const std::vector<std::string>& rows = level._laid;
    _solved = level._solved;
    _columns = rows.at(0).size();
    const Point size{float(_columns), float(rows.size())};
    _board->SetScale(std::min({_room._x / size._x, _room._y / size._y, _largestTile}));
    for (size_t row = 0; row < rows.size(); ++row)
        for (size_t column = 0; column < _columns; ++column)
            Place(rows[row][column], {float(column) - (size._x - 1) / 2, (size._y - 1) / 2 - float(row)});
    MeetNeighbours();
    _last = _tiles[size_t(_gold->Index()) + 1];

    if (shuffles)
        After(0.4f, [this] { Shuffle(); });
    Start(Shine());
}

void Mine::Place(char sign, Point place)
{
    constexpr std::string_view Straights = "|-", Bends = "J7FL";
    const size_t straight = sign == 'M' ? 1 : Straights.find(sign), bend = Bends.find(sign);
    const bool isTunnel = straight != Straights.npos || bend != Bends.npos;
    const Object& packed = sign == 'M' ? *_entrance : sign == '$' ? *_treasure : isTunnel ? *_tile : *_rock;

    Object& made = CopyTo(packed, _board.Get(), place);
    _tiles.push_back(made.Get<Home>());
    if (isTunnel)
        bend == Bends.npos ? _tiles.back()->Lay(Home::Straight, int(straight))
                           : _tiles.back()->Lay(Home::Bend, int(bend));
    if (sign == '$')
        _gold = &made;
}

void Mine::MeetNeighbours()
{
    const auto meet = [this](size_t one, size_t other, Side side) {
        if (!_tiles[one] || !_tiles[other])
            return;
        _tiles[one]->Homes[side] = _tiles[other];
        _tiles[other]->Homes[Opposite(side)] = _tiles[one];
    };
    for (size_t i = 0; i < _tiles.size(); ++i) {
        if (i % _columns > 0)
            meet(i, i - 1, Left);
        if (i >= _columns)
            meet(i, i - _columns, Up);
    }
}

void Mine::Shuffle()
{
    if (_isWon)
        return;
    do {
        for (const Ref<Home>& tile : _tiles)
            if (tile && !tile->Firsthome && tile.Get() != _last.Get())
                tile->R = Random::Whole(0, 4);
        Darken();
        while (Spread()) {}
    } while (IsGoldLit());
    Darken();
}

const Home* Mine::NextToTurn() const
{
    for (size_t column = _columns; column-- > 0;)
        for (size_t row = 0; row < _solved.size(); ++row)
            if (const Home* piece = At(row, column); piece && !piece->LiesAs(_solved[row][column]))
                return piece;
    return nullptr;
}

void Mine::Darken()
{
    for (const Ref<Home>& tile : _tiles)
        if (tile)
            tile->Ready = tile->Firsthome;
}

/// Counts a turn, and decides at once whether the child has won. The light still needs a while to reach the gold. Until
/// then, another tap could close the way again.
void Mine::CountTurn()
{
    ++Move;
    Darken();
    while (Spread()) {}
    _isWon = IsGoldLit();
    Darken();
    if (_isWon)
        GoldFound.Raise();
}

bool Mine::Spread()
{
    const auto next =
        std::ranges::find_if(_tiles, [](const Ref<Home>& tile) { return tile && !tile->Ready && tile->IsFed(); });
    if (next != _tiles.end())
        (*next)->Ready = true;
    return next != _tiles.end();
}

Routine Mine::Shine()
{
    Darken();
    while (!IsGoldLit()) {
        co_await Seconds(_secondsForATile);
        if (std::ranges::none_of(_tiles, [](const Ref<Home>& tile) { return tile && tile->Click; }))
            Spread();
    }
    _gold->Get<Animation>()->PlayClip("Found");
    Burst("Coins", *_gold, 0.6f);
    GameAudio().PlayPrimarySFXSound(magicSfx);
    co_await Seconds(0.8f);
    Won.Raise();
}

}
