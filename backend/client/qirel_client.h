#pragma once
#include "backend/client/outbox.h"
#include "backend/client/qirel_response.h"
#include "engine/core.h"

/// Which of the school's servers the app talks to.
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

/// Sends requests to the school and knows its addresses. The app has one client, which is made once the app knows which
/// server to use: ServiceFactory::instance().EnvironmentService()._client
class QirelClient final : public Component {
public:
    static constexpr const char* RECENT_BUILD_TYPE = "RECENT_BUILD_TYPE";

    void Initialize(BuildType type); // does nothing if called again without Clear()
    void Initialize(int32_t type) { Initialize(BuildType(type)); }
    void Clear() { _isInitialized = false; }

    BuildType _buildType() const; // Production if none has been set yet
    /// If this changes the server, it deletes all bundles and settings, and so signs the child out.
    void SetBuildType(BuildType type);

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

    /// Sends a request and passes the answer to the listener. The listener is called even if there is no network, but
    /// not if the school answers that this app is too old.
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
    /// Like DispatchRequest, but the listener gets the answer with its data still in JSON.
    void Send(RequestMessage request, Function<void(QirelResponse&)> listener);
    /// Only for the outbox. Sends the request at once, with the authorization that the request already contains. If the
    /// school answers that the session has ended, and `canSignInAgain` is true, the client signs in again and repeats
    /// the request. The listener gets only the final answer.
    void Exchange(RequestMessage request, Function<void(QirelResponse&)> listener, bool canSignInAgain);
    size_t PendingCount() const { return _requests.size(); }

    static inline std::string TemplatesBundleVersion; // set by the metadata service

    Outbox _outbox{*this};

private:
    std::string _activeHostUrl;
    std::string _activeBucketUrl;
    std::vector<std::shared_ptr<const RequestMessage>> _requests; // the requests that aren't answered yet
    bool _isInitialized = false;

    DESCRIBE(QirelClient, Component)
};
