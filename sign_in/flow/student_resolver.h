#pragma once
#include "backend/services/student_service.h"

struct ContentPlayInfo;

/// Decides what a child sees after signing in. If several children share the code, the app first asks which of them is
/// using it. Then it opens the baseline assessment or, if the school has set none, the home screen.
class StudentResolver final : public Component {
public:
    /// Call this after signing in. If there are several profiles, the child first chooses one. The app then calls this
    /// function again, with only the chosen profile.
    void OnStudentLogin(const std::vector<Profile>& profiles, const std::string& location);
    void CheckDeeplinkContentPlayRequired(); // despite its name, only opens the home screen
    /// Call this if another child wants to use the app. If a family has signed in, its children can choose again.
    /// Otherwise, this asks whether to sign out.
    void AskWhoIsThere();

    /// Plays the baseline assessment. Code in content/ sets this pointer when the app starts, because sign_in/ must not
    /// include headers from content/. If the pointer is null, the home screen opens instead.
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
    /// True while the app waits for the school to say whether there is a baseline assessment. Signing out sets this to
    /// false, and an answer that comes later is ignored.
    bool _isAsking = false;

    DESCRIBE(StudentResolver, Component, CheckDeeplinkContentPlayRequired)
};
