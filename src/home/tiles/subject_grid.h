// All subjects; one that is alone gets a large tile.
#pragma once

#include "core/builders/list_builder.h"
#include "home/tiles/content_navigation_tile.h"

namespace Kelmo::App::Mission {

class SubjectGrid : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentRootModel>&);

private:
    LaizyComponent singleSubjectItem;
    Ref<ListBuilder> list;
    Ref<Node> titleContainer;
    Ref<Text> title;
};

}  // namespace Kelmo::App::Mission
