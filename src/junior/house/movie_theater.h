// The cinema: a tap on a poster puts its film on the big screen, and a tap on that plays it.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "junior/common/frame_layout.h"
#include "junior/common/service.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior::MivosHouse {

class CinemaRoomController : public Service {
public:
    using Service::Service;

    void OnClickFrame(const Ref<VideoModel>& video) { OnFrameClicked(video); }
    Event<const Ref<VideoModel>&> OnFrameClicked;

    bool JustEntered = true;  // until the first poster is tapped
};

class CinemaFrame : public JuniorComponent, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<VideoModel>&);

private:
    void OnClick(Pointer&) override;

    Ref<Picture> previewImage;
    Ref<VideoModel> videoModel;
};

class MovieTheater : public JuniorComponent, public ClickHandler {
    DESCRIBED
public:
    void PopulateFrames(const HouseModel&);  // as many as there are frames
    void ResetFrames();
    void SelectVideo(const Ref<VideoModel>&);
    void PressPlay();

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnClick(Pointer&) override { PressPlay(); }
    void PlayVideoCompletedAudio();

    Ref<FrameLayoutGroup> frameLayoutGroup;
    std::vector<Ref<CinemaFrame>> cinemaFrames;
    Ref<Picture> videoPreviewImage;
    Ref<Node> videoPlayButton;
    Ref<VideoModel> currentVideo;
    int numberOfVideosWatched = 0;
};

}  // namespace Kelmo::Junior::MivosHouse
