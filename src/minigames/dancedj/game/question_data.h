// The question at the DJ's booth, which the game shares with whoever hosts it, and their commands.
#pragma once

#include "core/engine.h"
#include "engine/drawing/sprite.h"
#include "engine/objects/event.h"
#include "engine/scene/assets.h"
#include "engine/sound/audio_clips.h"
#include "engine/world/world_camera.h"

namespace Kelmo::App::DanceDJ {

class QuestionData : public Asset {
    DESCRIBED
public:
    struct Answer {
        std::string answer, image_url, audio_url;
        bool is_correct = false;
        Ref<AudioClip> audioClip = {};
        Ref<Sprite> image = {};
    };

    void OnStartQuiz() { startQuizEvent(); }
    void OnDisableDanceDJ() { disableDanceDJEvent(); }
    void OnNextQuestion() { answered(); }
    void OnReceiveAnswer(const Answer& answer) {
        currentAnswer = answer;
        chosen();
    }
    void ReceiveQuestionAudio(const Ref<AudioClip>& clip) { questionAudioClip = clip; }
    void SetImageAt(std::size_t index, const Ref<Sprite>& image) { answers.at(index).image = image; }
    bool HasImageAnswers() const;

    Weak<WorldCamera> camera;
    std::vector<Answer> answers;  // two to four
    Answer currentAnswer;         // that the child has chosen
    Ref<AudioClip> questionAudioClip;

    Event<> startQuizEvent, disableDanceDJEvent;
    Event<> chosen;                       // and the show begins
    Event<> answered;                     // and the show is over
    Event<float> QuestionFieldBottomPos;  // with the height of the app's question, in metres
};

// For trying the game out: each answer starts the question again.
class DebugHandler : public Component {
    DESCRIBED
    void OnCreated() override { questionData->answered.Add(*this, [this] { questionData->OnStartQuiz(); }); }

    Ref<QuestionData> questionData;
};

namespace SignalsDanceDJ {
inline constexpr Command<> cmd_Load{"cmd://dancedjqt/load"};
inline constexpr Command<> cmd_Ready{"cmd://dancedjqt/ready"};
inline constexpr Command<Ref<QuestionData>> cmd_Question_Data{"cmd://dancedjqt/question_data"};  // to be filled
inline constexpr Command<> cmd_Disable{"cmd://dancedjqt/disable"};

// The reading of question and answers.
inline constexpr Command<int> cmd_Spotlight_Point{"cmd://dancedjqt/answer_spotlight/point"};  // at that answer
inline constexpr Command<> cmd_Spotlight_Stop{"cmd://dancedjqt/answer_spotlight/stop"};
inline constexpr Command<> cmd_Spotlight_Interrupt{"cmd://dancedjqt/answer_spotlight/interrupt"};
inline constexpr Command<> cmd_Spotlight_Repeat{"cmd://dancedjqt/answer_spotlight/Repeat"};
inline constexpr Command<> cmd_Spotlight_Done{"cmd://dancedjqt/answer_spotlight/done"};
inline constexpr Command<bool> cmd_Toggle_Button_State{"cmd://dancedjqt/toggle_button_state"};  // any to read?

inline constexpr const char* music = "sfx://dancedj/music_loop";
}  // namespace SignalsDanceDJ

}  // namespace Kelmo::App::DanceDJ
