#include "engine/objects/json.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

class Answer : public Object {
    DESCRIBED
public:
    std::string text;
    bool is_correct = false;
};
DESCRIBE(Answer, json<&T::text>("answer"), json<&T::is_correct>())

class ContentModel : public Object {
    DESCRIBED
public:
    int id = 0;
};
DESCRIBE(ContentModel, json<&T::id>())

class QuestionLite : public ContentModel {
    DESCRIBED
public:
    std::string question;
    float seconds = 30;
    std::vector<Ref<Answer>> answers;
    std::map<std::string, int> params;
    TextMap form;
};
DESCRIBE(QuestionLite,
    extends<ContentModel>(),
    json<&T::question, &T::seconds, &T::answers, &T::params, &T::form>())

TEST(Fill, TakesWhatTheReplyHasAndKeepsTheRest) {
    const Ref<QuestionLite> model = Make<QuestionLite>();
    Fill(*model, Json::parse(R"({"id": 7, "question": "5 + 7 = ?", "params": {"level": 2},
        "answers": [{"answer": "12", "is_correct": true}, {"answer": "13"}]})"));
    EXPECT_EQ(model->id, 7);
    EXPECT_EQ(model->seconds, 30);
    EXPECT_EQ(model->params.at("level"), 2);
    ASSERT_EQ(model->answers.size(), 2u);
    EXPECT_TRUE(model->answers[0]->is_correct);

    Fill(*model, Json::parse(R"({"answers": [{"answer": "12"}]})"));
    EXPECT_EQ(model->question, "5 + 7 = ?");
    EXPECT_EQ(model->answers.size(), 1u);
    EXPECT_FALSE(model->answers[0]->is_correct) << "nested objects are built anew";
}

TEST(Fill, KeepsTheOrderOfAForm) {
    const Ref<QuestionLite> model = Make<QuestionLite>();
    Fill(*model, Json::parse(R"({"form": {"token": "x", "answer": 12, "again": true, "note": null}})"));
    EXPECT_EQ(Json(model->form).dump(), R"({"token":"x","answer":"12","again":"true","note":""})");
}

TEST(Fill, NamesTheFieldThatHasTheWrongKind) {
    try {
        Fill(*Make<QuestionLite>(), Json::parse(R"({"seconds": "soon"})"));
        FAIL();
    } catch (const std::invalid_argument& error) {
        EXPECT_NE(std::string(error.what()).find("QuestionLite.seconds"), std::string::npos) << error.what();
    }
}

}  // namespace
}  // namespace Engine
