#include "tools/harness/tester_table.h"

#include "engine/scene/words.h"
#include "tools/test_data/data_folder.h"

namespace Kelmo::TDD {

DESCRIBE(RowTester, extends<ComponentTesterV2>())

namespace {

struct RowsByName : std::map<std::string, TesterRow> {};

std::string TemplateOf(const TesterRow& row, const std::string& table) {
    const ClassInfo* const type = FindClass(WordsOf(row.component).front());
    const bool hasCaseFile = type && FindProperty(*type, "testCaseURL");
    return FormatText("{0}: anchors=fill\n"
                      "    {1} {2}\n"
                      "    Picture color=D5E6EA\n"
                      "    subject: {3}\n",
                      row.name, row.component, hasCaseFile ? FormatText("testCaseURL=/{0}/{1}", table, row.name) : "",
                      ReplaceAll(row.subject, "\n", "\n        "));
}

}  // namespace

TesterRow TesterRow::Photographed() && {
    component += " screenshotTesting=true onlyContainer=true";
    return std::move(*this);
}

TesterRow TesterRow::Segmented() && {
    segmented = true;
    return std::move(*this);
}

TesterRow OwnClass(std::string name, std::string subject, const std::string& settings) {
    return {.name = name, .subject = std::move(subject), .component = name + " " + settings};
}

std::string InColumn(const std::string& subject, int width) {
    return FormatText("size={0},0\nColumn\nSizeFitter height=Preferred\ncontent: {1}", width,
                      ReplaceAll(subject, "\n", "\n    "));
}

void AddTesters(Stage& stage, const std::vector<TesterTable>& tables) {
    for (const TesterTable& table : tables) {
        Json suite = {{"title", table.title}, {"tests", Json::array()}};
        for (const TesterRow& row : table.rows) {
            stage.templates.Add(row.name, TemplateOf(row, table.title));
            stage.Shared<RowsByName>()[row.name] = row;
            suite["tests"].push_back(row.name);
        }
        stage.assets.Add("suite_" + table.title, ToText(suite));
    }
}

const TesterRow* FindTester(Stage& stage, const std::string& name) {
    const RowsByName& rows = stage.Shared<RowsByName>();
    const auto found = rows.find(name);
    return found == rows.end() ? nullptr : &found->second;
}

ComponentTesterV2::Action RowTester::FindActionMethod(const std::string& name) {
    const TesterRow& row = node->stage.Shared<RowsByName>().at(node->name);
    const auto other = row.otherActions.find(name);
    if (name != "ApplyModel" && other == row.otherActions.end()) return nullptr;
    return std::bind_front(name == "ApplyModel" ? row.ApplyModel : other->second, std::ref(*this));
}

}  // namespace Kelmo::TDD
