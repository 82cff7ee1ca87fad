#include "games/hill_driving/hills/road.h"
#include "core/extensions/collections.h"
#include "engine/physics/flat/colliders.h"
#include "engine/text/text.h"
#include "games/hill_driving/hills/checkpoints.h"
#include <cmath>
#include <random>

namespace hill_driving {

COMPONENT(RoadPiece);
COMPONENT(Road);

static constexpr int PieceLength = 40;
static constexpr float SeenBehind = 50, SeenAhead = 80; // on the widest screens, with some margin

/// Where the car is, or the start if there is none yet.
static float PlayerX()
{
    const Object* player = FindTagged("Player");
    return player ? player->WorldPosition()._x : 0;
}

// ---- one piece of the road ----

void RoadPiece::SetLine(std::vector<Point> line)
{
    _line = std::move(line);
    Redraw();
}

void RoadPiece::Draw(Painter& painter)
{
    const float bottom = _line.front()._y - 40; // below the lowest edge of the screen
    const auto fill = [&](float below, Colour top, Colour deep) {
        std::vector<Point> line = _line;
        for (Point& point : line)
            point._y -= below;
        painter.Hill(line.data(), line.size(), bottom, top, deep);
    };
    fill(0, _topLight, _topLight);
    fill(_topWidth / 4, _top, _top);
    fill(_topWidth, _earth, _deepEarth);

    for (size_t i = 3; i < _line.size(); i += 7) { // stones, which make the speed visible
        const float below = 2.5f + float(i * 13 % 5), size = 0.4f + float(i * 7 % 4) / 6;
        Look look;
        look._top = look._bottom = _stones;
        look._oval = true;
        painter.Shape({_line[i]._x, _line[i]._y - below, size * 1.7f, size}, look);
    }
}

// ---- the whole road ----

void Road::OnStart()
{
    BuildAround(0);
    for (const Checkpoint& checkpoint : AllCheckpoints) {
        const bool isLast = &checkpoint == std::end(AllCheckpoints) - 1;
        const Object& mark = Place(isLast ? *_finish : *_flag, checkpoint._from);
        if (auto number = mark.Find<Text>("Number"))
            number->SetNumber(checkpoint._number);
    }
}

Object& Road::Place(const Object& thing, float x)
{
    Object& placed = CopyTo(thing, &Owner(), {x, _plan->HeightAt(x), 0});
    placed.Show();
    return placed;
}

void Road::OnFrame() { BuildAround(PlayerX()); }

void Road::BuildAround(float x)
{
    const int first = int(std::floor((x - SeenBehind) / PieceLength));
    const int last = int(std::floor((x + SeenAhead) / PieceLength));
    std::erase_if(_built, [&](const auto& built) {
        const bool isFar = built.first < first || built.first > last;
        if (isFar && built.second)
            built.second->Destroy();
        return isFar;
    });
    for (int number = first; number <= last; ++number)
        if (!_built.contains(number))
            _built[number] = &Build(number);
}

Object& Road::Build(int number)
{
    const float begin = float(number * PieceLength);
    std::vector<Point> line;
    for (int i = 0; i <= PieceLength; ++i)
        line.push_back({float(i), _plan->HeightAt(begin + float(i))});
    Object& piece = CopyTo(*_piece, &Owner(), {begin, 0, 0});
    piece.Get<EdgeCollider>()->SetPoints(line);
    piece.Get<RoadPiece>()->SetLine(std::move(line));
    piece.Show();
    Decorate(piece, number);
    return piece;
}

/// Adds the scenery of a piece, which is the same each time the piece is built.
void Road::Decorate(Object& piece, int number)
{
    std::mt19937 chance{uint32_t(number + 1000)};
    const auto between = [&](float from, float to) { return Lerp(from, to, float(chance() % 1000) / 1000); };
    for (float x = between(0, _sceneryApart); x < PieceLength && !_scenery.empty();
         x += between(0.5f, 1.5f) * _sceneryApart) {
        Object& thing = Place(*InTurn(_scenery, chance()), float(number * PieceLength) + x);
        thing.SetScale(thing.Scale() * between(0.8f, 1.2f));
        thing.SetParent(&piece, Keep::World); // so that it is removed with the piece
    }
}

}
