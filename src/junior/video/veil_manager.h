// The black over a world: every scene opens out of it, and it dims the world behind the build grid. Where it stays
// black for long, Mivo waits with the child.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "junior/video/fade_to_black_controller.h"

namespace Kelmo::Junior {

class VeilManager : public JuniorComponent, public ClickHandler {
    DESCRIBED
    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnClick(Pointer&) override { Use<FadeToBlackController>().OnVeilTapped(); }

    Routine LiftFromWholePicture();
    void Show();
    void Hide();
    void FadeToBlack(const std::function<void()>& callback);
    Sequence& FadeTo(float alpha, float seconds);

    Ref<Picture> veilImage;
    Ref<Node> waiting;
    Ref<Sequence> fade;
};

}  // namespace Kelmo::Junior
