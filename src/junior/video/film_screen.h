// What the intro and the player of films share: a film that gets three tries to open, and then fades in.
#pragma once

#include "engine/canvas/groups.h"
#include "engine/video/video_player.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class FilmScreen : public JuniorComponent {
    DESCRIBED
protected:
    void OnCreated() override;
    void OnDisabled() override;

    void Open(const std::string& address);  // and switches the node on

    Ref<VideoPlayer> videoPlayer;
    Ref<CanvasGroup> mainCanvasGroup, controlsCanvasGroup;
    std::string url;

private:
    virtual void OnPrepared() = 0;  // it plays
    virtual void OnGivenUp() = 0;   // it cannot be opened, or has broken off
    virtual void OnEndReached() = 0;

    void OnLoaded(bool isThere);
    void GiveUp();

    Ref<Picture> image;
    Ref<Sequence> fadingColor;
    int tries = 0;
};

}  // namespace Kelmo::Junior
