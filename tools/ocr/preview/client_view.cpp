#include "core/extensions/layout.h"
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "templates/reading_books/scanned_book/paper_book.h"
#include "templates/reading_books/scanned_book/ui_popup.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/ocr/editor/word_bound.h"
#include <map>

namespace ocr {

using ocr_book::PaperBook;

/// A preview of the open book, with pages that turn as in the children's reader. It plays the narration of one page at
/// a time. Meanwhile the words light up, and stay lit. At position 0 of `book3D`, the book is closed.
class ClientView final : public Component {
    void OnCreate() override
    {
        book3D->_face = [this](int position, PaperBook::Side side) { return Face(position, side); };
    }

    void OnEnable() override
    {
        PageLoader& editor = PageLoader::Of(*this);
        editor.LoadPage(editor.PageNum()); // silences the narration
        _draft = editor.OpenDraft();
        const Texture first = Picture(PictureName(std::min(1, _draft->book.PageCount() - 1)));
        _pageSize = first ? Point{float(first.Width()), float(first.Height())} : Point{768, 1024};
        book3D->Owner().SetSize({2 * _pageSize._x, _pageSize._y});
        book3D->SetPosition(0);
        GoTo(0);
    }

    void OnDisable() override { PDFPages.clear(); }

    void OnLateFrame() override
    {
        const Point room = book3D->Owner().Parent()->Size();
        const float scale = std::min(room._x / (_pageSize._x * (IsOnePage() ? 1 : 2)), room._y / _pageSize._y);
        if (scale != book3D->Owner().Scale()._x)
            book3D->Owner().SetScale(scale);
        book3D->Owner().SetAnchored({IsOnePage() ? _pageSize._x * scale / 2 : 0, 0});
        if (const bool leftOnly = IsOnePage() || book3D->Position() < 1; leftOnly != book3D->_leftOnly) {
            book3D->_leftOnly = leftOnly;
            book3D->Redraw();
        }
        pageUI->SetShown(book3D->IsAtRest());
    }

    bool IsOnePage() const { return _draft->book._onePage == 1; }
    int PositionOf(int page) const { return page == 0 || IsOnePage() ? page : 1 + page / 2; }

    Texture Picture(const std::string& name)
    {
        const auto [kept, isNew] = PDFPages.try_emplace(name);
        if (isNew)
            kept->second = Texture::FromFile(Files::SystemPath(_draft->File(name)));
        return kept->second;
    }

    Texture Face(int position, PaperBook::Side side)
    {
        const bool isLeft = side == PaperBook::Side::Left;
        if (position == 0)
            return Picture(_draft->book.HasOwnFront() ? FrontCoverFile : PictureName(0));
        const int index = IsOnePage() ? (isLeft ? position - 1 : -1) : 2 * position - (isLeft ? 2 : 3);
        return index >= 0 && index < _draft->book.PageCount() ? Picture(PictureName(index)) : Texture();
    }

    // prevPage() goes to the next page, and NextPage() goes back. The names fit books that are read from left to right,
    // but Arabic books are read from right to left.
    void prevPage() { GoTo(std::min(selPage + 1, _draft->book.PageCount())); }
    void NextPage() { GoTo(std::max(selPage - 1, 0)); }

    void GoTo(int page)
    {
        constexpr size_t MostPictures = 8;
        StopAll();
        aud->Stop();
        ClearChildren(*highlitedWords);
        popup->HidePopup();
        if (PDFPages.size() > MostPictures)
            PDFPages.clear();
        selPage = page;
        _number->SetText(page ? "Page " + std::to_string(page - 1) : "Cover");
        book3D->TurnTo(float(PositionOf(page)));
        if (page)
            Start(loadPage_IE(page - 1));
    }

    Routine loadPage_IE(int index)
    {
        constexpr float BeforeTheVoice = 2.7f;
        const Page page = _draft->book.pages[size_t(index)];
        const Texture txt = Picture(PictureName(index));
        const Point size = txt ? Point{float(txt.Width()), float(txt.Height())} : _pageSize;
        pageUI->SetSize(size);
        pageUI->SetScale({_pageSize._x / size._x, _pageSize._y / size._y, 1});
        pageUI->SetAnchored({(index % 2 && !IsOnePage() ? 0.5f : -0.5f) * _pageSize._x, 0});
        popup->ShowPopup(page.activity);
        if (!HasNarration(page))
            co_return;
        co_await Seconds(BeforeTheVoice);
        const Clip voice = Clip::FromFile(Files::SystemPath(_draft->File(page.audio)));
        if (!co_await voice.Loaded())
            co_return LogError("Error: {}", voice.Error());
        aud->PlayClip(voice);
        for (size_t wordNum = 0; aud->IsPlaying() && wordNum < page.words.size(); co_await NextFrame())
            if (page.words[wordNum].t < aud->Position())
                WordBound::Cover(*coverImg, *highlitedWords, page.words[wordNum++], txt);
    }

    Needed<PaperBook> book3D;
    Needed<Object> pageUI; // covers the current page; measured in that page's pixels
    Needed<Object> coverImg, highlitedWords;
    Needed<ocr_book::UI_Popup> popup;
    Needed<Speaker> aud;
    Needed<Text> _number;

    std::shared_ptr<Draft> _draft;
    std::map<std::string, Texture> PDFPages; // those seen lately, by their file's name
    Point _pageSize;
    int selPage = 0; // 1 is the book's first page; at 0, the book is closed

    DESCRIBE(ClientView, Component, book3D, pageUI, coverImg, highlitedWords, popup, aud, _number, prevPage, NextPage)
};
COMPONENT(ClientView);

}
