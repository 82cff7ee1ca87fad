#include "templates/reading_books/story_book/interactive_ebook_cover_page.h"
#include "content/header/templates_hud.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

namespace story_book {

COMPONENT(InteractiveEbookCoverPage);

void InteractiveEbookCoverPage::Populate(std::string_view title, bool canListen, std::string_view pictureUrl)
{
    Show();
    _title->SetText(title);
    _readingModeWithAudio->SetUsable(canListen);
    if (!pictureUrl.empty())
        _coverImage->LoadImage(pictureUrl);
    _hud->Populate([this](HudEvent event) {
        if (event == HudEvent::BACK)
            _onPressBackButton(EBOOK_CONTAINER::COVER_PAGE);
    });
}

void InteractiveEbookCoverPage::Open() { OnPressMode(_readingModeWithAudio->_usable); }

void InteractiveEbookCoverPage::OnPressMode(int mode)
{
    Hide();
    _onPressMode(mode ? EBOOK_MODE::READING_MODE_WITH_AUDIO : EBOOK_MODE::READING_MODE);
}

}
