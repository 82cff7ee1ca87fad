#pragma once
#include "content/hints/hint.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "templates/reading_books/scanned_book/book.h"
#include "templates/reading_books/scanned_book/paper_book.h"
#include <map>

namespace engine {
class Button;
class Image;
class Speaker;
}

namespace ocr_book {

class ClientViewAnimUI;
class UI_Popup;

/// Shows the cover, then the open book. If the child chose to listen, the right page is read aloud, then the left one,
/// and each word is marked as it is spoken.
class ScannedBookViewer final : public Component {
public:
    void LoadBook(Book book); // the book must have at least one page, and its files must be on the device
    /// Loads a book that an author is making with the book tool. Returns false if there is no such book.
    bool LoadFromTool(std::string_view folderName);
    void StartBookWithAudioMode(bool listening);

    int Spread() const { return _spread; }
    bool CanTurn(int direction) const; // 1: forward, -1: back
    /// Turns the leaf under the child's finger. 0.5 turns it half way forward, and -0.5 half way back. Pass 0 when the
    /// finger lets go: the leaf then falls back, unless you call Turn().
    void Lift(float spreads);
    void Turn(int direction);
    void ReturnToLastPage();
    void ToggleHud();

    // With these functions, the template helps a child who doesn't turn the page.
    bool IsOnLastPage() const { return _isOpen && _spread + 1 == book.EndSpread(); }
    bool IsReadAloud() const { return _isNarrating && !audPaused; }
    bool IsReadAlone() const;
    bool IsToBeTurned() const { return CanTurn(1) && !IsReadAloud() && !_isHeld && book3D->IsAtRest(); }
    float Patience() const;
    void CallToTurn();
    Hint ShowTurn() const;

    void HoldNarration(bool held); // pauses the voice while an activity is open
    size_t PicturesInMemory() const { return PDFPages.size(); }

    Event<> Opened;
    Event<> HeardToEnd;             // the last page has been read aloud
    Event<> ReachedEnd;             // the last page has been turned
    Event<std::string> IconClicked; // the text is the id of the activity that the icon opens

private:
    /// The highlights of words and the activity's icon, which lie over a page. They are hidden while a leaf turns.
    struct PageLayer {
        Ref<Object> words;
        Needed<UI_Popup> icon;
        DESCRIBE_RECORD(PageLayer, words, icon)
    };

    void OnCreate() override;
    void OnLateFrame() override;
    void ShowSpread(int spread, int firstPage = 0);
    /// Returns true if the finger is on a word of the first page, or close to a word. IsReadAlone() calls this only
    /// while the first page is open. On later pages, IsReadAlone() ignores the finger.
    bool HasWordsAt(Point finger) const;
    void ShowIcons();
    void KeepPicturesAround(int spread);
    Texture Face(int spread, PaperBook::Side side) const;

    void OnClickPlayButt();
    void Narrate(int firstPage, float delay);
    Routine ReadSpread(int firstPage, float delay);
    Routine ReadPage(int index, Ref<Object> boxes);
    Routine FetchVoice(std::string name, std::shared_ptr<Clip> voice);
    void CoverWord(const WordInfo& word, Point pictureSize, Object& boxes);
    void ClearHighlitedWords();
    void StopNarration();
    void FollowPause();

    Needed<Object> _stage; // the area that the open book may fill
    Needed<Object> _binding;
    Needed<PaperBook> book3D;
    Needed<Object> _layers;
    PageLayer _left, _right;
    Ref<Object> highlitingImg;
    Needed<Object> CoverUI;
    Needed<Image> coverPage;
    Needed<Button> _listen;
    Needed<ClientViewAnimUI> animUI;
    Needed<Speaker> aud, _turnSound, _turnCall;

    Book book;
    /// The pictures of this spread and its neighbours. A picture is empty until it is decoded, or if it is broken.
    std::map<int, Texture> PDFPages;
    Point _pageSize;
    int _spread = 0;
    bool _isOpen = false, audioMode = false;
    /// Each of these two pauses the voice. audPaused is true if the child has paused the voice. _isHeld is true while
    /// an activity is open.
    bool audPaused = false, _isHeld = false;
    bool _isNarrating = false;
    Ref<Job> _narration, _ending;
    std::vector<Ref<Object>> highlitedWords;

    DESCRIBE(ScannedBookViewer, Component, _stage, _binding, book3D, _layers, _left, _right, highlitingImg, CoverUI,
             coverPage, _listen, animUI, aud, _turnSound, _turnCall, StartBookWithAudioMode, OnClickPlayButt)
};

}
