// All children in one short list, for whoever announces a home with "model://parent-home/ready".
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "parent/home/parent_home_model.h"

namespace Kelmo {

class ParentHomeChildItem : public BehaviourV2 {
    DESCRIBED
public:
    virtual void ApplyModel(const ParentHomeChildModel&);

protected:
    void Show(const ParentHomeChildModel&, const std::string& words, const Ref<ButtonModel>&);

    Ref<Picture> avatar;
    Ref<Text> title, description;
};

class ParentHomeChooseProviderItem : public ParentHomeChildItem {
    DESCRIBED
public:
    void ApplyModel(const ParentHomeChildModel&) override;
};

class ParentHomeWeeklyReport : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ParentHomeModel>&);

private:
    void OnEnabled() override { label->text = Babel::GetTextStatic("Weekly report"); }

    Ref<Text> label;
    Ref<ListBuilder> reports, providers;
};

}  // namespace Kelmo
