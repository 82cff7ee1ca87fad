#pragma once
#include "backend/services/student_service.h"

struct ContentPlayInfo;

/// Decides what a child sees after signing in. If several children share the code, the app first asks which of them is
/// using it. Then it opens the baseline assessment or, if the school has set none, the home screen.
class StudentResolver final : public Component {
public:
    /// Call this after signing in. If there are several profiles, lets the child choose one, and is then called again
    /// with only this profile.
    void OnStudentLogin(const std::vector<Profile>& profiles, const std::string& location);
    void CheckDeeplinkContentPlayRequired(); // despite its name, only opens the home screen
    /// Call this if another child wants to use the app. If a family has signed in, its children can choose again.
    /// Otherwise, this asks whether to sign out.
    void AskWhoIsThere();

    /// Plays the baseline assessment. The code that can play content sets this function. If it is null, the home screen
    /// opens at once.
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
