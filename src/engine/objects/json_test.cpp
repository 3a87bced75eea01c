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

enum class Wall { left, right };

class Values : public Object {
    DESCRIBED
public:
    int number = 0;
    bool flag = false;
    std::string text;
    Wall wall = Wall::left;
    std::vector<float> list;
};
DESCRIBE(Values, json<&T::number, &T::flag, &T::text, &T::wall, &T::list>())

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

TEST(Fill, TurnsValuesIntoWhatTheFieldHolds) {
    const Ref<Values> values = Make<Values>();
    const auto after = [&](const char* json) {
        const Faults faults = Fill(*values, Json::parse(json));
        return faults.empty() ? FormatText("{0} {1} {2} {3} {4}", values->number, values->flag, values->text,
                                           values->wall, values->list.size())
                              : faults.front().substr(faults.front().find("Values"));
    };
    const std::pair<const char*, const char*> cases[] = {
        {R"({"number": 2.5, "flag": 1, "text": 1.5, "wall": "left", "list": [1, null, "2"]})", "2 True 1.5 left 2"},
        {R"({"number": "-7", "flag": "false", "text": true, "wall": 1})", "-7 False true right 2"},
        {R"({"number": null, "flag": null, "text": null, "wall": 0, "list": null})", "0 False  left 0"},
        {R"({"number": "many"})", "Values.number: string is not a number"},
        {R"({"number": 4294967296})", "Values.number: number is not a number of this size"},
        {R"({"flag": "perhaps"})", "Values.flag: string is not true or false"},
        {R"({"wall": "top"})", "Values.wall: string is not Engine.(anonymous namespace).Wall"},
        {R"({"wall": 7})", "Values.wall: number is not Engine.(anonymous namespace).Wall"},
        {R"({"list": "1"})", "Values.list: string is not an array"},
        {R"({"list": [1, {}]})", "Values.list: object is not a number"},
        {R"([])", "Values: array is not an object"}};
    for (const auto& [json, result] : cases) EXPECT_EQ(after(json), result) << json;
    EXPECT_EQ(after("{}"), "0 False  left 0") << "what cannot be read changes nothing";
}

TEST(Fill, ReadsOnAfterAFault) {
    const Ref<QuestionLite> model = Make<QuestionLite>();
    const Faults faults =
        Fill(*model, Json::parse(R"({"seconds": "soon", "answers": [{"answer": "12", "is_correct": []}]})"));
    ASSERT_EQ(faults.size(), 2u);
    EXPECT_EQ(faults[1], "Engine.(anonymous namespace).Answer.is_correct: array is not a number");
    EXPECT_EQ(model->answers[0]->text, "12");
}

}  // namespace
}  // namespace Engine
