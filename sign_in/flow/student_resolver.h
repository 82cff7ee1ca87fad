#pragma once
#include "backend/services/student_service.h"

struct ContentPlayInfo;

/// What a child sees first: the choice among several children, an assessment that the school set before anything else,
/// or the home screen.
class StudentResolver final : public Component {
public:
    /// Lets the child choose if there are several profiles, and is then called again with the chosen one alone.
    void OnStudentLogin(const std::vector<Profile>& profiles, const std::string& location);
    void CheckDeeplinkContentPlayRequired(); // opens the home screen; also once the first assessment has been played
    /// Call it for a child who isn't the one signed in. If a family has signed in, it can choose again; otherwise this
    /// asks whether to sign out.
    void AskWhoIsThere();

    /// Plays the first assessment. Set by the content player; if it is null, the child gets to the home screen at once.
    static inline void (*PlayBaseline)(const ContentMetadata&, const ContentPlayInfo&) = nullptr;

private:
    using Baseline = BackendResponse::BaselineAssessmentWrapper;
    void OnCreate() override;
    void AskForBaseline();
    void OnBaselineAssessmentReceived(BaselineStatus status, const Baseline* baseline, ErrorType error);
    void Play(const Baseline* baseline);
    void ShowFailure(ErrorType error);
    void ChooseAnother(ErrorType error);
    bool AskFamily();

    std::vector<Profile> _family; // the profiles to choose from; empty if there was only one
    bool _isAsking = false;       // false after signing out, so that a late answer is ignored

    DESCRIBE(StudentResolver, Component, CheckDeeplinkContentPlayRequired)
};
