// One step of a card mission: an icon that goes on when it is done, and off when it is lost again.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/skins/skin_set_data.h"
#include "ui/widgets/data_set.h"

namespace Kelmo::App::Mission {

class HeaderProgressIconType : public NamedDataObject {
    DESCRIBED
public:
    std::string itemTemplate;
};

class HeaderProgressIconSet : public DataSet<HeaderProgressIconType> {
    DESCRIBED
};

struct HeaderProgressIconModel {
    std::string offIcon, onIcon;  // names in the set
    bool on = false;
    std::string skin_code;
};

class HeaderProgressIcon : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const HeaderProgressIconModel&);
    void ApplyModel(bool on, bool instant, float delay);
    bool On() const { return isOn; }

private:
    void OnDisabled() override;
    Ref<Node> Build(const std::string& icon);
    void SwitchOn(Sequence&);
    void SwitchOff(Sequence&);

    Ref<SkinSetData> skinSet;
    Ref<HeaderProgressIconSet> iconSet;
    Ref<Node> onIcon, offIcon;
    Ref<Sequence> tween;
    bool isOn = false;
};

}  // namespace Kelmo::App::Mission
