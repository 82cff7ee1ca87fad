#pragma once
#include "core/vocabulary/status_codes.h"

namespace StatusCodes {

/// What a status code in the school's answer means for the app, whatever the request was. If the school gets a new code
/// for refusing something, add the code to VerdictOf(). Otherwise it counts as Failed.
enum class Verdict {
    Good,
    Refused, // for good: asking again wouldn't help
    Closed,  // the school doesn't accept this account at present, perhaps because of the holidays
    Failed   // something went wrong in the school's server or on the way to it
};

constexpr Verdict VerdictOf(int32_t code)
{
    switch (code) {
    case SUCCESS: return Verdict::Good;

    case STUDENT_RECORD_NOT_FOUND:
    case NO_DELIVERABLES_FOUND:
    case INVALID_QRCODE_DATA:
    case NO_LESSON_FOUND:
    case LESSON_UNASSIGNED_ACTIVITY_PROGRESS:
    case NO_BASELINE_ASSESSMENT:
    case ASSESSMENT_FAILURE_FROM_ARCHIVES:
    case LESSON_UNASSIGNED:
    case ASSET_ALREADY_UPLOADED_SPEAKING:
    case ASSESSMENT_COMPLETED_ALREADY:
    case QUESTION_COMPLETED_ALREADY:
    case ASSET_ALREADY_UPLOADED_READING:
    case ASSET_ALREADY_UPLOADED_SCANPHOTO:
    case BOOK_UNASSIGNED:
    case INVALID_QRCODE_UDID: return Verdict::Refused;

    case QIRELORA_SCHOOL_DISABLE:
    case LEADER_EMAIL_INCORRECT:
    case LEADER_MOBILE_INCORRECT:
    case LEADER_ACCOUNT_DELETED_DEACTIVATED:
    case STUDENT_ACCOUNT_DELETED_DEACTIVATED:
    case SCHOOL_ACCOUNT_RESTRICTED: return Verdict::Closed;

    default: return Verdict::Failed;
    }
}

}
