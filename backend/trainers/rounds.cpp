#include "backend/trainers/rounds.h"

#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/diary/diary.h"
#include "backend/server/chance.h"
#include "backend/server/secrets.h"
#include "backend/trainers/games.h"

namespace Backend {

static constexpr int coinsPerRightAnswer = 1, pointsPerRightAnswer = 2;
static constexpr int mostRightAnswers = 60;  // that are paid: nobody does more than a sum a second

// ---- Start

static Json Numbered(const Game::Mode& mode, const std::string& prefix) {
    Json questions = mode.questions;
    for (std::size_t i = 0; i < questions.size(); ++i)
        questions[i].update(
            {{"id", prefix + "/" + std::to_string(i + 1)}, {"question_type", "select"}, {"display_type", "standard"}});
    return questions;
}

// From each letter group in turn, so that all monsters get as much, and stand in the order of the mode's title.
static Json DrawWords(const Json& questions, std::size_t count) {
    Json groups = Json::object();
    for (const Json& word : questions) groups[word.at("answers").at(0).at("answer").get<std::string>()].push_back(word);
    for (Json& words : groups) std::shuffle(words.begin(), words.end(), Chance());

    Json drawn = Json::array();
    for (std::size_t turn = 0; turn < count; ++turn)
        for (const Json& words : groups)
            if (turn < words.size() && drawn.size() < count) drawn.push_back(words[turn]);
    return drawn;
}

// Until it is reported, which may take days without a network. Those that were left are never.
static void KeepRound(Visit& visit, const std::string& id, const Game& game, const Json& questions) {
    constexpr int most = 50;
    visit.database.Run("INSERT INTO trainer_round VALUES (?, ?, ?, ?)",
                       {id, visit.account.id, game.name, questions.dump()});
    visit.database.Run(
        "DELETE FROM trainer_round WHERE account = ? AND rowid NOT IN "
        "(SELECT rowid FROM trainer_round WHERE account = ? ORDER BY rowid DESC LIMIT ?)",
        {visit.account.id, visit.account.id, most});
}

static Reply Credit(Visit&, const std::string& id, const Game&, const Json& questions);

// What began without a network comes here when it is over, with its answers and a number of the app's own.
Reply StartRound(Visit& visit) {
    const Game* const game = FindGame(visit, visit.names[0]);
    const auto mode = static_cast<std::size_t>(std::atoi(visit.names[1].c_str()));
    if (!game || mode < 1 || mode > game->modes.size()) return Refuse(404, "not_found", "There is no such game.");

    Json reply = game->rules, questions = Numbered(game->modes[mode - 1], game->name + "/" + std::to_string(mode));
    if (const std::string* const id = visit.form.Find("played_round")) return Credit(visit, *id, *game, questions);
    if (reply.contains("number_of_words")) {
        questions = DrawWords(questions, reply["number_of_words"]);
        reply["number_of_words"] = questions.size();
    }
    const std::string id = MakeToken(), href = "/v3/trainer-rounds/" + id;
    KeepRound(visit, id, *game, questions);
    visit.SendAhead(href, {{"type", "MissionSession"}, {"game_session_id", id}, {"questions", questions}});
    NoteBeginning(visit, id);
    reply["batch_answer_question"] = reply["answer_question"] = Action(href + "/answers");
    reply["answer_question"]["params"] = {{"trainer_category_id", game->name},
                                          {"trainer_id", std::to_string(mode)},
                                          {"current_mission_url", game->Address(mode)}};
    return Give(std::move(reply));
}

// ---- Answers

// Their numbers may have gaps. Those to questions that the round did not have are left out. Who has not been told the
// ids names the question itself.
static Json AnswersIn(const TextMap& form, const Json& questions) {
    constexpr std::string_view idKey = "question_id";
    Json answers = Json::array();
    for (const auto& [key, id] : form) {
        if (!key.starts_with("answers-") || !key.ends_with(idKey)) continue;
        const auto isMeant = [&](const Json& question) { return question["id"] == id || question["question"] == id; };
        if (std::ranges::none_of(questions, isMeant)) continue;
        const auto field = [&](const char* name) {
            const std::string* const value = form.Find(key.substr(0, key.size() - idKey.size()) + name);
            return value ? *value : "";
        };
        answers.push_back({{"question_id", id},
                           {"answer_time_in_ms", std::atoi(field("answer_time_in_ms").c_str())},
                           {"is_correct", field("is_correct") == "true"}});
    }
    return answers;
}

// A game goes on without a pause, so that nothing but its answers takes time.
static Practice PracticeOf(const Json& answers, const std::string& subject) {
    constexpr int longestAnswer = 60'000;
    Practice practice{.subject = subject, .answers = int(answers.size())};
    for (const Json& answer : answers) {
        practice.rightAnswers += answer["is_correct"] == true;
        practice.time += Duration(std::clamp<int>(answer["answer_time_in_ms"], 0, longestAnswer));
    }
    practice.xp = std::min(practice.rightAnswers, mostRightAnswers) * pointsPerRightAnswer;
    return practice;
}

static std::string ReasonOf(const std::string& id) { return "trainer-round/" + id; }

static Reply Thank(Visit& visit) {
    TellOfWallet(visit);
    return Give({{"ok", 1}});
}

// The app sends a batch again when it did not hear that it had arrived.
static Reply Credit(Visit& visit, const std::string& id, const Game& game, const Json& questions) {
    const Json answers = AnswersIn(visit.form, questions);
    Practice practice = PracticeOf(answers, game.subject);
    practice.play = id;
    const int coins = std::min(practice.rightAnswers, mostRightAnswers) * coinsPerRightAnswer;
    const bool isNew = Pay(visit, visit.account.id, ReasonOf(id), {.coins = coins, .xp = practice.xp});
    if (isNew && !answers.empty()) Write(visit, practice);
    return Thank(visit);
}

Reply ReportRound(Visit& visit) {
    const std::string& id = visit.names[0];
    if (IsBooked(visit, visit.account.id, ReasonOf(id))) return Thank(visit);
    const auto rows = visit.database.Run("SELECT game, questions FROM trainer_round WHERE id = ? AND account = ?",
                                         {id, visit.account.id});
    const Game* const game = rows.empty() ? nullptr : FindGame(visit, rows.front().Text("game"));
    if (!game) return Refuse(404, "not_found", "Nobody plays this round.");
    visit.database.Run("DELETE FROM trainer_round WHERE id = ?", {id});
    return Credit(visit, id, *game, Json::parse(rows.front().Text("questions")));
}

}  // namespace Backend
