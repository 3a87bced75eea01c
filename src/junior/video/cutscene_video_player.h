// The intro, which can be skipped after a few seconds.
#pragma once

#include "junior/common/button.h"
#include "junior/video/film_screen.h"

namespace Kelmo::Junior {

class CutsceneVideoPlayer : public FilmScreen {
    DESCRIBED
public:
    void Prepare(const std::string& address, std::function<void()> callback);  // called once, however it ends
    void SkipToEnd();

private:
    void Prepare() override {}  // the hook of all components, which the other of this name would hide
    void OnCreated() override;
    void OnPrepared() override;
    void OnGivenUp() override { SkipToEnd(); }
    void OnEndReached() override { SkipToEnd(); }
    void OnExitPressed();

    Ref<Button> skip;
    std::function<void()> onCompleteCallback;
};

}  // namespace Kelmo::Junior
