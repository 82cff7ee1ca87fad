#include "backend/sign_in/login_service_impl.h"
#include "backend/requests/requests.h"
#include "backend/services/service_factory.h"
#include "backend/sign_in/login_prefs.h"
#include "core/vocabulary/verdict.h"
#include <utility>

static const ServiceMaker<ILoginService> maker([]() -> std::shared_ptr<ILoginService> {
    return std::make_shared<LoginServiceImpl>();
});

void LoginServiceImpl::UserLogin(const TextMap<std::string>& parameters)
{
    Ask(Requests::Login::UserLogin(parameters));
}

void LoginServiceImpl::UserLogin(const std::string& studentCode) { Ask(Requests::Login::UserLogin(studentCode)); }

void LoginServiceImpl::Ask(RequestFor<LoginInfo> request)
{
    Backend::Dispatch(std::move(request),
                      [self = weak_from_this(), login = ++_lastLogin](const ResponseMessage<LoginInfo>& answer) {
                          const auto service = self.lock();
                          if (service && service->_lastLogin == login)
                              service->OnUserStatusResponse(answer);
                      });
}

void LoginServiceImpl::ClearCurrentUser()
{
    _user.reset();
    ++_lastLogin;
}

void LoginServiceImpl::OnUserStatusResponse(const ResponseMessage<LoginInfo>& answer)
{
    if (answer._entity && answer._entity->_user)
        _user = answer._entity->_user;
    _userLoginListener.Raise(true, &answer, ErrorType::None);
}

// ---- a session that has ended ----

static std::optional<RequestFor<LoginInfo>> AsLastTime()
{
    const LoginCredentials kept = LoginPrefs::Get();
    if (kept._parameters)
        return Requests::Login::UserLogin(EncodeDecodeUtility::GetLoginCredentials(*kept._parameters));
    if (!kept._studentCode.empty())
        return Requests::Login::UserLogin(kept._studentCode);
    return {};
}

void LoginServiceImpl::SignInAgain(Function<void(bool)> then)
{
    _waiting.push_back(std::move(then));
    if (_waiting.size() > 1)
        return;
    const auto request = AsLastTime();
    if (!request)
        return std::exchange(_waiting, {})[0](false);
    const std::optional<User> former = std::exchange(_user, {}); // its token has expired and mustn't be sent
    Backend::Dispatch(*request,
                      [self = weak_from_this(), login = _lastLogin](const ResponseMessage<LoginInfo>& answer) {
                          if (const auto service = self.lock())
                              service->OnSignedInAgain(answer, login);
                      });
    _user = former;
}

void LoginServiceImpl::OnSignedInAgain(const ResponseMessage<LoginInfo>& answer, int login)
{
    const bool isStillHere = _lastLogin == login;
    const bool isSignedIn = isStillHere && answer.IsGood() && answer._entity && answer._entity->_user;
    if (isSignedIn)
        _user = answer._entity->_user;
    for (const auto& then : std::exchange(_waiting, {}))
        then(isSignedIn);
    const bool isHeard = StatusCodes::VerdictOf(answer._statusCode) != StatusCodes::Verdict::Failed;
    // The school has refused this sign-in, and would refuse it again. Tell the listeners, as after any other sign-in.
    if (isStillHere && isHeard && !answer.IsGood())
        _userLoginListener.Raise(true, &answer, ErrorType::None);
}
