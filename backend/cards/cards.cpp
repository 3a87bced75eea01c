/*
 * Joins card missions to the rest of the backend: CardsFeature names the tables, the addresses and
 * the listeners. The listeners answer events about categories, search and deleted accounts by
 * going through the visit's decks, and they hand results back through the event. BoardPage serves
 * a single board together with its active cards. Nothing here changes the state of a board, except
 * that ForgetBoards deletes it.
 */
#include "backend/cards/cards.h"
#include "backend/accounts/accounts.h"
#include "backend/cards/card_nodes.h"
#include "backend/cards/card_play.h"
#include "backend/missions/tree.h"
#include "backend/search/search.h"

namespace Backend {

static bool SuitsAge(const Visit& visit, const Deck& deck) {
    return deck.Lead().segment == visit.school->GradeOf(visit.account.grade).segment;
}

static bool IsIn(const Subject& subject, const std::string& segment, const Deck& deck) {
    // A deck has no subject or segment of its own here; both are those of its lead mission.
    const Mission& source = deck.Lead();
    return source.subject == subject.name && (segment == "all" || segment == source.segment);
}

static void CountDone(Visit& visit, const CategoryCounted& category) {
    for (const Deck& deck : DecksOf(visit)) {
        if (!IsIn(category.subject, category.segment, deck)) continue;
        ++category.all;
        // A board that was never played has no row and a score of 0. As its target is at least 1,
        // it counts as not done.
        category.done += Board(visit, deck).IsDone();
    }
}

// One for the child's own age leads the list.
static void AddToCategory(Visit& visit, const CategoryListed& category) {
    for (const Deck& deck : DecksOf(visit)) {
        if (!IsIn(category.subject, category.segment, deck)) continue;
        // The place is taken anew for each deck, because an insertion can invalidate it. Suitable
        // decks go to the front one after another, so A and C that suit and B that does not end up
        // as C, A, B in an empty list.
        const auto place = SuitsAge(visit, deck) ? category.links.begin() : category.links.end();
        // Each board listed is also sent ahead, so the app can open it from the list.
        category.links.insert(place, OfferBoard(visit, deck));
    }
}

static void OfferToSearch(Visit& visit, const SearchAsked& search) {
    for (const Deck& deck : DecksOf(visit))
        search.all.push_back({.href = deck.Address(),
                              .type = "CardMissionNode",
                              .name = deck.written.at("title"),
                              .description = deck.Written(Deck::boss).at("boss").value("description", ""),
                              .picture = deck.written.at("picture"),
                              .subject = visit.school->Find(deck.Lead().subject),
                              .suitsAge = SuitsAge(visit, deck)});
}

static void ForgetBoards(Visit& visit, const AccountDeleted& account) {
    // A table name cannot be bound to a question mark in SQL, so it is joined to the text from
    // this fixed list. The account comes from the event, which need not be the one of the visit.
    for (const std::string table : {"card_session", "card", "card_board"})
        visit.database.Run("DELETE FROM " + table + " WHERE account = ?", {account.id});
}

static Reply BoardPage(Visit& visit) {
    const Deck* const deck = FindDeck(visit, visit.names[0]);
    if (!deck) return Refuse(404, "not_found", "There is no such mission.");
    // Looking at a board writes nothing; a new one shows the guide without a row.
    const Board board(visit, *deck);
    SendCardsAhead(visit, board);
    return Give(BoardNode(visit, board));
}

Feature CardsFeature() {
    // The inserts elsewhere give their values by position, so the order of the columns matters to
    // Board::Save, Board::Finish and SaveSessionOf. The primary keys let these replace a row
    // instead of adding a second. The stars in an address fill visit.names from left to right:
    // first the deck or session, then the card's number.
    return {.name = "cards",
            .steps =
                {
                    "CREATE TABLE card_board (account INTEGER, deck TEXT, score INTEGER, earned INTEGER, "
                    "dealt INTEGER, PRIMARY KEY (account, deck))",
                    "CREATE TABLE card (account INTEGER, deck TEXT, number INTEGER, kind INTEGER, slot INTEGER, "
                    "active INTEGER, coins INTEGER, successor INTEGER, has_won INTEGER, "
                    "PRIMARY KEY (account, deck, number))",
                    "CREATE TABLE card_session (id TEXT PRIMARY KEY, account INTEGER, deck TEXT, card INTEGER, "
                    "play_mode TEXT, answered INTEGER, correct INTEGER, streak INTEGER, coins INTEGER, ended INTEGER)",
                },
            .addresses =
                {
                    {"GET", "/v3/card-exit-modal", For::User, CardExitModal},
                    {"GET", "/v3/card-missions/*", For::User, BoardPage},
                    {"GET", "/v3/card-missions/*/*", For::User, CardPage},
                    {"POST", "/v3/card-missions/*/*/start", For::User, StartCard},
                    {"POST", "/v3/card-missions/*/*/end", For::User, CollectCard},
                    {"POST", "/v3/card-missions/*/*/skip", For::User, SkipBoss},
                    {"POST", "/v3/card-sessions/*/answers", For::User, AnswerCard},
                    {"POST", "/v3/card-sessions/*/end", For::User, EndCardSession},
                },
            .listeners = {AddToCategory, CountDone, OfferToSearch, ForgetBoards}};
}

}  // namespace Backend
