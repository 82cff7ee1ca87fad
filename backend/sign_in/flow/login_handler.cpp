#include "backend/sign_in/flow/login_handler.h"
#include "backend/sign_in/flow/deeplink_handler.h"
#include "backend/sign_in/flow/login_resolver.h"
#include "shell/boot/app_launcher.h"

COMPONENT(LoginHandler);

void LoginHandler::OnStart()
{
    AppLauncher::instance()->WhenDataReady(this, [this] { ProceedLogin(); });
}

void LoginHandler::ProceedLogin()
{
    LoginResolver::Init(); // first: a link may sign in at once
    DeeplinkHandler::Init();
}
