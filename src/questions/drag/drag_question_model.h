// Cards to drag into the gaps of a row.
#pragma once

#include "mission/question/question_builders.h"
#include "questions/choice/question_models.h"
#include "questions/drag/answer_sheet.h"

namespace Kelmo::App::Mission {

class DragnDropQuestionModel : public AnswerSheet, public RouteType<"draganddrop_standard"> {
    DESCRIBED
public:
    std::vector<Ref<QuestionMediaLite>> question_medias;
};

class DragnDropQuestionModelBuilder : public Object {
    DESCRIBED
public:
    Ref<DragnDropQuestionModel> Build(const Ref<DragnDropQuestionModel>&);  // fills it
    Ref<DragnDropQuestionModel> Build(const Json& data) {
        return Build(modelizer->Modelize<DragnDropQuestionModel>(data));
    }

private:
    void BuildCards(DragnDropQuestionModel&) const;
    void BuildPlaces(DragnDropQuestionModel&) const;

    Ref<IModelizer> modelizer;
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<AnswersBuilder> answersBuilder;
    Ref<QuestionMediasBuilder> qmBuilder;
};

}  // namespace Kelmo::App::Mission
