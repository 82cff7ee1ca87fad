#include "engine/scene/time.h"
#include "school/server/places.h"
#include "school/server/school.h"
#include <algorithm>

namespace school {

using namespace BackendResponse;

/// The school sends this note to the app with each question. The app returns the note with the child's answer, so that
/// the school knows to which child and question the answer belongs.
struct QuestionNote {
    int64_t _studentId = 0;
    std::string _assessmentId; // the name under which the child's answers are saved
    std::string _questionId;
    DESCRIBE_RECORD(QuestionNote, _studentId, _assessmentId, _questionId)
};

static std::string TestOf(const std::string& answers) { return answers.substr(0, answers.find('.')); }

/// Returns an assessment with its questions. The second file contains the assessments of the bank, and the first file
/// contains all others.
static std::optional<AssessmentInput> FindAssessment(const School& school, const std::string& id)
{
    for (const char* file : {"files/templates/JSONs/Assessment.txt", "files/assessment_bank_questions.json"}) {
        TextMap<AssessmentInput> inputs;
        (void)FromJson(school.File(file), inputs);
        if (const AssessmentInput* input = inputs.Find(id))
            return *input;
    }
    return {};
}

/// Returns a question in the form that the app expects. The question counts as not answered yet.
static AssessmentQuestionsDto Describe(const AssessmentInputQuestion& question, const AssessmentQuestion* statement,
                                       const QuestionNote& note)
{
    AssessmentQuestionsDto described;
    described._assessmentId = TestOf(note._assessmentId);
    described._questionId = question._questionId;
    described._questionAssociationId = question._questionStatmentId;
    described._contentId = described._questionContentId = statement ? statement->_contentMetadataId : "";
    described._contentTypeId = question._assessmentQuestionType;
    described._difficultyLevelEn = AssessmentDifficultyLevel::EASY;
    described._payload._text = ToJson(note, {._compact = true});
    return described;
}

/// An assessment's questions, with how the child answered them.
static Reply QuestionsOf(const School& school, int64_t studentId, const std::string& name)
{
    TextMap<AssessmentQuestion> statements;
    (void)FromJson(school.File("files/templates/JSONs/AssessmentQuestion.txt"), statements);
    const std::string id = TestOf(name);
    const std::optional<AssessmentInput> input = FindAssessment(school, id);
    if (!input)
        return {312, "No such assessment", ""};

    const Kept kept = school.KeptOf(studentId);
    const KeptAssessment* answers = kept._assessments.Find(name);
    AssessmentEntity entity;
    entity._assessmentId = id;
    entity._studentId = studentId;
    for (const AssessmentInputQuestion& each : input->_assesmentQuestions) {
        AssessmentQuestionsDto& question = entity._questions.emplace_back(
            Describe(each, statements.Find(each._questionStatmentId), {studentId, name, each._questionId}));
        question._sequence = int32_t(entity._questions.size());
        if (const KeptAnswer* answer = answers ? answers->_questions.Find(each._questionId) : nullptr)
            question._status = answer->_status;
    }
    entity._assessmentQuestionResDtoCollection = entity._questions;
    return With(entity);
}

struct Score {
    size_t _questions = 0, _answers = 0, _right = 0;
    bool IsFinished() const { return _questions && _answers >= _questions; }
};

static Score ScoreOf(const School& school, const Kept& kept, const std::string& id)
{
    const std::optional<AssessmentInput> input = FindAssessment(school, TestOf(id));
    const KeptAssessment answers = kept._assessments.Has(id) ? *kept._assessments.Find(id) : KeptAssessment();
    const auto right = std::ranges::count_if(answers._questions, [](const auto& one) { return one._value._right; });
    return {input ? input->_assesmentQuestions.size() : 0, answers._questions.Count(), size_t(right)};
}

/// Returns the name under which to save the answers to the baseline, the assessment before all other work. Returns an
/// empty text if the child has finished the baseline. In a new school year, the child takes it again, and the name is
/// new.
static std::string AnswersToBaseline(const School& school, const Student& student, const Kept& kept)
{
    std::string answers = student._baseline;
    if (const KeptAssessment* former = kept._assessments.Find(answers);
        former && IsTooOld(student._begins, former->_answeredAt))
        answers += "." + student._begins;
    return ScoreOf(school, kept, answers).IsFinished() ? "" : answers;
}

static Reply Questions(School& school, const Call& call)
{
    const int64_t child = call.StudentInQuery();
    std::string answers = call._blanks[0];
    Account account;
    if (const Student* student = school.FindStudent(child, account)) {
        const Kept kept = school.KeptOf(child);
        const std::string first = answers == student->_baseline ? AnswersToBaseline(school, *student, kept) : "";
        answers = first.empty() ? NextAnswers(school, *student, kept, answers) : first;
    }
    return QuestionsOf(school, child, answers);
}

static Reply BankQuestions(School& school, const Call& call)
{
    return QuestionsOf(school, call.StudentInQuery(), call.Query("assessmentId"));
}

static Reply AnswersGiven(School& school, const Call& call)
{
    std::vector<AssessmentQuestionsProgressEntity> answers;
    if (!FromJson(call._body, answers) || answers.empty())
        return {400, "A list of answers was expected", ""};
    if (call._body.find("\": \"\"") != std::string::npos)
        return {400, "An answer without a value must be null, not an empty text", ""};
    QuestionNote note;
    for (const AssessmentQuestionsProgressEntity& answer : answers) {
        if (!FromJson(answer._payload._text, note) || !note._studentId)
            return {400, "The payload of the question is missing", ""};
        Kept kept = school.KeptOf(note._studentId);
        KeptAssessment& all = kept._assessments[note._assessmentId];
        all._answeredAt = int64_t(engine::Time::Utc());
        KeptAnswer& own = all._questions[note._questionId];
        own._status = ContentProgress::COMPLETED;
        own._right = answer._isAnswerCorrect || answer._answerCorrect;
        own._attempts = answer._attemptCount;
        own._seconds += answer._timeSpent;
        school.Keep(note._studentId, kept);
    }
    return QuestionsOf(school, note._studentId, note._assessmentId);
}

static Reply BankAnswerGiven(School& school, const Call& call)
{
    const auto report = call.Body<ABAssessmentPayload>();
    if (!report._studentId || report._assessmentId.empty())
        return {400, "Student and assessment are missing", ""};
    Kept kept = school.KeptOf(report._studentId);
    KeptAnswer& answer = kept._assessments[report._assessmentId]._questions[report._payload._questionId];
    answer._status = ContentProgress::COMPLETED;
    answer._right = report._payload._answerCorrect;
    answer._seconds += report._payload._timeSpent;
    school.Keep(report._studentId, kept);
    return With(std::string("Saved"));
}

static Reply Baseline(School& school, const Call& call)
{
    Account account;
    const Student* student = school.FindStudent(call.Id(0), account);
    if (!student)
        return {306, "No such student", ""};
    if (student->_baseline.empty() || AnswersToBaseline(school, *student, school.KeptOf(student->_studentId)).empty())
        return {320, "No assessment is due", ""};
    BaselineAssessmentWrapper wrapper;
    BaselineAssessmentDTO& baseline = wrapper._baselineAssessment.emplace();
    baseline._contentId = baseline._assessmentId = student->_baseline;
    baseline._contentTypeId = ContentType::Assessment;
    baseline._gradeId = std::to_string(student->_gradeId);
    return With(wrapper);
}

/// Returns the assessments of the bank that this child was given. The file assessment_bank.json lists the whole bank.
/// Its `_stars` are what a child earns if all answers are right.
static Reply Bank(School& school, const Call& call)
{
    Account account;
    const Student* student = school.FindStudent(call.Id(0), account);
    if (!student)
        return {222, "No such student", ""};
    TextMap<Assessment> all;
    (void)FromJson(school.File("assessment_bank.json"), all);
    const Kept kept = school.KeptOf(student->_studentId);
    ABAssessment bank;
    bank._studentId = student->_studentId;
    for (const std::string& id : student->_assessmentBank) {
        const Assessment* found = all.Find(id);
        if (!found)
            continue;
        Assessment assessment = *found;
        assessment._assessmentId = id;
        const Score score = ScoreOf(school, kept, id);
        const bool isDone = score.IsFinished();
        assessment._assignmentStatus = isDone ? "FINISHED" : "PENDING";
        assessment._stars = found->_stars * int32_t(score._right) / std::max(1, int32_t(score._questions));
        bank._assessments.push_back(assessment);
        (isDone ? bank._assessmentsCompleted : bank._assessmentsIncompleted).push_back(assessment);
    }
    return With(bank);
}

static constexpr Route routes[] = {
    {"GET", "student/assessment-bank/questions", &BankQuestions},
    {"GET", "student/assessment-bank/{}", &Bank},
    {"POST", "student/assessment-bank/question-progress", &BankAnswerGiven},
    {"GET", "assessment/content/{}/questions", &Questions},
    {"PUT", "assessment-question-student-progress", &AnswersGiven},
    {"GET", "student/{}/ba", &Baseline},
};

Routes AssessmentRoutes() { return {routes, std::size(routes)}; }

}
