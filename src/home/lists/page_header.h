// The coloured head of the pages below the home: a way back, and where the child is.
#pragma once

#include "engine/text/text.h"
#include "ui/skins/skin_set_data.h"
#include "ui/widgets/skinned_pictures.h"

namespace Kelmo::App::Mission {

class PageHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& title, const std::string& skin_code);
    void ShowBackButton(bool on) { back->SetActive(on); }

private:
    Ref<SkinSetData> skinSet;
    Ref<Text> title;
    Ref<Node> back;
};

}  // namespace Kelmo::App::Mission
