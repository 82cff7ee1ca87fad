#pragma once
#include "backend/services/student_service.h"

struct ContentPlayInfo;

/// What a child sees first: the choice among several children, an assessment that the school set before anything else,
/// or the home screen.
class StudentResolver final : public Component {
public:
    /// Also when one of several children was picked: then with that profile alone.
    void OnStudentLogin(const std::vector<Profile>& profiles, const std::string& location);
    void CheckDeeplinkContentPlayRequired(); // opens the home screen; also once the first assessment has been played
    /// For who isn't the child that is signed in: the family chooses again, anybody else is asked whether to sign out.
    void AskWhoIsThere();

    /// Plays the first assessment. Set by the content player; without one the child gets home at once.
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

    std::vector<Profile> _family; // who could be chosen, if anybody
    bool _isAsking = false;       // an answer that comes after the child has signed out is for nobody

    DESCRIBE(StudentResolver, Component, CheckDeeplinkContentPlayRequired)
};
