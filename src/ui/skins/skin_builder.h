// Hands one skin to several widgets of a template, and tells them when they are to look disabled.
#pragma once

#include "ui/skins/skin_model.h"
#include "engine/scene/node.h"

namespace Kelmo {

class ISkinable {
public:
    virtual ~ISkinable() = default;
    virtual void ApplySkin(const Ref<SkinModel>&, bool enabled) = 0;
};

class IColorSkinnable {
public:
    virtual ~IColorSkinnable() = default;
    virtual void ApplySkin(const Ref<SkinModel>&) = 0;
};

class SkinBuilder : public Component {
    DESCRIBED
public:
    void ApplySkin(const Ref<SkinModel>&, bool enabled);  // null is its own one

private:
    void OnStarted() override;

    Ref<SkinModel> skin;
    bool isApplied = false;
    std::vector<Ref<Node>> parent_skinable;  // whose first child takes the skin
    std::vector<Ref<Node>> direct_skinable;
};

}  // namespace Kelmo
