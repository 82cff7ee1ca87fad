#include "level_editor_screen.h"
#include "engine/draw/camera.h"
#include "engine/physics/physics.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "level_manager.h"
#include <algorithm>
#include <cmath>

namespace BilliardGolf {

COMPONENT(LevelEditorScreen);

void LevelEditorScreen::OnStart()
{
    if (std::string packed; !Files::Exists(LevelManager::JsonPath) && Files::Read(levelJsonPath, packed))
        Files::Write(LevelManager::JsonPath, packed);
    Leaf(0);
}

// ---- laying out ----

static Point3 OnLawn(Point screen)
{
    const Ray ray = Camera::Main()->Through(screen);
    return ray.At(-ray._from._y / ray._direction._y);
}

Object* LevelEditorScreen::PieceAt(Point screen) const
{
    const Ray ray = Camera::Main()->Through(screen);
    Object* piece = Physics3::Ray(ray._from, ray._direction)._object;
    while (piece && piece->Parent() != &_levels->Owner())
        piece = piece->Parent();
    return piece;
}

void LevelEditorScreen::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    if (finger._wentDown && !Input::IsOverUi()) {
        _chosen = PieceAt(finger._position);
        _grip = _chosen ? _chosen->Position() - OnLawn(finger._position) : Point3{};
    } else if (finger._isDown && !Input::IsOverUi() && _chosen && Length(finger._movement) > 0) {
        const auto onGrid = [](float place) { return std::round(place * 2) / 2; };
        const Point3 place = OnLawn(finger._position) + _grip;
        _chosen->SetPosition({onGrid(place._x), _chosen->Position()._y, onGrid(place._z)});
    }
    _marker->SetShown(bool(_chosen));
    if (_chosen)
        _marker->SetPosition(_chosen->Position());
}

void LevelEditorScreen::Add(Ref<Object> original) { _chosen = &Copy(*original, &_levels->Owner()); }

void LevelEditorScreen::TurnPiece(float degrees)
{
    if (_chosen)
        _chosen->SetRotation(TurnAround({0, 1, 0}, degrees) * _chosen->Rotation());
}

void LevelEditorScreen::Stretch(Point3 by)
{
    if (!_chosen || _chosen->Tag().Text().empty()) // the ball and the hole have fixed sizes
        return;
    const Point3 scale = _chosen->Scale() + by;
    _chosen->SetScale({std::max(scale._x, 1.0f), scale._y, std::max(scale._z, 1.0f)});
}

void LevelEditorScreen::RemovePiece()
{
    if (_chosen)
        _chosen->Destroy();
}

// ---- the file ----

void LevelEditorScreen::Leaf(int levels)
{
    _levelNumber = std::clamp(_levelNumber + levels, 1, std::max(1, _levels->GetTotalLevelNumber()));
    _levels->LoadLevel(_levelNumber);
    ShowNumber();
}

void LevelEditorScreen::Overwrite()
{
    _marker->Hide(); // it mustn't be in the screenshot
    Report(_levels->OverwriteLevel(_levelNumber));
}

void LevelEditorScreen::SaveAsNew()
{
    _marker->Hide();
    const int number = _levels->GetTotalLevelNumber() + 1;
    const bool isSaved = _levels->SaveLevel(number);
    if (isSaved)
        _levelNumber = number;
    ShowNumber();
    Report(isSaved);
}

void LevelEditorScreen::ShowNumber() { _number->SetText(std::to_string(_levelNumber)); }

void LevelEditorScreen::Report(bool isSaved)
{
    _saved->SetShown(isSaved);
    _refused->SetShown(!isSaved);
    After(2, [message = isSaved ? _saved : _refused] { message->Hide(); });
}

}
