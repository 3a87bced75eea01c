#include "social/activity/leaderboard_screen.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "navigation/route.h"
#include "social/friends/friends_models.h"

namespace Kelmo {

DESCRIBE(LeaderboardScreen,
    inject<&T::babel, &T::dataManager>(),
    child<&T::subjectDropDown>("SubjectDropdown"), child<&T::dropdownPlace>("choice"),
    child<&T::txtTitleYouAndYourFriend>(), child<&T::txtTitlePlayersWithSamePoints>(), child<&T::txtTitleTopTen>(),
    child<&T::listYouAndYourFriend>(), child<&T::listPlayersWithSamePoints>(), child<&T::listTopTen>(),
    child<&T::scrollContainer>("items"), child<&T::friendsSearchPanel>(),
    child<&T::localSpinner>("spinner"),
    applies<&T::ApplyModel>(),
    on<&T::WhenUser>(UserSignals::model_CurrentUser))

void LeaderboardScreen::AfterAwake() {
    subjectDropDown->selectedItem.Add(*this, [this](const Option& option) { OnSubjectDropValueChanged(option); });
    Preload();
}

void LeaderboardScreen::Preload() {
    if (leaderboardsModel) return;
    dropdownPlace->SetActive(false);
    ShowContent(false);
}

void LeaderboardScreen::WhenUser(const Ref<BaseUser>& user) {
    if (!user) return;
    txtTitleYouAndYourFriend->text = babel->GetText("You and your friends in {0}", user->grade);
    txtTitlePlayersWithSamePoints->text =
        babel->GetText("Players in {0} with more or less the same points", user->grade);
    txtTitleTopTen->text = babel->GetText("Top 10 players in {0}", user->grade);
}

void LeaderboardScreen::ShowContent(bool on) {
    scrollContainer->SetActive(on);
    on ? localSpinner->StopAnimation() : localSpinner->StartAnimation();
}

void LeaderboardScreen::ApplyModel(const Ref<LeaderboardsModel>& model) {
    leaderboardsModel = model;
    ShowContent(true);
    dropdownPlace->SetActive(true);
    const Ref<FriendsAddModel>& search = model->show_friends_search;
    friendsSearchPanel->node->SetActive(search && search->show);
    if (search) friendsSearchPanel->setText(search->text);
    if (subjectDropDown->Count() == 0) FillDropdown();
    LoadLeaderboards();
}

// ---- the subject ----

void LeaderboardScreen::FillDropdown() {
    TheDropdown::Options options;
    for (const Ref<LeaderboardDrpDwnItemModel>& subject : leaderboardsModel->subjects) {
        const auto option = Make<TheDropdown::OptionData>();
        option->index = static_cast<int>(options.size());
        option->text = subject->label;
        option->routeModel = Make<RouteModel>();
        option->routeModel->href = subject->href;
        options.push_back(option);
    }
    if (options.empty()) return;
    lastOptionData = options.front();
    subjectDropDown->ApplyModel(options, 0);
}

void LeaderboardScreen::OnSubjectDropValueChanged(const Option& option) {
    if (option->index == lastOptionData->index) return;
    const Option before = std::exchange(lastOptionData, option);
    ShowContent(false);
    const auto request = Make<GETRequest>(option->routeModel->href);
    request->background = request->no_cache = true;
    request->onAbort = Guarded(*this, [this, before] {
        lastOptionData = before;
        subjectDropDown->SetSelected(before);
        ShowContent(true);
    });
    dataManager->GET<LeaderboardsModel>(request, Guarded(*this, [this, option](const Ref<LeaderboardsModel>& model) {
        if (option == lastOptionData) ApplyModel(model);
    }));
}

// ---- its rankings ----

void LeaderboardScreen::LoadLeaderboards() {
    Load(leaderboardsModel->rankings_close_to_you, &LeaderboardScreen::OnRankingsCloseToYou);
    Load(leaderboardsModel->global_rankings, &LeaderboardScreen::OnGlobalRankings);
    Load(leaderboardsModel->friends_rankings, &LeaderboardScreen::OnFriendsRankingLoaded);
}

void LeaderboardScreen::Load(const Ref<ApiAction>& link, Receiver receive) {
    if (!link) return (this->*receive)(*Make<RankingLeaderboardData>());
    const auto show =
        Guarded(*this, [this, receive](const Ref<RankingLeaderboardData>& list) { (this->*receive)(*list); });
    const auto request = Make<GETRequest>(link->href);
    request->background = true;  // its rows shimmer meanwhile
    request->onAbort = [show] { show(Make<RankingLeaderboardData>()); };
    dataManager->GET<RankingLeaderboardData>(request, show);
}

// A title alone would say nothing.
static void Show(LeaderboardRankingList& list, const RankingLeaderboardData& ranking, bool aroundChild) {
    list.node->Parent()->SetActive(!ranking.rankings.empty());
    list.ApplyModel({.withHeader = true, .aroundChild = aroundChild, .ranks = ranking.rankings});
}

void LeaderboardScreen::OnRankingsCloseToYou(const RankingLeaderboardData& ranking) {
    Show(*listPlayersWithSamePoints, ranking, true);
}

void LeaderboardScreen::OnGlobalRankings(const RankingLeaderboardData& ranking) { Show(*listTopTen, ranking, false); }

void LeaderboardScreen::OnFriendsRankingLoaded(const RankingLeaderboardData& ranking) {
    Show(*listYouAndYourFriend, ranking, true);
}

}  // namespace Kelmo
