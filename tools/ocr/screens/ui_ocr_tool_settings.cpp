#include "core/extensions/strings.h"
#include "engine/device/pdf.h"
#include "engine/scene/needed.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "tools/editing/typed_values.h"
#include "tools/ocr/book/messages.h"
#include "tools/ocr/book/pdf_pages.h"
#include "tools/ocr/editor/page_loader.h"

namespace ocr {

/// The picture that is to become one of a book's covers.
class CoverChoice final : public Component {
public:
    void Reset(std::string_view label)
    {
        _path.clear();
        ShowChoice(label);
    }

    /// The record's new value for this cover; none if no picture is chosen.
    Answer<std::optional<std::string>> Keep(std::shared_ptr<Draft> draft, int page, std::string file)
    {
        if (_path.empty())
            co_return std::nullopt;
        const bool isKept = co_await FitPicture(_path, draft->Picture(page), draft->File(file));
        const std::string value = isKept ? ReturnBookNameFromPath(file) : PictureName(page);
        Reset(isKept ? value : "Image Not Exist");
        if (!isKept)
            Tell("Image Not Exist");
        co_return value;
    }

private:
    Routine SelectImage()
    {
        const std::string chosen = co_await ChooseFile("Open File", {"png", "jpg", "jpeg"});
        const std::string name = ReturnBookNameFromPath(chosen);
        if (Utf16(name).size() < 2)
            co_return;
        if (!co_await IsPicture(chosen))
            co_return Tell(chosen.substr(chosen.find_last_of("/\\") + 1) +
                           " is broken, or no PNG or JPEG, whatever its name says. Open it in a drawing program, and "
                           "save it as PNG");
        _path = chosen;
        ShowChoice(name);
    }

    void Drop() { Reset(""); }

    void ShowChoice(std::string_view label)
    {
        _label->SetText(label);
        _choose->SetUsable(_path.empty());
        _drop->SetShown(!_path.empty());
    }

    Needed<Text> _label;
    Needed<Button> _choose, _drop;
    std::string _path;

    DESCRIBE(CoverChoice, Component, _label, _choose, _drop, SelectImage, Drop)
};
COMPONENT(CoverChoice);

/// The open book's reading time, listening mode and covers. Nothing is kept before Save.
class UI_OCRTool_Settings final : public Component {
    std::shared_ptr<Draft> OpenDraft() const { return PageLoader::Of(*this).OpenDraft(); }

    void OnEnable() override
    {
        const Book& book = OpenDraft()->book;
        _name->SetSilently(OpenDraft()->bookName);
        minTime->SetSilently(
            std::to_string(book._ebookMinimumTime ? book._ebookMinimumTime : Book()._ebookMinimumTime));
        listenMod->SetSilently(book._listeningModeEnabled == 1);
        if (_shownFor.lock() != OpenDraft())
            Reset(book);
        _shownFor = OpenDraft();
    }

    void Reset(const Book& book)
    {
        coverFront->Reset(book.HasOwnFront() ? book._coverPageImage : "");
        coverBack->Reset(book.HasOwnBack() ? book._endPageImage : "");
        const bool hasOwnCover = book.HasOwnFront() || book.HasOwnBack();
        toggleNoSel->SetSilently(false);
        toggleFileSel->SetSilently(hasOwnCover);
        togglePDFSel->SetSilently(!hasOwnCover);
        OnToggleChanged();
    }

    void OnToggleChanged()
    {
        fileSelGroup->SetUsable(toggleFileSel->Value());
        fileSelGroup->SetOpacity(toggleFileSel->Value() ? 1 : 0.5f);
    }

    Routine SaveSettings()
    {
        const std::optional<int> seconds = TypedWholeNumber(minTime->Value());
        if (!seconds)
            co_return minTime->Focus();
        const std::shared_ptr<Draft> draft = OpenDraft();
        if (const std::string name(Trimmed(_name->Value())); name != draft->bookName) {
            if (!draft->Rename(name)) {
                IsBookName(name) ? Tell("You have a book of this name already, or its folder can't be written")
                                 : TellBadName();
                co_return _name->Focus();
            }
            PageLoader::Of(*this).Open(draft);
        }
        draft->book._ebookMinimumTime = *seconds;
        draft->book._listeningModeEnabled = listenMod->Value();
        if (toggleFileSel->Value())
            co_await FrontBackCoverFromFile(draft);
        else if (togglePDFSel->Value())
            draft->book.UsePagesAsCovers();
        draft->SaveData();
        Hide();
    }

    Routine FrontBackCoverFromFile(std::shared_ptr<Draft> draft)
    {
        if (const auto value = co_await coverFront->Keep(draft, 0, FrontCoverFile))
            draft->book._coverPageImage = *value;
        if (const auto value = co_await coverBack->Keep(draft, draft->book.PageCount() - 1, BackCoverFile))
            draft->book._endPageImage = *value;
    }

    /// Draws the book's first and last page again, from the first and last of the PDF.
    Routine FrontBackCoverFromSelectedPDF()
    {
        const std::shared_ptr<Draft> draft = OpenDraft();
        std::string pdf = draft->PdfFile();
        if (!Files::Exists(pdf))
            pdf = co_await ChooseFile("Open File", {"pdf"});
        if (pdf.empty())
            co_return toggleNoSel->Set(true);
        const std::vector<Point> sheets = co_await Pdf::PageSizes(pdf);
        const int last = int(sheets.size()) - 1;
        if (sheets.empty() || !co_await DrawAgain(pdf, 0, sheets.front(), draft->Picture(0)) ||
            !co_await DrawAgain(pdf, last, sheets.back(), draft->Picture(draft->book.PageCount() - 1)))
            TellUnreadablePdf();
        PageLoader::Of(*this).Open(draft);
    }

    static Answer<bool> DrawAgain(std::string pdf, int sheet, Point points, std::string picture)
    {
        const std::string drawn = picture + ".new";
        const PixelSize size = PictureSizeOf(points);
        const bool isDrawn = co_await Pdf::PageToPng(pdf, sheet, size.width, size.height, drawn) &&
                             co_await FitPicture(drawn, picture, picture);
        Files::Delete(drawn);
        co_return isDrawn;
    }

    Needed<InputField> _name, minTime;
    Needed<Toggle> listenMod, toggleFileSel, togglePDFSel, toggleNoSel;
    Needed<CanvasGroup> fileSelGroup;
    Needed<CoverChoice> coverFront, coverBack;
    std::weak_ptr<Draft> _shownFor;

    DESCRIBE(UI_OCRTool_Settings, Component, _name, minTime, listenMod, toggleFileSel, togglePDFSel, toggleNoSel,
             fileSelGroup, coverFront, coverBack, OnToggleChanged, SaveSettings, FrontBackCoverFromSelectedPDF)
};
COMPONENT(UI_OCRTool_Settings);

}
