#pragma once
#include "core/vocabulary/status_codes.h"

namespace StatusCodes {

/// What an answer of the school means, whatever was asked. All code decides by this. A new status code with which the
/// school refuses something needs a row in VerdictOf().
enum class Verdict {
    Good,
    Refused, // for good: asked again, the school would say the same
    Closed,  // the school or an account, perhaps for the holidays
    Failed   // the school itself has failed, or something between it and the app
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
