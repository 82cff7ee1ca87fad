#include "templates/questions/matching/matching_text_interface.h"
#include "content/activity/question_text.h"
#include "content/activity/templates_common_data.h"
#include "content/feedback/dotted_line.h"
#include "core/extensions/collections.h"
#include "engine/draw/shape.h"
#include "engine/motion/tween.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/groups.h"
#include "engine/ui/input.h"
#include "templates/questions/matching/draw_lines_mouse.h"
#include "templates/questions/matching/matching_options_cell.h"
#include "templates/questions/matching/matching_options_template_behaviour.h"
#include <numeric>
#include <utility>

namespace matching {

COMPONENT(MatchingTextInterface);

static Point PlaceOf(const Component& dot) { return {dot.Owner().WorldPosition()._x, dot.Owner().WorldPosition()._y}; }

Routine MatchingTextInterface::Play(Ref<MatchingOptionsTemplateBehaviour> owner)
{
    _templateBehaviour = owner;
    InitializeUI();
    TemplateProgress& progress = owner->Progress();
    const TemplatesCommonData& common = owner->TemplatesCommonData();
    for (;;) {
        co_await Until([&] { return int(_connections.size()) == owner->Pairs(); });
        const bool isWon = std::ranges::all_of(_connections, [this](auto& each) { return IsConnectionCorrect(each); });
        ++progress.TotalAttempts();
        const int wrong = progress.TotalAttempts() - isWon;
        if (isWon || wrong >= owner->AttemptsAllowed())
            owner->ClosePage(isWon);
        owner->PlayVerdict(isWon, isWon        ? common.GetChimeSFX()
                                  : wrong == 1 ? common._tryAgainAudio
                                               : common.GetDingSFX());

        owner->BlockInput(true);
        co_await ValidateConnectedDots(isWon);
        co_await Seconds(1);
        if (wrong >= owner->AttemptsAllowed())
            break;
        if (isWon)
            co_return;
        owner->BlockInput(false);
    }
    co_await AutoComplete();
}

// ---- the cards ----

void MatchingTextInterface::InitializeUI()
{
    const GameType game = _templateBehaviour->Game();
    const bool inColumns = game == GameType::TEXT;
    Generate(inColumns ? _verticalLeft : _horizontalTop, 0, _default);
    Generate(inColumns ? _verticalRight : _horizontalBottom, 1,
             game == GameType::TEXT_OR_MAZE ? _colorCodeForType2 : _default);
}

void MatchingTextInterface::Generate(const Group& place, int group, Colour colour)
{
    Object& container = *place._container;
    container.Show();
    std::vector<int> pairs(size_t(_templateBehaviour->Pairs()));
    std::iota(pairs.begin(), pairs.end(), 0);
    for (const int pair : Shuffled(pairs)) {
        auto& cell = *Copy(*place._cell, &container).Get<MatchingOptionsCell>();
        cell.Populate(_templateBehaviour->Item(pair, group), cell.Owner().Index(), colour);
        cell.Clicked.Add(this, [this](std::string key) {
            QuestionText::SayAfterTask(*this, [this, key] { _templateBehaviour->PlayWordAudio(key, true); });
        });

        const Ref<Dot> dot = cell._dotComponent;
        dot->_pair = pair;
        dot->_group = group;
        dot->Pressed.Add(this, [this, dot] { OnPressDot(*dot); });
        dot->Entered.Add(this, [this, dot] {
            if (!_stroke.empty())
                Select(*dot);
        });
        dot->Released.Add(this, [this](bool isLetGo) { ComputeResult(isLetGo); });
        _listOfCells.push_back(dot);
    }

    // If there are many cards, they shrink to the room that the container was given.
    const Point room = container.Size();
    LayoutGroup::LayOutNow(container);
    container.SetScale(std::min({1.f, room._x / container.Size()._x, room._y / container.Size()._y}));
}

MatchingOptionsCellDot& MatchingTextInterface::DotOf(int pair, int group) const
{
    return **std::ranges::find_if(_listOfCells, [=](auto& dot) { return dot->_pair == pair && dot->_group == group; });
}

// ---- a stroke ----

void MatchingTextInterface::OnPressDot(Dot& dot)
{
    if (dot._state != DotState::unSelected)
        return;
    Select(dot);
    _aim.Take(dot.Owner(), true);
    KeepFingerOnceItMoves();
    Get<DrawLinesMouse>()->SetColor(dot._image->Tint());
    Get<DrawLinesMouse>()->_start = PlaceOf(dot);
    Get<DrawLinesMouse>()->_canDrawLine = true;
}

void MatchingTextInterface::Select(Dot& dot)
{
    if (dot._state != DotState::unSelected)
        return;
    dot._state = DotState::selected;
    _stroke.push_back(&dot);
}

/// Selects the dot on the other side that the line was meant for.
void MatchingTextInterface::SelectBeside(Point finger)
{
    std::vector<Object*> across;
    for (const Ref<Dot>& dot : _listOfCells)
        if (dot->_group != _stroke[0]->_group)
            across.push_back(&dot->Owner());
    if (const Object* meant = _aim.Beside(finger, across, {}))
        Select(*meant->GetAbove<Dot>());
}

void MatchingTextInterface::ComputeResult(bool isLetGo)
{
    if (isLetGo && _stroke.size() == 1)
        SelectBeside(Input::Pointer()._position);
    Get<DrawLinesMouse>()->_canDrawLine = false;
    Get<DrawLinesMouse>()->DestroyCurrentLine();
    const auto stroke = std::exchange(_stroke, {});
    for (const Ref<Dot>& dot : stroke)
        dot->_state = DotState::unSelected;
    if (!isLetGo || stroke.size() != 2 || stroke[0]->_group == stroke[1]->_group)
        return;
    Connect(*stroke[0], *stroke[1], stroke[1]->_image->Tint());
    _templateBehaviour->PlayUserActionAudio();
}

void MatchingTextInterface::Connect(Dot& a, Dot& b, Colour colour)
{
    a._state = b._state = DotState::connected;
    auto& dotted = *Get<QireloraDottedLine>();
    dotted.SetImageSize(_dotOfLine).SetColor(colour).SetPoints(PlaceOf(a), PlaceOf(b)).DrawDottedLine();
    Maybe(dotted.GetCurrentLine())->MoveFirst();
    _connections.push_back({a._group == 0 ? &a : &b, a._group == 0 ? &b : &a, dotted.GetCurrentLine()});
}

// ---- the full board ----

/// Compares keys, as cards that look the same are interchangeable.
bool MatchingTextInterface::IsConnectionCorrect(const Connection& connection) const
{
    const auto key = [this](int pair, int group) { return _templateBehaviour->Item(pair, group)._key; };
    for (int pair = 0; pair < _templateBehaviour->Pairs(); ++pair)
        if (key(pair, 0) == key(connection._first->_pair, 0) && key(pair, 1) == key(connection._second->_pair, 1))
            return true;
    return false;
}

Routine MatchingTextInterface::ValidateConnectedDots(bool isWon)
{
    std::vector<std::pair<Ref<Dot>, Colour>> before;
    for (const Connection& connection : _connections) {
        const bool isRight = IsConnectionCorrect(connection);
        const Colour verdict = isRight ? _right : _wrong;
        for (Shape* piece : connection._line->GetAllBelow<Shape>())
            piece->SetColour(verdict);
        for (const Ref<Dot>& dot : {connection._first, connection._second}) {
            before.emplace_back(dot, dot->_image->Tint());
            dot->_image->SetTint(verdict);
            dot->_state = isWon ? DotState::completed : DotState::unSelected;
            if (!isRight) // some children see no difference between the two colours
                Tween::Shake(dot->Owner().GetAbove<MatchingOptionsCell>()->Owner(), 30, 0.8f);
        }
    }
    co_await Seconds(2);
    if (isWon)
        co_return;
    for (const auto& [dot, colour] : before)
        dot->_image->SetTint(colour);
    DestroyAllStraightLines();
}

void MatchingTextInterface::DestroyAllStraightLines()
{
    for (const Connection& connection : std::exchange(_connections, {}))
        connection._line->Destroy();
}

Routine MatchingTextInterface::AutoComplete()
{
    DestroyAllStraightLines();
    co_await Seconds(1);
    for (int pair = 0; pair < _templateBehaviour->Pairs(); ++pair) {
        Connect(DotOf(pair, 0), DotOf(pair, 1), _right);
        for (const int group : {0, 1}) {
            DotOf(pair, group)._state = DotState::completed;
            DotOf(pair, group)._image->SetTint(_right);
        }
        _templateBehaviour->PlayVoiceOver(_templateBehaviour->TemplatesCommonData()._tracingSFX);
        co_await Seconds(1);
    }
    co_await Seconds(2);
}

}
