#include "home/lists/page_header.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(PageHeader, inject<&T::skinSet>(), child<&T::title>("heading"), child<&T::back>())

void PageHeader::ApplyModel(const std::string& words, const std::string& skin_code) {
    const Ref<SkinModel> skin = skinSet->NameToSkin(skin_code);
    title->text = words;
    title->color = skin->VeryDark();
    node->Get<Picture>()->color = skin->Secondary();
}

}  // namespace Kelmo::App::Mission
