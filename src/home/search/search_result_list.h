// What a search has found, or why it has found nothing.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "home/content/content_tree.h"
#include "home/content/mission_trainer_model.h"
#include "home/search/search_models.h"
#include "ui/images/content_image.h"
#include "ui/scroll/rows_in_sight.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

class SearchResultTile : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<SearchResultTileModel>&);

private:
    void AfterAwake() override;
    void WhenClicked();
    Ref<App::Mission::ContentNavigationModel> AsPage() const;
    Ref<App::Mission::MissionTrainerModel> AsMission() const;

    Ref<ContentImage> icon;
    Ref<Text> pathText, nameText, descriptionText;
    std::string highlight, opacity = "59";  // in hexadecimal digits
    Ref<SearchResultTileModel> model;
};

class SearchResultList : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const SearchResultListModel&);
    void ShowErrorMessage(const std::string&);
    void ClearScreen();

private:
    Ref<ScrollRectPro> scroll;
    Ref<RowsInSight> hits, suggestions;
    Ref<Node> looking;  // Kelmo, as long as nothing has been asked
    Ref<Node> resultsTitle, noResult, newOnKelmo;  // the last one holds the suggestions
    Ref<Text> noResultMessage;
};

}  // namespace Kelmo
