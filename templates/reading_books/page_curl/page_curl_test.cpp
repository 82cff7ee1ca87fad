#include "engine/ui/touching.h"
#include "templates/reading_books/page_curl/book_utility_ebook.h"
#include "templates/reading_books/page_curl/ib_page_mock.h"
#include "templates/reading_books/page_curl/interactive_ebook_auto_flip.h"
#include "templates/reading_books/page_curl/interactive_ebook_controller.h"

using namespace EbookCurl;
using enum FLIP_MODE;

namespace {

class Paper : public Touching {
protected:
    static constexpr Point OnLeftPage{300, 500}, OnRightPage{1700, 500};

    /// Opens an Arabic book with four papers at its beginning. The first and the last paper can't be turned.
    void Open(std::string packed = "Book")
    {
        _book = Copy(*Packed("Prefabs/Templates/page_curl/" + packed), &_canvas).Get<InteractiveEbookController>();
        for (const char number : std::string_view("0123"))
            _book->papers.push_back({&Element(std::string_view(std::string("Front") + number), {}),
                                     &Element(std::string_view(std::string("Back") + number), {})});
        _book->StartFlippingPaper = 1;
        _book->EndFlippingPaper = 2;
        _book->SetCurrentPaper(9);
        _book->_onFlipPage = [this](FLIP_MODE mode) { _heard += mode == LeftToRight ? "forward " : "back "; };
        _book->_onFlipNotPossible = [this] { _heard += "refused "; };
        _book->_FlipStarted = [this] { _heard += "falls "; };
        _book->_onBookTap = [this] { _heard += "tap "; };
        Frames();
    }
    /// Destroys the book first: if a finger still holds the paper, the end of that drag calls back into this fixture.
    void TearDown() override
    {
        if (_book)
            _book->Destroy();
    }
    static void Pull(Point from, float by)
    {
        Down(from);
        Move(from + Point{by / 2, 0});
        Move(from + Point{by, 0});
    }
    static void LetGo()
    {
        Up();
        Frames(30);
    }
    static std::string_view At(Point place) { return Pointers::TopmostUi(place)->NameText(); }
    InteractiveEbookAutoFlip& AutoFlip() const { return *_book->Get<InteractiveEbookAutoFlip>(); }

    Ref<InteractiveEbookController> _book;
    std::string _heard;
};

}

TEST(Fold, ThePageBendsButNeverTears)
{
    constexpr Point Book{2000, 1200}, SpineBottom{0, -600}, SpineTop{0, 600};
    for (const FLIP_MODE mode : {RightToLeft, LeftToRight})
        for (float x = -2000; x <= 2000; x += 250)
            for (float y = -1600; y <= 1600; y += 200) {
                const Fold fold(Book, mode, {x, y});
                EXPECT_LT(Distance(fold.FoldedOver(Fold::FreeCorner(Book, mode)), fold._corner), 0.1f);
                for (const Point bound : {SpineBottom, SpineTop})
                    EXPECT_GT(Dot(bound - fold._crease, fold._inwards), -1) << "the crease cuts the spine: " << x << y;
            }
}

TEST_F(Paper, AShortPullTurnsThePageAndTheEndsRefuse)
{
    Open();
    EXPECT_EQ(At(OnLeftPage), "Back2");
    EXPECT_EQ(At(OnRightPage), "Front3");
    Pull(OnRightPage, -60);
    LetGo();
    Pull(OnLeftPage, 60);
    EXPECT_EQ(At(OnLeftPage), "Back1") << "lies open below the lifted paper";
    LetGo();
    EXPECT_EQ(At(OnRightPage), "Front2");
    Tap(OnLeftPage);
    for (int i = 0; i < 2; ++i) {
        Pull(OnLeftPage, 900);
        LetGo();
    }
    EXPECT_EQ(At(OnLeftPage), "Back0");
    Pull(OnRightPage, -60);
    LetGo();
    EXPECT_EQ(_heard, "refused falls forward tap falls forward refused falls back ");
    EXPECT_EQ(_book->CurrentPaper(), 2);
}

TEST_F(Paper, QuickTapsAreOneUnlessTheBookHasSomethingForTheSecond)
{
    Open();
    for (const int pause : {5, 25, 40}) {
        Tap(OnLeftPage);
        Frames(pause);
    }
    Tap(OnLeftPage);
    EXPECT_EQ(_heard, "tap tap ");
    _book->_onSecondTap = [this] { _heard += "second "; };
    Tap(OnLeftPage);
    EXPECT_EQ(_heard, "tap tap second ");
}

TEST_F(Paper, TheFlapShowsTheOtherSideWithItsCornerAtTheFinger)
{
    Open();
    Pull({300, 400}, 900);
    Frames(90);
    const Object& flap = *_book->papers[2].Front;
    const Rectangle area = flap.LocalRect();
    EXPECT_LT(Distance(flap.ToWorld({area._x + area._width, area._y, 0}).Flat(), Point{1200, 400}), 1);
}

TEST_F(Paper, MocksCurlInPlaceOfThePages)
{
    Open("BookWithMocks");
    Pull(OnLeftPage, 600);
    EXPECT_EQ(_book->Owner().GetAllBelow<IBPageMock>().size(), 2);
    EXPECT_EQ(CanvasGroup::OpacityOf(*_book->papers[2].Back), 0);
    _book->interactable = false;
    LetGo();
    EXPECT_EQ(_heard, "falls forward ") << "a lifted page turns, even in a book that was locked meanwhile";
    EXPECT_TRUE(_book->Owner().GetAllBelow<IBPageMock>().empty());
}

TEST_F(Paper, RequestsTurnOnePageAtATime)
{
    Open();
    AutoFlip().FlipRightPage();
    AutoFlip().FlipLeftPage();
    Frames(10);
    AutoFlip().FlipLeftPage();
    Pull(OnLeftPage, 600);
    LetGo();
    Frames(60);
    EXPECT_EQ(_heard, "refused forward ");
    EXPECT_EQ(_book->_flipType, FLIP_TYPE::Auto);
}

TEST_F(Paper, TurnsByTheClockToItsEndAndThenHearsFingersAgain)
{
    Open();
    AutoFlip().AutoStartFlip = true;
    AutoFlip().TimeBetweenPages = 1;
    AutoFlip().SwitchOn(true);
    Frames(70);
    Pull(OnRightPage, -600);
    LetGo();
    Frames(200);
    EXPECT_EQ(_heard, "forward forward ");
    EXPECT_TRUE(_book->interactable);
}

TEST_F(Paper, APageLiesExactlyOnAnother)
{
    Object& lying = Element("Lying", {100, 200, 300, 400});
    Object& laid = Element("Laid", {0, 0, 10, 10});
    lying.SetPivot({0, 1});
    lying.SetScale(2);
    lying.SetAngle(30);
    BookUtilityEbook::CopyTransform(lying, laid);
    const Point3 corner{150, -200, 0};
    EXPECT_LT(Length(lying.ToWorld(corner) - laid.ToWorld(corner)), 0.01f);
    EXPECT_LT(Length(lying.Size() - laid.Size()), 0.01f);
}
