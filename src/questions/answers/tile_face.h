// What answers on a tile have in common: how it shows that they are picked, and what became of that.
#pragma once

#include "core/behaviour_v2.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/answers/choice_answer_delegate.h"
#include "questions/tiles/answer_tile.h"

namespace Kelmo::App::Mission {

class TileFace : public BehaviourV2, public IChoiceAnswerDelegate {
public:
    void SetAnsweredCorrect() override { quizSessionManager->NoFeedback() ? Tile().ShowNeutral() : Tile().ShowRight(); }
    void SetAnsweredWrong() override { quizSessionManager->NoFeedback() ? Tile().ShowNeutral() : Tile().ShowWrong(); }
    void SetMissed() override { Tile().ShowMissed(); }
    void SetUnused() override { Tile().ShowUnused(0.3f); }
    void WhenClicked() override { Tile().ShowPicked(selected = !selected); }
    void OnPointerDown() override { Tile().ShowPicked(true); }
    void OnPointerUp() override { Tile().ShowPicked(selected); }

    // For a face on its own. In a list, its whole place appears.
    void Appear() {
        node->scale = {};
        Animate().Append(To<&Node::scale>(*node, {1, 1, 1}, entranceSeconds, ease::OutBack));
    }
    void Disappear() { Animate().Append(To<&Node::scale>(*node, {}, entranceSeconds)); }

protected:
    AnswerTile& Tile() const { return *node->Get<AnswerTile>(); }
    void Reset(const ContentModel& content) {
        selected = false;
        Tile().Reset();
        if (content.is_multiselect) Tile().ShowAsOneOfSeveral();
    }

    Ref<QuizSessionManager> quizSessionManager;  // injected by those who have a face

private:
    static constexpr float entranceSeconds = 0.3f;

    bool selected = false;
};

}  // namespace Kelmo::App::Mission
