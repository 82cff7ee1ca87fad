#include "tools/ebook_editor/paper_behaviour.h"
#include "core/pictures/image_cache.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "templates/reading_books/embedded/interactive_video_overlay.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "tools/ebook_editor/ib_commands.h"
#include "tools/ebook_editor/ib_editor_records.h"
#include "tools/ebook_editor/ibook_editor_hud.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "tools/ebook_editor/name_popups.h"
#include "tools/editing/missing_files.h"
#include <algorithm>

namespace ebook_editor {

COMPONENT(PaperBehaviour);

void PaperBehaviour::Populate(IBookEditorHUD& hud, Point size)
{
    _hud = &hud;
    Owner().SetSize(size);
}

void PaperBehaviour::Populate(const IEbookPaper& record)
{
    SetPicture(record._image);
    for (const IEbookLineData& line : record._lineData)
        CreateLine(line);
    PopupInspectorData(record._contentDetails);
}

IEbookPaper PaperBehaviour::GetRecord() const
{
    return {_imageLoadedByUser, IBEditorUtils::GenerateLineData(*this), _contentDetails};
}

void PaperBehaviour::AddFromOpenDialog(IEbookPaper& record) const
{
    if (_askingForPicture && !_askingForPicture->Typed().empty())
        record._image = _askingForPicture->Typed();
    if (_askingForClip && _currentSelectedLine && !_askingForClip->Clip().empty()) {
        const auto line = std::ranges::find(_lineList, _currentSelectedLine.Get(), &Ref<IBookLineBehaviour>::Get);
        record._lineData.at(size_t(line - _lineList.begin()))._audioFile =
            IBEditorUtils::RemoveAudioFileFormat(_askingForClip->Clip());
    }
}

void PaperBehaviour::SetNumber(size_t number) { _paperNumber->SetNumber(int(number)); }

/// The page is aligned to the slot's pivot, so that two pages meet at the fold.
void PaperBehaviour::PutInto(Object& slot)
{
    const Point size = Owner().Size();
    Owner().SetParent(&slot, Keep::Local);
    Owner().SetRect({slot.Pivot(), slot.Pivot(), slot.Pivot(), {}, size});
}

void PaperBehaviour::OnLateFrame()
{
    const Point room = Owner().Parent()->Size(), own = Owner().Size();
    if (const float scale = std::min(room._x / own._x, room._y / own._y); scale != Owner().Scale()._x)
        Owner().SetScale(scale);
}

void PaperBehaviour::SubscribeHUDEvents()
{
    DrawLinesUnselected();
    _hud->Populate(this);
}

bool PaperBehaviour::IsWired() const { return _hud->Paper() == this; }

void PaperBehaviour::Record(std::unique_ptr<ICommand> command)
{
    IBShortcutHandler::Of(*this).PushCommand(std::move(command));
}

// ---- lines ----

IBookLineBehaviour& PaperBehaviour::GetLineObject(size_t place)
{
    place = std::min(place, _lineList.size());
    IBookLineBehaviour& line = *Copy(*_linePrefab, _lineParent.Get()).Get<IBookLineBehaviour>();
    line.Owner().SetIndex(int(place));
    _lineList.emplace(_lineList.begin() + ptrdiff_t(place), &line);
    RenumberLines();
    return line;
}

void PaperBehaviour::RenumberLines()
{
    for (size_t n = 0; n < _lineList.size(); ++n)
        _lineList[n]->SetLineName("Line" + std::to_string(n));
}

void PaperBehaviour::CreateLine()
{
    IBookLineBehaviour& line = GetLineObject(LastPlace);
    line.Populate(*this, Owner().Size()._x - 2 * _margin);
    Record(std::make_unique<IBookPaperNewLine>(*this, line));
}

IBookLineBehaviour& PaperBehaviour::CreateLine(const IEbookLineData& record, size_t place)
{
    IBookLineBehaviour& line = GetLineObject(place);
    line.Populate(*this, record);
    return line;
}

void PaperBehaviour::DrawLinesUnselected()
{
    for (const Ref<IBookLineBehaviour>& line : _lineList)
        line->LineUnSelected();
}

void PaperBehaviour::OnPressLine(IBookLineBehaviour& line)
{
    if (!IsWired()) { // this is the other page of the double view
        if (PaperBehaviour* other = _hud->Paper())
            other->DrawLinesUnselected();
        SubscribeHUDEvents();
    }
    DrawLinesUnselected();
    _currentSelectedLine = &line;
    line.LineSelected();
    _hud->OnPressLineCallback(line);
    IBShortcutHandler::Of(*this).CurrentSelectedObject(std::make_shared<IBookPaperLineData>(*this, line));
}

void PaperBehaviour::OnDeleteLine()
{
    if (!_currentSelectedLine)
        return;
    Record(std::make_unique<IBookPaperDeleteLine>(*this, *_currentSelectedLine));
    OnDeleteLine(*_currentSelectedLine);
}

void PaperBehaviour::OnDeleteLine(IBookLineBehaviour& line)
{
    std::erase_if(_lineList, [&line](const Ref<IBookLineBehaviour>& other) { return other.Get() == &line; });
    line.Destroy();
    RenumberLines();
    DrawLinesUnselected();
    _currentSelectedLine = nullptr;
    if (IsWired()) // undo also reaches pages that aren't on show
        OnPressAudio();
}

// ---- the picture ----

void PaperBehaviour::OnPressImage() { _hud->OnPressImageCallback(_imageLoadedByUser); }

void PaperBehaviour::ImageInspectorData(IMAGE_BUTTON_EVENT event)
{
    const auto take = [this](std::string name) {
        FetchingAgain::Begin();
        SetPicture(std::move(name));
        OnPressImage();
        TellIfNoPicture(IBEditorUtils::GetImageUrl(_imageLoadedByUser));
    };
    if (event == IMAGE_BUTTON_EVENT::REMOVE)
        take("");
    else {
        _askingForPicture = &CollectImageData::Open(Owner());
        _askingForPicture->Populate(While(this, take), _imageLoadedByUser);
    }
}

/// Keeps the name even if there is no such picture.
void PaperBehaviour::SetPicture(std::string name)
{
    _imageLoadedByUser = std::move(name);
    const auto show = [this](const Texture& picture) {
        const Texture shown = _imageLoadedByUser.empty() ? Texture() : picture; // empty if removed while loading
        _backgroundImage->Get<Image>()->SetTexture(shown);
        _backgroundImage->SetShown(bool(shown));
        _pictureShown.Raise(shown);
    };
    show({});
    if (const std::string address = IBEditorUtils::GetImageUrl(_imageLoadedByUser); !address.empty())
        _backgroundImage->LoadImage(address, ImageCache::TextureListener(show));
}

// ---- the icon that opens an activity, called "popup" in the code ----

void PaperBehaviour::OnPressPopup() { _hud->OnPressPopupCallback(_contentDetails); }

void PaperBehaviour::PopupInspectorData(const ContentDetails& details)
{
    _contentDetails = details;
    const bool hasIcon = details._position >= 1 && !details._contentID.empty();
    _popupOverlay->HideIcons();
    _popupOverlay->SetShown(hasIcon);
    if (!hasIcon)
        return;
    _popupOverlay->_displaySize = Owner().Size();
    _popupOverlay->ShowIcon(details._text, details._position - 1, 0.5f, nullptr);
}

}
