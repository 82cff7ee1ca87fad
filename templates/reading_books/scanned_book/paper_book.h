#pragma once
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include "engine/draw/texture.h"

namespace ocr_book {

/// An open book that fills its rectangle. Between two spreads a leaf bends from the left to the right, towards the
/// reader.
class PaperBook final : public Graphic {
public:
    enum class Side { Left, Right };

    float Position() const { return _position; } // in spreads
    void SetPosition(float position);            // without turning a leaf
    void TurnTo(float position) { _goal = position; }
    bool IsAtRest() const { return _position == _goal && _position == float(int(_position)); }
    void Draw(Painter& painter) override;

    Function<Texture(int spread, Side)> _face; // an empty texture draws blank paper
    bool _leftOnly = false;

private:
    void OnCreate() override;
    void OnFrame() override;
    void DrawLeaf(Painter& painter, float turned, const Texture& front, const Texture& back) const;

    float _position = 0, _goal = 0;
    float _turnTime = 0.5f;
    Texture _blank;

    DESCRIBE(PaperBook, Graphic, _turnTime)
};

}
