#include "backend/sign_in/login_service_impl.h"
#include "backend/requests/requests.h"
#include "backend/services/service_factory.h"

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
