#include "school/server/school.h"

namespace school {

static LoginInfo InfoOf(const School& school, const Account& account)
{
    LoginInfo info;
    info._user = account._user;
    for (const Student& student : account._students) {
        Profile& profile = info._profiles.emplace_back(student);
        const Kept kept = school.KeptOf(student._studentId);
        if (!kept._avatar.empty())
            profile._avatar = kept._avatar;
    }
    return info;
}

static Reply SignIn(School& school, const std::string& code, int32_t unknown)
{
    const std::optional<Account> account = school.FindAccount(code);
    if (!account)
        return {unknown, "No student has this code", "", true};
    Reply reply{account->_refusal, account->_message, ""};
    if (!account->_refusal) {
        school.TakeAsCaller(*account);
        reply = With(InfoOf(school, *account));
    }
    reply._isForGuess = account->HasChosenCode();
    return reply;
}

/// Signs in by the parameters of a link or QR code.
static Reply ByParameters(School& school, const Call& call)
{
    const auto parameters = call.Body<TextMap<std::string>>();
    const std::string* code = parameters.Find("_student");
    return SignIn(school, code ? *code : "", UnknownLink);
}

struct StudentCode {
    std::string _uuidCode;
    DESCRIBE_RECORD(StudentCode, _uuidCode)
};

static Reply ByCode(School& school, const Call& call)
{
    return SignIn(school, call.Body<StudentCode>()._uuidCode, UnknownCode);
}

struct Avatar {
    std::string _avatar;
    DESCRIBE_RECORD(Avatar, _avatar)
};

static Reply UpdateAvatar(School& school, const Call& call)
{
    Account account;
    const Student* student = school.FindProfile(call._blanks[0], account);
    if (!student)
        return {222, "No such profile", ""};
    Kept kept = school.KeptOf(student->_studentId);
    kept._avatar = call.Body<Avatar>()._avatar;
    school.Keep(student->_studentId, kept);
    Profile profile = *student;
    profile._avatar = kept._avatar;
    return With(profile);
}

static constexpr Route routes[] = {
    {"POST", "student-login", &ByParameters},
    {"POST", "student-login-uuid", &ByCode},
    {"PUT", "profile/{}/update", &UpdateAvatar},
};

Routes SignInRoutes() { return {routes, std::size(routes)}; }

}
