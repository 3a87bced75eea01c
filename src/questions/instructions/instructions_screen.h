// The instructions of a mission. They lie above it, so that its question stays as the child has left it.
#pragma once

#include "core/builders/laizy_component.h"
#include "core/builders/list_builder.h"
#include "mission/instructions/instructions_manager.h"
#include "navigation/screen_interfaces.h"
#include "net/assets/downloaders.h"
#include "ui/images/content_image.h"
#include "ui/scroll/scroll_rect_pro.h"
#include "ui/text/kelmo_text.h"

namespace Kelmo::App::Mission {

class InstructionsItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<InstructionsItemModel>&);

    Ref<KelmoText> instructionsText;

private:
    void OnEnabled() override;
    void OnDisabled() override { instructionsText->SetText(""); }

    Ref<IAudioDownloader> sounds;
    LaizyComponent speaker;
    Ref<ContentImage> image;
    Ref<Node> containerText, containerImage;
    Ref<InstructionsItemModel> model;
};

class InstructionsScreen : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<InstructionsModel>&);
    void AdaptLayout(bool isShort);
    void PlayMovie(const std::string& url);  // on the whole screen, which closes after it

private:
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<InstructionsManager> manager;
    Ref<ScrollRectPro> scrollView;
    Ref<Node> scrollBar, kelmo;
    Ref<Column> titleVlg, contentVlg;
    Ref<ListBuilder> items;
    Ref<Text> title;
    Ref<Node> cinema;
    LaizyComponent movie;
    float pivotYShortFormat = 0.5f, pivotYLongFomat = 1;
    float paddingRightTitleShortFormat = 0, paddingRightTitleLongFormat = 160;
    float paddingRightContentShortFormat = 50, paddingRightContentLongFormat = 80;
};

}  // namespace Kelmo::App::Mission
