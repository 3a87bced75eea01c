// A child's hands in the two learning games.
#pragma once

#include "junior/combination/combination_game_manager.h"
#include "junior/matching/matching_game_manager.h"
#include "testing/real_app.h"

namespace Kelmo::Junior {

// Plays through the app as a child would, by taps and drags, and waits on what is seen rather than
// on fixed times where it can. taken and hasSeenBoard are not reset, so one player serves for one
// matching game.
class GamePlayer {
public:
    explicit GamePlayer(RealApp& app) : app(app) {}

    // Rounds up to whole frames: half a second at 25 frames a second is 12.5 and steps 13.
    void Wait(float seconds) { app.Step(static_cast<int>(std::ceil(seconds * static_cast<float>(app.frameRate)))); }

    void Win() {  // whichever is coming, and leaves it
        Until([&] { return app.Sees("combination_game") || app.Sees("matching_game"); });
        const Ref<Node> game = app.Find(app.Sees("matching_game") ? "matching_game" : "combination_game");
        if (game->name == "matching_game") {
            while (FindGroup()) {}
        } else {
            // Serve returns only when its guest hangs under "served", so the test does not count a
            // guest that is already done.
            do Serve();
            while (!app.Find("guests")->Children().empty());
            app.Tap("combination_game.close");
        }
        // Relies on the Ref reading as null once the node is destroyed.
        Until([&] { return !game; });
    }

    // ---- combination ----

    Ref<CombinationRequest> Guest() {  // once it takes ingredients
        const auto game = app.Find("combination_game")->Get<CombinationGameManager>();
        const Ref<CombinationRequest>& guest = game->ActiveRequest();
        // The panel is reached through the guest, so the test for null has to come first.
        Until([&] { return guest && guest->IsRectOverGrid(*Panel(guest)); });
        return guest;
    }

    // With isWanted, the first source whose ingredient the guest still lacks; without it, the
    // first whose ingredient is complete. Null when no source fits, which ends the loop in Serve.
    Ref<IngredientSource> Ingredient(const Ref<CombinationRequest>& guest, bool isWanted) {
        for (const Ref<IngredientSource>& source : app.stage.Root().GetAllBelow<IngredientSource>())
            if (guest->IsIngredientComplete(source->IngredientID()) != isWanted) return source;
        return nullptr;
    }

    void Give(const Ref<CombinationRequest>& guest, const Ref<IngredientSource>& source) {
        DragTo(*source, Panel(guest)->Bounds().Centre());
    }

    // Press, move and release fall into separate frames. app.finger gets the same place as the
    // pointer, as Release is given none.
    void DragTo(const IngredientSource& source, Vec2 place) {
        app.stage.pointers.Press(0, source.View().Bounds().Centre());
        app.Step();
        app.stage.pointers.Move(0, app.finger = place);
        app.Step(2);
        app.Release();
    }

    void Serve() {
        const Ref<CombinationRequest> guest = Guest();
        while (const Ref<IngredientSource> wanted = Ingredient(guest, true)) Give(guest, wanted);
        Until([&] { return guest->node->Parent()->name == "served"; });
    }

    // ---- matching ----

    std::vector<Ref<MatchingGameSpot>> Spots() {  // that are left, once the camera has come to rest
        // Only the first call waits for the board; later ones would lose three seconds for each
        // spot.
        if (!hasSeenBoard) {
            Until([&] { return app.Sees("matching_spot"); });
            Wait(3.1f);
        }
        hasSeenBoard = true;
        auto spots = app.stage.Root().GetAllBelow<MatchingGameSpot>();
        std::erase_if(spots, [&](const auto& spot) { return std::ranges::count(taken, spot) > 0; });
        return spots;
    }

    void Select(const Ref<MatchingGameSpot>& spot) {
        app.Tap(*spot->node);
        Wait(0.9f);
    }

    // Takes the first spot left, looks up the set that holds its id and taps one spot for each id
    // of that set. It counts on every remaining spot belonging to a set whose spots are all still
    // there.
    bool FindGroup() {  // false when none is left
        if (Spots().empty()) return false;
        const auto rules = app.Find("matching_game")->Get<MatchingGameController>();
        const auto idOf = [](const Ref<MatchingGameSpot>& spot) { return spot->GetItemModel().id; };
        const auto group = std::ranges::find_if(rules->ItemSets(), [&](const Ref<MatchItemSetModel>& set) {
            return std::ranges::count(set->items, idOf(Spots().front())) > 0;
        });
        for (const int id : (*group)->items) {
            // Read anew for each id, because a set may hold the same id twice: for 4 and 4 the
            // first spot is in taken by the second round, and the search finds the other.
            const std::vector<Ref<MatchingGameSpot>> left = Spots();
            Select(taken.emplace_back(*std::ranges::find(left, id, idOf)));
        }
        return true;
    }

private:
    static Ref<Node> Panel(const Ref<CombinationRequest>& guest) { return guest->node->Find("panel"); }
    // Gives up after 40 seconds' worth of frames, 1000 at 25 a second.
    void Until(const std::function<bool()>& condition) { app.Until(condition, 40 * app.frameRate); }

    RealApp& app;
    std::vector<Ref<MatchingGameSpot>> taken;
    bool hasSeenBoard = false;
};

}  // namespace Kelmo::Junior
