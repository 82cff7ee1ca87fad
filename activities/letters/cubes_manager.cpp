#include "activities/letters/cubes_manager.h"
#include "core/audio/audio_manager.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/lists/scroll_view.h"
#include <algorithm>
#include <cmath>

namespace letters {

COMPONENT(CubesManager);

static float FromTheRight(const Ref<LetterCube>& cube) { return -cube->Place()._x; }

void CubesManager::OnCreate()
{
    const float first = _cubeOffset * float(_cubeMaterials.size() - 1) / 2;
    for (size_t n = 0; n < _cubeMaterials.size(); ++n) {
        LetterCube& cube =
            LetterCube::Make(*_cubePrefab, *_cubeParent, *_bodyPrefab, {first - _cubeOffset * float(n), 0});
        cube.Pressed.Add(this, [this, &cube] { CubeClicked(cube); });
        _Cubes.push_back(&cube);
    }
    AlignTheCubes();
}

void CubesManager::FindMistakes(std::vector<std::string>& mistakes) const
{
    constexpr float Largest = 5;
    if (_cubeMaxSize > Largest)
        mistakes.push_back("cubeMaxSize: such a large cube would cover the page");
}

void CubesManager::SetPage(int pageNumber, Clip letter)
{
    _pageNumber = pageNumber;
    _clip = letter;
    AlignTheCubes();
    if (size_t(pageNumber - 1) >= _Cubes.size())
        return;
    const float hidden = _lowerPanel->_content->Size()._x - _lowerPanel->Owner().Size()._x;
    _lowerPanel->SetAcross(std::clamp(0.5f + _Cubes[size_t(pageNumber - 1)]->Place()._x / hidden, 0.f, 1.f));
}

void CubesManager::AlignTheCubes()
{
    std::ranges::stable_sort(_Cubes, {}, FromTheRight);
    for (int number = 1; const Ref<LetterCube>& cube : _Cubes) {
        cube->Dress(number, _cubeMaterials.at(size_t(number - 1)));
        cube->SetSize(number++ == _pageNumber ? _cubeMaxSize : 1);
    }
}

void CubesManager::CubeClicked(const LetterCube& cube)
{
    if (size_t(_pageNumber - 1) < _Cubes.size() && _Cubes[size_t(_pageNumber - 1)].Get() == &cube)
        AudioManager::instance()->PlaySecondarySFXSound(_clip);
}

void CubesManager::OnFrame()
{
    if (!std::ranges::is_sorted(_Cubes, {}, FromTheRight))
        AlignTheCubes();
    const std::vector<Touch> touches = TouchesThatAct();
    const bool pinches = touches.size() == 2;
    _lowerPanel->SwitchOn(!pinches);
    if (pinches)
        Pinching(touches[0], touches[1]);
}

/// Cubes that nobody holds sink back onto the line.
void CubesManager::OnPhysicsStep()
{
    constexpr float Settling = 8;
    for (const Ref<LetterCube>& cube : _Cubes)
        if (!cube->IsHeld() && (std::abs(cube->Place()._y) > 0.5f || std::abs(cube->Velocity()._y) > 0.5f))
            cube->SetVelocity({cube->Velocity()._x, -Settling * cube->Place()._y});
}

/// Spreading two fingers drives the cubes on both sides of them apart.
void CubesManager::Pinching(const Touch& a, const Touch& b)
{
    constexpr float Push = 5;
    if (a._phase == TouchPhase::Began || b._phase == TouchPhase::Began)
        return;
    const Point now = a._position - b._position, before = now - a._movement + b._movement;
    const float spread = Length(now) - Length(before);
    const float middle = _cubeParent->ToLocal({(a._position._x + b._position._x) / 2, 0, 0})._x;
    const auto left = std::ranges::upper_bound(_Cubes, -middle, {}, FromTheRight);
    if (left != _Cubes.end())
        (*left)->SetVelocity((*left)->Velocity() - Point{Push * spread, 0});
    if (left != _Cubes.begin())
        left[-1]->SetVelocity(left[-1]->Velocity() + Point{Push * spread, 0});
}

}
