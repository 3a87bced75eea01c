// Missions that the server proposes. What a child should play next is a large card, with one more below it; a choice of
// equals is one row, as many as fit.
#pragma once

#include "account/users/base_user.h"
#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/content/home_widgets.h"
#include "home/tiles/mission_card.h"

namespace Kelmo::App::Mission {

class FeaturedMissionGrid : public BehaviourV2 {
    DESCRIBED
public:
    enum class MissionTypeGrid { Featured, New };

    void ApplyModel(const Ref<FeaturedTrainers>&, MissionTypeGrid);

private:
    void OnEnabled() override;
    void OnResized() override;
    void WhenUserChanged(const Ref<BaseUser>&);

    void UpdateTitle();
    std::string Title() const;
    void ShowTiles();
    void ShowMission(PlayTile&, std::size_t index);
    std::size_t Columns() const;

    Ref<Babel> babel;
    Ref<Node> titleContainer;
    Ref<Text> title;
    LaizyComponent singleMission, nextMission;
    Ref<ListBuilder> listBuilder;
    float featureMissionWidth = 600;  // that one tile claims

    Ref<BaseUser> baseUser;
    MissionTypeGrid missionType = MissionTypeGrid::Featured;
    Ref<FeaturedTrainers> model;
    bool updateModel = false;  // its size has changed while it was out of sight
};

}  // namespace Kelmo::App::Mission
