#pragma once
#include "activities/letters/letter_cube.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class ScrollView;
struct Touch;
}

namespace letters {

/// The alphabet as a row of cubes, from right to left, below a letter book. The child can push the cubes about, but the
/// alphabet always stays in order: when a cube gets past another, the two cubes exchange their letters. The cube with
/// the letter of the book's open page is larger. This cube says the letter when the child taps it.
class CubesManager final : public Component, public ChecksItself {
public:
    void SetPage(int pageNumber, Clip letter);

    std::vector<Ref<LetterCube>> _Cubes; // in the order from right to left

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnCreate() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void AlignTheCubes();
    void Pinching(const Touch& a, const Touch& b);
    void CubeClicked(const LetterCube& cube);

    Needed<ScrollView> _lowerPanel;
    Needed<Object> _cubeParent, _cubePrefab, _bodyPrefab;
    std::vector<CubeFace> _cubeMaterials;
    float _cubeOffset = 200, _cubeMaxSize = 1.5f;
    int _pageNumber = 0;
    Clip _clip;

    DESCRIBE(CubesManager, Component, _lowerPanel, _cubeParent, _cubePrefab, _bodyPrefab, _cubeMaterials, _cubeOffset,
             _cubeMaxSize)
};

}
