#include "home/lists/page_header.h"
#include "engine/scene/setting.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Mission {

DESCRIBE(PageHeader,
    inject<&T::skinSet, &T::babel>(),
    child<&T::title>("heading"), child<&T::measure>(), child<&T::count>(), child<&T::progress>(), child<&T::picture>(),
    child<&T::back>())

void PageHeader::ApplyModel(const std::string& words, const std::string& skin_code, const std::string& image_url) {
    const Ref<SkinModel> skin = skinSet->NameToSkin(skin_code);
    title->text = words;
    title->color = count->color = skin->VeryDark();
    node->Get<Picture>()->color = skin->Secondary();
    const auto key = Make<SkinModel>();
    key->Merge(*back->Get<BevelSkinner>()->Skin());
    key->bevel = skin->SecondaryDark();
    back->Get<BevelSkinner>()->ApplyModel(key);
    picture->ApplyModel(image_url);
}

void PageHeader::ShowProgress(int done, int total) {
    measure->SetActive(done > 0);
    if (done == 0) return;
    progress->UpdateProgress(static_cast<float>(done) / static_cast<float>(total));
    count->text = babel->GetText("{0} of {1}", done, total);
}

}  // namespace Kelmo::App::Mission
