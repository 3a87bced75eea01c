// Kelmo behind the card with the question: he thinks along, and is there whatever the answer is. Where a picture takes
// his room, Mivo sits on it in his place. Of an answer he hears by its report: once he has cheered, it counts.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "mission/question/mission_screen.h"

namespace Kelmo {

class QuestionMascot : public BehaviourV2 {
    DESCRIBED
public:
    void Think(bool besideFilm = false);  // about a new question
    void Comfort() { Show(comforts, true); }  // after a mistake on the way

private:
    float MinimumLength(Axis) const override;
    float PreferredLength(Axis) const override;
    bool LeavesRoom() const;
    void OnResized() override { Place(); }
    void React(const Ref<App::Mission::AnswerActionParameters>&);
    void Cheer();
    void Place();
    void ComeUpBehindKeys();
    void MakeRoom(bool isAlone);
    void LeaveToFact(const App::Mission::IMissionScreenModel&);
    void Show(const Ref<Sprite>& pose, bool standsOnCard);
    void DrawPosesAhead();

    Ref<Picture> kelmo, mivo;  // there may be no Mivo
    Ref<Sprite> thinks, cheers, comforts, mivoWaits, mivoCheers;
    Ref<Sprite> besideQuestion;  // what he does there on a WideScreen, if it is not thinking
    bool stands = false;  // on the card, not behind it
    bool isAway = false;
    bool isBesideFilm = false;
    bool isBesideCard = false;  // where nothing hides his feet, once the keys have gone
    float sunk = 0;             // how far he is below his place, until he has come up
    Ref<Sequence> coming;
};

}  // namespace Kelmo
