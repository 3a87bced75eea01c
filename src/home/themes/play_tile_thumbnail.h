// A mission with a wide picture. It begins as a placeholder, and waves roll in while its picture is slow to come.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/canvas/groups.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "home/content/mission_trainer_model.h"
#include "home/tiles/play_tile.h"
#include "ui/images/content_image.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::App::Mission {

class PlayTileThumbnail : public PlayTile {
    DESCRIBED
public:
    void SetSkeletonState();
    void AnimateIn(float delay, bool sendCallback);
    void UpdatePreferredWidth(int width) { node->preferred.x = static_cast<float>(width); }

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void SetGraphics(const MissionTrainerModel&) override;
    void LoadThumbnail(const std::string& url);
    void StartLoadingAnimation();
    void StopLoadingAnimation();

    Ref<ISegmentationProvider> segmentation;
    bool isTablet = false;
    std::vector<ColorSegment> segments;  // of the placeholder
    Vec2 tabletElementSizeMin, tabletElementSize;
    Ref<ContentImage> thumbnailImage;
    Ref<Picture> circleImageContainer;
    Ref<Text> subjectTitleText;
    Ref<Node> words;
    Ref<CanvasGroup> containerCanvasGroup, wavesCanvasGroup;
    Ref<ListBuilder> loadingWaves;

    Ref<Sequence> entry, loadTimer;
    bool loadingAnimation = false;
};

}  // namespace Kelmo::App::Mission
