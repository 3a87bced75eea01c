// What is shown of a question, an answer or a picture, ready to be drawn and heard.
#pragma once

#include "core/engine.h"
#include "engine/drawing/color.h"
#include "engine/drawing/sprite.h"
#include "engine/objects/describe.h"
#include "engine/sound/audio_clip.h"

namespace Kelmo::App::Mission {

class ContentModel : public Object {
    DESCRIBED
public:
    std::string id, text;
    std::string image_url, video_url, audio_url;
    std::string background_color, foreground_color;
    bool is_multiselect = false;   // one of several that are right
    bool speaker_visible = false;  // otherwise a touch on the whole of it speaks
    bool did_you_know_no_text_next_button = false;
    Ref<Sprite> image_url_sprite;  // null unless they have been fetched ahead
    Ref<AudioClip> audio_url_clip;

    Color backgroundColor() const;  // transparent when there is none
    Color foregroundColor() const;
    bool hasColorInfo() const { return !background_color.empty() && !foreground_color.empty(); }
    bool hasImageInfo() const { return !image_url.empty(); }
    std::string AnswerText() const;  // what the answer is reported as; that of a picture is its file name
};

enum class AnsweredState { empty, selected, correct, incorrect, corrected };

// Something that a child picks, drops or turns over.
class ContentStateModel : public Object {
    DESCRIBED
public:
    Ref<ContentModel> model;
    AnsweredState state = AnsweredState::empty;

    bool isAnswered() const { return state != AnsweredState::empty; }
    bool isCorrectlyAnswered() const { return state == AnsweredState::correct; }
    bool isIncorrectlyAnswered() const { return state == AnsweredState::incorrect; }

    virtual void UserSelected() { state = AnsweredState::selected; }
    virtual void UserAnswered(bool is_correct) {
        state = is_correct ? AnsweredState::correct : AnsweredState::incorrect;
    }
    virtual void UpdateCorrected(bool is_correct);  // reveals a right answer that the child has missed
    virtual void Reset() { state = AnsweredState::empty; }
};

}  // namespace Kelmo::App::Mission
