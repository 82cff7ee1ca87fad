#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
class Text;
}

/// Shows feedback on a panel in the activity's own design. Most activities use the plain panel of FeedbackUIForContent
/// instead.
class FeedbackObject final : public Component {
public:
    std::string Text() const;
    void SetText(std::string_view text);
    std::string FeedbackText() const;
    void SetFeedbackText(std::string_view text);
    Texture Sprite() const;
    void SetSprite(const Texture& picture);

private:
    Needed<engine::Text> _text;
    Needed<engine::Text> _feedbackTxt;
    Ref<Image> _image;

    DESCRIBE(FeedbackObject, Component, _text, _feedbackTxt, _image)
};
