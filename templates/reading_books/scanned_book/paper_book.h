#pragma once
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include "engine/draw/texture.h"

namespace ocr_book {

/// Draws an open book. When the child goes on to the next spread (two pages), a leaf turns from the left to the right,
/// and bends towards the reader.
class PaperBook final : public Graphic {
public:
    enum class Side { Left, Right };

    /// The spread that is shown. At 2.5, the leaf between the spreads 2 and 3 is half turned.
    float Position() const { return _position; }
    void SetPosition(float position); // shows this position at once
    void TurnTo(float position) { _goal = position; }
    bool IsAtRest() const { return _position == _goal && _position == float(int(_position)); }
    void Draw(Painter& painter) override;

    Function<Texture(int spread, Side)> _face; // returns a page's picture; for an empty Texture, a blank page is drawn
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
