#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include "tools/ebook_editor/ib_enumerations.h"
#include <memory>

class ICommand;
class ImageCache;
class InteractiveVideoOverlay;
namespace engine {
class Text;
}

namespace ebook_editor {

class CollectAudioData;
class CollectImageData;
class IBookEditorHUD;
class IBookLineBehaviour;

/// One page of the book, with its picture, its lines of text, and an icon that opens an exercise. The page's size never
/// changes, because the saved places of the lines depend on that size. To fit into its parent object, the page is
/// scaled.
class PaperBehaviour final : public Component {
public:
    void Populate(IBookEditorHUD& hud, Point size);
    void Populate(const IEbookPaper& record);
    IEbookPaper GetRecord() const;
    /// If the author is typing a file name in a dialog, writes that name into `record`. This way, a backup of unsaved
    /// work also has the name.
    void AddFromOpenDialog(IEbookPaper& record) const;
    void SetNumber(size_t number);
    void PutInto(Object& slot);

    void SubscribeHUDEvents(); // makes the toolbar work on this page
    bool IsWired() const;      // true while the toolbar works on this page

    // ---- lines ----
    static constexpr size_t LastPlace = ~size_t();
    const std::vector<Ref<IBookLineBehaviour>>& Lines() const { return _lineList; } // in reading order
    void CreateLine();
    IBookLineBehaviour& CreateLine(const IEbookLineData& record, size_t place = LastPlace);
    void OnPressLine(IBookLineBehaviour& line);
    void DrawLinesUnselected();
    void OnDeleteLine(); // deletes the selected line
    void OnDeleteLine(IBookLineBehaviour& line);

    // ---- picture and icon ----
    void OnPressImage();
    void ImageInspectorData(IMAGE_BUTTON_EVENT event);
    void OnPressPopup();
    void PopupInspectorData(const ContentDetails& details);
    Event<const Texture&> _pictureShown; // raised with the page's picture, or with an empty texture if it has none

    // ---- narration of the selected line (paper_audio.cpp) ----
    void OnPressAudio();
    void AudioInspectorData(AUDIO_BUTTON_EVENT event);

private:
    void OnLateFrame() override;
    IBookLineBehaviour& GetLineObject(size_t place);
    void RenumberLines();
    void Record(std::unique_ptr<ICommand> command); // so that the author can undo it
    void SetPicture(std::string name);
    void GetAudioFromUser(IBookLineBehaviour& line);
    void EnableAudioEditor(IBookLineBehaviour& line);
    void RemoveClip(IBookLineBehaviour& line);

    Needed<Object> _linePrefab;
    Ref<Object> _lineParent;
    Needed<ImageCache> _backgroundImage;
    Ref<Text> _paperNumber;
    Needed<InteractiveVideoOverlay> _popupOverlay;
    float _margin = 0; // free space to the left and right of a new line, as on the pages that children see

    Ref<IBookEditorHUD> _hud;
    std::string _imageLoadedByUser;
    ContentDetails _contentDetails;
    std::vector<Ref<IBookLineBehaviour>> _lineList;
    Ref<IBookLineBehaviour> _currentSelectedLine;
    Ref<CollectImageData> _askingForPicture;
    Ref<CollectAudioData> _askingForClip; // the popup that asks for the narration of the selected line

    DESCRIBE(PaperBehaviour, Component, _linePrefab, _lineParent, _backgroundImage, _paperNumber, _popupOverlay,
             _margin)
};

}
