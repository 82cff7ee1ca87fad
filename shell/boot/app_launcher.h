#pragma once
#include "core/single/persistent_singleton.h"
#include <memory>

namespace BackendResponse {
struct Assessment;
}

/// Starts the app. It loads the texts, connects to the school, loads the lists of contents, and finds out which
/// contents are on the device already. The launcher exists until the app ends. Code that isn't part of a component can
/// therefore use the launcher's Start() to run a routine (a function that can wait for later frames).
class AppLauncher final : public PersistentSingleton<AppLauncher> {
public:
    static constexpr int MIN_REQUIRED_SPACE = 1024; // megabytes

    Event<> _onDataReady; // raised once in each run of the app
    /// Runs `begin` as soon as the data is ready. If it is ready already, because the app's first scene has been loaded
    /// again, runs `begin` at once.
    void WhenDataReady(const Component* owner, Action begin);

    bool ProceedIfHaveEnoughSpace(); // if the device is too full, tells the child and returns false
    void OnReceivingEnvironmentDataFromJS(int index);

    // ---- known to the whole app ----
    static inline Ref<Object> runningObject; // the content item that is being played
    /// The assessment that the child has chosen in the assessment bank.
    static inline std::shared_ptr<const BackendResponse::Assessment> AssessmentBankAssessment;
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
