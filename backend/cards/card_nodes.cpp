/*
 * Turns boards and cards into the JSON that the app reads, and sends it ahead under the addresses
 * that the links name. CardNode starts from the card as the deck has it written and adds status,
 * actions and whatever its kind needs. BoardNode holds only links to the cards, so the cards
 * themselves travel separately through SendCardsAhead. SendOutcomeAhead joins these after a card
 * has been finished.
 */
#include "backend/cards/card_nodes.h"
#include "backend/accounts/player.h"
#include "backend/speech/speech.h"

namespace Backend {

static std::string AddressOf(const Deck& deck, const DealtCard& card) {
    return deck.Address() + "/" + std::to_string(card.number);
}

Json BoardNode(Visit& visit, const Board& board, int dealt) {
    const Deck& deck = board.deck;
    Json lying = Json::array(), fresh = Json::array();
    // The guide has number 0, so a dealt of 0 singles out no card and all of them go to card_urls.
    for (const DealtCard& card : board.Active())
        (dealt > 0 && card.number == dealt ? fresh : lying)
            .push_back(Link(AddressOf(deck, card), deck.Written(card.kind).at("type")));

    const std::string& subject = deck.Lead().subject;
    const int target = board.Target();
    return {{"type", "CardMissionNode"},
            {"href", deck.Address()},
            {"href_type", "CardMissionNode"},
            {"title", deck.written["title"]},
            {"subject_title", visit.school->Find(subject)->title},
            {"image_url", visit.Picture(deck.written["picture"])},
            {"subject_image_url", visit.Picture("subjects/" + subject)},
            {"audio_url", SpeechUrl(visit, deck.written["title"])},
            {"skin_code", subject},
            {"adaptive_score", std::to_string(board.score)},
            {"adaptive_score_target", std::to_string(target)},
            {"adaptive_score_text", std::to_string(board.score) + "/" + std::to_string(target)},
            {"levels_progress", float(board.score) / target},
            {"is_completed", board.IsDone()},
            {"boss_progress",
             {{"target_bonus_coins", deck.Number("target_bonus_coins")},
              {"earned_bonus_coins", board.earned},
              {"boss_id_name", deck.Written(Deck::boss).at("boss").at("id_name")}}},
            {"card_urls", lying},
            {"new_cards", fresh}};
}

Json OfferBoard(Visit& visit, const Deck& deck) {
    visit.SendAhead(deck.Address(), BoardNode(visit, Board(visit, deck)));
    return Link(deck.Address(), "CardMissionNode");
}

// ---- Cards

static bool IsSpoken(const Deck& deck) { return deck.written.value("spoken", false); }

static void AddFiles(const Visit& visit, Json& boss) {
    const std::string folder = visit.request.address + "/art/skeletons";
    // An id_name of "x" leads to x-voice.ogg and x-voice.json in the folder.
    const std::string voice = folder + "/" + boss.at("id_name").get<std::string>() + "-voice";
    boss.update(
        {{"version_url", folder}, {"audio_sprite_url", voice + ".ogg"}, {"audio_sprite_config_url", voice + ".json"}});
}

Json StepsOf(Visit& visit, const Deck& deck, const char* key) {
    // Works on a copy, so the audio links do not end up in the deck. A key that the guide lacks
    // gives an empty list.
    Json steps = deck.Written(Deck::guide).value(key, Json::array());
    for (Json& step : steps)
        if (IsSpoken(deck)) step["audio_url"] = SpeechUrl(visit, step.at("text"));
    return steps;
}

static void CompleteGuide(Visit& visit, const Deck& deck, Json& node) {
    node["title"] = deck.written["title"];
    for (const char* key : {"start_steps", "end_steps"}) node[key] = StepsOf(visit, deck, key);
    for (Json& guide : node["bosses"]) AddFiles(visit, guide);
}

static void CompleteBoss(Visit& visit, const Deck& deck, const DealtCard& card, Json& node) {
    AddFiles(visit, node["boss"]);
    if (IsSpoken(deck)) {
        node["audio_url"] = SpeechUrl(visit, node["boss"].value("description", ""));
        node["skip_audio_url"] = SpeechUrl(visit, visit.school->Text("skip boss?"));
    }
    for (Json& mode : node["play_modes"]) {
        // A mode worth 20 coins on a boss that has collected 15 shows 35, the same sum that
        // CoinsOfBoss pays.
        mode["coins"] = mode.value("coins", 0) + card.coins;
        // The rules of the duel are left out here; StartCard sends those of the chosen mode.
        mode.erase("session");
    }
    node["bonus_coins"] = deck.PlayMode("").value("coins", 0) + card.coins;
    // SkipBoss tests the same flag before it lets the child pass.
    node["can_skip"] = card.hasWon;
    node["skip_card"] = Action(AddressOf(deck, card) + "/skip");
}

Json CardNode(Visit& visit, const Deck& deck, const DealtCard& card) {
    Json node = deck.Written(card.kind);
    node["status"] = card.isActive ? "active" : "completed";
    node["skin_code"] = deck.Lead().subject;
    node["start"] = Action(AddressOf(deck, card) + "/start");
    node["end_card"] = Action(AddressOf(deck, card) + "/end");
    if (card.kind == Deck::guide)
        CompleteGuide(visit, deck, node);
    else if (card.kind == Deck::boss)
        CompleteBoss(visit, deck, card, node);
    else if (IsSpoken(deck))
        node["audio_url"] = SpeechUrl(visit, node.value("title", ""));
    // Has to come after CompleteBoss, which sets bonus_coins to a sum. Once a card is over, its
    // coins are already the whole payment.
    if (!card.isActive) node["bonus_coins"] = card.coins;
    return node;
}

// Active reads the rows again, so a waiting boss is sent with the coins that it has just
// collected.
void SendCardsAhead(Visit& visit, const Board& board) {
    for (const DealtCard& card : board.Active())
        visit.SendAhead(AddressOf(board.deck, card), CardNode(visit, board.deck, card));
}

// After the guide or a boss, the app lays the whole board anew.
void SendOutcomeAhead(Visit& visit, const Board& board, const DealtCard& finished) {
    visit.SendAhead(AddressOf(board.deck, finished), CardNode(visit, board.deck, finished));
    SendCardsAhead(visit, board);
    // Cards from the deck have kinds from 0 upwards, and their successor is shown as new. For the
    // others 0 is passed, which puts every card among card_urls.
    visit.SendAhead(board.deck.Address(), BoardNode(visit, board, finished.kind >= 0 ? finished.successor : 0));
    TellOfWallet(visit);
}

}  // namespace Backend
