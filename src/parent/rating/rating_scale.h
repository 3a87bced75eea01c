// The numbers from 0 to 10, of which a parent chooses one.
#pragma once

#include "core/builders/list_builder.h"
#include "ui/buttons/action_button.h"
#include "ui/buttons/image_button_3d.h"

namespace Kelmo {

// Marks an ActionButton, which looks like the TextImageButton3D beside it, as the chosen one.
class RatingButton : public BehaviourV2 {
    DESCRIBED
public:
    void SetSelected(bool);
    bool Matches(int rating) const { return label->text == std::to_string(rating); }

private:
    void AfterAwake() override;

    Ref<Text> label;  // with the number
    bool isSelected = false;
};

// How the first or the last button closes the row. In a template: the two pictures, with a comma between them.
struct EndButtonSprites {
    Ref<Sprite> up, down;
};

void Read(const Setting&, EndButtonSprites&);

class RatingComponentController : public BehaviourV2 {
    DESCRIBED
    static constexpr int BTN_COUNT = 11;

    void OnStarted() override;
    void ChangeRatingButton(int rating);
    void ShowAsEnd(int index, const EndButtonSprites&);

    Ref<ListBuilder> ratings;
    Ref<Node> ends;  // what the lowest and the highest number mean
    EndButtonSprites leftSprites, rightSprites;
    bool displayText = false;
};

}  // namespace Kelmo
