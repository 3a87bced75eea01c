/*
 * Opens a film, tries again when that fails, and fades the picture in once it plays. What happens
 * then, at the end or after giving up is left to the derived class through its three hooks.
 */
#include "junior/video/film_screen.h"
#include "engine/scene/setting.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::Junior {

DESCRIBE(FilmScreen)

void FilmScreen::OnCreated() {
    mainCanvasGroup = node->Get<CanvasGroup>();
    controlsCanvasGroup = node->Find("controls")->Get<CanvasGroup>();
    videoPlayer = node->GetBelow<VideoPlayer>();
    image = videoPlayer->node->Get<Picture>();
    image->color.a = 0;
    videoPlayer->loaded.Add(*this, [this](bool isThere) { OnLoaded(isThere); });
    videoPlayer->failed.Add(*this, [this] { GiveUp(); });
    videoPlayer->ended.Add(*this, [this] { OnEndReached(); });
}

// Leaves the picture transparent, so the next film does not begin with the last one's frame.
void FilmScreen::OnDisabled() {
    if (fadingColor) fadingColor->Stop();
    if (image) image->color.a = 0;
}

void FilmScreen::Open(const std::string& address) {
    url = address;
    tries = 0;
    node->SetActive(true);
    UIExtension::SetVisible(*mainCanvasGroup, true);
    UIExtension::SetVisible(*controlsCanvasGroup, false);
    videoPlayer->Open(url);
}

void FilmScreen::OnLoaded(bool isThere) {
    if (!IsRunning()) return;  // the child has left meanwhile
    // A film without a width or height counts as failed, even if it reports itself loaded.
    if (!isThere || videoPlayer->Size().x <= 0 || videoPlayer->Size().y <= 0) {
        Log().Error("Prepared failed for {0}", url);
        // The first and second failure make tries 1 and 2 and open it again; the third makes it 3
        // and gives up.
        return ++tries > 2 ? GiveUp() : videoPlayer->Open(url);
    }
    if (fadingColor) fadingColor->Stop();
    fadingColor = Animate().Append(To<&Picture::color, &Color::a>(*image, 1, 0.5f));
    videoPlayer->Play();
    OnPrepared();
}

void FilmScreen::GiveUp() {
    Log().Error("Video \"{0}\" could not be loaded.", url);
    if (IsRunning()) OnGivenUp();
}

}  // namespace Kelmo::Junior
