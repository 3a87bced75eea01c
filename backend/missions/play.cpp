#include "backend/missions/play.h"

#include "backend/accounts/gems.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/missions/asked.h"
#include "backend/missions/missions.h"
#include "backend/missions/progress.h"
#include "backend/missions/questions.h"
#include "backend/missions/tree.h"
#include "backend/server/chance.h"
#include "backend/server/secrets.h"
#include "backend/speech/speech.h"

#include <algorithm>
#include <iostream>

namespace Backend {

// The app counts along with the same rules, so that a child sees coins without waiting.
static constexpr int coinsPerAnswer = 2;
static constexpr int pointsPerAnswer = 2;  // of experience
static constexpr int bonus = 10;           // for finishing a level for the first time, which also doubles its coins
static constexpr int chestCoins = 50;      // behind the last level

static Reply NoSuchLevel() { return Refuse(404, "not_found", "There is no such level."); }

// ---- Start

Json QuizExitNode(Visit& visit, std::string_view consequence) {
    const auto button = [&](const char* text, const char* action, const char* skin) {
        const std::string words = visit.school->Text(text);
        const std::string sound = SpeechUrl(visit, words);
        return Json{{"text", words}, {"action_type", action}, {"audio_url", sound}, {"skin_code", skin}};
    };
    const std::string question = visit.school->Text("stop?");
    return {{"type", "QuizExitModal"},
            {"header", question},
            {"header_audio_url", SpeechUrl(visit, question)},
            {"content", visit.school->Text(consequence)},
            {"image_url", visit.Picture("kelmo/comforts")},
            {"enableBackButton", true},
            {"buttons",
             {button("go on", "continue_quiz", "cta_orange"), button("stop", "exit_quiz", "cta_secondary")}}};
}

Reply QuizExitModal(Visit& visit) { return Give(QuizExitNode(visit, "coins stay")); }

// How to answer the kinds of questions that the level has.
static Json InstructionsNode(Visit& visit, const LevelRef& level) {
    Json items = Json::array();
    for (const auto& [kind, text] : visit.school->instructions.items()) {
        const auto isOfKind = [&](const Json& question) { return question["question_type"] == kind; };
        if (std::ranges::any_of(level->questions, isOfKind))
            items.push_back({{"type", "text"}, {"text", text}, {"audio_url", SpeechUrl(visit, text)}});
    }
    return {{"type", "InstructionsShort"}, {"title", level->title}, {"items", items}};
}

Reply Instructions(Visit& visit) {
    const LevelRef level = visit.school->FindLevel(visit.Name());
    return level ? Give(InstructionsNode(visit, level)) : NoSuchLevel();
}

// The app offers the instructions that come with a level.
static void SendInstructionsAhead(Visit& visit, const LevelRef& level) {
    const auto needsThem = [&](const Json& question) {
        const std::string kind = question["question_type"];
        return visit.school->instructions.contains(kind) && !IsPlain(question);
    };
    if (std::ranges::any_of(level->questions, needsThem))
        visit.SendAhead(Tree::AddressOf(level) + "/instructions", InstructionsNode(visit, level));
}

// What to play after this one: the next level, or after the last another mission.
static LevelRef After(Visit& visit, const Tree& tree, const LevelRef& level) {
    if (!level.IsLast()) return {level.mission, level.number + 1};
    const Subject* subject = nullptr;
    visit.Announce(NextSubjectAsked{subject});
    for (const Mission* mission : tree.Ranked())
        if (mission != level.mission && (!subject || mission->subject == subject->name))
            return tree.OpenLevel(*mission);
    return {level.mission, 1};
}

static Json ActionLink(const std::string& href, const std::string& type) {
    return {{"href", href}, {"params", Json::object()}, {"type", type}};
}

static std::string AddressOf(const Session& session) { return "/v3/sessions/" + session.id; }

// A film, or a page of a story: what follows may ask about it.
static bool Tells(const Json& question) {
    return question.at("question_type") == "videoshow" || question.at("display_type") == "story";
}

// A level that was left half-way goes on there, but first tells again what the open questions may ask about.
static std::string MarksToBeginWith(const Tree& tree, const LevelRef& level) {
    const std::string none(level->questions.size(), '0');
    const auto begun = tree.progress.find(level.Name());
    const bool goesOn = begun != tree.progress.end() && begun->second.size() == none.size() &&
                        !AreAllRight(begun->second);
    if (!goesOn) return none;
    std::string marks = begun->second;
    for (std::size_t i = 0; i < marks.rfind('0'); ++i)
        if (Tells(level->questions[i])) marks[i] = '0';
    return marks;
}

static Json OpenQuestions(Visit& visit, const LevelRef& level, const Session& session) {
    Json questions = Json::array();
    for (QuestionRef question{level}; question.index < session.marks.size(); ++question.index)
        if (session.marks[question.index] == '0') questions.push_back(MakeQuestion(visit, *question, question.Name()));
    return questions;
}

// Questions about one passage stay together, and stories and films are told in their own order.
static void PutInAnotherOrder(Json& questions) {
    const auto isPassageBefore = [](const Json& a, const Json& b) {
        return a.value("get_text_snippet", Json()) < b.value("get_text_snippet", Json());
    };
    if (std::ranges::any_of(questions, Tells)) return;
    std::shuffle(questions.begin(), questions.end(), Chance());
    std::sort(questions.begin(), questions.end(), isPassageBefore);
}

static Json Scores(int right, std::size_t total) {
    return {{"incorrect_score", 0}, {"correct_score", right}, {"total_score", right * total}};
}

// Also what was right before a break, which costs no bonus.
static int CoinsFor(const std::string& marks) { return coinsPerAnswer * int(std::ranges::count(marks, '1')); }

// The rules by which the app counts, and where the level leads.
static Json SessionNode(Visit& visit, const Session& session, const LevelRef& level, const LevelRef& next,
                        const Json& questions, bool isFirstTime) {
    const float ratio = 1 - float(questions.size()) / session.marks.size();
    const int today = visit.clock.Today();
    RenewGems(visit.account, today);
    return {{"type", "MissionSession"},
            {"game_session_id", session.id},
            {"questions", questions},
            {"answer_question", ActionLink(AddressOf(session) + "/answers", "")},
            {"coins_calculator", {{"incorrect_score", 0}, {"correct_score", coinsPerAnswer}}},
            {"points_calculator", Scores(pointsPerAnswer, questions.size())},
            {"progress_calculator", Scores(1, session.marks.size())},
            {"weekly_gem_calculator",
             {{"current_gem_progress", visit.account.gemProgress},
              {"total_gem_progress", answersPerGem},
              {"index", visit.account.gemIndex},
              {"days_left_to_earn_new_gems", DaysToNewGems(today)}}},
            {"session",
             {{"correct_count", 0},
              {"incorrect_count", 0},
              {"points", 0},
              {"coins", 0},
              {"coins_sqp", 0},
              {"percent_completed_ratio", ratio},
              {"ended", false}}},
            {"bonusses", Json::array()},
            {"available_bonusses",
             {{"completion_multiplier", isFirstTime ? 1 : 0},
              {"one_time_bonus", isFirstTime ? bonus + CoinsFor(session.marks) : 0}}},
            {"quiz_exit_modal", {{"href", "/v3/quiz-exit-modal"}}},
            {"current_level", ActionLink(Tree::AddressOf(level), "QuizNode")},
            {"current_mission", ActionLink(Tree::AddressOf(*level.mission), "MissionTrainerNode")},
            {"next_mission", ActionLink(Tree::AddressOf(*next.mission), "MissionTrainerNode")},
            // Also what makes the app keep the answers until they have arrived.
            {"suggested_mission",
             ActionLink(Tree::AddressOf(next), level.IsLast() ? "PlayTipQuiz" : "NextLevelQuiz")}};
}

static Reply Start(Visit& visit, bool isPreview) {
    const LevelRef level = visit.school->FindLevel(visit.Name());
    if (!level) return NoSuchLevel();
    Tree tree(visit);
    const Session session{MakeToken(), level.Name(), MarksToBeginWith(tree, level)};
    SaveSession(visit, session);

    const LevelRef next = After(visit, tree, level);
    const bool isFirstTime = !tree.IsFinished(level.Name());
    Json questions = OpenQuestions(visit, level, session);
    if (isPreview)
        for (Json& question : questions) question.erase(mixesAnswers);
    else if (!isFirstTime)
        PutInAnotherOrder(questions);
    Json node = SessionNode(visit, session, level, next, questions, isFirstTime);
    if (level.HasChest() && isFirstTime) {
        const std::string chest = AddressOf(session) + "/chest";
        node["chest_reward"] = ActionLink(chest, "ChestReward");
        visit.SendAhead(chest, {{"type", "ChestReward"}, {"coins", chestCoins}});
    }
    visit.Announce(LevelStarted{node, level, isFirstTime});
    SendInstructionsAhead(visit, level);
    tree.SendMission(*level.mission);
    tree.SendMission(*next.mission);
    visit.SendAhead("/v3/quiz-exit-modal", QuizExitNode(visit, "coins stay"));
    visit.SendAhead(AddressOf(session), std::move(node));
    return Give({{"ok", 1}});
}

Reply StartLevel(Visit& visit) { return Start(visit, false); }
Reply PreviewLevel(Visit& visit) { return Start(visit, true); }

// ---- Answers

static void Finish(Visit& visit, const Session& session, const LevelRef& level, bool isFirstTime) {
    if (isFirstTime)
        Pay(visit, visit.account.id, "level/" + session.level,
            {.coins = CoinsFor(session.marks) + bonus + (level.HasChest() ? chestCoins : 0)});
    visit.Announce(LevelFinished{level, isFirstTime, session.id});
}

// The marks alone say when a level is finished, whatever the app claims.
static void Count(Visit& visit, Session& session, const QuestionRef& question) {
    const bool leadsOn = visit.form["is_correct"] == "True";
    const bool isPaid = leadsOn && visit.form["is_skipped"] != "True";
    const bool isFirstTime = !Tree(visit).IsFinished(session.level);
    CountForGems(visit);
    if (isPaid) {
        session.coins += coinsPerAnswer;
        Pay(visit, visit.account.id, "answer/" + session.id + "/" + std::to_string(question.index + 1),
            {.coins = coinsPerAnswer, .xp = pointsPerAnswer});
    }
    if (leadsOn) {
        session.marks[question.index] = isPaid ? '1' : 'S';
        SaveSession(visit, session);
    }
    const std::string marks = isFirstTime ? SaveProgress(visit, session) : session.marks;
    const Duration time(std::atoll(visit.form["answer_time_in_ms"].c_str()));
    visit.Announce(AnswerCounted{question.level, *question, IsTrulyRight(visit.form, *question, visit.school->units),
                                 session.id, isPaid ? pointsPerAnswer : 0, time});
    NoteAnswered(visit, question, leadsOn);
    if (AreAllRight(marks)) Finish(visit, session, question.level, isFirstTime);
}

static void SendPagesAround(Visit& visit, const Mission& mission) {
    Tree tree(visit);
    tree.SendMission(mission);
    visit.SendAhead("/v3/subjects", tree.Subjects());
    const Subject& subject = *visit.school->Find(mission.subject);
    visit.SendAhead("/v3/subjects/" + subject.name, tree.SubjectNode(subject));
    if (!GroupsOf(*visit.school, subject, mission.segment).empty())
        visit.SendAhead("/v3/groups/" + subject.name + "/" + mission.segment,
                        tree.GroupsNode(subject, mission.segment));
}

static bool IsSigned(Visit& visit, const Session& session) {
    TextMap& form = visit.form;
    const std::string text = session.id + form["answer_time_in_ms"] + form["is_completed"];
    return std::ranges::any_of(visit.settings.clients, [&](const auto& client) {
        return form["post_hash"] == AnswerHash(text + client.second);
    });
}

Reply AnswerQuestion(Visit& visit) {
    auto session = FindSession(visit, visit.names[0]);
    if (!session) return Refuse(404, "not_found", "Nobody plays this mission.");
    const QuestionRef question = visit.school->FindQuestion(visit.form["question_id"]);
    if (!question || question.level.Name() != session->level || question.index >= session->marks.size())
        return Refuse(400, "unknown_question", "This question is not in the mission.");
    if (!IsSigned(visit, *session)) {
        std::cerr << "An answer with a wrong hash was refused: is the app's secret among the server's?\n";
        return Refuse(400, "wrong_hash", "This answer has been changed on its way.");
    }
    // The app sends a form again when it did not hear that it had arrived.
    const bool isOpen = session->marks[question.index] == '0';
    if (isOpen && NoteAnswer(visit, *session)) Count(visit, *session, question);
    const bool isFinished = AreAllRight(session->marks);
    if (isFinished)
        SendPagesAround(visit, *question.level.mission);
    else
        Tree(visit).SendMission(*question.level.mission);  // it has begun
    SendPlayerData(visit);
    if (isFinished) visit.PushWhatIsSentAhead();  // the child may go on with another device
    return Give({{"ok", 1}});
}

}  // namespace Backend
