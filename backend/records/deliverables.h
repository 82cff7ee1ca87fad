#pragma once
#include "core/vocabulary/content_metadata.h"
#include "engine/storage/json.h"

/// Records that the app and the school exchange. Members named `_payload` contain the school's own notes, which the app
/// sends back exactly as they came.
namespace BackendResponse {

enum class DeliverableStatus : int32_t { ASSIGNED, STARTED, FINISHED, ARCHIVED, PRACTICAL };
DESCRIBE_ENUM(DeliverableStatus, ASSIGNED, STARTED, FINISHED, ARCHIVED, PRACTICAL)
inline bool IsClosed(DeliverableStatus status) // true if the app has nothing more to report about the deliverable
{
    return status == DeliverableStatus::FINISHED || status == DeliverableStatus::PRACTICAL;
}

enum class DeliverableScreenViewType : int32_t { CONTENT_CARD, HEADER_TITLE, EMPTY };
DESCRIBE_ENUM(DeliverableScreenViewType, CONTENT_CARD, HEADER_TITLE, EMPTY)

enum class DeliverableType : int32_t { Lesson, GuidedReading };
DESCRIBE_ENUM(DeliverableType, Lesson, GuidedReading)

/// One assigned lesson, book or worksheet.
struct DeliverableDTO {
    std::string _id;
    std::string _contentId;
    DeliverableStatus _deliverableStatus{};
    OpaqueJson _payload;
    std::string _createdAt;
    bool _gameAvailable = false;
    int32_t _starsScored = 0;
    int32_t _maxStarsScore = 0;
    bool _eneAvailable = false;
    int32_t _eneStars = 0;
    DeliverableScreenViewType _viewType{};
    std::string _sectionTitle;
    const ContentMetadata* _contentMetadata() const; // null for content that the app doesn't know
    /// Returns true if both records are about the same assignment. A lesson that is assigned a second time is new work.
    bool IsSameWork(const DeliverableDTO& other) const { return _id == other._id && _contentId == other._contentId; }
    DESCRIBE_RECORD(DeliverableDTO, _id, _contentId, _deliverableStatus, _payload, _createdAt, _gameAvailable,
                    _starsScored, _maxStarsScore, _eneAvailable, _eneStars, _viewType, _sectionTitle)
};

struct DeliverableCategory {
    std::string _title;
    std::vector<DeliverableDTO> _contents;
    DESCRIBE_RECORD(DeliverableCategory, _title, _contents)
};

struct Deliverables {
    std::vector<DeliverableCategory> _incompleteDeliverables;
    std::vector<DeliverableCategory> _completedDeliverables;
    DESCRIBE_RECORD(Deliverables, _incompleteDeliverables, _completedDeliverables)
};

struct ASectionDTO {
    std::string _sectionTitle;
    DESCRIBE_RECORD(ASectionDTO, _sectionTitle)
};

/// The part of a lesson's payload that the app itself needs.
struct Payload {
    std::string _deliverableId;
    std::string _type;
    DESCRIBE_RECORD(Payload, _deliverableId, _type)
};

int CompletedCount(const std::vector<DeliverableDTO>& deliverables);
/// Returns the deliverables that are neither FINISHED nor PRACTICAL.
std::vector<DeliverableDTO> InComplete(const std::vector<DeliverableDTO>& deliverables);

// ---- the contents of one lesson or book ----

struct DeliverableContent {
    std::optional<ContentProgress> _status;
    OpaqueJson _payload;
    std::string _contentId;
    int32_t _contentTypeId = 0;
    mutable ContentType _type{}; // call _contentType() instead, as some answers have only _contentTypeId
    int32_t _rating = 0;
    int32_t _timeSpent = 0;
    ContentType _contentType() const;
    DESCRIBE_RECORD(DeliverableContent, _status, _payload, _contentId, _contentTypeId, _type, _rating, _timeSpent)
};

struct LessonGame {
    int32_t _id = 0;
    std::string _contentId;
    DESCRIBE_RECORD(LessonGame, _id, _contentId)
};

struct LevelContents {
    std::string _contentId;
    ContentProgress _status{};
    DESCRIBE_RECORD(LevelContents, _contentId, _status)
};

struct Level {
    int32_t _id = 0;
    std::string _name;
    int32_t _triggeringScoreMin = 0;
    int32_t _triggeringScoreMax = 0;
    std::vector<LevelContents> _contents;
    DESCRIBE_RECORD(Level, _id, _name, _triggeringScoreMin, _triggeringScoreMax, _contents)
};

/// The enrichment (EnE) of a lesson: extra exercises that follow the lesson.
struct LessonAssociatedEnE {
    std::optional<int32_t> _id;
    std::optional<ContentProgress> _eneStatus;
    bool _available = false;
    std::optional<int32_t> _assessmentScore;
    std::optional<ContentProgress> _assessmentStatus;
    std::vector<Level> _levels;
    DESCRIBE_RECORD(LessonAssociatedEnE, _id, _eneStatus, _available, _assessmentScore, _assessmentStatus, _levels)
};

struct DeliverableEntity {
    std::vector<DeliverableContent> _deliverableContents;
    std::vector<LessonGame> _deliverableAssociatedGames;
    std::optional<LessonAssociatedEnE> _deliverableAssociatedEne;
    DESCRIBE_RECORD(DeliverableEntity, _deliverableContents, _deliverableAssociatedGames, _deliverableAssociatedEne)
};

struct EnEProgressDTO {
    std::optional<int32_t> _eneId;
    int32_t _levelId = 0;
    std::string _contentId;
    std::string _studentId;
    DESCRIBE_RECORD(EnEProgressDTO, _eneId, _levelId, _contentId, _studentId)
};

}
