// The cards that lie before the visit's account in one card mission, and what follows when one has been played.
#pragma once

#include "backend/cards/decks.h"

namespace Backend {

struct DealtCard {
    int number = 0;  // in the order in which they were dealt; the guide has 0
    int kind = Deck::guide;
    int slot = 0;  // from the left
    bool isActive = true;
    int coins = 0;        // collected on a boss; of a card that is over, what it has paid
    int successor = 0;    // the number of the card that took its slot
    bool hasWon = false;  // a boss, against the child
};

class Board {
public:
    Board(Visit&, const Deck&);

    std::vector<DealtCard> Active() const;  // from left to right; at first only the guide
    std::optional<DealtCard> Find(int number) const;

    // Pays the card and deals the next one. Does nothing when the card is over already.
    void Finish(DealtCard&, int coins);
    void NoteVictoryOf(DealtCard boss);

    int Target() const;  // of the score
    bool IsDone() const { return score >= Target(); }

    const Deck& deck;
    int score = 0;
    int earned = 0;  // bonus coins on the way to the boss

private:
    bool CollectOnBoss(int coins);  // false when there is none
    int Deal(int kind, int slot);   // returns its number
    int NextKind() { return dealt++ % deck.Size(); }
    void Save(const DealtCard&);

    Visit& visit;
    int dealt = 0;  // from the deck, which goes round and round
};

}  // namespace Backend
