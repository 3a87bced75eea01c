/*
 * Sets the width of a node from the canvas and from the scale of what stands around it. CheckSize
 * works from the current state alone, so it can run at any change: of the node, the canvas or a
 * page above. The landscape variant uses that width when the app lies on its side, and otherwise
 * fills its parent.
 */
#include "ui/containers/content_container.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ContentContainer,
    inject<&T::mainCanvas>("mainCanvas"),
    inject<&T::canvasSizeNotifier>("canvasSizeNotifier"),
    property<&T::isLarge, &T::isExtraLarge, &T::isMaxTabletSize, &T::isFrame, &T::expandUntilTargetSize>())
DESCRIBE(ContentContainerLandscape,
    extends<ContentContainer>(),
    inject<&T::mainCanvas>("mainCanvas"),
    inject<&T::isLandscape>("isLandscape"))

void ContentContainer::OnEnabled() {
    if (canvasSizeNotifier) canvasSizeNotifier->OnCanvasResized.Add(*this, [this] { CheckSize(); });
    CheckSize();
}

void ContentContainer::OnStarted() {  // by now, a screen that was made elsewhere stands in its page
    for (Ref<LargerWhenUpright> page = node->GetAbove<LargerWhenUpright>(); page;
         page = page->node->Parent()->GetAbove<LargerWhenUpright>())  // a page may stand in another one, as a home does
        page->grown.Add(*this, [this] { CheckSize(); });
    CheckSize();
}

void ContentContainer::OnDisabled() {
    if (canvasSizeNotifier) canvasSizeNotifier->OnCanvasResized.Remove(*this);
}

float ContentContainer::TargetWidth(float canvas) const {
    // From wide to narrow, since the first allowed step that fits wins.
    const std::pair<bool, float> steps[] = {
        {isMaxTabletSize, maxTabletSize}, {isExtraLarge, ExtraLargeWidth}, {isLarge, LargeWidth}};
    for (const auto& [isAllowed, width] : steps) {
        if (isAllowed && canvas >= width) return width;
        if (isAllowed && expandUntilTargetSize) return canvas;
    }
    return SmallWidth;
}

void ContentContainer::CheckSize() {
    const Vec2 canvas = mainCanvas->RealSize();
    // The width is in the parent's units: in a page grown by 1.2, it takes 1920 / 1.2 = 1600 to
    // show as 1920.
    const float scale = node->Parent()->ToStage().Scale().x / mainCanvas->ToStage().Scale().x;
    const float frame = WideScreen::Is(canvas) ? WideScreen::FrameWidth(canvas.x) + 2 * margin : canvas.x;
    const float width = isFrame ? frame / scale : TargetWidth(canvas.x / scale);
    // A new size may lead to OnResized and so back here; the tolerance ends that.
    if (std::abs(node->size.x - width) >= 0.01f) node->size.x = width;
}

void ContentContainerLandscape::CheckSize() {
    node->position = {};
    if (isLandscape) {
        node->anchors = {{0.5f, 0}, {0.5f, 1}};
        return ContentContainer::CheckSize();
    }
    node->anchors = {{0, 0}, {1, 1}};
    node->size = {};
}

}  // namespace Kelmo
