#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "engine/device/permissions.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/recording/unsent_file.h"
#include <optional>

namespace recording {

/// Base of the templates whose answer is a recording or a photo for the teacher.
class RecordingActivity : public LessonActivity {
public:
    /// Returns true if the app may use the camera or the microphone. If the app doesn't have the permission yet, this
    /// function asks for it. If only the tablet's settings can give the permission, a popup says so.
    Answer<bool> MayUse(Permission permission);

    /// Uploads the files, then tells the school about them. Until this is done, the child can't touch anything. Without
    /// a network the child can try again, and the upload goes on from where it stopped. If the upload fails, a message
    /// tells the child, and the function returns false.
    Answer<bool> HandIn(std::vector<HeldFile> files, Enumerations::AssetType type);

    /// Hides the Back button, because the child has to answer. The button stays if the child has done the work before,
    /// or if `hasDevice` is false: without a camera or microphone, the child can't answer.
    void InsistOnAnswer(bool hasDevice);
    /// Shows the Back button, so that a child who can't record or send the answer can leave. After that, the child can
    /// open the next item of the lesson. If another try may work, pass false: the next item then opens only after a
    /// second failed try.
    void ShowWayOut(bool isCertain = true);
    bool HasWayOut() const { return _hasWayOut; }
    void OnDeviceFailed(Permission device); // tells the child that the device doesn't work, and shows the Back button

    void Tell(HudCommand command);
    /// Seconds until the task is repeated. The child needs this time to read, or to prepare the answer.
    float Patience() const override { return 25; }
    bool IsDoneAlready() const { return ConfigParams().isCompletePreviously; }
    static std::optional<int64_t> StudentId();

protected:
    void OnDataResolved() override;
    void OnDestroy() override;
    void Leave() override; // if there is unsent work, asks first whether to delete it
    /// Tells what the child has recorded but not sent yet: "AUDIO", "VIDEO" or "PHOTOS". Returns null if there is none.
    virtual const char* UnsentWork() const { return nullptr; }
    /// Moves the overlay to the layer in front of the header. You needn't remove the overlay from there: it is
    /// destroyed together with the template.
    void Lift(Component& overlay);
    static void Open(Component& overlay);
    Routine CelebrateAndFinish();

private:
    void OpenTheNextItem(bool isCertain) const;
    void LeadOut();

    enum class Reply { Failed, Taken, AlreadyThere, NoNetwork, UnknownStudent };
    struct Delivery {
        std::optional<Reply> _reply;
        std::string _readUrl;
    };
    Answer<Delivery> Upload(std::string path, Enumerations::AssetType type);
    Answer<Delivery> Post(std::vector<std::string> addresses, Enumerations::AssetType type);
    Answer<Delivery> Deliver(Function<Answer<Delivery>()> step);
    Answer<Reply> Send(std::vector<HeldFile> files, Enumerations::AssetType type);

    Needed<Object> _scenery; // this template's own background; it covers the meadow that most exercises show
    Event<> _sent;
    std::vector<Ref<Object>> _lifted;
    bool _hasWayOut = false;

    DESCRIBE(RecordingActivity, LessonActivity, _scenery, _sent)
};

template <class U>
class RecordingTemplate : public AbstractActivity<U, RecordingActivity> {
    using Activity = AbstractActivity<U, RecordingActivity>;
    DESCRIBE(RecordingTemplate, Activity)
};

}
