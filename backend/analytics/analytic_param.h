#pragma once
#include <string>
#include <string_view>

/// A named value of an event, or a property of the user. The constants are the texts that the statistics know, so don't
/// correct their spelling.
struct AnalyticParam {
    std::string_view _keyParam;
    std::string _value; // may be empty

    // how a child signed in, and whether that worked
    static constexpr std::string_view VAL_SOURCE_QRCODE = "QRCode";
    static constexpr std::string_view VAL_SOURCE_STUDENT_CODE = "StudentCode";
    static constexpr std::string_view VAL_SOURCE_DEEPLINK = "Deeplink";
    static constexpr std::string_view VAL_SOURCE_AUTOLOGIN = "AutoLogin";
    static constexpr std::string_view VAL_STATUS_SUCCESS = "Success";
    static constexpr std::string_view VAL_STATUS_FAILURE = "Failure";

    // errors
    static constexpr std::string_view INVALID_QRCODE_DATA = "NotaValidQRC";
    static constexpr std::string_view LEADER_EMAIL_INCORRECT = "LeaderEmailIsIncorrect";
    static constexpr std::string_view LEADER_MOBILE_INCORRECT = "LeaderMobileIsIncorrect";
    static constexpr std::string_view LEADER_ACCOUNT_DELETED_DEACTIVATED = "LeaderAccountIsDeletedorDeactivated";
    static constexpr std::string_view STUDENT_ACCOUNT_DELETED_DEACTIVATED = "StudentAccountIsDeletedorDeactivated";
    static constexpr std::string_view SCHOOL_RESTRICTED = "SchoolIsRestricted";
    static constexpr std::string_view INVALID_STUDENT_CODE = "InvalidStudentCode";
    static constexpr std::string_view SERVER_FAILURE = "ServerFailure";
    static constexpr std::string_view LESSON_UNASSIGNED = "LessonUnassigned";
    static constexpr std::string_view BOOK_UNASSIGNED = "LessonUnassigned"; // the same text as for lessons
    static constexpr std::string_view NETWORK_ERROR = "NetworkErrorNoInternet";
    static constexpr std::string_view DATA_ISSUE = "DataIssue";

    // Where the child chose the content. The first two constants stand for lists on the home screen: unfinished work
    // and finished work. The app also reports them when the child opens such a list.
    static constexpr std::string_view VAL_SOURCE_LEARN_SECTION_INCOMPLETE = "Learn Section Incomplete";
    static constexpr std::string_view VAL_SOURCE_LEARN_SECTION_COMPLETED = "Learn Section Completed";
    static constexpr std::string_view VAL_SOURCE_SECTION_QIRELORA = "Qirelora";
    static constexpr std::string_view VAL_SOURCE_SECTION_GAMING_PATH = "Games Path";
    static constexpr std::string_view VAL_SOURCE_SECTION_ASSESSMENT_BANK = "Assessment Bank";

    // the kind of content that was played, and how it ended
    static constexpr std::string_view VAL_CONTENT_TYPE_LESSON_ACTIVITY = "Lesson Activity";
    static constexpr std::string_view VAL_CONTENT_TYPE_FA = "Formative Assessment";
    static constexpr std::string_view VAL_CONTENT_FREE_PLAY_ACTIVITY = "Freeplay Activity";
    static constexpr std::string_view VAL_CONTENT_TYPE_BASELINE = "Baseline Assessment";
    static constexpr std::string_view VAL_CONTENT_TYPE_GR_ACTIVITY = "Guided Reading Activity";
    static constexpr std::string_view VAL_CONTENT_TYPE_EnE = "EnE";
    static constexpr std::string_view VAL_CONTENT_TYPE_GAME = "Game";
    static constexpr std::string_view VAL_CONTENT_TYPE_EBOOK = "E-Book";
    static constexpr std::string_view VAL_CONTENT_TYPE_ASSESSMENT_BANK = "Assesment Bank";
    static constexpr std::string_view VAL_STATUS_COMPLETE = "Complete";
    static constexpr std::string_view VAL_STATUS_QUIT = "Quit";

    // The statistics don't include these kinds of content: an event with one of these texts isn't reported.
    static constexpr std::string_view VAL_CONTENT_TYPE_LESSON = "Lesson";
    static constexpr std::string_view VAL_CONTENT_FREE_PLAY = "Freeplay";
    static constexpr std::string_view VAL_CONTENT_TYPE_SA = "Summative Assesment";
    static constexpr std::string_view VAL_CONTENT_TYPE_GR_ASSIGNMENT = "Guided Reading Assignment";
    static constexpr std::string_view VAL_CONTENT_TYPE_LESSON_VIDEO = "Lesson's Video";

    // The sections of the library, which the statistics call "Qirelora". Each section except "Games" can also be
    // reported as a kind of content.
    static constexpr std::string_view VAL_QIRELORA_SECTION_EBOOKS = "E-Book";
    static constexpr std::string_view VAL_QIRELORA_SECTION_VIDEOS = "Videos";
    static constexpr std::string_view VAL_QIRELORA_SECTION_LETTERANDSOUNDS = "Letters & Sounds";
    static constexpr std::string_view VAL_QIRELORA_SECTION_ACTIVITIES = "Activities";
    static constexpr std::string_view VAL_QIRELORA_SECTION_GAMES = "Games";

    // what the mascot does
    static constexpr std::string_view VAL_QIREL_ANIMATION_INTRODUCTION = "Qirel\u2019s introduction";
    static constexpr std::string_view VAL_QIREL_ANIMATION_TIMEUP = "Time is up";
    static constexpr std::string_view VAL_QIREL_ANIMATION_PLAYINGTIMEISLOCKED = "Playing time is locked";
    static constexpr std::string_view VAL_QIREL_ANIMATION_GIVEEXTRAPLAYINGTIME = "Give extra playing time";
    static constexpr std::string_view VAL_QIREL_ANIMATION_TERMSGAMESCOMPLETED = "Term\u2019s games completed";
    static constexpr std::string_view VAL_QIREL_ANIMATION_QIRELIDLE = "Qirel idle";
};
