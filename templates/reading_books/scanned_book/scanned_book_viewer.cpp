#include "templates/reading_books/scanned_book/scanned_book_viewer.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/done.h"
#include "core/extensions/strings.h"
#include "engine/scene/tried.h"
#include "engine/scene/workers/workers.h"
#include "engine/sound/speaker.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "templates/reading_books/scanned_book/client_view_anim_ui.h"
#include "templates/reading_books/scanned_book/ui_popup.h"
#include <algorithm>
#include <utility>

namespace ocr_book {

COMPONENT(ScannedBookViewer);

static Point SizeOf(const Texture& picture, Point otherwise)
{
    return picture ? Point{float(picture.Width()), float(picture.Height())} : otherwise;
}

void ScannedBookViewer::OnCreate()
{
    book3D->_face = [this](int spread, PaperBook::Side side) { return Face(spread, side); };
    animUI->PageChosen.Add(this, [this](int page) {
        if (CanTurn(1))
            ShowSpread(book.SpreadOf(page), page);
    });
    for (const PageLayer& layer : {_left, _right})
        layer.icon->Clicked.Add(this, [this](const std::string& id) { IconClicked.Raise(id); });
}

// ---- opening ----

bool ScannedBookViewer::LoadFromTool(std::string_view folderName)
{
    const std::string folder = "Books/" + std::string(folderName) + "/";
    Book read;
    std::string text;
    if (!Files::Read(folder + std::string(folderName) + ".txt", text) || !FromJson(text, read) || read.pages.empty())
        return false;
    read.folder = DataFolder() + folder;
    LoadBook(std::move(read));
    return true;
}

/// Returns the size of the second page's picture, because the first page may be a cover. If that picture is missing,
/// uses the next page that has a picture.
static Point PageSizeOf(const Book& book)
{
    for (size_t n = 1; n <= book.pages.size(); ++n)
        if (const auto picture = Texture::FromFile(book.PictureFile(book.pages[n % book.pages.size()].page)))
            return SizeOf(picture, {});
    return {768, 1024};
}

void ScannedBookViewer::LoadBook(Book given)
{
    StopNarration();
    Stop(_ending);
    book = std::move(given);
    _isOpen = false;
    _spread = 0;
    PDFPages.clear();
    KeepPicturesAround(0);

    _pageSize = PageSizeOf(book);
    book3D->Owner().SetSize({2 * _pageSize._x, _pageSize._y});
    book3D->_leftOnly = book._onePage;
    book3D->SetPosition(0);
    const Texture cover = Texture::FromFile(book.PictureFile(book.CoverPicture()));
    coverPage->SetTexture(cover);
    coverPage->SwitchOn(bool(cover));
    _listen->SetUsable(book.CanBeHeard());
    CoverUI->Show();
    _stage->Hide();
    animUI->ActivatePlayButt(false);
}

void ScannedBookViewer::StartBookWithAudioMode(bool listening)
{
    if (std::exchange(_isOpen, true))
        return;
    audioMode = listening && book.CanBeHeard(); // a tap on the cover passes true even if the book has no voice
    audPaused = false;
    CoverUI->Hide();
    coverPage->SetTexture({});
    _stage->Show();
    animUI->ActivatePlayButt(audioMode);
    animUI->AnimateHUD();
    ShowSpread(0);
    Opened.Raise();
}

/// Scales the book so that it fits on the screen. Without this scale, the book is as large as its pictures are in
/// pixels, because the positions of word boxes and icons are stored in these pixels.
void ScannedBookViewer::OnLateFrame()
{
    if (!_isOpen)
        return;
    constexpr Point Rim{60, 44};
    const Point seen{_pageSize._x * (book._onePage ? 1 : 2), _pageSize._y}, room = _stage->Size() - Rim;
    const float scale = std::min(room._x / seen._x, room._y / seen._y);
    if (scale != book3D->Owner().Scale()._x) {
        book3D->Owner().SetScale(scale);
        book3D->Owner().SetAnchored({book._onePage ? seen._x * scale / 2 : 0, 0});
        _binding->SetSize(seen * scale + Rim);
    }
    _layers->SetScale(book3D->IsAtRest() ? 1 : 0);
}

// ---- pictures ----

void ScannedBookViewer::KeepPicturesAround(int spread)
{
    std::erase_if(PDFPages, [&](const auto& kept) { return std::abs(book.SpreadOf(kept.first) - spread) > 1; });
    for (const int near : {spread, spread + 1, spread - 1})
        for (const std::optional<int> page : {book.RightPage(near), book.LeftPage(near)}) {
            if (!page || !PDFPages.try_emplace(*page).second)
                continue;
            Workers::Run([file = book.PictureFile(book.pages[size_t(*page)].page)] { return Texture::FromFile(file); },
                         this,
                         [this, page = *page](Texture picture) {
                             if (PDFPages.contains(page))
                                 PDFPages[page] = std::move(picture);
                             book3D->Redraw();
                         });
        }
}

Texture ScannedBookViewer::Face(int spread, PaperBook::Side side) const
{
    const std::optional<int> page = side == PaperBook::Side::Left ? book.LeftPage(spread) : book.RightPage(spread);
    const auto found = PDFPages.find(page.value_or(-1));
    return found == PDFPages.end() ? Texture() : found->second;
}

// ---- turning ----

bool ScannedBookViewer::CanTurn(int direction) const
{
    return _isOpen && _spread < book.EndSpread() && _spread + direction >= 0;
}

void ScannedBookViewer::Lift(float spreads)
{
    if (spreads == 0)
        book3D->TurnTo(float(_spread));
    else
        book3D->SetPosition(float(_spread) + spreads);
}

void ScannedBookViewer::Turn(int direction)
{
    if (!CanTurn(direction))
        return;
    _turnSound->Play();
    ShowSpread(_spread + direction);
}

void ScannedBookViewer::ReturnToLastPage()
{
    Stop(_ending);
    ShowSpread(book.EndSpread() - 1);
}

void ScannedBookViewer::ToggleHud()
{
    if (CanTurn(1))
        animUI->AnimateHUD();
}

void ScannedBookViewer::ShowSpread(int spread, int firstPage)
{
    StopNarration();
    _spread = spread;
    _turnCall->Stop();
    animUI->CallToPlay(false);
    KeepPicturesAround(spread);
    book3D->TurnTo(float(spread));
    ShowIcons();
    const int pages = int(book.pages.size());
    const int first = book.RightPage(spread).value_or(book.LeftPage(spread).value_or(pages - 1));
    animUI->UpdateSlider(std::max(first, firstPage), pages);

    if (spread == book.EndSpread()) {
        animUI->AnimateOut();
        _ending = After(0.5f, [this] { ReachedEnd.Raise(); });
    }
    if (audioMode)
        Narrate(firstPage, 1);
}

/// Returns the seconds until the child is told to turn the page. For a child who listens, the time is short on the
/// first page and on the last page, where nobody expects that anything follows.
float ScannedBookViewer::Patience() const
{
    constexpr float ToRead = 30, ToLookAtCover = 10, WhenHeard = 2;
    const bool isHeard = audioMode && !audPaused, isKnown = _spread > 0 && !IsOnLastPage();
    return isHeard && !isKnown ? WhenHeard : _spread == 0 ? ToLookAtCover : ToRead;
}

/// Returns true if the child has paused the voice, or has chosen to read alone. While the first page is open, choosing
/// to read alone isn't enough: a finger must also be on the words. Otherwise the child may not know what to do.
bool ScannedBookViewer::IsReadAlone() const
{
    return audPaused || (_isOpen && !audioMode && (_spread > 0 || HasWordsAt(Input::Pointer()._position)));
}

bool ScannedBookViewer::HasWordsAt(Point finger) const
{
    const Point picture = SizeOf(Face(0, PaperBook::Side::Left), _pageSize);
    const Point onPage = Pointers::PlaceOn(*_left.words, finger);
    const Point pixel{(0.5f + onPage._x / _pageSize._x) * picture._x, (0.5f - onPage._y / _pageSize._y) * picture._y};
    return std::ranges::any_of(book.pages[0].words, [pixel](const WordInfo& word) {
        return std::abs(pixel._x - float(word.x)) < float(word.w) && std::abs(pixel._y - float(word.y)) < float(word.h);
    });
}

void ScannedBookViewer::CallToTurn() { _turnCall->Play(); }
Hint ScannedBookViewer::ShowTurn() const { return Hint::FromComponents({_left.words.Get(), _right.words.Get()}); }

void ScannedBookViewer::ShowIcons()
{
    for (const auto& [layer, page] : {std::pair{_left, book.LeftPage(_spread)}, {_right, book.RightPage(_spread)}})
        layer.icon->ShowPopup(page ? book.pages[size_t(*page)].activity : ActivityInfo());
}

// ---- reading aloud ----

void ScannedBookViewer::Narrate(int firstPage, float delay)
{
    StopNarration();
    _isNarrating = true;
    FollowPause();
    _narration = Start(ReadSpread(firstPage, delay));
}

Routine ScannedBookViewer::ReadSpread(int firstPage, float delay)
{
    constexpr double LeastOnTheRight = 3;
    co_await Seconds(delay);
    const int pages = int(book.pages.size());
    if (const std::optional<int> right = book.RightPage(_spread); right && *right >= firstPage) {
        const double began = Time::Now();
        animUI->UpdateSlider(*right, pages);
        co_await Tried(ReadPage(*right, _right.words));
        if (aud->GetClip())
            co_await Seconds(float(std::max(began + LeastOnTheRight - Time::Now(), 0.3)));
    }
    if (const std::optional<int> left = book.LeftPage(_spread)) {
        animUI->UpdateSlider(*left, pages);
        co_await Tried(ReadPage(*left, _left.words));
    }
    _isNarrating = false;
    FollowPause();
    if (_spread + 1 == book.EndSpread())
        HeardToEnd.Raise();
}

Routine ScannedBookViewer::FetchVoice(std::string name, std::shared_ptr<Clip> voice)
{
    if (!book.folder.empty())
        *voice = Clip::FromFile(book.folder + name);
    else
        co_await Done([&](Action then) {
            VoiceOverHandler::instance()->GetAudioClip(book.AudioAddress(name), [voice, then](Clip clip) {
                *voice = std::move(clip);
                then();
            });
        });
}

/// Skips a page without a voice, or with a broken one.
Routine ScannedBookViewer::ReadPage(int index, Ref<Object> boxes)
{
    const Page page = book.pages[size_t(index)];
    aud->SetClip({});
    if (Trimmed(page.audio).empty())
        co_return;
    const auto voice = std::make_shared<Clip>();
    co_await FetchVoice(page.audio, voice);
    if (!*voice || !co_await voice->Loaded())
        co_return;
    co_await Until([this] { return !audPaused && !_isHeld; });

    ClearHighlitedWords();
    aud->PlayClip(*voice);
    for (size_t wordNum = 0; aud->IsPlaying() || audPaused || _isHeld;) {
        if (wordNum < page.words.size() && page.words[wordNum].t < aud->Position())
            CoverWord(page.words[wordNum++], SizeOf(PDFPages[index], _pageSize), *boxes);
        co_await NextFrame();
    }
}

/// Earlier words stay marked, more faintly. A picture whose size differs from the others is stretched to the paper.
void ScannedBookViewer::CoverWord(const WordInfo& word, Point pictureSize, Object& boxes)
{
    const Point stretch{_pageSize._x / pictureSize._x, _pageSize._y / pictureSize._y};
    if (!highlitedWords.empty())
        highlitedWords.back()->Get<Graphic>()->SetOpacity(0.4f);
    Object& box = *highlitedWords.emplace_back(&Copy(*highlitingImg, &boxes));
    box.SetSize({float(word.w) * stretch._x, float(word.h) * stretch._y});
    box.SetAnchored({float(word.x) * stretch._x - _pageSize._x / 2, _pageSize._y / 2 - float(word.y) * stretch._y});
    box.Show();
}

void ScannedBookViewer::ClearHighlitedWords()
{
    for (const Ref<Object>& box : std::exchange(highlitedWords, {}))
        box->Destroy();
}

void ScannedBookViewer::StopNarration()
{
    Stop(_narration);
    aud->Stop();
    _isNarrating = false;
    ClearHighlitedWords();
}

void ScannedBookViewer::OnClickPlayButt()
{
    if (!CanTurn(1))
        return;
    audPaused = _isNarrating && !audPaused;
    if (!_isNarrating)
        Narrate(0, 0.1f);
    animUI->CallToPlay(audPaused);
    FollowPause();
}

void ScannedBookViewer::HoldNarration(bool held)
{
    _isHeld = held;
    FollowPause();
}

void ScannedBookViewer::FollowPause()
{
    audPaused || _isHeld ? aud->Pause() : aud->Resume();
    animUI->ShowPlayMode(_isNarrating && !audPaused);
}

}
