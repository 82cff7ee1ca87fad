#include "core/extensions/layout.h"
#include "engine/draw/pictures/resize.h"
#include "engine/scene/needed.h"
#include "engine/scene/workers/on_worker.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "tools/ocr/editor/page_loader.h"

namespace ocr {

/// Small pictures of the open book's pages. They load one by one, and only the small versions stay in memory.
class Thumbnails final : public Component {
    void OnCreate() override
    {
        PageLoader::Of(*this).BookOpened.Add(this, [this] { Fill(); });
        PageLoader::Of(*this).PageShown.Add(this, [this] { SelectPage(PageLoader::Of(*this).PageNum()); });
    }

    void Fill()
    {
        StopAll();
        ClearChildren(*_entries);
        const std::shared_ptr<Draft> draft = PageLoader::Of(*this).OpenDraft();
        if (!draft)
            return;
        for (int page = 0; page < draft->book.PageCount(); ++page) {
            Object& entry = Copy(*pageImageUIPref, _entries.Get());
            entry._name = Name("Thumbnail" + std::to_string(page));
            entry.Find<Text>("Number")->SetNumber(page);
            entry.Get<Button>()->_click.Add(this, [this, page] { PageLoader::Of(*this).LoadPage(page); });
            entry.Show();
        }
        Start(LoadPictures(draft));
    }

    static PixelBox Small(const std::string& file)
    {
        constexpr int Longest = 256;
        std::string bytes;
        PixelBox whole;
        if (!Files::Read(file, bytes) || !ReadPicture(bytes, whole))
            return {};
        const int longer = std::max(whole._width, whole._height);
        return Resized(whole, std::max(whole._width * Longest / longer, 1),
                       std::max(whole._height * Longest / longer, 1));
    }

    Routine LoadPictures(std::shared_ptr<Draft> draft)
    {
        for (size_t page = 0; page < _entries->ChildCount(); ++page) {
            const PixelBox small =
                co_await OnWorker<PixelBox>([file = draft->Picture(int(page))] { return Small(file); });
            if (small._width)
                _entries->Child(page).Find<Image>("Picture")->SetTexture(
                    Texture::FromPixels(small._width, small._height, small._rgba.data()));
        }
    }

    void SelectPage(int num)
    {
        for (size_t page = 0; page < _entries->ChildCount(); ++page)
            _entries->Child(page).Find("Frame")->SetShown(int(page) == num);
    }

    Needed<Object> pageImageUIPref, _entries;

    DESCRIBE(Thumbnails, Component, pageImageUIPref, _entries)
};
COMPONENT(Thumbnails);

}
