/*
 * Keeps an account's progress through one deck in the tables card_board and card. A Board loads
 * its score and counters when it is built, while cards are read from the database on request.
 * Finish moves the board on: it pays the card, deals what follows and writes the new state back.
 * The guide never gets a row, so whether it is active follows from dealt alone.
 */
#include "backend/cards/board.h"
#include "backend/accounts/wallet.h"

namespace Backend {

static constexpr int slots = 3;

static DealtCard CardOf(const Row& row) {
    return {row.Int("number"), row.Int("kind"),      row.Int("slot"),        row.Int("active") != 0,
            row.Int("coins"),  row.Int("successor"), row.Int("has_won") != 0};
}

Board::Board(Visit& visit, const Deck& deck) : deck(deck), visit(visit) {
    // Before the first Finish there is no row, and the counters keep their 0, which stands for a
    // board with only the guide.
    for (const Row& row : visit.database.Run("SELECT * FROM card_board WHERE account = ? AND deck = ?",
                                             {visit.account.id, deck.name})) {
        score = row.Int("score");
        earned = row.Int("earned");
        dealt = row.Int("dealt");
    }
}

std::vector<DealtCard> Board::Active() const {
    if (dealt == 0) return {DealtCard()};
    std::vector<DealtCard> cards;
    const auto rows = visit.database.Run("SELECT * FROM card WHERE account = ? AND deck = ? AND active ORDER BY slot",
                                         {visit.account.id, deck.name});
    for (const Row& row : rows) cards.push_back(CardOf(row));
    return cards;
}

// At least 1, because BoardNode divides the score by it.
int Board::Target() const { return std::max(Engine::ValueAt<int>(deck.written, "adaptive_score_target"), 1); }

std::optional<DealtCard> Board::Find(int number) const {
    if (number == 0) return DealtCard{.isActive = dealt == 0};
    const auto rows = visit.database.Run("SELECT * FROM card WHERE account = ? AND deck = ? AND number = ?",
                                         {visit.account.id, deck.name, number});
    return rows.empty() ? std::nullopt : std::optional(CardOf(rows.front()));
}

void Board::Finish(DealtCard& card, int coins) {
    // A card that is over is loaded as inactive, so a repeated request stops here and is neither
    // paid nor followed again.
    if (!std::exchange(card.isActive, false)) return;
    card.coins = coins;
    Pay(visit, visit.account.id, "card/" + deck.name + "/" + std::to_string(card.number), {.coins = coins});

    if (card.kind == Deck::guide) {
        // Dealing raises dealt to 3, and that is what makes Find report the guide as over.
        for (int slot = 0; slot < slots; ++slot) Deal(NextKind(), slot);
    } else if (card.kind == Deck::boss) {
        score += deck.Number("score_per_boss");
        earned = 0;
        card.successor = Deal(NextKind(), card.slot);
    } else {
        score += deck.Number("score_per_card");
        const int target = deck.Number("target_bonus_coins");
        // With an active boss the coins go to it and earned stays as it is. Otherwise 40 earned
        // and 15 coins against a target of 50 give min(55, 50) = 50, which calls the boss. It
        // takes the slot without using up a card of the deck.
        const bool callsBoss = !CollectOnBoss(coins) && (earned = std::min(earned + coins, target)) == target;
        card.successor = Deal(callsBoss ? Deck::boss : NextKind(), card.slot);
    }
    score = std::min(score, Target());
    // Saved after Deal, so that the row holds the successor.
    if (card.kind != Deck::guide) Save(card);
    visit.database.Run("INSERT OR REPLACE INTO card_board VALUES (?, ?, ?, ?, ?)",
                       {visit.account.id, deck.name, score, earned, dealt});
}

bool Board::CollectOnBoss(int coins) {
    return !visit.database
                .Run("UPDATE card SET coins = coins + ? WHERE account = ? AND deck = ? AND kind = ? AND active "
                     "RETURNING 1", {coins, visit.account.id, deck.name, Deck::boss})
                .empty();
}

void Board::NoteVictoryOf(DealtCard boss) {
    boss.hasWon = true;
    Save(boss);
}

int Board::Deal(int kind, int slot) {
    const auto last = visit.database.Run("SELECT max(number) AS number FROM card WHERE account = ? AND deck = ?",
                                         {visit.account.id, deck.name});
    const DealtCard card{.number = last.front().Int("number") + 1, .kind = kind, .slot = slot};
    Save(card);
    return card.number;
}

void Board::Save(const DealtCard& card) {
    visit.database.Run("INSERT OR REPLACE INTO card VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)",
                       {visit.account.id, deck.name, card.number, card.kind, card.slot, int(card.isActive), card.coins,
                        card.successor, int(card.hasWon)});
}

}  // namespace Backend
