#include "core/utilities/kelmo_colors.h"
#include "tools/harness/test_data_sets.h"
#include "tools/testers/case_data.h"
#include "tools/testers/testers.h"
#include "ui/avatars/avatar_ui.h"
#include "ui/avatars/polaroid_preview.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/fun_loader/fun_loader_screen.h"
#include "ui/images/content_image.h"
#include "ui/scroll/scrollbar.h"
#include "ui/spinner/local_spinner.h"
#include "ui/widgets/breadcrumb_header.h"
#include "ui/widgets/header.h"
#include "ui/widgets/navigation_header.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/skinned_pictures.h"
#include "ui/widgets/user_avatar.h"

namespace Kelmo::TDD {

class ux_Avatar : public ComponentTesterV2 {
    DESCRIBED

    void AfterAwake() override {
        logger->Debug("---Start");
        for (std::size_t i = 0; i < 3; ++i)
            Slot<UserAvatar>(FormatText("avatar{0}", i + 1)).ApplyModel(Art(*this, dataSet->avatarItems.at(i)->sprite));
    }

    Ref<UserAvatarModelSet> dataSet;
};

DESCRIBE(ux_Avatar, extends<ComponentTesterV2>(), property<&T::dataSet>())

class ux_KelmoColors : public ComponentTesterV2 {
    DESCRIBED

    static constexpr int colorSetCount = 250;

    void ApplyModel() { Show(0, colorSetCount); }

    void NextBatch() {
        for (const Ref<Node>& swatch : container->Children()) swatch->Destroy();
        Show(colorSetCount * colorSet++, enumSize<EKelmoColor>);
    }

    void Show(int first, int end) {
        for (int i = first; i < end; ++i)
            if (const std::string_view name = NameOf(static_cast<EKelmoColor>(i)); !name.empty())
                container->AddChild(std::string(name)).Add<Picture>().color = (*colors)[name];
    }

    Ref<KelmoColors> colors;
    Ref<Node> container;
    int colorSet = 1;
};

DESCRIBE(ux_KelmoColors, extends<ComponentTesterV2>(), property<&T::colors, &T::container>(),
         action<&T::ApplyModel, &T::NextBatch>())

static void ApplyHeader(Tester& tester, const Json& data) {
    tester.Subject<Header>().ApplyModel(
        {TextAt(data, "title"), TextAt(data, "leftButtonType"), TextAt(data, "rightButtonType")});
}

static void ApplyNavigationHeader(Tester& tester, const Json& data) {
    const auto model = tester.Modelize<NavigationHeaderModel>(data);
    tester.Subject<NavigationHeader>().ApplyModel(model->title, NameAt<ImagesEnum>(data, "imageEnum"), Color(),
                                                  model->isShimmer);
}

static void ApplyBreadcrumbs(Tester& tester, const Json&) {
    tester.Subject<BreadcrumbHeader>().Initialize(0, {"test1", "test2", "test3"});
}

static void ApplyValue(Tester& tester, const Json& data) {
    tester.Subject<KelmoContent>().ApplyModel(TextAt(data, "value"));
}

static void ApplyProgress(Tester& tester, const Json& data) {
    const App::UI::ProgressBarModel model{.enabled = ValueAt(data, "enabled", true),
                                          .progress = ValueAt(data, "progress", 0.0f),
                                          .skin_code = TextAt(data, "skin_code")};
    tester.Subject<TheProgressBar>().ApplyModel(model, ESkinColor::SecondaryDark, ESkinColor::Light);
}

static void ApplyScrollbar(Tester& tester, const Json&) { tester.Subject<Scrollbar>().Show(1, 0.5f); }

static void ApplyPanelSkin(Tester& tester, const Json& data) {
    tester.Subject<PanelImage>().ApplyModel(TextAt(data, "skin_code"), true);
}

static void ApplySvg(Tester& tester, const Json& data) {
    tester.Subject<ContentImage>().ApplyModel(data.at("svg_url").get<std::string>());
}

static void ApplyAvatar(Tester& tester, const Json& data) {
    tester.Subject<App::Avatars::AvatarUI>().ApplyModel(
        {TextAt(data, "avatar_name"), TextAt(data, "avatar_url"), TextAt(data, "image_url_hq")});
}

static void SetAvatarAnimation(Tester& tester, const Json& data) {
    tester.Subject<App::Avatars::AvatarUI>().SetAnimation(NameAt<EAvatarAnimation>(data, "animation"));
}

static void ApplyPolaroid(Tester& tester, const Json& data) {
    tester.Subject<App::Avatars::PolaroidPreview>().ApplyModel(tester.Modelize<AvatarItemModel>(data), true);
}

static std::string Ground(const char* skin) {
    return FormatText("anchors=fill\nPicture\nPanelImage skinCode={0} useTone=true tone=Secondary", skin);
}

TesterTable WidgetTesters() {
    return {"widgets", {
        TesterRow{"ux_Header", "size=900,190\nheader: header", ApplyHeader}.Photographed(),
        {"ux_NavigationHeader", "game_title\nPicture color=KelmoJRPrimary", ApplyNavigationHeader},
        TesterRow{"ux_BreadcrumbHeader", "breadcrumb_header size=600,62", ApplyBreadcrumbs}.Photographed(),
        TesterRow{"ux_CoinBubble", "coin_bubble", ApplyValue}.Photographed(),
        {"ux_LevelBubble", "level_badge\nKelmoContent textComponent=button_label:number", ApplyValue},
        TesterRow{"ux_ProgressBar", "the_progress_bar", ApplyProgress}.Photographed(),
        {"ux_ScrollbarVertical", "ux_scrollbar", ApplyScrollbar},
        {"ux_ScrollSnapper", "ux_scroll_snapper", AsBuilt},
        {"ux_LocalSpinner", "local_spinner", Calls<&LocalSpinner::StartAnimation>,
         {{"StopAnimation", Calls<&LocalSpinner::StopAnimation>}}},
        {"ux_FunLoaderScreen", "fun_loader_screen", AppliesNew<FunLoaderScreen, FunLoaderScreenModel>},
        OwnClass("ux_KelmoColors", "size=1000,1600\nGrid cell=62,62", "colors=palette container=subject"),
        {"ux_WidgetPanel", "panel\nPanelImage", ApplyPanelSkin},
        TesterRow{"ux_ModalPanel", "panel size=400,240\nPanelImage skinCode=kelmo_jr useTone=true tone=Light",
                  AsBuilt}.Photographed(),
        {"ux_BackgroundHome", Ground("kelmo_jr"), AsBuilt},
        {"ux_BackgroundTrophies", Ground("yellow"), AsBuilt},
        {"ux_BackgroundShop", Ground("pink"), AsBuilt},
        {"ux_BackgroundActivities", Ground("purple"), AsBuilt},
        {"ux_BackgroundFriends", Ground("green"), AsBuilt},
        {"ux_Marquise", "marquise", AsBuilt},
        {"ux_SvgContentImage", "size=600\nPicture fit=Inside\nContentImage color=TonesWHITE", ApplySvg},
        OwnClass("ux_Avatar", "ux_avatars", "dataSet=AvatarData"),
        {"ux_AvatarSelector", "avatar_view anchors=Centre size=800", ApplyAvatar,
         {{"SetAnimation", SetAvatarAnimation}}},
        {"ux_PolaroidPreview", "polaroid", ApplyPolaroid},
    }};
}

}  // namespace Kelmo::TDD
