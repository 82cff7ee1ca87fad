#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/page_curl/ib_page_mock.h"

namespace engine {
class CanvasGroup;
class Column;
class Image;
class Text;
}
class InteractiveVideoOverlay;

namespace story_book {

class IBTemplateLine;
class IBTemplateWord;

/// Settings that are the same for all pages of a book.
struct PageSetup {
    /// The height of a page in the editor when the author saved the book. All sizes in the book refer to this height.
    int _screenHeight = 0;
    bool _stacksParagraphs = false;
    Function<void(std::string_view contentId)> _onIcon;
};

/// One side of a paper: its picture, its text and perhaps an activity's icon.
class IBTemplatePaper final : public Component, public EbookCurl::IPicturePage {
public:
    /// Loads the page's picture if it isn't loaded. The first call also makes the text and the icon. Put the page into
    /// the book before you call this: the text is fitted to the page's size in the book.
    void Populate(const PageSetup& setup);
    void Clear(); // releases the picture
    void ShowParaGraph();
    void HideParagraph();
    void OnPressPopup();

    Texture GetLoadedImage() const override;
    const std::vector<std::vector<Ref<IBTemplateLine>>>& GetLines() const { return _lineGBListOfList; }
    std::vector<Ref<IBTemplateWord>> WordsOf(size_t lineIndex) const; // in reading order
    size_t WordCount() const;
    bool HasWordsAt(Point finger) const;        // true if the finger is on the text or close to it
    Object& Lights() const { return *_lights; } // holds the words' highlights, behind all letters

    IEbookPaper paperData;

private:
    void LoadPicture();
    float FromEditor(float length) const;
    float FontSizeOf(const LineAttributes& look) const;
    int EditorSizeOf(const LineAttributes& look) const;
    std::vector<std::string> RowsOf(const LineAttributes& look) const;
    void GenerateParagraph(const LineAttributes& look);
    void PlaceParagraph(Object& paragraph, const LineAttributes& look, float textHeight) const;
    void CheckLineSpacing();
    void GeneratePopup();

    Needed<Image> _image;
    Needed<Object> _linePrefab;
    Needed<Column> _verticalLayout; // holds the paragraphs
    Needed<CanvasGroup> _textGroup;
    Ref<Object> _lights;
    Needed<InteractiveVideoOverlay> _popupOverlay;
    Needed<Text> _helperText;
    float _margin = 0; // free space to the left and right of the text, in the editor's units (see _screenHeight)

    PageSetup _setup;
    bool _isBuilt = false;
    bool _wantsPicture = false;
    std::vector<Ref<Object>> paraParents;
    std::vector<std::vector<Ref<IBTemplateLine>>> _lineGBListOfList;

    DESCRIBE(IBTemplatePaper, Component, _image, _linePrefab, _verticalLayout, _textGroup, _lights, _popupOverlay,
             _helperText, _margin)
};

}
