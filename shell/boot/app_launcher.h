#pragma once
#include "core/single/persistent_singleton.h"
#include <memory>

namespace BackendResponse {
struct Assessment;
}

/// Starts the app: texts, then the school's settings, then what is known about content, then which of it is here
/// already. Lives for the whole run, so what is no component runs its delays and routines on it.
class AppLauncher final : public PersistentSingleton<AppLauncher> {
public:
    static constexpr int MIN_REQUIRED_SPACE = 1024; // megabytes

    Event<> _onDataReady; // once a run
    /// What begins as soon as the data is there, at once if it already is: the first scene comes back when the child
    /// leaves the last one.
    void WhenDataReady(const Component* owner, Action begin);

    bool ProceedIfHaveEnoughSpace(); // no: the child is told so
    void OnReceivingEnvironmentDataFromJS(int index);

    // ---- known to the whole app ----
    static inline Ref<Object> runningObject; // of the content item that plays
    static inline std::shared_ptr<const BackendResponse::Assessment> AssessmentBankAssessment; // the child picked it
    static inline bool didShowQireloraAd = false;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnLowMemory() override;
    void FindSchool();
    void AskForSchool();
    void LearnAboutContent();
    void Finish();
    bool _isDataReady = false;

    DESCRIBE(AppLauncher, PersistentSingleton<AppLauncher>, ProceedIfHaveEnoughSpace, OnReceivingEnvironmentDataFromJS)
};
