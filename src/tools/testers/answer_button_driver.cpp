// Seven answers that appear on the timeline, and controls that change their state.
#include "core/timeline_manager.h"
#include "questions/answers/text_answer_button.h"
#include "tools/harness/test_data_sets.h"
#include "tools/testers/case_data.h"

namespace Kelmo::TDD::UX {

using App::Mission::TextAnswerButton;

// AfterAwake collects the buttons, and OnStarted puts their appearance on the timeline and gives
// them their content. AfterAwake has to come first, since OnStarted reaches into both lists by
// index.
class ux_AnswerButton : public BehaviourV2 {
    DESCRIBED

    void OnStarted() override {
        timeline->Add({Appearance(select[0]), Appearance(select[1]), Appearance(select[2]), Appearance(select[3])}, 30,
                      100);
        timeline->Add(Appearance(select[4]), 100);
        timeline->Add({Appearance(multi[0]), Appearance(multi[1])}, 10, 0);

        // Only the first two answers get a clip; for the others the default null leaves the
        // content without audio.
        Fill(*select[0], "Olifant", false, mockAudio->At(0, node->stage).clip);
        Fill(*select[1], "<u>Beren</u>", false, mockAudio->At(1, node->stage).clip);
        Fill(*select[2], "Koalas", false);
        Fill(*select[3], "Slangen", false);
        Fill(*select[4], "Schildpadden", false);
        Fill(*multi[0], "Tijger", true);
        Fill(*multi[1], "Leeuw", true);
    }

    void OnAddMoreTimelines() {
        // Both buttons are on the timeline since OnStarted, so this schedules a second Appear for
        // each. The last position is passed as text, not as a number.
        timeline->Add(Appearance(select[4]), 10);
        timeline->Add(Appearance(select[3]), "-10");
    }

    void OnAppear() { TellAll(&TextAnswerButton::Appear); }
    void OnDisappear() { TellAll(&TextAnswerButton::Disappear); }
    void OnCorrect() { TellAll(&TextAnswerButton::SetAnsweredCorrect); }
    void OnWrong() { TellAll(&TextAnswerButton::SetAnsweredWrong); }

    // Gives the two buttons opposite results, so that both states can be seen side by side.
    void ValidateMulti() {
        multi[0]->SetAnsweredCorrect();
        multi[1]->SetAnsweredWrong();
    }

    // Reaches the five select buttons only; of the controls, ValidateMulti alone changes the other
    // two.
    void TellAll(const std::function<void(TextAnswerButton&)>& tell) const {
        for (const Ref<TextAnswerButton>& button : select) tell(*button);
    }

    static ITimelineManager::Callback Appearance(const Ref<TextAnswerButton>& button) {
        // The lambda holds a plain pointer, valid only while the button lives, so Guarded is given
        // the button and not this driver.
        return Guarded(*button, [shown = button.Get()] { shown->Appear(); });
    }

    static void Fill(TextAnswerButton& button, std::string text, bool isMultiselect, Ref<AudioClip> clip = nullptr) {
        // Each button gets a model of its own, so changing one leaves the others alone.
        const auto content = Make<App::Mission::ContentModel>();
        content->text = std::move(text);
        content->is_multiselect = isMultiselect;
        content->audio_url_clip = std::move(clip);
        button.ApplyModel(content);
    }

    void AfterAwake() override {
        // The scene must have at least five buttons below "selectButtons" and two below
        // "multiButtons", as the indexes 0 to 4 and 0 to 1 are used unchecked. Their order decides
        // which button gets which text.
        select = node->Find("selectButtons")->GetAllBelow<TextAnswerButton>();
        multi = node->Find("multiButtons")->GetAllBelow<TextAnswerButton>();
    }

    Ref<ITimelineManager> timeline;
    Ref<AudioModelSet> mockAudio;
    std::vector<Ref<TextAnswerButton>> select, multi;
};

DESCRIBE(ux_AnswerButton,
    inject<&T::timeline>(),
    property<&T::mockAudio>(),
    action<&T::OnAddMoreTimelines, &T::OnAppear, &T::OnDisappear, &T::OnCorrect, &T::OnWrong, &T::ValidateMulti>())

}  // namespace Kelmo::TDD::UX
