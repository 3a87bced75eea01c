#include "core/signals/content_signals.h"
#include "engine/scene/setting.h"
#include "home/banners/banner_tile.h"
#include "home/banners/banners_model.h"
#include "home/content/content_tree.h"
#include "home/content/home_models.h"
#include "home/content/mission_trainer_model.h"
#include "home/content/quiz_model.h"
#include "home/page/home_widget_slot.h"
#include "home/player/banner_tile_model.h"
#include "net/data/data_manager.h"
#include "ui/layout/ranking_hierarchy.h"
#include "ui/scroll/scroll_checkers.h"

namespace Kelmo::App::Mission {

// The three places of banners on home and library. Where there is room, the second stands beside the first.
class BannerSlots : public HomeWidgetSlot {
    DESCRIBED

    struct Slot {
        Ref<Node> holder;
        Ref<BannerTile> tile;
        bool isFilled = false;
    };

    void AfterAwake() override;
    void ApplyHome(const StudentHomeModelV3&) override { WhenBannersReady(model); }
    void OnResized() override { ResizeBanners(); }
    void WhenBannersReady(const Ref<BannersModel>&);
    bool Fill(BannerTile&, const Ref<BannerTileModel>&);
    void ResizeBanners();

    Ref<IDataManager> dataManager;
    Ref<BannersModel> model;
    Ref<VisibilityScrollChecker> checker;
    Ref<RankingHierarchy> ranks;
    float wideFrom = 2064;
    std::array<Slot, 3> slots;
};

DESCRIBE(BannerSlots,
    extends<HomeWidgetSlot>(),
    inject<&T::dataManager, &T::model>(),
    property<&T::wideFrom>(),
    child<&T::checker>("view"), child<&T::ranks>("items"),
    on<&T::WhenBannersReady>(ContentSignals::cmd_content_tree_banners))

void BannerSlots::AfterAwake() {
    for (std::size_t i = 0; const char* name : {"topBanner", "middleBanner", "bottomBanner"}) {
        const Ref<Node> holder = node->Find(name);
        slots[i++] = {holder, holder->GetBelow<BannerTile>()};
    }
}

void BannerSlots::WhenBannersReady(const Ref<BannersModel>& all) {
    const int rankings[] = {all->top_ranking, all->middle_ranking, all->bottom_ranking};
    checker->ClearChildren();
    for (Slot& slot : slots) slot.isFilled = false;
    for (std::size_t i = 0; i < all->banners.size(); ++i) {
        if (!all->banners[i]->IsTypeSupported()) {
            logger->Info("This Banner Type is not supported");
            continue;
        }
        if (i >= slots.size()) {
            logger->Error(R"(We're receiving "{0}" banners we only support "{1}" banners)", all->banners.size(),
                          slots.size());
            break;
        }
        slots[i].isFilled = rankings[i] > 0 && Fill(*slots[i].tile, all->banners[i]);
        if (!slots[i].isFilled) continue;
        ranks->SetRank(*slots[i].holder, rankings[i]);
        checker->AddChild(*slots[i].tile->node);
    }
    ResizeBanners();
}

// False when there is nothing to lead to.
bool BannerSlots::Fill(BannerTile& tile, const Ref<BannerTileModel>& banner) {
    const auto page = Make<ContentNavigationModel>();
    page->href = banner->href;
    page->href_type = banner->href_type;
    const auto quiz = banner->IsQuizBanner() ? dataManager->CacheOnly_GET<QuizModel>(banner->href) : nullptr;
    const auto cards =
        banner->IsCardMissionBanner() ? dataManager->CacheOnly_GET<MissionTrainerModel>(banner->href) : nullptr;

    if (quiz) tile.ApplyModelQuizBanner(banner, quiz);
    else if (cards) tile.ApplyCardMissionBanner(banner, cards);
    else if (banner->IsCategoryBanner()) tile.ApplyModelCategoryBanner(banner, page);
    else if (banner->IsSubjectBanner()) tile.ApplyModelSubjectBanner(banner, page);
    else if (banner->IsUrlBanner()) tile.ApplyModelUrlBanner(banner);
    else return false;
    return true;
}

void BannerSlots::ResizeBanners() {
    const auto& [top, middle, bottom] = slots;
    const bool isPaired = node->RealSize().x >= wideFrom && top.isFilled && middle.isFilled;
    Node& holder = isPaired ? *top.holder : *middle.holder;
    if (middle.tile->node->Parent() != &holder) middle.tile->node->SetParent(holder);
    top.holder->flexible.x = isPaired;  // they need the whole row
    top.holder->SetActive(top.isFilled);
    middle.holder->SetActive(middle.isFilled && !isPaired);
    bottom.holder->SetActive(bottom.isFilled && !isPaired);
}

}  // namespace Kelmo::App::Mission
