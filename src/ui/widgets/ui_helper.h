// Small things that several screens do in the same way.
#pragma once

#include "core/smart_logger.h"
#include "engine/text/text.h"

namespace Kelmo {

class KelmoUIHelper {
public:
    // Counts up a number, such as coins that have been won. It begins after half a second, and
    // Stage::jobs.StopTweens(id) ends it where it stands.
    static Sequence& UpdateAnimation(const void* id, Text& target, int start, int end, float duration);

    // The colour at each place between 0, where it is `a`, and 1, where it is `b`. All are opaque.
    static std::function<Color(float place)> GetSimpleGradient(Color a, Color b);

    // Looks for the component on the element unless it is known already, and complains when there is none.
    template <class T>
    static const Ref<T>& LazyLoad(Ref<T>& component, const Node& element) {
        if (!component) component = element.Get<T>();
        if (!component)
            SmartLogger::GetLogger<KelmoUIHelper>().Error("{0} does not have a {1}", element.name, typeName<T>);
        return component;
    }
};

}  // namespace Kelmo
