#include "templates/tracing/numbers/numbers_game_controller.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/ui/input.h"
#include "templates/tracing/numbers/shapes_table.h"
#include <algorithm>
#include <cctype>
#include <ranges>
#include <utility>

namespace tracing {

COMPONENT(Pencil);
COMPONENT(NumbersGameController);

static bool IsStart(const Object* area) { return area && area->Tag().Text() == "Start"; }
static int AlbumSize() { return ShapesManager::instance() ? ShapesManager::instance()->Count() : 0; }

void Pencil::OnCreate()
{
    if (auto game = Owner().GetAbove<NumbersGameController>(); game && isMain)
        game->SetPencil(*this);
}

void Pencil::SetRandColorValue()
{
    if (!values.empty())
        value = values[size_t(Random::Whole(0, int(values.size())))];
}

// ---- the series ----

void NumbersGameController::FindMistakes(std::vector<std::string>& mistakes) const
{
    FingerActivity::FindMistakes(mistakes);
    if (hand.Get() == &Owner() || brightEffect.Get() == &Owner())
        mistakes.push_back("hand and brightEffect must be other objects, not the component's own");
}

void NumbersGameController::OnCreate()
{
    FingerActivity::OnCreate();
    TableShape::selectedShape = TableShape::FirstPlayed;
}

void NumbersGameController::OnStart()
{
    if (AudioManager* audio = AudioManager::instance(); audio && bgmusic) {
        _musicVolumeBefore = std::exchange(audio->_musicVolume, 0.2f);
        audio->PlayMusic(bgmusic);
    }
    if (hand)
        cursorDefaultSize = hand->Scale();
    CreateShape();
}

void NumbersGameController::OnDestroy()
{
    if (AudioManager* audio = AudioManager::instance(); audio && _musicVolumeBefore)
        audio->_musicVolume = *_musicVolumeBefore;
}

void NumbersGameController::PutShapeAway()
{
    DisableGameManager();
    Stop(_next);
    if (completeEffect)
        completeEffect->Stop();
    if (shape)
        shape->Destroy();
}

void NumbersGameController::CreateShape()
{
    PutShapeAway();
    const int id = TableShape::selectedShape;
    if (id < 1 || id > AlbumSize())
        return;
    timer->Reset();
    if (_isLearningPathContent) {
        currentPencil->SetRandColorValue();
        if (!_IsMultiPages)
            _stars->PutOut();
    }
    SetShapeOrderColor();
    shapeOrder->SetText(std::to_string(id) + "/" + std::to_string(AlbumSize()));
    ShapesTable::OpenAt(id);
    shape = Copy(*ShapesManager::instance()->shapes.at(size_t(id - 1)), shapeParent.Get()).Get<NumberShape>();
    ShowPanel();
    shape->Spell();
    if (writeText) {
        std::string label = shapeLabel;
        std::ranges::transform(label, label.begin(), [](unsigned char sign) { return char(std::tolower(sign)); });
        writeText->SetText("Write the " + label + " '" + shape->GetTitle() + "'");
    }
    EnableGameManager();
}

/// Null for the album's first entry, which has no panel.
Object* NumbersGameController::Panel() const
{
    const size_t index = size_t(TableShape::selectedShape - TableShape::FirstPlayed);
    return index < panels_NumShape.size() ? panels_NumShape[index].Get() : nullptr;
}

void NumbersGameController::ShowPanel()
{
    for (const Ref<Object>& panel : panels_NumShape)
        panel->SetShown(panel.Get() == Panel());
    const size_t index = size_t(TableShape::selectedShape - TableShape::FirstPlayed);
    if (img_Main)
        img_Main->SetShown(index < numbers.size());
    if (img_Main && index < numbers.size())
        img_Main->SetPicture(numbers.at(index));
}

void NumbersGameController::NextShape()
{
    if (HasWon())
        return;
    if (TableShape::selectedShape >= AlbumSize()) {
        PutShapeAway();
        return ShowWinScreen();
    }
    ++TableShape::selectedShape;
    CreateShape();
}

void NumbersGameController::PreviousShape()
{
    if (HasWon())
        return;
    if (TableShape::selectedShape <= 1)
        return AudioSources::PlayEffect(lockedSFX);
    --TableShape::selectedShape;
    CreateShape();
}

void NumbersGameController::ResetShape()
{
    if (!shape)
        return;
    Stop(_next);
    if (completeEffect)
        completeEffect->Stop();
    shape->completed = false;
    shape->DisableTracingHand();
    for (const Ref<Path>& stroke : shape->paths)
        stroke->Reset();
    shape->EnableTracingHandIn(2);
    shape->ShowPathNumbers(shape->GetCurrentPathIndex());
    timer->Reset();
    shape->Spell();
}

void NumbersGameController::PrintWorksheet()
{
    if (shape)
        PrintFromBucket(shape->WorksheetUrl);
}

void NumbersGameController::DisableGameManager()
{
    letterDone = true;
    clickStarted = false; // a finger that is still down doesn't write on the next numeral
    ResetPath();
}

void NumbersGameController::SetPencil(Pencil& pencil)
{
    currentPencil = &pencil;
    SetShapeOrderColor();
}

void NumbersGameController::SetShapeOrderColor() { shapeOrder->SetTint(currentPencil->value); }

// ---- the finger ----

void NumbersGameController::SizeHand(float part)
{
    if (hand)
        hand->SetScale(cursorDefaultSize * part);
}

void NumbersGameController::OnLateFrame()
{
    if (IsWritten() && !clickStarted) // while a finger is down, it may still begin to scribble
        OnShapeComplete();
    const auto follow = [](Object* follower, bool shown) {
        if (!follower)
            return;
        follower->SetShown(shown);
        if (shown)
            follower->SetWorldPosition(Deep(Input::Pointer()._position));
    };
    follow(hand.Get(), bool(path));
    follow(brightEffect.Get(), clickStarted);
}

void NumbersGameController::Press(Object& area, Point screen)
{
    if (!shape || shape->completed) { // a child may colour in a finished numeral until the next one comes
        clickStarted = false;
        return;
    }
    _writtenBefore = std::ranges::count_if(shape->paths, [](const Ref<Path>& stroke) { return stroke->completed; });
    if (!IsStart(&area))
        return;
    shape->DisableTracingHand();
    BeginPath(area);
    if (path && !path->IsTapped() && path->IsComplete(path->FillAt(screen, targetQuarter).value_or(0)))
        return ResetPath(); // on a phone, a short stroke's end may already be under the finger
    Move(area, screen);
}

bool NumbersGameController::BeginsAt(Point screen) const
{
    return IsStart(TracingArea::At(screen, TracingArea::Finger::BeginsOrEnds));
}

void NumbersGameController::BeginPath(const Object& start)
{
    ResetPath();
    Path* touched = start.GetAbove<Path>();
    if (!shape->IsCurrentPath(touched) || touched->completed)
        return;
    path = touched;
    path->StopAll();
    path->FillImage().SetTint(currentPencil->value);
}

/// Takes back what this press has written, as it has turned into a scribble.
void NumbersGameController::BeginAnew()
{
    clickStarted = false;
    bool hasWritten = bool(path);
    for (const Ref<Path>& stroke : shape->paths | std::views::drop(_writtenBefore)) {
        hasWritten |= stroke->completed;
        stroke->Reset();
    }
    if (hasWritten || HasDrawnInVain())
        SayMistake();
    shape->ShowPathNumbers(shape->GetCurrentPathIndex());
    TakeBack();
}

void NumbersGameController::Move(Object& area, Point screen)
{
    if (Scribbles())
        return BeginAnew();
    if (!path)
        return;
    if (IsBackground(area)) {
        if (!HasOnlyRunOn(&area))
            SayMistake();
        return ResetPath();
    }
    const std::optional<float> filled = path->FillAt(screen, targetQuarter);
    path->FillImage().SetFill(filled.value_or(0));
    if (filled && path->IsComplete(*filled))
        CompletePath(screen);
}

/// Returns true if the finger has completed a stroke and has then moved only a little farther. The next stroke begins
/// there without a new press, but the child may not have meant to draw it.
bool NumbersGameController::HasOnlyRunOn(const Object* area) const
{
    constexpr float HardlyBegun = 0.25f;
    return HasAnswered() && (IsStart(area) || path->FillImage().Fill() < HardlyBegun);
}

void NumbersGameController::Release(Object* area)
{
    if (path ? !HasOnlyRunOn(area) : HasDrawnInVain())
        SayMistake();
    TakeBack();
}

void NumbersGameController::TakeBack()
{
    ResetPath();
    shape->EnableTracingHandIn(1);
}

void NumbersGameController::ResetPath()
{
    if (path)
        path->Reset();
    path = nullptr;
    targetQuarter = Path::FirstQuarter;
}

void NumbersGameController::CompletePath(Point finger)
{
    NoteRight();
    path->completed = true;
    path->AutoFill();
    path->SetNumbersVisibility(false);
    path = nullptr;
    shape->ShowPathNumbers(shape->GetCurrentPathIndex());
    if (const Object* below = TracingArea::At(finger); IsStart(below))
        BeginPath(*below);
}

// ---- a numeral is written ----

void NumbersGameController::OnShapeComplete()
{
    const int id = TableShape::selectedShape;
    shape->completed = true;
    shape->Get<Animator>()->SetTrigger("Completed");
    if (Object* panel = Panel())
        panel->Get<Animator>()->SetTrigger("Completed");
    if (id < AlbumSize())
        DataManager::SaveShapeLockedStatus(id + 1, false);
    else
        Solved();
    for (const Ref<Path>& stroke : shape->paths)
        DataManager::SaveShapePathColor(id, *stroke, stroke->FillImage().Tint());
    timer->Stop();
    if (completeEffect)
        completeEffect->Play();
    AudioSources::PlayEffect(completedSFX);
    if (_isLearningPathContent)
        Start(ShowStars());
    _next = Start(GoOn());
}

Routine NumbersGameController::GoOn()
{
    co_await Seconds(2);
    co_await Until([this] { return !letterDone; }); // waits while the child is asked whether to leave
    NextShape();
}

Routine NumbersGameController::ShowStars()
{
    const int milestones[] = {TableShape::FirstPlayed, AlbumSize() / 2 + 1, AlbumSize()};
    for (int star = 0; star < 3 && (!shape || shape->completed); ++star) { // stops when the next numeral comes
        if (!_IsMultiPages || TableShape::selectedShape == milestones[star])
            _stars->Light(star);
        if (!_IsMultiPages)
            co_await Seconds(0.5f);
    }
}

}
