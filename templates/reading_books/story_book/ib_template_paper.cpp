#include "templates/reading_books/story_book/ib_template_paper.h"
#include "core/pictures/image_download_handler.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "templates/reading_books/embedded/interactive_video_overlay.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "templates/reading_books/story_book/ib_icon_effect.h"
#include "templates/reading_books/story_book/ib_template_line.h"
#include "templates/reading_books/story_book/ib_template_word.h"
#include <algorithm>
#include <utility>

namespace story_book {

COMPONENT(IBTemplatePaper);

static Point Flat(SimpleVector3 vector) { return {vector.x, vector.y}; }
static float LineSpacing(float fontSize) { return float(int(fontSize) * 25 / 45); }

void IBTemplatePaper::Populate(const PageSetup& setup)
{
    if (!paperData._image.empty() && !std::exchange(_wantsPicture, true))
        LoadPicture();
    if (std::exchange(_isBuilt, true))
        return;

    _setup = setup;
    for (const IEbookLineData& line : paperData._lineData)
        GenerateParagraph(line._lineAttributes);
    _verticalLayout->SwitchOn(setup._stacksParagraphs);
    if (!setup._stacksParagraphs)
        CheckLineSpacing();
    GeneratePopup();
}

// ---- picture ----

void IBTemplatePaper::LoadPicture()
{
    const auto show = [this](const Texture& picture, std::string_view, ErrorType) {
        if (!_wantsPicture || !picture)
            return Clear(); // shows no picture; Populate() tries again after the child has turned a page
        _image->SetTexture(picture);
        _image->SwitchOn(true);
    };
    ImageDownloadHandler::instance()->GetImageAhead({IBEditorUtils::GetImageUrl(paperData._image), While(this, show)});
}

void IBTemplatePaper::Clear()
{
    _wantsPicture = false;
    _image->SetTexture({});
    _image->SwitchOn(false);
}

Texture IBTemplatePaper::GetLoadedImage() const { return _image->Shown(); }

// ---- text ----

float IBTemplatePaper::FromEditor(float length) const
{
    return _setup._screenHeight > 0 ? Owner().Size()._y * length / float(_setup._screenHeight) : length;
}

/// Tablets show the text smaller than the editor.
float IBTemplatePaper::FontSizeOf(const LineAttributes& look) const
{
    const int size = EditorSizeOf(look);
    return float(Screen::IsWide() ? size : size - size / 5);
}

int IBTemplatePaper::EditorSizeOf(const LineAttributes& look) const
{
    return std::max(int(FromEditor(float(look._fontSize))), 1);
}

/// Breaks the text where its author saw it break, even where it is drawn smaller.
std::vector<std::string> IBTemplatePaper::RowsOf(const LineAttributes& look) const
{
    const float size = float(EditorSizeOf(look));
    SetFontOf(*_helperText, look, size);
    return IBEditorUtils::SplitIntoLines(look._text, *_helperText, IBTemplateLine::WordSpacing(size),
                                         Owner().Size()._x - 2 * FromEditor(_margin));
}

void IBTemplatePaper::GenerateParagraph(const LineAttributes& look)
{
    const float size = FontSizeOf(look), pitch = size + LineSpacing(size);
    const std::vector<std::string> rows = RowsOf(look);

    Object& paragraph = Make(Name("Para_" + std::to_string(paraParents.size())), &_verticalLayout->Owner());
    paraParents.push_back(&paragraph);
    PlaceParagraph(paragraph, look, pitch * float(rows.size()) - LineSpacing(size));

    const Point side{float(std::clamp(look._alignment, 0, 2)) / 2, 0.5f};
    std::vector<Ref<IBTemplateLine>>& lines = _lineGBListOfList.emplace_back();
    for (const std::string& row : rows) {
        Object& line = Copy(*_linePrefab, &paragraph);
        line._name = Name("line_" + std::to_string(lines.size()));
        line.SetAnchors(side, side);
        line.SetPivot(side);
        line.SetAnchored({0, pitch * (float(rows.size() - 1) / 2 - float(lines.size()))});
        lines.emplace_back(line.Get<IBTemplateLine>())->Populate(row, look, size);
    }
}

/// Places the paragraph as in the editor, and makes it high enough for its rows.
void IBTemplatePaper::PlaceParagraph(Object& paragraph, const LineAttributes& look, float textHeight) const
{
    const Point size = Owner().Size() * (Flat(look._anchorMax) - Flat(look._anchorMin)) + Flat(look._sizeDelta);
    paragraph.SetRect({});
    paragraph.SetAnchors(Flat(look._anchorMin), Flat(look._anchorMax));
    paragraph.SetPivot(Flat(look._pivotPoint));
    paragraph.SetSize({size._x, std::max(size._y, textHeight)});
    paragraph.SetAnchored({look._position.x, FromEditor(look._position.y)});
    paragraph.SetScale({look._scale.x, look._scale.y, 1});
}

/// Moves a paragraph down if it overlaps the paragraph above it.
void IBTemplatePaper::CheckLineSpacing()
{
    for (size_t i = 1; i < paraParents.size(); ++i) {
        const Object& upper = *paraParents[i - 1];
        Object& lower = *paraParents[i];
        const float free = upper.Anchored()._y - upper.Size()._y;
        const float spacing = LineSpacing(FontSizeOf(paperData._lineData[i - 1]._lineAttributes));
        if (free < lower.Anchored()._y)
            lower.SetAnchored({lower.Anchored()._x, free - spacing});
    }
}

std::vector<Ref<IBTemplateWord>> IBTemplatePaper::WordsOf(size_t lineIndex) const
{
    std::vector<Ref<IBTemplateWord>> words;
    for (const Ref<IBTemplateLine>& line : _lineGBListOfList.at(lineIndex))
        words.insert(words.end(), line->GetWords().begin(), line->GetWords().end());
    return words;
}

size_t IBTemplatePaper::WordCount() const
{
    size_t count = 0;
    for (size_t line = 0; line < _lineGBListOfList.size(); ++line)
        count += WordsOf(line).size();
    return count;
}

bool IBTemplatePaper::HasWordsAt(Point finger) const
{
    constexpr float Beside = 80;
    for (const std::vector<Ref<IBTemplateLine>>& rows : _lineGBListOfList)
        for (const Ref<IBTemplateLine>& row : rows) {
            const auto [x, y, width, height] = row->Owner().LocalRect();
            if (Contains({x - Beside, y - Beside, width + 2 * Beside, height + 2 * Beside},
                         Pointers::PlaceOn(row->Owner(), finger)))
                return true;
        }
    return false;
}

void IBTemplatePaper::ShowParaGraph()
{
    HideParagraph();
    Tween::FadeTo(_textGroup->Owner(), 1, 1);
}

void IBTemplatePaper::HideParagraph()
{
    Tween::StopAll(_textGroup->Owner());
    _textGroup->SetOpacity(0);
}

// ---- icon ----

void IBTemplatePaper::GeneratePopup()
{
    const ContentDetails& offer = paperData._contentDetails;
    if (offer._position < 1 || offer._contentID.empty())
        return _popupOverlay->Hide();
    _popupOverlay->_displaySize = Owner().Size() - Point{100, 0};
    _popupOverlay->ShowIcon(offer._text, offer._position - 1, 1.0f, [this] { OnPressPopup(); });
    for (const Ref<Object>& icon : _popupOverlay->GetIcons())
        icon->Get<IBIconEffect>()->StartEffect();
}

void IBTemplatePaper::OnPressPopup()
{
    for (const Ref<Object>& icon : _popupOverlay->GetIcons())
        icon->Get<IBIconEffect>()->StopEffect();
    _setup._onIcon(paperData._contentDetails._contentID);
}

}
