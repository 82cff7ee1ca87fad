#pragma once
#include "core/vocabulary/enumerations.h"
#include <optional>

/// The account that signed in.
struct User {
    int64_t _id = 0;
    std::string _mobile;
    std::optional<UserType> _type;
    std::string _authToken; // empty or "0" if the school gives none
    std::string _email;
    DESCRIBE_RECORD(User, _id, _mobile, _type, _authToken, _email)
};

/// What the school knows about one child.
struct Profile {
    std::string _id;
    std::string _name;
    std::string _avatar;
    std::optional<Gender> _gender;
    std::string _dob = "12/16/2016";
    int64_t _studentId = 0;
    int32_t _classId = 0;
    std::string _className;
    int32_t _gradeId = 0;
    std::string _gradeName;
    int64_t _schoolId = 0;
    std::string AvatarUrl() const { return AvatarUrl(_avatar); } // empty if there is no picture
    /// Returns the picture's address in the school's present storage. `stored` may be an address in a former storage.
    static std::string AvatarUrl(const std::string& stored);
    DESCRIBE_RECORD(Profile, _id, _name, _avatar, _gender, _dob, _studentId, _classId, _className, _gradeId, _gradeName,
                    _schoolId)
};

struct LoginInfo {
    std::optional<User> _user;
    std::vector<Profile> _profiles;
    DESCRIBE_RECORD(LoginInfo, _user, _profiles)
};
