#include "social/activity/leaderboard_ranking_list.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "ui/skins/age_color.h"

namespace Kelmo {

DESCRIBE(LeaderboardRankingItem,
    inject<&T::segmentation>(),
    property<&T::currentUserColors, &T::winnerColor>(),
    child<&T::txtPosition>(), child<&T::txtName>(), child<&T::txtScore>(), child<&T::avatarContentImage>("portrait"),
    child<&T::imgTrophyCup>(), child<&T::imgFriend>(), child<&T::shimmerBg>(), child<&T::medals>(), child<&T::xpIcon>())
DESCRIBE(LeaderboardRankingList, child<&T::header>("columns"), child<&T::rows>())

Color LeaderboardRankingItem::BackgroundOf(const LeaderboardRankingModel& row) const {
    if (row.IsWinner()) return winnerColor;
    return row.is_current_user ? ColorOfAge(*segmentation, currentUserColors) : Color{1, 1, 1, 1};
}

void LeaderboardRankingItem::ApplyModel(const LeaderboardRankingModel& row) {
    node->Get<Picture>()->color = BackgroundOf(row);
    shimmerBg->SetActive(!row.is_current_user || row.IsWinner());
    imgTrophyCup->SetActive(row.IsWinner() && row.is_current_user);
    imgFriend->SetActive(row.is_friend);
    for (const Ref<Node>& medal : medals->Children())
        medal->SetActive(medal->name == "place" + row.position && row.xp_number != "0");
    avatarContentImage->ApplyModel(row.avatar_url);
    txtPosition->text = row.position;
    txtName->text = row.username;
    txtScore->text = row.xp_number;
    xpIcon->ApplyModel({row.xp_level});
}

void LeaderboardRankingList::ApplyModel(const LeaderboardRankingListModel& list) {
    header->SetActive(list.withHeader);
    rows->Ensure(std::min(list.ranks.size(), maxCount));
    for (std::size_t i = 0; i < rows->Ensured; ++i)
        rows->Resolve<LeaderboardRankingItem>(i)->ApplyModel(*list.ranks[i]);
}

}  // namespace Kelmo
