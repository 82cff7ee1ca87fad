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
    /// Asks for the permission if needed. If only the device's settings can grant it, a popup says so.
    Answer<bool> MayUse(Permission permission);

    /// Uploads the files, then tells the school about them; the screen is locked meanwhile. Without a network the child
    /// can retry, and the upload goes on from where it broke off. Returns false if the upload failed; the child has
    /// then been told, and can go on.
    Answer<bool> HandIn(std::vector<HeldFile> files, Enumerations::AssetType type);

    /// Hides Back, as the child has to answer. Back stays if the work was done before, or if the device for it is
    /// missing.
    void InsistOnAnswer(bool hasDevice);
    /// Shows Back, because recording or sending is impossible; `isCertain` is false if it may still become possible.
    void ShowWayOut(bool isCertain = true);
    bool HasWayOut() const { return _hasWayOut; }
    void OnDeviceFailed(Permission device); // tells the child, and shows the way out

    void Tell(HudCommand command);
    float Patience() const override { return 25; } // there is a lot to read or to prepare
    bool IsDoneAlready() const { return ConfigParams().isCompletePreviously; }
    static std::optional<int64_t> StudentId();

protected:
    void OnDataResolved() override;
    void OnDestroy() override;
    void Leave() override;                                     // asks before unsent work is lost
    virtual const char* UnsentWork() const { return nullptr; } // "AUDIO", "VIDEO" or "PHOTOS"; null if none is held
    void Lift(Component& overlay); // puts the overlay above the header; it is still destroyed with the template
    static void Open(Component& overlay);
    Routine CelebrateAndFinish();

private:
    void OpenTheNextItem(bool isCertain) const;
    void LeadOut();

    enum class Reply { Failed, Taken, AlreadyThere, NoNetwork, UnknownStudent }; // NoNetwork: the child gave up trying
    struct Delivery {
        std::optional<Reply> _reply;
        std::string _readUrl;
    };
    Answer<Delivery> Upload(std::string path, Enumerations::AssetType type);
    Answer<Delivery> Post(std::vector<std::string> addresses, Enumerations::AssetType type);
    Answer<Delivery> Deliver(Function<Answer<Delivery>()> step);
    Answer<Reply> Send(std::vector<HeldFile> files, Enumerations::AssetType type);

    Needed<Object> _scenery; // replaces the lessons' background, if the settings allow a background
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
