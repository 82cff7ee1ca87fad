#include "templates/reading_books/page_curl/book_utility_ebook.h"
#include "engine/ui/canvas.h"

namespace EbookCurl {

static void SetSeen(Object& page, bool isSeen)
{
    CanvasGroup& group = page.Get<CanvasGroup>() ? *page.Get<CanvasGroup>() : page.Add<CanvasGroup>();
    group.SetOpacity(isSeen ? 1 : 0);
    group.SetTakesTouches(isSeen);
}

void BookUtilityEbook::ShowPage(Object& page) { SetSeen(page, true); }

void BookUtilityEbook::HidePage(Object& page)
{
    SetSeen(page, false);
    page.MoveFirst();
}

void BookUtilityEbook::CopyTransform(const Object& from, Object& to)
{
    to.SetRect(from.Rect());
    to.SetRotation(from.Rotation());
    to.SetScale(from.Scale());
}

}
