// A finger that does jigsaws, for tests.
#pragma once

#include "questions/jigsaw/puzzle_game.h"
#include "testing/stage_tester.h"

namespace Kelmo {

class JigsawPlayer {
public:
    // Waits until the pieces have been scattered.
    explicit JigsawPlayer(StageTester& app) : app(app), table(app.Find("game.pieces")) {
        pieces = table->GetAllBelow<App::Mission::PuzzleItem>();
        app.Until([this] { return std::ranges::none_of(pieces, [](auto& one) { return one->isInitializing; }); }, 400);
    }

    Vec2 Home(const Node& piece) const {  // on the table, when the picture lies in its middle
        const float columns = std::sqrt(static_cast<float>(pieces.size())), middle = (columns - 1) / 2;
        return Vec2{piece.name[7] - '0' - middle, piece.name[5] - '0' - middle} * (1080 / columns / 1.364f);
    }

    // Returns false when other pieces hide all of it.
    bool Carry(Node& piece, Vec2 onTable) {
        const std::optional<Vec2> grip = GripOn(piece);
        if (!grip) return false;
        Pointers& fingers = table->stage.pointers;
        const Vec2 to = table->ToStage() * onTable;
        fingers.Press(0, *grip);
        for (const Vec2 over : {to + Vec2{0, 60}, to}) fingers.Move(0, over);
        fingers.Release(0, to);
        app.Step();
        return true;
    }

    // Those in the middle first, before the picture grows over them.
    void Assemble() {
        std::ranges::sort(pieces, {}, [](auto& one) { return one->node->position.Length(); });
        for (int round = 0; round < 4; ++round)
            for (const auto& piece : pieces)
                if (!piece->isPuzzleCompleted()) Carry(*piece->node, Home(*piece->node));
    }

private:
    std::optional<Vec2> GripOn(Node& piece) const {
        for (const float x : {0.5f, 0.1f, 0.9f})
            for (const float y : {0.5f, 0.1f, 0.9f})
                if (const Vec2 point = piece.Bounds().PointAt({x, y}); piece.stage.TopmostAt(point).Get() == &piece)
                    return point;
        return {};
    }

    StageTester& app;
    const Ref<Node> table;
    App::Mission::PuzzlePieces pieces;
};

}  // namespace Kelmo
