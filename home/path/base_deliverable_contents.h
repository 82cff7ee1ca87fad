#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/content_play_info.h"
#include "core/vocabulary/error_type.h"
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"
#include "shell/screens/screen_base.h"

namespace engine {
class ScrollView;
class Text;
}
class ContentCircleController;
class ContentCircleForLesson;
class QirelCharacter;

/// The path through one lesson or book: a card for each content, from right to left, with the mascot on the one that
/// comes next. It is built anew whenever the child comes back from a content.
class BaseDeliverableContents : public ScreenBase {
public:
    /// The contents of the path shown last, with the enrichment and the games at its end. Kept for this child only, or
    /// a brother or sister could be celebrated for its work.
    static inline ThisChild<BackendResponse::DeliverableEntity> DeliverableEntity;

    const BackendResponse::DeliverableDTO& Deliverable() const { return _deliverableDto; }
    ContentPlayInfo _contentPlayInfo; // shared by all cards

    void DestroyGameObject() override; // leads back to where the child came from

protected:
    /// The school's answer for work that was taken back meanwhile, and what the child is told then.
    struct Unassigned {
        int _statusCode;
        const char* _message;
    };
    explicit BaseDeliverableContents(Unassigned unassigned) : _unassigned(unassigned) {}

    void OnStart() override;
    void LoadPageData();
    virtual void AskForContents(int64_t studentId) = 0;
    static bool IsAllDone(const std::vector<BackendResponse::DeliverableContent>& contents);
    virtual void OnDeliverableContentsReceived(bool success, const BackendResponse::DeliverableEntity* entity,
                                               ErrorType error, int statusCode);

private:
    void ShowFailure(ErrorType error, int statusCode);
    void GoHome(const char* reason);
    void NoteBeginning();
    void AddEnEIfAvailable();
    void AddGameIfAvailable();
    void PopulateUI();
    void ShowCards();
    void ShowNextStep();
    void NoteIfRestIsInVain(size_t next);
    bool WasJustFinished() const;

    const Unassigned _unassigned;
    BackendResponse::DeliverableDTO _deliverableDto;
    std::vector<BackendResponse::DeliverableContent> _before; // the contents as this path showed them last
    std::vector<Ref<ContentCircleForLesson>> _cards;          // in playing order

    Needed<Text> _lessonHeadingTxt;
    Needed<ScrollView> _scroll;
    Needed<Object> _parent;                     // holds the stretches of the path, which are copies of _newPrefab
    Needed<ContentCircleController> _newPrefab; // one stretch of the path, with one card
    Needed<QirelCharacter> _qirelCharacter;
    Needed<Object> _wayBack; // marked as the next step when no card is
    Ref<Object> _feast;      // shows when the child has just done the last content here

    DESCRIBE(BaseDeliverableContents, ScreenBase, _lessonHeadingTxt, _scroll, _parent, _newPrefab, _qirelCharacter,
             _wayBack, _feast, ShowNextStep)
};
