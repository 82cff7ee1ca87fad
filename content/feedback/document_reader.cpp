#include "content/feedback/document_reader.h"
#include "backend/metadata/tools_data.h"
#include "content/themes/html_colour.h"
#include "core/arabic/rtl_text.h"
#include "core/audio/voice_over_handler.h"
#include "core/pictures/image_cache.h"
#include "engine/draw/shape.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include <algorithm>

COMPONENT(DocumentReader);

void DocumentReader::Populate(const StaticPageData& data)
{
    constexpr float screenInInches = 3;
    const Point screen = _page->Parent()->Size();
    _page->SetSize({_page->Size()._x, screen._y * std::max(1.f, data.pageLengthInInches / screenInInches)});

    std::vector<const StaticPageData::Element*> fromTheBack;
    for (const StaticPageData::Element& element : data.pageElements)
        fromTheBack.push_back(&element);
    std::stable_sort(fromTheBack.begin(), fromTheBack.end(),
                     [](auto* a, auto* b) { return (*a)->siblingIndex < (*b)->siblingIndex; });

    _missing = fromTheBack.size() + 1;
    for (const StaticPageData::Element* element : fromTheBack) {
        if (const auto* text = element->As<TextElementData>())
            Add(*text);
        else if (const auto* picture = element->As<ImageElementData>())
            Add(*picture);
        else if (const auto* table = element->As<TableElementData>())
            Add(*table);
        else // icons that open other contents: not while something is read
            Arrived();
    }
    ScrollToTop();
    HideNeedlessBar(*_scroll);
    Arrived();
}

void ReadingDocument::HideNeedlessBar(const ScrollView& scroll)
{
    const float all = scroll._content->Size()._y, seen = scroll._content->Parent()->Size()._y;
    scroll._uprightBar->SetShown(all > seen + 1);
}

void DocumentReader::Arrived()
{
    if (--_missing == 0)
        OnLoaded.Raise();
}

void DocumentReader::ScrollToTop() { _scroll->SetUpright(1); }

Object& DocumentReader::Place(const Ref<Object>& kind, Point from, Point to, std::string voice)
{
    Object& piece = Copy(*kind, _page.Get());
    RectPlace rect;
    rect._anchorMin = from;
    rect._anchorMax = to;
    piece.SetRect(rect);
    if (auto* button = piece.Get<Button>()) {
        button->SwitchOn(!voice.empty());
        button->_click.Add(button, [voice] { VoiceOverHandler::instance()->PlayVO(voice); });
    }
    piece.Show();
    return piece;
}

Object& DocumentReader::Place(const Ref<Object>& kind, const BaseElementData& element)
{
    return Place(kind, element.minAncors.ToVector2(), element.maxAnchors.ToVector2(), element.AssociatedAudioUrl());
}

void DocumentReader::Add(const TextElementData& element)
{
    constexpr Align aligns[] = {Align::Right, Align::Centre, Align::Left};
    constexpr Upright uprights[] = {Upright::Top, Upright::Middle, Upright::Bottom};
    auto& text = *Place(_text, element).Get<RtlText>();
    text.SetAlign(aligns[size_t(element.horizontalTextAlignment)]);
    text.SetUpright(uprights[size_t(element.verticalTextAlignment)]);
    text.SetText(element.text);
    for (const TextElementData::TextRange& range : element.txtRanges)
        if (const auto colour = HtmlColour(range.hexColor.value_or("")); colour && range.startIndex == 0)
            text.SetTint(*colour);
    Arrived();
}

void DocumentReader::Add(const ImageElementData& element)
{
    auto& image = *Place(_picture, element).Get<Image>();
    image._keepAspect = element.preserveAspect;
    image.SetTint(HtmlColour(element.hexColor).value_or(Colour{}));
    image.Get<ImageCache>()->LoadImage(element.ImageUrl(),
                                       While(this, [this, image = Ref<Image>(&image)](const Texture& texture) {
                                           if (image)
                                               image->SetTexture(texture);
                                           Arrived();
                                       }));
}

void DocumentReader::Add(const TableElementData& element)
{
    const Point from = element.minAncors.ToVector2();
    const Point cell =
        (element.maxAnchors.ToVector2() - from) * Point{1.f / float(element.columns), 1.f / float(element.rows)};
    for (int row = 0; row < element.rows; ++row)
        for (int column = 0; column < element.columns; ++column) {
            const Point corner = from + cell * Point{float(column), float(row)};
            auto& lines = *Place(_cell, corner, corner + cell).Get<Shape>();
            lines._edge = HtmlColour(element.hexColor.value_or("")).value_or(lines._edge);
            lines._border = std::max(2.f, element.bordersThickness);
            lines.Redraw();
        }
    Arrived();
}
