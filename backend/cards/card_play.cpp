/*
 * Plays cards, from the request to the payment. StartCard opens a session and sends questions;
 * AnswerCard counts each new answer, and PrizeOf decides whether it ends the card. EndCardSession
 * ends those that a clock, a run or a lost duel brings to a close, while CollectCard and SkipBoss
 * need no session. Each request rebuilds a CardPlay from the database, and Win leads to
 * Board::Finish, which pays a card only while it is active. Outcome then sends what has changed.
 */
#include "backend/cards/card_play.h"
#include "backend/accounts/gems.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/cards/card_nodes.h"
#include "backend/diary/diary.h"
#include "backend/games/games.h"
#include "backend/missions/asked.h"
#include "backend/missions/missions.h"
#include "backend/missions/play.h"
#include "backend/missions/questions.h"
#include "backend/server/secrets.h"

namespace Backend {

namespace {

constexpr int pointsPerRightAnswer = 2;

struct CardSession {
    std::string id, playMode;
    int answered = 0, correct = 0, streak = 0;
    int coins = 0;  // for its answers, without the card's own
    bool hasEnded = false;

    std::string Address() const { return "/v3/card-sessions/" + id; }
    // The turn is the number of answers counted so far. AnswerCard compares it with the session to
    // tell a new answer from a repeated one.
    Json NextAnswer() const {
        return {{"href", Address() + "/answers"}, {"params", {{"turn", std::to_string(answered)}}}};
    }
};

// A card of the visit's account, and how far it has been played.
struct CardPlay {
    // The board holds references to the visit and the deck, so a CardPlay must not outlive either
    // of them.
    Board board;
    DealtCard card;
    CardSession session = {};

    const Json& Written() const { return board.deck.Written(card.kind); }
    bool Is(std::string_view type) const { return Written().at("card_type") == type; }
    bool IsPlayed() const { return !Is("money_card") && !Is("nasty_card"); }  // these are only collected
    bool IsQuick() const { return Is("timed") || Is("boss_card"); }  // a clock runs
    // Depends on session.playMode, which therefore has to be set before Mode, or Levels of a boss,
    // is used.
    const Json& Mode() const { return board.deck.PlayMode(session.playMode); }
    std::vector<LevelRef> Levels() const { return board.deck.LevelsOf(Is("boss_card") ? Mode() : Written()); }
};

std::optional<CardPlay> FindCard(Visit& visit, const std::string& deckName, int number) {
    const Deck* const deck = FindDeck(visit, deckName);
    if (!deck) return std::nullopt;
    Board board(visit, *deck);
    const std::optional<DealtCard> card = board.Find(number);
    return card ? std::optional(CardPlay{board, *card}) : std::nullopt;
}

std::optional<CardPlay> CardAtAddress(Visit& visit) {
    return FindCard(visit, visit.names[0], std::atoi(visit.names[1].c_str()));
}

std::optional<CardPlay> SessionAtAddress(Visit& visit) {
    // The account is part of the condition, so a session of another account is not found.
    const auto rows = visit.database.Run("SELECT * FROM card_session WHERE id = ? AND account = ?",
                                         {visit.names[0], visit.account.id});
    if (rows.empty()) return std::nullopt;
    const Row& row = rows.front();
    std::optional<CardPlay> play = FindCard(visit, row.Text("deck"), row.Int("card"));
    // The values follow the order of the members of CardSession.
    if (play)
        play->session = {row.Text("id"),    row.Text("play_mode"), row.Int("answered"),  row.Int("correct"),
                         row.Int("streak"), row.Int("coins"),      row.Int("ended") != 0};
    return play;
}

void SaveSessionOf(Visit& visit, const CardPlay& play) {
    const CardSession& session = play.session;
    // The values follow the order of the columns in CardsFeature. A session that is saved again
    // replaces its row, since the id is the primary key.
    visit.database.Run("INSERT OR REPLACE INTO card_session VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
                       {session.id, visit.account.id, play.board.deck.name, play.card.number, session.playMode,
                        session.answered, session.correct, session.streak, session.coins, int(session.hasEnded)});
}

Reply NoSuchCard() { return Refuse(404, "not_found", "There is no such card."); }

// ---- Questions

constexpr std::size_t questionsAtOnce = 10;

bool IsChoice(const Json& question) {
    const Json& type = question.at("question_type");
    return (type == "select" || type == "select_image_answer") && !question.at("answers").empty();
}

bool IsShort(const Json& question) {
    return IsChoice(question) || (IsPlain(question) && question.at("display_type") == "standard");
}

// Against a clock, only those that one tap answers.
std::vector<QuestionRef> PoolOf(const CardPlay& play) {
    // AnswerCard builds this pool again to look up the question by name, so it must depend on
    // nothing but the card and its play mode. A random choice belongs in Draw.
    std::vector<QuestionRef> pool;
    for (const LevelRef& level : play.Levels())
        for (QuestionRef question{level}; question.index < level->questions.size(); ++question.index)
            if (play.IsQuick() ? IsChoice(*question) : IsShort(*question)) pool.push_back(question);
    return pool;
}

Json Draw(Visit& visit, const CardPlay& play) {
    Json questions = Json::array();
    for (const QuestionRef& drawn : PickQuestions(visit, PoolOf(play), questionsAtOnce, {visit.account.id})) {
        Json question = *drawn;
        if (IsChoice(question)) question["display_type"] = "standard";  // the games around some stay with their mission
        // Against a clock there is no time to read it.
        if (play.IsQuick()) question.erase("did_you_know");
        questions.push_back(MakeQuestion(visit, std::move(question), drawn.Name()));
    }
    return questions;
}

// ---- The rules

int CoinsOfAnswer(const CardPlay& play, bool isRight) {
    // A card without coins_config pays nothing for its answers.
    const Json coins = play.Written().value("coins_config", Json::object());
    return coins.value(isRight ? "coins_when_correct" : "coins_when_incorrect", 0);
}

// Nobody reads and answers a question in less than a second.
int CoinsOfTimedCard(const CardPlay& play, std::chrono::seconds time = std::chrono::hours(1)) {
    const int longest = play.Written().value("allowed_time", 0);
    // The n-th right answer is worth n coins. With 12 right, 60 seconds allowed and 9 seconds
    // gone, n is 9 and the card pays 9 * 10 / 2 = 45. The default of an hour is for showing the
    // coins during play, where the time gone is not looked up.
    const int correct = std::min({play.session.correct, longest, int(time.count())});
    return correct * (correct + 1) / 2;
}

int CoinsOfRun(const CardPlay& play, int claimed) {
    // The app reports the coins of a run; less than 0 counts as 0, and more than the level holds
    // counts as what it holds.
    return std::clamp(claimed, 0, CoinsInRunnerLevel(play.Written().value("level_index", 0)));
}

int CoinsOfBoss(const CardPlay& play) { return play.Mode().value("coins", 0) + play.card.coins; }

// The app alone knows what its clock has taken away, so this is the most that the child can have.
int BestLead(const CardPlay& play) {
    const Json& rules = play.Mode().at("session");
    const int wrong = play.session.answered - play.session.correct;
    // The loss is negative and therefore added. With the default rules, 3 right and 1 wrong give
    // 50 + 60 - 10 = 100, just enough for PrizeOf to accept a victory.
    return rules.value("progress_percentage", 50) + play.session.correct * rules.value("correct_answer_gain", 20) +
           wrong * rules.value("wrong_answer_loss", -10);
}

// What the card pays if its last answer has ended it.
std::optional<int> PrizeOf(const CardPlay& play, bool claimsVictory) {
    // An empty result means that the card goes on, whereas a prize of 0 coins still ends it.
    const CardSession& session = play.session;
    const Json& card = play.Written();
    const int total = card.value("total_questions", 1);
    const auto prizeIf = [](bool isOver, int coins) { return isOver ? std::optional(coins) : std::nullopt; };

    // The clock ends this one, through EndCardSession.
    if (play.Is("timed")) return std::nullopt;
    if (play.Is("boss_card")) return prizeIf(claimsVictory && BestLead(play) >= 100, CoinsOfBoss(play));
    if (play.Is("one_shot")) {
        const Json& pile = card.at("coins_calculator").at("coins_pile_when_correct");
        const std::size_t highest = pile.size() - 1;
        // A streak of 0 after an answer means that it was wrong, which ends the card at once. With
        // a pile of [0, 5, 10], two right answers and then a wrong one pay 10; further right
        // answers would stay at the last entry.
        const bool isOver = session.streak == 0 || session.correct >= total;
        return prizeIf(isOver, pile.at(std::min<std::size_t>(session.correct, highest)));
    }
    // A wrong answer sets the streak back to 0, so three in a row have to be earned from the start
    // again, while the other two counts never fall.
    const int count = play.Is("x_correct_answers")    ? session.correct
                      : play.Is("x_correct_in_a_row") ? session.streak
                                                      : session.answered;
    return prizeIf(count >= total, card.value("bonus_coins", 0));
}

void Lose(CardPlay& play) {
    // The card stays active and can be played again. The victory noted here is what SkipBoss asks
    // for.
    play.session.hasEnded = true;
    play.board.NoteVictoryOf(play.card);
}

void Win(CardPlay& play, int coins) {
    play.session.hasEnded = true;
    play.board.Finish(play.card, coins);
}

void CountAnswerOf(Visit& visit, CardPlay& play, const QuestionRef& asked) {
    const Json& question = *asked;
    CardSession& session = play.session;
    const bool isRight = visit.form["is_correct"] == "True";
    const bool isTrulyRight = IsTrulyRight(visit.form, question, visit.school->units);
    // These two types go by the app's own verdict; the others go by the answer as checked against
    // the question. The result drives the counters and the coins, while xp follows the app's
    // verdict on every card.
    const bool counts = play.Is("x_correct_answers") || play.Is("play_x_questions") ? isRight : isTrulyRight;
    const int coins = CoinsOfAnswer(play, counts);
    ++session.answered;
    session.correct += counts;
    session.streak = counts ? session.streak + 1 : 0;
    session.coins += coins;

    // On a card that is over the session still counts, so that it can be played to its end, but
    // nothing is paid or announced.
    if (play.card.isActive) {
        const int xp = isRight ? pointsPerRightAnswer : 0;
        const Duration time(std::atoll(visit.form["answer_time_in_ms"].c_str()));
        CountForGems(visit);
        // The number has already been raised, so the first answer of a session is paid under "/1"
        // and each later one under its own name.
        Pay(visit, visit.account.id, "card-answer/" + session.id + "/" + std::to_string(session.answered),
            {.coins = coins, .xp = xp});
        visit.Announce(AnswerCounted{asked.level, question, isRight, session.id, xp, time});
    }
    // A defeat is settled before any prize is considered. A form that says neither "true" nor
    // "false" leaves the duel open.
    if (play.Is("boss_card") && visit.form["am_i_winner"] == "false") return Lose(play);
    if (const std::optional<int> prize = PrizeOf(play, visit.form["am_i_winner"] == "true")) Win(play, *prize);
}

Json StateOf(const CardPlay& play) {
    const CardSession& session = play.session;
    const int coins = play.Is("timed") ? CoinsOfTimedCard(play) : session.coins;
    return {{"coins", coins}, {"ended", session.hasEnded}};
}

Reply Outcome(Visit& visit, const CardPlay& play, Json reply) {
    // Finish has made the card inactive if it was completed. The same holds for a card that was
    // over before, so a repeated request also receives the board.
    if (play.card.isActive)
        SendPlayerData(visit);
    else
        SendOutcomeAhead(visit, play.board, play.card);
    return Give(std::move(reply));
}

}  // namespace

// ---- At a card

Reply CardPage(Visit& visit) {
    const std::optional<CardPlay> play = CardAtAddress(visit);
    return play ? Give(CardNode(visit, play->board.deck, play->card)) : NoSuchCard();
}

static constexpr const char* exitModal = "/v3/card-exit-modal";
static Json ExitNode(Visit& visit) { return QuizExitNode(visit, "card begins anew"); }

Reply CardExitModal(Visit& visit) { return Give(ExitNode(visit)); }

// An app that has missed the end of a card may start it again. It pays nothing then, but leads to the board of today.
Reply StartCard(Visit& visit) {
    std::optional<CardPlay> play = CardAtAddress(visit);
    if (!play || !play->IsPlayed()) return NoSuchCard();
    // Each start opens a new session with its own id and counters at 0. The play mode is kept in
    // it, because later requests name only the session.
    play->session = {.id = MakeToken(), .playMode = visit.form["play_mode"]};
    SaveSessionOf(visit, *play);
    // EndCardSession measures the time of a timed card from here, under the same id.
    NoteBeginning(visit, play->session.id);

    const std::string href = play->session.Address();
    Json reply = {{"end_card", Action(href + "/end")}};
    // A run has no questions, so the address that ends it is all the app needs.
    if (play->Is("runner_card")) return Give(std::move(reply));

    reply["answer_question"] = play->session.NextAnswer();
    reply["quiz_exit_modal"]["href"] = exitModal;
    reply["session"] = StateOf(*play);
    // The rules have to be merged in before the session is copied into the page that is sent ahead
    // below.
    if (play->Is("boss_card")) reply["session"].update(play->Mode().at("session"));
    for (const char* rule : {"total_questions", "coins_config", "coins_calculator"})
        reply[rule] = play->Written().value(rule, Json());
    visit.SendAhead(href, {{"type", "QuizCardSession"},
                           {"questions", Draw(visit, *play)},
                           {"session", reply["session"]}});
    visit.SendAhead(exitModal, ExitNode(visit));
    return Give(std::move(reply));
}

Reply CollectCard(Visit& visit) {
    std::optional<CardPlay> play = CardAtAddress(visit);
    if (!play) return NoSuchCard();
    if (play->IsPlayed()) return Refuse(400, "not_played", "This card has to be played.");
    // Does nothing for a card collected earlier, and the reply is the same.
    play->board.Finish(play->card, play->Written().value("bonus_coins", 0));
    return Outcome(visit, *play, {{"ok", 1}});
}

Reply SkipBoss(Visit& visit) {
    std::optional<CardPlay> play = CardAtAddress(visit);
    if (!play || !play->Is("boss_card")) return NoSuchCard();
    if (!play->card.hasWon) return Refuse(400, "not_played", "Only a boss that has won can be skipped.");
    // There is no session here, so the mode comes from the form; CoinsOfBoss needs it.
    play->session.playMode = visit.form["play_mode"];
    // Half of the prize, rounded down: 20 coins of the mode and 15 collected give 35 / 2 = 17. For
    // a boss that is over the sum is worked out too, but Finish ignores it.
    play->board.Finish(play->card, CoinsOfBoss(*play) / 2);
    return Outcome(visit, *play, {{"ok", 1}});
}

// ---- In a session

Reply AnswerCard(Visit& visit) {
    std::optional<CardPlay> play = SessionAtAddress(visit);
    if (!play || play->Is("runner_card")) return NoSuchCard();
    const std::string id = visit.form["question_id"];
    const std::vector<QuestionRef> pool = PoolOf(*play);
    const auto asked = std::ranges::find(pool, id, &QuestionRef::Name);
    if (asked == pool.end()) return Refuse(400, "unknown_question", "This question is not on the card.");

    // The app sends a form again when it did not hear that it had arrived.
    const bool isNew = visit.form["turn"] == std::to_string(play->session.answered);
    if (isNew && !play->session.hasEnded) {
        CountAnswerOf(visit, *play, *asked);
        NoteAnswered(visit, *asked, visit.form["is_correct"] == "True");
    }
    SaveSessionOf(visit, *play);

    Json reply = {{"session", StateOf(*play)}, {"answer_question", play->session.NextAnswer()}};
    // A new batch is due when the last one is used up: after 7 and 14 answers with a pool of 7,
    // after 10 and 20 with one of 40. A repeat of the tenth answer draws again, so a lost reply
    // does not leave the app without questions. The pool cannot be empty here, since the question
    // was found in it.
    if (!play->session.hasEnded && play->session.answered % std::min(pool.size(), questionsAtOnce) == 0)
        reply["questions"] = Draw(visit, *play);
    if (play->session.hasEnded && play->card.kind == Deck::guide)
        reply["end_steps"] = StepsOf(visit, play->board.deck, "end_steps");
    return Outcome(visit, *play, std::move(reply));
}

Reply EndCardSession(Visit& visit) {
    std::optional<CardPlay> play = SessionAtAddress(visit);
    if (!play) return NoSuchCard();
    // Ending a boss from outside an answer counts as a defeat, so it never pays.
    if (play->Is("boss_card"))
        Lose(*play);
    else if (play->Is("timed"))
        Win(*play, CoinsOfTimedCard(*play, TimeSince(visit, play->session.id)));
    else if (play->Is("runner_card"))
        Win(*play, CoinsOfRun(*play, std::atoi(visit.form["coins_collected"].c_str())));
    else
        return Refuse(400, "not_played", "This card ends with an answer.");
    SaveSessionOf(visit, *play);
    return Outcome(visit, *play, {{"ok", 1}});
}

}  // namespace Backend
