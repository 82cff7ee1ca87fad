#pragma once
#include "core/single/persistent_singleton.h"
#include <memory>

namespace BackendResponse {
struct Assessment;
}

/// Starts the app: loads the texts, the school's settings, what is known about content, and which content is on the
/// device already. It lives for the whole run, so code that is no component can run its delays and routines on it.
class AppLauncher final : public PersistentSingleton<AppLauncher> {
public:
    static constexpr int MIN_REQUIRED_SPACE = 1024; // megabytes

    Event<> _onDataReady; // raised once in each run of the app
    /// Runs `begin` as soon as the data is ready, or at once if it is ready already, as when the child has left all
    /// other scenes and the app's first scene loads again.
    void WhenDataReady(const Component* owner, Action begin);

    bool ProceedIfHaveEnoughSpace(); // without enough space, tells the child and returns false
    void OnReceivingEnvironmentDataFromJS(int index);

    // ---- known to the whole app ----
    static inline Ref<Object> runningObject; // of the content item that is being played
    static inline std::shared_ptr<const BackendResponse::Assessment> AssessmentBankAssessment; // picked by the child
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
