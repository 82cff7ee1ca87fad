#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/draw/solid.h"
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"

namespace Egg_up {

/// One platform of the tower, shaped like a leaf. The egg lands on the platform's child object "Collider".
class Platform final : public Component {
public:
    void SetDiamond(bool hasDiamond, bool canHaveBouncePad);
    void Bounce(Point3 position, Material* material);

    bool diamond = false, hasBouncePad = false;

private:
    void PickupDiamond();
    void SetMaterials(Material* material);

    Needed<Animator> bounceAnim, circle;
    Needed<Solid> circleImage;
    Ref<Particles> shellParticles, diamondParticles;
    Needed<Object> diamondHolder, bouncePad;
    std::vector<Ref<Solid>> renderers;
    int bouncePadChance = 8; // the chance is 1 / bouncePadChance: a larger value means fewer bounce pads

    DESCRIBE(Platform, Component, bounceAnim, circle, circleImage, shellParticles, diamondParticles, diamondHolder,
             bouncePad, renderers, bouncePadChance)
};

/// Builds the tower. Each platform is turned by a random angle from the one below.
class LevelGenerator final : public Component {
public:
    void MakeLevel(int size);
    /// Returns by how many degrees the tower has to turn, so that the egg lands on the next platform above this height.
    static float TurnToLeafAbove(float height);

private:
    float NextTurn(bool isFirst) const;

    Needed<Object> first, platform, pole, finishLine;
    Ref<Object> parent;
    float yOffset = 1.5f;
    int rotationMin = 55, rotationMax = 105;
    float startHeight = 0;
    int startRotation = 0;
    int diamondChance = 3; // the chance is 1 / diamondChance: a larger value means fewer diamonds

    DESCRIBE(LevelGenerator, Component, first, platform, parent, pole, finishLine, yOffset, rotationMin, rotationMax,
             startHeight, startRotation, diamondChance)
};

/// Turns the tower as the finger moves sideways.
class RotateLevel final : public Component {
public:
    float sensitivity = 0.2f; // degrees per screen unit; the screen is 1536 units high

private:
    void OnFrame() override;

    float _startX = 0;
    Turn _startRotation;
    bool _isHeld = false;

    DESCRIBE(RotateLevel, Component, sensitivity)
};

}
