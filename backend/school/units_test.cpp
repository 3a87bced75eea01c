#include "backend/school/units.h"

#include <gtest/gtest.h>

namespace Backend {
namespace {

TEST(UnitsTest, AnAnswerCountsInEveryWayToWriteItsOwnUnit) {
    Units units;
    for (const std::vector<std::string>& ways : std::vector<std::vector<std::string>>{
             {"€ …", "… €", "… euro"}, {"… m", "… meter"}, {"… cm", "… centimeter"}, {"… uur", "… u"},
             {"… minuut", "… minuten", "… min"}, {"…°", "… graden"}, {"…°C", "…°", "… graden"}})
        units.Add(ways);
    const struct {
        std::vector<std::string> written;  // the best one first
        std::set<std::string> others;
    } cases[] = {
        {{"6", "zes", "6cm"}, {"6 cm", "6 centimeter", "zes cm", "zes centimeter"}},
        {{"€ 4,50"}, {"4,50 €", "4,50 euro"}},
        {{"5 Min."}, {"5 minuut", "5 minuten", "5 min"}},
        {{"60 min", "1 uur", "60"}, {"60 minuut", "60 minuten", "1 u"}},
        {{"60", "1 uur"}, {"1 u"}},
        {{"70 graden"}, {"70°"}},
        {{"20°C", "20 graden"}, {"20°"}},
        {{"3", "drie bomen", "3 bomen"}, {}},
        {{"minuten", "twee minuten", "2 minuten"}, {}},
    };
    for (const auto& [written, others] : cases) {
        Json answers = Json::array();
        for (const std::string& answer : written) answers.push_back({{"answer", answer}});
        EXPECT_EQ(units.OtherForms(answers), others) << answers;
    }
}

}  // namespace
}  // namespace Backend
