#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/story_book/ib_enumerations.h"

namespace engine {
class Button;
class Text;
}
class ImageCache;
class TemplatesHud;

namespace story_book {

/// The closed book. Here the child chooses between reading alone and listening.
class InteractiveEbookCoverPage final : public Component {
public:
    void Populate(std::string_view title, bool canListen, std::string_view pictureUrl); // also shows the page

    Function<void(EBOOK_MODE)> _onPressMode;
    Function<void(EBOOK_CONTAINER)> _onPressBackButton;

private:
    /// Called when the child taps the cover instead of a button. The child then listens to the book, or reads alone if
    /// listening isn't possible.
    void Open();
    void OnPressMode(int mode);

    Needed<Text> _title;
    Needed<Button> _readingModeWithAudio;
    Needed<ImageCache> _coverImage;
    Needed<TemplatesHud> _hud;

    DESCRIBE(InteractiveEbookCoverPage, Component, _title, _readingModeWithAudio, _coverImage, _hud, Open, OnPressMode)
};

}
