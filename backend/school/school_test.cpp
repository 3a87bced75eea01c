#include "backend/school/reading.h"
#include "engine/files/files.h"
#include "testing/temp_folder.h"

#include <gtest/gtest.h>

namespace Backend {
namespace {

namespace fs = std::filesystem;

// A school without missions, for which teachers write some. What they get wrong, the server and check.py both find.
class SchoolTest : public testing::Test {
protected:
    SchoolTest() {
        fs::create_directories(content / "nl/animals");
        for (const std::string shared : {"/assets", "/src"})
            fs::create_directory_symlink(SOURCE_FOLDER + shared, folder.path + shared);
        for (const std::string part : {"", "nl"})
            for (const fs::path& path : fs::directory_iterator(fs::path(SOURCE_FOLDER "/backend/content") / part))
                if (fs::is_regular_file(path)) fs::copy(path, content / part / path.filename());
    }

    static Json SoundMission() {
        Json mission = {{"title", "De koeien"}, {"subject", "animals"}, {"segment", "medior"},
                        {"picture", "animals/cow"}, {"description", "Van kop tot staart."}, {"levels", Json::array()}};
        for (int level = 0; level < 3; ++level) {
            Json questions = Json::array();
            for (int number = 0; number < 10; ++number)
                questions.push_back({{"question_type", "select"}, {"display_type", "standard"},
                                     {"can_display_question_text", true},
                                     {"question", "Vraag " + std::to_string(10 * level + number)},
                                     {"answers", {{{"answer", "ja"}, {"is_correct", true}}, {{"answer", "nee"}}}}});
            mission["levels"].push_back({{"title", "Deel"}, {"questions", questions}});
        }
        return mission;
    }

    void Write(const std::string& file, const std::string& text) { Engine::WriteFile(content / "nl" / file, text); }

    std::vector<School> Read() {
        testing::internal::CaptureStderr();
        std::vector<School> schools = ReadSchools(content, SOURCE_FOLDER "/assets/art");
        log = testing::internal::GetCapturedStderr();
        return schools;
    }
    std::string Check() {
        const std::string report = folder.path + "/report";
        std::system(("python3 " + (content / "check.py").string() + " nl >/dev/null 2>" + report).c_str());
        return Engine::ReadFile(report).value();
    }

    // The lines that speak of a file.
    static std::string About(const std::string& file, const std::string& report) {
        std::string lines, line;
        for (std::istringstream all(report); std::getline(all, line);)
            if (line.find(file + ":") != line.npos || line.find(file + " is left out") != line.npos) lines += line + "\n";
        return lines;
    }

    const Engine::TempFolder folder;
    const fs::path content = folder.path + "/backend/content";
    std::string log;
};

TEST_F(SchoolTest, ServerAndCheckNameTheSameMistakes) {
    const Json pairs = {{{"pair_id", 1}, {"first_media", {{"text", "koe"}}}, {"second_media", {{"text", "kalf"}}}},
                        {{"pair_id", 2}, {"first_media", {{"text", "kip"}}}, {"second_media", {{"text", "kuiken"}}}},
                        {{"pair_id", 3}, {"first_media", {{"text", "geit"}}}}};
    const auto passage = [](const Json& text) {
        return Json::array({{{"id", "1"}, {"title", "Koe"}, {"snippet", text}}});
    };
    const std::string question = "/levels/1/questions/2";
    const struct {
        std::string place;
        Json written;  // null takes it away
        std::string fault;
    } cases[] = {
        {"/description", nullptr, R"("description" is missing)"},
        {"/Title", "De koeien", R"("Title" means nothing here)"},
        {"/segment", "senoir", R"(and is "senoir")"},
        {"/since", "28-12-2026", R"("since" must be a day, such as "2026-12-28")"},
        {"/picture", "things/koe", R"("picture" must be a picture of assets/art)"},
        {"/levels/2", nullptr, R"("levels" must hold 3, and holds 2)"},
        {question, nullptr, R"(level 2: "questions" must hold 10, and holds 9)"},
        {question + "/display_type", nullptr, R"(level 2, question 3: "display_type" is missing)"},
        {question + "/question_type", "selct", R"(there is no "question_type": "selct")"},
        {question + "/answers/0/answer", 4, R"(answer 1: "answer" must be a text between quotes, and is 4)"},
        {question + "/answers/0/is_correct", "true", R"("is_correct" must be true or false, without quotes)"},
        {question + "/answers/1/is_correct", true, R"(must hold 1 with "is_correct": true, and holds 2)"},
        {question + "/language", "engels", R"("language" must be one of ["en"], and is "engels")"},
        {question, {{"question_type", "memory"}, {"display_type", "memory"}, {"can_display_question_text", true},
                    {"question", "Wie hoort bij wie?"}, {"matching_pairs", pairs}},
         R"(pair 3: "second_media" is missing)"},
        {"/levels/1/snippets", passage(nullptr), R"(level 2, passage 1: "snippet" must be a text)"},
        {"/levels/1/snippets", passage("Een koe."), "stands outside of <p>"},
        {"/levels/1/snippets", passage("<p>Een<br>koe.</p>"), "<br> means nothing"},
        {"/levels/1/snippets", passage("<p>Een koe."), "<p> is not closed"},
        {"/levels/1/snippets", passage(R"(<figure><img src="koe.png"/></figure>)"), R"(assets/art, such as "things/cat")"},
    };
    for (int number = 0; const auto& [place, written, fault] : cases) {
        Json mission = SoundMission();
        const Json::json_pointer at(place);
        if (!written.is_null())
            mission[at] = written;
        else if (Json& around = mission[at.parent_pointer()]; around.is_array())
            around.erase(std::stoi(at.back()));
        else
            around.erase(at.back());
        Write("animals/mistake-" + std::to_string(++number) + ".json", mission.dump());
    }
    Read();
    const std::string report = Check();
    for (int number = 0; const auto& [place, written, fault] : cases) {
        const std::string file = "animals/mistake-" + std::to_string(++number) + ".json";
        EXPECT_NE(About(file, log).find(fault), log.npos) << file << " in the log: " << About(file, log);
        EXPECT_NE(About(file, report).find(fault), report.npos) << file << " in the report: " << About(file, report);
    }
}

TEST_F(SchoolTest, TheCheckNamesRulesThatNobodyHearsAndBoxesThatWantAnotherDigit) {
    const auto dictation = [](const std::string& mistake, const Json& sounds = Json::array()) {
        const Json rule = {{"name", "aa"}, {"description", "Je hoort een lange aa."}};
        return Json{{"question_type", "dictation"}, {"say", "maan"}, {"phonemes", sounds},
                    {"can_display_on_screen_keyboard", !sounds.empty()},
                    {"answers", {{{"answer", "maan"}, {"is_correct", true}},
                                 {{"answer", mistake}, {"violated_spelling_rule", rule}}}}};
    };
    const auto columns = [](const std::string& sum, const std::string& sign, const Json& numbers, bool hasBoxes) {
        Json question = {{"question_type", "mathgrid"}, {"question", sum},
                         {"math_operation", sign}, {"numbers", numbers}};
        if (!hasBoxes) question["with_carry"] = false;
        return question;
    };
    const struct {
        Json question;
        std::string fault;  // empty for a sound one
    } cases[] = {
        {dictation("maen"), "write mae"},
        {dictation("ma"), "write ma^"},
        {dictation("mae"), ""},
        {dictation("ma", {"m", "aa", "n"}), ""},
        {columns("52 − 17", "-", {52, 17}, true), R"(add "with_carry": false)"},
        {columns("52 − 18", "-", {52, 18}, false), ""},
        {columns("35 × 14", "*", {35, 14}, true), R"(add "with_carry": false)"},
        {columns("35 × 4", "*", {35, 4}, true), ""},
        {columns("35 + 14", "+", {35, 14}, true), ""},
    };
    Json mission = SoundMission();
    for (int number = 0; const auto& [question, fault] : cases) {
        Json& written = mission["levels"][0]["questions"][number++];
        written.erase("answers");
        written.update(question);
    }
    Write("animals/de-koeien.json", mission.dump());
    const std::string report = Check();
    for (int number = 0; const auto& [question, fault] : cases) {
        const std::string line = About("de-koeien.json: level 1, question " + std::to_string(++number), report);
        EXPECT_TRUE(fault.empty() ? line.empty() : line.ends_with(fault + "\n")) << question << ": " << line;
    }
}

TEST_F(SchoolTest, FilesThatCannotBeReadAreNamedWithWhatToMend) {
    const struct {
        std::string file, written, instead, fault;
    } cases[] = {
        {"animals/comma-too-many.json", "}]}", "}],}", "line 1: there is one comma too many"},
        {"animals/comma-missing.json", R"(","subject)", R"(""subject)", "a comma is missing"},
        {"animals/curly-quotes.json", R"("De koeien")", "“De koeien”", R"(“ is no quote that counts here: write ")"},
        {"animals/quotes-inside.json", "De koeien", R"(De "koe" ien)", R"(a quote inside a text is written \")"},
        {"animals/cut-off.json", "]}]}", "", "is missing at the end"},
        {"animals/twice.json", R"("subject")", R"("title":"Koe","subject")", R"("title" stands there twice)"},
        {"animals/latin-1.json", "koeien", "ko\xEBien", "save it as UTF-8"},
        {"animals/De koeien.json", "", "", "small letters from a to z, digits and hyphens"},
        {"animals/koeien.json.txt", "", "", "small letters from a to z, digits and hyphens"},
        {"koeien.json", "", "", "the folder of a subject"},
    };
    for (const auto& [file, written, instead, fault] : cases) {
        std::string text = SoundMission().dump();
        Write(file, text.replace(text.rfind(written), written.size(), instead));
    }
    const std::vector<School> schools = Read();
    const std::string report = Check();
    for (const auto& [file, written, instead, fault] : cases) {
        EXPECT_NE(About(file, report).find(fault), report.npos) << file << ": " << About(file, report);
        if (!file.ends_with("twice.json")) EXPECT_NE(About(file, log), "") << file;
    }
    EXPECT_EQ(schools.front().Find("animals")->missions.size(), 1u) << "the one in which a key stands twice";
}

TEST_F(SchoolTest, AWrongRowOfUnitsIsNamedAndTheOthersCount) {
    Write("units.json", R"(["… cm", ["€ …", 3], ["… m", "… meter"]])");
    Json mission = SoundMission();
    mission["levels"][0]["questions"][0]["question"] = "7 + 5 = ?";  // the check does sums without their units
    Write("animals/de-koeien.json", mission.dump());
    const std::vector<School> schools = Read();
    const std::string report = Check();
    for (const auto& [row, fault] : {std::pair("row 1", "it must stand between [ and ]"), {"row 2", "and is 3"}})
        for (const std::string& told : {About(std::string("units.json: ") + row, log), report})
            EXPECT_NE(told.find(fault), told.npos) << row << ": " << told;
    EXPECT_EQ(schools.front().units.OtherForms(Json::array({{{"answer", "6 m"}}})), std::set<std::string>{"6 meter"});
}

TEST_F(SchoolTest, WhatNobodySeesIsNoMistake) {
    Json mission = SoundMission(), school = Json::parse(Engine::ReadFile(content / "nl/school.json").value());
    mission["levels"][0]["questions"][0]["answers"][0]["answer"] = " de\u00AD  koe\u200B ";
    Write("animals/de-koeien.json", "\uFEFF" + mission.dump());
    school["children"].push_back(
        {{"username", "Emma "}, {"password", "koe"}, {"name", "Emma"}, {"grade", 5}, {"avatar", "noor"}});
    Write("school.json", school.dump());
    const std::vector<School> schools = Read();
    EXPECT_EQ(log, "");
    EXPECT_EQ((*schools.front().FindQuestion("animals/de-koeien/1/1"))["answers"][0]["answer"], "de koe");
    EXPECT_TRUE(schools.front().FindChild("emma"));
    const std::string report = Check();
    EXPECT_EQ(About("de-koeien.json", report) + About("school.json", report), "");
}

}  // namespace
}  // namespace Backend
