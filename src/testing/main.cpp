// tests [word ...]: runs the tests whose folder, file or name contains one of the words, or all of them.
#include <gtest/gtest.h>

static std::string NamesWith(std::span<char*> words) {
    std::string names;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        const testing::TestSuite& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            const testing::TestInfo& test = *suite.GetTestInfo(t);
            const std::string name = std::string(suite.name()) + "." + test.name();
            const std::string place = std::string(test.file()).substr(sizeof(SOURCE_FOLDER)) + " " + name;
            const auto isIn = [&](const char* word) { return place.find(word) != std::string::npos; };
            if (words.empty() || std::ranges::any_of(words, isIn)) names += name + ":";
        }
    }
    return names.empty() ? "-*" : names;
}

// Under the address sanitizer: what is not ours to free.
extern "C" const char* __lsan_default_suppressions() { return "leak:libSDL2"; }

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    testing::GTEST_FLAG(filter) = NamesWith({arguments + 1, arguments + count});
    const int result = RUN_ALL_TESTS();
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", all.successful_test_count(), all.failed_test_count());
    return all.test_to_run_count() == 0 ? 1 : result;
}
