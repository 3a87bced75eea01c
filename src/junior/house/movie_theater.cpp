/*
 * Lets a poster choose a film and the screen play it, with spoken lines in between. A tapped
 * poster hands its video to CinemaRoomController, whose event brings it to SelectVideo, so a
 * poster needs no pointer to the theater. PressPlay then passes the chosen video's address to
 * VideoPlayerController, and the event for a closed video leads to the next remark.
 */
#include "junior/house/movie_theater.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "junior/audio/audio_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/cache/runtime_asset_controllers.h"
#include "junior/travel/world_api_controller.h"
#include "junior/video/video_player_controller.h"

namespace Kelmo::Junior::MivosHouse {

DESCRIBE(CinemaFrame, extends<Component>(), child<&T::previewImage>("preview"))
DESCRIBE(MovieTheater, extends<Component>(),
    child<&T::frameLayoutGroup>("posters"), child<&T::videoPreviewImage>("film"), child<&T::videoPlayButton>("play"))

static void Say(const Component& speaker, const std::string& line) {
    Stage& stage = speaker.node->stage;
    Use<AudioController>(stage).PlayVoice(&speaker, Use<VoiceLines>(stage).Clip(line));
}

// ---- a poster ----

void CinemaFrame::ApplyModel(const Ref<VideoModel>& video) {
    videoModel = video;
    Use<RuntimeImageController>().Load(video->preview_image_url, Guarded(*this, [this](const Ref<Sprite>& picture) {
        // Without a picture the poster keeps the one it has.
        if (picture) previewImage->sprite = picture;
    }));
}

void CinemaFrame::OnClick(Pointer&) {
    CinemaRoomController& room = Use<CinemaRoomController>();
    room.OnClickFrame(videoModel);
    Use<AudioController>().PlaySFX(this, node->stage.Shared<AudioClips>().Find("junior/poster"));
    // Reads and clears the flag in one step, so only the first poster tapped after coming in
    // speaks.
    if (std::exchange(room.JustEntered, false)) Say(*this, "posterTapAudioClip");
}

// ---- the screen ----

void MovieTheater::OnCreated() {
    cinemaFrames = frameLayoutGroup->node->GetAllBelow<CinemaFrame>(false);
    // Invisible until SelectVideo sets another colour, as there is no film to show yet.
    videoPreviewImage->color = {0, 0, 0, 0};
    videoPlayButton->SetActive(false);
}

void MovieTheater::OnEnabled() {
    Use<CinemaRoomController>().OnFrameClicked.Add(WhileOn(), [this](const auto& video) { SelectVideo(video); });
    Use<VideoPlayerController>().OnVideoClosed.Add(WhileOn(), [this](bool) { PlayVideoCompletedAudio(); });
    const Ref<HouseModel> house = Use<HouseController>().HouseModel();
    house ? PopulateFrames(*house) : ResetFrames();
}

// Makes the hint due again for the next visit. The flag is kept in the controller because the
// posters read it too.
void MovieTheater::OnDisabled() { Use<CinemaRoomController>().JustEntered = true; }

void MovieTheater::ResetFrames() {
    for (const Ref<CinemaFrame>& frame : cinemaFrames) frame->node->SetActive(false);
}

void MovieTheater::PopulateFrames(const HouseModel& house) {
    // Hides the frames of an earlier, longer list. With four frames and three videos the fourth
    // stays hidden; with five videos the last is not shown.
    ResetFrames();
    for (std::size_t i = 0; i < std::min(cinemaFrames.size(), house.videos.size()); ++i) {
        cinemaFrames[i]->node->SetActive(true);
        cinemaFrames[i]->ApplyModel(house.videos[i]);
    }
    frameLayoutGroup->LayoutChildren();
}

void MovieTheater::SelectVideo(const Ref<VideoModel>& video) {
    currentVideo = video;
    videoPlayButton->SetActive(true);
    videoPreviewImage->color = {};
    const auto show = Guarded(*this, [this, video](const Ref<Sprite>& picture) {
        // Pictures may arrive in another order than they were asked for. If film A is tapped and
        // then B, a late picture of A no longer matches currentVideo and is dropped.
        if (picture && video == currentVideo) videoPreviewImage->sprite = picture;
    });
    Use<RuntimeImageController>().Load(video->preview_image_url, show);
}

void MovieTheater::PressPlay() {
    if (!currentVideo) return Say(*this, "noVideoSelectedAudioClip");
    Use<VideoPlayerController>().Play(currentVideo->video_url);
}

// After the second film Mivo keeps quiet.
void MovieTheater::PlayVideoCompletedAudio() {
    // The switch sees the count before this film: 0 for the first, 2 for the third, 3 or more from
    // the fourth on. The count is not reset when the theater is switched off and on.
    switch (numberOfVideosWatched++) {
        case 0: return Say(*this, "firstTimeVideoWatchedAudioClip");
        case 1: return;
        case 2: return Say(*this, "nextTimeVideoWatchedAudioClip");
        default: return Say(*this, "manyTimesVideoWatchedAudioClip");
    }
}

}  // namespace Kelmo::Junior::MivosHouse
