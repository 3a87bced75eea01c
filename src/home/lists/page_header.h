// The coloured head of the pages below the home: a way back, where the child is, and how much of it is done.
#pragma once

#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "ui/images/content_image.h"
#include "ui/skins/skin_set_data.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

class PageHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& title, const std::string& skin_code, const std::string& image_url);
    void ShowProgress(int done, int total);  // nothing, as long as none is done
    void ShowBackButton(bool on) { back->SetActive(on); }

private:
    Ref<SkinSetData> skinSet;
    Ref<Babel> babel;
    Ref<Text> title, count;
    Ref<Node> measure;  // how far the child is
    Ref<ProgressBar> progress;
    Ref<ContentImage> picture;
    Ref<Node> back;
};

}  // namespace Kelmo::App::Mission
