#include "templates/reading_books/scan_photo/scan_photo_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/question_text.h"
#include "core/audio/voice_over_handler.h"
#include "engine/capture/device_camera.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/looks/live_picture.h"
#include "templates/reading_books/scan_photo/scan_photo_camera_handle.h"
#include "templates/reading_books/scan_photo/scan_photo_image_viewer.h"
#include <fmt/format.h>

namespace scan_photo {

COMPONENT(ScanPhotoTemplateBehaviour);

// ---- the task ----

void ScanPhotoTemplateBehaviour::PrepareDownloadables()
{
    RecordingTemplate::PrepareDownloadables();
    Progress().TotalPages = 1;
    AddAudioFromKey(ActivityInput()._paragraph);
}

void ScanPhotoTemplateBehaviour::OnDataResolved()
{
    RecordingTemplate::OnDataResolved();
    Lift(*_cameraView);
    Lift(*_viewer);
    ShowTask();
    UpdateThumbnails();
    _cameraButton->SetUsable(!IsDoneAlready());
    _submitButton->SetShown(!IsDoneAlready());
    InsistOnAnswer(!DeviceCamera::Devices().empty());
}

/// Shows the text that the teacher entered. If there is none, the page's question is the task.
void ScanPhotoTemplateBehaviour::ShowTask()
{
    const std::string& key = ActivityInput()._paragraph;
    const std::string questionId = QuestionStatementIdFromPageIndex(0);
    if (!key.empty() && key != questionId) {
        const AudibleTextInfo task = Metadata().GetAudible(key);
        _paragraph->SetText(task._letters);
        _paragraphAudioUrl = task.GetAudioUrl();
    } else if (const ActivityInstruction* question = Metadata().GetActivityInstruction(questionId)) {
        _paragraph->SetText(question->ar_text);
        _paragraphAudioUrl = question->audioUrl();
        if (_questionText)
            _questionText->Disable();
    }
    _soundButton->SetShown(!_paragraphAudioUrl.empty());
}

void ScanPhotoTemplateBehaviour::OnSoundButtonClick() { VoiceOverHandler::instance()->PlayVO(_paragraphAudioUrl); }

// ---- photos ----

Routine ScanPhotoTemplateBehaviour::TakePicture()
{
    const bool isAllowed = co_await MayUse(Permission::Camera);
    if (!isAllowed || _cameraView->IsShown())
        co_return;
    Open(*_cameraView);
    _cameraView->Initialize(*this, _photosTaken, [this](Photos photos) {
        _photosTaken = std::move(photos);
        UpdateThumbnails();
    });
}

void ScanPhotoTemplateBehaviour::UpdateThumbnails()
{
    while (_parent->ChildCount())
        _parent->Child(0).Destroy();
    for (size_t i = 0; i < _photosTaken.size(); ++i) {
        Object& thumbnail = Copy(_thumbnail->Owner(), _parent.Get());
        thumbnail._name = Name(std::to_string(i));
        thumbnail.Show();
        thumbnail.GetBelow<LivePicture>(Hidden::Too)->SetTexture(_photosTaken[i]._picture);
        thumbnail.Get<Button>()->_click.Add(this, [this, i] { OnPressImageViewer(i); });
    }
    _submitButton->SetUsable(!_photosTaken.empty());
}

void ScanPhotoTemplateBehaviour::OnPressImageViewer(size_t index)
{
    Open(*_viewer);
    _viewer->PopulateUI(_photosTaken[index]._picture, [this, index] {
        _photosTaken.erase(_photosTaken.begin() + ptrdiff_t(index));
        UpdateThumbnails();
    });
}

// ---- sending ----

/// Each try writes new files, as the child may have changed the photos since the last try.
Routine ScanPhotoTemplateBehaviour::OnPressSubmit()
{
    SetUIInteractivity(false);
    std::vector<recording::HeldFile> files(_photosTaken.size());
    for (size_t i = 0; i < files.size(); ++i)
        files[i] = co_await SaveImageLocally(i);
    const bool isSent = co_await HandIn(std::move(files), Enumerations::AssetType::STUDENT_IMAGES);
    if (isSent)
        co_await CelebrateAndFinish();
}

Answer<recording::HeldFile> ScanPhotoTemplateBehaviour::SaveImageLocally(size_t index)
{
    const std::string path = fmt::format("ImgCache/STD_{}_{}_SCAN_PHOTO_{}_{}.jpg", StudentId().value_or(0),
                                         recording::ForFileName(Content()._id), index, Time::Utc());
    return recording::WriteFile(path, [photo = _photosTaken[index]._pixels](const recording::UnsentFile& file) {
        constexpr int Quality = 85;
        return Files::Write(file.Path(), WriteJpeg(photo->_width, photo->_height, photo->_rgba.data(), Quality));
    });
}

}
