#pragma once
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/recording/recording_activity.h"
#include "templates/reading_books/scan_photo/photo.h"

namespace engine {
class Button;
class Text;
}

namespace scan_photo {

class ScanPhotoCameraHandle;
class ScanPhotoImageViewer;

/// The child does a task on paper, takes photos of it, and sends them to the teacher.
class ScanPhotoTemplateBehaviour final : public recording::RecordingTemplate<ScanPhotoInput> {
public:
    void OnSoundButtonClick();
    Routine TakePicture();
    Routine OnPressSubmit();

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    const char* UnsentWork() const override { return _photosTaken.empty() ? nullptr : "PHOTOS"; }
    void ShowTask();
    void UpdateThumbnails();
    void OnPressImageViewer(size_t index);
    Answer<recording::HeldFile> SaveImageLocally(size_t index);

    Needed<Text> _paragraph;
    Needed<Object> _soundButton;
    Needed<Object> _parent; // holds the thumbnails
    Needed<Button> _thumbnail;
    Needed<Button> _cameraButton;
    Needed<Button> _submitButton;
    Needed<ScanPhotoCameraHandle> _cameraView;
    Needed<ScanPhotoImageViewer> _viewer;

    Photos _photosTaken;
    std::string _paragraphAudioUrl;

    DESCRIBE(ScanPhotoTemplateBehaviour, recording::RecordingTemplate<ScanPhotoInput>, _paragraph, _soundButton,
             _parent, _thumbnail, _cameraButton, _submitButton, _cameraView, _viewer, OnSoundButtonClick, TakePicture,
             OnPressSubmit)
};

}
