// What there is to learn as a tree of objects, for those who keep it themselves instead of asking for node after node.
#pragma once

#include "engine/sound/audio_clip.h"
#include "home/content/quiz_model.h"

namespace Kelmo::App::Mission {

class TreeNode : public Object {
    DESCRIBED
public:
    enum class InternalState { Orphan, Parented, ParentAccepted };

    static Ref<TreeNode> Null() { return Make<TreeNode>(); }  // one that says nothing

    bool IsCardMission() const { return IsCardMissionTrainer(); }
    bool IsCardMissionTrainer() const { return type == "CardMissionTrainer"; }
    bool needImageDownload() const { return !image; }
    bool needAudioDownload() const { return !audio && !audio_url.empty(); }

    const Ref<SkinModel>& Skin() const { return skin; }
    void SetSkin(Ref<SkinModel>);
    TreeNode* Parent() const { return parent.Get(); }
    void SetParent(TreeNode&);
    void Add(const Ref<TreeNode>& child, bool parentIt);
    void Clear() { children.clear(); }
    virtual void UpdateModel(const TreeNode& source);  // picture and sound stay as long as their addresses do

    std::string title, href, href_type, image_url, audio_url, skin_code, type;
    bool is_beta = false, is_new = false;
    Ref<Sprite> image;
    Ref<AudioClip> audio;
    std::vector<Ref<TreeNode>> children;
    InternalState internalState = InternalState::Orphan;

private:
    virtual void AfterSkinSet() {}

    Ref<SkinModel> skin;
    Weak<TreeNode> parent;
};

// A mission in that tree.
class MissionItemModel : public TreeNode {
    DESCRIBED
public:
    using State = QuizModel::State;

    static Ref<MissionItemModel> Null() { return Make<MissionItemModel>(); }

    bool is_completed() const { return state == State::completed; }
    bool is_in_progress() const { return state == State::in_progress; }
    bool is_locked() const { return state == State::locked; }
    bool is_adaptive() const { return !adaptive_score_text.empty(); }
    bool IsAdaptiveMission() const { return type == "AdaptiveMissionItem" || type == "CardMissionItem"; }

    ProgressBarModel progress() const;  // no bar for what has not been begun, nor for what is finished
    void UpdateModel(const TreeNode& source) override;
    void UpdateModel(bool session_ended, float ratio);

    float percent_completed_ratio = 0;
    std::string state, description, level_title, round_number, adaptive_score, adaptive_score_text;
    Json trainer_instructions;  // for the mission player to read
    MissionSource source = MissionSource::unknown;
    bool preview_mode = false;
};

}  // namespace Kelmo::App::Mission
