#include "home/content/tree_node.h"

namespace Kelmo::App::Mission {

DESCRIBE(TreeNode,
    json<&T::title, &T::href, &T::href_type, &T::image_url, &T::audio_url, &T::skin_code, &T::type>(),
    json<&T::is_beta, &T::is_new>())
DESCRIBE(MissionItemModel,
    extends<TreeNode>(),
    json<&T::percent_completed_ratio, &T::state, &T::description, &T::level_title, &T::round_number>(),
    json<&T::adaptive_score, &T::adaptive_score_text, &T::trainer_instructions>())

void TreeNode::SetSkin(Ref<SkinModel> colors) {
    skin = std::move(colors);
    AfterSkinSet();
}

void TreeNode::SetParent(TreeNode& above) {
    parent = Ref<TreeNode>(above);
    internalState = InternalState::Parented;
}

void TreeNode::Add(const Ref<TreeNode>& child, bool parentIt) {
    children.push_back(child);
    if (!parentIt) return;
    child->SetParent(*this);
    child->internalState = InternalState::ParentAccepted;
}

void TreeNode::UpdateModel(const TreeNode& source) {
    href_type = source.href_type;
    type = source.type;
    title = source.title;
    skin_code = source.skin_code;
    is_beta = source.is_beta;
    is_new = source.is_new;
    if (image_url != source.image_url) image = nullptr;
    if (audio_url != source.audio_url) audio = nullptr;
    image_url = source.image_url;
    audio_url = source.audio_url;
    skin = nullptr;
}

// ---- missions ----

ProgressBarModel MissionItemModel::progress() const {
    if (!is_in_progress()) return ProgressBarModel::Null;
    return {.progress = percent_completed_ratio, .skin = Skin()};
}

void MissionItemModel::UpdateModel(const TreeNode& newer) {
    TreeNode::UpdateModel(newer);
    const auto* const mission = dynamic_cast<const MissionItemModel*>(&newer);
    if (!mission) return;
    percent_completed_ratio = mission->percent_completed_ratio;
    state = mission->state;
    description = mission->description;
    level_title = mission->level_title;
    adaptive_score = mission->adaptive_score;
    adaptive_score_text = mission->adaptive_score_text;
}

void MissionItemModel::UpdateModel(bool session_ended, float ratio) {
    percent_completed_ratio = ratio;
    state = session_ended ? State::completed : State::in_progress;
}

}  // namespace Kelmo::App::Mission
