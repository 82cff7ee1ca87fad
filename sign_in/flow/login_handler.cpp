#include "sign_in/flow/login_handler.h"
#include "engine/device/messages.h"
#include "shell/boot/app_launcher.h"
#include "sign_in/flow/deeplink_handler.h"
#include "sign_in/flow/login_resolver.h"

COMPONENT(LoginHandler);

void LoginHandler::OnStart()
{
    Links::Opened.Add(this, &Links::SetAtStart); // keeps a link that is opened before the app is ready
    AppLauncher::instance()->WhenDataReady(this, [this] { ProceedLogin(); });
}

void LoginHandler::ProceedLogin()
{
    LoginResolver::Init(); // first: a link may sign in at once
    DeeplinkHandler::Init();
}
