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

/// Belongs on a ball: its number, and the colour that goes with it.
class ColorsNumbers final : public Component {
public:
    Colour _colour;       // of the big number while the ball rolls
    Needed<Text> _number; // on the ball; shown when it has arrived

    DESCRIBE(ColorsNumbers, Component, _colour, _number)
};

/// Each press lets a ball roll down a slide to the next free place, where it gets its number.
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
    std::vector<Ref<Object>> positions; // points along the slide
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
