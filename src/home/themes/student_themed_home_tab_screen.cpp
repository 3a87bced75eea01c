#include "home/themes/student_themed_home_tab_screen.h"
#include "core/signals/themed_home_signals.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "net/request/requests.h"
#include "ui/buttons/contracts.h"
#include "ui/skins/age_color.h"

namespace Kelmo::App::Mission {

DESCRIBE(StudentThemedHomeTabScreen,
    inject<&T::dataManager, &T::segmentation>(), inject<&T::isTablet>("isTablet"),
    property<&T::segmentedBackgroundColor, &T::themesStaggerWait, &T::initialDelay>(),
    child<&T::themeBuilder>("themes"), child<&T::surface>(), child<&T::headerTitle>(), child<&T::heading>(),
    child<&T::themesVerticalLayoutGroup>("themes"), child<&T::containerVerticalLayoutGroup>("items"),
    child<&T::contentContainer>("items"),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::SkeletonAnimationDone>(ThemedHomeSignals::cmd_SkeletonDone),
    on<&T::RefreshThemes>(ThemedHomeSignals::cmd_RefreshThemes))

void StudentThemedHomeTabScreen::AfterAwake() {
    node->Find("search")->Get<IButton>()->onClick.Add(*this, [this] { StartSearch(); });
}

void StudentThemedHomeTabScreen::OnEnabled() {
    themesVerticalLayoutGroup->spacing = isTablet ? 96 : 48;
    FitMargins();
    ExecuteInNextFrame([this] { contentContainer->RecheckSize(); });
}

void StudentThemedHomeTabScreen::FitMargins() {
    isLandscape = graph->Get<bool>("isLandscape");
    Edges& margins = containerVerticalLayoutGroup->padding;
    margins.left = margins.right = WideScreen::Is(*node) ? 36 : isLandscape ? 96 : 48;
}

void StudentThemedHomeTabScreen::KeepRows(std::size_t count) {
    const Color base = ColorOfAge(*segmentation, segmentedBackgroundColor);
    surface->InitializeThemeWave(base);
    homeThemes.clear();
    themeBuilder->Ensure(count);
    for (const Color color : HomeThemesGradient::GenerateGradientColors(base, count, 0.03f, 0.07f)) {
        homeThemes.push_back(themeBuilder->Resolve<HomeTheme>(homeThemes.size()));
        homeThemes.back()->InitializeThemeWave(color);
    }
}

// ---- placeholders ----

void StudentThemedHomeTabScreen::PreloadModel(const Ref<ThemedHomeModel>& model) {
    if (!model || !model->FetchThemesList) return;
    if (stagger) stagger->Stop();
    themesListModel = nullptr;
    shouldApplyData = false;
    heading->alpha = 0;
    KeepRows(isTablet && !isLandscape ? 4 : 3);
    for (std::size_t i = 0; i < homeThemes.size(); ++i) {
        homeThemes[i]->node->SetActive(true);
        homeThemes[i]->SetSkeletonState();
        homeThemes[i]->AnimateIn(0.2f * static_cast<float>(i), i + 1 == homeThemes.size());
    }
}

void StudentThemedHomeTabScreen::ApplyModel(const Ref<ThemedHomeModel>& model) {
    themedHomeModel = model;
    if (!model->FetchThemesList) {
        if (themesListModel && themesListModel->isNew) ApplyThemes();
        return;
    }
    if (!model->themes_list) return logger->Error("The home has no themes");
    const auto request = Make<GETRequest>(model->themes_list->href);
    request->background = request->no_cache = true;
    const auto take = Guarded(*this, [this](const Ref<ThemesListModel>& list) { OnThemesLoaded(list); });
    dataManager->GET<ThemesListModel>(request, take);
}

void StudentThemedHomeTabScreen::OnThemesLoaded(const Ref<ThemesListModel>& list) {
    themesListModel = list;
    if (shouldApplyData) ApplyThemes();
}

void StudentThemedHomeTabScreen::SkeletonAnimationDone() {
    shouldApplyData = true;
    if (themesListModel) ApplyThemes();
}

void StudentThemedHomeTabScreen::RefreshThemes(const Ref<ThemesListModel>& list) {
    themesListModel = list;
    ApplyThemes();
}

// ---- themes ----

void StudentThemedHomeTabScreen::ApplyThemes() {
    if (!IsRunning()) return;  // the list stays new until the child comes back
    headerTitle->text = themesListModel->header;
    heading->alpha = 1;
    KeepRows(themesListModel->themes.size());
    for (std::size_t i = 0; i < homeThemes.size(); ++i) homeThemes[i]->CreatePlayTiles(*themesListModel->themes[i]);
    EvenTiles();
    if (stagger) stagger->Stop();
    stagger = Start(Stagger());
}

void StudentThemedHomeTabScreen::OnResized() {
    FitMargins();
    if (!homeThemes.empty()) ExecuteInNextFrame([this] { EvenTiles(); });
}

// A row with fewer missions has none wider than the others.
void StudentThemedHomeTabScreen::EvenTiles() {
    for (const Ref<HomeTheme>& row : homeThemes) row->FillWidth();
    node->stage.LayOut();
    int narrowest = std::numeric_limits<int>::max();
    for (const Ref<HomeTheme>& row : homeThemes) narrowest = std::min(narrowest, row->GetMinWidth());
    for (const Ref<HomeTheme>& row : homeThemes) row->UpdatePreferredWidth(narrowest);
}

Routine StudentThemedHomeTabScreen::Stagger() {
    co_await Seconds(initialDelay);
    for (const Ref<HomeTheme>& row : homeThemes) {
        row->ApplyModel();
        if (row != homeThemes.back()) co_await Seconds(themesStaggerWait);
    }
    themesListModel->isNew = false;
    if (themedHomeModel) themedHomeModel->FetchThemesList = false;
}

}  // namespace Kelmo::App::Mission
