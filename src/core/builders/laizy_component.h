// A part of a component that is made when it is first shown. In a template: bubble=error_bubble:header, which makes
// error_bubble.ui inside the node "header"; with ":target" behind it, it is the header that is shown and hidden.
//
//     if (const Ref<Bubble> shown = bubble.Get<Bubble>(isWrong)) shown->ApplyModel(model);
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

class LaizyComponent {
public:
    template <class T>
    Ref<T> Get(bool active) {  // shows it, or hides it and gives null
        const Ref<Node> shown = Show(active);
        return shown ? shown->Get<T>() : nullptr;
    }
    void SetTemplate(std::string name);  // in place of what there is
    void Unload();

    const Ref<Node>& Target() const { return target; }
    const Ref<Node>& Instance() const { return instance; }  // null until it has been shown

private:
    friend void Read(const Setting&, LaizyComponent&);

    Ref<Node> Show(bool active);

    std::string itemTemplate;
    Ref<Node> target;
    bool disableTargetInsteadChild = false;
    Ref<Node> instance;
};

void Read(const Setting&, LaizyComponent&);

}  // namespace Kelmo

template <>
inline constexpr bool Engine::detail::holdsRefs<Kelmo::LaizyComponent> = true;
