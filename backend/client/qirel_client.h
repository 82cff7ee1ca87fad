#pragma once
#include "backend/client/outbox.h"
#include "backend/client/qirel_response.h"
#include "engine/core.h"

enum class BuildType : int32_t {
    PreDev,
    Development,
    Staging,
    Staging2,
    Production,
    Ngrok,
    Perf,
    Localhost3000,
    Localhost8080
};
DESCRIBE_ENUM(BuildType, PreDev, Development, Staging, Staging2, Production, Ngrok, Perf, Localhost3000, Localhost8080)

/// Sends requests to the school and knows its addresses. There is one, as soon as it is clear which school to use:
/// ServiceFactory::instance().EnvironmentService()._client
class QirelClient final : public Component {
public:
    static constexpr const char* RECENT_BUILD_TYPE = "RECENT_BUILD_TYPE";

    void Initialize(BuildType type); // only the first call counts, until Clear
    void Initialize(int32_t type) { Initialize(BuildType(type)); }
    void Clear() { _isInitialized = false; }

    BuildType _buildType() const;      // Production if none was ever stored
    void SetBuildType(BuildType type); // a change deletes the bundles and all settings, the sign-in included

    const std::string& _hostUrl();
    const std::string& _bucketUrl();
    static std::string GetHostUrl(BuildType type);
    static std::string GetBucketUrl(BuildType type);
    std::string GetFileUploadEndPoint() const;
    std::string GetBaseUrlForSupportChannel() const;
    std::string GetAuthToken() const;
    std::string GetBundlesBucketURL() { return _bucketUrl() + "bundles/Android/"; }
    std::string GetTemplatesBundleURL()
    {
        return _bucketUrl() + "templates/bundles/" + TemplatesBundleVersion + "/Android/";
    }
    std::string TransformUrlToActiveBucket(std::string_view url);

    /// The listener is always called, also without a network, unless the school says that this app is too old.
    template <class T>
    void DispatchRequest(RequestMessage request, Function<void(const ResponseMessage<T>&)> listener)
    {
        Send(std::move(request), [listener](QirelResponse& response) {
            if (listener)
                listener(GenericResponseFromResponse<T>(std::move(response)));
        });
    }
    template <class T>
    void DispatchRequest(RequestFor<T> request, Function<void(const ResponseMessage<T>&)> listener)
    {
        DispatchRequest<T>(static_cast<RequestMessage&&>(request), std::move(listener));
    }
    void Send(RequestMessage request, Function<void(QirelResponse&)> listener); // passes on the answer as it came
    /// For the outbox: sends at once, with the authorization that the request has. If the session has ended, it signs
    /// in and sends again, but not if `isRepeated`.
    void Exchange(RequestMessage request, Function<void(QirelResponse&)> listener, bool isRepeated);
    size_t PendingCount() const { return _requests.size(); }

    static inline std::string TemplatesBundleVersion; // set by the metadata service

    Outbox _outbox{*this};

private:
    std::string _activeHostUrl;
    std::string _activeBucketUrl;
    std::vector<std::shared_ptr<const RequestMessage>> _requests; // not yet answered
    bool _isInitialized = false;

    DESCRIBE(QirelClient, Component)
};
