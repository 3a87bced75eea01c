#include "backend/inbox/inbox.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/wallet.h"
#include "backend/diary/diary.h"
#include "backend/parents/choices.h"
#include "backend/school/wording.h"

namespace Backend {

static Json Filled(Json words, const TextMap& gaps) {
    if (words.is_string()) return FillGaps(words.get<std::string>(), gaps);
    if (words.is_structured())
        for (Json& part : words) part = Filled(std::move(part), gaps);
    return words;
}

// The reader's name is filled in when it reads them: a guest says it only after the first letter.
static Json WordsOf(const Visit& visit, const Account& reader, const Letter& letter) {
    for (Json words : visit.SchoolOf(reader).inbox.at("messages")) {
        if (words.at("when") != letter.when) continue;
        words.erase("when");
        return Filled(std::move(words), letter.gaps);
    }
    throw std::runtime_error("inbox.json has no message for " + letter.when);
}

static Json* PictureOf(Json& message) {
    const auto content = message.find("content");
    if (content == message.end() || !content->is_object()) return nullptr;
    const auto picture = content->find("image_url");
    return picture == content->end() ? nullptr : &*picture;
}

static Json MessageNode(Visit& visit, const Account& reader, const Row& row) {
    const std::string id = std::to_string(row.Int("id")), when = row.Text("occasion"), about = row.Text("about");
    Json message = Filled(Json::parse(row.Text("words")), {{"name", reader.name}});
    message["id"] = id;
    message["is_read"] = row.Int("is_read") != 0;
    message["mark_message_read"] = Action("/v3/messages/" + id + "/read");
    if (Json* const picture = PictureOf(message)) *picture = visit.Picture(picture->get<std::string>());
    message["delete_message"] = Action("/v3/messages/" + id + "/delete");
    visit.Announce(MessageShown{reader, when, about, message});
    return message;
}

// Who does not want to be told of something finds the message when the app starts the next time.
static bool MayPush(Visit& visit, const Account& reader, const Letter& letter) {
    static const std::map<std::string_view, const char*> channels = {
        {"invited", "friends"},        {"invitation accepted", "friends"},
        {"challenged", "battles"},     {"battle over", "battles"},
        {"trophy", "trophies"},        {"level with new avatars", "trophies"},
        {"first gem", "trophies"},     {"adventure finished", "trophies"},
        {"week goal", "goal"},         {"week ends with coins unclaimed", "goal"},
        {"weekend bonus", "trophies"}};  // for children who have no goals
    return letter.isPushed && Wants(visit, reader, channels.at(letter.when));
}

void Send(Visit& visit, const Account& reader, const Letter& letter) {
    const auto added = visit.database.Run(
        "INSERT OR IGNORE INTO message (account, occasion, about, words) VALUES (?, ?, ?, ?) RETURNING *",
        {reader.id, letter.when, letter.about, Engine::ToText(WordsOf(visit, reader, letter))});
    if (added.empty() || !MayPush(visit, reader, letter)) return;
    const Json message = MessageNode(visit, reader, added.front());
    visit.Push(reader.id, {{"type", "Message_Received"},
                           {"message", {{"type", message.at("type")}}},
                           {"inbox_message", message},
                           {"message_id", message.at("id")},
                           {"for_user_id", std::to_string(reader.id)},
                           {"notification_text", message.at("subject")}});
}

static void PushDeletion(Visit& visit, int reader, const std::vector<Row>& deleted) {
    Json ids = Json::array();
    for (const Row& row : deleted) ids.push_back(std::to_string(row.Int("id")));
    if (!ids.empty()) visit.Push(reader, {{"type", "Message_Deleted"}, {"deleted_message_ids", ids}});
}

void Withdraw(Visit& visit, int reader, const std::string& when, const std::string& about) {
    PushDeletion(visit, reader,
                 visit.database.Run("DELETE FROM message WHERE account = ? AND occasion = ? AND about = ? RETURNING id",
                                    {reader, when, about}));
}

// ---- What Kelmo and Mivo write

static void Greet(Visit& visit) {
    static constexpr std::pair<int, const char*> greetings[] = {
        {0, "first login"}, {1, "second day"}, {4, "fifth day"}};
    const int daysBefore =
        DeedsOf(visit, visit.account.id).days - DeedsOf(visit, visit.account.id, visit.clock.Today()).days;
    for (const auto& [days, when] : greetings)
        if (daysBefore >= days) Send(visit, visit.account, {.when = when, .isPushed = false});
}

static void PraiseFirstGem(Visit& visit, const Paid& paid) {
    if (paid.amount.gems > 0) Send(visit, FindAccount(visit, paid.account).value(), {.when = "first gem"});
}

// ---- The reader

static Reply Messages(Visit& visit) {
    if (!visit.account.isParent) {
        Greet(visit);
        visit.Announce(InboxAsked());
    }
    Json messages = Json::array();
    for (const Row& row : visit.database.Run(
             "SELECT * FROM message WHERE account = ? AND NOT is_deleted ORDER BY id DESC", {visit.account.id}))
        messages.push_back(MessageNode(visit, visit.account, row));
    return Give({{"type", "Messages"}, {"messages", messages}});
}

// Neither minds a message that is gone: its sender may just have withdrawn it.
static Reply MarkRead(Visit& visit) {
    visit.database.Run("UPDATE message SET is_read = 1 WHERE account = ? AND id = ?", {visit.account.id, visit.Name()});
    return Give({{"ok", 1}});
}

static Reply Delete(Visit& visit) {
    PushDeletion(visit, visit.account.id,
                 visit.database.Run("UPDATE message SET is_deleted = 1, words = '' WHERE account = ? AND id = ? "
                                    "RETURNING id",
                                    {visit.account.id, visit.Name()}));
    return Give({{"ok", 1}});
}

static void ForgetMessages(Visit& visit, const AccountDeleted& account) {
    visit.database.Run("DELETE FROM message WHERE account = ?", {account.id});
}

Feature InboxFeature() {
    return {.name = "inbox",
            .steps = {"CREATE TABLE message (id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER, occasion TEXT, "
                      "about TEXT, words TEXT, is_read INTEGER DEFAULT 0, is_deleted INTEGER DEFAULT 0, "
                      "UNIQUE (account, occasion, about))"},
            .addresses = {{"GET", "/v3/messages", For::User, Messages},
                          {"POST", "/v3/messages/*/read", For::User, MarkRead},
                          {"POST", "/v3/messages/*/delete", For::User, Delete}},
            .listeners = {PraiseFirstGem, ForgetMessages}};
}

}  // namespace Backend
