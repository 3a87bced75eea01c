#include "social/activity/leaderboard_ranking_list.h"
#include "core/wide_screen.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "ui/skins/age_color.h"
#include "ui/widgets/spinnerless_animation.h"

namespace Kelmo {

DESCRIBE(LeaderboardRankingItem,
    inject<&T::segmentation>(),
    property<&T::currentUserColors, &T::winnerColor>(),
    child<&T::txtPosition>(), child<&T::txtName>(), child<&T::txtScore>(), child<&T::avatarContentImage>("portrait"),
    child<&T::imgTrophyCup>(), child<&T::imgFriend>(), child<&T::shimmerBg>(), child<&T::medals>(), child<&T::xpIcon>())
DESCRIBE(LeaderboardRankingList, property<&T::atLeast>(), child<&T::header>("columns"), child<&T::rows>())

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
    shown = list;
    rows->node->Get<SpinnerlessAnimation>()->StopAnimation();
    ShowRows();
}

void LeaderboardRankingList::ShowRows() {
    const std::size_t most = std::max<std::size_t>(atLeast, WideScreen::Is(*node) ? maxCountWhenWide : maxCount);
    rows->Ensure(std::min(shown.ranks.size(), most));
    const std::size_t first = FirstOf(rows->Ensured);
    for (std::size_t i = 0; i < rows->Ensured; ++i)
        rows->Resolve<LeaderboardRankingItem>(i)->ApplyModel(*shown.ranks[first + i]);
}

std::size_t LeaderboardRankingList::FirstOf(std::size_t count) const {
    const auto isChild = [](const Ref<LeaderboardRankingModel>& rank) { return rank->is_current_user; };
    const auto own = std::ranges::find_if(shown.ranks, isChild);
    if (!shown.aroundChild || own == shown.ranks.end()) return 0;
    const auto place = static_cast<std::size_t>(own - shown.ranks.begin());
    return std::min(shown.ranks.size() - count, place - std::min(place, count / 2));
}

}  // namespace Kelmo
