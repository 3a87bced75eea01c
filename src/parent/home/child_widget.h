// One child on the parent's home: who it is, how it is doing, and what the parent can do next.
#pragma once

#include "core/i18n/babel.h"
#include "parent/home/parent_home_model.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/images/content_image.h"

namespace Kelmo {

class UserProfileHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<BaseUser>&);

private:
    Ref<ContentImage> avatar;
    Ref<Text> title, username, group;
};

// Leads to the child's report in the browser.
class ExternalTile : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ParentHomeChildModel&);

private:
    Ref<Text> description;
};

struct ChildWidgetModel {
    Ref<ChildUser> user;
    Ref<ParentHomeChildModel> parentHomeChildModel;
    Ref<ApiAction> edit_child_profile;
};

class ChildWidget : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ChildWidgetModel&);

private:
    Ref<ButtonModel> NextStep(const ChildWidgetModel&) const;

    Ref<Babel> babel;
    Ref<UserProfileHeader> header;
    Ref<ExternalTile> report;
    Ref<KelmoButtonContent> action;
};

}  // namespace Kelmo
