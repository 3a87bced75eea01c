// Questions as the server sends them. What a type of question has beside these, its own model adds.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo::App::Mission {

class QuestionLite : public Object {
    DESCRIBED
public:
    std::string id;
    std::string question_type, display_type;  // see QuestionType and QuestionDisplayType
    std::string onboarding_type;              // of the hint that comes first, once
    std::string question;
    std::string audio_url, video_url;
    std::string image_url;
    std::string text_image_url;             // in place of the other picture
    bool validate_matching_images = false;  // what is dropped must also have the id of where it is dropped
    int pieces_count = 0;                   // of a puzzle
};

class AnswerLite : public Object {
    DESCRIBED
public:
    std::string id, answer, image_url, audio_url;
    std::string background_color, foreground_color;
    int display_order = 0;
    bool is_correct = false;
    bool is_preferred = false;  // of several ways to write the right answer, the one to show
    int frequency = 0;          // how often it is offered
};

class AnswersLite : public Object {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
};

// What belongs to the question itself.
class QuestionMediaLite : public Object {
    DESCRIBED
public:
    std::string id, text, image_url, audio_url;
    std::string background_color, foreground_color;
    bool can_display = false;  // otherwise it is a place to drop something
    int display_order = 0;
};

class QuestionMediasLite : public Object {
    DESCRIBED
public:
    std::vector<Ref<QuestionMediaLite>> question_medias;
};

enum class DYKShowStatus { Correct, Incorrect, Always };  // after which answers

// The fact that a child may hear after its answer.
class DidYouKnowLite : public Object {
    DESCRIBED
public:
    DYKShowStatus DykShowStatus() const;  // always, when the server says something else

    std::string id, did_you_know, did_you_know_audio_url;
    bool did_you_know_no_text_next_button = false;
    bool avatar_visible = true;
    std::string did_you_know_show_status = "always";
};

}  // namespace Kelmo::App::Mission
