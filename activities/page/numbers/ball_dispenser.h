#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/scene/values.h"
#include "engine/sound/clip.h"

namespace engine {
class Button;
class Text;
}

namespace numbers {

/// The number on a ball, and the colour that belongs to this ball. Put this component on the ball's object.
class ColorsNumbers final : public Component {
public:
    Colour _colour;       // the colour of the big number on the screen while the ball rolls
    Needed<Text> _number; // shown on the ball when the ball has arrived

    DESCRIBE(ColorsNumbers, Component, _colour, _number)
};

/// A machine with a button. Each press lets a ball roll down a slide to the next free place. Then a number appears on
/// the ball.
class Game8 final : public Component {
public:
    void OnClick();

private:
    void OnStart() override;
    Routine Release(size_t place);
    Routine Roll(Ref<Object> ball);
    void CreateNumber(Object& ball, size_t place);

    std::vector<Ref<Object>> balls; // hidden originals that are copied
    Needed<Object> mixer;
    Ref<Object> parent;
    Needed<Object> initPos;
    std::vector<Ref<Object>> positions; // the points of the slide along which a ball rolls
    std::vector<Needed<Object>> Ballpositions;
    Needed<Text> mainImageNum;
    Needed<Button> PressButton;
    std::vector<Clip> NumbersVOs;
    Clip ballReach;

    size_t currentBallIndex = 0;

    DESCRIBE(Game8, Component, balls, mixer, parent, initPos, positions, Ballpositions, mainImageNum, PressButton,
             NumbersVOs, ballReach, OnClick)
};

}
