"""Assessments of every kind, and what each of their questions plays."""
import media
import readings
from catalogue import NUMBER, TEMPLATES, TYPES, Cover, Inputs, Usual, Voice, files, instructions, last
from check import Expect
from course import LETTERS_A_REVIEW, ORDER, ReviewedBy, ReviewedWith, steps
from lists import ASSETS, Line
from stories import StoryVoice

BASELINE, FORMATIVE, SUMMATIVE, STANDALONE, BANK = range(5)
statements = files["AssessmentQuestion"] = {}


def Ask(content, line="", listening="", reading=""):
    """Asks the content's own question, unless a line asks something else. Formative assessments and the bank hide the
    content's own text, so there the line must ask the question."""
    kind = content.rsplit("_", 1)[0]
    usual, voice = Usual(kind, 0)
    text, said = instructions.get(content, (usual, usual))
    if line:
        text = said = Line(line)
    return kind, {
        "_statement": text,
        "_audioUrl": Voice("Instructions", line or (content if content in instructions else voice), said),
        "_contentMetadataId": content,
        "_paragraphId": reading,
        "_listeningAudio": listening,
    }


def Assessment(name, kind, tries, asked):
    """Leaves out questions whose template the app doesn't have."""
    questions = []
    for n, (template, statement) in enumerate(asked):
        if (ASSETS / f"Prefabs/Templates/{template}.json").exists():
            statements[f"{name}_{n}"] = statement
            questions.append(
                {
                    "_questionStatmentId": f"{name}_{n}",
                    "_questionId": f"{name}.{n + 1}",
                    "_status": 0,
                    "_assessmentQuestionType": NUMBER[template],
                }
            )
    return {"_id": name, "_grade": "1", "_difficultyLevel": tries, "_assessmentType": kind, "_assesmentQuestions": questions}


def Check(name, assessment):
    """No content may be asked twice: the school knows a question by the content that it plays."""
    asked = [statements[question["_questionStatmentId"]]["_contentMetadataId"] for question in assessment["_assesmentQuestions"]]
    for content in sorted(set(asked)):
        Expect(asked.count(content) == 1, name, f"{content} is asked twice")


HAT, DUCK = StoryVoice(0), StoryVoice(2)
SUN, RABBIT = Ask("MCQ_Sun", "where_is_sun"), Ask("MCQ_Rabbit", "what_is_in_picture")
HONEY, PENCIL = Ask("MCQ_Honey", "who_makes_honey"), Ask("MCQ_Pencil", "what_we_write_with")

baseline = [Ask("MCQ_Sun"), Ask("MCQ_Rabbit"), Ask("MCQ_Cup"), Ask("MCQ_HatFound", listening=HAT), Ask("MCQ_4", listening=HAT)]
formative = [SUN, HONEY, Ask("MCQ_LongSentence"), PENCIL]
standalone = [Ask("MCQ_Rabbit"), Ask("DropInBox_1"), Ask("MCQ_Honey"), Ask("PictureOrdering_1"), Ask("MatchingOptions_3")]
standalone.append(Ask("MatchingOptions_2"))  # a maze
summative = [
    Ask("MCQ_Pencil"),
    Ask("MCQ_5", "read_then_answer", reading=readings.Story(1)),
    Ask("Sorting_Question"),
    Ask("Reading_1"),
    Ask("ScanPhoto_1"),
]
EVERY_TEMPLATE = """MCQ LetterSelection ShapeEndLetter Emphasis Dash DashShortSound DabIt DabitStartWith AdjectiveDab MasFem
PronounSelection ComposeWords AnalyzeWords CWG CWDRAG DropInBox TaskheelTemplate WritingSentence MemoryPun MemoryOpposite
Sorting PictureOrdering MatchingOptions TracingTemplate Reading SpeakingTemplate ScanPhoto ListeningTemplate
WordsGames""".split()
# The usual line of these templates wouldn't tell what to look for, or there would be nothing to hear.
OWN = {
    "AdjectiveDab": ["touch_opposite"],
    "DabIt": ["drag_fruit"],
    "WordsGames": ["catch_sea"],
    "ListeningTemplate": ["", HAT],
}
Inputs(
    "Assessment",
    [
        Assessment("Assessment_1", BASELINE, 1, baseline),
        Assessment("Assessment_2", FORMATIVE, 2, formative),
        Assessment("Assessment_3", STANDALONE, 2, standalone),
        Assessment("Assessment_4", SUMMATIVE, 1, summative),
    ],
    Check,
)


def AskWithEveryTemplate():
    kinds = EVERY_TEMPLATE + [kind for kind in TEMPLATES if kind not in TYPES]  # new types, entered by Kind()
    asked = [Ask(f"{kind}_1", *OWN.get(kind, [])) for kind in kinds]
    Inputs("Assessment", [Assessment("Assessment_5", SUMMATIVE, 2, asked)])


last.append(AskWithEveryTemplate)
Cover("Assessment_3", Line("assessment_practice"), "puzzle-piece")
Cover("Assessment_4", Line("assessment_end_of_term"), "graduation-cap")

# The app gets an assessment of the bank from the school when a child opens it; school/assessment_bank.json has the
# titles and tries.
bank = {
    "AB-1": [RABBIT, PENCIL, Ask("MCQ_Afraid", "who_feared_water", DUCK), Ask("MCQ_Beak", "what_sat_on_beak", DUCK)],
    "AB-2": [Ask("MCQ_Cup"), Ask("TaskheelTemplate_1"), HONEY, Ask("Sorting_Question"), Ask("MatchingOptions_1")],
}
bank = {name: Assessment(name, BANK, 1, asked) for name, asked in bank.items()}
for name, assessment in bank.items():
    Check(name, assessment)
media.Json("assessment_bank_questions.json", bank)

Cover(Inputs("Lesson", [{"_id": "Lesson_Questions"}])[0], Line("lesson_questions"), "headphone")

for n, letters in enumerate(map(ReviewedWith, ORDER[::LETTERS_A_REVIEW]), 1):
    name = f"Assessment_{letters[-1]}"
    Inputs("Assessment", [Assessment(name, STANDALONE, 2, [Ask(f"{ReviewedBy(letter)}_{letter}Test") for letter in letters])])
    Cover(name, f"{Line('year_review')} {n}", "graduation-cap")
    steps[letters[-1]]["test"] = name
