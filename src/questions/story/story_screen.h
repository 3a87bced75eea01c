// One page of a story. While its text is read aloud, its picture slowly moves past and comes into full view. Its node
// is the frame of the picture.
#pragma once

#include "questions/display/text_audio.h"

namespace Kelmo::App::Mission {

struct StoryScreenModel {
    std::string skin_code = "kelmo_jr";
    TextAudioModel text_audio;
    std::string image_url;
    Ref<Sprite> image;
};

class StoryScreen : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const StoryScreenModel&, std::function<void()> finishAction);
    void Play();  // from the start
    void FinishStory();

    float ImageScale() const { return imageScale; }
    void SetImageScale(float);  // around the picture's middle
    void SetCorners(float radius);

private:
    void AfterAwake() override;
    void OnResized() override { Play(); }
    void ShowPart();

    Ref<SkinSetData> skinSet;
    Ref<Picture> background, picture;
    Ref<TextAudio> textAudio;
    Ref<Node> nextButton;
    float imageScale = 0;  // stays so, if the template says so
    float way = 0;         // that it has moved: 1 in the end
    float questionTime = 0;
    Ref<Sequence> sequence;
    std::function<void()> onFinish;
};

}  // namespace Kelmo::App::Mission
