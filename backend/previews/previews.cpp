/*
 * Answers POST /preview: it logs the sender in by name, finds the level or question named in the
 * form and pushes it to the apps of that same account. Names that lead nowhere and accounts that
 * cannot be reached are refused before anything is pushed.
 */
#include "backend/previews/previews.h"

#include "backend/accounts/passwords.h"
#include "backend/missions/passages.h"
#include "backend/missions/tree.h"

namespace Backend {

// Null when there is no such question.
static Json QuestionPreview(Visit& visit, const std::string& name) {
    const QuestionRef written = visit.school->FindQuestion(name);
    if (!written) return nullptr;
    Json question = MakeQuestion(visit, *written, name);
    question.erase(mixesAnswers);
    // A question with a passage takes it along under the address by which the question refers to
    // it.
    if (const Json passage = PassageOf(visit, question); !passage.is_null()) {
        const Json sentAhead = {{"href", question["get_text_snippet"]["href"]}, {"data", passage}};
        question["_pre_fetched_data_"] = Json::array({sentAhead});
    }
    return {{"type", "Question_Preview"}, {"questions", Json::array({question})}};
}

static Reply PushPreview(Visit& visit, const Account& account) {
    // The address is open to anybody, so the visit takes on the account that logged in, and its
    // school, before names are looked up.
    visit.account = account;
    visit.school = &visit.SchoolOf(account);
    const std::string name = visit.form["show"];
    // A level has two slashes, as in sums/tafels/2, and a question three, as in sums/tafels/2/7.
    if (std::ranges::count(name, '/') < 2) return Refuse(400, "no_name", "Say what to show: sums/tafels/2/7.");
    const LevelRef level = visit.school->FindLevel(name);
    const Json preview = level ? Json{{"type", "Quiz_Preview"}, {"href", Tree::AddressOf(level) + "/preview"}}
                               : QuestionPreview(visit, name);
    if (preview.is_null())
        return Refuse(404, "not_found", "There is no such level or question. Was its mission left out at the start?");
    if (!visit.CanReach(account.id))
        return Refuse(409, "nobody_there", "Nobody would see it: log in to the app as " + account.username + " first.");
    visit.Push(account.id, preview);
    return Give({{"ok", 1}});
}

static Reply Preview(Visit& visit) {
    const auto refuse = [](Visit&, const std::string& why) { return Refuse(401, "wrong_login", why); };
    return LogInByName(visit, {PushPreview, refuse});
}

Feature PreviewsFeature() { return {.name = "previews", .addresses = {{"POST", "/preview", For::Anybody, Preview}}}; }

}  // namespace Backend
