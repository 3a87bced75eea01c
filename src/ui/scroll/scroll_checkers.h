// What watches a view scroll: for items that come into sight, and for a content that goes under its header.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

// Tells the IVisibility of each item when it enters or leaves the view.
class VisibilityScrollChecker : public BehaviourV2 {
    DESCRIBED
public:
    void AddChild(Node&);
    void RemoveChild(const Node&);
    void ClearChildren() { items.clear(); }  // without telling them
    void CheckVisibility();

private:
    struct VisibleRect {
        Ref<Node> rt;
        bool visible = false;
    };

    void AfterAwake() override;
    void OnResized() override { CheckVisibility(); }
    void OnEnabled() override { CheckSoon(); }  // other items may have come into sight
    void OnDisabled() override;
    void CheckSoon();
    void OnScrollChange(Vec2 position);
    void CheckItems();
    static void Tell(VisibleRect&, bool visible);

    Ref<ScrollRectPro> scroll;  // that of its own node, unless told otherwise
    bool enableCheckDelay = true;  // until the view has rested for a moment
    float delayTime = 0.1f;
    std::vector<VisibleRect> items;
    float oldY = 0, oldHeight = 0;  // of the content
    Ref<Sequence> checker, firstCheck;
};

// Gives a checker the items of a list.
class ScrollLazyLoadingItems : public Component {
    DESCRIBED
    void OnStarted() override;

    Ref<VisibilityScrollChecker> checker;
    Ref<ListBuilder> list;
};

// Shows a shadow below a header once the content has scrolled under it.
class ShadowScrollChecker : public Component {
    DESCRIBED
public:
    void CheckIfShadowIsNeeded();
    void ActivateShadow(bool on) { shadow->SetActive(on); }

private:
    void OnStarted() override;

    Ref<Node> scrollContent, shadow;
    float distanceToShadow = 0.7f;  // world units
};

}  // namespace Kelmo
