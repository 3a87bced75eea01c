// A few rows of a ranking.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "engine/text/text.h"
#include "social/activity/activity_models.h"
#include "ui/images/content_image.h"
#include "ui/skins/segmentation.h"
#include "ui/widgets/xp_icon.h"

namespace Kelmo {

struct LeaderboardRankingListModel {
    bool withHeader = false;
    bool aroundChild = false;  // else it begins with the first one
    std::vector<Ref<LeaderboardRankingModel>> ranks;
};

struct LeaderBoardWidgetScreenModel {
    std::vector<Ref<LeaderboardRankingModel>> rankings;
};

class LeaderboardRankingItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const LeaderboardRankingModel&);

private:
    Color BackgroundOf(const LeaderboardRankingModel&) const;

    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> currentUserColors;
    Color winnerColor;
    Ref<Text> txtPosition, txtName, txtScore;
    Ref<ContentImage> avatarContentImage;
    Ref<Node> imgTrophyCup, imgFriend, shimmerBg, medals;
    Ref<XPIcon> xpIcon;
};

class LeaderboardRankingList : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr std::size_t maxCount = 3, maxCountWhenWide = 5;

    void ApplyModel(const LeaderboardRankingListModel&);

private:
    void OnResized() override { ShowRows(); }
    void ShowRows();
    std::size_t FirstOf(std::size_t count) const;

    Ref<Node> header;
    Ref<ListBuilder> rows;
    LeaderboardRankingListModel shown;
    int atLeast = 0;  // rows, if there are as many
};

}  // namespace Kelmo
