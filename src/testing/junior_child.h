// A child that plays the edition for younger children with one finger. It touches only what it sees, walks to what it
// does not, and waits for the voice to finish. Whatever it cannot do throws.
#pragma once

#include "junior/elements/element_mapper_controller.h"
#include "junior/world/hex_coord.h"
#include "testing/junior_app.h"

namespace Kelmo::Junior {

class JuniorChild {
public:
    using Element = Ref<ElementBehaviourManager>;

    explicit JuniorChild(JuniorApp&);

    void Rest();  // until nothing happens any more
    void WaitUntil(const std::string& what, const std::function<bool()>&, float seconds = 40);

    // ---- in a world ----

    void Tap(const Element&);
    void Drag(const Element&, const Element& onto);
    void WalkTo(Vec3);
    void Throw();
    void ChooseField(HexCoord);
    void Collect(const std::map<int, int>& blocks);  // until the backpack has so many of each id
    void Build(const Json& blocks);                  // each as x, y and id
    void WatchFilm();                                // for a moment

    // ---- the finger itself, on the stage ----

    void Touch(Vec2);
    void Pull(Vec2 from, Vec2 to);
    Vec2 Seen(Vec3);
    Vec2 Seen(const Element&);  // its middle
    std::optional<Vec2> Grip(const Element&);  // where a finger would get it, and nothing else

    Element Character() { return app.Use<ElementMapperController>().MainCharacterElement(); }
    bool TakesTouches() const { return takesTouches; }

private:
    bool IsAnythingHappening();
    Vec2 ComeInSightOf(const Element&);
    void StepTowards(Vec3);
    bool IsFreeGround(Vec3);

    JuniorApp& app;
    const Ref<RefTarget> listener = Make<RefTarget>();
    bool takesTouches = true;
};

}  // namespace Kelmo::Junior
