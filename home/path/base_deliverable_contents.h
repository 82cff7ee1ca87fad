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

/// The screen with the path through one lesson or book. The path has a card for each content, from right to left. The
/// mascot stands on the card that the child should play next. Whenever the child comes back from a content, the path is
/// built again.
class BaseDeliverableContents : public ScreenBase {
public:
    /// The contents of the path that was shown last. The enrichment (extra exercises) and the games come at the end.
    static inline ThisChild<BackendResponse::DeliverableEntity> DeliverableEntity;

    const BackendResponse::DeliverableDTO& Deliverable() const { return _deliverableDto; }
    ContentPlayInfo _contentPlayInfo; // shared by all cards

    void DestroyGameObject() override; // closes this screen, and opens the previous one again

protected:
    /// The status code with which the school answers if the work is no longer assigned, and the message for the child.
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
    std::vector<BackendResponse::DeliverableContent> _before; // the contents as they were when the path was last shown
    std::vector<Ref<ContentCircleForLesson>> _cards;          // in playing order

    Needed<Text> _lessonHeadingTxt;
    Needed<ScrollView> _scroll;
    Needed<Object> _parent;                     // contains the parts of the path, which are copies of _newPrefab
    Needed<ContentCircleController> _newPrefab; // one part of the path, with one card
    Needed<QirelCharacter> _qirelCharacter;
    Needed<Object> _wayBack; // a ring around the back button; tells the child to leave when no card is marked as next
    Ref<Object> _feast;      // a celebration, shown when the child has just done the last content of this path

    DESCRIBE(BaseDeliverableContents, ScreenBase, _lessonHeadingTxt, _scroll, _parent, _newPrefab, _qirelCharacter,
             _wayBack, _feast, ShowNextStep)
};
