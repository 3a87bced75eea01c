// The home as a pond with a row for each theme. Placeholders float in first, and the themes take their places one
// after the other.
#pragma once

#include "core/builders/list_builder.h"
#include "core/signals/home_signals.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/layout.h"
#include "engine/text/text.h"
#include "home/content/home_models.h"
#include "home/content/theme_models.h"
#include "home/themes/home_theme.h"
#include "home/themes/theme_wave_component.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "ui/containers/content_container.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::App::Mission {

class StudentThemedHomeTabScreen : public RouteScreen {
    DESCRIBED
public:
    void PreloadModel(const Ref<ThemedHomeModel>&);
    void ApplyModel(const Ref<ThemedHomeModel>&);
    void OnThemesLoaded(const Ref<ThemesListModel>&);
    void StartSearch() { bus->Publish(HomeSignals::cmd_search_start); }

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnResized() override;
    void SkeletonAnimationDone();
    void RefreshThemes(const Ref<ThemesListModel>&);
    void FitMargins();
    void KeepRows(std::size_t count);
    void ApplyThemes();
    void EvenTiles();
    Routine Stagger();

    Ref<IDataManager> dataManager;
    Ref<ISegmentationProvider> segmentation;
    bool isTablet = false;
    std::vector<ColorSegment> segmentedBackgroundColor;
    float themesStaggerWait = 0.3f, initialDelay = 0.1f;
    Ref<ListBuilder> themeBuilder;
    Ref<ThemeWaveComponent> surface;
    Ref<Text> headerTitle;
    Ref<CanvasGroup> heading;  // with the search button
    Ref<Column> themesVerticalLayoutGroup, containerVerticalLayoutGroup;
    Ref<ContentContainer> contentContainer;

    Ref<ThemedHomeModel> themedHomeModel;
    Ref<ThemesListModel> themesListModel;
    std::vector<Ref<HomeTheme>> homeThemes;
    Ref<RoutineJob> stagger;
    bool isLandscape = false;
    bool shouldApplyData = false;  // the placeholders are in
};

}  // namespace Kelmo::App::Mission
