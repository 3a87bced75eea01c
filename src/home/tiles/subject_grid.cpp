#include "home/tiles/subject_grid.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(SubjectGrid, property<&T::singleSubjectItem, &T::list, &T::titleContainer, &T::title>())

void SubjectGrid::ApplyModel(const Ref<ContentRootModel>& root) {
    titleContainer->SetActive(!root->title.empty());
    title->text = root->title;
    const bool isSingle = root->IsSingle();
    if (const Ref<ContentNavigationTile> large = singleSubjectItem.Get<ContentNavigationTile>(isSingle))
        large->ApplyModel(root->subjects[0]);
    list->node->SetActive(!isSingle);
    list->Ensure(isSingle ? 0 : root->subjects.size());
    for (std::size_t i = 0; i < list->Ensured; ++i)
        list->Resolve<ContentNavigationTile>(i)->ApplyModel(root->subjects[i]);
}

}  // namespace Kelmo::App::Mission
