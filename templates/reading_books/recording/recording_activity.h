#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "engine/device/permissions.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/recording/unsent_file.h"
#include <optional>

namespace recording {

/// Base of the templates whose answer is a recording or a photo, which the teacher gets.
class RecordingActivity : public LessonActivity {
public:
    /// Asks if it has to. Where only the device's settings can help, a popup says so.
    Answer<bool> MayUse(Permission permission);

    /// Uploads the files, then tells the school of them, behind a locked screen. Without a network the child retries
    /// where it broke off. No: it failed, the child has been told and can go on.
    Answer<bool> HandIn(std::vector<HeldFile> files, Enumerations::AssetType type);

    void InsistOnAnswer(bool hasDevice); // no Back at the first attempt, if it can be made at all
    /// Recording or sending has turned out to be impossible; or perhaps only now.
    void ShowWayOut(bool isCertain = true);
    bool HasWayOut() const { return _hasWayOut; }
    void OnDeviceFailed(Permission device); // says so, and shows the way out

    void Tell(HudCommand command);
    float Patience() const override { return 25; } // there is a lot to read or to prepare
    bool IsDoneAlready() const { return ConfigParams().isCompletePreviously; }
    static std::optional<int64_t> StudentId();

protected:
    void OnDataResolved() override;
    void OnDestroy() override;
    void Leave() override;                                     // asks before unsent work is lost
    virtual const char* UnsentWork() const { return nullptr; } // "AUDIO", "VIDEO", "PHOTOS"; or none is held
    void Lift(Component& overlay);                             // above the header; it still goes with the template
    static void Open(Component& overlay);
    Routine CelebrateAndFinish();

private:
    void OpenTheNextItem(bool isCertain) const;
    void LeadOut();

    enum class Reply { Failed, Taken, AlreadyThere, NoNetwork, UnknownStudent }; // no network: it was put off
    struct Delivery {
        std::optional<Reply> _reply;
        std::string _readUrl;
    };
    Answer<Delivery> Upload(std::string path, Enumerations::AssetType type);
    Answer<Delivery> Post(std::vector<std::string> addresses, Enumerations::AssetType type);
    Answer<Delivery> Deliver(Function<Answer<Delivery>()> step);
    Answer<Reply> Send(std::vector<HeldFile> files, Enumerations::AssetType type);

    Needed<Object> _scenery; // in place of the lessons' background; a host keeps its own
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
