#pragma once
#include "engine/scene/describe.h"

// Values that the app and the school share. AssetType and Category are in a namespace, as other parts of the app use
// these names for other things.

enum class GameplayState : int32_t { Running, Complete, Quit, Paused };
DESCRIBE_ENUM(GameplayState, Running, Complete, Quit, Paused)

enum class Currency : int32_t { Coins, Points };
DESCRIBE_ENUM(Currency, Coins, Points)

enum class Tashkeel : int32_t { Fattah = 1, Sukoon, Damma, Qasra };
DESCRIBE_ENUM(Tashkeel, Fattah, Sukoon, Damma, Qasra)

enum class Platform : int32_t { Google, Apple };
DESCRIBE_ENUM(Platform, Google, Apple)

enum class Months : int32_t { Jan = 1, Feb, Mar, Apr, May, Jun, Jul, Aug, Sep, Oct, Nov, Dec };
DESCRIBE_ENUM(Months, Jan, Feb, Mar, Apr, May, Jun, Jul, Aug, Sep, Oct, Nov, Dec)

enum class Gender : int32_t { Male, Female };
DESCRIBE_ENUM(Gender, Male, Female)

/// State of a content card in the home lists.
enum class ContentState : uint8_t { Locked, Download, Downloading, Play, Downloaded, Unlocked };
DESCRIBE_ENUM(ContentState, Locked, Download, Downloading, Play, Downloaded, Unlocked)

/// Whether a position is relative to the parent object (LOCAL) or to the whole scene (GLOBAL).
enum class TransformPositionType : uint8_t { LOCAL, GLOBAL };
DESCRIBE_ENUM(TransformPositionType, LOCAL, GLOBAL)

/// What kind of user has signed in.
enum class UserType : uint8_t { PARENT, INDEPENDENT_TEACHER, SCHOOL_LEADER, SCHOOL_TEACHER };
DESCRIBE_ENUM(UserType, PARENT, INDEPENDENT_TEACHER, SCHOOL_LEADER, SCHOOL_TEACHER)

inline bool IsTeacher(UserType type) { return type == UserType::SCHOOL_TEACHER; }

/// What happened to an element of an activity page.
enum class ContentEvent : int32_t { Tap, Correct, Wrong };
DESCRIBE_ENUM(ContentEvent, Tap, Correct, Wrong)

/// State of an assigned content item or question.
enum class ContentProgress : int32_t { PENDING, COMPLETED };
DESCRIBE_ENUM(ContentProgress, PENDING, COMPLETED)

/// Where a template is played: on its own (ACTIVITY), inside another template, or in an assessment.
enum class LearningType : int32_t {
    ACTIVITY = 0,
    DEPRECATED_TYPE = 1,
    EMBEDDED_ACTIVITY = 2, // played inside another template
    BASELINE_ASSESSMENT = 10,
    FORMATIVE_ASSESSMENT = 11,
    SUMMATIVE_ASSESSMENT = 12,
    STANDALONE_ASSESSMENT = 13,
    AssessmentBank = 14
};
DESCRIBE_ENUM(LearningType, ACTIVITY, DEPRECATED_TYPE, EMBEDDED_ACTIVITY, BASELINE_ASSESSMENT, FORMATIVE_ASSESSMENT,
              SUMMATIVE_ASSESSMENT, STANDALONE_ASSESSMENT, AssessmentBank)

enum class AssessmentType : int32_t { BASE_LINE, FORMATIVE, SUMMATIVE_ASSESSMENT, STANDALONE, ASSESSMENT_BANK };
DESCRIBE_ENUM(AssessmentType, BASE_LINE, FORMATIVE, SUMMATIVE_ASSESSMENT, STANDALONE, ASSESSMENT_BANK)

namespace Enumerations {

enum class Category : int32_t {
    Aesthetics_Creative_Expression = 1,
    Discovery_World,
    Language_Literacy,
    Numeracy,
    Social_Emotional_Development
};
DESCRIBE_ENUM(Category, Aesthetics_Creative_Expression, Discovery_World, Language_Literacy, Numeracy,
              Social_Emotional_Development)

/// What kind of file the child has made. Requests to the school contain these names.
enum class AssetType : int32_t { STUDENT_VIDEOS, STUDENT_AUDIOS, STUDENT_IMAGES };
DESCRIBE_ENUM(AssetType, STUDENT_VIDEOS, STUDENT_AUDIOS, STUDENT_IMAGES)

}
