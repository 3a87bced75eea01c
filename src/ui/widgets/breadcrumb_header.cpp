#include "ui/widgets/breadcrumb_header.h"

#include "engine/drawing/color_table.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "engine/text/text.h"

namespace Kelmo {

DESCRIBE(BreadcrumbHeader, child<&T::steps>(), property<&T::currentColor, &T::otherColor>())

void BreadcrumbHeader::Initialize(std::size_t current, const std::vector<std::string>& texts) {
    steps->Ensure(texts.size());
    for (std::size_t i = 0; i < texts.size(); ++i) {
        const Ref<Picture> step = steps->Resolve<Picture>(i);
        step->color = i == current ? currentColor : otherColor;
        step->node->GetBelow<Text>()->text = texts[i];
    }
}

}  // namespace Kelmo
