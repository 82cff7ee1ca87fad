"""Assessments, and what each of their questions plays."""
from catalogue import NUMBER, Inputs, Voice, files
from lists import Read

BASELINE, FORMATIVE, STANDALONE_ASSESSMENT = 0, 1, 3
ASSESSMENTS = {  # what is asked, in order
    "Assessment_1": (BASELINE, ["MCQ_1", "MatchingOptions_1", "Sorting_1"]),
    "Assessment_2": (FORMATIVE, ["MCQ_2", "PictureOrdering_1", "MCQ_3"]),
    "Assessment_3": (STANDALONE_ASSESSMENT, ["MCQ_3", "Sorting_2", "MatchingOptions_3"]),
}


def Assessment(name, kind, asked):
    ask = [
        {
            "_questionStatmentId": f"{name}_{n}",
            "_questionId": f"{name[-1]}{n + 1:03}",
            "_status": 0,
            "_assessmentQuestionType": NUMBER[content.rsplit("_", 1)[0]],
        }
        for n, content in enumerate(asked)
    ]
    return {
        "_id": name,
        "_learningType": 0,
        "_grade": "1",
        "_difficultyLevel": 1,
        "_assessmentType": kind,
        "_assesmentQuestions": ask,
    }


def AssessmentQuestions():
    made = {}
    for name, (_, asked) in ASSESSMENTS.items():
        for n, content in enumerate(asked):
            kind = content.rsplit("_", 1)[0]
            text = next(row.arabic for row in Read("instructions") if (row.template, row.use) == (kind, "start"))
            made[f"{name}_{n}"] = {
                "_statement": text,
                "_audioUrl": Voice("Instructions", f"{kind}_start", text),
                "_contentMetadataId": content,
                "_paragraphId": "",
                "_listeningAudio": "",
            }
    return made


Inputs("Assessment", [Assessment(name, kind, asked) for name, (kind, asked) in ASSESSMENTS.items()])
files["AssessmentQuestion"] = AssessmentQuestions()
