// Smaller tiles for lists of categories and of levels, and what belongs to these lists.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/text/text.h"
#include "home/content/content_tree.h"
#include "ui/buttons/contracts.h"
#include "ui/images/content_audio.h"
#include "ui/images/content_image.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Mission {

class ItemTile : public BehaviourV2 {
protected:
    struct Look {
        const std::string &title, &image_url, &audio_url, &skin_code;
        bool is_beta;
    };
    void Show(const Look&);
    void AfterAwake() override;
    virtual void WhenClicked() = 0;

    Ref<Text> label;
    Ref<ContentImage> image;
    Ref<Node> beta;
};

class CategoryItem : public ItemTile {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentNavigationModel>&);
    void ApplyModel(const MissionTrainerModel&);  // a mission that looks like a category
    void WhenClicked() override;

private:
    void OnEnabled() override;

    Ref<Node> done;
    LaizyComponent newItem;
    Ref<ContentNavigationModel> model;
};

class MissionItem : public ItemTile {
    DESCRIBED
public:
    void ApplyModel(const Ref<QuizModel>&, const std::string& overrideCommand = {});  // in place of playing it
    void WhenClicked() override;

private:
    Ref<ProgressBar> progress;
    LaizyComponent status;
    Ref<QuizModel> model;
    std::string command;
};

// Whether a level is done, open or still locked.
class MissionStatusIcon : public Component {
    DESCRIBED
public:
    void ApplyModel(const QuizModel&);
};

// What somebody has to say about a list, and can say aloud.
class MissionItemMessage : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const MessageModel&);

private:
    Ref<Text> label;
    Ref<ContentAudio> speaker;
};

}  // namespace Kelmo::App::Mission
